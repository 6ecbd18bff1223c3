#pragma once
// The great moment of each hero: one large thing of paper that does what the skill says. A file each, named after the
// hero; Stage.h has what they share.

#include <string_view>

#include "content/skeletons/Effect.h"

using DrawEffect = void (*)(Effect&, art::Color);
// Null when there is none of this name.
DrawEffect findUltimate(std::string_view name);
