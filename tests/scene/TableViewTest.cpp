/*
 * Scrolls, taps and reloads a list of rows and checks which rows are built, where the list stands
 * and who gets the touch. The fixture's source reads count_ and fill_ at the time of the call, so
 * a test changes them and reloads. With rows of 100 in a view of 300, the start of the list is at
 * offset 300 - 100 * count, which is -99700 for 1000 rows, and offset 0 shows its end. Touches go
 * through the director, so buttons and windows compete with the list as they do on a stage.
 */
#include "scene/TableView.h"

#include <set>

#include "StageTest.h"

namespace {

// A list 100 wide and 300 high at the lower left corner, rows 100 high.
class TableViewTest : public StageTest {
protected:
    void SetUp() override {
        TableView::Source source;
        source.count = [this] { return count_; };
        source.sizeOf = [](int) { return Size{100, 100}; };
        source.fill = [this](int index, Node& row) {
            built_.insert(index);
            if (fill_) fill_(row);
        };
        source.tapped = [this](int index) { tapped_ = index; };
        table_ = scene->add<TableView>(Size{100, 300}, source);
        table_->reload();
    }

    // Moves in five steps with a frame after each, so the list can measure a speed. Raising the
    // finger adds to the offset.
    void drag(float from, float to) {
        director.touchBegan(0, {50, from});
        for (int i = 1; i <= 5; ++i) {
            director.touchMoved(0, {50, from + (to - from) * i / 5});
            director.advance(1.0 / 60);
        }
        director.touchEnded(0, {50, to});
    }
    // Ten seconds, enough for a glide or a bounce to end.
    void settle() { frames(600); }

    // One in each row.
    TouchListener addButtons() {
        // The button takes a touch at any point. As it swallows the touch, only one of the rows'
        // buttons hears it.
        const TouchListener button{.began = [](Vec2) { return true; },
                                   .ended = [this](Vec2) { heard += "tapped "; },
                                   .cancelled = [this](Vec2) { heard += "left "; },
                                   .swallows = true};
        fill_ = [button](Node& row) { row.add<Node>()->setListener(button); };
        table_->reload();
        return button;
    }

    TableView* table_ = nullptr;
    int count_ = 1000, tapped_ = -1;
    std::set<int> built_;
    std::function<void(Node& row)> fill_;
};

}  // namespace

TEST_F(TableViewTest, BuildsOnlyWhatIsSeen) {
    EXPECT_EQ(built_, (std::set{0, 1, 2}));
    EXPECT_EQ(table_->offset(), -99700);
    table_->setOffset(0);
    EXPECT_EQ(built_, (std::set{0, 1, 2, 997, 998, 999}));
    EXPECT_EQ(table_->row(0), nullptr);
    ASSERT_NE(table_->row(999), nullptr);
    EXPECT_EQ(table_->row(999)->worldBox().y, 0);
}

TEST_F(TableViewTest, ShortListStandsAtItsTop) {
    count_ = 2;
    table_->reload();
    // Two rows leave 100 of the view empty, and the gap belongs below them: 300 - 200.
    EXPECT_EQ(table_->offset(), 100);
    EXPECT_EQ(table_->row(0)->worldBox().y, 200);
    drag(250, 100);
    settle();
    EXPECT_EQ(table_->offset(), 100);
}

TEST_F(TableViewTest, ReloadKeepsOrResetsThePlace) {
    table_->setOffset(-5000);
    table_->reloadInPlace();
    EXPECT_EQ(table_->offset(), -5000);
    count_ = 10;
    table_->reloadInPlace();
    EXPECT_EQ(table_->offset(), 0) << "the rows that were seen are gone";
    table_->setOffset(-500);
    count_ = 9;
    table_->reloadInPlace();
    // At -500 of 10 rows the view begins 200 below the start, at the third row. With 9 rows the
    // same place is 300 - 900 + 200.
    EXPECT_EQ(table_->offset(), -400) << "the third row stays at the top";
    count_ = 11;
    // The argument says that two rows came in front, so the row at the top is now the fifth.
    table_->reloadInPlace(2);
    EXPECT_EQ(table_->offset(), -400) << "and so it does as the fifth";
    count_ = 0;
    table_->reloadInPlace();
    count_ = 10;
    table_->reloadInPlace();
    EXPECT_EQ(table_->offset(), -700) << "what was empty shows its start";
    table_->setOffset(0);
    table_->reload();
    EXPECT_EQ(table_->offset(), -700);
    count_ = 0;
    table_->reload();
    EXPECT_EQ(table_->row(0), nullptr);
}

TEST_F(TableViewTest, DragScrollsAndGlidesWithinTheList) {
    drag(50, 250);
    // The list follows the finger by 200 and, once let go, glides on by more than 100.
    EXPECT_NEAR(table_->offset(), -99500, 1);
    settle();
    EXPECT_GT(table_->offset(), -99400);
    EXPECT_EQ(tapped_, -1);
    table_->setOffset(-99700);
    drag(250, 50);
    // Pulled past its start, the list gives way and then comes back.
    EXPECT_LT(table_->offset(), -99700);
    settle();
    EXPECT_EQ(table_->offset(), -99700);
}

TEST_F(TableViewTest, TapNamesTheRowUnderTheFinger) {
    // Row 1 covers 100 to 200, and a slip of 5 is still a tap.
    drag(150, 155);
    EXPECT_EQ(tapped_, 1);
    tapped_ = -1;
    director.touchBegan(0, {50, 150});
    director.touchEnded(0, {150, 150});
    EXPECT_EQ(tapped_, -1) << "the finger has left the list";
    table_->setScrollable(false);
    drag(150, 150);
    EXPECT_EQ(tapped_, -1);
}

TEST_F(TableViewTest, ScrollsUnderAFingerThatBeganOnAButton) {
    const TouchListener button = addButtons();
    drag(150, 155);
    EXPECT_EQ(heard, "tapped ");
    EXPECT_EQ(tapped_, -1) << "the row behind the button";
    table_->reload();
    drag(150, 190);
    // A move of 40 is a scroll, so the button is told that it lost the touch.
    EXPECT_GT(table_->offset(), -99700);
    EXPECT_EQ(heard, "tapped left ");

    table_->reload();
    // Added to the scene after the list, this node gets the touch first and swallows it.
    scene->add<Node>()->setListener(button);
    drag(150, 190);
    EXPECT_EQ(table_->offset(), -99700) << "below a window";
}

TEST_F(TableViewTest, LeavesAButtonWhatMayBeATap) {
    addButtons();
    drag(150, 165);
    EXPECT_EQ(heard, "tapped ");
    count_ = 2;
    table_->reload();
    // A move of 30 stays a tap here, as a list shorter than its view can't scroll.
    drag(250, 280);
    EXPECT_EQ(heard, "tapped tapped ") << "there is nothing to scroll to";
}

TEST_F(TableViewTest, TakesNoTapFromAThumbThatSlips) {
    addButtons();
    for (int i = 0; i < 3; ++i) {
        drag(150, 165);
        // If a slip of 15 set the list gliding, the next touch would only stop it and the tap
        // would be lost.
        frames(3);
    }
    EXPECT_EQ(heard, "tapped tapped tapped ");
}

TEST_F(TableViewTest, AFingerMayThrowItBackToWhereItBegan) {
    table_->setOffset(-50000);
    director.touchBegan(0, {50, 150});
    for (int i = 1; i <= 10; ++i) {
        // The finger climbs from 150 to 250 and returns, 20 a frame. The way adds up to nothing,
        // but the speed at the end must still throw the list.
        director.touchMoved(0, {50, 150.0f + 20 * (i < 5 ? i : 10 - i)});
        frames(1);
    }
    director.touchEnded(0, {50, 150});
    settle();
    EXPECT_LT(table_->offset(), -50100);
}

TEST_F(TableViewTest, AFingerThatStopsItTapsNothing) {
    addButtons();
    drag(50, 250);
    frames(3);
    const float stopped = table_->offset();
    drag(150, 150);
    settle();
    EXPECT_EQ(table_->offset(), stopped);
    // The only "left " is from the throw; the touch that stopped the list gave the button nothing.
    EXPECT_EQ(heard, "left ");
    drag(150, 150);
    EXPECT_EQ(heard, "left tapped ");
}

TEST_F(TableViewTest, FollowsTheFingerThatCameLast) {
    director.touchBegan(0, {50, 250});
    director.touchBegan(1, {50, 50});
    director.touchMoved(0, {50, 251});
    EXPECT_EQ(table_->offset(), -99700);
    director.touchMoved(1, {50, 80});
    director.touchEnded(0, {50, 251});
    director.touchMoved(1, {50, 90});
    // Only the second finger counts: 50 to 90 is 40, also after the first one is lifted.
    EXPECT_EQ(table_->offset(), -99660);
    director.touchEnded(1, {50, 90});
}

TEST_F(TableViewTest, RowMayReloadTheListFromItsOwnTouch) {
    Node* row = table_->row(1);
    TouchListener listener;
    listener.began = [](Vec2) { return true; };
    // Reloading replaces the row whose listener is running, so that row's pointer must not be used
    // afterwards.
    listener.ended = [this](Vec2) { table_->reload(); };
    row->setListener(listener);
    drag(150, 150);
    EXPECT_NE(table_->row(1), nullptr);
}

TEST_F(TableViewTest, OffsetMovesInTime) {
    table_->setOffset(-99500, 0.2);
    director.advance(0.1);
    EXPECT_NEAR(table_->offset(), -99600, 1);
    director.advance(0.2);
    // The time runs past the 0.2 seconds, and the list must stop exactly at its goal.
    EXPECT_EQ(table_->offset(), -99500);
}
