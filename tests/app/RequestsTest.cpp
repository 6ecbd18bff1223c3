/*
 * Follows requests from doAction to a server and back: how they are addressed and signed, who
 * hears the reply and in what order, and what the player sees when it fails. ScriptedServer gives
 * whatever answer a test has set and keeps the requests for inspection. One test adds a real
 * LocalServer and feeds its answers to the client through the scripted one. A request that got no
 * usable answer waits for the player's word, which press gives, and then goes out again under the
 * same number.
 */
#include <gtest/gtest.h>

#include "app/data/Currency.h"
#include "app/data/LoginData.h"
#include "app/data/PlayerData.h"
#include "app/network/EventDispatcher.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "core/Json.h"
#include "server/LocalServer.h"
#include "tests/app/RunningGame.h"
#include "tests/app/ScriptedServer.h"
#include "tests/server/Caller.h"

namespace {

class RequestsTest : public RunningGame {
protected:
    // By default each request succeeds with an empty info. The member server is ready before the
    // body runs, so its address can be handed to the client there.
    RequestsTest() : server([](const auto&) { return ScriptedServer::wrap(R"({"code":200,"info":{}})"); }) {
        gameConf->COMMON_SERVER_URL = server.address();
    }

    void reply(const std::string& json) {
        // The text is captured by value, because the server answers with it long after this
        // function has returned.
        server.answer([json](const auto&) { return ScriptedServer::wrap(json); });
    }
    // Sends a request and says who heard what of the answer.
    std::string ask(HttpAction action = request::PLAYER_SYNC_DATA, HttpParameters parameters = {}) {
        std::string heard;
        dispatcher.doAction(
            action, std::move(parameters), [&](const Value& r) { heard += "success " + toJson(r); },
            [&](const Value& r) { heard += "failure " + toJson(r); });
        // Neither callback may run inside doAction itself. The screen stays masked from the call
        // until the answers are in.
        EXPECT_EQ(heard, "");
        EXPECT_TRUE(isMasked());
        waitForAnswers();
        EXPECT_FALSE(isMasked());
        return heard;
    }

    ScriptedServer server;
};

TEST_F(RequestsTest, IsSignedAndAddressedToTheRightServer) {
    // Sent before a server has been selected and a session is known, so it goes to the common
    // address and its sid reads as a dash.
    ask(request::USER_LOGIN, {Value::list({"u 1", "t&k"}), ""});
    loginData->updateSelectedServer(Value::table({{"url", server.address("/s7/")}, {"id", "7"}}));
    loginData->setSid("session");
    ask(request::HERO_UPSTAR, {"hero_1001", 2});
    ask(request::GET_SERVER_LIST);
    // Parameters given as a table are sent as an object and not wrapped in a list.
    ask(request::GUILD_KICK_PLAYER, Value::table({{"0", 12}}));

    const auto requests = server.requests();
    const std::string key = gameConf->LOGIC_KEY;
    EXPECT_EQ(requests[0].path, "/public/");
    EXPECT_EQ(requests[0].parameters, R"([["u 1","t&k"],""])");
    // What is signed is the request's name, its parameters exactly as sent, the session if there
    // is one, and the key, in this order without separators. The login has no session, so the key
    // follows the parameters directly.
    EXPECT_EQ(requests[0].sign, md5(R"(user_login[["u 1","t&k"],""])" + key));
    EXPECT_EQ(requests[0].header("sid"), "-");
    EXPECT_EQ(requests[0].header("SERVERCODE"), "serverPublic");
    EXPECT_EQ(requests[0].header("CHANNELID"), gameConf->PCLId);

    EXPECT_EQ(requests[1].path, "/s7/");
    EXPECT_EQ(requests[1].sign, md5(R"(hero_upStar["hero_1001",2]session)" + key));
    EXPECT_EQ(requests[1].header("sid"), "session");
    EXPECT_EQ(requests[1].header("SERVERCODE"), "7");
    // The server list comes from the common address even when a game server is selected.
    EXPECT_EQ(requests[2].path, "/public/");
    EXPECT_EQ(requests[2].parameters, "[]");
    EXPECT_EQ(requests[3].parameters, R"({"0":12})");
    // No log line may contain the session, the account's token, the key or a signature.
    for (const std::string& line : log.lines)
        for (const std::string& secret : {std::string("session"), std::string("t&k"), key, requests[1].sign})
            EXPECT_EQ(line.find(secret), std::string::npos) << line;
}

// Two answers of the real server got lost. The client hears them when it has been told of what they changed.
TEST_F(RequestsTest, AnAnswerAtTheSecondTryShowsTheSameNumbers) {
    LocalServer real;
    ServerOptions options;
    options.data = folder.path + "real";
    ASSERT_TRUE(real.start(options));
    Caller(real.address()).registerAs("ada");
    // Stopped while its database is edited; the block below closes the database before the server
    // starts again.
    real.stop();
    {
        Documents documents(options.data + "/players.db");
        Value profile = documents.open("player", "10001")["profile"];
        // Gives the player the coins and experience for every action in the loop.
        profile.set("expAll", 60000);
        for (const char* coins : {"diamond", "goldPVP", "goldPeak", "goldTOR", "goldRaid"}) profile.set(coins, 100000);
        documents.commit();
    }
    ASSERT_TRUE(real.start(options));
    Caller player(real.address());
    // Passes an answer of the real server to the client as the reply to an ordinary request, so
    // that it takes the usual way into the models.
    const auto hear = [&](const Value& answer) {
        reply(toJson(answer));
        ask();
    };
    // Everything that the actions below may cost or bring, in a fixed order, so two moments can be
    // compared as a whole.
    const auto purse = [] {
        std::vector<double> held{playerData->getExpAll()};
        for (const char* id : {"gold", "diamond", "strength", "goldPVP", "goldPeak", "goldTOR", "goldRaid"})
            held.push_back(findCurrency(id)->balance());
        held.push_back(playerData->getUsedBuyMoneyTimes());
        held.push_back(playerData->getBuyStrengthTimes());
        return held;
    };
    // The client must know the starting balances first, and the arena replies are heard as well
    // before anything is spent.
    hear(player.logInAs("ada"));
    hear(player.ask(request::ARENA_GET_ARENA));
    hear(player.ask(request::PEAK_GET_ARENA));

    for (const HttpAction action :
         {request::GET_GOLD_WITH_DIAMOND, request::GET_STRENGTH_WITH_DIAMOND, request::SHOPP_REFRESH_BY_HANDS,
          request::SHOPT_REFRESH_BY_HANDS, request::SHOPR_REFRESH_BY_HANDS, request::SHOPPEAK_REFRESH_BY_HANDS}) {
        // Each action gets a number of its own. The server tells a repeated request by it.
        const std::string number = std::string(action.wireName) + "1";
        // The first answer is only checked here and never shown to the client, as if it had got
        // lost on the way.
        ASSERT_EQ(player.ask(action, Value::list(), number)["code"].integer(), 200) << action.wireName;
        // The client learns the changed balances from this reply, before the repeated answer to
        // the action arrives. If it then counted the action's cost and gain once more, the numbers
        // would be off.
        hear(player.ask(request::PLAYER_SYNC_DATA));
        hear(player.ask(action, Value::list(), number));
        const std::vector<double> shown = purse();
        hear(player.ask(request::PLAYER_FLUSHDATA));
        // The flush brings the server's own numbers, so what was shown before must already have
        // been equal to them.
        EXPECT_EQ(shown, purse()) << action.wireName;
    }
    // Asked for twice under one number, yet counted as one purchase.
    EXPECT_EQ(playerData->getUsedBuyMoneyTimes(), 1);
    EXPECT_EQ(playerData->getBuyStrengthTimes(), 1);
}

TEST_F(RequestsTest, ModelsHearAReplyBeforeTheCaller) {
    reply(R"({"code":200,"info":{"sid":"s2","serverTime":1700000000,"player":{"id":5,"name":"Mira"},
              "serverBegin":{"date":{"year":2023,"month":11,"day":14},"ts":1699920000}}})");
    std::string name;
    const Subscription heard =
        notifications.observe(Notification<Value>{"DONE"}, [&](const Value&) { name = playerData->getName(); });
    dispatcher.doAction(request::USER_LOGIN, {}, "DONE");
    waitForAnswers();
    EXPECT_EQ(name, "Mira");
    EXPECT_EQ(loginData->getSid(), "s2");
    EXPECT_EQ(globle->loginTime, 1700000000);
    EXPECT_EQ(globle->beginDate, (Globle::Date{2023, 11, 14}));
    EXPECT_EQ(globle->beginTs, 1699920000);

    // A day that is not well formed leaves the former one.
    for (const char* begin : {R"({"date":{"year":2024,"month":1},"ts":1799920000})",
                              R"({"date":{"year":2024,"month":1,"day":1},"ts":"1799920000"})", "7"}) {
        reply(R"({"code":200,"info":{"serverBegin":)" + std::string(begin) + "}}");
        ask();
        EXPECT_EQ(globle->beginTs, 1699920000) << begin;
    }
}

TEST_F(RequestsTest, EachRefusalShowsWhatItMeans) {
    // Sets the server's clock, from which the waiting times below are counted.
    reply(R"({"code":200,"info":{"serverTime":1000000}})");
    ask();
    struct Case {
        const char* reply;
        std::string shown;
    };
    // A reply without info shows no message, and neither does 1207, which sign-in expects for a
    // new account. For 2412 the info is a moment 3000 seconds ago, so 600 of the hour remain: 10
    // minutes and 0 seconds. For 2411 one hour of two days has passed, which leaves 1 day and 23
    // hours.
    const Case cases[] = {
        {R"({"code":1101,"info":{}})", LocalizedString("ERR_1101")},
        {R"({"code":9999,"info":{}})", "ERR_9999"},
        {R"({"code":1101})", ""},
        {R"({"code":1207,"info":{}})", ""},
        {R"({"code":1102,"info":{}})", "[" + LocalizedString("addGold.useTip") + "]"},
        {R"({"code":1103,"info":{}})", "[" + LocalizedString("addDiamond.useCharge") + "]"},
        {R"({"code":2412,"info":997000})",
         LocalizedString("guild.cannotJoinGuildOneHour", LocalizedString("timer.tips.4", 10, 0))},
        {R"({"code":2411,"info":996400})",
         LocalizedString("guild.cannotJoinGuildTowDays", LocalizedString("timer.tips.6", 1, 23, 0, 0))},
        // The wait is over already.
        {R"({"code":2411,"info":5})",
         LocalizedString("guild.cannotJoinGuildTowDays", LocalizedString("timer.tips.5", 0))},
    };
    for (const Case& test : cases) {
        clearShown();
        reply(test.reply);
        // Whatever is shown, the caller's failure callback gets the reply unchanged.
        EXPECT_EQ(ask(), "failure " + std::string(test.reply));
        EXPECT_EQ(shown(), test.shown.empty() ? std::vector<std::string>{} : std::vector{test.shown}) << test.reply;
    }
}

TEST_F(RequestsTest, ALostSessionIsToldOnceAndRestartsTheGame) {
    globle->hasLogin = true;
    loginData->setSid("old");
    reply(R"({"code":402})");
    ask();
    ask();
    // Both requests were refused, but the player sees one message. The login ends at once, while
    // the restart waits for the press.
    EXPECT_EQ(shown().size(), 1u);
    EXPECT_FALSE(globle->hasLogin);
    press();
    EXPECT_EQ(loginData->getSid(), "");
}

TEST_F(RequestsTest, WhatIsNoReplyReachesNoModel) {
    std::string good = ScriptedServer::wrap(R"({"code":200,"info":{"sid":"x"}})");
    // Bodies that must not be taken for a reply: nothing at all, 32 characters only, a page of a
    // gateway, a good reply cut off near its end, a list instead of a table, broken JSON, and a
    // reply behind 70 MiB of blanks.
    const std::string bodies[] = {"",
                                  std::string(32, 's'),
                                  "<html>502 Bad Gateway and some more text so that it is long enough</html>",
                                  good.substr(0, good.size() - 4),
                                  ScriptedServer::wrap("[1,2]"),
                                  ScriptedServer::wrap("{\"code\":"),
                                  ScriptedServer::wrap(std::string(70 << 20, ' ') + "{\"code\":200}")};
    std::string heard;
    const Subscription models = notifications.observe(NOTI_DATA_UPDATE, [&](const Value&) { heard += "models "; });
    for (const std::string& body : bodies) {
        clearShown();
        server.answer([body](const auto&) { return body; });
        dispatcher.doAction(
            request::PLAYER_SYNC_DATA, {}, [&] { heard += "success"; }, [&] { heard += "failure"; });
        waitForAnswers();
        // Neither the models nor either callback hear anything while the question is open.
        EXPECT_EQ(heard, "");
        EXPECT_EQ(shown(), std::vector{"[" + LocalizedString("public.networkError") + "]"});
        // The server may have done what was asked. It can tell by the number.
        reply(R"({"code":200,"info":{}})");
        press();
        waitForAnswers();
        // The second try is answered properly, and the models hear it before the caller. The
        // exchange empties the string for the next body.
        EXPECT_EQ(std::exchange(heard, ""), "models success");
        const auto requests = server.requests();
        EXPECT_EQ(requests.back().header("REQUESTNUMBER"), requests[requests.size() - 2].header("REQUESTNUMBER"));
    }
    // The cut-off reply carried a sid, and nothing of it may have reached the model.
    EXPECT_EQ(loginData->getSid(), "");
}

TEST_F(RequestsTest, AnAnswerMayTakeOnlyAsLongAsTheRequestSays) {
    server.line = ScriptedServer::Line::Silent;
    // The last argument is the time allowed, in seconds. The server accepts the request and stays
    // silent, so only this limit can end the wait.
    dispatcher.doAction(request::COMBINE_ITEM, {"equip_1001"}, {}, {}, 0.4);
    waitForAnswers();
    EXPECT_EQ(shown(), std::vector{"[" + LocalizedString("public.networkError") + "]"});
}

TEST_F(RequestsTest, WithoutAnAnswerThePlayerMayTryTheSameRequestAgain) {
    server.line = ScriptedServer::Line::Breaks;
    std::string heard;
    dispatcher.doAction(
        request::COMBINE_ITEM, {"equip_1001"}, [&] { heard += "done"; }, [&] { heard += "failed"; });
    waitForAnswers();
    const std::vector question{"[" + LocalizedString("public.networkError") + "]"};
    EXPECT_EQ(shown(), question);
    EXPECT_EQ(heard, "");
    // The mask must be gone, or the question could not be answered.
    EXPECT_FALSE(isMasked());
    // The screen below goes away, the question stays.
    director.replaceAllScenes(std::make_shared<Scene>());
    letTimePass(0.1);
    EXPECT_EQ(shown(), question);

    server.line = ScriptedServer::Line::Works;
    press();
    waitForAnswers();
    EXPECT_EQ(heard, "done");
    letTimePass(1);
    EXPECT_TRUE(shown().empty());
    const auto requests = server.requests();
    ASSERT_EQ(requests.size(), 2u);
    EXPECT_NE(requests[0].header("REQUESTNUMBER"), "-");
    // The same number on both lets the server notice that this is one request and not carry it out
    // twice.
    EXPECT_EQ(requests[0].header("REQUESTNUMBER"), requests[1].header("REQUESTNUMBER"));
}

TEST_F(RequestsTest, WhatTheGameAsksByItselfStaysQuiet) {
    // Without the loading mask there is also no question, so a failed request is not sent again
    // and needs no number.
    dispatcher.doNoloadingAction(request::PLAYER_SYNC_DATA);
    waitForAnswers();
    EXPECT_EQ(server.requests().back().header("REQUESTNUMBER"), "-") << "nobody repeats it";
    std::string heard;
    // Nothing is expected to listen on this port, so the connection fails. The failure callback
    // gets a message, and the screen shows nothing.
    gameConf->COMMON_SERVER_URL = "http://127.0.0.1:1/";
    dispatcher.doNoloadingAction(request::PLAYER_SYNC_DATA, {}, {},
                                 [&](const Value& message) { heard = message.text(); });
    waitForAnswers();
    EXPECT_NE(heard, "");
    EXPECT_TRUE(shown().empty());
}

TEST_F(RequestsTest, AnAddressThatIsNoneIsNotTriedForEver) {
    std::string heard;
    // The scheme is not one that the client can use, so asking again could not help. The request
    // fails at once with a plain message instead of the question.
    gameConf->COMMON_SERVER_URL = "gopher://somewhere/";
    dispatcher.doAction(request::PLAYER_SYNC_DATA, {}, {}, [&] { heard += "failed"; });
    waitForAnswers();
    EXPECT_EQ(heard, "failed");
    EXPECT_EQ(shown(), std::vector{LocalizedString("network.error") + ", code:1"});
}

TEST_F(RequestsTest, ARestartLeavesOldRepliesBehind) {
    reply(R"({"code":200,"info":{"sid":"old account","player":{"name":"Old"}}})");
    bool heard = false;
    dispatcher.doAction(request::USER_LOGIN, {}, [&] { heard = true; });
    // Gets the request on its way before the restart, and the pause after it gives the server time
    // to answer.
    http.poll();
    MyApp::restart();
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    waitForAnswers();
    // The late answer must reach neither the old callback nor the new models, where it would bring
    // the former player's session and name.
    EXPECT_FALSE(heard);
    EXPECT_EQ(loginData->getSid(), "");
    EXPECT_EQ(playerData->getName(), "");
}

}  // namespace
