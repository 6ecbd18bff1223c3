/*
 * Runs the scripted fights of the story on the ordinary battle screen. enterGuideBattle builds the
 * fight from its line-ups, seeds the random numbers and hands over a controller whose callbacks
 * pause for talk, tap skills and end the scene. A fight may have two reasons to end, a certain
 * skill or the end of the battle, so the second and third scripts share a flag that lets the first
 * one through.
 */
#include "app/scenes/GuideScene/GuideBattle.h"

#include "app/battle/FightTables.h"
#include "app/data/BattleData.h"
#include "app/scenes/FightScene/BattleController.h"
#include "app/scenes/FightScene/BattleScene.h"
#include "app/scenes/FightScene/FightHost.h"
#include "app/scenes/FightScene/views/HeroPanel.h"
#include "app/scenes/GuideScene/GuideBattleHeroData.h"
#include "app/util/Localizable.h"

namespace {

using ed::BattleScene;
using ed::Skill;
using ed::Unit;

constexpr std::uint32_t seed = 888;
constexpr double tapDelay = 0.1, closingTalkDelay = 0.4, lastLookSeconds = 1.4;

// Tools for the scripts. The callbacks run later through the scene and keep `this` and the unit by
// address, so both must outlive them.
class StoryFight : public BattleController {
public:
    using BattleController::BattleController;

protected:
    static bool is(const Unit& unit, std::string_view heroId) { return unit.info.uid == heroId; }
    static bool isSkill(const Skill& skill, std::string_view id) { return skill.skillId == id; }
    static TalkLine line(const char* heroId, const char* text, bool right = false) {
        return {heroId, right, LocalizedString(text)};
    }

    BattleScene* scene() const { return BattleScene::of(engine); }

    void cast(Unit& unit) const {
        // Goes through the hero's card as a player's tap would; a unit without a card casts
        // nothing.
        if (auto* card = static_cast<ed::HeroPanel*>(unit.heroPanel)) card->onSkillTap();
    }
    // Not while somebody speaks: the fight stands still then, and the tap would be lost.
    void castSoon(Unit& unit) const {
        // While the scene is paused this sets itself up again every 0.1 seconds, until the tap can
        // count.
        scene()->after(tapDelay, [this, &unit] { scene()->isPaused() ? castSoon(unit) : cast(unit); });
    }

    // The first reason to leave counts.
    bool beginToLeave() { return !std::exchange(isLeaving_, true); }
    bool isLeaving() const { return isLeaving_; }
    void leave() const {
        // The scene is fetched before the engine leaves its stage, and told to leave after that.
        // The result is a win whatever happened in the fight.
        BattleScene* shown = scene();
        engine.exitStage(ed::Result::Won);
        if (shown) shown->leave();
    }

private:
    bool isLeaving_ = false;
};

// The lamp against the fog.
class GuideBattleCtrlR1 : public StoryFight {
public:
    using StoryFight::StoryFight;

    void onSkillReady(Unit& unit) override {
        if (is(unit, "hero_2106")) return castSoon(unit);
        // The cast waits until the talk is over, since a tap during it would be lost.
        if (is(unit, "hero_1001")) stopToTalk({line("hero_1001", "guideStory.d1")}, [this, &unit] { cast(unit); });
    }
    void onBattleEnd() override {
        scene()->after(closingTalkDelay, [this] {
            stopToTalk({line("hero_2106", "guideStory.d2", true), line("hero_1001", "guideStory.d3")},
                       [this] { leave(); });
        });
    }
};

// Two friends free a knight from his strings.
class GuideBattleCtrlR2 : public StoryFight {
public:
    using StoryFight::StoryFight;

    void onSkillReady(Unit& unit) override {
        if (is(unit, "hero_3203")) return castSoon(unit);
        if (is(unit, "hero_3004")) stopToTalk({line("hero_3004", "guideStory.d4")}, [this, &unit] { cast(unit); });
    }
    void onSkillFinish(Unit& caster, Skill& skill) override {
        // beginToLeave stands last on purpose: it sets the flag, so it may be asked only after
        // hero and skill have matched. Asked first, any other skill would use up the one chance to
        // leave.
        if (!is(caster, "hero_3203") || !isSkill(skill, "skill_3203_01") || !beginToLeave()) return;
        stopToTalk({{"hero_2001", true, "............"},
                    line("hero_2001", "guideStory.d5", true),
                    line("hero_1001", "guideStory.d6"),
                    line("hero_2103", "guideStory.d7", true),
                    {"hero_3004", false, "!!!?"}},
                   [this] { leave(); });
    }
    void onBattleEnd() override {
        // If the skill's talk has already begun, the end of the battle does nothing and the talk
        // leads out.
        if (beginToLeave()) scene()->after(0, [this] { leave(); });
    }
};

// Nobody wins against the director. Not yet.
class GuideBattleCtrlR3 : public StoryFight {
public:
    using StoryFight::StoryFight;

    void onSkillCast(Unit& caster, Skill& skill) override {
        if (isLeaving()) return;
        // This talk does not end the fight and may come again with another cast, as long as nobody
        // is leaving.
        if (is(caster, "hero_3003") && isSkill(skill, "skill_3003_03"))
            stopToTalk({line("hero_3003", "guideStory.d8")});
        // Reacts to the cast, not to its finish: the talk comes first, and the skill then has 1.4
        // seconds on screen before the scene leaves.
        if (!is(caster, "hero_3101") || !isSkill(skill, "skill_3101_01") || !beginToLeave()) return;
        stopToTalk({line("hero_3101", "guideStory.d9")},
                   [this] { scene()->after(lastLookSeconds, [this] { leave(); }); });
    }
    void onBattleEnd() override {
        if (beginToLeave()) scene()->after(lastLookSeconds, [this] { leave(); });
    }
};

// Numbers other than 1 and 2 get the third script; enterGuideBattle has by then looked up the
// line-ups, which rejects numbers out of range.
std::shared_ptr<ed::BaseBattleController> makeController(int number) {
    if (number == 1) return std::make_shared<GuideBattleCtrlR1>(battleEngine);
    if (number == 2) return std::make_shared<GuideBattleCtrlR2>(battleEngine);
    return std::make_shared<GuideBattleCtrlR3>(battleEngine);
}

// One wave with an entry for each hero, in the order of the line-up. For the first fight's left
// side that is 800 and 900.
std::vector<std::vector<ed::ExtraData>> startValues(const std::vector<ed::HeroFightInfo>& heroes) {
    std::vector<ed::ExtraData> wave;
    for (const ed::HeroFightInfo& hero : heroes) wave.push_back({.mp = hero.mp});
    return {wave};
}

// Where the picture before each fight shows its fighters.
constexpr const char* places[] = {"battle_bg/bbg_lamp_adventure.jpg", "battle_bg/bbg_teahouse_gate.jpg",
                                  "battle_bg/bbg_lamp_gate.jpg"};

}  // namespace

void enterGuideBattle(int number) {
    // Must come before places[number - 1]: this lookup throws for a number outside 1 to 3, the
    // plain array would not.
    const auto& [left, right] = guideBattleHeroData(number);
    ed::Fight fight;
    fight.fight_info = fightTables().fight({left}, {right});
    fight.battle_info = {startValues(left), startValues(right)};
    fight.extra_info = Value::table({{"stageId", -1},
                                     {"waves", 1},
                                     {"teach", true},
                                     {"mp_bonus", 0.5},
                                     {"battleBg", Value::list({places[number - 1]})}});
    // Seeded right before the fight begins, so that its random numbers start from the same point
    // each time.
    battleEngine.random.srand(seed);
    enterFight(std::move(fight), makeController(number));
}
