#pragma once
// A player in the hub, for tests of everything that begins there.

#include "app/MyApp.h"
#include "app/data/GuideData.h"
#include "app/data/PlayerData.h"
#include "app/scenes/MainScene/MainScene.h"
#include "core/Json.h"
#include "platform/Http.h"
#include "platform/Settings.h"
#include "server/Documents.h"
#include "tests/screens/Driver.h"
#include "tests/screens/SignIn.h"

// What a player has beside or instead of a beginner's things; see server/Player.h.
struct Belongings {
    Value profile, items, heros;
    // From stage id to the stars won.
    Value stages;
};

class TownDriver : public Driver {
public:
    explicit TownDriver(const DriverOptions& options = {}, const Belongings& has = {}) : Driver(options) {
        clearStage();
        registerPlayer([this] { frames(1); });
        give(has);
        // What a new player is taught first would be in the way.
        guideData->setStep(GUIDE_END);
        settings.set(getSummonGuideKey(), "DONE");
        MyApp::replaceScene(std::make_shared<MainScene>());
        seconds(1);
    }

    // Behind the game's back; the next log-in tells it.
    void give(const Belongings& has) {
        if (!has.profile && !has.items && !has.heros && !has.stages) return;
        change([&](Documents& documents) {
            Value player = documents.open("player", formatNumber(playerData->getId()));
            for (const auto& [field, value] : has.profile.entries()) player["profile"].set(field, value);
            for (const auto& [id, count] : has.items.entries()) player["items"].set(id, count);
            for (const auto& [id, fields] : has.heros.entries()) {
                if (!player["heros"].has(id)) player["heros"].set(id, beginner(id));
                for (const auto& [field, value] : fields.entries()) player["heros"][id].set(field, value);
            }
            if (!player["stages"]) player.set("stages", Value::table());
            for (const auto& [id, stars] : has.stages.entries())
                player["stages"].set(id, Value::table({{"result", stars}}));
        });
    }
    void change(const std::function<void(Documents&)>& work) {
        http.cancelAll();  // the server waits for idle connections
        stopServer();
        {
            Documents documents(folder.path + "server/players.db");
            work(documents);
            documents.commit();
        }
        startServer();
        logIn([this] { frames(1); });
    }

private:
    static Value beginner(std::string_view heroId) {
        return Value::table({{"heroId", heroId},
                             {"expAll", 0},
                             {"starLevel", 1},
                             {"rankLevel", 1},
                             {"skills", parseJson(R"({"0": 1, "1": 1, "2": 1, "3": 1})")},
                             {"equip", parseJson(R"({"0": "", "1": "", "2": "", "3": "", "4": "", "5": ""})")}});
    }
};

// Windows pop in first.
inline void tapOnceThere(Driver& play, std::string_view name) {
    ASSERT_TRUE(play.waitFor(name, 100)) << name;
    play.seconds(0.6);
    // While the server is asked, the screen is deaf.
    ASSERT_TRUE(play.waitFor(name, 100)) << name;
    ASSERT_TRUE(play.tap(name)) << name;
}

// New levels are celebrated over the result of a fight.
inline void closeLevelUp(Driver& play) {
    play.seconds(0.5);
    if (!play.isShown("nowLevel")) return;
    play.tap("closeItem");
    play.waitUntilGone("nowLevel");
}
