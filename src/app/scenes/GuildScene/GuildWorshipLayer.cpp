/*
 * Shows how many bows are left and how much gold waits, redrawn when the player's league data is
 * announced as changed. The receive button either tells that there is nothing to fetch or requests
 * the reward and then shows it.
 */
#include "app/scenes/GuildScene/GuildWorshipLayer.h"

#include <algorithm>

#include "app/data/ConfigureStorage.h"
#include "app/data/GuildData.h"
#include "app/data/VipData.h"
#include "app/network/EventDispatcher.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GetItemLayer.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

GuildWorshipLayer::GuildWorshipLayer() : Window("WorshipLayer", Entrance::IsThere) {
    setText("desp", config("guild_else")["worshipDesp"].text());
    onTap("receiveItem", &GuildWorshipLayer::receiveItemHandler, 1);
    follow(&GuildWorshipLayer::refresh, NOTI_LEAGUE_PLAYER);
}

void GuildWorshipLayer::refresh() {
    const int most = getWorshipCountByVipLevel();
    const std::optional<GuildData::Worship> worship = guildData->getWorship();
    // Without a record no bow counts as used. More used than allowed, say 5 of 3, shows "0/3".
    setText("leftNum", formatText("%d/%d", std::max(0, most - (worship ? worship->used : 0)), most));
    setText("bounseNum", guildData->getWorshipGold());
    setShown("receivePoint", guildData->getCanReceiveWorshipReward());
}

void GuildWorshipLayer::receiveItemHandler() {
    // Read before the request, so the window names the amount that was waiting at the tap.
    const double gold = guildData->getWorshipGold();
    if (gold <= 0) return (void)co::showTipText(LocalizedString("guild.currentNoHaveAward"));
    dispatcher.doAction(request::GUILD_GET_WORSHIP_REWARD, {}, [gold] {
        openWindow<GetItemLayer>(
            LocalizedString("guild.gainAwardTittle"),
            readItems(Value::table({{"0", Value::table({{"itemId", "gold"}, {"amount", gold}})}})));
    });
}
