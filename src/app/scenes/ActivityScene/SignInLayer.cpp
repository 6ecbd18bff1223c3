/*
 * Draws the sign-in gifts of the month as rows of five and lets the player take them. onEnter asks
 * for the record, NOTI_SIGNIN brings refresh, and refresh builds the calendar once and reloads it
 * afterwards. Each slot is drawn from the gift's state in signInData, and tapSlot uses that state
 * to take the gift, buy it, lead to the recharge screen or describe it. Replies to the requests
 * only open the window with the gains; the calendar itself changes through the notifications.
 */
#include "app/scenes/ActivityScene/SignInLayer.h"

#include <algorithm>

#include "app/data/ItemData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GetItemLayer.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/ui/Skeletons.h"
#include "app/util/Common.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

namespace {

constexpr int slotsInRow = 5, takenOpacity = 130;

std::string named(const char* name, int place) { return name + std::to_string(place); }

class SignInDespLayer : public Window {
public:
    SignInDespLayer() : Window("SignInDespLayer") {
        int line = 0;
        for (const Value& row : getSignInDespConf().rows())
            setText(named("desp", ++line), withLineBreaks(row["content"].text()));
        closeOnAnyTouch();
    }
};

// Joins the two shares of a gift into one list, each under its own heading. A share that the reply
// lacks is left out with its heading, and if both are missing no window opens.
void showGift(std::string_view tittle, const Value& shares) {
    Value list = Value::list();
    for (const auto& [share, heading] : {std::pair{"base", "signIn.getAward"}, {"vip", "signIn.getVipAward"}}) {
        if (!shares[share]) continue;
        list.append(Value::table({{"itemId", "text"}, {"content", LocalizedString(heading)}}));
        list.append(shares[share]);
    }
    if (!list.empty()) showGains(LocalizedString(tittle), list, true);
}

// The next gift for a missed day, or the second share of one that was taken today.
void buy(int number) {
    dispatcher.doAction(request::PLAYER_SUPPL_SIGNIN, {number},
                        [](const Value& reply) { showGift("signIn.supplTittle", reply["info"]["signReward"]); });
}

void showVipLevel(Panel& row, int place, int level) {
    // Level 0 means that the gift has no second share for VIPs, so both the badge and its
    // background are hidden.
    for (const char* node : {"vip", "vipBg"}) row.setShown(named(node, place), level > 0);
    if (level > 0) row.setImage(named("vip", place), formatText("dailylogin/dailylogin_vip_%d.png", level));
}

// Around a hero.
void showLight(Node& rays, Node* icon) {
    rays.setVisible(true);
    rays.run(repeatForever(rotateBy(0.1, 15)));
    playOver(icon, "heroLight");
}

}  // namespace

SignInLayer::SignInLayer() : Window("SignInLayer") {
    onTap("despItem", [] { openWindow<SignInDespLayer>(); });
    onTap("supplItem", &SignInLayer::supplItemHandler, 0.3);
    // Nothing of the month is shown before the server has answered.
    observe(NOTI_SIGNIN, &SignInLayer::refresh);
    // Slots keep the state they were filled with, so a new VIP level has to fill them again.
    observe(NOTI_VIP_LEVEL_UP, &SignInLayer::refresh);
}

void SignInLayer::onEnter() {
    Window::onEnter();
    // No callback is given: the screen waits for NOTI_SIGNIN.
    dispatcher.doAction(request::PLAYER_GET_SIGNIN_RECORD);
}

void SignInLayer::refresh() {
    // Month 0 stands for a record that is not there yet. A VIP notification can come before it,
    // and there would be no month to name.
    if (signInData->getMonth() == 0) return;
    const std::string month = LocalizedString(named("signIn.month", signInData->getMonth()));
    setText("tittle", LocalizedString("signIn.tittleOfAward", month));
    setText("times", LocalizedString("signIn.times", signInData->getSignInTimes()));
    setShown("supplItem", signInData->getMissedDays() > 0);
    showCalendar();
}

void SignInLayer::showCalendar() {
    // From the second time on only the cells are filled again. The offset at the end is thus set
    // once, and the player's scrolling is not overridden by it.
    if (calendar_) return calendar_->reloadInPlace();
    // With no gifts configured calendar_ stays null, and a later refresh tries again.
    if (!getSignInConf(signInData->getMonth())) return;
    // The month is looked up at each call, so a reload after a change of month counts the new
    // gifts. The division rounds up: 31 gifts give (31 + 4) / 5 = 7 rows.
    const auto rows = [] {
        const int gifts = static_cast<int>(getSignInConf(signInData->getMonth()).size());
        return (gifts + slotsInRow - 1) / slotsInRow;
    };
    const auto fillRow = [this](int index, Panel& row) {
        row.setImage("cellBg", index == 0 ? "dailylogin_cell_bg.png" : "dailylogin_cell_mask.png");
        // Rows count from 0, places and gifts from 1: row 2, place 3 holds gift 2 * 5 + 3 = 13.
        for (int place = 1; place <= slotsInRow; ++place) fillSlot(row, place, index * slotsInRow + place);
    };
    calendar_ = showCells(owner.node("tableViewRect"), "SignInTableViewCell", rows, fillRow);
    // Late in the month today's gift stands further down.
    const float rowHeight = calendar_->row(0)->contentSize().height;
    // Leaves the row before the current one in view. After 17 gifts this is 17 / 5 - 1 = 2 rows,
    // so the rows from gift 11 on are shown and gift 18 stands in the second of them. Below 10
    // gifts it is 0.
    const int rowsAbove = std::max(0, signInData->getSignInTimes() / slotsInRow - 1);
    // Rows further down need a larger offset, and 0 is the limit, so the last rows do not scroll
    // past the end.
    calendar_->setOffset(std::min(0.0f, calendar_->startOffset() + static_cast<float>(rowsAbove) * rowHeight));
}

void SignInLayer::fillSlot(Panel& row, int place, int number) {
    const Value gift = signInData->getGift(number);
    const std::string id = gift["reward"].text();
    Node* slot = row.owner.node(named("slot", place));
    // The last row can have more places than gifts; the spare ones are hidden and get no touch
    // handler.
    slot->setVisible(gift.present());
    if (!gift) return;
    slot->setName(named("gift", number));

    const GiftState state = signInData->getGiftState(number);
    // Only a gift that is still to be had gets the light; one whose first share was taken does
    // not, even if the second is open.
    const bool isToCome = state == GiftState::Ready || state == GiftState::Coming;
    row.setShown(named("checkable", place), state == GiftState::Ready || state == GiftState::ShareReady);
    row.setShown(named("locked", place), state == GiftState::ShareLocked);
    row.setShown(named("tick", place), state == GiftState::Taken);
    showVipLevel(row, place, signInData->getDoubleVipLevel(number));
    Node* icon = row.put(named("icon", place), createItemIcon(id));
    showAmount(*icon, gift["amount"].number());
    if (state == GiftState::Taken) icon->setOpacity(takenOpacity);
    if (isToCome && id.starts_with("hero_")) showLight(*row.owner.node(named("light", place)), icon);

    constexpr float pressed = 0.95f;
    // Read before any touch, so that a press works from the icon's own size and the release
    // returns to exactly that: 0.8 shrinks to 0.76 and goes back to 0.8.
    const float scale = icon->scaleX();
    // The state is copied into the handler. It stays right only because refresh reloads the
    // calendar after a change.
    registerCellTouchedEvent(slot, [this, number, state](Vec2) { tapSlot(number, state); },
                             {.began = [icon, scale](Vec2) { icon->setScale(scale * pressed); },
                              .ended = [icon, scale](Vec2) { icon->setScale(scale); }});
}

void SignInLayer::tapSlot(int number, GiftState state) {
    // A window on its way out must not send a request or open another window.
    if (isClosing()) return;
    switch (state) {
        case GiftState::Ready:
            return dispatcher.doAction(request::PLAYER_SIGNIN, {}, [](const Value& reply) {
                showGift("signIn.signInRewardTittle", reply["info"]["signInReward"]);
            });
        case GiftState::ShareReady: return buy(number);
        case GiftState::ShareLocked:
            return (void)co::newConfirmDialog(
                LocalizedString("signIn.vipCharge", signInData->getDoubleVipLevel(number)),
                [] { openScreen(Screen::Recharge); });
        // Gifts already taken or still to come can only be looked at.
        default:
            showWindow(std::make_shared<SignInCellDespLayer>(signInData->getGift(number)["reward"].text(), number),
                       Height::Reveal);
    }
}

void SignInLayer::supplItemHandler() {
    const Value price = signInData->getNextSupplCost();
    if (!price) return (void)co::showTipText(LocalizedString("ERR_1115"));
    // Gifts are taken in order, so the next one follows the count: after 12 it is 13. The dialog
    // keeps this number, and what is bought is what the question named.
    const int next = signInData->getSignInTimes() + 1;
    openWindow<CostTipDialog>(
        LocalizedString("signIn.supplTip", next), price.number(), "diamond", [next] { buy(next); }, showAddDiamondTip);
}

// Diamonds have a layout of their own and a text that also names the item; other gifts say only
// the day.
SignInCellDespLayer::SignInCellDespLayer(std::string_view itemId, int number)
    : StageItemDespLayer(
          itemId,
          {.content = {itemId == "diamond" ? LocalizedString("signIn.dayOfDiamondAward", getItemName(itemId), number)
                                           : LocalizedString("signIn.dayOfAward", number)}},
          itemId == "diamond" ? "SignInCellOnlyDespLayer" : "SignInCellDespLayer") {
    header.setShown("LV1", itemId.starts_with("hero_"));
    // The size counts before scaling, so it is multiplied by retina to centre the window: on a
    // screen 960 wide, a width of 200 at a retina of 2 starts at (960 - 400) / 2 = 280.
    const Size screen = director.designSize(), size = getSize();
    setPosition((screen.width - size.width * retina) / 2, (screen.height - size.height * retina) / 2);
    registerAnyTouchEvent(this, [this] { remove(); });
}
