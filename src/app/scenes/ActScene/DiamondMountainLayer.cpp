/*
 * Lets the player pay for one dig after another and shows the miner at work. A tap on "hitItem"
 * asks the server; the reply starts the miner's movement, and `finishDig` shows what was won when
 * it is over. In between `runingAni_` keeps the page busy, holds back the controls and refuses
 * further taps. How far the mountain is dug follows from `times()` in the event's state, compared
 * with the number of awards. The winners of other digs are fetched separately, on entering and
 * after each dig.
 */
#include "app/scenes/ActScene/DiamondMountainLayer.h"

#include "app/data/EventRules.h"
#include "app/data/PlayerData.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GetItemLayer.h"
#include "app/ui/Icons.h"
#include "app/ui/Skeletons.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/TextStyles.h"

namespace {

// Of the miner's movements.
constexpr double clickSeconds = 71.0 / 24, digSeconds = 163.0 / 24, lastDigSeconds = 20.0 / 3, cheerSeconds = 25.0 / 12;

// The more it was, the more it shines.
Color colorOf(double diamonds) {
    // Each limit belongs to the brighter step: 99 is still white, 100 has the second colour and
    // 10000 the fourth.
    if (diamonds < 100) return {255, 255, 255};
    if (diamonds < 1000) return {255, 244, 154};
    if (diamonds < 10000) return {23, 247, 255};
    return diamonds < 100000 ? Color{0, 255, 246} : Color{255, 228, 0};
}

// Makes the line for one winner; the constructor hands it to `winners_`.
std::vector<RichElement> tellWinner(const Value& winner) {
    const double won = winner["gainawards"]["amount"].number();
    return {{.content = LocalizedString("act.congratulations"), .color = bone, .size = 18},
            {.content = winner["name"].text(), .color = {255, 216, 74}, .size = 18},
            {.content = LocalizedString("act.diamondMonGet"), .color = bone, .size = 18},
            {.content = formatNumWithComma(won), .color = colorOf(won), .size = 18},
            {.type = RichElement::Pic, .content = "rmbicon", .scale = 0.6f}};
}

}  // namespace

DiamondMountainLayer::DiamondMountainLayer()
    : ActivityPage("ActivityDiamondMountainLayer", "diamondMountain", request::ACTIVITY_DIAMONDMON_GET_MAININFO),
      winners_(*this, "tableViewRect", tellWinner) {
    onTap("hitItem", &DiamondMountainLayer::hitItemHandler);
    onTap("clickPersonPos", &DiamondMountainLayer::touchMiner);
    // Whether the next dig can be paid is worked out in `showOffer`, so a redraw brings its
    // colours up to date.
    observe(NOTI_VIPSCORE, [this](const auto&) { redraw(); });
    whenEnter([this] { getAwardGetListHandler(); });
    // There is no offer yet. `refreshUI` shows the controls once the price is known.
    showControls(false);
}

void DiamondMountainLayer::refreshUI() {
    showMiner();
    // During a dig the controls stay hidden; `finishDig` redraws afterwards, so what is skipped
    // here is made up for.
    if (runingAni_) return;
    showControls(!isDugOut());
    // Awards are keyed from "1" on: after 2 digs the next one is "3".
    if (!isDugOut()) showOffer(settings()["awards"][std::to_string(times() + 1)]);
}

void DiamondMountainLayer::showMiner() {
    // The miner is made only once, as a new one at each redraw would break off his movement.
    if (diamondPerson_) return;
    diamondPerson_ = createUpdateSkeleton("MinerPumo");
    if (!put("personPos", diamondPerson_)) return;
    diamondPerson_->play(isDugOut() ? "Idle_1" : "Idle", Loop::Forever);
}

void DiamondMountainLayer::showControls(bool isShown) {
    for (const char* node : {"hitItem", "diamondIcon", "diamondNumPos", "shovel", "hitPos", "consumePos"})
        setShown(node, isShown);
}

// Having exactly the price is enough. If the dig can bring only one amount, just that is written,
// as "300"; otherwise the range, as "300 ~ 500".
void DiamondMountainLayer::showOffer(const Value& dig) {
    const double price = dig["cost"].number();
    const bool canPay = playerData->getDiamond() >= price;
    const double low = foundByDig(dig, "min"), high = foundByDig(dig, "max");
    if (const auto digits =
            put("diamondNumPos", createNumberText(formatNumWithComma(price), canPay ? "white" : "red", -3)))
        digits->setScale(0.75f);

    const RichElement diamond{.type = RichElement::Pic, .content = "rmbicon", .scale = 0.6f};
    auto offer = std::make_shared<RichText>();
    offer->createWithData(
        {{.content = LocalizedString("act.diamondMonConsume"), .color = bone},
         {.content = formatNumWithComma(price), .color = canPay ? Color{255, 244, 154} : Color{255, 110, 90}},
         diamond,
         {.content = LocalizedString("act.diamondMonGainMinDia"), .color = bone},
         {.content = formatNumWithComma(low) + (low == high ? "" : " ~ " + formatNumWithComma(high)), .color = bone},
         diamond,
         {.content = LocalizedString("act.diamondMonReward"), .color = bone}});
    put("consumePos", offer);

    Node* glow = owner.node("hitPos");
    setShown("hitPos", canPay);
    // This runs at each redraw; without the stop the old glow would go on beside the new one.
    glow->stopActions();
    glow->run(repeatForever(sequence(fadeTo(1, 0), fadeTo(1, 255))));
}

// --- digging

void DiamondMountainLayer::hitItemHandler() {
    // `canDraw` comes first because `isDugOut` and the request both read the settings.
    if (!canDraw() || runingAni_) return;
    if (isDugOut()) return (void)co::showTipText(LocalizedString("act.diamondMonWin"));
    dispatcher.doAction(request::ACTIVITY_DIAMONDMON_GET_AWARDS, {settings()["uid"]},
                        bind([this](const Value& reply) { getAwardSuccHandler(reply); }));
}

void DiamondMountainLayer::getAwardSuccHandler(const Value& reply) {
    const double won = gainsOf(reply)["amount"].number();
    runingAni_ = true;
    showControls(false);
    // A hit is sent only while the mountain is not dug out. If it is dug out now, the state
    // already counts this dig and it was the last one, which has a movement of its own.
    if (!isDugOut()) {
        playThen(*diamondPerson_, "Dig", "Idle");
        after(digSeconds, [this, won] { finishDig(won); });
        return;
    }
    playThen(*diamondPerson_, "Dig_1", "Cheer");
    // The last dig takes 20/3 seconds and the cheer 25/12, so the winnings appear after 8.75
    // seconds. The lengths must match the movements, since nothing else tells when they are over.
    after(lastDigSeconds, [this] { playThen(*diamondPerson_, "Cheer", "Idle_1"); });
    after(lastDigSeconds + cheerSeconds, [this, won] { finishDig(won); });
}

void DiamondMountainLayer::finishDig(double won) {
    // Cleared before `redraw`, or `refreshUI` would return early and the controls stay hidden.
    runingAni_ = false;
    openWindow<GetItemLayer>(LocalizedString("guild.gainAwardTittle"), AwardList{{"diamond", won, {}}});
    getAwardGetListHandler();
    redraw();
}

void DiamondMountainLayer::touchMiner() {
    // Further taps wait until the movement is over, about 3 seconds, and a dig is not interrupted
    // by one.
    if (touched_ || runingAni_ || !diamondPerson_) return;
    touched_ = true;
    after(clickSeconds, [this] { touched_ = false; });
    isDugOut() ? playThen(*diamondPerson_, "Click_1", "Idle_1") : playThen(*diamondPerson_, "Click", "Idle");
}

void DiamondMountainLayer::getAwardGetListHandler() {
    // A reply that tells nothing about this event leaves the ticker as it is.
    dispatcher.doNoloadingAction(request::ACTIVITY_DIAMONDMON_REFRESH_LIST, {}, bind([this](const Value& reply) {
                                     const Value told = ActivityData::told(reply, key());
                                     if (told) winners_.show(told["awardsList"]);
                                 }));
}

ActDiamondMountainGetLayer::ActDiamondMountainGetLayer(double pay, double gain) : Window("ActDiamondMountainGetLayer") {
    const RichElement diamond{.type = RichElement::Pic, .content = "rmbicon", .scale = 0.6f};
    auto text = std::make_shared<RichText>();
    text->createWithData({{.content = LocalizedString("act.diamondMonConsumeGet") + formatNumber(pay), .color = bone},
                          diamond,
                          {.content = LocalizedString("act.diamondMonGet") + formatNumber(gain), .color = bone},
                          diamond});
    text->setAnchor({0.5f, 0});
    put("gainText", text);
    onTap("reveiceItem", [this] { close(); });
}
