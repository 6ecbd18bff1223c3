/*
 * Offers the reward for a first payment and hands it out. The awards are read once when the window
 * opens and serve both the icons and the final announcement, while the state is asked from
 * cashShopData each time it is needed. One button does both jobs: it leads to the recharge screen
 * or claims the reward, depending on that state.
 */
#include "app/scenes/VipScene/FirstChargeLayer.h"

#include "app/data/CashShopData.h"
#include "app/data/GuideData.h"
#include "app/data/HeroData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GetItemLayer.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/Icons.h"
#include "app/ui/Skeletons.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

namespace {

// Compared with the number from getFirstChargeState, so the order is fixed: 0, 1, 2.
enum State { NothingRecharged, Claimable, Claimed };

// The layout's places are "rewardIcon1" to "rewardIcon4"; awards beyond the fourth are left out.
constexpr std::size_t places = 4;

Value readAwardsOnOffer() {
    Value awards = Value::list();
    for (const Value& award : cashShopData->getFirstCashAward().rows()) {
        if (awards.size() == places) break;
        Value entry = award.copy();
        // Noted on opening, before anything is gained: asked after the claim, a hero just won
        // could pass for one the player had before. It is set on a copy, apart from the shop's
        // data.
        entry.set("isHave", heroData->hasHero(award["itemId"].text()));
        awards.append(entry);
    }
    return awards;
}

}  // namespace

FirstChargeLayer::FirstChargeLayer() : Window("FirstChargeLayer"), awards_(readAwardsOnOffer()) {
    playOver(owner.node("toChargeItem"), "firthChargeEffect", 1.35f);
    showRewards();
    onTap("toChargeItem", &FirstChargeLayer::toChargeItemHandler, 1);
    follow(&FirstChargeLayer::refreshUI, NOTI_FIRST_CHARGE);
    checkGuide();
}

void FirstChargeLayer::showRewards() {
    int place = 0;
    awards_.eachItem([&](const Value& award) {
        const std::string id = award["itemId"].text();
        Node* icon = put("rewardIcon" + std::to_string(++place), createItemIcon(id));
        if (award["amount"].number() > 1) showAmount(*icon, award["amount"].number());
        registerItemTip(icon, id);
        if (id.starts_with("hero_")) playOver(icon, "heroLight");
    });
}

void FirstChargeLayer::refreshUI() {
    const int state = cashShopData->getFirstChargeState();
    if (state == Claimed) return;
    setText("toCharge", LocalizedString(state == Claimable ? "firstCharge.oneKey" : "firstCharge.toCharge"));
    Node* light = owner.node("getChargeLight");
    light->setVisible(state == Claimable);
    // Refreshing can happen repeatedly while the reward is claimable; the old pulse ends before a
    // new one starts, so they don't pile up on the light.
    shining_.stop();
    if (state == Claimable) shining_ = light->run(repeatForever(sequence(fadeTo(1, 0), fadeTo(1, 200))));
}

void FirstChargeLayer::toChargeItemHandler() {
    // The state is read at the tap, so a change since opening counts. An already claimed reward
    // falls to the default and gives just a tip.
    switch (cashShopData->getFirstChargeState()) {
        case NothingRecharged: remove(); return (void)openScreen(Screen::Recharge);
        case Claimable:
            return dispatcher.doAction(request::CASHSHOP_GAIN_FIRSTCASHAWARD, {},
                                       bind([this] { gainAwardSuccHandler(); }));
        default: co::showTipText(LocalizedString("firstCharge.hadGain"));
    }
}

void FirstChargeLayer::gainAwardSuccHandler() {
    AwardList gained;
    // The list shown is the one from opening, not taken from the reply, so it has at most four
    // awards.
    awards_.eachItem([&](const Value& award) { gained.push_back({award["itemId"].text(), award["amount"].number()}); });
    announceHeroes(awards_);
    openWindow<GetItemLayer>(LocalizedString("firstCharge.gainAwardTittle"), gained);
    close();
}

void FirstChargeLayer::checkGuide() {
    if (guideData->getStep() != FIRSTCHARGE_END) return;
    // Chooses the wording alone; in either case the tap ends the guide by storing GUIDE_END.
    const bool isClaimable = cashShopData->getFirstChargeState() == Claimable;
    GuideHelper::guideAtNode(
        owner.node("toChargeItem"),
        LocalizedString(isClaimable ? "guide.firstChargeAwardTip" : "guide.firstChargeBuyTip"),
        [] { guideData->setStep(GUIDE_END); },
        {.swallowTouches = true, .ani = true, .offset = {0, 145 * retina}, .bindingType = GuideOptions::Right});
}
