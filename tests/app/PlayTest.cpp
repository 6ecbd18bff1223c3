/*
 * Plays whole stretches of the game against the local server: signing in, paying, restarting and
 * spending. The client's models are compared with the server's answers. In the price test the
 * steps share one player, so a purchase changes the counts and balances that the next price is
 * worked out from.
 */
#include "app/data/ConfigureStorage.h"
#include "app/data/EquipData.h"
#include "app/data/HeroData.h"
#include "core/Json.h"
#include "tests/app/ModelsState.h"
#include "tests/app/OnlineGame.h"

namespace {

using PlayTest = OnlineGame;

TEST_F(PlayTest, ANewPlayerSignsInRegistersAndBuysDiamonds) {
    for (const char* edition : {"IOS_ORVEL_XM_EN", "ANDROID_QZ_TW"}) {
        // Both rounds share one server, and signInAndRegister demands an account that it does not
        // know yet, so each edition plays under its own name.
        settings.set("HOST_PLAYER_NAME", edition);
        startAs(edition);
        signInAndRegister();
        EXPECT_TRUE(heroData->hasHero("hero_1001"));
        const double before = playerData->getDiamond();

        const std::string product = config("cashShop_items")["4"]["itemId"].text();
        // The order carries server id, player id, PCLId and product, joined by dollar signs.
        const std::string passThrough = loginData->getSelectedServer()["id"].text() + "$" +
                                        formatNumber(playerData->getId()) + "$" + gameConf->PCLId + "$" + product;
        bool isPaid = false;
        const auto paid = HostFunction([&](const Value&) { isPaid = true; });
        // The iOS bridge takes one table with named entries, the Android one a list in which the
        // position counts, so empty places must stay.
        if (isIosDevice())
            nativeBridge.call(PACKAGE_NAME(), "pay",
                              {{"succListener", paid}, {"productId", product}, {"extInfo", passThrough}});
        else
            nativeBridge.call(PACKAGE_NAME(), "pay", {paid, HostFunction(), "", product, "1", passThrough, "", ""});
        waitUntil([&] { return isPaid; });
        // The host's word that it is paid brings no diamonds by itself here; the balance is
        // compared after the server has been asked for the player's data.
        ask(request::PLAYER_FLUSHDATA);
        EXPECT_GT(playerData->getDiamond(), before) << edition;
        relogin();
    }
}

TEST_F(PlayTest, ARestartForgetsThePlayerAndKeepsTheConfiguration) {
    signInAndRegister();
    EXPECT_NE(playerData->getId(), 0);
    // A restart empties the models of the player and the session, while the tables loaded by
    // signInAndRegister stay usable.
    MyApp::restart();
    EXPECT_EQ(playerData->getId(), 0);
    EXPECT_EQ(loginData->getSid(), "");
    EXPECT_FALSE(config("heroConfig_hero").empty());
}

// What a screen announces is what the server takes, and the models count along without being told the sums.
TEST_F(PlayTest, PricesAreThoseThatWereShown) {
    signInAndRegister();
    const char* const piece = "equip_1003";
    // Enough of everything for all trades below, so that none is refused for want of means. The
    // hero's rankLevel 2 matches the rank asked for in getAllEquip, and slot 0 already holds 5
    // points of enchanting.
    own(parseJson(R"({"gold": 1000000, "diamond": 100000, "vipScore": 10000, "expAll": 3000, "skillPoint": 3})"),
        parseJson(R"({"soul_1103": 10, "soul_1001": 20, "equip_1003": 2, "equip_1007": 2, "scroll_shard_4001": 11,
                      "equip_1001": 5})"),
        parseJson(R"({"expAll": 3000, "rankLevel": 2, "equip": {"0": {"enchantExp": {"expAll": 5}}}})"));
    const std::string worn = getAllEquip("hero_1001", 2).front();
    const int wornRank = getEquipRank(worn).value_or(0);

    // The price is an argument, so it is worked out before the request leaves, as on a screen.
    // Read afterwards it could already be the price of the next purchase.
    const auto trade = [&](const char* what, double (PlayerData::*balance)() const, double price, HttpAction action,
                           HttpParameters parameters) {
        // With a price of 0 the comparison below would also hold if nothing had been paid at all.
        EXPECT_NE(price, 0) << what;
        const double before = (*playerData.*balance)();
        EXPECT_EQ(ask(action, std::move(parameters))["code"].integer(), 200) << what;
        EXPECT_EQ(before - (*playerData.*balance)(), price) << what;
    };
    const auto gold = &PlayerData::getGold, diamond = &PlayerData::getDiamond;
    trade("gold", diamond, playerData->getBuyMoneyConf().price, request::GET_GOLD_WITH_DIAMOND, {0});
    trade("more gold", diamond, playerData->getLongUseConf().price, request::GET_GOLD_WITH_DIAMOND, {1});
    // One single purchase and then a series of 5 make 6.
    EXPECT_EQ(playerData->getUsedBuyMoneyTimes(), 6);
    trade("stamina", diamond, getBuyStrengthConf().price, request::GET_STRENGTH_WITH_DIAMOND, {});
    trade("skill points", diamond, getBuySkillPointConf().price, request::GET_SKILL_POINT, {});
    trade("a hero", gold, getSummonCost("hero_1103"), request::COMBINE_SHARD, {"soul_1103"});
    trade("a star", gold, getUpstarCost(2), request::HERO_UPSTAR, {"hero_1001"});
    trade("a skill", gold, getUpSkillCost(1, 1).number(), request::HERO_UP_SKILL,
          {"hero_1001", Value::table({{"0", 1}})});
    trade("a piece", gold, getCombineCost("equip_2003"), request::COMBINE_ITEM, {"equip_2003"});
    trade("a pattern", gold, getSynthesisItemCombineCost("scroll_shard_4001"), request::COMBINE_SHARD,
          {"scroll_shard_4001", 1});
    // A sale has a negative price: the balance must grow by three times the item's price.
    trade("a sale", gold, -3 * getItemPrice("equip_1001"), request::SALE_ITEM, {Value::table({{"equip_1001", 3}})});
    trade("enchanting", gold, getEnchantCostPerExp(wornRank) * getEnchantValue(piece), request::EQUIP_ENCHANT,
          {"hero_1001", 0, Value::table({{piece, 1}})});
    // Read only now, because the enchanting just before has added to the points in slot 0, and the
    // cost of the rest depends on them.
    const double exp = heroData->getHeroByHeroId("hero_1001")["equip"]["0"]["enchantExp"]["expAll"].number();
    trade("enchanting to the top", diamond, getOneKeyCost(wornRank, exp), request::EQUIP_ONE_KEY_ENCHANT,
          {"hero_1001", 0});

    // Taken before the flush, so it holds what the client counted by itself. Afterwards the models
    // hold the server's numbers, and any difference between the two is a miscount in the client.
    const std::string counted = modelsState();
    ask(request::PLAYER_FLUSHDATA);
    EXPECT_EQ(modelsState(), counted);
}

}  // namespace
