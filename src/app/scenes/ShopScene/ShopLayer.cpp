/*
 * Runs the window of every kind of shop: a table gives each kind its look, and shop_ holds what
 * the server told last, from which the shelves are drawn. take is the one place that replaces
 * shop_. The first request, the quiet ones by timer, a paid refresh and a purchase all end there,
 * so an open offer is compared, the shelves redrawn and the next delivery shown each time.
 * Merchants who only visit also have a countdown, and the window closes after their farewell. The
 * outcome of a purchase arrives as a notification, not as a reply to a request made here.
 */
#include "app/scenes/ShopScene/ShopLayer.h"

#include "app/data/Currency.h"
#include "app/data/GuideData.h"
#include "app/data/ShopData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/MainScene/PopMenuLayer.h"
#include "app/scenes/MainScene/TittleMenuLayer.h"
#include "app/scenes/Screens.h"
#include "app/scenes/ShopScene/SaleItemLayer.h"
#include "app/scenes/ShopScene/ShopCard.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/Lists.h"
#include "app/util/AudioFile.h"
#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "platform/Settings.h"

// The pictures and texts of one kind of shop, matched to its ShopKind by type. Without
// cannotRefresh, those who cannot pay see the tip about diamonds instead. A null guide means no
// guide at all, an empty one a guide without text.
struct ShopLook {
    std::string_view type;
    const char *keeper, *ground, *title, *shade, *card;
    // The question before a paid refresh, what is said to those who cannot pay it, and the guide to it.
    const char *refreshTip, *cannotRefresh, *guide;
    // Of the hour at which people trade here.
    Color light = {};
};

namespace {

constexpr Color night{104, 112, 170}, evening{255, 200, 168};
constexpr ShopLook looks[] = {
    {"A", "shop_head.png", "window.png", "shop_title_bg_1.png", "shop_shader.png", "shop_product_bg.png",
     "shop.shopARefreshTip", nullptr, "guide.tip32"},
    {"B", "shop_head_2.png", "shop_2_bg.png", "shop_2_title_bg.png", "shop_shader_2.png", "shop_product_bg_2.png",
     "shop.shopBRefreshTip", nullptr, "guide.tip35"},
    {"C", "shop_head_3.png", "shop_bg_3.png", "crusade_title_bg.png", "shop_shader_3.png", "crusade_cell_bg.png",
     "shop.shopCRefreshTip", nullptr, "guide.tip34", night},
    {"P", "shop_head_arena.png", "shop_bg_2.png", "shop_title_bg_2.png", "shop_shader_arena.png",
     "shop_product_bg_2.png", "shop.shopPRefreshTip", "arena.shopCannotRefresh", "guide.tip33"},
    {"T", "shop_head_tb.png", "crusade_shop_bg.png", "crusade_title_bg.png", "shop_shader_crusade.png",
     "crusade_cell_bg.png", "shop.shopTRefreshTip", "crusade.shopCannotRefresh", "guide.tip36", evening},
    {"diamondLuck", "shop_head_4.png", "window.png", "shop_title_bg_purple.png", "shop_shader.png",
     "shop_product_bg.png", "guide.tip32", "lucky.diamondLuckCannotRefresh", "guide.tip32"},
    {"goldLuck", "shop_head_5.png", "window.png", "shop_title_bg_purple.png", "shop_shader.png", "shop_product_bg.png",
     "guide.tip33", "lucky.goldLuckCannotRefresh", "guide.tip33"},
    {"raid", "shop_head_guild.png", "shop_bg_2.png", "guild_shop_title.png", "shop_shader_arena.png",
     "guild_shop_cellbg.png", "guide.tip32", "team.shopCannotRefresh", nullptr},
    {"peak", "shop_head_peak.png", "shop_bg_peak.png", "shop_title_bg_peak.png", "shop_shader_peak.png",
     "shop_product_bg_peak.png", "guide.tip32", "peak.shopCannotRefresh", ""},
};
// lookOf dereferences whatever it finds, so a kind without a row in the table must not compile.
static_assert(std::ranges::all_of(shopKinds, [](const ShopKind& kind) {
    return std::ranges::find(looks, kind.type, &ShopLook::type) != std::end(looks);
}));

const ShopLook& lookOf(const ShopKind& kind) {
    return *std::find_if(std::begin(looks), std::end(looks),
                         [&](const ShopLook& look) { return look.type == kind.type; });
}

// The member pointers let all visitors share one countdown, while each has its own test and its
// own clock in ShopData.
struct Visitor {
    std::string_view type;
    bool (ShopData::*isVisiting)() const;
    std::int64_t (ShopData::*leftTime)() const;
    const char* goodbye;
};
constexpr Visitor visitors[] = {
    {"B", &ShopData::isShopBTempOpen, &ShopData::getShopBLeftTime, "shop.shopBTimeOverTip"},
    {"C", &ShopData::isShopCTempOpen, &ShopData::getShopCLeftTime, "shop.shopCTimeOverTip"},
};

// Null for kinds that do not visit, and also for a visitor's kind while no visit is on; the shop
// then shows its next delivery like the others.
const Visitor* findVisitor(std::string_view type) {
    for (const Visitor& visitor : visitors)
        if (visitor.type == type && (*shopData.*visitor.isVisiting)()) return &visitor;
    return nullptr;
}

// The shift to the player's zone can take the hour out of 0 to 23. Hour 21 shifted by 5 is 26,
// which reads as tomorrow at 50 % 24 = 2. Hour 2 of day 1 shifted by -5 is -3, which is still
// today, at 21.
std::string whenDelivered(const Value& next) {
    const int hour = next["hour"].whole() + DateUtil::diffZone();
    // The server's tomorrow may still be today here, and the other way round.
    const bool isTomorrow = hour >= 24 || (hour >= 0 && next["day"].number() == 1);
    return LocalizedString(isTomorrow ? "shop.tomorrow" : "shop.today") +
           LocalizedString("shop.hour", (hour + 24) % 24);
}

}  // namespace

// Members are set up in the order of their declaration in the class. look_ and keeper_ are both
// made from kind_, so kind_ has to stay declared before them.
ShopLayer::ShopLayer(std::string_view shopType)
    : Window("ShopLayer"),
      kind_(findShopKind(shopType)),
      look_(lookOf(kind_)),
      keeper_(*this, kind_.talk, [this] { talk(situation_); }) {
    dress();
    onTap("refreshItem", &ShopLayer::refreshItemHandler);
    observe(NOTI_TIMER, &ShopLayer::showDeparture);
    observe(NOTI_TIMER_40S, &ShopLayer::askAgain);
    // After a refusal the shop is fetched again, so that shelves which no longer match the
    // server's are replaced.
    observe(BUY_GOODS_REFUSED, &ShopLayer::askAgain);
    // Gold can change which prices are payable, so the shelves are redrawn from the shop_ at hand,
    // without a request.
    observe(NOTI_GOLD, [this](const GoldChange&) { showGoods(); });
    observe(BUY_GOODS_SUCCESS, &ShopLayer::buyGoodsHandler);
    if (kind_.currency == "diamond") add<TittleMenuLayer>();
    add<PopMenuLayer>(true, false);
}

void ShopLayer::dress() {
    setColor("market", look_.light);
    setImage("head", look_.keeper);
    setImage("shopBg", look_.ground);
    setImage("tittleBg", look_.title);
    setImage("shaderBg1", look_.shade);
    setImage("shaderBg2", look_.shade);
    if (const std::string name = getShopName(kind_); !name.empty()) setText("shopTittle", name);
    setShown("numberBg", kind_.currency != "diamond");
    setImage("token", findCurrency(kind_.currency)->rewardIcon);
    // No reply has come yet, so this only chooses between the line for the next delivery and the
    // one for the departure.
    showNextDelivery();
}

void ShopLayer::onEnter() {
    Window::onEnter();
    // Called at once, or the time left would not be written before the next tick of the timer.
    showDeparture();
    dispatcher.doAction(kind_.refreshAuto, {}, bind([this](const Value& reply) { take(reply, Speaks); }));
    if (kind_.currency == "diamond") offerSaleOfItems();
}

// --- what the server tells

void ShopLayer::take(const Value& reply, Voice voice) {
    // kind_.reply names the part of the reply that describes this shop. It is stored first,
    // because closeOldOffer, showGoods and showNextDelivery all read shop_.
    shop_ = reply["info"][kind_.reply];
    closeOldOffer();
    showGoods();
    showNextDelivery();
    if (voice == Speaks) talk(situation_);
}

void ShopLayer::askAgain() {
    // Nothing is asked before the server has named a next delivery, nor once the merchant has
    // left.
    if (!shop_.has("nextTime") || hasLeft_) return;
    dispatcher.doNoloadingAction(kind_.refreshAuto, {}, bind([this](const Value& reply) { take(reply, Silent); }));
}

void ShopLayer::buyGoodsHandler(const Value& reply) {
    // Bought in another shop, which lies over this one.
    if (!reply["info"].has(kind_.reply)) return;
    // take stays silent because a purchase has a line of its own. The guide comes last, as it
    // looks at the statuses that have just arrived.
    take(reply, Silent);
    talk("buy");
    checkRefreshGuide();
}

// Whoever confirms buys what is shown, not what lies in its place since a moment ago.
void ShopLayer::closeOldOffer() {
    if (!offer_) return;
    const Value now = shop_["goods"][std::to_string(offer_->slot())];
    // A difference in one of these fields is enough to close the offer. The status is not
    // compared, so goods that are now sold but otherwise the same leave it open.
    for (const char* field : {"items", "amount", "price", "type", "discount"})
        if (!(now[field] == offer_->goods()[field])) return offer_->close();
}

// --- the shelves

void ShopLayer::showGoods() {
    setText("gold", findCurrency(kind_.currency)->balance());
    if (!shop_) return;
    // The list is built once, when there is a shop to show, and reloaded afterwards. Its callbacks
    // read shop_ when they are called, so replacing shop_ and reloading is all that an update
    // takes.
    if (shelves_) return shelves_->reloadInPlace();
    shelves_ = showCells(
        owner.node("tableViewRect"), "ShopTableViewCell", [this] { return static_cast<int>(shop_["goods"].size()); },
        [this](int slot, Panel& card) { fill(slot, card); }, TableView::Direction::Horizontal);
}

void ShopLayer::fill(int slot, Panel& card) {
    const Value goods = shop_["goods"][std::to_string(slot)];
    // An empty slot keeps its place on the shelf as an invisible card.
    card.setVisible(goods.present());
    if (!goods) return;
    card.setName("goods" + std::to_string(slot));
    fillShopCard(goods, look_.card, card);
    card.onTap([this, slot] { tap(slot); });
}

void ShopLayer::tap(int slot) {
    // Read at the moment of the tap and not kept from fill, since shop_ may have been replaced in
    // between. Only goods with status 0 can be offered.
    const Value goods = shop_["goods"][std::to_string(slot)];
    if (goods["status"].number() != 0) return talk("touchSoldGoods");
    // An offer that is still open makes way, so there is one at a time and offer_ refers to the
    // latest.
    if (offer_) offer_->remove();
    offer_ = openWindow<BuyItemConfirmLayer>(goods, slot, kind_.buy);
}

// --- new goods

void ShopLayer::refreshItemHandler() {
    if (!shop_) return;
    // The same count goes into the question and into the cost, so both fit the shop as it was told
    // last.
    const int times = shop_["times"].whole();
    const auto refresh = [this] {
        const std::optional<Value> wheel = wheelParameter(kind_.currency);
        // Without a parameter nothing is sent, and the keeper's situation stays as it was.
        if (!wheel) return;
        // Set before the request, because take lets the keeper speak for situation_ once the reply
        // is there.
        situation_ = "resetShop";
        dispatcher.doAction(kind_.refreshByHands, *wheel, bind([this](const Value& reply) {
                                playEffect(AudioFileTable::common_shop_refresh_success);
                                take(reply, Speaks);
                            }));
    };
    const auto cannotPay = [this] {
        look_.cannotRefresh ? (void)co::showTipText(LocalizedString(look_.cannotRefresh)) : showAddDiamondTip();
    };
    const std::string question =
        LocalizedString(look_.refreshTip) + "\n" + LocalizedString("shop.refreshTimesTip", times);
    add<CostTipDialog>(question, getRefreshCost(kind_, times), kind_.currency, refresh, cannotPay);
}

void ShopLayer::showNextDelivery() {
    const bool isVisiting = findVisitor(kind_.type) != nullptr;
    setShown("updateLayer", !isVisiting);
    setShown("leaveTip", isVisiting);
    // Before the first reply, or without a day in it, the text is left alone.
    if (const Value next = shop_["nextTime"]; next.has("day")) setText("updateTime", whenDelivered(next));
}

void ShopLayer::showDeparture() {
    const Visitor* visitor = findVisitor(kind_.type);
    if (!visitor) return;
    const std::int64_t seconds = (*shopData.*visitor->leftTime)();
    setText("leaveTip", LocalizedString("shop.leaveTip", DateUtil::second2dhms(seconds)));
    // The timer goes on ticking behind the farewell. hasLeft_ keeps it from opening a second one,
    // and also ends the quiet requests of askAgain.
    if (seconds > 0 || hasLeft_) return;
    hasLeft_ = true;
    if (offer_) offer_->remove();
    co::newTipDialog(LocalizedString(visitor->goodbye), bind([this] { close(); }));
}

// Remembers the situation, so that a tap on the keeper brings a line about what happened last and
// not the greeting again. Only the pointer is kept, so the text has to live as long as the window,
// as string literals do.
void ShopLayer::talk(const char* situation) {
    situation_ = situation;
    keeper_.say(situation);
}

// The first time that everything is sold, the player learns how there is more.
void ShopLayer::checkRefreshGuide() {
    if (!look_.guide || !shopData->canShopRefreshGuide(kind_.type)) return;
    // One piece with status 0 is still for sale, and then the guide waits for a later purchase.
    for (const auto& [slot, goods] : shop_["goods"].entries())
        if (goods["status"].number() == 0) return;
    const std::optional<std::string> text = *look_.guide ? std::optional(LocalizedString(look_.guide)) : std::nullopt;
    // The guide counts as seen when this callback runs, not when it is shown. It captures the type
    // and not the window.
    const auto refresh = [type = kind_.type] { settings.set(getShopGuideKey(type), true); };
    GuideHelper::guideAtNode(owner.node("refreshItem"), text, refresh, {.swallowTouches = true});
}
