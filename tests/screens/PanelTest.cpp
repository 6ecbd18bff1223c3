// What every screen stands on: a layout with its names, and lists of such rows.

#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/ui/Window.h"
#include "platform/Files.h"
#include "tests/screens/Driver.h"

namespace {

// Checks panels, windows, cell lists and masked portraits on an otherwise empty stage. The fixture
// writes two small layouts into the driver's own folder, and the tests build from them by name and
// then act through touches, notifications and changes of scene. The sizes and places asserted are
// those written in these layouts, so both have to be changed together.
constexpr Notification<int> changed{"PanelTest changed"};

class PanelTest : public testing::Test {
protected:
    PanelTest() {
        play.clearStage();
        // The layouts are written into the driver's folder, and panels find them by name only once
        // that folder is on the search path.
        files.appendSearchPath(play.folder.path);
        // The list is 400 wide and a row 180, so two rows fit side by side. The scale of 0.5 and
        // the place of the icon are what a node put there has to take over.
        write("List", R"({"children": [{"name": "contentLayer", "size": [400, 300], "children": [
                          {"name": "tableViewRect", "size": [400, 300]}]}]})");
        write("Row", R"({"size": [180, 50], "children": [
                         {"veil": "#804020", "size": "fill", "name": "ground"},
                         {"name": "icon", "size": [10, 10], "at": [30, 25], "scale": 0.5, "z": 2},
                         {"text": "", "name": "label", "at": [90, 25]}]})");
    }

    void write(const std::string& layout, std::string_view source) const {
        writeFile(play.folder.path + layout + ".ccbi", source);
    }

    // Every test gets a fixture of its own, and with it a new driver and newly written layouts.
    Driver play;
};

}  // namespace

TEST_F(PanelTest, WhatIsPutReplacesWhatWasPutThereBefore) {
    Panel* row = director.runningScene()->add<Panel>("Row");
    row->put("icon", std::make_shared<Node>())->setScale(3);
    const auto second = row->put("icon", std::make_shared<Node>());
    // The place and the scale come from the layout's icon and not from the node that was there
    // before, whose scale was 3.
    EXPECT_EQ(second->position(), (Vec2{30, 25}));
    EXPECT_EQ(second->scaleX(), 0.5f);
    // The ground, the icon, the label and the second node; the first node has been taken out.
    EXPECT_EQ(second->parent()->children().size(), 4u);
    row->setShown("icon", false);
    EXPECT_FALSE(second->isVisible() || row->owner.node("icon")->isVisible());
    // After release() the panel no longer looks after the node. Neither the next put() nor clear()
    // may remove it, so four children remain at the end: three from the layout and this one.
    EXPECT_EQ(row->release("icon"), second);
    EXPECT_TRUE(row->owner.node("icon")->isVisible()) << "the place is seen below it";
    row->put("icon", std::make_shared<Node>());
    EXPECT_FALSE(second->isRemoved()) << "it may fly away";
    row->clear("icon");
    EXPECT_EQ(row->owner.node("label")->parent()->children().size(), 4u);
    EXPECT_TRUE(row->owner.node("icon")->isVisible());
    // Names that the layout lacks are passed over without harm, so a screen can work with layouts
    // that leave something out.
    row->put("nowhere", std::make_shared<Node>());
    row->setText("nothing", "");
}

TEST_F(PanelTest, WhatBuysIsDeafForAWhileAlsoWhenItIsNoButton) {
    int bought = 0;
    Panel* row = director.runningScene()->add<Panel>("Row");
    // The last argument is the pause in seconds. Three quick taps count once, and a tap one second
    // later counts again.
    row->onTap(
        "ground", [&] { ++bought; }, 1);
    for (int i = 0; i < 3; ++i) play.tap("ground");
    EXPECT_EQ(bought, 1);
    play.seconds(1);
    play.tap("ground");
    EXPECT_EQ(bought, 2);
}

TEST_F(PanelTest, FollowsItsModelAlsoBehindAFight) {
    Panel* page = director.runningScene()->add<Panel>("Row");
    int value = 1, shown = 0;
    page->follow([&] { shown = value; }, changed);
    // The assignment is made before the notification is posted, so the follower already reads the
    // new value.
    notifications.post(changed, value = 2);
    EXPECT_EQ(shown, 2);
    director.pushScene(std::make_shared<Scene>());
    play.frames(1);
    // While another scene covers the page its follower is not called. The change is made up for
    // when the page returns, which is why shown jumps from 2 to 3 after the pop.
    notifications.post(changed, value = 3);
    EXPECT_EQ(shown, 2);
    director.popScene();
    play.frames(1);
    EXPECT_EQ(shown, 3);
}

TEST_F(PanelTest, RowsStandSideBySideAndAreDeadOnceTheWindowCloses) {
    Window* window = openWindow<Window>("List");
    std::vector<int> tapped;
    showCells(
        window->owner.node("tableViewRect"), "Row", [] { return 3; },
        [&](int index, Panel& cell) {
            cell.setName("row" + std::to_string(index));
            // The index and the window are captured by value, as the tap comes long after this
            // builder has returned; only the list of taps outlives it.
            cell.onTap([&tapped, index, window] {
                tapped.push_back(index);
                window->close();
            });
        });
    play.seconds(0.5);
    const auto middle = [&](const char* row) {
        const Rect box = play.find(row)->worldBox();
        return Vec2{box.x + box.width / 2, box.y + box.height / 2};
    };
    EXPECT_EQ(middle("row0").y, middle("row1").y);
    EXPECT_EQ(middle("row1").x - middle("row0").x, 200);
    // The third row begins a new line below the first.
    EXPECT_EQ(middle("row0").x, middle("row2").x);
    // Two fingers at once.
    director.touchBegan(0, middle("row0"));
    // Both fingers are down before either is lifted. The first release closes the window, so the
    // second must no longer reach its row.
    director.touchBegan(1, middle("row2"));
    director.touchEnded(0, middle("row0"));
    director.touchEnded(1, middle("row2"));
    EXPECT_EQ(tapped, std::vector{0});
}

TEST_F(PanelTest, PortraitsBecomeAsFineAsTheWindow) {
    const std::string mask = "main_head_mask.png", hero = "icon/hero/hero_1001.jpg";
    const auto make = [&] { return newMaskedSprite(mask, hero); };
    const auto pixelsOf = [](Sprite& portrait) {
        portrait.setAnchor({0, 0});
        Snapshot seen(static_cast<int>(portrait.contentSize().width), static_cast<int>(portrait.contentSize().height),
                      2);
        seen.draw(portrait);
        return seen.pixels();
    };
    // Made once and kept through both changes of size, so that a sprite already in use is compared
    // with a newly made one.
    const auto portrait = make();
    const auto coarse = pixelsOf(*portrait);
    // First a window large enough for finer pictures, then one where the portrait has to look as
    // coarse as at the start.
    for (const auto& [width, height, isFine] : {std::tuple(1920, 1300, true), {960, 650, false}}) {
        director.setFrameSize(width, height);
        fitTexturesToWindow();
        while (Texture::isComing(mask) || Texture::isComing(hero)) play.frames(1);
        const auto seen = pixelsOf(*portrait);
        EXPECT_TRUE(seen == pixelsOf(*make())) << width;
        EXPECT_EQ(seen != coarse, isFine) << width;
    }
}
