/*
 * Fills the buttons, counters and bars around a fight from the engine's state. The constructor
 * wires the taps, picks the parts that suit this kind of fight and calls update() once, so that
 * clock and bars are right before the first step. From then on the scene calls update() in each
 * step, while gold and loot are pushed in as they arrive. The counts are kept in the engine and
 * the speed in the global state, so both outlast these controls when the next wave brings new
 * ones.
 */
#include "app/scenes/FightScene/BattleControls.h"

#include <algorithm>
#include <cmath>

#include "app/battle/Engine.h"
#include "app/battle/StageType.h"
#include "app/data/BattleData.h"
#include "app/data/StageData.h"
#include "app/data/TeamStages.h"
#include "app/scenes/FightScene/BattleScene.h"
#include "app/scenes/FightScene/PauseMenu.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Icons.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"
#include "app/util/UserDefault.h"
#include "platform/Settings.h"

namespace ed {

namespace {

// The warning starts below this: a clock at 00:20 is still plain, one at 00:19 is late.
constexpr int lastSeconds = 20;
constexpr Color warning{255, 144, 144};

bool isBossWave(const Engine& engine) { return engine.isTeamBossStage && engine.wave_id == 3; }

// Story fights and replays refuse first. Of the rest, normal and elite stages ask the stage data;
// other kinds have the button at once.
bool isAutoOpen(const Engine& engine) {
    if (engine.teach || engine.replay_mode) return false;
    if (engine.stageType != STAGE_TYPE_NORMAL && engine.stageType != STAGE_TYPE_ELITE) return true;
    return stageData->enableAutoFight(engine.stageType, engine.extra_info["stageId"].text());
}

// Minutes are not carried into hours: 95 gives 01:35 and 3600 gives 60:00.
std::string clockText(int seconds) { return formatText("%02d:%02d", seconds / 60, seconds % 60); }

}  // namespace

BattleControls::BattleControls(BattleScene& scene, Panel& layout)
    : scene_(scene), engine_(scene.engine), layout_(layout) {
    layout_.onTap("pauseBtn", [this] { PauseMenu::open(scene_); });
    layout_.onTap("autoFightBtn", [this] { autoTap(); });
    registerClickEvent(layout_.owner.node("speedRate"), [this](Vec2) { speedBtnTaped(); });
    // The pulse runs for good, seen or not; updateClock() merely shows and hides the mask.
    layout_.owner.node("timeMask")->run(repeatForever(sequence(fadeTo(0.8, 128), fadeTo(0.2, 255))));
    chooseReadOuts();
    showAuto();
    update();
}

void BattleControls::show(std::string_view node, bool isShown) { layout_.setShown(node, isShown); }

// The returned row lasts until the next call for the same place, so a caller may start actions on
// it but should not keep it.
Node* BattleControls::showNumber(std::string_view place, std::string_view number, float spacing) {
    Node* middle = layout_.owner.node(place);
    middle->removeAllChildren();
    Node* row = middle->addChild(createNumberText(number, "white", spacing));
    row->setAnchor({0.5f, 0.5f});
    row->setPosition(middle->contentSize().width / 2, middle->contentSize().height / 2);
    return row;
}

// ---- What each kind of fight shows ----

void BattleControls::chooseReadOuts() {
    const bool isReplay = engine_.replay_mode, isStory = engine_.teach;
    const bool isDecided = engine_.arena_mode || engine_.peak_mode;
    const bool isOneWave = isDecided || engine_.crusade_mode || engine_.pool_mode;

    // A replay can be paused whatever its mode; otherwise story, arena, peak and team fights
    // cannot.
    show("pauseBtn", isReplay || !(isStory || isDecided || engine_.team_mode));
    show("autoFightBtn", isAutoOpen(engine_));
    show("pvpLockSprite", isDecided && !isReplay);
    show("clock", !isStory && !isReplay);
    show("replay", isReplay);

    // A pool fight has one wave and counts its spoils all the same, so it is let in before the
    // test for one wave.
    const bool isCounting = !isReplay && !isStory && (engine_.pool_mode || !isOneWave);
    for (const char* counter : {"goldSprite", "goldIcon", "boxSprite", "chestIcon"}) show(counter, isCounting);
    showNumber("goldLayer", formatNumWithComma(engine_.gold_count), -3);
    showNumber("boxLayer", formatNumber(engine_.loot_count));

    show("speedRate", !isStory);
    // The speed kept from an earlier fight may not be open now and then falls back to the base. A
    // story fight leaves it alone, since the scene gives such fights a pace of their own.
    if (!isStory && !whyNotOpenSpeed(globle->battleSpeed).empty()) globle->battleSpeed = getBaseBattleSpeed();
    showSpeed();

    const bool isWaveShown = !isStory && !isReplay && !isOneWave && !isBossWave(engine_);
    show("wavePos", isWaveShown);
    showNumber("wavePos", std::to_string(engine_.wave_id) + "/3");

    const bool hasPlayers = isReplay || engine_.peak_mode;
    show("playerInfLayer", hasPlayers);
    if (hasPlayers) showPlayers();
    show("peakLayer", engine_.peak_mode);
    if (engine_.peak_mode) showPeakSeries();
    showBosses();
}

void BattleControls::showPlayers() {
    for (const auto& [key, side] : {std::pair{"leftPlayer", "Left"}, std::pair{"rightPlayer", "Right"}}) {
        const Value player = engine_.extra_info[key];
        // Joins part and side to the name of a node, such as iconLeft or levelRight.
        const auto node = [&, side = side](const char* what) { return std::string(what) + side; };
        layout_.put(node("icon"), createHeadIcon(player["headIcon"].text(), player["headFrame"].text()));
        layout_.setText(node("level"), player["level"].number());
        replaceHeroName(layout_.owner.get<Label>(node("name")), player["name"].text(), 16);
    }
}

void BattleControls::showPeakSeries() {
    const Value& extra = engine_.extra_info;
    show("peakWinLeft", extra["leftWinTimes"].number() > 0);
    show("peakWinRight", extra["rightWinTimes"].number() > 0);
    layout_.setText("peak_wave", LocalizedString("peak.waveInfo", extra["cur_wave"].number(1)));
}

void BattleControls::showBosses() {
    const Unit* boss = engine_.getBossInfo();
    const auto showHead = [&](const char* node, const char* folder) {
        show(node, boss != nullptr);
        if (boss) layout_.setImage(node, std::string(folder) + "/" + boss->info.uid + "_head.png");
    };
    show("poolLayer", engine_.pool_mode);
    if (engine_.pool_mode) showHead("poolBossIcon", "pool");
    show("bossLayer", isBossWave(engine_));
    if (isBossWave(engine_)) showHead("bossIcon", "team_boss_head");
}

// ---- Read-outs ----

void BattleControls::update() {
    // The boss wave of a team stage is asked for first, so its bar wins should the pool flag be
    // set too.
    updateClock();
    if (isBossWave(engine_))
        updateTeamBossHp();
    else if (engine_.pool_mode)
        updatePoolBossHp();
}

void BattleControls::updateClock() {
    // Rounded up, so 00:01 stays until the time has run out; the epsilon keeps a tiny excess over
    // 30 from showing as 31.
    const int second = std::max(0, static_cast<int>(std::ceil(engine_.time_limit - epsilon)));
    const bool isLate = engine_.running && second < lastSeconds;
    // The exchange stands first so that the new second is stored on each call. Steps within the
    // same second end here, and the initial -1 makes the first call draw, as a clamped second is
    // at least 0.
    if (std::exchange(shownSecond_, second) == second && isLate == isLate_) return;
    isLate_ = isLate;
    Node* clock = showNumber("timeLayer", clockText(second), -3);
    show("timeMask", isLate);
    if (!isLate) return;
    clock->setColorPassesDown(true);
    clock->setColor(warning);
    // Each second brings a new row, so the tint starts over from the stronger red and the clock
    // pulses once a second.
    clock->run(tintTo(1, {255, 210, 210}));
}

void BattleControls::addGold(double amount) {
    // Added to the engine's own count, from which the controls of the next wave read their first
    // number.
    engine_.gold_count += amount;
    Node* number = showNumber("goldLayer", formatNumWithComma(engine_.gold_count), -3);
    number->setScale(1.25f);
    number->run(scaleTo(0.1, 1));
}

void BattleControls::addLootMarker() {
    ++engine_.loot_count;
    // Before the flash is added, because showNumber() empties the place and would take the flash
    // with it.
    showNumber("boxLayer", std::to_string(engine_.loot_count));
    Node* place = layout_.owner.node("boxLayer");
    Sprite* flash = place->addChild(std::make_shared<Sprite>("holo.png"), -1);
    flash->setPosition(place->contentSize().width / 2, place->contentSize().height / 2);
    flash->setScale(0.4f);
    flash->run(sequence(together(scaleTo(0.3, 1.2f), fadeOut(0.3)), removeSelf()));
}

// One life after another, each in its colour over that of the next.
void BattleControls::updateTeamBossHp() {
    const Unit* boss = engine_.getBossInfo();
    const double perLife = boss ? getTeamBossPerLife(boss->info.uid) : 0;
    // Without a boss or a figure for one life the bars stay as they are, and nothing is divided by
    // zero.
    if (perLife <= 0) return;
    // Of the chapter; his strength adds a little to it in the fight.
    const double total = boss->info.attr.totalhp;
    // With 1000 in all, 100 per life and 745 left, lost is 2.55 and life 2: the front bar is red
    // at 45 percent over a yellow one. More health than the total counts as nothing lost.
    const double lost = std::max(0.0, total - boss->getHp()) / perLife, life = std::floor(lost);
    const bool isLast = life > total / perLife - 1 - epsilon;
    const auto picture = [&](double number) {
        constexpr const char* colours[] = {"yellow", "green", "red"};
        return std::string("team_hpbar_") + colours[static_cast<int>(number) % 3] + ".png";
    };
    auto* front = layout_.owner.get<ProgressBar>("bossHp");
    auto* back = layout_.owner.get<ProgressBar>("bossBaseHp");
    front->setImage(picture(life));
    back->setImage(picture(life + 1));
    show("bossBaseHp", !isLast);
    front->setPercent(static_cast<float>(100 * (1 - (lost - life))));
    back->setPercent(100);
}

void BattleControls::updatePoolBossHp() {
    const Unit* boss = engine_.getBossInfo();
    const double share = boss ? boss->hpShare() : 0;
    // The bar behind trails the real one by at most 0.01 a call: after a blow from 1 to 0.8 it
    // needs about 20 calls to catch up. When the boss is healed it rises with him at once.
    poolBossRest_ = boss ? std::max(share, poolBossRest_ - 0.01) : 0;
    layout_.owner.get<ProgressBar>("poolBossHp")->setPercent(static_cast<float>(100 * share));
    layout_.owner.get<ProgressBar>("poolBossBaseHp")->setPercent(static_cast<float>(100 * poolBossRest_));
}

// ---- Automatic combat and speed ----

void BattleControls::autoTap() {
    // In these fights the button is shown under a lock, and a tap explains instead of switching.
    if (engine_.arena_mode || engine_.peak_mode) {
        co::showTipText(LocalizedString("arena.autoFightTip"));
        return;
    }
    engine_.auto_combat = !engine_.auto_combat;
    showAuto();
}

void BattleControls::showAuto() {
    layout_.owner.get<Button>("autoFightBtn")
        ->setImages(engine_.auto_combat ? "autocombat_on.png" : "autocombat_off.png");
}

void BattleControls::speedBtnTaped() {
    const double next = getNextSpeedLevel();
    const std::string refusal = whyNotOpenSpeed(next);
    if (!refusal.empty()) co::showTipText(refusal);
    // A refused level leads back to the base speed, not to the one before, so tapping goes round
    // through the levels that are open.
    globle->battleSpeed = refusal.empty() ? next : getBaseBattleSpeed();
    // Whole numbers only: after a restart the game begins at 1 again instead of 1.5.
    settings.set(UDefKey::BATTLE_SPEED, static_cast<int>(globle->battleSpeed));
    showSpeed();
}

void BattleControls::showSpeed() {
    layout_.setImage("speedRate", "battle_speed/" + formatNumber(globle->battleSpeed) + ".png");
}

}  // namespace ed
