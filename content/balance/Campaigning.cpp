// How a guest spends his stamina: on the next stage while he can win it, else where he finds what his heroes need.

#include <algorithm>

#include "app/battle/StageType.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/data/LevelGuideData.h"
#include "app/data/PlayerData.h"
#include "app/data/StageData.h"
#include "app/data/Stages.h"
#include "app/scenes/StageScene/StageFight.h"
#include "content/balance/Guest.h"

namespace {

// Who has lost comes back so much stronger, or tomorrow.
constexpr double strengthened = 1.04;
// Compared with the times in a stage's elite record when a stage to repeat is chosen.
constexpr int eliteFightsADay = 3;

// The full price of a won fight: 1 to enter and 5 for winning make 6.
double costOf(const std::string& stage) {
    const Value pay = getStageConfByStageId(stage)["pay"];
    return pay["enter"].number() + pay["win"].number();
}

Value recordOf(const std::string& stage) {
    return stageData->getStageRecordInfo(isEliteStage(stage) ? STAGE_TYPE_ELITE : STAGE_TYPE_NORMAL, stage);
}

// The empty name is ruled out first, as there is no chapter to look up for it.
bool isOpen(const std::string& stage) {
    return !stage.empty() &&
           getChapterConf(getChapterIndexByStageId(stage))["lvLimit"].whole() <= playerData->getLevel();
}

// A stage not lost today is worth a try. After a loss with power 1000 he needs more than 1040.
bool isWorthTrying(const Guest& guest, const std::string& stage) {
    const auto lost = guest.today.lostWith.find(stage);
    return lost == guest.today.lostWith.end() || guest.power() > lost->second * strengthened;
}

// False when the server refuses.
bool fightAt(Guest& guest, const std::string& stage) {
    const bool isElite = isEliteStage(stage);
    const Value begun =
        guest.ask(isElite ? request::STAGE_ELITE_GET_AWARD : request::STAGE_NORMAL_GET_AWARD, {stage, Value::table()});
    if (!begun) return false;
    // Taken before the fight, so that a loss is noted with the strength he went in with.
    const double power = guest.power();
    const ed::Outcome outcome = guest.fight(makeStageFight({guest.bestTeam(), {}}, stageNpc(stage, begun["loot"]),
                                                           stage, isElite ? STAGE_TYPE_ELITE : STAGE_TYPE_NORMAL));
    if (!outcome.isWon()) guest.today.lostWith[stage] = power;
    return true;
}

// True when he has fought for something new.
bool goOn(Guest& guest, std::string next) {
    if (next.empty() || stageData->isCleared(next)) return false;
    const std::string chapter = "chapter " + std::to_string(getChapterIndexByStageId(next));
    // Counts what held him back and returns false in one statement. Missing stamina or a refusal
    // below is not counted as an obstacle.
    if (!isOpen(next)) return ++guest.today.obstacles[chapter + " is closed"], false;
    if (!isWorthTrying(guest, next)) return ++guest.today.obstacles["too weak in " + chapter], false;
    if (playerData->getStrength() < costOf(next) || !fightAt(guest, next)) return false;
    // The stage was not cleared on entry, so being cleared now means that this fight did it.
    if (stageData->isCleared(next)) {
        ++guest.today.newStages;
        claimGifts(guest);
    }
    // Also true after a loss. The loss is noted in lostWith, so the next round does not try the
    // same stage again unless he has grown stronger.
    return true;
}

// Rates the stages he has won by the worth of their expected drops for each point of stamina, and
// returns the best, or an empty name if none qualifies.
std::string bestToRepeat(const Guest& guest) {
    const std::map<std::string, double> wanted = wantedParts(guest);
    const HeroIds team = guest.bestTeam();
    const auto worthOf = [&](const std::string& item) {
        // A part that the heroes need has its given worth; otherwise only souls count.
        if (wanted.contains(item)) return wanted.at(item);
        if (!isItemSoul(item)) return 0.0;
        const std::string hero = config("item_soul")[item]["hero"].text();
        // Whoever is nearly there comes first.
        if (!heroData->hasHero(hero)) return 0.3 + getItemNum(item) / getSoulsToSummon(hero);
        const int star = heroData->getHeroStar(hero);
        // Must come before the next line, which asks for the price of the star after this one.
        if (star == HeroData::getMaxStarLevel()) return 0.0;
        return (std::ranges::find(team, hero) != team.end() ? 0.7 : 0.1) + getItemNum(item) / getSoulToUpStar(star + 1);
    };
    std::string best;
    double most = 0;
    for (const Value& records : {stageData->getNormalRecord(), stageData->getEliteRecord()})
        for (const auto& [stage, record] : records.entries()) {
            // Leaves out stages never won, those that can be done only once, and those in chapters
            // above his level.
            if (record["result"].whole() <= 0 || isOnceStage(stage) || !isOpen(stage)) continue;
            if (isEliteStage(stage) && record["times"].whole() >= eliteFightsADay) continue;
            // A small base, so that among stages without useful drops the later chapter wins at
            // equal cost: chapter 5 gives 0.05.
            double worth = 0.01 * getChapterIndexByStageId(stage);
            for (const auto& [item, chance] : getStageConfByStageId(stage)["drops"].entries())
                worth += chance.number() * worthOf(item);
            // Only a strictly better ratio replaces the best, so on a tie the first one found
            // stays, and normal stages are looked at before elite ones.
            if (worth / costOf(stage) > most) most = worth / costOf(stage), best = stage;
        }
    return best;
}

bool repeat(Guest& guest, const std::string& stage) {
    if (stage.empty() || playerData->getStrength() < costOf(stage)) return false;
    const bool isElite = isEliteStage(stage), isMastered = recordOf(stage)["result"].whole() == 3;
    // A stage with result 3 is swept if he has the item for it. If the server refuses the sweep,
    // he fights as usual.
    if (isMastered && getItemNum("stuff_012") >= 1 &&
        guest.ask(isElite ? request::STAGE_SWEEP_ELITE : request::STAGE_SWEEP_NORMAL, {stage, 1, false})) {
        guest.play(6);
        return true;
    }
    const double before = guest.today.seconds;
    const bool hasFought = fightAt(guest, stage);
    // Only time spent on mastered stages counts as repeating; the difference leaves out what he
    // played before.
    if (isMastered) guest.today.secondsRepeating += guest.today.seconds - before;
    return hasFought;
}

}  // namespace

// In each round he trains first, as the last loot may have made him stronger, then tries the next
// normal stage, then the next elite one, and only then repeats an old one. It ends when even
// repeating fails, for want of stamina, a stage or the server's consent, and after 400 rounds at
// the latest.
void fightCampaign(Guest& guest) {
    constexpr int mostFights = 400;
    for (int i = 0; i < mostFights; ++i) {
        trainHeroes(guest);
        if (goOn(guest, stageData->getCurrentNormalStage())) continue;
        const std::string elite = stageData->getCurrentEliteStage();
        // An elite stage also needs the feature to be open and its normal twin to be cleared.
        if (isFuncOpen(ELITEBATTLE) && stageData->isCleared(getCampaignTwin(elite)) && goOn(guest, elite)) continue;
        if (!repeat(guest, bestToRepeat(guest))) return;
    }
}
