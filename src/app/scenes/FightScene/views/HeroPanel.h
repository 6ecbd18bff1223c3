#pragma once

#include <string_view>

#include "app/battle/AutomaticCast.h"
#include "app/battle/Views.h"
#include "scene/Node.h"

class Sprite;

namespace ed {

class EffectView;
class HpBar;
class Unit;

// The card of one of the player's heroes: how he is, and whether his ultimate is ready. A touch casts it; in
// automatic combat the card does so by itself. Cards go along from wave to wave, also those of the fallen.
class HeroPanel : public Node, public CardView {
public:
    explicit HeroPanel(Unit& unit);
    ~HeroPanel() override;

    // Also while the fight is paused.
    void update(double dt);
    void onSkillTap();
    // Where its portrait has its middle, above the card's own point.
    static constexpr float getCenterIconHeight() { return 103; }

    void changePortrait(std::string_view configurationId) override;
    void showMpMarker(bool isShown) override;

    Unit& unit;

private:
    void evaluate();
    void showReady(Readiness readiness);
    void stopReady();
    EffectView* addEffect(std::string_view name, bool loops);

    HpBar* hpBar_;
    HpBar* mpBar_;
    Sprite* portrait_;
    Node* icon_ = nullptr;
    Sprite* danger_;
    EffectView* ready_ = nullptr;
    EffectView* cast_ = nullptr;
    EffectView* mpMarker_ = nullptr;
    Readiness state_ = Readiness::None;
    AutomaticCast automatic_;
    int tick_ = -1;
};

}  // namespace ed
