/*
 * Shows a hero's state on a card and passes the order for the ultimate to the engine. Bars and
 * effects advance in each update, but readiness is judged at most once per tick, in evaluate, and
 * not at all in the arena. A changed readiness exchanges the glow in ready_ and is reported to the
 * battle controller. A touch and the automatic cast both end in onSkillTap, which checks once more
 * whether casting is allowed.
 */
#include "app/scenes/FightScene/views/HeroPanel.h"

#include "app/battle/Engine.h"
#include "app/scenes/FightScene/views/EffectView.h"
#include "app/scenes/FightScene/views/HpBar.h"
#include "app/ui/Icons.h"
#include "app/util/AudioFile.h"

namespace ed {

namespace {

constexpr Color fallen{100, 100, 100};
constexpr Vec2 portraitPlace{0, 90};
constexpr int effectLayer = 10;

void place(Node* node, Vec2 position) { node->setPosition(position); }

}  // namespace

HeroPanel::HeroPanel(Unit& unit) : unit(unit) {
    unit.heroPanel = this;
    portrait_ = add<Sprite>("peak_hero_bust.png");
    place(portrait_, portraitPlace);
    // Lets the grey of the fallen, set on the portrait in evaluate, reach the icon within it.
    portrait_->setColorPassesDown(true);
    changePortrait(unit.info.uid);

    const Size size = portrait_->contentSize();
    danger_ = portrait_->addChild(std::make_shared<Sprite>("portraitredmask.png"), 2);
    place(danger_, {size.width / 2, size.height / 2 + 20});
    danger_->setVisible(false);
    // The pulse runs all the time; evaluate only switches its visibility.
    danger_->run(repeatForever(sequence(fadeTo(0.8, 64), fadeTo(0.2, 255))));

    mpBar_ = addChild(std::make_shared<HpBar>(unit, HpBar::Rage), 2);
    place(mpBar_, {0, 26});
    hpBar_ = addChild(std::make_shared<HpBar>(unit, HpBar::Hp), 2);
    place(hpBar_, {0, 41});

    // Answers when the finger comes down, and lets the touch pass on.
    setListener({.began = [this](Vec2 point) {
        if (checkCollision(portrait_, point)) onSkillTap();
        return false;
    }});
}

HeroPanel::~HeroPanel() = default;

void HeroPanel::changePortrait(std::string_view configurationId) {
    // Called again when the hero changes its looks, so the old icon goes first and takes its hire
    // tag along.
    if (icon_) icon_->remove();
    const Size size = portrait_->contentSize();
    icon_ = portrait_->addChild(createHeroIcon(configurationId, unit.info.star, unit.info.rank));
    icon_->setAnchor({0.5f, 0.5f});
    icon_->setScale(1.4f);
    place(icon_, {size.width / 2, size.height / 2 + 20});
    if (!unit.info.hire) return;
    place(icon_->add<Sprite>("heroselect_tag_hire.png"), {0, icon_->contentSize().height});
}

void HeroPanel::showMpMarker(bool isShown) {
    if (mpMarker_ && !isShown) mpMarker_->remove();
    // Asking for what is already so does nothing, so a marker is never doubled.
    if (isShown == (mpMarker_ != nullptr)) return;
    mpMarker_ = isShown ? mpBar_->addChild(std::make_shared<EffectView>("eff_UI_battle_skill_cost", true), 3) : nullptr;
}

// ---- Readiness ----

void HeroPanel::evaluate() {
    const Engine& engine = unit.engine;
    const Readiness state = readinessOf(unit);
    // Only a change reaches showReady; otherwise the glow would start anew at every tick.
    if (state != state_) {
        state_ = state;
        showReady(state);
    }
    danger_->setVisible(unit.isAlive() && unit.hp_low);
    portrait_->setColor(unit.isAlive() ? Color{} : fallen);

    // Comes after state_ is brought up to date, because onSkillTap refuses while that is None.
    if (!engine.peak_mode && automatic_.step(unit)) onSkillTap();
}

void HeroPanel::showReady(Readiness state) {
    // A switch is not offered while the hero is still casting by hand.
    if (state == Readiness::None || (state == Readiness::Switch && unit.manually_casting)) return stopReady();
    if (ready_) ready_->remove();
    if (state == Readiness::Trigger) {
        ready_ = addEffect("eff_UI_battle_skill_activate", true);
    } else if (state == Readiness::Switch) {
        ready_ = addEffect("eff_UI_battle_skill_switch", true);
        ready_->setScale(0.9f);
    } else {
        ready_ = addEffect("eff_UI_battle_skill_will_ready", true);
        // Sound and report belong to this state alone; Trigger and Switch change only the glow.
        playEffect(AudioFileTable::battle_fury_full);
        unit.engine.battle_controller->onSkillReady(unit);
    }
}

void HeroPanel::stopReady() {
    // Without a glow there is nothing to take back, so the controller hears of the end once for
    // each glow.
    if (!ready_) return;
    ready_->remove();
    ready_ = nullptr;
    unit.engine.battle_controller->onSkillDisabled(unit);
}

EffectView* HeroPanel::addEffect(std::string_view name, bool loops) {
    EffectView* effect = addChild(std::make_shared<EffectView>(name, loops), effectLayer);
    place(effect, portraitPlace);
    return effect;
}

void HeroPanel::onSkillTap() {
    const Engine& engine = unit.engine;
    if (state_ == Readiness::None || engine.peak_mode || engine.arena_mode || !engine.running) return;
    unit.engine.manuallyCastSkill(unit);
    // Until the next evaluate a second touch finds None and is turned away.
    state_ = Readiness::None;
    automatic_.startAnew();
    stopReady();
    portrait_->run(sequence(scaleTo(0.05, 0.9f), easeBackOut(scaleTo(0.15, 1))));
    // A flash still playing is left to finish; update clears cast_ when it is over.
    if (!cast_) cast_ = addEffect("eff_UI_battle_skill_cast", false);
}

void HeroPanel::update(double dt) {
    const Engine& engine = unit.engine;
    // In the arena the ultimates are not the player's, and the card only tells how the hero is.
    if (tick_ != engine.ticks && !engine.arena_mode) {
        tick_ = engine.ticks;
        evaluate();
    }
    if (ready_) ready_->step(dt);
    if (cast_) {
        cast_->step(dt);
        if (cast_->isOver()) std::exchange(cast_, nullptr)->remove();
    }
    hpBar_->update(dt);
    mpBar_->update(dt);
    if (!mpMarker_) return;
    mpMarker_->step(dt);
    const Size bar = mpBar_->contentSize();
    // The marker sits at the end of the filling: at a share of 0.4 on a bar 200 wide, at 80.
    place(mpMarker_, {static_cast<float>(mpBar_->share()) * bar.width, bar.height / 2});
}

}  // namespace ed
