#include "scene/Widgets.h"

#include <gtest/gtest.h>

#include "platform/Files.h"
#include "scene/Director.h"

namespace {

class WidgetsTest : public testing::Test {
protected:
    void SetUp() override {
        files.clearSearchPaths();
        files.appendSearchPath(RESOURCES "/");
        scene_ = std::make_shared<Scene>();
        director.replaceScene(scene_);
        director.advance(0);
    }
    void TearDown() override { director.replaceScene(std::make_shared<Scene>()); }

    static void tap(Vec2 from, Vec2 to) {
        director.touchBegan(0, from);
        director.touchMoved(0, to);
        director.touchEnded(0, to);
    }
    static void tap(Vec2 point) { tap(point, point); }

    Button* addButton(Vec2 place) {
        auto* button = scene_->add<Button>("");
        button->setContentSize({100, 60});
        button->setPosition(place);
        return button;
    }

    std::shared_ptr<Scene> scene_;
};

}  // namespace

TEST_F(WidgetsTest, ButtonFiresWhenReleasedOnIt) {
    Button* button = addButton({200, 200});
    int first = 0, taps = 0;
    button->onTap([&] { ++first; });
    button->onTap([&] { ++taps; });
    tap({200, 200});
    EXPECT_EQ(taps, 1);
    EXPECT_EQ(first, 0);
    tap({200, 200}, {400, 400});
    tap({400, 400}, {200, 200});
    EXPECT_EQ(taps, 1);
}

TEST_F(WidgetsTest, DisabledButtonBlocksAndHiddenOneLetsPass) {
    Button* below = addButton({200, 200});
    Button* above = addButton({200, 200});
    int belowTaps = 0, aboveTaps = 0;
    below->onTap([&] { ++belowTaps; });
    above->onTap([&] { ++aboveTaps; });
    above->setEnabled(false);
    tap({200, 200});
    EXPECT_EQ(belowTaps + aboveTaps, 0);
    above->setVisible(false);
    tap({200, 200});
    EXPECT_EQ(belowTaps, 1);
}

TEST_F(WidgetsTest, ButtonMayGoInItsOwnHandler) {
    Button* button = addButton({200, 200});
    bool finished = false;
    button->onTap([&finished, button] {
        button->remove();
        button->setEnabled(false);
        finished = true;
    });
    tap({200, 200});
    EXPECT_TRUE(finished);
    EXPECT_TRUE(scene_->children().empty());
}

TEST_F(WidgetsTest, EditBoxTakesTypingWhileFocused) {
    auto* box = scene_->add<EditBox>(Size{200, 40}, "");
    box->setPosition(300, 300);
    box->setMaxLength(4);
    std::string events;
    box->whenBegan = [&] { events += "began "; };
    box->whenEnded = [&] { events += "ended "; };
    box->whenReturned = [&] { events += "returned "; };
    box->whenChanged = [&](const std::string& text) { events += text + " "; };

    EXPECT_EQ(EditBox::focused(), nullptr);
    tap({300, 300});
    ASSERT_EQ(EditBox::focused(), box);
    box->typeText("英雄\n");
    box->typeText("abc");
    box->eraseBackwards();
    box->eraseBackwards();
    box->eraseBackwards();
    EXPECT_EQ(box->text(), "英");
    box->pressReturn();
    EXPECT_EQ(EditBox::focused(), nullptr);
    EXPECT_EQ(events, "began 英雄 英雄ab 英雄a 英雄 英 ended returned ");

    tap({300, 300});
    tap({600, 600});
    EXPECT_EQ(EditBox::focused(), nullptr);
    tap({300, 300});
    box->remove();
    EXPECT_EQ(EditBox::focused(), nullptr);
}

TEST_F(WidgetsTest, ChangedTextMayBeReplacedWhileTyping) {
    auto* box = scene_->add<EditBox>(Size{200, 40}, "");
    box->whenChanged = [&](const std::string& text) { box->setText(text.substr(0, 3)); };
    box->focus();
    box->typeText("abcdef");
    EXPECT_EQ(box->text(), "abc");
}
