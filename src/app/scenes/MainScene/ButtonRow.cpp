#include "app/scenes/MainScene/ButtonRow.h"

#include "app/data/CashShopData.h"
#include "app/data/GuideData.h"
#include "app/data/LoginData.h"
#include "app/data/PlayerData.h"
#include "app/data/ShopData.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/PlatformUtil.h"
#include "app/util/Touches.h"
#include "platform/Settings.h"

struct OfferButton {
    const char *image, *pressed, *text;
    bool hasRedPoint;
    Screen screen;
    bool (*isOnOffer)();
    // Remembers that the player has not been there yet.
    std::string (*guideKey)() = nullptr;
};

namespace {

// Some publishers have pages of their own, which their channel switches on.
bool isSwitchedOn(std::string_view page) {
    return isChannel("_QZ_") && playerData->getPayInfo()[page].text() == "visible";
}
bool hasDownloadOffers() {
    return isChannel("ANDROID_HALVANE_EN_H5") && playerData->getPayInfo()["generalize"].text() == "open";
}

// From left to right.
constexpr OfferButton offerButtons[] = {
    {"firstChargeAwards.png", "firstChargeAwards_selected.png", "hub.firstCharge", true, Screen::FirstCharge,
     [] { return !loginData->selServerIsAudit() && cashShopData->getFirstChargeState() != 2; }},
    {"publicImages/icon_More-Game.png", "", "hub.moreGames", false, Screen::MoreGames, hasDownloadOffers},
    {"publicImages/icon_Diamond.png", "", "hub.offers", false, Screen::DownloadOffers, hasDownloadOffers},
    {"adventureShop_button.png", "adventureShop_button_pressed.png", "hub.bundles", false, Screen::AdventureShop,
     [] { return shopData->isShopAdventureDisplay(); }, getShopAdventureGuideKey},
    {"Doriel_cs.png", "", "hub.service", false, Screen::CustomerService, [] { return isSwitchedOn("btnCS"); }},
    {"Doriel_act.png", "", "hub.events", false, Screen::PublisherEvents, [] { return isSwitchedOn("btnAct"); }},
    {"Doriel_plat.png", "", "hub.platform", false, Screen::PublisherPlatform, [] { return isSwitchedOn("btnPlat"); }},
};

void openOnTap(Button* button, Screen screen) {
    registerMenuItemClickEvent(button, [screen] { openScreen(screen); });
}

}  // namespace

ButtonRow::ButtonRow(Panel& layout) {
    auto* signIn = layout.owner.get<Button>("dailyRewardItem");
    auto* recharge = layout.owner.get<Button>("rechargItem");
    openOnTap(signIn, Screen::SignIn);
    openOnTap(recharge, Screen::Recharge);
    parent_ = recharge->parent();
    origin_ = recharge->position();
    step_ = origin_ - signIn->position();
}

void ButtonRow::refresh() {
    std::vector<const OfferButton*> offers;
    for (const OfferButton& offer : offerButtons) {
        if (offer.isOnOffer()) offers.push_back(&offer);
    }
    if (offers == offers_) return;
    offers_ = offers;
    if (row_) row_->remove();
    row_ = parent_->add<Node>();
    Vec2 place = origin_;
    for (const OfferButton* offer : offers_) {
        Panel* panel = row_->add<Panel>("OfferButton", retina);
        panel->owner.get<Button>("button")->setImages(offer->image, offer->pressed);
        panel->setText("text", LocalizedString(offer->text));
        panel->setShown("redPoint", offer->hasRedPoint);
        panel->setShown("new", offer->guideKey && settings.get(offer->guideKey()).flag(true));
        panel->onTap("button", [offer, panel] {
            if (offer->guideKey && takeFirstVisit(offer->guideKey(), true)) panel->setShown("new", false);
            openScreen(offer->screen);
        });
        place = place + step_;
        panel->setPosition(place);
    }
}

Node* ButtonRow::button(Screen screen) const {
    for (std::size_t i = 0; i < offers_.size(); ++i) {
        if (offers_[i]->screen == screen) return row_->children()[i]->find("button");
    }
    return nullptr;
}
