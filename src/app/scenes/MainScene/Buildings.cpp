#include "app/scenes/MainScene/Buildings.h"

#include <cstring>

#include "app/data/ActivityData.h"
#include "app/data/BoxData.h"
#include "app/data/GuideData.h"
#include "app/data/HerobookData.h"
#include "app/data/LevelGuideData.h"
#include "app/data/LoginData.h"
#include "app/data/MailData.h"
#include "app/data/ShopData.h"
#include "app/data/VipData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Icons.h"
#include "app/util/Localizable.h"
#include "app/util/Touches.h"
#include "platform/Settings.h"
#include "scene/Armature.h"

struct Building {
    // Nodes of the layout.
    const char *sign, *area;
    Screen screen;
    // The sign is grey until this is open; with a tip, the door stays closed too.
    std::string_view feature = {};
    const char* closedTip = nullptr;
    // Remembers that the feature has opened and was not visited yet; the mark over the building shows it.
    std::string (*guideKey)() = nullptr;
    const char* guide = nullptr;
};

struct Merchant {
    // Nodes of the layout; the animation is also the name of the shop in activities.
    const char *sign, *area, *animation, *discount, *guide;
    std::string (*guideKey)();
    Screen screen;
    bool (ShopData::*isHere)() const;
    const char *signHere, *signAway;
    // Players of a high VIP level may ask an absent merchant to stay for good.
    bool (*canSummon)(std::optional<int> vipLevel);
    double (*price)();
    const char* question;
    HttpAction summon;
};

namespace {

// The hub scrolls to the last one of those that are new.
constexpr Building buildings[] = {
    {"pveItem", "pveBtn", Screen::Campaign},
    {"tavernItem", "tavernBtn", Screen::Tavern},
    {"rankListItem", "rankListBtn", Screen::Rankings},
    {"herobookItem", "herobookBtn", Screen::Handbook},
    {"mailboxItem", "mailBtn", Screen::Mail, MAIL},
    {"exerciseItem", "excerciseBtn", Screen::HeroTrial, PRACTISE, "main.heroTrailOpenTip", getHeroTrailGuideKey,
     "guideHeroTrial"},
    {"enhanceItem", "enchanceBtn", Screen::Enchanting, EQUIPSTRENGTH, "main.enchantOpenTip", getEnchanceGuideKey,
     "guideEnchance"},
    {"cotItem", "timeCaveBtn", Screen::TimeCave, TIMECAVE, "main.timeCaveOpenTip", getTimeCaveGuideKey,
     "guideTimeCave"},
    {"arenaItem", "arenaBtn", Screen::Arena, ARENA, "main.pvpOpenTip", getArenaGuideKey, "guideArena"},
    {"shopItem", "shopBtn", Screen::Market, SHOP, "main.shopOpenTip", getShopAGuideKey, "guideShopA"},
    {"crusadeItem", "crusadeBtn", Screen::Crusade, FLAMINGBATTLE, "main.crusadeOpenTip", getFlameGuideKey,
     "guideFlaming"},
    {"guildItem", "guildBtn", Screen::Guild, UNION, "main.guildOpenTip", getGuildGuideKey, "guideGuild"},
    {"peakItem", "peakBtn", Screen::PeakArena, PEAKARENA, "main.peakOpenTip", getPeakArenaGuideKey},
    {"prophesyPoolItem", "prophesyPoolBtn", Screen::ProphecyPool, POOL, "main.peakOpenTip", getPoolGuideKey,
     "guidePool"},
};

constexpr Merchant merchants[] = {
    {.sign = "shopBItem",
     .area = "shopBBtn",
     .animation = "shopB",
     .discount = "shopBDiscount",
     .guide = "guideShopB",
     .guideKey = getShopBGuideKey,
     .screen = Screen::GoblinShop,
     .isHere = &ShopData::isShopBDisplay,
     .signHere = "main_shop_title_2.png",
     .signAway = "main_summonsshop_title.png",
     .canSummon = canSummonShopB,
     .price = getSummonShopBPrice,
     .question = "shop.summonShopBTip",
     .summon = request::SHOP_FOREVERB},
    {.sign = "shopCItem",
     .area = "shopCBtn",
     .animation = "shopC",
     .discount = "shopCDiscount",
     .guide = "guideShopC",
     .guideKey = getShopCGuideKey,
     .screen = Screen::NightShop,
     .isHere = &ShopData::isShopCDisplay,
     .signHere = "main_shop_title_3.png",
     .signAway = "main_summonssshop_title.png",
     .canSummon = canSummonShopC,
     .price = getSummonShopCPrice,
     .question = "shop.summonShopCTip",
     .summon = request::SHOP_FOREVERC},
};

struct RedPoint {
    const char* name;
    bool (*isDue)();
};
constexpr RedPoint redPoints[] = {
    {"boxRedPoint", [] { return boxData->haveFreeBox(); }},
    {"mailRedPoint", [] { return mailData->hasUnReadMail(); }},
    {"herobookRedPoint", [] { return !loginData->selServerIsAudit() && herobookShowResPoint(); }},
};

constexpr Color open{255, 255, 255}, closed{125, 125, 125};
constexpr double lockSeconds = 0.3;

// "main_pve_title.png" and "main_pve_title_press.png". Two fingers may press the same sign.
void showPressed(Sprite* sign, bool isPressed) {
    constexpr std::string_view mark = "_press";
    std::string image = sign->image();
    if (const std::size_t marked = image.find(mark); marked != std::string::npos) image.erase(marked, mark.size());
    if (isPressed) image.insert(image.find("_title") + std::strlen("_title"), mark);
    sign->setImage(image);
}

bool isHere(const Merchant& merchant) { return (*shopData.*merchant.isHere)(); }

}  // namespace

Buildings::Buildings(Panel& layout) : layout_(layout) {
    const bool isReview = loginData->selServerIsAudit();
    for (const Building& building : buildings) {
        if (isReview && building.screen == Screen::Handbook) {
            for (const char* name : {"herobook", "herobookItem"}) layout.setShown(name, false);
            continue;
        }
        wire(building.sign, building.area, [this, &building] { visit(building); });
    }
    for (const Merchant& merchant : merchants) {
        wire(merchant.sign, merchant.area, [this, &merchant] { visit(merchant); });
    }
}

// The one that lies on top takes the touch, so that a tap where buildings overlap opens one of them.
void Buildings::wire(std::string_view signName, std::string_view areaName, std::function<void()> visit) {
    auto* sign = layout_.owner.get<Sprite>(signName);
    Node* area = layout_.owner.node(areaName);
    const auto opens = [visit = std::move(visit)](Vec2) { visit(); };
    registerClickEvent(
        sign, opens,
        {.began = [sign](Vec2) { showPressed(sign, true); }, .ended = [sign](Vec2) { showPressed(sign, false); }});
    registerClickEvent(
        area, opens,
        {.began = [area](Vec2) { area->setOpacity(255); }, .ended = [area](Vec2) { area->setOpacity(0); }});
}

void Buildings::visit(const Building& building) {
    if (building.closedTip && !isFuncOpen(building.feature)) {
        const std::optional<int> level = getOpenLevel(building.feature);
        co::showTipText(LocalizedString(building.closedTip, level ? Value(*level) : Value()));
        return;
    }
    const bool isFirstVisit = building.guideKey && takeFirstVisit(building.guideKey());
    if (isFirstVisit) refreshMenuState();

    Weak<Node>& opened = opened_[building.sign];
    if (openNewUI_.isRunning() || opened) return;
    opened = openScreen(building.screen, isFirstVisit);
    limitUI();
}

void Buildings::visit(const Merchant& merchant) {
    if (!isHere(merchant)) {
        if (merchant.canSummon({})) offerStay(merchant);
        return;
    }
    if (takeFirstVisit(merchant.guideKey(), true)) refreshMenuState();
    Weak<Node>& opened = opened_[merchant.sign];
    if (!opened) opened = openScreen(merchant.screen);
}

void Buildings::offerStay(const Merchant& merchant) {
    Weak<Node>& offer = opened_["offer"];
    if (offer) return;
    const auto summon = [this, request = merchant.summon] {
        dispatcher.doAction(request, {}, layout_.owner.node("contentLayer")->bind([this] { refreshMenuState(); }));
    };
    offer = openWindow<CostTipDialog>(LocalizedString(merchant.question), merchant.price(), "diamond", summon,
                                      showAddDiamondTip);
}

void Buildings::limitUI() {
    openNewUI_ = layout_.owner.node("contentLayer")->after(lockSeconds, [] {});
}

void Buildings::refreshMenuState() {
    for (const Building& building : buildings) {
        if (building.guide) layout_.setShown(building.guide, settings.get(building.guideKey()).flag());
        if (!building.feature.empty()) layout_.setColor(building.sign, isFuncOpen(building.feature) ? open : closed);
    }
    for (const Merchant& merchant : merchants) refresh(merchant);

    const bool hasMail = mailData->hasUnReadMail();
    if (hasMail == mailLastState_) return;
    mailLastState_ = hasMail;
    layout_.owner.get<Armature>("mail")->play(hasMail ? "Full" : "Empty", Loop::Forever);
}

void Buildings::refresh(const Merchant& merchant) {
    const bool here = isHere(merchant), shown = here || merchant.canSummon({});
    auto* sign = layout_.owner.get<Sprite>(merchant.sign);
    Node *cart = layout_.owner.node(merchant.animation), *area = layout_.owner.node(merchant.area);
    sign->setImage(here ? merchant.signHere : merchant.signAway);
    cart->setOpacity(here ? 255 : 125);
    for (Node* node : {static_cast<Node*>(sign), cart, area}) node->setVisible(shown);
    showDiscount(merchant, shown);
    layout_.setShown(merchant.guide, here && settings.get(merchant.guideKey()).flag(true));
}

void Buildings::showDiscount(const Merchant& merchant, bool isShown) {
    const double tenths = activityData->getDiscountByShopKey(merchant.animation);
    Node* ground = layout_.owner.node(merchant.discount);
    ground->setVisible(isShown && tenths != noDiscount);
    ground->removeAllChildren();
    if (!ground->isVisible()) return;
    Node* badge = ground->addChild(createDiscountBadge(tenths));
    badge->setPosition(ground->contentSize().width / 2, ground->contentSize().height / 2);
    badge->setScale(0.75f);
}

const Node* Buildings::newest() const {
    const char* sign = nullptr;
    for (const Building& building : buildings) {
        if (building.guideKey && settings.get(building.guideKey()).flag()) sign = building.sign;
    }
    for (const Merchant& merchant : merchants) {
        if (isHere(merchant) && settings.get(merchant.guideKey()).flag(true)) sign = merchant.sign;
    }
    return sign ? layout_.owner.node(sign) : nullptr;
}

void Buildings::refreshRedPoint() {
    for (const RedPoint& point : redPoints) layout_.setShown(point.name, point.isDue());
}
