/*
 * Runs the window of one hero, either from the player's own list or a hired one that can only be
 * looked at. Everything drawn asks hero() for the current record, so changing index_ and redrawing
 * is enough to turn the page. Requests announce their success by notification; the handlers then
 * update the figure, the buttons and the open board, and play the gains. Boards are made when
 * first needed and kept, and must be settled before the hero or the gold changes. The guide is
 * checked on entering, on its notifications and when a rank-up becomes possible.
 */
#include "app/scenes/HeroScene/HeroDetailLayer.h"

#include "app/data/EquipData.h"
#include "app/data/GuideData.h"
#include "app/data/HeroData.h"
#include "app/data/LoginData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/HeroScene/Gains.h"
#include "app/scenes/HeroScene/HeroAttLayer.h"
#include "app/scenes/HeroScene/HeroCardLayer.h"
#include "app/scenes/HeroScene/HeroEquipLayer.h"
#include "app/scenes/HeroScene/HeroSkillLayer.h"
#include "app/scenes/HeroScene/HeroUpRankSuccendLayer.h"
#include "app/scenes/HeroScene/HeroUpStarSuccendLayer.h"
#include "app/scenes/HeroScene/SoulAccessLayer.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GetItemLayer.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/Icons.h"
#include "app/util/AudioFile.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/TextStyles.h"

namespace {

constexpr int guidedSlot = 4;
constexpr double slideTime = 0.3;

// What the rank-up gave back for enchanted pieces.
void showReturned(const AwardList& items) {
    // Runs on the scene, so it does not depend on the window that asked for it.
    director.runningScene()->after(0.3,
                                   [items] { openWindow<GetItemLayer>(LocalizedString("enchance.return"), items); });
}

}  // namespace

// For the player's own heroes. The list must not be empty and index must lie within it, since
// hero() looks the record up there each time.
HeroDetailLayer::HeroDetailLayer(std::vector<std::string> heroIds, std::size_t index)
    : Window("HeroDetailLayer"),
      isOwn_(true),
      heroIds_(std::move(heroIds)),
      index_(index),
      figure_(
          *this, [this] { return hero(); }, [this](int slot) { openEquip(slot); }) {
    owner.node("guildLayer")->remove();
    joinWindowCollection();
    onTap("preHero", [this] { turnPage(-1); });
    onTap("nextHero", [this] { turnPage(1); });
    onTap("addSoulItem", [this] { openWindow<SoulAccessLayer>(heroId()); });
    onTap("upStarItem", &HeroDetailLayer::upStarItemHandler);
    onTap("upRankItem", &HeroDetailLayer::upRankItemHandler);

    observe(HERO_ACCOUNTER_EQUIP_SUCCESS, &HeroDetailLayer::wearEquipSuccHandler);
    observe(HERO_UPSTAR_SUCCESS, &HeroDetailLayer::heroUpStarSuccHandler);
    observe(HERO_UPRANK_SUCCESS, &HeroDetailLayer::heroUpRankSuccHandler);
    observe(HERO_UP_SKILL_SUCC, [this](const Value&) { figure_.showHeroFP(); });
    // New items can change what the slots offer and how many soul stones there are.
    observe(NOTI_ITEM, [this] {
        figure_.showEquips(false);
        refreshHeroSoulInfo();
    });
    observe(NOTI_GUIDE, &HeroDetailLayer::checkGuide);
}

// For a hired hero, whose record is fixed. Slots get no handler, the controls for changes are
// removed, and the owner is shown instead.
HeroDetailLayer::HeroDetailLayer(const Value& hired)
    : Window("HeroDetailLayer"),
      isOwn_(false),
      hired_(hired["heroDetail"]),
      figure_(*this, [this] { return hero(); }, {}) {
    owner.node("changeLayer")->remove();
    showOwner(hired);
}

void HeroDetailLayer::addTabs() {
    Button *attributes = owner.get<Button>("atrrDetailItem"), *skills = owner.get<Button>("skillPageItem"),
           *card = owner.get<Button>("cardItem");
    // Cards are not shown to those who examine the game.
    const bool hasCards = !loginData->selServerIsAudit();
    card->setVisible(hasCards);
    // The last argument names the card tab only where it is visible; otherwise the skills take its
    // place.
    tabs_.emplace(
        std::vector{attributes, skills, card},
        TabLook{.normal = "herodetail-detail-a.png",
                .selected = "herodetail-detail-pressed-a.png",
                .click_selected_item = true},
        [this](Button* tab) { tabClicked(tab); }, hasCards ? card : skills);
}

void HeroDetailLayer::onEnter() {
    Window::onEnter();
    // The second tap of a hasty finger was meant for the card in the roster.
    pause(0.2, [this] { checkGuide(); });
    // The hero may come back from a fight.
    showHero(false);
    // The tabs are made on the first entry. Later entries find them and only redraw the open
    // board.
    if (tabs_)
        refreshBoards();
    else
        addTabs();
}

void HeroDetailLayer::onExit() {
    Window::onExit();
    if (isOwn_) notifications.post(DETAIL_CLOSE);
}

// --- the hero

Value HeroDetailLayer::hero() const { return isOwn_ ? heroData->getHeroByHeroId(heroIds_[index_]) : hired_; }

void HeroDetailLayer::turnPage(int step) {
    // Comes before index_ changes, because the boards find their hero through it and would
    // otherwise settle for the next one.
    settleBoards();
    // The step of -1 becomes a huge unsigned number, but the sum wraps round to the right value:
    // with 5 heroes, index 0 goes to (0 + 5 - 1) % 5 = 4. Adding the size keeps the sum from
    // ending below zero.
    index_ = (index_ + heroIds_.size() + static_cast<std::size_t>(step)) % heroIds_.size();
    // Pieces still waiting to be taken belong to the hero before, and would otherwise vanish from
    // the new one.
    for (const RunningAction& piece : takenEquips_) piece.stop();
    takenEquips_.clear();
    showHero(true);
    refreshBoards();
    pause(0.4, [] {});
}

void HeroDetailLayer::showHero(bool isAni) {
    figure_.show(isAni);
    // Soul stones and rank-up concern only the player's own heroes.
    if (!isOwn_) return;
    refreshHeroSoulInfo();
    checkEquipInfo();
}

void HeroDetailLayer::openEquip(int slot) {
    settleBoards();
    // Kept for wearEquipSuccHandler, which learns from it which slot was filled.
    selectedEquipIndex_ = slot;
    // At most one equipment window stays open.
    if (equipWindow_) equipWindow_->remove();
    equipWindow_ = openWindow<HeroEquipLayer>(heroId(), slot);
}

void HeroDetailLayer::showOwner(const Value& hired) {
    put("heroIcon", createHeadIcon(hired["headIcon"].text(), hired["headFrame"].text()));
    setText("heroName", hired["name"].text());
    setText("heroLevel", LocalizedString("public.lv", hired["level"].whole()));
}

// --- stars and rank

void HeroDetailLayer::refreshHeroSoulInfo() {
    const int star = starOf(hero());
    const double owned = getHeroSoulNum(heroId()), needed = getSoulToUpStar(star);
    const bool isTop = star >= HeroData::getMaxStarLevel();
    // 30 of 50 stones fill the bar to 60. Where none are needed it is full, which also avoids a
    // division by zero.
    owner.get<ProgressBar>("soulBar")->setPercent(needed > 0 ? static_cast<float>(100 * owned / needed) : 100);
    setText("soulPercentageLabel",
            isTop ? LocalizedString("heroDetail.topTip") : formatNumber(owned) + "/" + formatNumber(needed));
    setShown("upStarItem", !isTop);
    showReady("upStarItem", "upgradeHolo", !isTop && owned >= needed);
}

void HeroDetailLayer::showReady(const char* button, const char* glow, bool isReady) {
    setMain(button, isReady);
    setShown(glow, isReady);
}

// Sets the two flags that the rank-up button relies on: canRankUp_ holds only if all slots carry a
// piece, isEnchant_ if at least one piece has enchant experience. They have to be worked out again
// after each change of hero, equipment or rank.
void HeroDetailLayer::checkEquipInfo() {
    canRankUp_ = true;
    isEnchant_ = false;
    for (int slot = 0; slot < HeroFigure::slots; ++slot) {
        const Value piece = hero()["equip"][std::to_string(slot)];
        canRankUp_ = canRankUp_ && piece.isTable();
        isEnchant_ = isEnchant_ || piece["enchantExp"]["expAll"].number() > 0;
    }
    const bool isTop = rankOf(hero()) >= heroData->getMaxRankLevel();
    setShown("upRankItem", !isTop);
    showReady("upRankItem", "upRankHolo", !isTop && canRankUp_);
    // Asked last, since checkGuide reads canRankUp_.
    if (!isTop && canRankUp_) checkGuide();
}

void HeroDetailLayer::upStarItemHandler() {
    const int star = starOf(hero());
    if (getHeroSoulNum(heroId()) < getSoulToUpStar(star))
        return (void)co::showTipText(LocalizedString("heroDetail.soulsNeededTip"));
    settleBoards();
    // The id is copied now, so the request still names this hero when the dialog is answered.
    const auto ask = [heroId = heroId()] { dispatcher.doAction(request::HERO_UPSTAR, {heroId}, HERO_UPSTAR_SUCCESS); };
    // The price is listed under the star to be reached, while the stones are looked up by the
    // present one: a hero with 2 stars needs getSoulToUpStar(2) stones and getUpstarCost(3) gold.
    openWindow<CostTipDialog>(LocalizedString("heroDetail.upStarTip"), getUpstarCost(star + 1), "gold", ask,
                              showAddGoldTip);
}

void HeroDetailLayer::upRankItemHandler() {
    if (!canRankUp_) return (void)co::showTipText(LocalizedString("heroDetail.requireEquipTip"));
    // Enchanted pieces call for another question, as they bring something back.
    const char* question = isEnchant_ ? "heroDetail.returnTip" : "heroDetail.upRankTip";
    co::newConfirmDialog(LocalizedString(question, getHeroNameById(heroId())), [heroId = heroId()] {
        dispatcher.doAction(request::HERO_UPRANK, {heroId}, HERO_UPRANK_SUCCESS);
    });
}

void HeroDetailLayer::wearEquipSuccHandler() {
    playEffect(AudioFileTable::common_equip_success);
    figure_.showEquip(selectedEquipIndex_, true);
    figure_.shineOnEquip(selectedEquipIndex_);
    checkEquipInfo();
    // The list of pieces for the present rank is indexed by slot, so the filled slot leads to the
    // piece whose gains are shown.
    const std::vector<std::string> equips = getAllEquip(heroId(), rankOf(hero()));
    celebrate(gainsOfEquip(equips[static_cast<std::size_t>(selectedEquipIndex_)], heroId()));
}

void HeroDetailLayer::heroUpStarSuccHandler() {
    playEffect(AudioFileTable::common_hero_upgrade);
    figure_.showNewStar();
    figure_.shine("eff_UI_herodetail_evolution_back", false);
    figure_.shine("eff_UI_herodetail_evolution_front");
    refreshHeroSoulInfo();
    celebrate(gainsOfStar(hero()));
    // The window waits until the effects have played, and gets the record as it is now, even if
    // the page is turned meanwhile.
    after(1.5, [hero = hero()] { openWindow<HeroUpStarSuccendLayer>(hero); });
}

void HeroDetailLayer::heroUpRankSuccHandler(const Value& reply) {
    playEffect(AudioFileTable::common_hero_upgrade);
    // The pieces leave one after another, slot 3 after 0.6 seconds. The running actions are kept
    // so that turnPage can stop them.
    for (int slot = 0; slot < HeroFigure::slots; ++slot)
        takenEquips_.push_back(after(0.2 * slot, [this, slot] { figure_.takeEquip(slot); }));
    figure_.showName();
    figure_.shine("eff_UI_hero_upgrade_1");
    checkEquipInfo();
    celebrate(gainsOfRank(hero()));

    // The returned items are read from the reply at once and carried along, to be shown only after
    // the rank window calls back.
    after(1, [hero = hero(), returned = readItems(reply["info"]["gain"]["items"])] {
        openWindow<HeroUpRankSuccendLayer>(hero, [returned] {
            if (!returned.empty()) showReturned(returned);
        });
    });
}

void HeroDetailLayer::celebrate(const Value& gains) {
    figure_.showHeroFP();
    figure_.cheer();
    figure_.showGains(gains);
    refreshBoards();
}

// --- the boards

HeroBoard* HeroDetailLayer::boardOf(Button* tab) {
    // A reference into the map, so the assignments below store the new board as well as return it.
    HeroBoard*& board = boards_[tab];
    if (board) return board;
    // Below the panel, which they slide out from.
    Node* place = owner.node("heroLayer")->parent();
    const ShownHero shown = [this] { return hero(); };
    if (tab->name() == "cardItem") return board = place->add<HeroCardLayer>(shown, isOwn_);
    if (tab->name() == "skillPageItem") return board = place->add<HeroSkillLayer>(shown, isOwn_);
    return board = place->add<HeroAttLayer>(shown, isOwn_);
}

void HeroDetailLayer::tabClicked(Button* tab) {
    // Tapping the open tab leaves none open. Otherwise the tapped one takes over, and `before`
    // holds the tab to close, or null.
    Button* before = std::exchange(openTab_, tab == openTab_ ? nullptr : tab);
    if (before) boardOf(before)->moveOff();
    if (openTab_) {
        // A closed board is not kept up to date, so it is drawn before it comes into view.
        refreshBoards();
        // `before` counts as true when another board was open, and only then does the new one
        // slide in.
        boardOf(openTab_)->moveOn(before);
    }
    Node* panel = owner.node("heroLayer");
    // A slide from an earlier tap is dropped, so that quick taps do not pull the panel two ways.
    panel->stopActions();
    panel->run(moveTo(slideTime, owner.node(openTab_ ? "moveOnPos" : "moveOffPos")->position()));
}

// Closed ones read the hero when they open.
void HeroDetailLayer::refreshBoards() {
    if (openTab_) boardOf(openTab_)->refresh();
}

void HeroDetailLayer::settleBoards() {
    // Closed boards are asked too, since they may still hold something unsent.
    for (const auto& [tab, board] : boards_) board->settle();
}

// --- the tutorial

void HeroDetailLayer::checkGuide() {
    if (!isOwn_) return;
    // The rank-up hint goes before the numbered steps, and one call shows at most one hint.
    if (canRankUp_ && guideData->canUpRankGuide())
        return guideAt(owner.node("upRankItem"), "guide.tip28", [] { guideData->finishUpRankGuide(); });
    switch (guideData->getStep()) {
        case EQUIP_CLICK_EQUIP:
            return guideAt(figure_.equip(guidedSlot), "guide.tip8", [] { guideData->setStep(EQUIP_EQUIP_ITEM); });
        case EQUIP_CLOSE_DETAIL:
            return guideAt(owner.node("closeItem"), "guide.tip10",
                           [] {
                               // The step is stored before it is announced, so that listeners
                               // asking for it, this window among them, find the new one.
                               guideData->setStep(EXP_CLICK_MENUITEM);
                               notifications.post(NOTI_GUIDE, EXP_CLICK_MENUITEM);
                           },
                           {-300 * retina, -100 * retina});
        case SKILL_CLICK_SKILL_TAG:
            return guideAt(owner.node("skillPageItem"), "guide.tip16", [this] {
                // The tap opens the board, or closes an open one.
                if (openTab_ == owner.node("skillPageItem")) tabs_->setSelectedTab(openTab_);
                guideData->setStep(SKILL_CLICK_SKILL_ITEM);
            });
        default: return;
    }
}

void HeroDetailLayer::guideAt(Node* control, const char* text, std::function<void()> tapped, Vec2 offset) {
    GuideHelper::guideAtNode(control, LocalizedString(text), std::move(tapped),
                             {.swallowTouches = true, .ani = true, .offset = offset});
}
