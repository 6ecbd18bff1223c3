#pragma once
// What floats over a figure for a moment, in real time whatever the speed of the fight.

#include <string_view>

#include "scene/Node.h"

namespace ed {

class Actor;
class Skill;

// A number in the digits of a colour ("damage", "heal", "gold"), or a word ("text").
void showPopup(Node& layer, Actor& actor, std::string_view text, std::string_view colour, bool isCritical,
               std::string_view style);
// The name of a skill that starts; an ultimate's on a banner.
void showSkillName(Node& layer, const Actor& actor, const Skill& skill);

}  // namespace ed
