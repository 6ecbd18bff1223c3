/*
 * Runs the client against a LocalServer whose data lies in the test's own folder. A test usually
 * calls signInAndRegister first, which takes the client from the host's login to a loaded
 * configuration, then own if it needs a richer player, and ask for each request.
 */
#pragma once
// A running game on the game server that the client brings along.

#include "app/data/ConfigFile.h"
#include "app/data/LoginData.h"
#include "app/data/PlayerData.h"
#include "app/network/EventDispatcher.h"
#include "app/util/Globle.h"
#include "app/util/NotifyName.h"
#include "server/LocalServer.h"
#include "tests/app/RunningGame.h"

class OnlineGame : public RunningGame {
protected:
    // The server must run before its address can be given to the client, and the client starts
    // last so that it finds the address set.
    OnlineGame() {
        startServer();
        chosenServerUrl = server.address();
        startAs("IOS_ORVEL_XM_EN");
    }
    // The body runs before the member server is destroyed, so requests still under way are dropped
    // while it exists. The address is a global and would otherwise reach the next test.
    ~OnlineGame() override {
        http.cancelAll();
        chosenServerUrl.clear();
    }

    // Waits until the reply is there and returns it, whether it came as success or as failure; the
    // caller tells them apart by the code. If neither callback runs, the result is an absent
    // Value.
    Value ask(HttpAction action, HttpParameters parameters = {}) {
        Value answer;
        const auto take = [&](const Value& reply) { answer = reply; };
        dispatcher.doAction(action, std::move(parameters), take, take);
        waitForAnswers();
        return answer;
    }
    // The road of a new player, without its screens.
    void signInAndRegister() {
        LoginNotice notice;
        const Subscription heard = notifications.observe(NOTI_LOGIN, [&](const LoginNotice& n) { notice = n; });
        nativeBridge.call(PACKAGE_NAME(), "login");
        // The uid is filled in by the NOTI_LOGIN observer, so a uid that is no longer empty means
        // the login has been heard.
        waitUntil([&] { return !notice.uid.empty(); });
        loginData->updateServerList(ask(request::GET_SERVER_LIST, {globle->bigVersion, notice.uid})["info"]);

        const Value account = Value::list({notice.uid, notice.token, notice.ts});
        // The server must not know the account yet: login is answered with 1207, and only then
        // does registering give 200. Signing in twice with one account fails here.
        ASSERT_EQ(ask(request::USER_LOGIN, {account, platformUtil->getDeviceToken()})["code"].integer(), 1207);
        ASSERT_EQ(ask(request::USER_REGISTER, {account})["code"].integer(), 200);
        const Value tables = ask(request::GET_SETTING)["info"];
        ASSERT_TRUE(saveConfig(tables));
        loadConfig();
    }
    // What the player will have after some weeks.
    void own(const Value& profile, const Value& items, const Value& hero) {
        // The database is edited behind the server's back, so the server is stopped first. The
        // inner block closes the database before the server opens it again.
        server.stop();
        {
            Documents documents(folder.path + "server/players.db");
            const Value player = documents.open("player", formatNumber(playerData->getId()));
            for (const auto& [key, value] : profile.entries()) player["profile"].set(key, value);
            for (const auto& [key, value] : items.entries()) player["items"].set(key, value);
            for (const auto& [key, value] : hero.entries()) player["heros"]["hero_1001"].set(key, value);
            documents.commit();
        }
        startServer();
        // The restarted server may have another address, so the selected server is pointed to it.
        // The flush then brings the edited data into the models.
        loginData->getSelectedServer().set("url", server.address());
        ASSERT_EQ(ask(request::PLAYER_FLUSHDATA)["code"].integer(), 200);
    }

    LocalServer server;

private:
    // A function of its own because ASSERT_TRUE returns from the function around it, which a
    // constructor does not allow. Starting again uses the same data folder, so players survive a
    // restart.
    void startServer() {
        ServerOptions options;
        options.data = folder.path + "server";
        ASSERT_TRUE(server.start(options));
    }
};
