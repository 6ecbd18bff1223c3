#pragma once
// A player in the hub, for tests of everything that begins there.

#include "app/MyApp.h"
#include "app/data/LoginData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/MainScene/MainScene.h"
#include "app/util/ConfigFile.h"
#include "app/util/Globle.h"
#include "app/util/NotifyName.h"
#include "app/util/PlatformUtil.h"
#include "platform/NativeBridge.h"
#include "tests/screens/Driver.h"

class TownDriver : public Driver {
public:
    explicit TownDriver(const DriverOptions& options = {}) : Driver(options) {
        clearStage();
        logIn();
        MyApp::replaceScene(std::make_shared<MainScene>());
        seconds(1);
    }

    // Waits for the answer.
    Value ask(HttpAction action, HttpParameters parameters = {}) {
        std::optional<Value> answer;
        const auto take = [&](const Value& reply) { answer = reply; };
        dispatcher.doAction(action, std::move(parameters), take, take);
        EXPECT_TRUE(waitUntil([&] { return answer.has_value(); }));
        return answer.value_or(Value());
    }

private:
    void logIn() {
        LoginNotice notice;
        const Subscription heard = notifications.observe(NOTI_LOGIN, [&](const LoginNotice& n) { notice = n; });
        nativeBridge.call(PACKAGE_NAME(), "login");
        EXPECT_TRUE(waitUntil([&] { return !notice.uid.empty(); }));
        loginData->updateServerList(ask(request::GET_SERVER_LIST, {globle->bigVersion, notice.uid})["info"]);
        EXPECT_TRUE(saveConfig(ask(request::GET_SETTING)["info"]));
        loadConfig();
        const Value account = Value::list({notice.uid, notice.token, notice.ts});
        EXPECT_EQ(ask(request::USER_REGISTER, {account})["code"].integer(), 200);
    }
};
