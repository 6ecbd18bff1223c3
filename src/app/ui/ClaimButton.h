#pragma once
// The button of a reward that can be had once, as the common layout "ClaimButton" has it.

#include <functional>
#include <string_view>

#include "app/ui/Panel.h"

enum class Claim { Ready, Later, Done };

// Later it is grey, and the tap says why; done it gives way to a stamp. A row with "canReceiveCellBg" shines while
// its reward is ready.
void showClaim(Panel& row, std::string_view button, Claim state, std::function<void()> tapped);
