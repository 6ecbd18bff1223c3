/*
 * Keeps the two wheels as constant data and draws the signs by which luck is shown. findWheel
 * picks an entry, and createLuckSign takes the clover from it. raiseLuckSign sets that same sign
 * moving for a moment, while showNumberInMiddle works without a wheel.
 */
#include "app/scenes/ActScene/LuckyWheel.h"

#include "app/ui/Icons.h"
#include "app/ui/RichText.h"
#include "core/Format.h"
#include "scene/Action.h"

namespace {

// The order counts: findWheel uses a comparison as the index, 0 for gold and 1 for diamond. The
// table lasts as long as the program, so a reference to an entry may be kept.
constexpr LuckyWheel wheels[] = {
    {.key = "goldWheel",
     .ranking = "goldWheelRank",
     .luck = "goldLuck",
     .currency = "gold",
     .clover = "act/act_gold_luckyIcon",
     .currencyIcon = "goldicon_small.png",
     .mainInfo = request::ACTIVITY_GOLDWHEEL_GET_MAININFO,
     .winners = request::ACTIVITY_GOLDWHEEL_REFRESHLIST,
     .newPrizes = request::ACTIVITY_GOLDWHEEL_REFRESHAWARDS,
     .runOne = request::ACTIVITY_GOLDWHEEL_RUNONE,
     .runTen = request::ACTIVITY_GOLDWHEEL_RUNTEN,
     .won = request::ACTIVITY_GOLDWHEEL_GETALLAWARDS,
     .autoRefresh = request::ACTIVITY_GOLDWHEEL_AUTOREFRESH,
     .rankList = request::ACTIVITY_GOLDWHEEL_GETRANKLIAT,
     .rankPrize = request::ACTIVITY_GOLDWHEEL_GETRANKAWARDS},
    {.key = "diamondWheel",
     .ranking = "diamondWheelRank",
     .luck = "diamondLuck",
     .currency = "diamond",
     .clover = "act/act_diamond_luckyIcon",
     .currencyIcon = "rmbicon.png",
     .mainInfo = request::ACTIVITY_DIAMONDWHEEL_GET_MAININFO,
     .winners = request::ACTIVITY_DIAMONDWHEEL_REFRESHLIST,
     .newPrizes = request::ACTIVITY_DIAMONDWHEEL_REFRESHAWARDS,
     .runOne = request::ACTIVITY_DIAMONDWHEEL_RUNONE,
     .runTen = request::ACTIVITY_DIAMONDWHEEL_RUNTEN,
     .won = request::ACTIVITY_DIAMONDWHEEL_GETALLAWARDS,
     .autoRefresh = request::ACTIVITY_DIAMONDWHEEL_AUTOREFRESH,
     .rankList = request::ACTIVITY_DIAMONDWHEEL_GETRANKLIAT,
     .rankPrize = request::ACTIVITY_DIAMONDWHEEL_GETRANKAWARDS},
};

constexpr Color gained{92, 220, 74}, lost{255, 96, 72};

}  // namespace

// A key that is neither of the two names gives the gold wheel.
const LuckyWheel& findWheel(std::string_view key) { return wheels[key == "diamondWheel" || key == "diamondWheelRank"]; }

std::shared_ptr<Node> createLuckSign(const LuckyWheel& wheel, double luck) {
    auto sign = std::make_shared<RichText>();
    sign->addElement({.type = RichElement::Pic, .content = std::string(wheel.clover)});
    // Only the plus is added by hand; the minus comes with the number.
    if (luck != 0)
        sign->addElement(
            {.content = (luck > 0 ? "+" : "") + formatNumber(luck), .color = luck > 0 ? gained : lost, .size = 26});
    return sign;
}

void raiseLuckSign(Node& parent, Vec2 from, const LuckyWheel& wheel, double luck) {
    if (luck == 0) return;
    Node* sign = parent.addChild(createLuckSign(wheel, luck), 200);
    sign->setScale(0.8f);
    // 0.4 of the width is half of it at scale 0.8: a sign 100 wide is drawn 80 wide and moved 40
    // to the left.
    sign->setPosition(from - Vec2{sign->contentSize().width * 0.4f, 0});
    sign->run(sequence(delay(0.2), moveBy(0.7, {0, 100}), removeSelf()));
}

void showNumberInMiddle(Node& icon, double number) {
    // 0 counts as no gain, so it is red and smaller too.
    const bool isGain = number > 0;
    const Icon digits = createNumberText(formatNumber(number), isGain ? "white" : "big_red", -3);
    digits->setAnchor({0.5f, 0.5f});
    digits->setPosition(icon.contentSize().width / 2, icon.contentSize().height / 2);
    digits->setScale(isGain ? 1 : 0.8f);
    icon.addChild(digits);
}
