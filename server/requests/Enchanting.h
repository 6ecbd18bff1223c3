#pragma once

#include "server/Call.h"

// What comes back of the enchant experience when enchanted pieces are used up.
void returnEnchantMaterial(Call& call, double experience);
