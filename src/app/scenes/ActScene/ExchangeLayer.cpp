/*
 * Lists the exchanges of the event, each drawn as a formula of costs and what they make. `rows()`
 * builds the sorted list from the settings, `fill` draws one row, and a tap goes to `exchange`, or
 * to `refuseMore` if none is left. The small checks in front judge costs and locked functions for
 * the look of the button and for the tap alike. So a row that looks unavailable can still be
 * tapped, and then says what is in the way.
 */
#include "app/scenes/ActScene/ExchangeLayer.h"

#include <algorithm>

#include "app/data/Currency.h"
#include "app/data/ItemData.h"
#include "app/data/LevelGuideData.h"
#include "app/scenes/Screens.h"
#include "app/ui/ClaimButton.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Icons.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/Localizable.h"

namespace {

enum Limit { EachDay = 1, InAll = 2, Unlimited = 3 };
constexpr Color enough{255, 114, 0}, usedUp{255, 0, 0};

// Coins of the guild are counted by the server alone.
bool isShort(const Value& cost) {
    // Exactly the amount is enough: 5 of 5 is not short. An id that is no currency is counted
    // among the items, and "goldRaid" is never short here.
    const std::string id = cost["itemId"].text();
    const Currency* currency = findCurrency(id);
    return id != "goldRaid" && cost["amount"].number() > (currency ? currency->balance() : getItemNum(id));
}

bool asksFor(const Value& row, std::string_view id) {
    const std::vector<Value> costs = row["itemsCost"].rows();
    return std::any_of(costs.begin(), costs.end(), [&](const Value& cost) { return cost["itemId"].text() == id; });
}

// What is missing first, and what to do about it.
struct Hurdle {
    // An entry needs either an offer or a tip; the tip is used only when there is no offer.
    const char *currency, *tip;
    void (*offer)() = nullptr;
};
// The order is the order of telling: if both diamonds and gold are short, only the diamonds are
// offered. Items are not listed and are left to the general message in `exchange`.
const Hurdle hurdles[] = {
    {"diamond", nullptr, showAddDiamondTip},
    {"gold", nullptr, showAddGoldTip},
    {"goldTOR", "act.goldTORNotEnough"},
    {"goldPVP", "act.goldPVPNotEnough"},
};

// A row is locked as soon as one of its costs belongs to a function the player has not opened,
// however much he owns.
bool isLocked(const Value& row) {
    return (asksFor(row, "goldPVP") && !isFuncOpen(ARENA)) || (asksFor(row, "goldTOR") && !isFuncOpen(FLAMINGBATTLE));
}

bool canPay(const Value& row) {
    const std::vector<Value> costs = row["itemsCost"].rows();
    return !isLocked(row) && std::none_of(costs.begin(), costs.end(), isShort);
}

}  // namespace

ExchangeLayer::ExchangeLayer()
    : ActivityPage("ActivityExchangeLayer", "exchange", request::ACTIVITY_EXCHANGE_GET_AWARDS) {}

std::string ExchangeLayer::gainsTittle() const { return LocalizedString("equip.giftBagGainTitle"); }

std::vector<Value> ExchangeLayer::rows() const {
    std::vector<Value> found;
    for (const auto& [key, award] : settings()["awards"].entries()) {
        // The key is written into a copy, so the settings stay as they were. `fill` needs it to
        // find the record of the row, and `exchange` to name the row to the server.
        found.push_back(award.copy());
        found.back().set("key", key);
    }
    // Rows without "sort" go behind those with a smaller number than 9999, and equal ones keep
    // their order. From 2, none and 1 come 1, 2 and none.
    const auto place = [](const Value& row) { return row["sort"].number(9999); };
    std::stable_sort(found.begin(), found.end(), [&](const Value& a, const Value& b) { return place(a) < place(b); });
    return found;
}

void ExchangeLayer::refreshUI() {
    // The list is built anew for each count and each cell, so it follows the settings. Rows count
    // from 1, the vector from 0.
    showRewardRows(
        "ActExchangeCell", [this] { return static_cast<int>(rows().size()); }, {},
        [this](int row, Panel& cell) { fill(rows()[static_cast<std::size_t>(row - 1)], cell); });
}

void ExchangeLayer::fill(const Value& row, Panel& cell) {
    const Value limit = state()["record"][row["key"].text()]["limit"];
    // Without a limit in the record the row is unlimited. `left` is then 0 but means nothing,
    // which is why the type is always asked along with it.
    const int type = limit["type"].whole(Unlimited), left = limit["times"].whole();
    cell.setText("exchangeName", row["name"].text());
    cell.setShown("canExcahngeTimesLabel", type != Unlimited);
    cell.setShown("timesLabel", type != Unlimited);
    cell.setText("canExcahngeTimesLabel",
                 LocalizedString(type == EachDay ? "act.todayRemaining" : "act.activityRemaining"));
    cell.setText("timesLabel", left);
    cell.setColor("timesLabel", left > 0 ? enough : usedUp);
    showFormula(row, cell);
    // Asked before the costs: if no exchange is left, the tap should say so and not speak of
    // missing goods.
    if (type != Unlimited && left <= 0)
        return showClaim(cell, "exchangeItem", Claim::Later, [this, limit] { refuseMore(limit); });
    showClaim(cell, "exchangeItem", canPay(row) ? Claim::Ready : Claim::Later, [this, row] { exchange(row); });
}

// Costs, a plus between two of them, and what they make.
void ExchangeLayer::showFormula(const Value& row, Panel& cell) const {
    Node* place = cell.owner.node("formula");
    // A cell may be filled more than once, and the icons of the last time would remain under the
    // new ones.
    place->removeAllChildren();
    constexpr float iconScale = 0.72f, signWidth = 34;
    float x = 0;
    const auto show = [&](const Value& entry, const std::string& count, bool isRed) {
        const std::string id = entry["itemId"].text();
        const Icon icon = createItemIcon(id);
        icon->setAnchor({0, 0.5f});
        icon->setScale(iconScale);
        icon->setPosition(x, 0);
        const Icon digits = createNumberText(count, isRed ? "red" : "white", -3);
        digits->setAnchor({1, 0});
        // The digits are a child of the icon and shrink with it, so dividing by 0.72 leaves them
        // at 0.55 on the screen. A long number is made smaller still, until it is no wider than
        // the icon.
        digits->setScale(std::min(0.55f / iconScale, icon->contentSize().width / digits->contentSize().width));
        digits->setPosition(icon->contentSize().width, 4);
        icon->addChild(digits);
        place->addChild(icon);
        registerItemTip(icon.get(), id);
        // The icon's own width has to be scaled: one 100 wide moves the next by 72.
        x += icon->contentSize().width * iconScale;
    };
    const auto sign = [&](const char* picture) {
        const auto shown = place->add<Sprite>(picture);
        shown->setPosition(x + signWidth / 2, 0);
        shown->setScale(0.7f);
        x += signWidth;
    };
    for (const Value& cost : row["itemsCost"].rows()) {
        // `x` is 0 only before the first picture, so no plus stands in front of the first cost.
        if (x > 0) sign("plus.png");
        const std::string id = cost["itemId"].text();
        const int amount = cost["amount"].whole();
        // A currency shows only the price; an item shows what is owned and needed, as "3/5".
        const std::string count =
            findCurrency(id) ? std::to_string(amount) : formatText("%d/%d", getItemNum(id), amount);
        show(cost, count, isShort(cost));
    }
    // Only the first gain is drawn. Without one the formula ends after the costs, with no equals
    // sign.
    const Value gain = entryAt(row["itemsGain"], 0);
    if (!gain) return;
    if (x > 0) sign("equals.png");
    show(gain, gain["amount"].text(), false);
}

void ExchangeLayer::refuseMore(const Value& limit) const {
    // Tomorrow is promised only if the limit is not for the whole event and another day follows
    // before its end.
    const bool comesBack = limit["type"].whole() != InAll && !isLastDay();
    co::showTipText(LocalizedString(comesBack ? "act.tomorrowExchange" : "act.noHaveExchangeTimes"));
}

void ExchangeLayer::exchange(const Value& row) {
    // Locked functions are named before missing goods, with the level that opens them.
    if (asksFor(row, "goldPVP") && !isFuncOpen(ARENA))
        return void(co::showTipText(LocalizedString("act.exchangePvpOpenTip", getOpenLevel(ARENA).value_or(0))));
    if (asksFor(row, "goldTOR") && !isFuncOpen(FLAMINGBATTLE))
        return void(
            co::showTipText(LocalizedString("act.exchangeCrusadeOpenTip", getOpenLevel(FLAMINGBATTLE).value_or(0))));
    const std::vector<Value> costs = row["itemsCost"].rows();
    // Goes through the hurdles in their order, not that of the costs, and stops at the first that
    // is short.
    for (const Hurdle& hurdle : hurdles) {
        const auto missing = std::find_if(costs.begin(), costs.end(), [&](const Value& cost) {
            return cost["itemId"].text() == hurdle.currency && isShort(cost);
        });
        if (missing == costs.end()) continue;
        if (hurdle.offer) return hurdle.offer();
        return void(co::showTipText(LocalizedString(hurdle.tip)));
    }
    // Locks and the listed currencies are dealt with by now, so what is still short is something
    // else, such as an item.
    if (!canPay(row)) return void(co::showTipText(LocalizedString("act.materialNotEnough")));
    claim(request::ACTIVITY_EXCHANGE_ITEMEXCHANGE, {settings()["uid"], row["key"]});
}
