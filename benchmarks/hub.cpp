// The hub: how soon a player who comes back stands in it, and what it costs while he touches nothing.

#include <algorithm>
#include <chrono>
#include <cstdint>
#include <thread>

#include "app/Client.h"
#include "app/MyApp.h"
#include "app/scenes/MainScene/MainScene.h"
#include "app/ui/LoadingLayer.h"
#include "app/util/GameConf.h"
#include "benchmarks/Measure.h"
#include "core/Log.h"
#include "platform/Settings.h"
#include "scene/Gpu.h"
#include "scene/Widgets.h"
#include "server/LocalServer.h"
#include "tests/TemporaryFolder.h"
#include "tests/screens/SignIn.h"

namespace {

using Clock = std::chrono::steady_clock;

constexpr int warmFrames = 300, frames = 600, framesOfASecond = 60;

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
            director.render();
        }
    }

    void enterTown() {
        registerPlayer([this] { play(1); });
        MyApp::replaceScene(std::make_shared<MainScene>());
        play(warmFrames);
    }

    // Through the log-in, tapping whatever it asks for. Milliseconds from the last tap on "start" until the
    // town takes touches.
    double walkIntoTown() {
        Clock::time_point start;
        while (!isInTown()) {
            const Clock::time_point frame = Clock::now();
            play(1);
            for (const char* button : {"okItem", "confirmItem", "startGame"}) {
                if (!tap(button)) continue;
                start = frame;
                break;
            }
            std::this_thread::sleep_until(frame + std::chrono::microseconds(16667));
        }
        return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
    }

private:
    static bool isInTown() {
        const auto* town = dynamic_cast<MainScene*>(director.runningScene());
        return town && !town->childByTag(LoadingLayer::LOADINGLAYER_TAG) && http.isIdle();
    }
    static bool isShown(const Node* node) { return !node || (node->isVisible() && isShown(node->parent())); }
    static bool tap(const char* name) {
        const auto* button = dynamic_cast<Button*>(director.runningScene()->find(name));
        if (!button || !button->isEnabled() || !isShown(button) || !http.isIdle()) return false;
        const Rect box = button->worldBox();
        const Vec2 middle{box.x + box.width / 2, box.y + box.height / 2};
        director.touchBegan(0, middle);
        director.touchEnded(0, middle);
        return true;
    }

    TemporaryFolder folder_;
    LocalServer server_;
    Client client_;
};

double fewestAllocationsInASecond(Visitor& visitor) {
    // Every ten seconds the hub compares everything with the player's data; that is not the common second.
    std::size_t fewest = SIZE_MAX;
    for (int i = 0; i < 5; ++i) {
        const std::size_t before = measure::allocations;
        visitor.play(framesOfASecond);
        fewest = std::min(fewest, measure::allocations - before);
    }
    return static_cast<double>(fewest);
}

}  // namespace

int main() {
    setLogToStderr(false);
    const double counted = measure::instructions("hub", [] {
        Visitor visitor(false);
        visitor.enterTown();
        measure::countedPart([&] { visitor.play(frames); });
    });
    measure::print("hub.instructions_per_frame", counted / frames, "instructions");

    Visitor visitor(true);
    // The first time it installs the content update, loads the configuration and registers.
    visitor.walkIntoTown();
    MyApp::restart();
    measure::print("hub.ready_ms", visitor.walkIntoTown(), "ms");
    visitor.play(warmFrames);
    measure::print("hub.draw_calls", static_cast<double>(director.picture().calls.size()), "calls");
    measure::print("hub.allocations_per_frame", fewestAllocationsInASecond(visitor) / framesOfASecond, "allocations");
}
