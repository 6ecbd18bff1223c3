/*
 * Runs the buildings of the hub from one constant table, which names the nodes, the screen and the
 * conditions of each. The constructor wires the touches of each row, and both a tap and enter()
 * lead to visit(), which deals with absent merchants, locks and first visits before it opens a
 * screen. refreshMenuState() and refreshRedPoint() redraw the signs from the data models and have
 * to be called when that data changes. Handlers keep references to table rows, which is possible
 * because the table lives as long as the program.
 */
#include "app/scenes/MainScene/Buildings.h"

#include <cstring>

#include "app/data/ActivityData.h"
#include "app/data/ArenaData.h"
#include "app/data/BoxData.h"
#include "app/data/ChristmasData.h"
#include "app/data/GuideData.h"
#include "app/data/GuildData.h"
#include "app/data/HerobookData.h"
#include "app/data/LevelGuideData.h"
#include "app/data/LoginData.h"
#include "app/data/MailData.h"
#include "app/data/PeakData.h"
#include "app/data/ShopData.h"
#include "app/data/SignInData.h"
#include "app/data/VipData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Icons.h"
#include "app/util/Localizable.h"
#include "app/util/Touches.h"
#include "platform/Settings.h"
#include "scene/Armature.h"
#include "scene/Label.h"

// The sign of a merchant changes with his coming and going.
struct Merchant {
    // Of his cart; also the name of the shop in activities.
    const char* animation;
    const char *discount, *signHere, *signAway;
    // Players of a high VIP level may ask an absent merchant to stay for good.
    bool (*canSummon)(std::optional<int> vipLevel);
    double (*price)();
    const char* question;
    HttpAction summon;
};

// A row needs its sign, area and screen. With the rest left out, the building is there at all
// times, is never new and never locked. A feature without a closedTip only greys the sign: the
// mailbox looks closed before its feature opens, yet a tap still leads inside.
struct Building {
    // Nodes of the layout.
    const char *sign, *area;
    Screen screen;
    // The sign is grey until this is open; with a tip, the door stays closed too.
    std::string_view feature = {};
    const char* closedTip = nullptr;
    // Remembers that the feature has opened and was not visited yet; the mark over the building shows it.
    std::string (*guideKey)() = nullptr;
    // The node of that mark. A row with a guideKey but no guide, as the peak arena has, can still
    // be the one newest() finds, but no mark is shown for it.
    const char* guide = nullptr;
    // Some stand in the town only at times.
    bool (*isThere)() = nullptr;
    const Merchant* merchant = nullptr;
};

namespace {

constexpr Merchant goblin{.animation = "shopB",
                          .discount = "shopBDiscount",
                          .signHere = "main_shop_title_2.png",
                          .signAway = "main_summonsshop_title.png",
                          .canSummon = canSummonShopB,
                          .price = getSummonShopBPrice,
                          .question = "shop.summonShopBTip",
                          .summon = request::SHOP_FOREVERB};
constexpr Merchant nightMerchant{.animation = "shopC",
                                 .discount = "shopCDiscount",
                                 .signHere = "main_shop_title_3.png",
                                 .signAway = "main_summonssshop_title.png",
                                 .canSummon = canSummonShopC,
                                 .price = getSummonShopCPrice,
                                 .question = "shop.summonShopCTip",
                                 .summon = request::SHOP_FOREVERC};

// A door opens what app/scenes/Screens.cpp has for its screen, and says that it is not open yet while that has nothing.
// The town scrolls to the last building that is new.
constexpr Building buildings[] = {
    {"pveItem", "pveBtn", Screen::Campaign},
    {"tavernItem", "tavernBtn", Screen::Tavern},
    {"rankListItem", "rankListBtn", Screen::Rankings},
    {.sign = "herobookItem",
     .area = "herobookBtn",
     .screen = Screen::Handbook,
     .isThere = [] { return !loginData->selServerIsAudit(); }},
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
    {.sign = "shopBItem",
     .area = "shopBBtn",
     .screen = Screen::GoblinShop,
     .guideKey = getShopBGuideKey,
     .guide = "guideShopB",
     .isThere = [] { return shopData->isShopBDisplay(); },
     .merchant = &goblin},
    {.sign = "shopCItem",
     .area = "shopCBtn",
     .screen = Screen::NightShop,
     .guideKey = getShopCGuideKey,
     .guide = "guideShopC",
     .isThere = [] { return shopData->isShopCDisplay(); },
     .merchant = &nightMerchant},
    {"peakItem", "peakBtn", Screen::PeakArena, PEAKARENA, "main.peakOpenTip", getPeakArenaGuideKey},
    {.sign = "christmasTreeItem",
     .area = "christmasTreeBtn",
     .screen = Screen::CardFlip,
     .isThere = [] { return christmasData->isActOpen(); }},
    {"prophesyPoolItem", "prophesyPoolBtn", Screen::ProphecyPool, POOL, "main.peakOpenTip", getPoolGuideKey,
     "guidePool"},
};

// The marks of something to do in the hub's layout, each with the question to its model. Those that nobody names stay
// hidden.
struct RedPoint {
    const char* name;
    bool (*isDue)();
};
constexpr RedPoint redPoints[] = {
    {"boxRedPoint", [] { return boxData->haveFreeBox(); }},
    {"signInRedPoint", [] { return signInData->canSignIn(); }},
    {"mailRedPoint", [] { return mailData->hasUnReadMail(); }},
    {"herobookRedPoint", herobookShowResPoint},
    {"guildRedPoint", [] { return guildData->getHasApplyGuildData(); }},
    {"arenaRedPoint", [] { return arenaData->pvpDefeated(); }},
    {"christmasTreeRedPoint", [] { return christmasData->isActOpen() && christmasData->hasFreeCard(); }},
    {"peakRedPoint", [] { return peakData->pvpDefeated(); }},
};

// How long after an opening visit() turns down further taps, whichever building they hit.
constexpr double lockSeconds = 0.3;
// Opacity of the pressed area. At rest it is 0, so the area takes touches without being seen.
constexpr int lightBeforeADoor = 95;

// With its words, but not with the mark on its corner.
void light(Node& sign, bool isOpen) {
    constexpr std::uint8_t dim = 125;
    sign.setColor(isOpen ? Color{} : Color{dim, dim, dim});
    for (const auto& child : sign.children())
        if (auto* words = dynamic_cast<Label*>(child.get())) words->setOpacity(isOpen ? 255 : dim);
}

// "main_pve_title.png" and "main_pve_title_press.png". Two fingers may press the same sign.
void showPressed(Sprite* sign, bool isPressed) {
    constexpr std::string_view mark = "_press";
    std::string image = sign->image();
    // The old mark is cut out first, so a second press of a pressed sign does not double it.
    // "main_shop_title_2.png" becomes "main_shop_title_press_2.png", and a release brings the
    // first name back. The place is found by "_title", which the name of each sign's image must
    // therefore contain.
    if (const std::size_t marked = image.find(mark); marked != std::string::npos) image.erase(marked, mark.size());
    if (isPressed) image.insert(image.find("_title") + std::strlen("_title"), mark);
    sign->setImage(image);
}

bool isThere(const Building& building) { return !building.isThere || building.isThere(); }

// Merchants are new to those who have never seen them.
bool isNewAtFirst(const Building& building) { return building.merchant != nullptr; }
bool isNew(const Building& building) {
    // The conditions run from left to right, so guideKey is not called when it is null. The value
    // given to flag() stands in while nothing has been saved: a merchant then counts as new,
    // another building does not.
    return building.guideKey && isThere(building) && settings.get(building.guideKey()).flag(isNewAtFirst(building));
}

}  // namespace

Buildings::Buildings(Panel& layout) : layout_(layout) {
    for (const Building& building : buildings) wire(building);
}

// The one that lies on top takes the touch, so that a tap where buildings overlap opens one of them.
void Buildings::wire(const Building& building) {
    auto* sign = layout_.owner.get<Sprite>(building.sign);
    Node* area = layout_.owner.node(building.area);
    const auto opens = [this, &building](Vec2) { visit(building); };
    // Whichever is touched, house and sign give way together.
    struct Presses {
        NodePress sign, house;
    };
    // Sign and area share this one state, and their handlers keep it alive after wire() has
    // returned.
    const auto presses = std::make_shared<Presses>();
    const auto wireTouch = [&, house = area->parent()](Node* touched, const std::function<void(bool isPressed)>& show) {
        // Copies, not references: what the surrounding lambda refers to is gone when wire()
        // returns, while these handlers stay with the nodes.
        const auto began = [=](Vec2) {
            presses->sign.begin(sign);
            presses->house.begin(house, NodePress::Around::Feet);
            show(true);
        };
        const auto ended = [=](Vec2) {
            presses->sign.end(sign);
            presses->house.end(house);
            show(false);
        };
        registerClickEvent(touched, opens, {.began = began, .ended = ended});
    };
    wireTouch(sign, [sign](bool isPressed) { showPressed(sign, isPressed); });
    wireTouch(area, [area](bool isPressed) { area->setOpacity(isPressed ? lightBeforeADoor : 0); });
}

// Takes the first row with that screen. A screen without a building is ignored.
void Buildings::enter(Screen screen) {
    for (const Building& building : buildings) {
        if (building.screen == screen) return visit(building);
    }
}

void Buildings::visit(const Building& building) {
    // Comes before all else, as an absent merchant has no shop to open. A tap on his sign can only
    // lead to the offer to make him stay.
    if (building.merchant && !isThere(building)) return offerStay(*building.merchant);
    if (building.closedTip && !isFuncOpen(building.feature)) {
        // A feature may have no level at which it opens. The text then gets an empty value in
        // place of a number.
        const std::optional<int> level = getOpenLevel(building.feature);
        co::showTipText(LocalizedString(building.closedTip, level ? Value(*level) : Value()));
        return;
    }
    const bool isFirstVisit = building.guideKey && takeFirstVisit(building.guideKey(), isNewAtFirst(building));
    // Puts the mark out at once instead of at the next refresh from outside.
    if (isFirstVisit) refreshMenuState();

    // The first visit creates an empty entry. Later the weak reference tells whether the
    // building's last screen still exists: while it does, another tap opens no second one, and
    // once it is gone the building can be entered again. The keys point to the string literals of
    // the table, so they stay valid.
    Weak<Node>& opened = opened_[building.sign];
    if (openNewUI_.isRunning() || opened) return;
    opened = openScreen(building.screen, isFirstVisit);
    limitUI();
}

void Buildings::offerStay(const Merchant& merchant) {
    // One offer at a time. canSummon() is asked in the same way as in refreshMerchant(), so an
    // absent merchant who is shown is also one who can be asked to stay.
    if (offer_ || !merchant.canSummon({})) return;
    const auto summon = [this, request = merchant.summon] {
        // Buildings is not a node itself, so the callback is bound through a node of the layout.
        // The refresh then swaps the merchant's sign.
        dispatcher.doAction(request, {}, layout_.owner.node("contentLayer")->bind([this] { refreshMenuState(); }));
    };
    offer_ = openWindow<CostTipDialog>(LocalizedString(merchant.question), merchant.price(), "diamond", summon,
                                       showAddDiamondTip);
}

void Buildings::limitUI() {
    // The action does nothing when it ends. It is there so that visit() can ask whether it is
    // still running.
    openNewUI_ = layout_.owner.node("contentLayer")->after(lockSeconds, [] {});
}

void Buildings::refreshMenuState() {
    for (const Building& building : buildings) {
        if (building.guide) layout_.owner.node(building.guide)->setVisible(isNew(building));
        // Merchants go their own way because absence does not always hide them. The other
        // buildings with an isThere are simply shown or hidden, and those without one are left as
        // they are.
        if (building.merchant) {
            refreshMerchant(building);
        } else if (building.isThere) {
            show(building, building.isThere());
        }
        if (!building.feature.empty()) light(*layout_.owner.node(building.sign), isFuncOpen(building.feature));
    }

    const bool hasMail = mailData->hasUnReadMail();
    // The animation is started only on a change, as each call would otherwise begin the loop anew.
    // The remembered state starts as false, so without unread mail the first refresh leaves the
    // mailbox as the layout has it.
    if (hasMail == mailLastState_) return;
    mailLastState_ = hasMail;
    layout_.owner.get<Armature>("mail")->play(hasMail ? "Full" : "Empty", Loop::Forever);
}

// The area hangs on the figure.
void Buildings::show(const Building& building, bool isShown) {
    layout_.owner.node(building.sign)->setVisible(isShown);
    layout_.owner.node(building.area)->parent()->setVisible(isShown);
}

void Buildings::refreshMerchant(const Building& building) {
    const Merchant& merchant = *building.merchant;
    // Three cases: a merchant who is here has his own sign and full opacity; one who is away but
    // can be asked to stay is shown with the other sign and a pale cart; one who is away and
    // cannot be asked is hidden.
    const bool isHere = isThere(building), isShown = isHere || merchant.canSummon({});
    show(building, isShown);
    layout_.owner.get<Sprite>(building.sign)->setImage(isHere ? merchant.signHere : merchant.signAway);
    layout_.owner.node(merchant.animation)->setOpacity(isHere ? 255 : 125);
    showDiscount(merchant, isShown);
}

void Buildings::showDiscount(const Merchant& merchant, bool isShown) {
    const double tenths = activityData->getDiscountByShopKey(merchant.animation);
    Node* ground = layout_.owner.node(merchant.discount);
    ground->setVisible(isShown && tenths != noDiscount);
    // Emptied before the early return, so an ended discount leaves no badge behind and repeated
    // refreshes do not stack them.
    ground->removeAllChildren();
    if (!ground->isVisible()) return;
    Node* badge = ground->addChild(createDiscountBadge(tenths));
    badge->setPosition(ground->contentSize().width / 2, ground->contentSize().height / 2);
    badge->setScale(0.75f);
}

const Node* Buildings::newest() const {
    const char* sign = nullptr;
    for (const Building& building : buildings) {
        // No break, since later rows win: with the arena and the guild both new, the guild's sign
        // is returned. The order of the table therefore decides where the town scrolls.
        if (isNew(building)) sign = building.sign;
    }
    return sign ? layout_.owner.node(sign) : nullptr;
}

// Separate from refreshMenuState(), and neither calls the other. A change that touches both signs
// and red points needs both calls.
void Buildings::refreshRedPoint() {
    for (const RedPoint& point : redPoints) layout_.setShown(point.name, point.isDue());
}
