/*
 * Joins each currency's id to its texts, icons and a function that reads the player's balance.
 * findCurrency hands out a row of the constant table, and the caller runs its balance function
 * when the amount is needed, so the number comes fresh from the model that keeps it. The checks
 * below the table hold it in step with currencyIds while compiling.
 */
#include "app/data/Currency.h"

#include "app/data/ActivityData.h"
#include "app/data/ArenaData.h"
#include "app/data/CrusadeData.h"
#include "app/data/GuildData.h"
#include "app/data/PeakData.h"
#include "app/data/PlayerData.h"

namespace {

// Plain functions, so that their addresses can stand in a constexpr table. No model is touched
// before a balance is asked for.
double gold() { return playerData->getGold(); }
double diamond() { return playerData->getDiamond(); }
double strength() { return playerData->getStrength(); }
double goldPVP() { return arenaData->getGoldPvp(); }
double goldTOR() { return crusadeData->getGoldTOR(); }
double goldRaid() { return guildData->getGoldRaid(); }
double goldPeak() { return peakData->getGoldPeak(); }
double goldLuck() { return activityData->getLuck("goldWheel"); }
double diamondLuck() { return activityData->getLuck("diamondWheel"); }
// The coins of a mode count from the day its model keeps them.
double none() { return 0; }

// The values follow the order of the fields in Currency. An empty itemIcon means there is none for
// an item's frame.
constexpr Currency currencies[] = {
    {"gold", "public.gold", "goldicon_small.png", "goldicon_small.png", "task_gold_icon.png", gold},
    {"diamond", "public.diamond", "rmbicon.png", "rmbicon.png", "task_rmb_icon.png", diamond},
    {"strength", "public.strength", "vitalityicon.png", "vitalityicon.png", "task_vit_icon.png", strength},
    {"expAll", "public.exp", "xpicon.png", "xpicon.png", "", none},
    {"goldPVP", "public.moneyArena", "money_arenatoken_small.png", "money_arenatoken_big.png", "task_goldPVP_icon.png",
     goldPVP},
    {"goldTOR", "public.moneyDragon", "crusade_token.png", "crusade_token_big.png", "task_goldTOR_icon.png", goldTOR},
    {"goldRaid", "public.moneyLeague", "guild_token.png", "guild_token.png", "task_union_icon.png", goldRaid},
    {"goldPeak", "public.moneyPeak", "money_peakToken_small.png", "money_peakToken_small.png", "task_goldPeak_icon.png",
     goldPeak},
    {"goldLuck", "public.goldLucky", "act/act_gold_luckyIcon.png", "act/act_gold_luckyIcon.png", "", goldLuck},
    {"diamondLuck", "public.diamondLucky", "act/act_diamond_luckyIcon.png", "act/act_diamond_luckyIcon.png", "",
     diamondLuck},
};
// Every row must bear a known id, and the ten rows with the two left out must make the twelve of
// currencyIds. An id added there without a row here stops the build.
static_assert(std::ranges::all_of(currencies, [](const Currency& one) { return isCurrency(one.id); }));
// All but skill points and VIP points.
static_assert(std::size(currencies) + 2 == std::size(currencyIds));

}  // namespace

const Currency* findCurrency(std::string_view id) {
    for (const Currency& currency : currencies)
        if (currency.id == id) return &currency;
    // Callers have to test for this: skillPoint and vipScore are currencies by isCurrency and
    // still end here.
    return nullptr;
}
