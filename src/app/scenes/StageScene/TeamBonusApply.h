#pragma once
// Standing in line for the loot of the guild's raid. A member waits for one item at a time.

#include <string_view>

#include "app/ui/Panel.h"
#include "core/Notification.h"
#include "core/Value.h"

inline constexpr Notification<Value> APPLY_ITEM_SUCCESS{"APPLY_ITEM_SUCCESS"};

// What the button of an item does: joins its line, or leaves it. Who waits for something else is asked first.
void toggleApplication(std::string_view itemId);
// What the button says.
const char* applicationLabel(std::string_view itemId);
// Until the first in each line are served.
void showTimeToAllot(Panel& panel, std::string_view minutes);
