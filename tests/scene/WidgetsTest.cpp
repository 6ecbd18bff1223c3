/*
 * Plays buttons, edit boxes and progress bars by touches, typing and passing frames, and compares
 * what their callbacks counted or wrote down. Several tests let a callback remove, disable or
 * change the very widget that called it, which the widgets must survive. The edit box tests focus
 * a box before typing, and follow the focus through the shared EditBox::focused().
 */
#include "scene/Widgets.h"

#include "StageTest.h"

namespace {

class WidgetsTest : public StageTest {
protected:
    // One finger goes from press to release in a single jump, with no frame in between.
    static void drag(Vec2 from, Vec2 to) {
        director.touchBegan(0, from);
        director.touchMoved(0, to);
        director.touchEnded(0, to);
    }

    // The place is the button's middle: with this size it reaches 50 to each side and 30 up and
    // down.
    Button* addButton(Vec2 place) {
        auto* button = scene->add<Button>("");
        button->setContentSize({100, 60});
        button->setPosition(place);
        return button;
    }
};

}  // namespace

TEST_F(WidgetsTest, ButtonFiresWhenReleasedOnIt) {
    Button* button = addButton({200, 200});
    int first = 0, taps = 0;
    button->onTap([&] { ++first; });
    // A button has one handler: the second replaces the first, which is never called.
    button->onTap([&] { ++taps; });
    tap({200, 200});
    EXPECT_EQ(taps, 1);
    EXPECT_EQ(first, 0);
    // A tap needs both press and release on the button; either one alone does not fire.
    drag({200, 200}, {400, 400});
    drag({400, 400}, {200, 200});
    EXPECT_EQ(taps, 1);
}

TEST_F(WidgetsTest, APressedButtonGivesWayButIsTouchedAsItRests) {
    Button* button = addButton({200, 200});
    int taps = 0;
    button->onTap([&] { ++taps; });
    // The button spans x 150 to 250. Squeezed to 0.965 it is drawn from 151.75 on, so a finger at
    // 151 is off the picture but must still count.
    const Vec2 edge{151, 200};
    director.touchBegan(0, edge);
    EXPECT_LT(button->squeeze(), 1) << "with the first picture";
    frames(10);
    EXPECT_NEAR(button->squeeze(), 0.965f, 1e-4);
    director.touchEnded(0, edge);
    EXPECT_EQ(taps, 1);
    frames(5);
    // On release it springs beyond its size before it rests at exactly 1.
    EXPECT_GT(button->squeeze(), 1);
    frames(10);
    EXPECT_EQ(button->squeeze(), 1);
    director.touchBegan(0, edge);
    // Disabling ends the press, so the button grows back although the finger never lifted.
    button->setEnabled(false);
    frames(15);
    EXPECT_EQ(button->squeeze(), 1);
}

TEST_F(WidgetsTest, DisabledButtonBlocksAndHiddenOneLetsPass) {
    Button* below = addButton({200, 200});
    Button* above = addButton({200, 200});
    int belowTaps = 0, aboveTaps = 0;
    below->onTap([&] { ++belowTaps; });
    above->onTap([&] { ++aboveTaps; });
    above->setEnabled(false);
    // `above` was added later and lies on top; disabled, it takes the tap and does nothing with
    // it.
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
        // The button is used after it left the scene, so it and the captured variables must last
        // until the handler returns.
        button->remove();
        button->setEnabled(false);
        finished = true;
    });
    tap({200, 200});
    EXPECT_TRUE(finished);
    EXPECT_TRUE(scene->children().empty());
}

TEST_F(WidgetsTest, EditBoxTakesTypingWhileFocused) {
    auto* box = scene->add<EditBox>(Size{200, 40}, "");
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
    // The line break is dropped, and the limit counts characters, not bytes: after two Chinese
    // ones only "ab" of "abc" fits. Erasing takes off a whole character too.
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
    // A touch elsewhere takes the focus away, and so does removing the box; otherwise the shared
    // focus would point to a box that is gone.
    tap({600, 600});
    EXPECT_EQ(EditBox::focused(), nullptr);
    tap({300, 300});
    box->remove();
    EXPECT_EQ(EditBox::focused(), nullptr);
}

TEST_F(WidgetsTest, ChangedTextMayBeReplacedWhileTyping) {
    auto* box = scene->add<EditBox>(Size{200, 40}, "");
    // The handler sets the text while typeText is still at work, and its "abc" must not be
    // overwritten by the typed "abcdef".
    box->whenChanged = [&](const std::string& text) { box->setText(text.substr(0, 3)); };
    box->focus();
    box->typeText("abcdef");
    EXPECT_EQ(box->text(), "abc");
}

TEST_F(WidgetsTest, AnUnfinishedWordIsShownAndStays) {
    auto* box = scene->add<EditBox>(Size{200, 40}, "");
    box->setMaxLength(6);
    box->focus();
    box->typeText("co ");
    box->composeText("vie");
    // Each composed word takes the place of the one before, and typed text replaces it for good.
    // "co việ" is six characters long, so the "n" of "viện" does not fit.
    box->composeText("việ");
    EXPECT_EQ(box->text(), "co việ");
    box->typeText("viện");
    EXPECT_EQ(box->text(), "co việ") << "no longer than the box allows";
    box->eraseBackwards();
    // An unfinished word may exceed the limit: "co vi" and five letters make ten characters.
    // Losing the focus finishes it and cuts the text to six; after that it is ordinary text, which
    // an empty composition leaves alone.
    box->composeText("nihao");
    EXPECT_EQ(box->text(), "co vinihao") << "it may become a single character";
    box->blur();
    EXPECT_EQ(box->text(), "co vin");
    box->focus();
    box->composeText("");
    EXPECT_EQ(box->text(), "co vin");
}

TEST_F(WidgetsTest, AWordThatIsCutWhileItIsWrittenComesOnce) {
    auto* box = scene->add<EditBox>(Size{200, 40}, "");
    box->whenChanged = [&](const std::string& text) { box->setText(text.substr(0, 4)); };
    box->focus();
    box->typeText("ab");
    box->composeText("cde");
    // The handler cut "abcde" to "abcd", so just "cd" of the unfinished word is left to replace.
    // That gives "abxyz", cut to "abxy"; taking off three characters would eat into "ab".
    box->composeText("xyz");
    EXPECT_EQ(box->text(), "abxy");
}

TEST_F(WidgetsTest, ABarRunsOverItsEndAndBack) {
    auto* bar = scene->add<ProgressBar>("");
    int arrivals = 0;
    const auto arrive = [&] { ++arrivals; };
    bar->setPercent(50);
    // From 50 over the end twice to 30 makes 180 percent. At 60 frames and one bar's length a
    // second it is back at 50 after 60 frames and arrives after 108.
    bar->moveOver(2, 30, 1, arrive);
    frames(60);
    EXPECT_NEAR(bar->percent(), 50, 2) << "one bar's length a second";
    frames(50);
    EXPECT_EQ(bar->percent(), 30);
    // Backwards over the start: 30 down to 0, then 100 down to 80, is 50 percent or 30 frames.
    // After 15 frames it has gone 25 and stands at 5.
    bar->moveOver(-1, 80, 1, arrive);
    frames(15);
    EXPECT_NEAR(bar->percent(), 5, 2);
    frames(30);
    EXPECT_EQ(bar->percent(), 80);
    bar->moveOver(0, 100, 1, arrive);
    frames(30);
    EXPECT_EQ(bar->percent(), 100);
    EXPECT_EQ(arrivals, 3);
}
