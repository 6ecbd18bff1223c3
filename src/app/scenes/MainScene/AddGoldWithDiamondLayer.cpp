/*
 * Trades diamonds for gold and lists what was bought while the window is open. A single purchase
 * and a confirmed series both end in buy(), whose reply carries one row per purchase.
 * buyGoldSuccHandler() appends these rows to records_, schedules a floating text for each and then
 * calls refreshUI(), which takes the remaining count and the next price from playerData and brings
 * the record board up to date.
 */
#include "app/scenes/MainScene/AddGoldWithDiamondLayer.h"

#include <algorithm>

#include "app/data/GuideData.h"
#include "app/data/PlayerData.h"
#include "app/data/VipData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/Screens.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/Lists.h"
#include "app/ui/RichText.h"
#include "app/util/AudioFile.h"
#include "app/util/Common.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

namespace {

constexpr double gainDelay = 0.2, luckDelay = 0.1;
constexpr float recordHeight = 36, recordsMargin = 46;
constexpr std::size_t recordsInView = 4;

std::string goldOf(const Value& purchase) { return formatNumWithComma(purchase["crimoney"].number()); }

// How lucky a purchase was, by its multiple.
std::shared_ptr<Label> luckLabel(double multiple, float size) {
    TextStyle style = bodyText(size);
    Color color;
    style.outlineColor = {255, 255, 255, 127};
    // From 8 upwards the text is yellow on red, above 4 and below 8 it is cyan on blue, and the
    // rest keeps the default colour with a pale outline. So exactly 4 still looks plain, while
    // exactly 8 already has the top look.
    if (multiple >= 8) {
        color = {255, 228, 0};
        style.outlineColor = {255, 0, 0, 127};
    } else if (multiple > 4) {
        color = {0, 255, 246};
        style.outlineColor = {0, 36, 255, 127};
    }
    const auto label = std::make_shared<Label>(LocalizedString("addGold.cri") + formatNumber(multiple), style);
    label->setColor(color);
    return label;
}

// The node removes itself at the end of its half second, so old labels do not pile up under
// "gains".
Action rise() { return sequence(moveBy(0.5, {0, 50}), removeSelf()); }

}  // namespace

AddGoldWithDiamondLayer::AddGoldWithDiamondLayer() : Window("GetGoldWithDiamondLayer") {
    onTap("useItem", [this] { buy(false); });
    onTap("longUseItem", &AddGoldWithDiamondLayer::longUseItemHandler);
    onTap("confirmItem", [this] { buy(true); });
    onTap("cancelItem", [this] { setShown("confirmLayer", false); });
    onTap("vipItem", &AddGoldWithDiamondLayer::vipItemHandler);
    registerTouchLayerEvent(owner.node("confirmLayer"), true);
    refreshUI();
    checkGuide();
}

void AddGoldWithDiamondLayer::refreshUI() {
    // Floored at zero, as the limit may be lower than what was already used: a limit of 5 with 6
    // used gives 0. Exactly one of the two containers below is therefore visible.
    const int limit = getBuyMoneyTimes(), left = std::max(0, limit - playerData->getUsedBuyMoneyTimes());
    const PlayerData::Purchase next = playerData->getBuyMoneyConf();
    setText("useTime", LocalizedString("addGold.useTimesTip", left, limit));
    setText("diamondCost", next.price);
    setText("goldAdd", next.amount);
    setShown("infoContainer", left > 0);
    setShown("timesUpContainer", left == 0);
    if (left == 0) showLimit();
    if (!records_.empty()) showRecords();
}

void AddGoldWithDiamondLayer::showLimit() {
    // vipItemHandler() compares the same two levels, which keeps the button's words in step with
    // what it does. Change both together.
    const bool isTop = playerData->getVipLevel() >= getMaxVipLevel();
    setText("maxTimesTip", withLineBreaks(isTop ? getMaxTimesBuyMoneyContent() : getRechargeContent()));
    setText("despLabel", LocalizedString(isTop ? "public.ok" : "addGold.vipTip"));
}

void AddGoldWithDiamondLayer::vipItemHandler() {
    close();
    // At the top level there is nothing more to gain from the privileges screen, so the button
    // just closes the window.
    if (playerData->getVipLevel() < getMaxVipLevel()) openScreen(Screen::Privileges);
}

// --- many times in a row

void AddGoldWithDiamondLayer::longUseItemHandler() {
    // Fills in and shows the question only. Nothing is sent until "confirmItem" calls buy(true).
    const PlayerData::Purchase all = playerData->getLongUseConf();
    setText("longUseTimes", LocalizedString("addGold.longUseTimes", all.count));
    setText("longUseCost", formatText("X%s", formatNumWithComma(all.price)));
    setText("longUseGold", formatText("X%s", formatNumWithComma(all.amount)));
    setShown("confirmLayer", true);
}

// --- buying

void AddGoldWithDiamondLayer::buy(bool manyTimes) {
    dispatcher.doAction(request::GET_GOLD_WITH_DIAMOND, {manyTimes ? 1 : 0},
                        bind([this](const Value& reply) { buyGoldSuccHandler(reply); }));
}

void AddGoldWithDiamondLayer::buyGoldSuccHandler(const Value& reply) {
    // Spreads the texts so that they do not cover each other: three purchases pop up after 0, 0.2
    // and 0.4 seconds. Each timer copies its purchase, because the loop variable is gone by then.
    double wait = 0;
    for (const Value& purchase : reply["info"]["getmoney"].rows()) {
        records_.push_back(purchase);
        after(wait, [this, purchase] { popUpGetMoney(purchase); });
        wait += gainDelay;
    }
    refreshUI();
    setShown("confirmLayer", false);
}

void AddGoldWithDiamondLayer::popUpGetMoney(const Value& purchase) {
    playEffect(AudioFileTable::common_coin_change);
    Node* gains = owner.node("gains");
    Label* gold = gains->add<Label>(LocalizedString("equip.getPrice") + goldOf(purchase), bodyText(30));
    gold->setColor({255, 252, 0});
    gold->run(rise());
    const double multiple = purchase["criMu"].number(1);
    if (multiple <= 1) return;
    Label* luck = gains->addChild(luckLabel(multiple, 30));
    // Stands on top of the gold label, hidden until its short delay has passed, and then rises in
    // the same way.
    luck->setPosition(0, gold->contentSize().height);
    luck->setVisible(false);
    luck->run(sequence(delay(luckDelay), show(), rise()));
}

void AddGoldWithDiamondLayer::showRecords() {
    Node* board = owner.node("tableViewBg");
    const auto rows = static_cast<float>(std::min(records_.size(), recordsInView));
    // The board grows with the list up to four rows: one record makes it 46 + 36 = 82 high, four
    // or more make it 46 + 144 = 190.
    board->setContentSize({board->contentSize().width, recordsMargin + rows * recordHeight});
    board->setVisible(true);
    // The table is made once, on the first purchase. Its callbacks read records_ when they are
    // called, so a reload is enough to bring in new rows. The offset is touched only when there
    // are more rows than fit.
    if (recordList_) {
        recordList_->reload();
        if (records_.size() > recordsInView) recordList_->setOffset(0);
        return;
    }
    TableView::Source source;
    source.count = [this] { return static_cast<int>(records_.size()); };
    const float width = owner.node("tableViewRect")->contentSize().width;
    source.sizeOf = [width](int) { return Size{width, recordHeight}; };
    // The width is copied, as the local is gone when rows are drawn later. Records are looked up
    // by index and not held by reference, since records_ may move its elements when it grows.
    source.fill = [this, width](int index, Node& row) {
        const Value& purchase = records_[static_cast<std::size_t>(index)];
        const double multiple = purchase["criMu"].number(1);
        RichText* line = row.add<RichText>();
        line->createWithData({{.type = RichElement::Pic, .content = "rmbicon", .scale = 0.7f},
                              {.content = purchase["price"].text() + "  ", .color = {0, 246, 255}},
                              {.type = RichElement::Pic, .content = "equipdetail_craftable_actangle"},
                              {.content = "  "},
                              {.type = RichElement::Pic, .content = "goldicon_small", .scale = 0.7f},
                              {.content = goldOf(purchase), .color = {255, 228, 0}}});
        line->setPosition(0, recordHeight / 2);
        if (multiple == 1) return;
        const auto luck = luckLabel(multiple, 20);
        // Anchored by its right end, so that the text ends at the row's edge however long the
        // number is.
        luck->setAnchor({1, 0.5f});
        luck->setPosition(width, recordHeight / 2);
        row.addChild(luck);
    };
    recordList_ = showList(owner.node("tableViewRect"), std::move(source));
}

void AddGoldWithDiamondLayer::checkGuide() {
    // Reads and clears the flag in one step, so the introduction comes once for each time the flag
    // is set.
    if (std::exchange(guideData->openGetMoney, false)) GuideHelper::introduce("guide.tip48");
}
