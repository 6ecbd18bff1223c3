#pragma once
// Plays the client in benchmarks.

#include <thread>

#include "app/Client.h"
#include "app/MyApp.h"
#include "app/scenes/MainScene/MainScene.h"
#include "app/util/GameConf.h"
#include "platform/Background.h"
#include "platform/Settings.h"
#include "server/LocalServer.h"
#include "tests/TemporaryFolder.h"
#include "tests/screens/SignIn.h"

class Visitor {
public:
    // Without a window nothing is rasterised, and only the game's own work remains.
    explicit Visitor(bool hasWindow)
        : client_({.headless = true, .data = folder_.path + "client", .resources = RESOURCES}) {
        ServerOptions options;
        options.data = folder_.path + "server";
        if (!server_.start(options)) std::exit(1);
        settings.set("HOST_SIGNED_IN", "Guest");
        if (hasWindow) {
            if (!client_.open(server_.address())) std::exit(1);
        } else {
            chosenServerUrl = server_.address();
            MyApp::restart();
        }
    }
    ~Visitor() { http.cancelAll(); }

    void play(int count) {
        for (int i = 0; i < count; ++i) {
            client_.hearOutside();
            director.advance(1.0 / 60);
            if (director.render()) client_.window.present();
        }
    }

    // The other threads keep up, as they do with a loop that has a clock: what is made ready ahead is ready.
    void warmUp() {
        for (int i = 0; i < 300; ++i) {
            play(1);
            const Ahead<bool> last([] { return true; });
            while (!last.isReady()) std::this_thread::yield();
        }
    }

    void enterTown() {
        // The log-in would take the stage from the town.
        director.replaceAllScenes(std::make_shared<Scene>());
        registerPlayer([this] { play(1); });
        MyApp::replaceScene(std::make_shared<MainScene>());
        warmUp();
    }

private:
    TemporaryFolder folder_;
    LocalServer server_;
    Client client_;
};
