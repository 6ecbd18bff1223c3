/*
 * Lists one bag for each VIP level, from level 0 up to a few above the player's, and sells them.
 * Row numbers start at 1 and VIP levels at 0, so row 1 is the bag of level 0. What was bought is
 * read from the "record" of the event's state at each draw. A tap on a bag leads through a
 * confirmation either to the claim or to the recharge screen.
 */
#include "app/scenes/ActScene/ActivityVipBagLayer.h"

#include <algorithm>

#include "app/data/ConfigureStorage.h"
#include "app/data/PlayerData.h"
#include "app/scenes/Screens.h"
#include "app/scenes/VipScene/Recharge.h"
#include "app/ui/ClaimButton.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GetItemLayer.h"
#include "app/ui/OldPrice.h"
#include "app/util/Localizable.h"

namespace {

// Bags further above the player's level are not shown yet.
constexpr int levelsAhead = 4;

// Level 0 counts too, hence the 1 added: at VIP 3 the bags 0 to 7 are shown, 8 in all, or fewer if
// the configuration ends sooner.
int countBags() {
    return std::min(playerData->getVipLevel() + levelsAhead + 1, static_cast<int>(config("vipBag").size()));
}

}  // namespace

ActivityVipBagLayer::ActivityVipBagLayer()
    : ActivityPage("ActivityVipBagLayer", "vipBag", request::ACTIVITY_GET_VIPBAG_INFO) {
    onTap(
        "privilegeItem", [] { openScreen(Screen::Recharge); }, 0.3);
}

void ActivityVipBagLayer::refreshUI() {
    showVipHeader(*this);
    // The first one from level 1 on that is not bought.
    int chosen = 1;
    // Row 2 is level 1. With levels 1 and 2 bought the loop passes rows 2 and 3 and stops at row
    // 4, level 3. With all of them bought it stops at the last row.
    if (!state()["record"].empty())
        for (chosen = 2; chosen < countBags() && isBought(chosen - 1);) ++chosen;
    showRewardRows("ActVipBagTableCell", countBags, chosen, [this](int row, Panel& cell) { fill(row - 1, cell); });
}

void ActivityVipBagLayer::fill(int vipLevel, Panel& cell) {
    const Value bag = config("vipBag").at(static_cast<std::size_t>(vipLevel));
    cell.setText("vipLevel", LocalizedString("act.vipHonourBag", vipLevel));
    fillRewards(cell, readItems(bag["reward"]));
    showOldPrice(cell, bag["originalPrice"]["diamond"].number());
    cell.setText("presentPrice", bag["presentPrice"]["diamond"].number());
    showClaim(cell, "buyItem", isBought(vipLevel) ? Claim::Done : Claim::Ready,
              [this, vipLevel] { buyVipBag(vipLevel); });
}

void ActivityVipBagLayer::buyVipBag(int vipLevel) {
    // The level is compared only after the player has confirmed, so it is the level he has at that
    // moment.
    const auto buy = bind([this, vipLevel] {
        if (vipLevel <= playerData->getVipLevel()) return claim(request::ACTIVITY_GET_VIPBAG_REWARD, {vipLevel});
        co::newConfirmDialog(LocalizedString("act.vipBagCannotBuy", vipLevel, vipLevel),
                             [] { openScreen(Screen::Recharge); }, {},
                             {.confirmText = LocalizedString("vip.recharge")});
    });
    co::newConfirmDialog(LocalizedString("act.buyVipBag", vipLevel), buy);
}
