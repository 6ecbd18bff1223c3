#pragma once
// Standing in line for the loot of the guild's raid. A member waits for one item at a time.

#include <string_view>

#include "app/ui/Panel.h"
#include "core/Notification.h"
#include "core/Value.h"

inline constexpr Notification<Value> APPLY_ITEM_SUCCESS{"APPLY_ITEM_SUCCESS"};

// The button of an item: joins its line, or leaves it, as it says. Who waits for something else is asked first.
void showApplyButton(Panel& panel, const std::string& itemId);
// Until the first in each line are served.
void showTimeToAllot(Panel& panel, std::string_view minutes);
