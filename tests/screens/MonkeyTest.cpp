// Plays at random: taps, drags and types through everything that can be reached, and now and then wants back
// to the hub as a player would. Nothing may crash, report a fault, stay blocked, or lead where no way leads out.
//
// A short run belongs to the tests. `tests/screens/monkey [SEED] [STEPS]` plays longer, under the sanitizers;
// the same seed plays the same game.

#include <algorithm>
#include <array>
#include <deque>
#include <random>

#include "app/MyApp.h"
#include "app/scenes/MainScene/MainScene.h"
#include "app/ui/LoadingLayer.h"
#include "platform/Http.h"
#include "scene/Widgets.h"
#include "tests/screens/Driver.h"

namespace {

// An unset variable gives the standard. Text that is no number counts as 0, as atoi has it.
int setting(const char* name, int standard) {
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : standard;
}

// Draws its choices from the one generator chance_, which is what makes a seed repeatable. One
// more or one fewer draw anywhere changes the rest of the game for the same seed.
class Monkey {
public:
    explicit Monkey(unsigned seed) : chance_(seed) {}

    // False when the player is caught somewhere.
    bool playFor(int steps) {
        for (int step = 1; step <= steps; ++step) {
            act();
            // Has to come before the checks, because the step may have closed the game and they
            // need a running scene.
            startAgainAfterLeaving();
            if (isStuck()) return complain("the loading mask stays");
            // Counted from 1, so the first visit comes after step 150. The 2000 steps of a short
            // run contain 13 of them.
            if (step % stepsBetweenVisitsHome == 0 && !goHome()) return complain("no way leads back to the hub");
            if (!play_.log.faults.empty()) return complain("a fault was reported");
        }
        return true;
    }

private:
    static constexpr int stepsBetweenVisitsHome = 150;

    // Gives 0 to count - 1, so count must be at least 1.
    int any(int count) { return std::uniform_int_distribution(0, count - 1)(chance_); }
    Vec2 anywhere() {
        const Size screen = director.designSize();
        return {static_cast<float>(any(static_cast<int>(screen.width))),
                static_cast<float>(any(static_cast<int>(screen.height)))};
    }

    void act() {
        // The numbers 7 to 19 fall to the default, so 13 of 20 steps touch something that listens.
        // Leaving the game comes about once in 200 steps (1/20 of 1/10), losing the server once in
        // 1000 (1/20 of 1/50).
        switch (any(20)) {
            case 0: return drag(anywhere(), anywhere());
            case 1: return tap(anywhere());
            case 2: return type();
            case 3: return wait();
            case 4: return tapWithTwoFingers();
            case 5: return any(10) == 0 ? leaveAndComeBack() : wait();
            case 6: return any(50) == 0 ? loseTheServer() : wait();
            default: return tap(somethingToTouch());
        }
    }

    void tap(Vec2 point) {
        note("tap", point);
        play_.tapAt(point);
        // An impatient player.
        if (any(4) == 0) play_.tapAt(point);
        play_.frames(any(30));
    }
    void drag(Vec2 from, Vec2 to) {
        note("drag from", from);
        // Takes between 0 and 0.55 seconds, so a jump without any duration occurs as well.
        play_.drag(from, to, 0.05 * any(12));
    }
    void type() {
        static constexpr const char* texts[] = {"Coco",   "",
                                                "%s%d%n", "'; DROP TABLE player; --",
                                                "  ",     "名字",
                                                "\\n",    "Ngọc Ánh",
                                                "0",      "a name that is much longer than anybody needs"};
        EditBox* box = EditBox::focused();
        // Without a focused field the step passes and leaves no trace in the list of steps.
        if (!box) return;
        const char* text = texts[any(std::size(texts))];
        steps_.push_back(std::string("type ") + text);
        box->typeText(text);
        if (any(2)) box->pressReturn();
    }
    void wait() { play_.frames(any(240)); }
    void tapWithTwoFingers() {
        // Both places are chosen before the first touch, and they may be the same.
        const Vec2 first = somethingToTouch(), second = somethingToTouch();
        note("hold", first);
        note("and", second);
        director.touchBegan(1, first);
        director.touchBegan(2, second);
        play_.frames(any(5));
        director.touchEnded(1, first);
        // In one case of three the second finger is cancelled and then lifted all the same, which
        // the scene has to bear.
        if (any(3) == 0) director.touchCancelled(2);
        director.touchEnded(2, second);
        play_.frames(any(30));
    }
    void leaveAndComeBack() {
        steps_.push_back("leave the game and come back");
        MyApp::onEnterBackground();
        play_.frames(any(60));
        MyApp::onEnterForeground();
    }

    void loseTheServer() {
        steps_.push_back("lose the server");
        // Drops the requests under way before the server goes, so the taps that follow meet a
        // server that is already gone.
        http.cancelAll();
        play_.stopServer();
        // Up to 9 taps without a server. Faults reported meanwhile count like any other, since
        // playFor looks at the log after the step.
        for (int i = any(10); i > 0; --i) tap(somethingToTouch());
        play_.startServer();
        steps_.push_back("the server is back");
    }

    // Something that listens and can be seen.
    Vec2 somethingToTouch() {
        std::vector<Vec2> places;
        collect(*director.runningScene(), places);
        return places.empty() ? anywhere() : places[static_cast<std::size_t>(any(static_cast<int>(places.size())))];
    }
    static void collect(const Node& node, std::vector<Vec2>& places) {
        // A hidden node hides its children too, so the whole branch is left out.
        if (!node.isVisible()) return;
        const Rect box = node.worldBox();
        const Vec2 middle{box.x + box.width / 2, box.y + box.height / 2};
        const Size screen = director.designSize();
        // The middle must lie on the screen, or the tap would miss. Whether another node covers it
        // is not checked, and then the tap goes to whatever lies on top.
        if (node.listener() && Rect{0, 0, screen.width, screen.height}.contains(middle)) places.push_back(middle);
        for (const auto& child : node.children()) collect(*child, places);
    }

    // A dialog may offer to leave the game.
    void startAgainAfterLeaving() {
        // The window returns false once the game has been asked to close. The run then starts the
        // application again instead of ending.
        if (play_.client.window.handleEvents({})) return;
        steps_.push_back("start again");
        MyApp::restart();
    }

    bool isStuck() {
        const auto isMasked = [] { return director.runningScene()->childByTag(LoadingLayer::LOADINGLAYER_TAG); };
        // A mask is normal while something loads, so it counts as stuck only after staying for 60
        // seconds.
        return isMasked() && !play_.waitUntil([&] { return !isMasked(); }, 60);
    }

    bool goHome() {
        steps_.push_back("go home");
        // Each round waits for the network, checks for the hub, and otherwise tries one button and
        // a tap near the corner.
        for (int attempt = 0; attempt < 200; ++attempt) {
            play_.waitUntil([] { return http.isIdle(); }, 30);
            if (isHome()) return true;
            // After a restart the sign-in may ask for a name, and no button leads past it without
            // one.
            if (play_.tap("playerName") && EditBox::focused()) {
                EditBox::focused()->typeText("Coco");
                EditBox::focused()->pressReturn();
            }
            // What a player tries.
            std::array buttons{"circle",        "closeItem", "okItem",   "cancelItem", "confirmItem",
                               "getItem",       "startGame", "exitItem", "pauseBtn",   "nextRoundBtn",
                               "stageDoneItem", "unlockBg",  "backItem", "switchItem"};
            // In a fixed order two windows that open each other could keep the player going round
            // forever.
            std::shuffle(buttons.begin(), buttons.end(), chance_);
            // The search serves for its side effect: it ends at the first button that could be
            // tapped, so there is at most one such tap per round.
            std::find_if(buttons.begin(), buttons.end(), [this](const char* button) { return play_.tap(button); });
            startAgainAfterLeaving();
            play_.seconds(0.4);
            play_.tapAt({5, 5});
            play_.seconds(0.4);
        }
        return false;
    }
    // The hub answers: the team's card opens and closes.
    bool isHome() {
        // The right scene is not enough, since a window may lie over it. The hub must react to the
        // tap on the portrait and let go of the card again.
        if (!dynamic_cast<MainScene*>(director.runningScene())) return false;
        play_.tap("portrait");
        if (!play_.waitFor("sysSettingItem", 1)) return false;
        play_.seconds(0.4);
        play_.tap("closeItem");
        return play_.waitUntilGone("sysSettingItem", 1);
    }

    void note(const char* what, Vec2 point) {
        steps_.push_back(formatText("%s %d %d", what, static_cast<int>(point.x), static_cast<int>(point.y)));
        // Keeps the list short, so a failure shows the last steps and not the whole game.
        if (steps_.size() > 40) steps_.pop_front();
    }
    // Returns false in each case, so playFor can report and stop in one statement.
    bool complain(const char* problem) {
        play_.savePicture("/tmp/monkey.png");
        std::string steps;
        for (const std::string& step : steps_) steps += "\n  " + step;
        ADD_FAILURE() << problem << "; see /tmp/monkey.png. Last steps:" << steps;
        return false;
    }

    std::mt19937 chance_;
    std::deque<std::string> steps_;
    Driver play_;
};

}  // namespace

TEST(Monkey, AlwaysFindsAWayBack) {
    const int seed = setting("MONKEY_SEED", 1);
    Monkey monkey(static_cast<unsigned>(seed));
    // The seed goes into the message, so a failed game can be played again with MONKEY_SEED and
    // the same number of steps.
    EXPECT_TRUE(monkey.playFor(setting("MONKEY_STEPS", 2000))) << "seed " << seed;
}
