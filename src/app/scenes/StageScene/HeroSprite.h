#pragma once

#include "app/scenes/StageScene/HeroSelectLimits.h"
#include "scene/Node.h"

// A hero in the line-up picker, with the marks that say whether he can fight.
class HeroSprite : public Node {
public:
    HeroSprite(const Value& hero, bool isHire, const HeroSelectLimits& limits);

    void setSelected(bool isSelected);
    // Why the hero cannot fight now; empty when he can.
    const std::string& refusal() const { return refusal_; }

    static constexpr float side = 75;

protected:
    static constexpr int marks = 10;
    // Darkens the hero below.
    static void cover(Node& mark);

private:
    void showCondition(const HeroSelectLimits::Condition& condition);
    void addBar(const char* picture, double part, float row);
    void addUnableTag();

    std::string refusal_;
    Node* selection_ = nullptr;
};
