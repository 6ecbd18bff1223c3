#pragma once
// Gives each test a stage of its own, with one empty scene on it.

#include <gtest/gtest.h>

#include "scene/Director.h"

class StageTest : public testing::Test {
protected:
    StageTest() {
        director.replaceAllScenes(std::make_shared<Scene>());
        scene = director.runningScene();
    }
    void TearDown() override { director.replaceAllScenes(std::make_shared<Scene>()); }

    static void frames(int count) {
        for (int i = 0; i < count; ++i) director.advance(1.0 / 60);
    }
    static void tap(Vec2 point) {
        director.touchBegan(0, point);
        director.touchEnded(0, point);
    }

    Scene* scene = nullptr;
    // For the handlers of the test to write in; they are still called when the stage is cleared.
    std::string heard;
};
