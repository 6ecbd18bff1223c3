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
#include "scene/TexturePage.h"
#include "scene/Widgets.h"

namespace {

using Clock = std::chrono::steady_clock;

constexpr int frames = 600, framesOfASecond = 60;

double millisecondsSince(Clock::time_point start) {
    return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
}

// From the last tap on "start" until the town takes touches, in milliseconds.
struct Way {
    double length = 0, longestFrame = 0;
};

class Townsman : public Visitor {
public:
    using Visitor::Visitor;

    // Somebody who has seen the story, but has yet to install the content update.
    Way comeBack() {
        enterTown();
        MyApp::restart();
        walkIntoTown();
        MyApp::restart();
        return walkIntoTown();
    }

private:
    // Through the log-in, tapping whatever it asks for.
    Way walkIntoTown() {
        Clock::time_point start;
        Way way;
        while (!isInTown()) {
            const Clock::time_point frame = Clock::now();
            play(1);
            way.longestFrame = std::max(way.longestFrame, millisecondsSince(frame));
            for (const char* button : {"okItem", "confirmItem", "startGame"}) {
                if (!tap(button)) continue;
                start = frame;
                way = {};
                break;
            }
            std::this_thread::sleep_until(frame + std::chrono::microseconds(16667));
        }
        way.length = millisecondsSince(start);
        return way;
    }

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

    // Without a window the graphics card takes no time, and a frame is as long as the game's own work.
    measure::print("hub.longest_frame_ms", Townsman(false).comeBack().longestFrame, "ms");

    Townsman visitor(true);
    measure::print("hub.ready_ms", visitor.comeBack().length, "ms");
    visitor.warmUp();
    measure::print("hub.texture_mb", static_cast<double>(TexturePage::bytes()) / (1 << 20), "MB");
    measure::print("hub.draw_calls", static_cast<double>(director.picture().calls.size()), "calls");
    measure::print("hub.allocations_per_frame", fewestAllocationsInASecond(visitor) / framesOfASecond, "allocations");
}
