/*
 * Builds a scene for trials. Its main trial holds the attack timings of the running client against
 * a stored older set and traces both side by side. Both comparisons go through compareAll, which
 * pairs the movements and leaves the layout of the lines to a callback. The other trials hang
 * nodes into the scene and share testArmature_: createArmature sets it, the frame handler steps it
 * and a click gives it a new movement. Until it is set, handler and click leave it alone.
 */
#include "app/developer/TestScene/TestScene.h"

#include <algorithm>
#include <set>

#include "app/battle/AnimTimings.h"
#include "app/util/Common.h"
#include "app/util/RandomManager.h"
#include "core/Json.h"
#include "core/Utf8.h"
#include "platform/Files.h"

namespace developer {

namespace {

// {skeleton: {movement: {`Duration`, `events` [times]}}}
Value currentTimings() {
    Value timings = Value::table();
    for (const ed::SkeletonTimings& skeleton : ed::animTimings) {
        Value actions = Value::table();
        for (const ed::ActionTiming& action : skeleton.actions) {
            Value events = Value::list();
            for (const ed::AttackFrame& event : action.events) events.append(event.Time);
            actions.set(action.Action, Value::table({{"Duration", action.Duration}, {"events", events}}));
        }
        timings.set(skeleton.skeleton, actions);
    }
    return timings;
}

// Whatever the file holds stays the yardstick, as it is written only when reading gives nothing.
// In that first run the current timings are returned as the older ones, so every pair comes out
// equal.
Value olderTimings() {
    const std::string file = files.writableDirectory() + "timings.json";
    const Value older = readJsonFile(file);
    if (!older.empty()) return older;
    writeFile(file, toJson(currentTimings()));
    return currentTimings();
}

// Blanks up to a width of nine, counted in characters because a Chinese one takes several bytes:
// "空" gets 8. The test comes before the subtraction since an unsigned 9 - 12 would wrap to a huge
// length.
std::string fill(const std::string& value) {
    const std::size_t length = countCharacters(value);
    return std::string(length < 9 ? 9 - length : 0, ' ');
}

// The texts themselves are compared, and a line that differs ends with a mark to search the log
// for.
void logPair(const std::string& now, const std::string& before) {
    const std::string line = formatText("%s%s\t - \t %s%s", now, fill(now), before, fill(before));
    trace(now == before ? line : line + " \t改");
}

// `compare` gets a movement as it is and as it was, which may be absent.
void compareAll(void (*compare)(const Value& now, const Value& before)) {
    // The current skeletons lead the walk, so one that stands only in the older set is not traced.
    const Value older = olderTimings();
    auto skeletons = currentTimings().entries();
    std::ranges::sort(skeletons, {}, [](const auto& one) { return one.first; });
    for (const auto& [name, actions] : skeletons) {
        trace("----------------hero-------->", name);
        // Without this, each movement of a new skeleton would be reported as new by itself.
        if (!older.has(name)) {
            trace(formatText("新加英雄 -->%s", name));
            continue;
        }
        for (const auto& [action, timing] : actions.entries()) {
            trace(formatText("---------%s---------", action));
            compare(timing, older[name][action]);
        }
    }
    trace(formatText("总共英雄个数:%d", skeletons.size()));
}

}  // namespace

// The comparison of durations runs with every construction, before any operation the caller adds.
TestScene::TestScene() : layer_(add<Node>()) {
    addColor(*layer_, {0, 255, 0, 120}, director.designSize());
    Sprite* ground = layer_->add<Sprite>("bg.jpg");
    ground->setScale(2);
    ground->setPosition(director.center());
    registerTouchLayerEvent(layer_);
    everyFrame([this](double seconds) { updateHandler(seconds); });
    compareAtkDuration();
}

void TestScene::updateHandler(double seconds) {
    if (testArmature_ && !paused_) testArmature_->step(seconds);
}

void TestScene::compareAtkDuration() {
    // Without captures, as compareAll takes a plain function pointer.
    compareAll([](const Value& now, const Value& before) {
        const std::string duration = now["Duration"].text();
        if (before) return logPair(duration, before["Duration"].text());
        trace(formatText("新加--> %s%s\t - \t %s%s \t%s", duration, fill(duration), "空", std::string(9, ' '), "改"));
    });
}

void TestScene::compareAtkFrame() {
    compareAll([](const Value& now, const Value& before) {
        const Value events = now["events"], older = before["events"];
        const auto timeOf = [](const Value& list, std::size_t place) { return list.at(place).text("空"); };
        // Strikes are paired by their place and the longer list sets the count: 2 now against 3
        // before give three lines, the last with "空" on the left.
        for (std::size_t i = 0; i < std::max(events.size(), older.size()); ++i)
            logPair(timeOf(events, i), timeOf(older, i));
    });
}

void TestScene::addTouchLayer() { registerTouchLayerEvent(add<Node>(), true); }

void TestScene::createHead() {
    Sprite mask("main_head_mask.png"), portrait("icon/hero/hero_3201.jpg");
    const Size size = mask.contentSize();
    // The mask has to be drawn first, for the portrait's blend works on what already lies in the
    // snapshot.
    mask.setBlend(Blend::Replace);
    portrait.setBlend(Blend::InsideOfBelow);
    Snapshot head(static_cast<int>(size.width), static_cast<int>(size.height));
    for (Sprite* part : {&mask, &portrait}) {
        part->setPosition(part->contentSize().width / 2, part->contentSize().height / 2);
        head.draw(*part);
    }
    addChild(head.sprite())->setPosition(600, 500);
}

void TestScene::createArmature() {
    skeletons::load(files.writableDirectory() + "bones/temp/KOTL/KOTL.ExportJson");
    trace("percent:");
    testArmature_ = layer_->add<Armature>("KOTL");
    // Time comes from updateHandler instead.
    testArmature_->setSelfAdvancing(false);
    testArmature_->play("Idle");
    testArmature_->setPosition(300, 200);
    testArmature_->setSkin("mega");
}

void TestScene::addTouchSprite() {
    Sprite* tick = layer_->add<Sprite>("tick_button.png");
    tick->setScale(0.5f);
    tick->setPosition(200, 150);
    struct Click {
        double last = -1;
        std::optional<Vec2> start;
    };
    // Shared, because both callbacks need the same state and it must outlive this method.
    const auto click = std::make_shared<Click>();
    TouchListener listener;
    listener.began = [click, tick](Vec2 point) {
        click->start.reset();
        // Half a second must have passed since the last click that counted: after one at 10.0 a
        // press at 10.3 leaves no start, one at 10.5 does. The -1 lets a press at time 0 through.
        if (director.now() - click->last >= 0.5 && checkCollision(tick, point)) click->start = point;
        return true;
    };
    listener.ended = [this, click, tick](Vec2 point) {
        // Taking the start away makes one press good for one click at most.
        const std::optional<Vec2> start = std::exchange(click->start, {});
        if (!start || !checkCollision(tick, point) || !checkMoveOffset(*start, point, tick->contentSize().width))
            return;
        click->last = director.now();
        trace("clicked");
        if (!testArmature_) return;
        constexpr const char* movements[] = {"Idle", "atk", "ult", "atk2", "atk3"};
        testArmature_->play(movements[randomBetween(0, 4)]);
        testArmature_->setShader({});
    };
    tick->setListener(std::move(listener));
}

}  // namespace developer
