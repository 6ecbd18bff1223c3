/*
 * Builds the row of offer buttons beside the recharge button and keeps it up to date. The
 * constructor takes the starting point and the spacing from two buttons of the layout, and nothing
 * is added before refresh() is called. refresh() gathers the table rows now on offer, lets build()
 * make new panels only if that list has changed, and then sets the marks. offers_ and the children
 * of row_ match index by index, which refresh() and button() depend on.
 */
#include "app/scenes/MainScene/ButtonRow.h"

#include "app/data/ActivityData.h"
#include "app/data/CashShopData.h"
#include "app/data/GuideData.h"
#include "app/data/LoginData.h"
#include "app/data/PlayerData.h"
#include "app/data/ShopData.h"
#include "app/data/UpdateData.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/PlatformUtil.h"
#include "app/util/Touches.h"
#include "platform/Settings.h"

// isOnOffer is called unchecked, so each row of the table must have one. The other functions may
// be null, and the node they would control is then left alone.
struct OfferButton {
    const char *image, *pressed, *text;
    Screen screen;
    // While this does not hold, the buttons behind it move up.
    bool (*isOnOffer)();
    // What stands at its corner: a red point while there is something to do, or a mark that always stays.
    bool (*isDue)() = nullptr;
    bool hasTag = false;
    // Remembers that the player has not been there yet.
    std::string (*guideKey)() = nullptr;
    // While this does not hold, its place stays empty.
    bool (*isShown)() = nullptr;
};

namespace {

bool always() { return true; }

// Some publishers have pages of their own, which their channel switches on.
bool isSwitchedOn(std::string_view page) {
    // On other channels the pay info is not even read. On the right one, any text but exactly
    // "visible" leaves the page switched off.
    return isChannel("_QZ_") && playerData->getPayInfo()[page].text() == "visible";
}
// The channel decides whether the two download buttons have a place, the channel's configuration
// whether they are seen. When the configuration changes, they come and go without moving their
// neighbours.
bool canHaveDownloadOffers() { return isChannel("ANDROID_HALVANE_EN_H5"); }
bool hasDownloadOffers() { return updateData.getChannelConfig().find("generalize=open") != std::string::npos; }

// From left to right.
constexpr OfferButton offerButtons[] = {
    {.image = "main_icon_act_1.png",
     .pressed = "main_icon_act_2.png",
     .text = "hub.activities",
     .screen = Screen::Activities,
     .isOnOffer = [] { return !loginData->selServerIsAudit() && activityData->isShowActivity(); },
     .isDue = [] { return activityData->actShowResPoint(); }},
    {.image = "firstChargeAwards.png",
     .pressed = "firstChargeAwards_selected.png",
     .text = "hub.firstCharge",
     .screen = Screen::FirstCharge,
     .isOnOffer = [] { return !loginData->selServerIsAudit() && cashShopData->getFirstChargeState() != 2; },
     .isDue = always},
    {.image = "publicImages/icon_More-Game.png",
     .pressed = "",
     .text = "hub.moreGames",
     .screen = Screen::MoreGames,
     .isOnOffer = canHaveDownloadOffers,
     .isShown = hasDownloadOffers},
    {.image = "publicImages/icon_Diamond.png",
     .pressed = "",
     .text = "hub.offers",
     .screen = Screen::DownloadOffers,
     .isOnOffer = canHaveDownloadOffers,
     .isShown = hasDownloadOffers},
    {.image = "adventureShop_button.png",
     .pressed = "adventureShop_button_pressed.png",
     .text = "hub.bundles",
     .screen = Screen::AdventureShop,
     .isOnOffer = [] { return shopData->isShopAdventureDisplay(); },
     .hasTag = true,
     .guideKey = getShopAdventureGuideKey},
    {"Doriel_cs.png", "", "hub.service", Screen::CustomerService, [] { return isSwitchedOn("btnCS"); }},
    {"Doriel_act.png", "", "hub.events", Screen::PublisherEvents, [] { return isSwitchedOn("btnAct"); }},
    {"Doriel_plat.png", "", "hub.platform", Screen::PublisherPlatform, [] { return isSwitchedOn("btnPlat"); }},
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
    // The offers get the same parent as the recharge button, so that its position can be used for
    // them unchanged.
    parent_ = recharge->parent();
    origin_ = recharge->position();
    // The way from sign-in to recharge is one step. With these at x 100 and 180 the step is 80,
    // and the first offer stands at 260.
    step_ = origin_ - signIn->position();
}

void ButtonRow::refresh() {
    std::vector<const OfferButton*> offers;
    for (const OfferButton& offer : offerButtons) {
        if (offer.isOnOffer()) offers.push_back(&offer);
    }
    // Compares pointers into the constant table, so equal lists mean the same offers in the same
    // order. When nothing has been on offer yet, both lists are empty and row_ is still null, but
    // the loop below does not run either.
    if (offers != offers_) build(std::move(offers));
    for (std::size_t i = 0; i < offers_.size(); ++i) {
        const OfferButton& offer = *offers_[i];
        Node& button = *row_->children()[i];
        if (offer.isShown) button.setVisible(offer.isShown());
        if (offer.isDue) button.find("redPoint")->setVisible(offer.isDue());
        // With nothing saved the flag counts as true, so an offer is new until its first visit is
        // recorded.
        if (offer.guideKey) button.find("new")->setVisible(settings.get(offer.guideKey()).flag(true));
    }
}

void ButtonRow::build(std::vector<const OfferButton*> offers) {
    offers_ = std::move(offers);
    // The whole row is replaced, which makes node pointers handed out by button() before this
    // invalid.
    if (row_) row_->remove();
    row_ = parent_->add<Node>();
    Vec2 place = origin_;
    for (const OfferButton* offer : offers_) {
        Panel* panel = row_->add<Panel>("OfferButton", retina);
        panel->owner.get<Button>("button")->setImages(offer->image, offer->pressed);
        panel->setText("text", LocalizedString(offer->text));
        panel->setShown("tag", offer->hasTag);
        // Holding the pointer works after this call because it leads into the constant table, not
        // into offers_.
        panel->onTap("button", [this, offer] {
            if (offer->guideKey && takeFirstVisit(offer->guideKey(), true)) refresh();
            openScreen(offer->screen);
        });
        // Moved on before it is used, as the starting point itself belongs to the recharge button.
        place = place + step_;
        panel->setPosition(place);
    }
}

// Gives null while the screen's offer is not in the row. A button that isShown has hidden is still
// found, so the caller may get one that cannot be seen.
Node* ButtonRow::button(Screen screen) const {
    for (std::size_t i = 0; i < offers_.size(); ++i) {
        if (offers_[i]->screen == screen) return row_->children()[i]->find("button");
    }
    return nullptr;
}
