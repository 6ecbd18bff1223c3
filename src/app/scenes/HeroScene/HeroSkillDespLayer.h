#pragma once
// What a skill does at its level. The next touch anywhere takes the bubble away.

#include "core/Value.h"
#include "scene/Node.h"

class HeroSkillDespLayer : public Node {
public:
    // Slots count from 0.
    HeroSkillDespLayer(int slot, const Value& hero, int skillLevel);

    // Next to a box on the screen, on the side with more room.
    void placeBeside(const Rect& box);

private:
    Node* bubble_;
};
