#pragma once
// The steps of the tutorial that begin in the town: a building, the name plate or the menu to tap on. A tap
// moves the tutorial on and opens what was pointed at; the screen behind it goes on from there.

#include <set>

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
        Panel& layout;
        Landscape& landscape;
        Buildings& buildings;
        PlayerPlate& playerPlate;
        ButtonRow& buttonRow;
        PopMenuLayer& menu;
    };
    explicit HubGuide(const Hub& hub) : hub_(hub) {}

    // Looks at the present step. True while something is pointed at: one pointer at a time. A step that was
    // announced to the screen that goes on with it is told here too.
    bool check(int announcedStep);

private:
    struct Lesson;
    static const Lesson lessons[];

    bool play(const Lesson& lesson);
    bool teachEquipment(int step);
    bool offerSummon();
    void offerFirstRecharge();

    void leadThroughMenu(const char* text, int nextStep);
    void point(Node* control, const char* text, int nextStep, Vec2 offset = {});

    const Hub hub_;
    // Some are shown only once in each visit to the game.
    std::set<int> played_;
    bool isEquipmentLesson_ = false, isSummonOffered_ = false;
    Weak<Node> pointer_;
};
