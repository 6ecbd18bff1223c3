/*
 * Checks how layouts described in JSON become nodes: where they stand, how they scale, what their
 * texts and timelines do, and what a broken file gives. A test hands its text to read(), which
 * writes it to a temporary folder and loads it by name, and then looks up nodes through the
 * layout's owner. Search paths, design size and text translation outlive a single test, so the
 * constructor sets the first two anew and the destructor puts back a translation that returns the
 * key itself.
 */
#include "scene/Layout.h"

#include "LogLines.h"
#include "StageTest.h"
#include "TemporaryFolder.h"
#include "platform/Files.h"
#include "scene/Widgets.h"

namespace {

class LayoutTest : public StageTest {
protected:
    LayoutTest() {
        files.clearSearchPaths();
        files.appendSearchPath(RESOURCES "/");
        files.appendSearchPath(folder_.path);
        director.setDesignSize({960, 640});
    }
    ~LayoutTest() override {
        setLayoutTranslation([](std::string_view key) { return std::string(key); });
    }

    // Each call overwrites the same Test.ccbi, which readLayout finds by its bare name through the
    // search path on folder_.
    Layout read(std::string_view source, float scale = 1) {
        writeFile(folder_.path + "Test.ccbi", source);
        return readLayout("Test", scale);
    }

    TemporaryFolder folder_;
    LogLines log_;
};

// The name has to be in the layout, because the node is used without a check for null.
Rect boxOf(const Layout& layout, std::string_view name) { return layout.owner.node(name)->worldBox(); }

void expectBox(const Rect& box, const Rect& expected) {
    EXPECT_NEAR(box.x, expected.x, 0.01f);
    EXPECT_NEAR(box.y, expected.y, 0.01f);
    EXPECT_NEAR(box.width, expected.width, 0.01f);
    EXPECT_NEAR(box.height, expected.height, 0.01f);
}

// Without "at" a node is centred. Numbers place its middle, while the name of an edge lines up the
// same edge of node and parent: in a width of 960, "right-20" ends a box at 940, so one 100 wide
// begins at 840.
constexpr std::string_view places = R"({"children": [
    {"name": "middle", "size": [100, 50]},
    {"name": "corner", "size": [100, 50], "at": ["right-20", "top-10"]},
    {"name": "point", "size": [100, 50], "at": [200, 100]},
    {"name": "wide", "size": ["fill-40", 30], "at": ["center", "bottom+5"]},
    {"name": "holder", "size": [400, 200], "children": [{"name": "inner", "size": [40, 40], "at": ["left", "top"]}]}]})";

}  // namespace

TEST_F(LayoutTest, NodesStandByTheEdgesOfTheirParents) {
    const Layout layout = read(places);
    expectBox(boxOf(layout, "middle"), {430, 295, 100, 50});
    expectBox(boxOf(layout, "corner"), {840, 580, 100, 50});
    expectBox(boxOf(layout, "point"), {150, 75, 100, 50});
    expectBox(boxOf(layout, "wide"), {20, 5, 920, 30});
    // The holder is centred at 280, 220 and its top is at 420, so a box 40 high at that top begins
    // at 380.
    expectBox(boxOf(layout, "inner"), {280, 380, 40, 40});
}

TEST_F(LayoutTest, ScaleMovesPlacesAndLeavesContentSizes) {
    director.setDesignSize({2048, 1536});
    const Layout layout = read(places, 2);
    // The scale doubles sizes and distances from edges, but the edges stay those of the unscaled
    // design size.
    expectBox(boxOf(layout, "corner"), {2048 - 40 - 200, 1536 - 20 - 100, 200, 100});
    expectBox(boxOf(layout, "wide"), {40, 10, 2048 - 80, 60});
    expectBox(boxOf(layout, "inner"), {624, 888, 80, 80});
    EXPECT_EQ(layout.owner.node("corner")->contentSize(), (Size{100, 50}));
    // What screens pop in and out ends at the scale 1.
    EXPECT_EQ(layout.owner.node("holder")->scaleX(), 1);
}

TEST_F(LayoutTest, TextsAreTranslatedAndGrowFromTheirSide) {
    setLayoutTranslation(
        [](std::string_view key) { return key == "public.ok" ? std::string("Confirm") : std::string(key); });
    const Layout layout = read(R"({"children": [
        {"text": "public.ok", "name": "right", "align": "right", "at": ["right-10", "middle"]},
        {"text": "0/5", "name": "plain"}]})");
    Label* right = layout.owner.get<Label>("right");
    ASSERT_NE(right, nullptr);
    EXPECT_EQ(right->text(), "Confirm");
    EXPECT_EQ(layout.owner.get<Label>("plain")->text(), "0/5");
    right->setText("A much longer text");
    // The right edge was placed at 960 - 10, and the longer text may grow only to the left of it.
    EXPECT_NEAR(right->worldBox().right(), 950, 0.01f);
    // Asking for a node under the wrong type gives null, not a cast.
    EXPECT_EQ(layout.owner.get<Button>("right"), nullptr);
}

TEST_F(LayoutTest, EveryLoadGivesNodesOfItsOwn) {
    const Layout first = read(places), second = read(places);
    EXPECT_NE(first.owner.node("inner"), second.owner.node("inner"));
    EXPECT_EQ(first.owner.node("nowhere"), nullptr);
}

TEST_F(LayoutTest, MissingAndDamagedFilesGiveAnEmptyRoot) {
    for (const Layout& layout : {readLayout("NoSuchLayout.ccbi"), read("{\"children\": [")}) {
        ASSERT_NE(layout.root, nullptr);
        EXPECT_TRUE(layout.root->children().empty());
        EXPECT_FALSE(layout.owner.has("contentLayer"));
        EXPECT_THROW(layout.owner.node("contentLayer"), std::exception);
    }
    EXPECT_EQ(log_.faults.size(), 2u);
}

TEST_F(LayoutTest, TimelinesMoveNodesRelativeToTheirPlace) {
    Layout layout = read(R"({
        "timelines": {
            "open": {"tracks": {"star": [{"at": 0.5, "move": [100, 0]}, {"at": 1, "scale": 2, "call": "landed"}]}},
            "fade": {"autoplay": true, "tracks": {"other": [{"at": 1, "opacity": 0}]}}},
        "children": [{"name": "star", "size": [10, 10], "at": [50, 50]}, {"name": "other", "size": [10, 10]}]})");
    scene->addChild(layout.root);
    int landed = 0, done = 0;
    layout.timelines->on("landed", [&] { ++landed; });
    layout.timelines->play("open", [&] { ++done; });
    // The move ends at 0.5 and adds 100 to the starting 50; the key at 1, with its call, is still
    // ahead.
    director.advance(0.75);
    EXPECT_FLOAT_EQ(layout.owner.node("star")->position().x, 150);
    EXPECT_EQ(landed, 0);
    director.advance(0.5);
    EXPECT_FLOAT_EQ(layout.owner.node("star")->scaleX(), 2);
    // Only "open" was played by hand; "fade" started through its autoplay.
    EXPECT_EQ(layout.owner.node("other")->opacity(), 0);
    EXPECT_EQ(landed, 1);
    EXPECT_EQ(done, 1);
}
