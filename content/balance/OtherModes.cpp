// What a guest does beside the campaign: arenas, guild and raid, trials, caves, the pool and the crusade.

#include <algorithm>

#include "app/battle/StageType.h"
#include "app/data/ArenaData.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/CrusadeData.h"
#include "app/data/GuildData.h"
#include "app/data/HeroData.h"
#include "app/data/HeroTrialData.h"
#include "app/data/LevelGuideData.h"
#include "app/data/PeakData.h"
#include "app/data/PlayerData.h"
#include "app/data/PoolData.h"
#include "app/data/TeamStages.h"
#include "app/data/TimeCaveData.h"
#include "app/scenes/CrusadeScene/CrusadeStageLayer.h"
#include "app/scenes/PoolScene/PoolInfoLayer.h"
#include "app/scenes/StageScene/StageFight.h"
#include "app/scenes/StageScene/TeamInfoLayer.h"
#include "content/balance/Guest.h"

namespace {

// Seconds for a fight against others. The server decides these, so there is no outcome with a
// length of its own.
constexpr double watched = 50;

Value idsOf(const HeroIds& heroes) { return Value::list(std::vector<Value>(heroes.begin(), heroes.end())); }

// --- against others. One fight a visit: the next one would have to wait.

void visitArena(Guest& guest) {
    if (!isFuncOpen(ARENA) || !guest.ask(request::ARENA_GET_ARENA)) return;
    // The rows are named from "1" up, so the number of rows is also the name of the last: of three
    // rivals, "3".
    const Value rivals = arenaData->getArenaInfo()["battleTemp"];
    // The last one stands the nearest.
    const Value rank = rivals[std::to_string(rivals.size())]["currentRank"];
    const Value fight = guest.ask(request::ARENA_BATTLE_ARENA_NEW, {idsOf(guest.bestTeam()), rank});
    // A refused fight costs no time and is not counted as fought.
    if (!fight) return;
    guest.play(watched);
    guest.today.arena.add(fight["playback"]["result"]);
}

void visitPeakArena(Guest& guest) {
    if (!isFuncOpen(PEAKARENA) || !guest.ask(request::PEAK_GET_ARENA)) return;
    guest.ask(request::PEAK_GET_REWARD);
    std::vector<Value> heroes = heroData->getOwnedHeros();
    std::ranges::stable_sort(heroes, std::greater(), [](const Value& hero) { return getHeroFP(hero); });
    // Each of the three teams needs at least one hero.
    if (heroes.size() < 3) return;
    std::array<HeroIds, 3> teams;
    // Deals the heroes out in turn, strongest first, so that the teams are about equal. Seven
    // heroes give the places 1, 4, 7 to the first team, 2, 5 to the second and 3, 6 to the third.
    // Beyond fifteen nobody is taken.
    for (std::size_t i = 0; i < std::min(heroes.size(), 3 * largestTeam); ++i)
        teams[i % 3].push_back(heroes[i]["heroId"].text());
    const Value rivals = guest.ask(request::PEAK_GET_ENEMY)["peakarena"]["enemy"];
    const Value rank = rivals[std::to_string(rivals.size() - 1)]["currentRank"];
    const Value match =
        guest.ask(request::PEAK_BATTLE, {Value::list({idsOf(teams[0]), idsOf(teams[1]), idsOf(teams[2])}), rank});
    if (!match) return;
    // Time for three fights, but the match counts as one, by its final result.
    guest.play(3 * watched);
    guest.today.peakArena.add(match["peakarena"]["finalResult"]);
}

// --- the guild

void visitGuild(Guest& guest) {
    if (!isFuncOpen(UNION)) return;
    const Value info = guest.ask(request::GUILD_GET_LEAGUE_INFO);
    // Without a guild he joins the first that has typeForJoin 0 and accepts him, then leaves; the
    // worship below waits for the next visit.
    if (!guildData->hasGuild()) {
        for (const auto& [id, guild] : info["league"].entries())
            if (guild["typeForJoin"].sameId(0) &&
                guest.ask(request::GUILD_APPLY_FORJOIN_LEAGUE, Value::table({{"0", guild["id"]}})))
                break;
        return;
    }
    guest.ask(request::GUILD_FREE_WORSHIP, {guildData->getMemberData().front()["id"]});
    guest.ask(request::GUILD_GET_WORSHIP_REWARD);
}

void visitRaid(Guest& guest) {
    // Reads the membership that visitGuild has just brought up to date, so the raid comes after
    // it.
    if (!guildData->hasGuild() || !guest.ask(request::LEAGUE_ENTER_LEAGUESTAGE)) return;
    for (int chapter = firstTeamChapter; chapter <= lastTeamChapter; ++chapter) {
        const std::string stage = teamStages->getCurrentTeamStageId(chapter);
        if (stage.empty() || teamStages->hasPassedTeamChapter(chapter)) continue;
        // Two steps: only when the server lets him in does he ask for the loot, which the fight is
        // then built with. Each open chapter gets one fight a visit.
        if (!guest.ask(request::LEAGUE_DOUBTFULBEFORE, {stage})) continue;
        const Value begun = guest.ask(request::LEAGUE_GET_AWARD, {stage});
        if (begun) guest.fight(makeTeamFight(stage, {guest.bestTeam(), {}}, begun["loot"]));
    }
}

// --- against the computer

// The hardest difficulty that is open; an easier one after a defeat.
void visitDungeon(Guest& guest, const DungeonData& dungeon, HttpAction retrieve, HttpAction begin, int stageType) {
    if (!guest.ask(retrieve)) return;
    for (int number = 1; number <= dungeon.getStageCount(); ++number) {
        const std::string stage = dungeon.getStageKey(number);
        std::vector<std::string> difficulties = dungeon.getPageById(stage);
        // Takes out what is above the player's level. The order is kept, and the last of the rest
        // is tried first.
        std::erase_if(difficulties, [&](const std::string& one) {
            return dungeon.getConfById(one)["lvLimit"].whole() > playerData->getLevel();
        });
        // All conditions are read again each round, because beginning and ending a fight changes
        // the turns left and the waiting time.
        while (!difficulties.empty() && dungeon.isOpenStage(stage) && dungeon.getLeftTimes(stage) > 0 &&
               !dungeon.isInCD(stage)) {
            const std::string difficulty = difficulties.back();
            const Value begun = guest.ask(begin, {difficulty, Value::table()});
            // A refusal would change nothing, and the same request would be repeated for ever.
            if (!begun) break;
            const ed::Outcome outcome = guest.fight(
                makeStageFight({guest.bestTeam(), {}}, stageNpc(difficulty, begun["loot"]), difficulty, stageType));
            // After a victory the same difficulty is played again. After a defeat it is dropped
            // for this stage: if the hardest of three is lost, the second is tried, and losing the
            // last ends the loop.
            if (!outcome.isWon()) difficulties.pop_back();
        }
    }
}

void visitPool(Guest& guest) {
    if (!isFuncOpen(POOL) || !guest.ask(request::PROPHECY_GETDATA)) return;
    const int boss = *poolData->getCurSeqIndex();
    // Starts at the highest level and goes down by one when the player is too low for it, when the
    // server refuses, or when the fight is lost. After a victory it stays, until canChallenge says
    // no or the level reaches 0.
    int difficulty = poolData->getLevelCountBySeqIndex(boss);
    while (difficulty > 0 && poolData->canChallenge(boss)) {
        const Value begun =
            poolData->getEnterLevelAtIndex(boss, difficulty) > playerData->getLevel()
                ? Value()
                : guest.ask(request::PROPHECY_ENTER, {boss, difficulty, idsOf(guest.bestTeam()), Value::table()});
        if (!begun ||
            !guest.fight(makePoolFight(boss, difficulty, {guest.bestTeam(), {}}, begun["prophecy"]["loot"])).isWon())
            --difficulty;
    }
}

// The strongest who can still fight; half of a hero's strength is his health.
HeroIds ableTeam() {
    std::vector<std::pair<double, std::string>> able;
    for (const Value& hero : heroData->getOwnedHeros()) {
        const std::string id = hero["heroId"].text();
        // A hero the crusade has no health for counts as unhurt, with a share of 1. A share of 0
        // means fallen and keeps him out.
        const double most = getMaxHeroHp(hero), share = crusadeData->getSelfHeroHp(id).value_or(most) / most;
        if (share > 0 && levelOf(hero) >= getCrusadeLimitHeroLevel())
            able.emplace_back(getHeroFP(hero) * (1 + share), id);
    }
    std::ranges::sort(able, std::greater());
    HeroIds team;
    for (const auto& [strength, id] : able)
        if (team.size() < largestTeam) team.push_back(id);
    return team;
}

// Until the last hero has fallen; a new start when the day allows one.
void visitCrusade(Guest& guest) {
    if (!isFuncOpen(FLAMINGBATTLE) || !guest.ask(request::TOWER_GET_MAININFO)) return;
    // One step a round, each decided from state read anew: open the box of a beaten stage, start
    // over, or fight. Every refusal returns, which is what ends the loop.
    for (;;) {
        const int stage = crusadeData->getCurrentStage();
        const int status = crusadeData->getStage(stage)["status"].whole();
        const HeroIds team = ableTeam();
        if (status == CrusadeData::Beaten) {
            if (!guest.ask(request::TOWER_OPEN_BOX, {stage})) return;
            guest.play(5);
        } else if (status == CrusadeData::BoxOpened || team.empty()) {
            // Either the current stage is already emptied or nobody can fight. The server decides
            // whether a new start is left today.
            if (!guest.ask(request::TOWER_RESET_TOWER)) return;
        } else {
            if (!guest.ask(request::TOWER_FIGHT_BEGIN, {stage, idsOf(team)})) return;
            // The report of the fight updates the health of the heroes and the stage, which the
            // next round builds its team on.
            guest.fight(makeCrusadeFight(stage, {team, {}}));
        }
    }
}

}  // namespace

// The guild comes before the raid, which needs a membership. The visits without a condition here
// check for themselves whether they are open.
void visitOtherModes(Guest& guest) {
    visitGuild(guest);
    visitRaid(guest);
    visitArena(guest);
    visitPeakArena(guest);
    if (isFuncOpen(PRACTISE))
        visitDungeon(guest, *heroTrialData, request::PRACTISE_RETRIEVE, request::PRACTISE_FIGHT_AWARD,
                     STAGE_TYPE_TRAIL);
    if (isFuncOpen(TIMECAVE))
        visitDungeon(guest, *timeCaveData, request::TIME_CAVE_RETRIEVE, request::TIME_CAVE_AWARD, STAGE_TYPE_TIMECAVE);
    visitPool(guest);
    visitCrusade(guest);
}
