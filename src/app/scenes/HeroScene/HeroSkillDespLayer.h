#pragma once
// What a skill does at its level. The next touch anywhere takes the bubble away.

#include "app/ui/Column.h"
#include "core/Value.h"

class HeroSkillDespLayer : public Node {
public:
    // Slots count from 0.
    HeroSkillDespLayer(int slot, const Value& hero, int skillLevel);

    // Next to a box on the screen, on the side with more room.
    void placeBeside(const Rect& box);

private:
    Node* bubble_;
};

// The numbers of a skill's text grow with its level; empty when it has none.
std::string skillLevelText(const Value& skill, int level);
// "Element:" and its signs; nothing for a skill without one.
void addSkillAttributes(Column& column, std::string_view skillId);
