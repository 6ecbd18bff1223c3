// Campaign and elite stages: fights, sweeps and the boxes for stars.

#include <algorithm>
#include <cmath>

#include "server/Fights.h"
#include "server/requests/EventBonuses.h"
#include "server/requests/Families.h"

namespace {

constexpr const char* sweepTicket = "stuff_012";
constexpr std::int64_t mostSweeps = 10;

// The two kinds below are filled by position, so a new or moved field has to change in both of
// them as well.
struct Kind {
    // In the page of a chapter, in the replies, and of the star rewards.
    const char *stages, *records, *current, *claimed, *rewards;
    // What the player must have opened before beginFight lets him in.
    const char* feature;
};
constexpr Kind normalKind{"pageStageNormal", "normalRecord", "currentNormal", "normal", "_N", "battle"};
constexpr Kind eliteKind{"pageStageElite", "eliteRecord", "currentElite", "elite", "_L", "creamBattle"};

bool isElite(std::string_view stageId) { return stageId.starts_with("stageL"); }
// Every id that does not begin with "stageL" counts as normal, the "stageND" ones included.
const Kind& kindOf(std::string_view stageId) { return isElite(stageId) ? eliteKind : normalKind; }
// Gone once it is cleared.
bool isOnce(std::string_view stageId) { return stageId.starts_with("stageND"); }

// --- the player's way

Value bestOf(const Player& player, const std::string& stageId) { return player.part("stages")[stageId]; }

// {times, buyTimes} of today.
Value todayAt(const Player& player, const std::string& stageId) {
    // The zeros are made for the caller and not saved; only countToday writes.
    const Value today = player.daily()["stages"][stageId];
    return today ? today : Value::table({{"times", 0}, {"buyTimes", 0}});
}

// Replaces the whole entry, so callers hand over both numbers, even the one that stays the same.
void countToday(const Player& player, const std::string& stageId, std::int64_t times, std::int64_t buyTimes) {
    Value stages = player.daily()["stages"];
    if (!stages) player.daily().set("stages", stages = Value::table());
    stages.set(stageId, Value::table({{"times", times}, {"buyTimes", buyTimes}}));
}

// The first stage in order that was not cleared; the last one when all were.
std::string currentStage(const Call& call, const Kind& kind) {
    // A stage counts as cleared once it has an entry in "stages", whatever its stars. The order is
    // that of the chapters in the table and of the stages on each page.
    std::string last;
    for (const auto& [chapter, page] : call.tables["stageConfig_page"].entries()) {
        for (const Value& stage : page[kind.stages].rows()) {
            last = stage.text();
            if (!bestOf(call.player, last)) return last;
        }
    }
    return last;
}

Value recordOf(const Call& call, const std::string& stageId) {
    // Copied because today's numbers are added to it, and they must not end up in the saved
    // result.
    Value record = bestOf(call.player, stageId).copy();
    for (const auto& [field, value] : todayAt(call.player, stageId).entries()) record.set(field, value);
    return record;
}

// The current stage is worked out anew, as a victory may just have moved it. A stage not yet
// cleared gets no record.
void tellStage(Call& call, const std::string& stageId) {
    const Kind& kind = kindOf(stageId);
    Value stage = Value::table({{kind.current, currentStage(call, kind)}});
    if (bestOf(call.player, stageId)) stage.set(kind.records, Value::table({{stageId, recordOf(call, stageId)}}));
    call.info.set("stage", stage);
}

// The first fight brings the tutorial's step after it along as it begins. Whoever has yet to win it is led back there.
void leadToFirstFight(const Call& call) {
    constexpr int beforeFirstFight = 10401, afterFirstFight = 10502;
    // Works on the profile in the reply, so that has to be filled in before this runs.
    Value profile = call.info["player"];
    if (profile["step"].integer() == afterFirstFight && call.player.part("stages").empty())
        profile.set("step", beforeFirstFight);
}

void tellCampaign(Call& call) {
    Value stage = Value::table({{"getStatus", call.player.part("starBoxes")}});
    for (const Kind& kind : {normalKind, eliteKind}) {
        stage.set(kind.current, currentStage(call, kind));
        // Both kinds get a table first: the loop below writes into them, and the client finds one
        // even where nothing is cleared.
        stage.set(kind.records, Value::table());
    }
    for (const auto& [stageId, best] : call.player.part("stages").entries())
        stage[kindOf(stageId).records].set(stageId, recordOf(call, stageId));
    call.info.set("stage", stage);
    leadToFirstFight(call);
}

// Writing the entry is also what marks the stage as cleared and moves currentStage on. The best
// result stays: 3 stars before and 1 now remain 3.
void countVictory(Call& call, const std::string& stageId, std::int64_t stars, std::int64_t times) {
    Value stages = call.player.part("stages");
    const Value today = todayAt(call.player, stageId);
    stages.set(stageId, Value::table({{"result", std::max(stars, stages[stageId]["result"].integer())}}));
    countToday(call.player, stageId, today["times"].integer() + times, today["buyTimes"].integer());
    call.did(isElite(stageId) ? "elite" : "stage", times);
}

// --- fights

void requireTries(const Call& call, const std::string& stageId, const Value& row, std::int64_t tries) {
    // Only elite stages have a daily number. With daily 3 and 2 used, one more fight passes, but a
    // sweep of two does not.
    if (isElite(stageId))
        require(todayAt(call.player, stageId)["times"].integer() + tries <= row["daily"].integer(), unknownThing);
}

void beginFight(Call& call) {
    const std::string stageId = call.text(0);
    const Value row = call.tables.row("stageConfig_stage", stageId);
    const Kind& kind = kindOf(stageId);
    require(call.player.hasOpened(kind.feature), levelTooLow);
    require(call.player.level() >= call.tables.row("stageConfig_page", row["pageID"].text())["lvLimit"].integer(),
            levelTooLow);
    // A cleared stage may be fought again unless it is there only once. One not yet cleared has to
    // be the current stage, so none can be skipped.
    require(bestOf(call.player, stageId) ? !isOnce(stageId) : currentStage(call, kind) == stageId, unknownThing);
    // An elite stage waits behind the one at the same place.
    if (isElite(stageId)) require(bestOf(call.player, std::string(stageId).replace(5, 1, "N")).present(), unknownThing);
    // Only checked here. The try is counted by countVictory, so a lost fight costs none.
    requireTries(call, stageId, row, 1);
    beginStage(call, "campaign", stageId, row);
    call.noteGuideStep(2);
}

// The stage is the second parameter here, and the stars are the third.
void endFight(Call& call) {
    const std::string stageId = call.text(1);
    const bool isWon = endStage(call, "campaign", call.tables.row("stageConfig_stage", stageId));
    call.noteGuideStep(4);
    if (!isWon) return;
    // No more than 3 are kept, and sweep asks for exactly 3.
    countVictory(call, stageId, std::min<std::int64_t>(call.parameter(2).integer(), 3), 1);
    tellStage(call, stageId);
}

// --- sweeps

// Nobody fights, so the heroes' experience comes as food, the rest of it as a whole loaf.
Value foodWorth(const Call& call, double experience) {
    const auto worth = [&](const char* id) { return call.tables.row("item_item", id)["params"].number(); };
    // Whole cakes first, then loaves for what is left, rounded up so that no experience is lost.
    // If a cake were worth 1000 and a loaf 100, 2350 would give 2 cakes and, for the other 350, 4
    // loaves.
    const double cakes = std::floor(experience / worth("stuff_010"));
    const double loaves = std::ceil((experience - cakes * worth("stuff_010")) / worth("stuff_009"));
    Value food = Value::table();
    if (cakes > 0) food.set("stuff_010", cakes);
    if (loaves > 0) food.set("stuff_009", loaves);
    return food;
}

void sweep(Call& call) {
    const std::string stageId = call.text(0);
    const std::int64_t times = call.count(1);
    const Value row = call.tables.row("stageConfig_stage", stageId);
    // Only a stage won with three stars can be swept, which is why countVictory below may be given
    // 3.
    require(bestOf(call.player, stageId)["result"].integer() == 3 && !isOnce(stageId), unknownThing);
    // A single sweep needs no VIP right, several at once do.
    require(times == 1 || call.player.vip("oneKeySweep") != 0, levelTooLow);
    require(times <= mostSweeps, badParameters);
    requireTries(call, stageId, row, times);
    call.pay("strength", staminaOf(row) * times);
    // Tickets pay for all sweeps or for none: with 4 tickets, 5 sweeps cost 5 diamonds and the
    // tickets stay.
    if (call.player.amount(sweepTicket) >= times) {
        call.pay(sweepTicket, times);
    } else {
        // Diamonds are taken from those with the VIP right, or from those who have some tickets,
        // but too few.
        require(call.player.vip("sweep") != 0 || call.player.amount(sweepTicket) > 0, notEnoughItems);
        call.pay("diamond", times);
    }

    Value found = Value::table();
    // Loot is drawn for each sweep on its own and told under its number, from "0" on.
    for (std::int64_t i = 0; i < times; ++i) {
        const Value loot = drawLoot(call, stageId, row);
        call.find(loot);
        found.set(std::to_string(i), listed(loot));
    }
    // heroExp counts twice for each sweep: 50 and 3 sweeps make 300.
    const Value food = foodWorth(call, row["heroExp"].number() * static_cast<double>(times * 2));
    countVictory(call, stageId, 3, times);
    call.find(food);
    call.gain("gold", goldOf(call, stageId, row) * times);
    call.gain("expAll", staminaOf(row) * times);
    call.info.set("loot", found);
    call.info.set("extraExp", food);
    // The player gained the sum for all sweeps, but gold and exp in the reply are those of a
    // single one.
    call.info.set("gold", goldOf(call, stageId, row));
    call.info.set("exp", staminaOf(row));
    tellStage(call, stageId);
}

void buyTries(Call& call) {
    const std::string stageId = call.text(0);
    require(isElite(stageId) && bestOf(call.player, stageId), unknownThing);
    const Value today = todayAt(call.player, stageId), daily = call.tables.row("stageConfig_stage", stageId)["daily"];
    // A new day has begun since the client last heard of the stage.
    if (today["times"].integer() < daily.integer()) return tellStage(call, stageId);
    // The number of this purchase today. It is held against the VIP limit and also picks the
    // price: the second one needs eliteReset of at least 2 and costs what row 2 says.
    const std::int64_t bought = today["buyTimes"].integer() + 1;
    require(bought <= call.player.vip("eliteReset"), levelTooLow);
    const double price = call.tables.row("stageConfig_LRefresh", bought)["cost"].number();
    // Rounded up after the factor: a price of 25 at 0.5 would be 13.
    call.pay("diamond", static_cast<std::int64_t>(std::ceil(price * welfare(call, "eliteResetHalf"))));
    // Times go back to 0, which gives the whole daily number again, while the purchases stay
    // counted.
    countToday(call.player, stageId, 0, bought);
    tellStage(call, stageId);
}

// --- boxes for the stars of a chapter

void openStarBox(Call& call, const Kind& kind) {
    const std::string chapter = call.text(0);
    const Value page = call.tables.row("stageConfig_page", chapter);
    std::int64_t stars = 0;
    for (const Value& stage : page[kind.stages].rows()) {
        // Stages that are there only once add nothing to the chapter's stars.
        if (!isOnce(stage.text())) stars += bestOf(call.player, stage.text())["result"].integer();
    }
    Value boxes = call.player.part("starBoxes");
    if (!boxes.has(kind.claimed)) boxes.set(kind.claimed, Value::table());
    Value claimed = boxes[kind.claimed][chapter];
    if (!claimed) boxes[kind.claimed].set(chapter, claimed = Value::table());
    // Boxes open in order, and the client does not choose: after two claimed ones the next is
    // "stage3".
    const std::string next = std::to_string(claimed.size() + 1);
    const Value level = call.tables.row("stageStar_Reward", chapter + kind.rewards)["stage" + next];
    // Past the last box there is no such level, so this refuses that case as well as too few
    // stars.
    require(level.present() && stars >= level["star"].integer(), unknownThing);
    claimed.set(next, 1);
    call.gain(level["reward"]);
    // Only this chapter of this kind is told, not all boxes as in tellCampaign.
    call.info.set("stage",
                  Value::table({{"getStatus", Value::table({{kind.claimed, Value::table({{chapter, claimed}})}})}}));
}

// The request names only a chapter, which does not tell the kind, so each kind has its own
// handler.
void openNormalStarBox(Call& call) { openStarBox(call, normalKind); }
void openEliteStarBox(Call& call) { openStarBox(call, eliteKind); }

}  // namespace

// Normal and elite requests share handlers for fights and sweeps, as the kind is read from the
// stage's id, not from the request.
Family campaign() {
    return {.requests = {{request::STAGE_NORMAL_GET_AWARD, beginFight},
                         {request::STAGE_ELITE_GET_AWARD, beginFight},
                         {request::STAGE_NORMAL_BATTLE_END, endFight},
                         {request::STAGE_ELITE_BATTLE_END, endFight},
                         {request::STAGE_SWEEP_NORMAL, sweep},
                         {request::STAGE_SWEEP_ELITE, sweep},
                         {request::STAGE_BUY_SWEEPTIMES, buyTries},
                         {request::STAGE_GETNORMAL_STAGESTAR, openNormalStarBox},
                         {request::STAGE_GETELITE_STAGESTAR, openEliteStarBox}},
            .tellState = tellCampaign};
}
