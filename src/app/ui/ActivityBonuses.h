#pragma once

#include <string_view>

#include "scene/Node.h"

// What activities add to a mode now, as a row of marks that begins at the node: a finger on one tells what it is.
// `mode` as in `ActivityData::getDropDoubleByShopKey`, `timesMode` as in `getAddTimesByActivityKey`.
void showBonuses(Node* place, std::string_view mode, std::string_view timesMode = {});
