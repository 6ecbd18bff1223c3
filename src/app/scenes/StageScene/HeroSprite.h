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

private:
    void showCondition(const HeroSelectLimits::Condition& condition);
    void addBar(const char* picture, double part, float row);
    void addUnableTag();

    std::string refusal_;
    Node* selection_ = nullptr;
};

// From the record of an owned or a hired hero.
int getHeroLevel(const Value& hero);
