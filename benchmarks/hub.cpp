// The hub at rest: a new player stands in the town, whose buildings move, and touches nothing.

#include <algorithm>
#include <cstdint>

#include "app/Client.h"
#include "app/MyApp.h"
#include "app/scenes/MainScene/MainScene.h"
#include "app/util/GameConf.h"
#include "benchmarks/Measure.h"
#include "core/Log.h"
#include "scene/Gpu.h"
#include "server/LocalServer.h"
#include "tests/TemporaryFolder.h"
#include "tests/screens/SignIn.h"

namespace {

constexpr int warmFrames = 300, frames = 600, framesOfASecond = 60;

class Town {
public:
    // Without a window nothing is rasterised, and only the game's own work remains.
    explicit Town(bool hasWindow)
        : client_({.headless = true, .data = folder_.path + "client", .resources = RESOURCES}) {
        ServerOptions options;
        options.data = folder_.path + "server";
        if (!server_.start(options)) std::exit(1);
        if (hasWindow) {
            if (!client_.open(server_.address())) std::exit(1);
        } else {
            chosenServerUrl = server_.address();
            MyApp::restart();
        }
        registerPlayer([this] { play(1); });
        MyApp::replaceScene(std::make_shared<MainScene>());
        play(warmFrames);
    }

    void play(int count) {
        for (int i = 0; i < count; ++i) {
            client_.hearOutside();
            director.advance(1.0 / 60);
            director.render();
        }
    }

private:
    TemporaryFolder folder_;
    LocalServer server_;
    Client client_;
};

}  // namespace

int main() {
    setLogToStderr(false);
    const double counted = measure::instructions("hub", [] {
        Town town(false);
        measure::countedPart([&] { town.play(frames); });
    });
    measure::print("hub.instructions_per_frame", counted / frames, "instructions");

    Town town(true);
    measure::print("hub.draw_calls", static_cast<double>(director.picture().calls.size()), "calls");
    // Of a common second; every ten seconds the hub compares everything with the player's data.
    std::size_t fewest = SIZE_MAX;
    for (int i = 0; i < 5; ++i) {
        const std::size_t before = measure::allocations;
        town.play(framesOfASecond);
        fewest = std::min(fewest, measure::allocations - before);
    }
    measure::print("hub.allocations_per_frame", static_cast<double>(fewest) / framesOfASecond, "allocations");
}
