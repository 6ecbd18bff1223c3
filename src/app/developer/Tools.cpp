/*
 * Keeps a table from names to functions that build a trial scene, and a button that leads from the
 * hub to the debug battle. Both lookups read the same table, so a name that isTestScene knows is
 * one that openTestScene can open. Nothing is built before a scene is opened.
 */
#include "app/developer/Tools.h"

#include <map>

#include "app/data/GuideData.h"
#include "app/developer/TestScene/DebugFight.h"
#include "app/developer/TestScene/DialogScene.h"
#include "app/developer/TestScene/InnerShareLayer.h"
#include "app/developer/TestScene/MainScene.h"
#include "app/developer/TestScene/Parts.h"
#include "app/developer/TestScene/TestScene.h"
#include "app/scenes/MainScene/MainScene.h"

namespace developer {

namespace {

using MakeScene = std::shared_ptr<Scene> (*)();

template <class T>
std::shared_ptr<Scene> scene() {
    return std::make_shared<T>();
}
// What a scene tries only when it is asked to.
template <class T, void (T::*... operations)()>
std::shared_ptr<Scene> sceneWith() {
    // The operations run from left to right on the finished scene, after whatever its constructor
    // does.
    const auto made = std::make_shared<T>();
    (((*made).*operations)(), ...);
    return made;
}

// Functions are stored rather than scenes, so each opening gets a fresh one. The keys are literals
// and outlive the views on them.
const std::map<std::string_view, MakeScene> scenes{
    {"DialogScene", scene<DialogScene>},
    {"InnerShareLayer",
     [] {
         const auto made = std::make_shared<Scene>();
         made->add<InnerShareLayer>();
         return made;
     }},
    {"MainScene", scene<MainScene>},
    {"createTestScene", sceneWith<MainScene, &MainScene::createTestScene>},
    {"addTableView", sceneWith<MainScene, &MainScene::addTableView>},
    {"createTableView2", sceneWith<MainScene, &MainScene::createTableView2>},
    {"TestScene", scene<TestScene>},
    {"compareAtkFrame", sceneWith<TestScene, &TestScene::compareAtkFrame>},
    {"addTouchLayer", sceneWith<TestScene, &TestScene::addTouchLayer>},
    {"createHead", sceneWith<TestScene, &TestScene::createHead>},
    // The figure, and what moves it.
    {"createArmature", sceneWith<TestScene, &TestScene::createArmature, &TestScene::addTouchSprite>},
    {"addTouchSprite", sceneWith<TestScene, &TestScene::addTouchSprite>},
};

}  // namespace

bool isTestScene(std::string_view name) { return scenes.contains(name); }

bool openTestScene(std::string_view name) {
    const auto found = scenes.find(name);
    if (found == scenes.end()) return false;
    // The new scene is complete, operations included, before the running one is replaced. An
    // unknown name has returned by then and left everything as it was.
    director.replaceAllScenes(found->second());
    return true;
}

void addToHub() {
    // Runs whenever the hub calls it, not now.
    developerEntry = [](Node& hub) {
        // Its pointer would take every tap.
        guideData->setStep(GUIDE_END);
        addTextButton(hub, "testFight", {director.designSize().width - 100, 140}, testFight);
    };
}

}  // namespace developer
