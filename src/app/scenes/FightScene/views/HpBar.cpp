/*
 * Draws a bar for health or rage out of two fillings, one over the other. The front one drops to a
 * lower value at once, and the one behind it drains after it, so that the loss can be seen. Gains
 * climb gradually. The small bars over the figures show only around a change.
 */
#include "app/scenes/FightScene/views/HpBar.h"

#include "app/battle/Unit.h"

namespace ed {

namespace {

struct Look {
    const char *frame, *rest, *warning;
    // Parts of the bar a second.
    double speed;
};

Look lookOf(HpBar::Kind kind) {
    switch (kind) {
        case HpBar::Small: return {"hp_black_small.png", "hp_yellow_small.png", nullptr, 0.8};
        case HpBar::Hp: return {"hp_gray.png", "hp_yellow.png", "hp_red_mask.png", 0.5};
        default: return {"hp_gray.png", "hp_yellow.png", "mp_mana_mask.png", 2};
    }
}

const char* frontOf(HpBar::Kind kind, const Unit& unit) {
    if (kind == HpBar::Rage) return "mp_rage.png";
    if (kind == HpBar::Hp) return "hp_green.png";
    return unit.camp == emCampPlayer ? "hp_green_small.png" : "hp_red_small.png";
}

constexpr double linger = 1.5, lingerOfTheDead = 0.5;
constexpr double fullMp = 1000;

float percent(double share) { return static_cast<float>(share * 100); }

}  // namespace

// Both fillings start at the present value, so a new bar does not run up from zero.
HpBar::HpBar(const Unit& unit, Kind kind) : unit_(unit), kind_(kind), shown_(share()), trailing_(shown_) {
    const Look look = lookOf(kind);
    Sprite* frame = add<Sprite>(look.frame);
    if (look.warning) {
        warning_ = add<Sprite>(look.warning);
        warning_->setVisible(false);
        warning_->run(repeatForever(sequence(fadeTo(0.5, 0), fadeTo(0.5, 255))));
    }
    rest_ = add<ProgressBar>(look.rest);
    front_ = add<ProgressBar>(frontOf(kind, unit));
    setContentSize(frame->contentSize());
    setAnchor({0.5f, 0.5f});
    for (const auto& layer : children()) layer->setPosition(contentSize().width / 2, contentSize().height / 2);
    update(0);
}

// The dead count as empty whatever the unit still holds. 250 points of rage give 0.25.
double HpBar::share() const {
    if (!unit_.isAlive()) return 0;
    return kind_ == Rage ? unit_.getMp() / fullMp : unit_.hpShare();
}

void HpBar::update(double dt) {
    // Those have their bars at the top of the screen.
    const bool isShownElsewhere = unit_.info.boss == BOSS_TYPE_TEAM || unit_.info.boss == BOSS_TYPE_PROPHECY;
    if (isShownElsewhere) return setVisible(false);

    const double speed = lookOf(kind_).speed, share = this->share();
    if (shown_ < share - epsilon) {
        // Stops at the share, so a long frame cannot carry the filling past it.
        shown_ = std::min(shown_ + speed * dt, share);
        visibleFor_ = linger;
    } else {
        shown_ = share;
    }
    if (trailing_ > shown_) {
        // A small bar that falls from 1 to 0.6 drains for 0.4 / 0.8 = 0.5 seconds, and then stays
        // for the 1.5 of linger.
        trailing_ -= speed * dt;
        visibleFor_ = linger;
    }
    // Catches a drain that went too far, and lifts the rear filling along when the front one
    // climbs.
    trailing_ = std::max(trailing_, shown_);

    // Comes after the settings above, so that even a bar still draining has at most 0.5 seconds
    // left.
    if (!unit_.isAlive()) visibleFor_ = std::min(visibleFor_, lingerOfTheDead);
    setVisible(kind_ != Small || visibleFor_ > 0);
    visibleFor_ -= dt;
    if (warning_) warning_->setVisible(kind_ == Hp && unit_.isAlive() && unit_.hp_low);
    front_->setPercent(percent(shown_));
    rest_->setPercent(percent(trailing_));
}

}  // namespace ed
