// The hub: how soon a player who comes back stands in it, and what it costs while he touches nothing.

#include <algorithm>
#include <chrono>
#include <cstdint>
#include <thread>

#include "app/ui/LoadingLayer.h"
#include "benchmarks/Measure.h"
#include "benchmarks/Visitor.h"
#include "core/Log.h"
#include "scene/Gpu.h"
#include "scene/Widgets.h"

namespace {

using Clock = std::chrono::steady_clock;

constexpr int frames = 600, framesOfASecond = 60;

class Townsman : public Visitor {
public:
    using Visitor::Visitor;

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
};

double fewestAllocationsInASecond(Townsman& visitor) {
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
        Townsman visitor(false);
        visitor.enterTown();
        measure::countedPart([&] { visitor.play(frames); });
    });
    measure::print("hub.instructions_per_frame", counted / frames, "instructions");

    Townsman visitor(true);
    // Somebody who has seen the story, but has yet to install the content update.
    visitor.enterTown();
    MyApp::restart();
    visitor.walkIntoTown();
    MyApp::restart();
    measure::print("hub.ready_ms", visitor.walkIntoTown(), "ms");
    visitor.play(Visitor::warmFrames);
    measure::print("hub.draw_calls", static_cast<double>(director.picture().calls.size()), "calls");
    measure::print("hub.allocations_per_frame", fewestAllocationsInASecond(visitor) / framesOfASecond, "allocations");
}
