#include <gtest/gtest.h>

#include "app/data/ConfigureStorage.h"
#include "app/data/HeroData.h"
#include "app/data/LoginData.h"
#include "app/data/PlayerData.h"
#include "app/network/EventDispatcher.h"
#include "app/util/ConfigFile.h"
#include "app/util/Globle.h"
#include "app/util/NotifyName.h"
#include "server/LocalServer.h"
#include "tests/app/RunningGame.h"

namespace {

// The road of a new player, without its screens, against the game server that the client brings along.
class PlayTest : public RunningGame {
protected:
    PlayTest() {
        ServerOptions options;
        options.data = folder.path + "server";
        EXPECT_TRUE(server.start(options));
        chosenServerUrl = server.address();
    }
    ~PlayTest() override {
        http.cancelAll();
        chosenServerUrl.clear();
    }

    Value ask(HttpAction action, HttpParameters parameters = {}) {
        Value answer;
        const auto take = [&](const Value& reply) { answer = reply; };
        dispatcher.doAction(action, std::move(parameters), take, take);
        waitForAnswers();
        return answer;
    }
    void signInAndRegister() {
        LoginNotice notice;
        const Subscription heard = notifications.observe(NOTI_LOGIN, [&](const LoginNotice& n) { notice = n; });
        nativeBridge.call(PACKAGE_NAME(), "login");
        waitUntil([&] { return !notice.uid.empty(); });
        loginData->updateServerList(ask(request::GET_SERVER_LIST, {globle->bigVersion, notice.uid})["info"]);

        const Value account = Value::list({notice.uid, notice.token, notice.ts});
        ASSERT_EQ(ask(request::USER_LOGIN, {account, platformUtil->getDeviceToken()})["code"].integer(), 1207);
        ASSERT_EQ(ask(request::USER_REGISTER, {account})["code"].integer(), 200);
        const Value tables = ask(request::GET_SETTING)["info"];
        ASSERT_TRUE(saveConfig(tables));
        loadConfig();
    }

    LocalServer server;
};

TEST_F(PlayTest, ANewPlayerSignsInRegistersAndBuysDiamonds) {
    for (const char* edition : {"IOS_ORVEL_XM_EN", "ANDROID_QZ_TW"}) {
        settings.set("HOST_PLAYER_NAME", edition);
        startAs(edition);
        signInAndRegister();
        EXPECT_TRUE(heroData->hasHero("hero_1001"));
        const double before = playerData->getDiamond();

        const std::string product = config("cashShop_items")["4"]["itemId"].text();
        const std::string passThrough = loginData->getSelectedServer()["id"].text() + "$" +
                                        formatNumber(playerData->getId()) + "$" + gameConf->PCLId + "$" + product;
        bool isPaid = false;
        const auto paid = HostFunction([&](const Value&) { isPaid = true; });
        if (isIosDevice())
            nativeBridge.call(PACKAGE_NAME(), "pay",
                              {{"succListener", paid}, {"productId", product}, {"extInfo", passThrough}});
        else
            nativeBridge.call(PACKAGE_NAME(), "pay", {paid, HostFunction(), "", product, "1", passThrough, "", ""});
        waitUntil([&] { return isPaid; });
        ask(request::PLAYER_FLUSHDATA);
        EXPECT_GT(playerData->getDiamond(), before) << edition;
        relogin();
    }
}

TEST_F(PlayTest, ARestartForgetsThePlayerAndKeepsTheConfiguration) {
    startAs("IOS_ORVEL_XM_EN");
    signInAndRegister();
    EXPECT_NE(playerData->getId(), 0);
    MyApp::restart();
    EXPECT_EQ(playerData->getId(), 0);
    EXPECT_EQ(loginData->getSid(), "");
    EXPECT_FALSE(config("heroConfig_hero").empty());
}

}  // namespace
