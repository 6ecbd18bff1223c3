#pragma once
// How the new arrives in a window of good news, while the old stands there already.

#include <initializer_list>
#include <string_view>

#include "app/ui/Panel.h"

inline constexpr double secondsToLand = 0.13;
// After the medal of "Honour"; and after the new itself.
inline constexpr double untilMedalLanded = 0.55, untilNewLanded = 0.85;
// Falls into its place from close to the eye, so many seconds from now.
void land(Node* node, double wait = untilMedalLanded, float from = 2.2f);
// One after the other, and from less far.
void landNumbers(const Panel& panel, std::initializer_list<std::string_view> labels, double wait = untilNewLanded);
