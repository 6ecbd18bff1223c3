/*
 * Checks that what a player pays reaches the game once, seen from both ends of the report. Some
 * tests play the publisher themselves: report signs an order with orderProof and player then looks
 * at the account. Two others drive OrderReports, which keeps an order in the settings until a
 * server has accepted or refused it, and which gets on only while poll is called. These two empty
 * the shared settings first, as an OrderReports takes up the open orders it finds there.
 */
#include <optional>

#include "app/network/ReplyCodes.h"
#include "platform/Settings.h"
#include "platform/host/OrderReports.h"
#include "tests/app/ScriptedServer.h"
#include "tests/server/ServerTest.h"

namespace {

class OrdersTest : public ServerTest {
protected:
    OrdersTest() { playerId = player.registerAs("ada")["player"]["id"].text(); }

    // passThrough has four fields parted by $, the second being the player's id and the last the
    // product's itemId. The proof covers the order as well as these.
    std::int64_t report(const std::string& order, const std::string& passThrough) {
        return publisher.code(request::PUBLISHER_ORDER,
                              Value::list({order, passThrough, orderProof(order, passThrough)}));
    }
    Value profile() { return player.info(request::PLAYER_FLUSHDATA); }

    Caller player{server.address()}, publisher{server.address()};
    std::string playerId;
};

TEST_F(OrdersTest, ArePaidOutOnceEach) {
    const Value product = player.info(request::GET_SETTING)["cashShop_items"]["4"];
    const std::string passThrough = "1$" + playerId + "$1005$" + product["itemId"].text();
    const double base = product["baseAmount"].number();

    // The repetition is answered like the first report, so the publisher learns that the order
    // arrived; the amounts below show that it paid nothing more.
    EXPECT_EQ(report("a", passThrough), 200);
    EXPECT_EQ(report("a", passThrough), 200);
    Value now = profile();
    EXPECT_EQ(now["player"]["diamond"].number(), base + product["sendAmountForFirst"].number());
    // Bonuses do not count towards vipScore, only the base amount does.
    EXPECT_EQ(now["player"]["vipScore"].number(), base);
    EXPECT_EQ(toJson(now["cashLog"]), "[4]");

    EXPECT_EQ(report("b", passThrough), 200);
    now = profile();
    // The bonus for the first time is paid once. With a base of 100, a first bonus of 100 and a
    // later one of 10, the first order brings 200 and both together 310.
    EXPECT_EQ(now["player"]["diamond"].number(),
              2 * base + product["sendAmountForFirst"].number() + product["sendAmount"].number());
    // cashLog names products, not orders, so buying product 4 again adds nothing.
    EXPECT_EQ(toJson(now["cashLog"]), "[4]");
}

// Who buys a product again shall not be promised the bonus for the first time.
TEST_F(OrdersTest, AreToldToWhoDoesNotAsk) {
    ASSERT_EQ(report("a", "1$" + playerId + "$1005$theatre.diamonds.60"), 200);
    ASSERT_TRUE(player.info(request::PLAYER_SYNC_DATA).has("cashLog")) << "an answer that may get lost";
    // Having sent the news once is not enough for the server: this next request still brings it,
    // and only the one after it does not.
    const Value told = player.ask(request::PLAYER_SYNC_DATA, Value::list(), "1")["info"];
    EXPECT_EQ(toJson(told["cashLog"]), "[3]");
    EXPECT_EQ(told["cashLogFirst"].text(), "1");
    EXPECT_FALSE(player.info(request::PLAYER_SYNC_DATA).has("cashLog")) << "nothing is new";
}

TEST_F(OrdersTest, NeedThePublishersWordAndSense) {
    const std::string good = "1$" + playerId + "$1005$theatre.card.small";
    // In the second check below, order and passThrough run together give the same text as those
    // that were signed, "a1" and good. The proof has to keep the two apart.
    EXPECT_EQ(publisher.code(request::PUBLISHER_ORDER, Value::list({"a", good, "forged"})), 401);
    // What proves another order, or a log-in, proves nothing here.
    EXPECT_EQ(publisher.code(request::PUBLISHER_ORDER, Value::list({"a", "1" + good, orderProof("a1", good)})), 401);
    EXPECT_EQ(publisher.code(request::PUBLISHER_ORDER, Value::list({"a", good, accountToken("a" + good)})), 401);
    // Too few fields, empty ones, and a player 999 who does not exist.
    for (const char* passThrough : {"", "$", "$$$", "1$2", "1$999$1005$theatre.card.small"})
        EXPECT_NE(report("a", passThrough), 200) << passThrough;
    EXPECT_NE(report("a", "1$" + playerId + "$1005$no.such.product"), 200);
    EXPECT_EQ(profile()["player"]["diamond"].number(), 0);
    // The refused attempts have not used up order "a".
    EXPECT_EQ(report("a", good), 200);
}

TEST_F(OrdersTest, AreReportedUntilTheGameServerTakesThem) {
    settings = {};
    // Asks for the address at each call, so the second OrderReports finds the server where it is
    // after the restart.
    const auto listening = [this] { return server.address(); };
    const std::string passThrough = "1$" + playerId + "$1005$theatre.card.small";
    server.stop();
    {
        // Lives only inside this block, while the server is down. What afterARestart knows of the
        // order can come from the settings alone.
        OrderReports publisher;
        publisher.gameServer = listening;
        std::optional<bool> isGood;
        publisher.report("a", passThrough, [&](bool good) { isGood = good; });
        while (!isGood) publisher.poll(0);
        EXPECT_TRUE(*isGood) << "the money was taken";
    }
    start();
    OrderReports afterARestart;
    afterARestart.gameServer = listening;
    // second is a pretended clock for poll, so waiting between attempts costs 10 ms instead of a
    // second. The limit ends a stuck test after about ten real seconds.
    for (int second = 0; !settings.get("HOST_OPEN_ORDERS").empty(); ++second) {
        ASSERT_LT(second, 1000);
        afterARestart.poll(second);
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    Caller later{server.address()};
    // The session outlives the restart, so no new log-in is needed.
    later.sid = player.sid;
    const Value bought = later.info(request::PLAYER_FLUSHDATA)["player"];
    EXPECT_GT(bought["diamond"].number(), 0);
    EXPECT_EQ(bought["vipScore"].number(),
              later.info(request::GET_SETTING)["cashShop_items"]["1"]["baseAmount"].number())
        << "once";
}

TEST_F(OrdersTest, StayOpenWhileAServerIsOutOfOrder) {
    settings = {};
    // isGood is what the buyer is told, staysOpen whether the order remains in the settings. The
    // first two codes call for another attempt, badParameters settles the order as refused and 200
    // as paid.
    const struct {
        int code;
        bool isGood, staysOpen;
    } answers[] = {{cannotStore, true, true}, {1004, true, true}, {badParameters, false, false}, {200, true, false}};
    for (const auto& [code, isGood, staysOpen] : answers) {
        ScriptedServer shop(
            [code = code](const auto&) { return ScriptedServer::wrap("{\"code\": " + std::to_string(code) + "}"); });
        OrderReports reports;
        reports.gameServer = [&] { return shop.address(); };
        std::optional<bool> heard;
        // The rounds share order "a" and the settings, so the third one also has to clear what the
        // second left open.
        reports.report("a", "1$2$3$4", [&](bool good) { heard = good; });
        while (!heard) reports.poll(0);
        EXPECT_EQ(*heard, isGood) << code;
        EXPECT_EQ(settings.get("HOST_OPEN_ORDERS").has("a"), staysOpen) << code;
    }
}

TEST_F(OrdersTest, GoodCustomersMayKeepTheGoblinInTown) {
    EXPECT_EQ(player.code(request::SHOP_FOREVERB), levelTooLow);
    const std::string passThrough = "1$" + playerId + "$1005$theatre.card.small";
    const Value tables = player.info(request::GET_SETTING);
    int order = 0;
    // Each round needs a new order number. A repeated one would add no vipScore, and the loop
    // would not end.
    while (profile()["player"]["vipScore"].number() < tables["vip_config"].at(8)["score"].number())
        ASSERT_EQ(report(std::to_string(order++), passThrough), 200);

    const Value settled = player.info(request::SHOP_FOREVERB);
    EXPECT_EQ(settled["shop"]["shopB"]["isDsp"].integer(), 2);
    EXPECT_EQ(settled["pay"]["diamond"].number(), tables["shop_BCdisplay"]["shop_B"]["price"]["value"].number());
    // Paid for once, the shop stays, and a second payment is refused.
    EXPECT_EQ(player.code(request::SHOP_FOREVERB), goodsBought);
    EXPECT_EQ(profile()["shop"]["shopB"]["isDsp"].integer(), 2);
}

}  // namespace
