// Shops, bundles, missions and month cards, as a client asks for them.

#include <optional>

#include "app/data/ShopKinds.h"
#include "app/network/ReplyCodes.h"
#include "tests/TimeZone.h"
#include "tests/server/ServerTest.h"

namespace {

// Each test plays a client against a freshly started server at noon, checking prices, rewards and
// refusal codes. The constructor registers one player and keeps her id. Tests prepare her purse by
// editing the stored profile while the server is stopped, which costs a restart and a new login.
// After that they send requests and move the shared clock `now` forward, so that deliveries, meals
// and month cards fall due without waiting. Product purchases go through the publisher's order
// request, with a proof computed from the order and its receiver.
class ShopsTest : public ServerTest {
protected:
    ShopsTest() { id = ada->registerAs("ada")["player"]["id"].text(); }

    // Behind the server's back.
    void give(const Value& profile) {
        whileStopped([&](Documents& documents) {
            // `held` has to refer to the table inside the opened document, because `set` on it is
            // what `commit` in `whileStopped` later stores.
            Value held = documents.open("player", id)["profile"];
            for (const auto& [field, amount] : profile.entries()) held.set(field, amount);
        });
        // The restart ended the session and the server this Caller was made for, so a new one is
        // built from the current address and logs in again.
        ada.emplace(server.address());
        ada->logInAs("ada");
    }
    void buyProduct(const char* product) {
        // The counter is static, so that no two purchases in this process share an order id, not
        // even across tests.
        static int orders = 0;
        const std::string order = "order" + std::to_string(++orders), receiver = "1$" + id + "$1005$" + product;
        // A failed ASSERT leaves `buyProduct` alone; the calling test goes on and fails at its own
        // checks.
        ASSERT_EQ(ada->code(request::PUBLISHER_ORDER, Value::list({order, receiver, orderProof(order, receiver)})),
                  success);
    }
    std::int64_t profile(const char* field) { return ada->info(request::PLAYER_FLUSHDATA)["player"][field].integer(); }
    std::int64_t claim(const char* mission) { return ada->code(request::GET_DAILY_AWARD, Value::list({mission})); }

    // It is optional so that `give` can replace it after a restart. The base constructor has
    // already started the server, so the address is known here.
    std::optional<Caller> ada{server.address()};
    std::string id;
};

constexpr int hour = 3600, day = 24 * hour;

TEST_F(ShopsTest, SellEachThingOnceAndRefillOnTheHour) {
    give(Value::table({{"gold", 10'000'000}, {"diamond", 100'000}, {"goldPVP", 100'000}, {"expAll", 60000}}));
    for (const ShopKind& kind : shopKinds) {
        // These two sell nothing to this player at this time; AMerchantWhoIsNotInTownSellsNothing
        // covers their refusal.
        if (kind.type == "B" || kind.type == "C") continue;
        const Value shop = ada->info(kind.refreshAuto)[kind.reply];
        EXPECT_GE(shop["goods"].size(), 4u) << kind.type;
        // At 12:00 the next delivery is at 18:00 of the same day, hence day 0. Had the noon
        // delivery still been ahead, the hour would be 12.
        EXPECT_EQ(toJson(shop["nextTime"]), R"({"day":0,"hour":18})") << "noon is the hour of a delivery";
        for (const auto& [slot, goods] : shop["goods"].entries()) EXPECT_NE(currencyOf(goods), "") << kind.type;
    }

    // Slots are text keys in the reply but numbers in the request: "0" here is the 0 that is
    // bought on the next line.
    const Value goods = ada->info(request::SHOPP_REFRESH_AUTO)["shopPVP"]["goods"]["0"];
    const Value bought = ada->info(request::SHOPP_BUY_GOODS, Value::list({0}));
    EXPECT_EQ(bought["pay"]["goldPVP"].number(), payPrice(goods));
    EXPECT_EQ(bought["gain"]["items"][goods["items"].text()].number(), goods["amount"].number());
    EXPECT_EQ(bought["shopPVP"]["goods"]["0"]["status"].integer(), 1);
    EXPECT_EQ(ada->code(request::SHOPP_BUY_GOODS, Value::list({0})), goodsBought);
    EXPECT_EQ(ada->code(request::SHOPP_BUY_GOODS, Value::list({99})), unknownThing);
    EXPECT_EQ(ada->code(request::SHOPPEAK_REFRESH_BY_HANDS), tooFewCoins);

    // This is 17:59:59, one second before the delivery, so the bought slot still shows as bought.
    now += 6 * hour - 1;
    EXPECT_EQ(ada->info(request::SHOPP_REFRESH_AUTO)["shopPVP"]["goods"]["0"]["status"].integer(), 1);
    now += 1;
    // Slot 1 was not bought, so the refusal can only come from the delivery. The client has to
    // fetch the new goods before it may buy, or it would pay for something it was not shown.
    EXPECT_EQ(ada->code(request::SHOPP_BUY_GOODS, Value::list({1})), goodsReplaced) << "nobody has seen these yet";
    EXPECT_EQ(ada->info(request::SHOPP_REFRESH_AUTO)["shopPVP"]["goods"]["0"]["status"].integer(), 0);
    // It is 21:00 now, and the next delivery is at 9:00 tomorrow, hence day 1.
    now += 3 * hour;
    EXPECT_EQ(toJson(ada->info(request::SHOPP_REFRESH_AUTO)["shopPVP"]["nextTime"]), R"({"day":1,"hour":9})");
}

TEST_F(ShopsTest, PaidRefreshesGetDearerUntilTheDayIsOver) {
    give(Value::table({{"diamond", 1000}}));
    std::vector<std::int64_t> prices;
    // Six refreshes cost 20 + 30 + 50 + 80 + 100 + 100 = 380 of the 1000 diamonds, so the purse
    // does not end the series. The sixth shows that the price stops rising at 100.
    for (int i = 0; i < 6; ++i) {
        const Value reply = ada->info(request::SHOPA_REFRESH_BY_HANDS);
        prices.push_back(reply["pay"]["diamond"].integer());
        EXPECT_EQ(reply["shopA"]["times"].integer(), i + 1);
    }
    EXPECT_EQ(prices, (std::vector<std::int64_t>{20, 30, 50, 80, 100, 100}));
    now += day;
    EXPECT_EQ(ada->info(request::SHOPA_REFRESH_BY_HANDS)["pay"]["diamond"].integer(), 20);
}

TEST_F(ShopsTest, AMerchantWhoIsNotInTownSellsNothing) {
    EXPECT_EQ(ada->code(request::SHOPB_REFRESH_AUTO), merchantLeft);
    EXPECT_EQ(ada->code(request::SHOPC_BUY_GOODS, Value::list({0})), merchantLeft);
}

TEST_F(ShopsTest, LevelsBringBundlesThatAreSoldOnce) {
    give(Value::table({{"diamond", 1000}, {"expAll", 1000}}));
    const Value shops = ada->info(request::PLAYER_SYNC_DATA)["adventureShop"]["shops"];
    // An ASSERT, since the price and the goods of this bundle are compared below.
    ASSERT_TRUE(shops.has("10"));
    const Value bought = ada->info(request::ADVENTURESHOP_BUY_SHOP, Value::list({10}));
    EXPECT_EQ(bought["pay"]["diamond"].integer(), 60);
    EXPECT_EQ(bought["adventureShop"]["gainawards"].size(), shops["10"]["goods"].size());
    EXPECT_EQ(ada->code(request::ADVENTURESHOP_BUY_SHOP, Value::list({10})), goodsBought);
    // Bundle 70 was not bought here, yet it is refused with the same code as one already sold.
    EXPECT_EQ(ada->code(request::ADVENTURESHOP_BUY_SHOP, Value::list({70})), goodsBought);
}

TEST_F(ShopsTest, MissionsCountWhatIsDoneAndPayOnceADay) {
    EXPECT_EQ(claim("mission_box"), nothingToClaim);
    const Value drawn = ada->info(request::BOX_BRONZE_TREASURE);
    EXPECT_EQ(drawn["missionDaily"]["mission_box"]["progress"].integer(), 1);
    const Value claimed = ada->info(request::GET_DAILY_AWARD, Value::list({"mission_box"}));
    EXPECT_EQ(claimed["gain"]["expAll"].integer(), 20);
    // The claimed mission drops out of the table, but the table itself is still sent.
    EXPECT_TRUE(claimed["missionDaily"].isTable());
    EXPECT_FALSE(claimed["missionDaily"].has("mission_box"));
    EXPECT_EQ(claim("mission_box"), nothingToClaim);
    EXPECT_FALSE(ada->info(request::PLAYER_SYNC_DATA).has("missionDaily")) << "nothing is new";
    now += day;
    EXPECT_EQ(ada->info(request::PLAYER_SYNC_DATA)["missionDaily"]["mission_box"]["progress"].integer(), 0);
}

TEST_F(ShopsTest, MealsAreServedAtMealtimes) {
    // The clock stands still until both readings are taken, so the 60 can come from the meal
    // alone.
    const std::int64_t stamina = profile("strength");
    EXPECT_EQ(claim("mission_energy"), success);
    EXPECT_EQ(profile("strength"), stamina + 60);
    EXPECT_EQ(claim("mission_energy"), nothingToClaim) << "one lunch";
    now += 3 * hour;
    EXPECT_EQ(claim("mission_energy"), nothingToClaim) << "too early for supper";
    now += 3 * hour;
    EXPECT_EQ(claim("mission_energy"), success);
}

TEST_F(ShopsTest, OneOffMissionsPayOnce) {
    const Value missions = ada->info(request::PLAYER_FLUSHDATA)["missionOnce"];
    EXPECT_EQ(missions.size(), 3u) << "the next goal of each kind";
    EXPECT_EQ(ada->code(request::GET_ONCE_AWARD, Value::list({"once_level10"})), nothingToClaim);
    give(Value::table({{"expAll", 1000}}));
    EXPECT_EQ(ada->code(request::GET_ONCE_AWARD, Value::list({"once_level10"})), success);
    EXPECT_EQ(ada->code(request::GET_ONCE_AWARD, Value::list({"once_level10"})), nothingToClaim);
}

TEST_F(ShopsTest, AMonthCardPaysThirtyTimes) {
    EXPECT_EQ(claim("mission_monthcard"), nothingToClaim);
    buyProduct("theatre.card.small");
    // Read after the purchase, so that diamonds which come with the card itself are not counted as
    // daily payments.
    const std::int64_t bought = profile("diamond");
    int payments = 0;
    // Forty days are ten more than the card pays for; in those ten both claims are refused.
    for (int i = 0; i < 40; ++i, now += day) {
        if (claim("mission_monthcard") == success) ++payments;
        EXPECT_EQ(claim("mission_monthcard"), nothingToClaim) << "twice on day " << i;
    }
    EXPECT_EQ(payments, 30);
    EXPECT_EQ(profile("diamond"), bought + 30 * 100);
}

TEST_F(ShopsTest, TwoMonthCardsPaySixtyTimesWhateverTheClocksDo) {
    constexpr const char* newYork = "EST5EDT,M3.2.0,M11.1.0";
    // The zone is set before the table below is built, because its `timeAt` calls turn local days
    // and hours into times.
    const TimeZone town(newYork);
    // There clocks go ahead on the days 20891 and 21255, and back on 21129 and 21493.
    const struct {
        const char* what;
        // For example, a card bought on day 21226 at 5:00 has its thirtieth day on 21226 + 29 =
        // 21255, when the clocks go ahead. The purchase times rise from case to case, so the clock
        // does not run backwards between them.
        std::int64_t bought;
        const char* movesTo;
    } cases[] = {{"just before five, into summer", timeAt(20862, 5) - 60, newYork},
                 {"just before midnight, into winter", timeAt(21101, 0) - 60, newYork},
                 {"the last day is the first of summer", timeAt(21226, 5), newYork},
                 {"in the hour that comes twice", timeAt(21493, 0) + 2 * hour + 60, newYork},
                 {"the town moves west", timeAt(21600, 12), "PST8"},
                 {"the town moves east", timeAt(21700, 12), "CET-1"}};
    for (const auto& [what, bought, movesTo] : cases) {
        // The case before may have left the server in another zone.
        TimeZone::moveTo(newYork);
        now = bought;
        ada->logInAs("ada");
        buyProduct("theatre.card.small");
        // The game's day begins five hours after midnight: a purchase at 4:59 on day 20862 belongs
        // to day 20861.
        const std::int64_t first = wallClock(now - 5 * hour).day;
        int payments = 0;
        // For i = 1 the claim comes a minute before day `first` + 1 ends, for i = 2 a minute after
        // the next has begun. So claims are by turns two minutes and almost two days apart, which
        // a rule counting 24 hours between payments would not survive.
        for (int i = 0; i < 65; ++i) {
            if (i == 15) TimeZone::moveTo(movesTo);
            // Now in the last minutes of a day, now in its first.
            if (i > 0) now = timeAt(first + i + i % 2, 0) + 5 * hour + (i % 2 ? -60 : 60);
            // The first card has not run out yet, so the second must add its 30 days to those
            // left. That makes the 60 payments expected below.
            if (i == 28) buyProduct("theatre.card.large");
            payments += claim("mission_monthcard") == success;
            EXPECT_EQ(claim("mission_monthcard"), nothingToClaim) << what << ", twice on day " << i;
        }
        EXPECT_EQ(payments, 60) << what;
    }
}

// A publisher may report late; who sees nothing arrive buys again.
TEST_F(ShopsTest, MonthCardsBoughtInTurnsPayEachForItsOwnDays) {
    for (const char* card : {"large", "small", "large"}) buyProduct(("theatre.card." + std::string(card)).c_str());
    const std::int64_t bought = profile("diamond");
    for (int i = 0; i < 90; ++i, now += day) EXPECT_EQ(claim("mission_monthcard"), success) << i;
    EXPECT_EQ(claim("mission_monthcard"), nothingToClaim);
    // Two large cards pay 60 times 320 and the small one 30 times 100, together 22200 diamonds,
    // whatever the order of purchase.
    EXPECT_EQ(profile("diamond"), bought + 60 * 320 + 30 * 100);
}

TEST_F(ShopsTest, TheFirstRechargeIsRewardedOnce) {
    EXPECT_EQ(ada->code(request::CASHSHOP_GAIN_FIRSTCASHAWARD), nothingToClaim);
    buyProduct("theatre.diamonds.60");
    // The mark goes from "1", when the reward is waiting, to "2", when it has been taken.
    EXPECT_EQ(ada->info(request::PLAYER_FLUSHDATA)["cashLogFirst"].text(), "1");
    const Value reward = ada->info(request::CASHSHOP_GAIN_FIRSTCASHAWARD);
    EXPECT_EQ(reward["cashLogFirst"].text(), "2");
    EXPECT_TRUE(reward["gain"]["heros"].has("hero_2202"));
    EXPECT_EQ(ada->code(request::CASHSHOP_GAIN_FIRSTCASHAWARD), nothingToClaim);
}

}  // namespace
