#pragma once
// What has changed in the timings of fights: it compares them with those that stood there when it ran for the first
// time. "timings.json" in the client's folder holds the older ones; remove it to begin anew.

#include "app/developer/TestScene/Parts.h"
#include "core/Value.h"
#include "scene/Armature.h"

namespace developer {

class TestScene : public Scene {
public:
    TestScene();

    // How long the movements last, and when they strike.
    void compareAtkDuration();
    void compareAtkFrame();

    void addTouchLayer();
    // A portrait cut out by a mask.
    void createHead();
    // From "bones/temp" of the client's folder.
    void createArmature();
    // A click in the game's own rules moves the figure.
    void addTouchSprite();

private:
    void updateHandler(double seconds);

    Node* layer_;
    Armature* testArmature_ = nullptr;
    bool paused_ = false;
};

}  // namespace developer
