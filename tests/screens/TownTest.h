#pragma once
// A new player in the hub, for tests of everything that begins there.

#include "app/MyApp.h"
#include "app/scenes/MainScene/MainScene.h"
#include "tests/screens/Driver.h"
#include "tests/screens/SignIn.h"

class TownDriver : public Driver {
public:
    explicit TownDriver(const DriverOptions& options = {}) : Driver(options) {
        clearStage();
        registerPlayer([this] { frames(1); });
        MyApp::replaceScene(std::make_shared<MainScene>());
        seconds(1);
    }
};
