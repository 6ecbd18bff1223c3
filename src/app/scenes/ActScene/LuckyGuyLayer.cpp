/*
 * Shows a wheel of prizes, sends the requests for turns and plays out the result that the server
 * has already drawn. For a single turn the reply starts the light, the light ends in showPrize,
 * and that redraws the page and asks for the latest winners. While isTurning_ is set, refreshUI
 * does nothing and new turns are refused, so the prizes on show stay those the light runs over.
 * Ten turns skip the light and open a window of their own. A timer runs each second to count down
 * to new prizes and fetch them when the time is up.
 */
#include "app/scenes/ActScene/LuckyGuyLayer.h"

#include "app/data/Currency.h"
#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/scenes/ActScene/ActLuckyGainLayer.h"
#include "app/scenes/ActScene/LuckyRunTenLayer.h"
#include "app/scenes/Screens.h"
#include "app/ui/CostTipDialog.h"
#include "app/ui/GetItemLayer.h"
#include "app/ui/Icons.h"
#include "app/ui/LoadingLayer.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/AudioFile.h"
#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

namespace {

// The nodes of the slots are counted from 1 to 12, the places in the server's data from 0 to 11.
constexpr int slots = 12;

// Builds a node's name, such as "itemIcon3" for slot 3.
std::string at(const char* node, int slot) { return node + std::to_string(slot); }

Color colorOfRank(int rank) {
    switch (rank) {
        case 1: return {255, 255, 255};
        case 2: return {92, 220, 74};
        case 3: return {63, 160, 232};
        default: return {200, 130, 240};
    }
}

// "Ada won 5 Festival Pies": the thing in the colour of its rank, money as its picture.
std::vector<RichElement> tellWinner(const Value& winner) {
    constexpr Color name{255, 216, 74}, text{255, 246, 224};
    std::vector<RichElement> line{
        {.content = LocalizedString("lucky.congratulationsPlayer"), .color = text, .size = 18},
        {.content = winner["name"].text(), .color = name, .size = 18},
        {.content = LocalizedString("lucky.gain"), .color = text, .size = 18}};
    // Only the first entry is told. With none, the line ends after the words before the prize.
    const auto gained = winner["gainawards"].entries();
    if (gained.empty()) return line;
    const auto& [id, amount] = gained.front();
    if (id == "gold" || id == "diamond")
        line.push_back(
            {.type = RichElement::Pic, .content = id == "gold" ? "goldicon_small" : "rmbicon", .scale = 0.6f});
    else
        line.push_back(
            {.content = getItemName(id), .color = colorOfRank(getItemConfById(id)["rank"].whole(4)), .size = 18});
    line.push_back({.content = " *" + amount.text(), .color = text, .size = 18});
    return line;
}

}  // namespace

// The wheel is looked up twice because the base class is constructed before wheel_ is set.
LuckyGuyLayer::LuckyGuyLayer(const std::string& key, ActivityBgLayer& window)
    : ActivityPage("ActivityLuckyGuyLayer", key, findWheel(key).mainInfo),
      wheel_(findWheel(key)),
      window_(window),
      winners_(*this, "tableViewRect", tellWinner) {
    onTap("oneTimeItem", [this] {
        if (isTurning_) return;
        dispatcher.doAction(wheel_.runOne, {settings()["uid"]},
                            bind([this](const Value& reply) { runOneSuccHandler(reply); }));
    });
    // Unlike the single turn, this reply comes as the event WHEEL_RUN_TEN_SUCCESS, which the
    // constructor observes below.
    onTap("tenTimeItem", [this] {
        if (!isTurning_) dispatcher.doAction(wheel_.runTen, {settings()["uid"]}, WHEEL_RUN_TEN_SUCCESS);
    });
    onTap("refreshItem", &LuckyGuyLayer::newPrizes);
    onTap("gainItem", &LuckyGuyLayer::openWon);
    onTap("detailItem", [this] { showRules(); });
    onTap(
        "cashRewardItem", [this] { openScreen(Screen::Shop, wheel_.luck); }, 0.3);
    onTap("rankItem", [this] { window_.setSelectActivityByKey(wheel_.ranking); });
    observe(WHEEL_RUN_TEN_SUCCESS, &LuckyGuyLayer::runTenSuccHandler);
    // The luck is held back during a turn so that the number does not give the prize away before
    // the light stops.
    every(1, [this] {
        refreshRefTimeLabel();
        // The luck shop lies over this page.
        if (!isTurning_) setText("luckyValue", activityData->getLuck(wheel_.key));
    });
    whenEnter([this] { askForWinners(); });
}

std::string LuckyGuyLayer::timeText(std::int64_t seconds) const { return DateUtil::timeInWords(seconds); }

// --- what it shows

void LuckyGuyLayer::refreshUI() {
    // Until the light stands still, the wheel stays as it was.
    if (isTurning_) return;
    const Value content = settings()["content"];
    for (const char* clover : {"luckyIcon", "luckyRewardIcon"}) setImage(clover, std::string(wheel_.clover) + ".png");
    for (const char* icon : {"currenyIcon", "oneTimeIcon", "tenTimeIcon"}) setImage(icon, wheel_.currencyIcon);
    setText("luckyValue", activityData->getLuck(key()));
    showCosts();
    const bool hasRules = !content["rules"].text().empty();
    for (const char* node : {"detailItem", "detailLabel"}) setShown(node, hasRules);
    for (const char* node : {"rankItem", "rankLabel"}) setShown(node, settings()["isRankOpen"].number() == 1);
    showWheelAwards();
    refreshRefTimeLabel();
}

void LuckyGuyLayer::showCost(const char* label, double cost) {
    setText(label, cost);
    // The colour tells whether the player can pay, so it has to be set again whenever the cost or
    // the purse may have changed.
    setColor(label, priceColor(hasEnoughCostByCostType(wheel_.currency, cost)));
}

void LuckyGuyLayer::showCosts() {
    // Free turns take the place of the price for one turn. With 3 granted and 2 left the label
    // gets 2 and 3; with 1 left it has a wording of its own; with 0 it is hidden and the price
    // returns.
    const int granted = settings()["freeTimes"].whole(), free = activityData->getFreeTurns(key());
    showCost("refreshCost", activityData->getRefreshWheelCostByWheelType(key()));
    showCost("oneTimeCost", settings()["payPrice"].number());
    showCost("tenTimeCost", activityData->getWheelTenTimesCost(key()));
    setText("freeTimes",
            free == 1 ? LocalizedString("guild.freeWorship") : LocalizedString("lucky.freeTimes", free, granted));
    setShown("freeTimes", free > 0);
    for (const char* node : {"oneTimeIcon", "oneTimeCost"}) setShown(node, free == 0);
}

void LuckyGuyLayer::showWheelAwards() {
    for (int slot = 1; slot <= slots; ++slot) {
        const Value prize = entryAt(state()["wheelAwards"], slot - 1);
        const std::string id = prize["itemId"].text(), place = at("itemIcon", slot);
        // Cleared before the test for an empty id, so a slot that has lost its prize does not keep
        // the old picture.
        clear(place);
        if (id.empty()) continue;
        Node* icon = put(place, createItemIcon(id));
        const double number = prize["number"].number();
        // Losses and luck itself are written across the middle of the icon; other prizes get the
        // usual amount.
        number < 0 || id == wheel_.luck ? showNumberInMiddle(*icon, number) : showAmount(*icon, number);
        if (const double luck = prize["luckValue"].number(); luck != 0) addLuckValueIcon(*icon, luck);
        registerItemTip(icon, id);
    }
}

void LuckyGuyLayer::addLuckValueIcon(Node& icon, double luck) {
    const auto badge = std::make_shared<Sprite>("act/act_luckyGuy_luckyBg.png");
    // Placed relative to the icon's top left: a badge 60 wide on an icon 80 high has its position
    // at 22, 74.
    badge->setPosition(badge->contentSize().width / 2 - 8, icon.contentSize().height - 6);
    const auto value = std::make_shared<Label>(formatNumber(luck), bodyText(20));
    value->setColor(luck > 0 ? Color{255, 255, 255} : Color{255, 150, 130});
    value->setPosition(badge->contentSize().width * 0.68f, badge->contentSize().height / 2);
    badge->addChild(value);
    icon.addChild(badge, 2);
}

// --- its prizes

void LuckyGuyLayer::request(HttpAction action) {
    dispatcher.doAction(action, {settings()["uid"]}, bind([this](const Value&) { redraw(); }));
}

void LuckyGuyLayer::newPrizes() {
    // New prizes during a turn would replace the one the light is heading for.
    if (isTurning_ || !canDraw()) return;
    openWindow<CostTipDialog>(LocalizedString("lucky.refreshLuckyWheel"),
                              activityData->getRefreshWheelCostByWheelType(key()), wheel_.currency,
                              bind([this] { request(wheel_.newPrizes); }), [] { openScreen(Screen::Recharge); });
}

void LuckyGuyLayer::refreshRefTimeLabel() {
    const std::optional<std::int64_t> left = activityData->getWheelNextRefreshTimer(key());
    if (!left) return;
    setText("nextRefreshTime", DateUtil::second2hms(*left));
    // This runs each second and on each redraw, so isRenewing_ keeps a second request from going
    // out while the first is under way. During a turn the renewal waits for a later tick.
    if (*left > 0 || isTurning_ || isRenewing_ || settings()["uid"].text().empty()) return;
    isRenewing_ = true;
    const auto finished = [this](const Value& reply) {
        isRenewing_ = false;
        // A reply without activity data is taken as the end of the event, and the page closes
        // itself through end().
        reply["info"].has("activity") ? redraw() : end();
    };
    // The flag is lowered on failure too; otherwise the prizes would not be renewed again while
    // this page lives.
    dispatcher.doAction(wheel_.autoRefresh, {settings()["uid"]}, bind(finished), bind([this] { isRenewing_ = false; }));
}

void LuckyGuyLayer::openWon() {
    dispatcher.doAction(wheel_.won, {settings()["uid"]}, bind([this](const Value& reply) {
                            openWindow<ActLuckyGainLayer>(ActivityData::told(reply, key())["gain"]);
                        }));
}

void LuckyGuyLayer::askForWinners() {
    dispatcher.doNoloadingAction(wheel_.winners, {}, bind([this](const Value& reply) {
                                     const Value told = ActivityData::told(reply, key());
                                     if (told) winners_.show(told["awardsList"]);
                                 }));
}

// --- a turn

void LuckyGuyLayer::runOneSuccHandler(const Value& reply) {
    const Value told = ActivityData::told(reply, key()), gained = told["gainawards"];
    // showPrize and its helpers read the first row of the gain, so an empty one must not get past
    // here.
    if (!told || gained.rows().empty()) return;
    const int place = told["randKey"].whole(-1);
    // A place that is not on the wheel still pays out on screen, just without the run of the
    // light.
    if (place < 0 || place >= slots) return showPrize(gained);
    lootAnimation(place, gained);
}

// Two rounds, the second one slower, and on to the prize.
void LuckyGuyLayer::lootAnimation(int place, const Value& gained) {
    isTurning_ = true;
    auto mask = std::make_shared<LoadingMask>(true);
    light(1);
    double when = 0.05;
    const auto goOn = [&](double wait) {
        // The next slot is worked out when the step runs, not now; after 12 comes 1.
        after(when, [this] { light(lit_ % slots + 1); });
        when += wait;
    };
    for (int step = 0; step < slots; ++step) goOn(0.05);
    for (int step = 0; step < slots; ++step) goOn(0.05 + 0.01 * step);
    for (int step = 0; step < place; ++step) goOn(0.2);
    // The callback takes over the pointer to the mask, which keeps it alive until the light has
    // stopped. Left in the local variable, it would be released as soon as this method returns.
    after(when, [mask = std::move(mask)]() mutable { mask.reset(); });
    after(when + 0.5, [this, gained] { showPrize(gained); });
}

void LuckyGuyLayer::light(int slot) {
    // The old frame has to be hidden before lit_ changes, as lit_ is the sole note of which one is
    // on.
    setShown(at("frame", lit_), false);
    lit_ = slot;
    setShown(at("frame", lit_), true);
    playEffect(AudioFileTable::common_change_filter);
}

void LuckyGuyLayer::showPrize(const Value& gained) {
    // Lowered first, because refreshUI returns early while it is set and the redraw below would
    // show nothing new.
    isTurning_ = false;
    setShown(at("frame", lit_), false);
    playEffect(AudioFileTable::tavern_pop_item);
    const Value prize = gained.rows().front();
    // lit_ still names the winning slot although its frame is hidden. The position is taken before
    // the redraw, which builds the icons anew.
    if (const Node* place = owner.node(at("itemIcon", lit_))) {
        const Vec2 from = toOwn(place->toWorld({0, 0}));
        raiseLuckSign(*this, from, wheel_, prize["luckValue"].number());
        createFlyStar(prize["itemId"].text(), from);
    }
    announceHeroes(gained, true);
    redraw();
    askForWinners();
}

void LuckyGuyLayer::createFlyStar(const std::string& itemId, Vec2 from) {
    const Node* target = owner.node("gainItem");
    if (itemId.empty() || !target) return;
    // The flying icon belongs to the page and not to the slot, so clearing the slots in the redraw
    // does not cut its flight short. It removes itself at the end.
    Node* icon = addChild(createItemIcon(itemId), 100);
    icon->setPosition(from);
    const Size size = target->contentSize();
    const Vec2 to = toOwn(target->toWorld({size.width / 2, size.height / 2}));
    icon->run(sequence(together(moveTo(1, to), fadeOut(1), scaleTo(1, 0.3f)), removeSelf()));
}

void LuckyGuyLayer::runTenSuccHandler(const Value& reply) {
    const Value told = ActivityData::told(reply, key());
    if (!told) return;
    // A further ten turns replace the window of the last ones. The pointer is weak, so a window
    // that is already gone is simply passed over.
    if (tenTurns_) tenTurns_->remove();
    tenTurns_ = openWindow<LuckyRunTenLayer>(wheel_, told["gainawards"]);
    redraw();
    askForWinners();
}
