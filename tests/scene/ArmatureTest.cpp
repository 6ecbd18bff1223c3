/*
 * Plays skeletons from small JSON files written into a temporary folder and checks which events
 * they raise, and when. Loading puts a skeleton into a store shared by the process, where an
 * armature finds it by the file's name without its extension. After play(), nothing is raised
 * until step() or the director's frames let time pass; starts, rounds, ends and frame events are
 * then written into events in the order they come. Later tests cover damaged data, loading in the
 * background and the skeletons that belong to the game.
 */
#include "scene/Armature.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <future>
#include <thread>

#include "LogLines.h"
#include "TemporaryFolder.h"
#include "platform/Background.h"
#include "platform/Files.h"
#include "scene/Director.h"
#include "scene/SkeletonStore.h"

namespace {

// A joint that moves 10 to the right in a second and strikes on its way; "turn" goes round in half a second.
constexpr std::string_view walker = R"({
    "sheets": [], "joints": [{"x": 0, "y": 0, "turn": 0}], "pictures": [], "skins": {"": []},
    "movements": {
        "walk": {"seconds": 1, "tracks": [{"joint": 0, "channel": "x", "keys": [0, 0, 0, 10, 1, 10, 10, 0]}],
                 "events": [[0.8, "second"], [0.25, "first"]]},
        "turn": {"seconds": 0.5, "loops": true, "tracks": [], "events": [[0.1, "tick"]]}}})";

class ArmatureTest : public testing::Test {
protected:
    // The store outlives the test, and the next one writes a file under the same name.
    ~ArmatureTest() override { skeletons::unloadAll(); }

    std::string write(const std::string& name, std::string_view text) {
        const std::string path = folder.path + name + ".ExportJson";
        // The stream is a temporary, so the file is written out and closed before the path is
        // returned.
        std::ofstream(path) << text;
        return path;
    }

    std::shared_ptr<Armature> make() {
        EXPECT_TRUE(skeletons::load(write("walker", walker)));
        auto armature = std::make_shared<Armature>("walker");
        armature->onMovement([this](MovementEvent event, const std::string& movement) {
            // Indexed by the value of the event, so the names have to stay in the order of the
            // enumeration.
            constexpr std::string_view names[] = {"start ", "round ", "end "};
            events += std::string(names[static_cast<int>(event)]) + movement + ", ";
        });
        armature->onFrameEvent([this](const std::string& event) { events += event + ", "; });
        return armature;
    }

    TemporaryFolder folder;
    LogLines log;
    std::string events;
};

}  // namespace

TEST_F(ArmatureTest, EventsComeInOrderInsideTheStep) {
    const auto armature = make();
    armature->play("walk");
    EXPECT_EQ(events, "");
    armature->step(0.5);
    // The data lists "second" at 0.8 ahead of "first" at 0.25; they have to come by time, not in
    // the order of the file.
    EXPECT_EQ(events, "start walk, first, ");
    // Goes from 0.5 to 1.1, past the event at 0.8 and the end at 1, so both belong to this one
    // step.
    armature->step(0.6);
    EXPECT_EQ(events, "start walk, first, second, end walk, ");
    armature->step(5);
    EXPECT_EQ(events, "start walk, first, second, end walk, ") << "it stays on its last frame";
}

TEST_F(ArmatureTest, WhatGoesRoundInStepDoesSoWheneverItBegins) {
    EXPECT_TRUE(skeletons::load(write("flag", R"({
        "sheets": [], "joints": [{"x": 0, "y": 0, "turn": 0}],
        "pictures": [], "skins": {"": []},
        "movements": {"wave": {"seconds": 2, "loops": true, "inStep": true, "events": [[1, "gust"]], "tracks": []}}})")));
    director.replaceAllScenes(std::make_shared<Scene>());
    std::vector<double> gusts;
    for (int i = 0; i < 3; ++i) {
        auto* flag = director.runningScene()->add<Armature>("flag");
        flag->onFrameEvent([&](const std::string&) { gusts.push_back(director.stageTime()); });
        flag->play("wave");
        // Each flag starts 31 frames after the one before, which puts the first and the last about
        // a second apart unless they share a beat.
        for (int frame = 0; frame < 31; ++frame) director.advance(1.0 / 60);
    }
    gusts.clear();
    // 120 frames are one round of two seconds, so each of the three flags must raise its gust
    // exactly once.
    for (int frame = 0; frame < 120; ++frame) director.advance(1.0 / 60);
    ASSERT_EQ(gusts.size(), 3u);
    EXPECT_NEAR(gusts[0], gusts[2], 1.0 / 30);
    // Removes the flags while gusts still exists, because their handlers refer to it.
    director.replaceAllScenes(std::make_shared<Scene>());
}

TEST_F(ArmatureTest, LoopSettingOfTheCallerWins) {
    const auto armature = make();
    armature->play("turn");
    armature->step(0.6);
    // The round ends at 0.5, and the 0.1 seconds left over already reach the tick of the next one.
    EXPECT_EQ(events, "start turn, tick, round turn, tick, ");
    events.clear();
    armature->play("turn", Loop::Once);
    armature->step(0.6);
    EXPECT_EQ(events, "start turn, tick, end turn, ");
    events.clear();
    // The data does not make "walk" loop. At 1.1 seconds it is in its second round, still short of
    // "first" at 0.25.
    armature->play("walk", Loop::Forever);
    armature->step(1.1);
    EXPECT_EQ(events, "start walk, first, second, round walk, ");
}

TEST_F(ArmatureTest, ACallMayStartAnotherMovementOrRemoveTheArmature) {
    auto armature = make();
    armature->onMovement([&](MovementEvent event, const std::string& movement) {
        // Starts the next movement while step() is still raising the end of the last one; the step
        // must not overwrite it afterwards.
        if (event == MovementEvent::Complete && movement == "walk") armature->play("turn");
    });
    armature->play("walk");
    armature->step(1.5);
    EXPECT_EQ(armature->movement(), "turn");
    // Gives up the test's only pointer in the middle of step(), so step() may not touch the
    // armature after the call unless it keeps it alive itself.
    armature->onMovement([&](MovementEvent, const std::string&) { armature.reset(); });
    armature->step(0.6);
    EXPECT_EQ(armature, nullptr);
}

TEST_F(ArmatureTest, SpeedScalesTimeAndZeroHoldsStill) {
    const auto armature = make();
    armature->play("walk");
    armature->setSpeed(0);
    // At speed 0 not even the start is raised; it comes with the first step in which time passes.
    armature->step(10);
    EXPECT_EQ(events, "");
    armature->setSpeed(2);
    // Half a second at double speed is one whole second of the movement, just enough to reach its
    // end.
    armature->step(0.5);
    EXPECT_EQ(events, "start walk, first, second, end walk, ");
}

TEST_F(ArmatureTest, AJumpRaisesNoEvents) {
    const auto armature = make();
    armature->play("walk");
    // Skips "first" at 0.25 without raising it. The start is still due, and the step to 0.9 passes
    // "second" at 0.8.
    armature->setElapsed(0.5);
    armature->step(0.4);
    EXPECT_EQ(events, "start walk, second, ");
}

TEST_F(ArmatureTest, DataMayBeUnloadedWhileItPlays) {
    const auto armature = make();
    armature->play("walk");
    armature->step(0.1);
    skeletons::unload(folder.path + "walker.ExportJson");
    // Unloading once more than loading has to be harmless, also while an armature plays the data.
    skeletons::unload(folder.path + "walker.ExportJson");
    armature->step(2);
    EXPECT_EQ(events, "start walk, first, second, end walk, ");
    // Somebody else released what this screen is still using.
    EXPECT_TRUE(std::make_shared<Armature>("walker")->has("walk"));
    EXPECT_TRUE(log.faults.empty());
}

TEST_F(ArmatureTest, DamagedDataIsAFaultAndShowsNothing) {
    // Each case breaks one rule: a parent that is no joint, a skin that names a picture where
    // there are none, a movement without length. Keys come in fours that begin with their time, so
    // 1 ahead of 0 runs backwards.
    const std::pair<const char*, std::string_view> cases[] = {
        {"empty", ""},
        {"noMovements", R"({"joints": [], "skins": {"": []}})"},
        {"jointOfNobody", R"({"joints": [{"x": 0, "y": 0, "turn": 0, "parent": 7}], "skins": {"": []},
                              "movements": {"a": {"seconds": 1}}})"},
        {"slotWithoutPicture", R"({"joints": [{"x": 0, "y": 0, "turn": 0}], "skins": {"": [[0, 3]]},
                                   "movements": {"a": {"seconds": 1}}})"},
        {"noTime", R"({"joints": [], "skins": {"": []}, "movements": {"a": {"seconds": 0}}})"},
        {"keysBackwards", R"({"joints": [{"x": 0, "y": 0, "turn": 0}], "skins": {"": []},
                 "movements": {"a": {"seconds": 1, "tracks": [{"joint": 0, "channel": "x", "keys": [1,0,0,0, 0,0,0,0]}]}}})"},
    };
    for (const auto& [name, text] : cases) {
        log.faults.clear();
        EXPECT_FALSE(skeletons::load(write(name, text))) << name;
        Armature armature(name);
        armature.play("a");
        armature.step(1);
        // One fault for the whole life of the damaged skeleton: the failed load reports it, and
        // creating, playing and stepping the armature add no more.
        EXPECT_EQ(log.faults.size(), 1u) << name;
    }
}

TEST_F(ArmatureTest, AMissingMovementIsOverAtOnce) {
    const auto armature = make();
    armature->play("fly");
    // Start and end are both raised, so that whoever waits for the end of a movement goes on even
    // if the skeleton lacks it. The lack is logged once.
    armature->step(0.1);
    EXPECT_EQ(events, "start fly, end fly, ");
    EXPECT_EQ(log.faults.size(), 1u);
}

TEST_F(ArmatureTest, LoadingAsideAnswersOnceForEachCall) {
    const std::string path = write("walker", walker), missing = folder.path + "nobody.ExportJson";
    skeletons::loadAsync(missing, [&](bool loaded) { events += loaded ? "?" : "nobody "; });
    while (events.empty()) {
        // The file is looked for on another thread but the answer is handed over here, so the loop
        // has to keep advancing the director until it comes.
        director.advance(0.01);
        std::this_thread::yield();
    }
    skeletons::loadAsync(path, [&](bool loaded) { events += loaded ? "first " : "?"; });
    skeletons::loadAsync(path, [&](bool loaded) { events += loaded ? "second " : "?"; });
    // Neither call may answer from inside itself while the file is still to be read. Once it is
    // loaded, the third call below answers at once.
    EXPECT_EQ(events, "nobody ");
    while (events == "nobody ") {
        director.advance(0.01);
        std::this_thread::yield();
    }
    skeletons::loadAsync(path, [&](bool) { events += "at once"; });
    EXPECT_EQ(events, "nobody first second at once");
}

// Its pictures can only be freed on the thread that draws.
TEST_F(ArmatureTest, NoOtherThreadHoldsWhatIsUnloaded) {
    const std::string path = write("walker", walker);
    std::promise<void> end;
    const std::shared_future<void> ended = end.get_future();
    // These tasks wait for the promise and hold up the background work, so the load asked for next
    // is still pending when the same file is loaded directly.
    for (int thread = 0; thread < 8; ++thread) runInBackground([ended] { ended.wait(); });
    skeletons::loadAsync(path, [&](bool loaded) { events += loaded ? "loaded" : "?"; });
    EXPECT_TRUE(skeletons::load(path));
    // Held weakly, because a shared pointer in the test would itself keep the data alive.
    const std::weak_ptr<const SkeletonData> data = skeletons::find("walker");
    skeletons::unload(path);
    // If the pending request held the data too, it would outlive the unloading and might be freed
    // on the wrong thread.
    EXPECT_TRUE(data.expired());
    end.set_value();
    // One advance without a waiting loop has to bring the answer to the earlier request.
    director.advance(0.01);
    EXPECT_EQ(events, "loaded") << "once more, for whoever still waits";
}

// What the generators of content/ write, and what this reads, must be the same.
TEST_F(ArmatureTest, EverySkeletonOfTheGameCanBeRead) {
    int count = 0;
    for (const auto& entry :
         std::filesystem::recursive_directory_iterator(std::filesystem::absolute(RESOURCES "/bones"))) {
        if (entry.path().extension() != ".ExportJson") continue;
        const std::string folder = entry.path().parent_path().string() + "/";
        const auto data = SkeletonData::read(*files.read(entry.path().string()), folder);
        ASSERT_TRUE(data) << entry.path();
        // Reading the skeleton does not prove that its sheets exist, so each one is looked up as
        // well.
        for (const std::string& sheet : data->sheetFiles) EXPECT_TRUE(files.exists(sheet)) << sheet;
        ++count;
    }
    // Keeps the test from passing on a wrong or empty folder, where the loop would check nothing.
    EXPECT_GT(count, 150);
}
