// The common dialogs, as players meet them. With GALLERY=folder a picture of each is saved there, in all
// languages.

#include <cstdlib>

#include "app/data/PlayerData.h"
#include "app/ui/BattleTalkDialog.h"
#include "app/ui/DespLayer.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GetItemLayer.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/LoadingLayer.h"
#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"
#include "core/Json.h"
#include "platform/Audio.h"
#include "tests/screens/TownTest.h"

namespace {

// The name becomes part of the picture's file name. A plain function pointer is enough, because
// the lambdas below capture nothing.
struct Dialog {
    const char* name;
    void (*open)();
};

// The texts are looked up when a dialog opens, not when this table is built, so each picture gets
// the language of the edition running then.
const Dialog dialogs[] = {
    {"confirm", [] { co::newConfirmDialog(LocalizedString("addDiamond.useCharge"), [] {}); }},
    {"tip", [] { newTipDialog(LocalizedString("relogin_tip"), [] {}); }},
    {"toast", [] { co::createTextBox(LocalizedString("public.funcNotOpen")); }},
    {"cost", [] { openWindow<CostTipDialog>(LocalizedString("addGold.useTip"), 120, "diamond", [] {}); }},
    {"ticket",
     [] {
         // The answers stay empty, as this window is only drawn and never tapped.
         openWindow<CostTicketDialog>(LocalizedString("addGold.useTip"), 120, "item_stuff_012",
                                      CostTicketDialog::Answers{});
     }},
    {"reward",
     [] {
         openWindow<GetItemLayer>("", AwardList{{"gold", 12000}, {"diamond", 50}, {"equip_1001", 1}});
     }},
    {"rewards",
     [] {
         // Seven kinds of reward at once, to show how the window lays out more than the three
         // above.
         openWindow<GetItemLayer>("", AwardList{{"gold", 12000},
                                                {"diamond", 50},
                                                {"strength", 60},
                                                {"expAll", 5},
                                                {"goldPVP", 10},
                                                {"soul_1001", 3},
                                                {"stuff_012", 7}});
     }},
    {"bubble",
     [] {
         ShowDespLayer* bubble = openWindow<ShowDespLayer>(LocalizedString("main.goldAddFuncTip", 12));
         bubble->setPosition(300, 300);
     }},
    {"guide",
     [] {
         GuideHelper::guideAtPos({700, 200}, LocalizedString("guide.handbook"), [] {}, {.swallowTouches = true});
     }},
    {"handbook", [] { openWindow<GuideHandbookLayer>(std::function<void()>()); }},
    {"talk",
     [] {
         openWindow<BattleDialog>(std::vector<TalkLine>{{"hero_1001", false, LocalizedString("guide.handbook")}},
                                  [] {});
     }},
};

}  // namespace

TEST(Dialogs, Gallery) {
    const char* gallery = std::getenv("GALLERY");
    if (!gallery) GTEST_SKIP() << "GALLERY names no folder";
    // Four editions with 11 dialogs each make 44 pictures.
    for (const char* edition : {"IOS_ORVEL_XM_EN", "IOS_ORVEL_XM_ZH", "IOS_ORVEL_TW_TC", "IOS_ORVEL_VN_VN"}) {
        // The language is fixed when a driver is built, so each edition needs its own.
        Driver play({.edition = edition});
        for (const Dialog& dialog : dialogs) {
            play.clearStage();
            dialog.open();
            // Gives the dialog time to finish popping in before the picture is taken.
            play.seconds(0.5);
            EXPECT_TRUE(play.savePicture(std::string(gallery) + "/" + dialog.name + "-" + edition + ".png"));
        }
    }
}

TEST(Dialogs, ADoubleTapAnswersOnce) {
    Driver play;
    play.clearStage();
    int bought = 0;
    co::newConfirmDialog("buy?", [&] { ++bought; });
    play.seconds(0.3);
    // The taps after the first find a window that is closing or already gone, and neither may run
    // the callback again.
    for (int i = 0; i < 3; ++i) play.tap("confirmItem");
    EXPECT_TRUE(play.waitUntilGone("confirmItem"));
    EXPECT_EQ(bought, 1);
}

TEST(Dialogs, AreHeard) {
    TownDriver play({}, {.profile = parseJson(R"({"diamond": 50})")});
    // Another sound is played first as a marker. If it is still the last one after the tap, the
    // tap was silent.
    const auto heardAfterTap = [&play](const char* button, double rest) {
        play.seconds(rest);
        playEffect(AudioFileTable::lose);
        play.tap(button);
        return std::string(audio::lastEffect());
    };
    // Seconds to rest before the tap: long enough for a new window to accept it, or none, to catch
    // the window while it closes.
    constexpr double poppedIn = 0.3, atOnce = 0;
    // Ada owns 50 diamonds. A price of 50 can just be paid and sounds like coins, 51 is one too
    // many and gives the alert, and 0 costs nothing and is a plain click.
    const std::pair<int, const char*> offers[] = {{50, AudioFileTable::common_coin_change},
                                                  {51, AudioFileTable::common_alert},
                                                  {0, AudioFileTable::common_click_feedback}};
    for (const auto& [price, sound] : offers) {
        openWindow<CostTipDialog>(
            "buy?", price, "diamond", [] {}, [] { co::showTipText("too dear"); });
        EXPECT_EQ(heardAfterTap("confirmItem", poppedIn), sound) << price;
        EXPECT_EQ(heardAfterTap("confirmItem", atOnce), AudioFileTable::lose) << "a closing window is silent";
        EXPECT_TRUE(play.waitUntilGone("confirmItem"));
    }
    co::createTextBox("anywhere");
    // The portrait belongs to the town underneath. The box takes a tap at any place as its own and
    // closes.
    EXPECT_EQ(heardAfterTap("portrait", poppedIn), AudioFileTable::common_click_feedback);
    EXPECT_FALSE(play.reads("anywhere"));
}

TEST(Dialogs, ABoxWithoutACallbackCanBeClosed) {
    Driver play;
    play.clearStage();
    // Without a callback the button must still close the window, and must not call the empty
    // function.
    openWindow<ConfirmDialog>("only a notice", nullptr);
    play.seconds(0.3);
    play.tap("confirmItem");
    EXPECT_TRUE(play.waitUntilGone("confirmItem"));
}

TEST(Dialogs, WhatIsHiddenIsNotClicked) {
    Driver play;
    play.clearStage();
    int clicks = 0;
    // The picture lies in the corner and is 100 by 100, so (50, 50) is its middle.
    Node* holder = director.runningScene()->add<Node>();
    Node* picture = holder->add<ColorNode>(Color{}, Size{100, 100});
    registerClickEvent(picture, [&](Vec2) { ++clicks; });
    // Hides first the parent, then the picture itself. Each is shown again afterwards, so that
    // only one of them is hidden at a time.
    for (Node* hidden : {holder, picture}) {
        hidden->setVisible(false);
        play.tapAt({50, 50});
        EXPECT_EQ(clicks, 0);
        hidden->setVisible(true);
    }
    // Proves that the tap hits the picture at all; otherwise the zeros above would mean nothing.
    play.tapAt({50, 50});
    EXPECT_EQ(clicks, 1);
}

TEST(Dialogs, ASecondTapDoesNotReachIntoTheWindowThatTheFirstHasOpened) {
    Driver play;
    play.clearStage();
    int bought = 0;
    // Both questions have the same form, so the second places its button where the first one had
    // its own.
    co::newConfirmDialog("sure?", [&] { co::newConfirmDialog("buy?", [&] { ++bought; }); });
    play.seconds(0.5);
    const Rect box = play.find("confirmItem")->worldBox();
    const Vec2 button{box.x + box.width / 2, box.y + box.height / 2};
    // The first tap answers "sure?" and opens "buy?". The one after 0.3 seconds comes too early
    // for the new window and is ignored, and the one after 0.6 counts. tapAt() is used because
    // tap() would wait by itself.
    for (const double pause : {0.0, 0.3, 0.6}) {
        EXPECT_EQ(bought, 0);
        play.seconds(pause);
        play.tapAt(button);
    }
    EXPECT_EQ(bought, 1);
}

TEST(Dialogs, WhoGoesBackStepByStepIsHeardEachTime) {
    Driver play;
    play.clearStage();
    int left = 0;
    // All three lie on each other from the start. The lower ones have been open for long, so a tap
    // at the same place is meant for them and must count each time.
    for (int i = 0; i < 3; ++i) co::newConfirmDialog("leave?", [&] { ++left; });
    play.seconds(0.5);
    const Rect button = play.find("confirmItem")->worldBox();
    for (int i = 0; i < 3; ++i) {
        play.tapAt({button.x + button.width / 2, button.y + button.height / 2});
        play.seconds(0.4);
    }
    EXPECT_EQ(left, 3);
}

TEST(Dialogs, AWindowHoldsTouchesFromWhatLiesBelow) {
    Driver play;
    play.clearStage();
    int below = 0;
    co::newConfirmDialog("below", [&] { ++below; });
    co::newConfirmDialog("above", [] {});
    play.seconds(0.3);
    // Outside the box of either window. The upper one must swallow the tap without closing.
    play.tapAt({20, 20});
    // find() takes the node drawn last, so this reads the text of the upper window.
    EXPECT_EQ(play.read("desp"), "above");
    play.tap("cancelItem");
    // The lower window comes into view only when the upper one is gone. It was never answered, so
    // its count stays 0.
    EXPECT_TRUE(play.waitUntil([&] { return play.read("desp") == "below"; }));
    EXPECT_EQ(below, 0);
}

TEST(Dialogs, TheLoadingMaskCountsAndMovesAlongWithTheScene) {
    Driver play;
    play.clearStage();
    int taps = 0;
    // Two masks less one leaves a count of 1, so the screen must stay blocked.
    addLoadingMask();
    addLoadingMask(true);
    removeLoadingMask();
    // The mask has to outlive the scene in which it was put up, and to lie above a dialog opened
    // later.
    director.replaceAllScenes(std::make_shared<Scene>());
    co::newConfirmDialog("behind the mask", [&] { ++taps; });
    play.seconds(1);
    play.tap("confirmItem");
    EXPECT_EQ(taps, 0);
    // The count falls from 1 to 0, and only now may a tap reach the dialog.
    removeLoadingMask();
    play.tap("confirmItem");
    EXPECT_EQ(taps, 1);
}

TEST(Dialogs, AMaskOfTheLastSessionDoesNotLowerThatOfTheNext) {
    Driver play;
    play.clearStage();
    // Held by a pointer so that it can end at a chosen moment, after the count was cleared and a
    // new mask put up.
    auto old = std::make_unique<LoadingMask>(true);
    clearLoadingMask();
    int taps = 0;
    co::newConfirmDialog("behind the mask", [&] { ++taps; });
    play.seconds(0.5);
    const LoadingMask now(true);
    // If the old mask still lowered the count, the new one would fall from 1 to 0 and the tap
    // below would get through.
    old.reset();
    play.tap("confirmItem");
    EXPECT_EQ(taps, 0);
}

TEST(Dialogs, RewardsAreReadFromEveryFormInWhichTheyArrive) {
    TownDriver play;
    // Amounts may be text, and keys may be itemId or good, amount or itemAmount. Numbered tables
    // are read by number, so "0" comes before "1", and an entry like 7 is skipped. A plain table
    // of names gets an order of its own, gold before equipment. With isHave 0 the hero turns into
    // 7 souls, with false he stays a hero. A bare number gives nothing.
    const char* forms[][2] = {
        {R"([{"itemId": "stuff_012", "amount": 2}, {"itemId": "gold", "amount": "500"}])", "stuff_012 2, gold 500, "},
        {R"({"1": {"itemId": "gold", "itemAmount": 5}, "0": {"good": "diamond", "amount": 1}, "2": 7})",
         "diamond 1, gold 5, "},
        {R"({"equip_1001": 1, "gold": 5})", "gold 5, equip_1001 1, "},
        {R"({"0": {"equip_1001": 1}, "1": {"gold": 5}})", "equip_1001 1, gold 5, "},
        {R"([{"itemId": "hero_1003", "isHave": 0}, {"itemId": "hero_1003", "amount": 1, "isHave": false}])",
         "soul_1003 7, hero_1003 1, "},
        {"5", ""},
    };
    for (const auto& [source, expected] : forms) {
        std::string read;
        // Every item ends with a comma and a space, as do the expected texts.
        for (const Reward& item : readItems(parseJson(source)))
            read += item.itemId + " " + formatNumber(item.amount) + ", ";
        EXPECT_EQ(read, expected) << source;
    }
}

TEST(Dialogs, RewardsFlyHomeAndTheScreenIsFreeAgain) {
    Driver play;
    play.clearStage();
    openWindow<GetItemLayer>("", AwardList{{"gold", 500}, {"stuff_012", 1}});
    play.seconds(0.4);
    ASSERT_TRUE(play.tap("getItem"));
    // The stage was empty before, so no children means that the window and all that flew out of it
    // are gone.
    EXPECT_TRUE(play.waitUntil([] { return director.runningScene()->children().empty(); }, 20));
}
