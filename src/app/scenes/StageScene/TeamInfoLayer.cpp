/*
 * Adapts the common stage window to the raid: enemies are drawn with the health they have left,
 * and a panel shows who holds the chapter. News of the raid redraws enemies and texts, while news
 * of the battle time touches only the status and the start button. Starting goes from
 * startItemHandler through a request to the server to chooseHeroes, which checks the new state
 * before it opens the picker. The fight itself is put together by makeTeamFight, which needs no
 * window.
 */
#include "app/scenes/StageScene/TeamInfoLayer.h"

#include <algorithm>
#include <cmath>

#include "app/battle/StageType.h"
#include "app/data/GuildData.h"
#include "app/data/StageData.h"
#include "app/data/TeamStages.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/StageScene/TeamServerRankLayer.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Players.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/TextStyles.h"

namespace {

constexpr int waves = 3;
constexpr const char* finalWave = "final";

// The present one, 1 to 3; the final boss is the third.
int waveOf(int chapter) {
    const Value wave = teamStages->getTeamChapterInfo(chapter)["currentWave"];
    return wave.sameId(finalWave) ? waves : wave.whole(1);
}

// Over the icon's upper edge.
void addHpBar(Node& icon, double left, double health) {
    constexpr float scale = 0.8f;
    // A wound may be older than a version that gives the enemy less health.
    const double part = health > 0 ? std::min(left / health, 1.0) : 0;
    const Size size = icon.contentSize();
    const auto addBar = [&](const char* picture, double length) {
        Sprite* bar = icon.add<Sprite>(picture);
        bar->setAnchor({0, 0.5f});
        // Anchored at its left end, with x taken from the full length, so a shorter bar loses only
        // its right part. On an icon 100 wide, a picture 100 wide starts at 10 and is 80 long; at
        // a quarter of the health it still starts at 10 and is 20 long.
        bar->setPosition((size.width - scale * bar->contentSize().width) / 2, size.height - 4);
        bar->setScale(scale * static_cast<float>(length), scale);
    };
    addBar("hp_black_small.png", 1);
    addBar("hp_green_small.png", part);
    // Health is no whole number: without the hair that is taken off, a share of whole percents could be rounded up.
    const double percent = std::ceil(100 * part * (1 - 1e-12));
    // Rounded up, so an enemy with 0.2 percent left reads 1% and not 0% while it still lives.
    Label* label = icon.add<Label>(formatNumber(percent) + "%", bodyText(18));
    label->setPosition(size.width / 2, size.height + 10);
}

void addDeadTag(Node& icon) {
    const Size size = icon.contentSize();
    NineSlice* cover = icon.add<NineSlice>("crusade_reset_bg.png");
    cover->setContentSize(size);
    cover->setPosition(size.width / 2, size.height / 2);
    icon.add<Sprite>("dead_tag.png")->setPosition(size.width / 2, size.height / 2);
}

// Who prepares or fights, and what he is doing: three lines that take turns.
std::shared_ptr<Panel> makeStatus(const TeamStages::Holder& holder) {
    auto panel = std::make_shared<Panel>("TeamStageStatusLayer");
    panel->setAnchor({0.5f, 0.5f});
    showPlayer(*panel, holder.player, {.headIcon = "heroIcon"});
    const std::string key = holder.isFighting ? "team.stageBattle.BattleTip" : "team.stageBattle.statusTip";
    // A plain pointer, since a shared one kept by the panel's own timer would make the panel hold
    // itself.
    const auto show = [panel = panel.get(), key](int line) {
        panel->setText("status", LocalizedString(key + std::to_string(line)));
    };
    show(3);
    panel->every(0.5, [show, line = 0]() mutable { show(line = line % 3 + 1); });
    return panel;
}

}  // namespace

TeamInfoLayer::TeamInfoLayer(std::string_view stageId, bool isPoint)
    : StageInfoLayer(stageId, STAGE_TYPE_UNION, isPoint) {
    for (const char* node : {"serverRankItem", "residueLayer"}) setShown(node, true);
    for (const char* node : {"residueCount", "buyItem"}) setShown(node, false);
    onTap("serverRankItem", &TeamInfoLayer::serverRankItemHandler, 0.3);
    // Without a guild there is no raid to look at, so the window steps back.
    observe(NOTI_LEAGUE, [this] {
        if (!guildData->hasGuild()) stepBack();
    });
    observe(NOTI_RAID, [this] { dateUpdate(); });
    observe(NOTI_RAID_BATTLE_TIME, [this] { displayTeamStageStatus(); });
}

// --- what is shown

void TeamInfoLayer::setStageTitle() {
    setText("stageName", getChapterName(chapter) + " · " + stageConfig["name"].text());
}

void TeamInfoLayer::displayStageFrame() {
    setShown("stageNormalFrame", false);
    setShown("stageFrame", true);
    setImage("stageFrame", "stage-map-guild-frame.png");
}

bool TeamInfoLayer::isCurrent() const {
    // The second test matters after the chapter is cleared, when its current stage id may still
    // name this stage.
    return teamStages->getCurrentTeamStageId(chapter) == stageId && !teamStages->hasPassedTeamChapter(chapter);
}

bool TeamInfoLayer::isFinalWave() const {
    return isCurrent() && teamStages->getTeamChapterInfo(chapter)["currentWave"].sameId(finalWave);
}

int TeamInfoLayer::wave() const { return isCurrent() ? waveOf(chapter) : 1; }

// The damage may exceed the health: 1200 dealt to 1000 gives -200, which is drawn as an empty bar
// and tagged dead. isAnyAlive_ only gathers here, so displayEnemyFormat has to clear it before the
// first enemy.
void TeamInfoLayer::addWounded(std::string_view heroId, Vec2 place, bool isBoss, double left, double health) {
    const Icon icon = addEnemy(heroId, place, isBoss);
    enemies_.push_back(icon);
    addHpBar(*icon, std::max(left, 0.0), health);
    if (left <= 0) addDeadTag(*icon);
    isAnyAlive_ |= left > 0;
}

void TeamInfoLayer::displayEnemyFormat() {
    // The list is emptied while its old icons are removed, so a redraw doesn't stack new icons on
    // them. The pointers are weak, and an icon that is already gone is skipped.
    for (const Weak<Node>& icon : std::exchange(enemies_, {}))
        if (icon) icon->remove();
    isAnyAlive_ = false;
    // Room for the bars above them.
    const Vec2 lower{0, -8};
    const Vec2 first = owner.node("heroIcon")->position() + lower, last = owner.node("bossIcon")->position() + lower;
    // The final wave is a single boss, with health and damage of its own, standing where otherwise
    // the first enemy stands.
    if (isFinalWave()) {
        const double health = getFinalBossHp(chapter);
        addWounded(getTeamChapterBossId(chapter), first, true, health - teamStages->getTeamFinalBossDamageHp(chapter),
                   health);
        return;
    }
    constexpr float step = 95;
    const std::string key = std::to_string(wave());
    const int position = getStageIndex(stageId);
    Vec2 place = first;
    // The boss has a fixed place and doesn't move the others on: three enemies and a boss stand at
    // first, first + 95, first + 190 and last, in whatever order the table names them.
    for (const auto& [enemy, heroId] : stageConfig["npc"][key].entries()) {
        const bool isBoss = enemy == "boss";
        const double health = getTeamStageHeroHp(chapter, position, key, enemy);
        const double damage = teamStages->getTeamHeroDamageHp(chapter, position, key, enemy);
        addWounded(heroId.text(), isBoss ? last : place, isBoss, health - damage, health);
        if (!isBoss) place.x += step;
    }
}

void TeamInfoLayer::displayInfo() {
    setText("residueLabel", LocalizedString("team.detail.tip", wave(), waves));
    displayTeamStageStatus();
}

void TeamInfoLayer::dateUpdate() {
    // The enemies come first, because displayInfo ends in the start button, which depends on the
    // isAnyAlive_ found here.
    displayEnemyFormat();
    displayInfo();
}

void TeamInfoLayer::displayTeamStageStatus() {
    setShown("startItem", isCurrent() && isAnyAlive_);
    // Only the current stage shows a holder; at other stages of the chapter a panel still there is
    // removed.
    const std::optional<TeamStages::Holder> holder =
        isCurrent() ? teamStages->getTeamChapterState(chapter) : std::nullopt;
    // status_ is weak and turns empty with its panel, so a later holder gets a new one.
    if (!holder && status_) status_->remove();
    if (holder && !status_) status_ = put("sweepLayer", makeStatus(*holder));
}

// --- the fight

void TeamInfoLayer::startItemHandler() {
    // What is known here is tested before the server is asked, which spares a request that can't
    // succeed.
    if (!teamStages->canBattleTeamStage(chapter))
        return (void)co::showTipText(LocalizedString("team.unableEnterStageTip"));
    if (!canStartBattle()) return;
    dispatcher.doAction(request::LEAGUE_DOUBTFULBEFORE, {teamStages->getCurrentTeamStageId(chapter)},
                        bind([this] { chooseHeroes(); }));
}

// The answer says who holds the place now.
void TeamInfoLayer::chooseHeroes() {
    const std::optional<TeamStages::Holder> holder = teamStages->getTeamChapterState(chapter);
    // Only a holder who already fights turns the player away; one who still prepares passes this
    // test.
    if (holder && holder->isFighting) return (void)co::showTipText(LocalizedString("ERR_2462"));
    // Tested again, as the state may have changed between the tap and the answer.
    if (!teamStages->canBattleTeamStage(chapter))
        return (void)co::showTipText(LocalizedString("team.unableEnterStageTip"));
    openPicker();
}

std::string TeamInfoLayer::getFormatZoneId() const { return getTeamStageFormatKey(); }

HeroSelectLimits TeamInfoLayer::getHeroSelectLimits() const {
    HeroSelectLimits limits = StageInfoLayer::getHeroSelectLimits();
    // The base class's limits stay, except for the time, which is the chapter's reset time.
    limits.time = teamStages->getTeamResetTime(chapter);
    return limits;
}

// The server's answer also brought the enemies up to date.
ed::Fight TeamInfoLayer::makeFight(const StageLineUp& lineUp, const Value& info) const {
    return makeTeamFight(stageId, lineUp, info["loot"]);
}

ed::Fight makeTeamFight(std::string_view stageId, const StageLineUp& lineUp, const Value& loot) {
    const int chapter = getChapterIndexByStageId(stageId);
    ed::Fight fight = makeStageFight(lineUp, teamStages->stageTeamNpc(stageId, loot), stageId, STAGE_TYPE_UNION);
    // Counted from 0 here, while waveOf counts from 1: the final wave, 3, is passed as 2.
    fight.extra_info.set("start_wave", waveOf(chapter) - 1);
    fight.extra_info.set("hasFinalBoss", isFinalBossStage(chapter, getStageIndex(stageId)));
    // A list in either case: with the hired hero's id, or empty when nobody was hired.
    fight.extra_info.set("employlist", lineUp.hired ? Value::list({lineUp.hired["heroId"]}) : Value::list());
    fight.extra_info.set("employInfo", lineUp.hired);
    return fight;
}

void TeamInfoLayer::serverRankItemHandler() {
    dispatcher.doAction(request::LEAGUE_GET_OUT_KILL_LIST, {stageId},
                        bind([this](const Value& reply) { add<TeamServerRankLayer>(stageId, reply["info"]); }));
}
