/*
 * Keeps the guild raid as the server last told it and answers questions about chapters, locks,
 * wounds and progress. Replies arrive through a notification and are merged field by field into
 * `leagueInfo_`; the queries set that table against the rules and full health in `raid_stage` and
 * `raid_page`. Wounds are stored as health left, so damage is the difference to the configured
 * health. The final boss has a wave and functions of his own, and sums add him separately.
 * `stageTeamNpc` turns the same records into the fighters of the next battle.
 */
#include "app/data/TeamStages.h"

#include <algorithm>

#include "app/battle/FightTables.h"
#include "app/battle/StageFighters.h"
#include "app/battle/StageType.h"
#include "app/data/BattleData.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/PlayerData.h"
#include "app/data/StageData.h"
#include "app/util/DateUtil.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

Module<TeamStages> teamStages{"app/data/TeamStages"};

namespace {

constexpr const char* finalWave = "final";

std::string teamStageId(int chapter, int position) { return getStageId(chapter, STAGE_TYPE_UNION, position); }
Value teamStage(int chapter, int position) { return config("raid_stage")[teamStageId(chapter, position)]; }
Value teamChapter(int chapter) { return config("raid_page")[getChapterIdByIndex(chapter)]; }

// Calls with the key of every enemy of the stage's three waves; the final boss is none of them.
template <class Call>
void eachEnemy(const Value& waves, Call call) {
    // Fits the configured `npc` table and a stage's record alike, since both go from wave to
    // enemy.
    waves.eachEntry([&](std::string_view wave, const Value& enemies) {
        if (wave == finalWave) return;
        enemies.eachEntry([&](std::string_view enemy, const Value&) { call(wave, enemy); });
    });
}

// A whole of 0 gives 0 instead of a division by zero; 300 of 1200 gives 0.25.
double part(double of, double whole) { return whole > 0 ? std::clamp(of / whole, 0.0, 1.0) : 0; }

// {"0"..: {itemId, itemAmount}} as a list with every piece of it.
Value pieces(const Value& group) {
    // Two of item 5 and one of item 9 become [5, 5, 9].
    Value list = Value::list();
    for (const Value& entry : group.rows())
        for (int i = 0; i < entry["itemAmount"].whole(); ++i) list.append(entry["itemId"]);
    return list;
}

}  // namespace

// --- what the server tells

TeamStages::TeamStages() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) {
        // A reply without `league` changes nothing here; it takes a table with no entries to clear
        // the raid. Clearing comes before the update, so what the same reply tells of the raid is
        // kept.
        const Value info = reply["info"], guild = info["league"];
        // Who has lost his guild has lost its raid.
        if (guild.isTable() && guild.empty()) clearLeagueInfo();
        updateLeagueInfo(info["leagueStage"]);
    });
}

// Replies may be partial: a chapter or field that is not told keeps its old value. A told field is
// replaced as a whole, so a new `recordInternal` is not merged with the old one.
void TeamStages::updateLeagueInfo(const Value& leagueStage) {
    // Only the number 1 says that there is none.
    if (const Value isHave = leagueStage["isHave"]) isOpen_ = !(isHave.isNumber() && isHave.number() == 1);
    for (const auto& [chapter, told] : leagueStage.entries()) {
        // `isHave` lies in the same table as the chapters; the prefix keeps it from being taken
        // for one.
        if (!chapter.starts_with("stage_") || !told) continue;
        Value known = leagueInfo_[chapter];
        // The table is stored empty and filled through `known` below, which relies on both being
        // the same table.
        if (!known) leagueInfo_.set(chapter, known = Value::table());
        for (const auto& [field, value] : told.entries())
            if (value) known.set(field, value);
        notifications.post(NOTI_RAID);
    }
}

void TeamStages::clearLeagueInfo() {
    leagueInfo_ = Value::table();
    isOpen_ = false;
}

// Const, yet it changes the stored records: the values reached through `leagueInfo_` share their
// tables with it.
void TeamStages::countDownLocks() const {
    if (!isOpen_) return;
    for (auto& [id, chapter] : leagueInfo_.entries()) {
        Value lock = chapter["isDoublt"];
        // A lock that names no time is not counted down; it stays until a reply replaces it or the
        // raid is cleared.
        if (!lock.has("restOfTime")) continue;
        const double left = lock["restOfTime"].number() - 1;
        lock.set("restOfTime", left);
        // 0 still counts as locked. A lock told with 2 goes to 1, 0 and -1, so the third call
        // removes it.
        if (left < 0) chapter.erase("isDoublt");
        notifications.post(NOTI_RAID_BATTLE_TIME);
    }
}

// --- chapters

Value TeamStages::getTeamChapterInfo(int chapter) const { return leagueInfo_[getChapterIdByIndex(chapter)]; }

// A condition that the chapter does not name counts as met. `normal` and `elite` name stages that
// the player must have cleared; `raid` names a stage whose whole chapter must have been beaten at
// least once, even if it has been begun anew since.
bool TeamStages::canOpenTeamChapter(int chapter) const {
    const Value needed = teamChapter(chapter)["open"];
    for (const char* kind : {"normal", "elite"})
        if (needed[kind] && !stageData->isCleared(needed[kind].text())) return false;
    return !needed["raid"] || hasThroughTeamChapter(getChapterIndexByStageId(needed["raid"].text()));
}

int TeamStages::getTeamUnlockChapterIndex() const {
    // With 7, 8 and 10 open this stops at 9, and the result is 8.
    int next = firstTeamChapter;
    while (isTeamChapterOpen(next)) ++next;
    return next - 1;
}

// Compares positions alone, so `stageId` has to be of this chapter. The current stage itself does
// not count as passed.
bool TeamStages::isTeamStagePassed(int chapter, std::string_view stageId) const {
    return getStageIndex(stageId) < getStageIndex(getCurrentTeamStageId(chapter));
}

std::string TeamStages::getQuickVictoryText(int chapter) const {
    const Value info = getTeamChapterInfo(chapter);
    if (!info) return {};
    const auto [days, award] = getTeamFastkillConfig(chapter);
    const std::int64_t start = info["startTime"].integer();
    if (hasPassedTeamChapter(chapter)) {
        const bool isQuick = DateUtil::secondGetdhms(info["endTime"].integer() - start).days <= days;
        return isQuick ? LocalizedString("team.bonus.extraBonus", days, award) : "";
    }
    // Only whole hours are taken off: with 3 days allowed and 30.5 hours gone by `loginTime`, 72 -
    // 30 leaves 42, shown as 1 day and 18 hours.
    const std::int64_t hoursLeft = 24 * days - (globle->loginTime - start) / 3600;
    return hoursLeft > 0 ? LocalizedString("team.bonus.extraDesp", hoursLeft / 24, hoursLeft % 24) : "";
}

// --- the fight lock

std::optional<TeamStages::Holder> TeamStages::getTeamChapterState(int chapter) const {
    // An `isEnter` of 0 marks the chapter as held; `type` 1 then tells a fight from the choice of
    // heroes.
    const Value lock = getTeamChapterInfo(chapter)["isDoublt"];
    if (!lock["isEnter"].sameId(0)) return {};
    return Holder{lock["player"], lock["type"].whole() == 1};
}

// The holder himself is let through, so he can go on from choosing heroes to the fight.
bool TeamStages::canBattleTeamStage(int chapter) const {
    const std::optional<Holder> holder = getTeamChapterState(chapter);
    return !holder || holder->player["id"].sameId(playerData->getId());
}

// A lock without a time counts as 60 seconds, no lock as 0.
int TeamStages::getTeamResetTime(int chapter) const {
    const Value lock = getTeamChapterInfo(chapter)["isDoublt"];
    return lock ? lock["restOfTime"].whole(60) : 0;
}

// --- wounds

double TeamStages::getTeamHeroLeftHp(int chapter, int position, std::string_view wave, std::string_view enemy) const {
    // Passes the record on as it is: a negative number is an untouched enemy, not a dead one, so
    // test for that before calculating with it.
    const Value record = getTeamChapterInfo(chapter)["recordInternal"];
    return record[teamStageId(chapter, position)][wave][enemy]["singleHP"].number();
}

double TeamStages::getTeamHeroDamageHp(int chapter, int position, std::string_view wave, std::string_view enemy) const {
    const Value info = getTeamChapterInfo(chapter), record = info["recordInternal"];
    // A chapter without any record has nobody left.
    const Value left = record ? record[teamStageId(chapter, position)][wave][enemy]["singleHP"] : Value(0);
    // With 5000 full health, a `singleHP` of 1200 gives 3800, 0 gives 5000 and -1 gives 0. An
    // enemy that an existing record leaves out also gives 0.
    if (!info || !left || left.number() < 0) return 0;
    return getTeamStageHeroHp(chapter, position, wave, enemy) - left.number();
}

// Unlike `getTeamHeroLeftHp`, this gives an untouched boss his full health instead of the negative
// number. Without an entry for him in the chapter's last stage the result is 0.
double TeamStages::getTeamFinalBossLeftHp(int chapter) const {
    const Value record = getTeamChapterInfo(chapter)["recordInternal"];
    const Value boss = record[teamStageId(chapter, getTeamStageNumByChapter(chapter))][finalWave];
    if (!boss) return 0;
    const double left = boss["singleHP"].number();
    return left > 0 ? left : getFinalBossHp(chapter);
}

double TeamStages::getTeamFinalBossDamageHp(int chapter) const {
    const Value info = getTeamChapterInfo(chapter), record = info["recordInternal"];
    if (!info) return 0;
    // As with the other enemies, a chapter without any record counts as beaten down completely.
    if (!record) return getFinalBossHp(chapter);
    const double left = getTeamFinalBossLeftHp(chapter);
    return left > 0 ? getFinalBossHp(chapter) - left : 0;
}

double TeamStages::getTeamStageDamageHp(int chapter, int position) const {
    const Value waves = teamStage(chapter, position)["npc"];
    // `eachEnemy` leaves the final wave out, so the boss is added here, and just for the stage
    // that has him.
    double damage = waves.has(finalWave) ? getTeamFinalBossDamageHp(chapter) : 0;
    eachEnemy(waves, [&](std::string_view wave, std::string_view enemy) {
        damage += getTeamHeroDamageHp(chapter, position, wave, enemy);
    });
    return damage;
}

double TeamStages::getTeamCurChapterProgress(int chapter) const {
    if (!isTeamChapterOpen(chapter)) return 0;
    if (hasPassedTeamChapter(chapter)) return 1;
    // Health starts with the boss because `getTeamStageHp` leaves him out, while his damage comes
    // in through `getTeamStageDamageHp` of his stage. With stages of 3000 and 3000, a boss of 4000
    // and 3500 damage, the progress is 0.35.
    double damage = 0, health = getFinalBossHp(chapter);
    for (int position = 1; position <= getTeamStageNumByChapter(chapter); ++position) {
        damage += getTeamStageDamageHp(chapter, position);
        health += getTeamStageHp(chapter, position);
    }
    return part(damage, health);
}

// Only enemies that the record names count.
double TeamStages::getCurStageProgress(int chapter) const {
    if (hasPassedTeamChapter(chapter)) return 1;
    const std::string stageId = getCurrentTeamStageId(chapter);
    // These waves come from the record and not from the configuration; damage and health are
    // summed over the same enemies, so the two stay comparable.
    const Value waves = getTeamChapterInfo(chapter)["recordInternal"][stageId];
    const int position = getStageIndex(stageId);
    double damage = waves.has(finalWave) ? getTeamFinalBossDamageHp(chapter) : 0;
    double health = waves.has(finalWave) ? getFinalBossHp(chapter) : 0;
    eachEnemy(waves, [&](std::string_view wave, std::string_view enemy) {
        damage += getTeamHeroDamageHp(chapter, position, wave, enemy);
        health += getTeamStageHeroHp(chapter, position, wave, enemy);
    });
    return part(damage, health);
}

StageEnemies TeamStages::stageTeamNpc(std::string_view stageId, const Value& loot) const {
    const int chapter = getChapterIndexByStageId(stageId), position = getStageIndex(stageId);
    const Value stage = config("raid_stage")[stageId];
    StageEnemies enemies;
    for (const char* wave : {"1", "2", "3"}) {
        std::vector<ed::HeroFightInfo> fighters;
        std::vector<ed::ExtraData> starts;
        for (const auto& [key, heroId] : stage["npc"][wave].entries()) {
            const double left = getTeamHeroLeftHp(chapter, position, wave, key);
            // The dead are left out; the others keep their `key`, by which loot and wounds are
            // found.
            if (left == 0) continue;
            ed::HeroFightInfo& fighter = fighters.emplace_back(stageFighter(stage, heroId.text(), key == "boss", key));
            fighter.loot = pieces(loot[wave][key]["groupLoot"]);
            // One start for each fighter, in the same order. An untouched enemy gets no health
            // here, so that the negative number does not reach the battle.
            starts.push_back({.hp = left > 0 ? std::optional(left) : std::nullopt});
        }
        // Runs for each of the three waves, even when nobody in it is left.
        enemies.add(std::move(fighters), std::move(starts));
    }
    // Read from the chapter's last stage whatever `stageId` is; the stage's own `final` entry
    // decides whether the boss takes part.
    const double left = getTeamFinalBossLeftHp(chapter);
    if (const Value bossId = stage["npc"][finalWave]; bossId && left > 0) {
        ed::HeroFightInfo boss =
            fightTables().getBossFightInfo(bossId.text(), stage["npcRank"].whole(), stage["npcStar"].whole());
        boss.key = std::string("1");
        boss.team_boss = true;
        // The fighter carries the full health and the start beside him what is left of it.
        boss.hp = getFinalBossHp(chapter);
        enemies.add({std::move(boss)}, {{.hp = left}});
    }
    return enemies;
}

// --- the damage ranking

Value TeamStages::getTeamChapterDamageRankInfo(int chapter) const {
    const Value ranking = getTeamChapterInfo(chapter)["internalRank"];
    // Without data this is an empty table, which callers can walk through like a full one.
    return ranking["haveData"].sameId(1) ? ranking["players"] : Value::table();
}

// 0 when nobody is listed, so check before dividing by it.
double TeamStages::getTeamChapterMaxPlayerDamage(const Value& players) {
    double most = 0;
    for (const Value& player : players.rows()) most = std::max(most, player["score"].number());
    return most;
}

// --- the configuration

int getTeamChapterNum() { return static_cast<int>(config("raid_page").size()); }

int getTeamDailyTimes(int chapter) { return teamChapter(chapter)["dailytime"].whole(); }

Fastkill getTeamFastkillConfig(int chapter) {
    const Value fastkill = teamChapter(chapter)["fastkill"];
    return {fastkill["day"].integer(), fastkill["award"].number()};
}

double getResetAcPoint(int chapter) { return teamChapter(chapter)["refresh"].number(); }

Value getTeamChapterLoot(int chapter) {
    const Value loot = teamChapter(chapter)["lootextra"];
    return loot ? loot : Value::list();
}

// Counts from position 1 up to the first one missing, so stages must be numbered without a gap.
// The last one found is where the final boss is looked up.
int getTeamStageNumByChapter(int chapter) {
    int count = 0;
    while (teamStage(chapter, count + 1)) ++count;
    return count;
}

bool isFinalBossStage(int chapter, int position) { return position == getTeamStageNumByChapter(chapter); }

std::string getTeamChapterBossId(int chapter) {
    return teamStage(chapter, getTeamStageNumByChapter(chapter))["npc"][finalWave].text("boss_0107");
}

double getTeamStageHeroHp(int chapter, int position, std::string_view wave, std::string_view enemy) {
    return ed::getTeamStageHeroHp(fightTables(), teamStageId(chapter, position), wave, enemy);
}

// Without the final boss; `getFinalBossHp` has to be added for the whole of his stage.
double getTeamStageHp(int chapter, int position) {
    double health = 0;
    eachEnemy(teamStage(chapter, position)["npc"], [&](std::string_view wave, std::string_view enemy) {
        health += getTeamStageHeroHp(chapter, position, wave, enemy);
    });
    return health;
}

double getTeamBossPerLife(std::string_view bossId) { return ed::getTeamBossPerLife(fightTables(), bossId); }

double getFinalBossHp(int chapter) {
    const Value bossId = teamStage(chapter, getTeamStageNumByChapter(chapter))["npc"][finalWave];
    return ed::getFinalBossHp(fightTables(), bossId.text());
}
