// Everything a guest can have without a fight: letters, missions, daily gifts, chests and shops.

#include <algorithm>

#include "app/battle/StageType.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/Currency.h"
#include "app/data/EventRules.h"
#include "app/data/ItemData.h"
#include "app/data/LevelGuideData.h"
#include "app/data/PlayerData.h"
#include "app/data/ShopKinds.h"
#include "app/data/StageData.h"
#include "app/data/Stages.h"
#include "app/data/TaskData.h"
#include "content/balance/Guest.h"

namespace {

// Asks for the next box anew after each claim, and so relies on the reply having updated
// stageData. With 12 stars, a box at 10 is claimed and one at 20 ends the loop. A box with 0 stars
// ends it too.
void claimStarBoxes(Guest& guest) {
    for (int chapter = 1; chapter <= stageData->getNormalUnlockChapterIndex(); ++chapter)
        for (const int type : {STAGE_TYPE_NORMAL, STAGE_TYPE_ELITE})
            for (StageData::StarBox box = stageData->getNextLevelStageStar(chapter, type);
                 box.star > 0 && !box.isAllClaimed && stageData->getChapterStageStar(chapter, type) >= box.star;
                 box = stageData->getNextLevelStageStar(chapter, type)) {
                const HttpAction claim =
                    type == STAGE_TYPE_NORMAL ? request::STAGE_GETNORMAL_STAGESTAR : request::STAGE_GETELITE_STAGESTAR;
                // After a refusal the next box would still be the same one, and the loop would not
                // end. The break leaves only this chapter and type.
                if (!guest.ask(claim, {getChapterIdByIndex(chapter)})) break;
                guest.play(5);
            }
}

void claimMissions(Guest& guest) {
    // Goes round until a pass brings nothing, since one award can make another mission ready. The
    // five seconds are for a whole pass, not for each award.
    for (bool hasMore = true; hasMore;) {
        hasMore = false;
        for (const MissionRow& mission : taskData->getDailyMissions()) {
            // Meals are claimed under one common name instead of the key of their mission.
            const bool isMeal = getMissionTypeById(mission.key) == MissionType::Energy;
            // With |= the request is sent even if hasMore is already true; a short-circuiting ||
            // would skip the remaining awards of the pass.
            if (taskData->canGetAward(mission))
                hasMore |= guest.ask(request::GET_DAILY_AWARD, {isMeal ? "mission_energy" : mission.key}).present();
        }
        for (const MissionRow& mission : taskData->getOnceMissions())
            if (taskData->canGetAward(mission)) hasMore |= guest.ask(request::GET_ONCE_AWARD, {mission.key}).present();
        if (hasMore) guest.play(5);
    }
}

// Gold for what the team needs now, other coins for whatever they buy.
void shopAt(Guest& guest, const ShopKind& kind) {
    const Value goods = guest.ask(kind.refreshAuto)[kind.reply]["goods"];
    // Worked out once for each shop, so two offers of the same part can both be bought.
    const std::map<std::string, double> wanted = wantedParts(guest);
    // Walks a copy of the offers, as the purchases inside the loop update the models.
    for (const auto& [place, offer] : Value(goods).copy().entries()) {
        const std::string item = offer["items"].text();
        const Currency* currency = findCurrency(currencyOf(offer));
        // Offers in an unknown currency are passed over, and so are those whose status is not 0.
        if (!currency || !offer["status"].sameId(0)) continue;
        const bool isForGold = currency->id == "gold", isForDiamonds = currency->id == "diamond";
        // Diamonds buy a single kind of item here; the rest are left for the golden chests in
        // openChests.
        if (isForDiamonds && item != "stuff_012") continue;
        if (isForGold && !wanted.contains(item)) continue;
        // What must remain after paying. An offer for 2000 gold needs 5000 in hand and one for 50
        // diamonds needs 150, while other coins may be spent to the last.
        const double reserve = isForGold ? 3000 : isForDiamonds ? 100 : 0;
        if (currency->balance() >= payPrice(offer) + reserve && guest.ask(kind.buy, {place})) guest.play(4);
    }
}

// Those that cost nothing.
constexpr Milestones milestoneEvents[] = {milestone::level, milestone::heroes, milestone::victories, milestone::days};

}  // namespace

// Asks for everything and lets the server decide: a refused gift comes back absent and takes no
// time, so a second call in the same visit does no harm to the minutes. The letters come from the
// reply, missions and star boxes from the models.
void claimGifts(Guest& guest) {
    const Value told = guest.ask(request::PLAYER_FLUSHDATA);
    for (const Value& mail : told["mails"].rows())
        if (guest.ask(request::MAIL_GETAWARD, {mail["id"]})) guest.play(6);
    if (guest.ask(request::PLAYER_SIGNIN)) guest.play(8);
    if (guest.ask(request::ACTIVITY_SHARE_SUCCESS)) guest.play(5);
    claimMissions(guest);
    claimStarBoxes(guest);
}

void claimEventGifts(Guest& guest) {
    for (const Milestones& kind : milestoneEvents) {
        const Value event = guest.ask(kind.question)["activity"][kind.key];
        // The record is the one from before the claims, which is enough because each row is tried
        // once. Rows are named by numbers, which std::stoi needs.
        for (const auto& [row, award] : event["config"]["awards"].entries())
            if (!event["record"].has(row) && guest.ask(kind.claim, {event["config"]["uid"], std::stoi(row)}))
                guest.play(5);
    }
    if (guest.ask(request::ACTIVITY_WHEEL_GET_AWARDS)) guest.play(8);
}

void openChests(Guest& guest) {
    const Value told = guest.ask(request::BOX_GETTREASURE);
    // Free when the waiting time is over and the day's free turns are not used up. With a wait of
    // 300 and a last time of 1000, the chest opens from 1301 on, not at 1300. It reads the reply
    // from the start of openChests, so each metal is asked about once a visit.
    const auto isFree = [&](const char* metal, const char* prices) {
        const Value price = config("box_price")[prices], box = told[metal];
        return guest.now() - box["lastFreeTime"].integer() > price["cd"].integer() &&
               box["freeTimes"].integer() < price["dailyFree"].integer();
    };
    if (isFree("bronze", "box_A") && guest.ask(request::BOX_BRONZE_TREASURE)) guest.play(6);
    if (isFree("golden", "box_B") && guest.ask(request::BOX_GOLDEN_TREASURE)) guest.play(6);
    // Opens one at a time. The loop ends when the bag is empty or the server refuses, so the reply
    // to each use has to lower the count in the models.
    for (const char* key : {"stuff_021", "stuff_022", "stuff_023", "stuff_024"})
        while (getItemNum(key) >= 1 && guest.ask(request::USE_ITEM_NEW, {Value::table({{key, 1}})})) guest.play(5);
    for (const auto& [bag, row] : config("bag").entries())
        while (getItemNum(bag) >= 1 && guest.ask(request::USE_ITEM_NEW, {Value::table({{bag, 1}})})) guest.play(5);
    // The limit is checked before each meal, so the last one may lift the strength above 200.
    for (const char* meal : {"stuff_018", "stuff_019"})
        while (getItemNum(meal) >= 1 && playerData->getStrength() < 200 &&
               guest.ask(request::ITEM_USE_STRENGTHITEM, {Value::table({{meal, 1}})}))
            guest.play(2);
    for (const char* valuable : {"stuff_014", "stuff_015", "stuff_016", "stuff_017"})
        if (getItemNum(valuable) >= 1)
            guest.ask(request::SALE_ITEM, {Value::table({{valuable, getItemNum(valuable)}})});
    // Diamonds left after the free chests go into golden ones, but 60 always stay: at a price of
    // 100 he needs 160.
    const double price = config("box_price")["box_B"]["price"]["value"].number();
    while (playerData->getDiamond() >= price + 60 && guest.ask(request::BOX_GOLDEN_TREASURE)) guest.play(6);
}

void shop(Guest& guest) {
    if (!isFuncOpen(SHOP)) return;
    for (const ShopKind& kind : shopKinds) shopAt(guest, kind);
}
