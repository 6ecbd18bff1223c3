#pragma once
// The steps of the tutorial that begin in the town: a building, the name plate or the menu to tap on. A tap
// moves the tutorial on and opens what was pointed at; the screen behind it goes on from there.

#include <functional>
#include <optional>
#include <set>
#include <string>

#include "app/scenes/MainScene/Buildings.h"
#include "app/scenes/MainScene/ButtonRow.h"
#include "app/scenes/MainScene/Landscape.h"
#include "app/scenes/MainScene/PlayerPlate.h"
#include "app/scenes/MainScene/PopMenuLayer.h"

class HubGuide {
public:
    // The parts of the hub, which live as long as the guide.
    struct Hub {
        Node& scene;
        const Owner& layout;
        Landscape& landscape;
        Buildings& buildings;
        PlayerPlate& playerPlate;
        ButtonRow& buttonRow;
        PopMenuLayer& menu;
    };
    explicit HubGuide(const Hub& hub) : hub_(hub) {}

    // Looks at the present step. A step that was announced to one screen alone is not the hub's, unless the
    // hub is that screen. True while something is pointed at: one pointer at a time.
    bool check(int announcedStep);

private:
    using Call = std::function<void()>;
    using Text = std::optional<std::string>;

    bool playStep(int step, bool isForAll);
    void pointAtPlace(const char* place, const char* text, Call tapped);
    void pointAtMenu(const char* item, Text text, double wait, Call tapped);
    void openHeroes(int nextStep);
    void teachEquipment();
    void offerFirstRecharge();
    bool offerSummon();

    void point(const Node* target, Text text, Vec2 offset, Call tapped);
    // No touch gets through meanwhile.
    void wait(double seconds, Call next);
    bool isFirstTime(int step) { return played_.insert(step).second; }

    const Hub hub_;
    // Some are shown only once in each visit to the game.
    std::set<int> played_;
    bool isEquipmentLesson_ = false, isSummonOffered_ = false;
    RunningAction waiting_;
    Weak<Node> pointer_;
};
