/*
 * Gives officers the doors to their tasks and carries out the end of the guild. Most buttons just
 * add a window on top of this one. Dissolving runs from quitItemHandler through a confirm dialog
 * and a request to dismissed, which switches the shared data over, has the hall removed and opens
 * the list of guilds.
 */
#include "app/scenes/GuildScene/GuildManageLayer.h"

#include "app/data/GuildData.h"
#include "app/data/TeamStages.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/GuildScene/GuildApplyLayer.h"
#include "app/scenes/GuildScene/GuildChangeNoticeLayer.h"
#include "app/scenes/GuildScene/GuildDistributeLayer.h"
#include "app/scenes/GuildScene/GuildHomeLayer.h"
#include "app/scenes/GuildScene/GuildMemberManageLayer.h"
#include "app/scenes/GuildScene/GuildSettingLayer.h"
#include "app/ui/GameCommon.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

GuildManageLayer::GuildManageLayer() : Window("GuildManageLayer") {
    closeOnTapOutside();
    onTap(
        "applyItem", [this] { add<GuildApplyLayer>(); }, 0.3);
    onTap(
        "managerItem", [this] { add<GuildMemberManageLayer>(); }, 0.3);
    onTap(
        "modifyItem", [this] { add<GuildChangeNoticeLayer>(); }, 0.3);
    onTap(
        "setItem", [this] { add<GuildSettingLayer>(); }, 0.3);
    onTap("distributionItem", &GuildManageLayer::distribute, 0.3);
    onTap("quitItem", &GuildManageLayer::quitItemHandler);
    follow(&GuildManageLayer::refresh, NOTI_LEAGUE_PLAYER, NOTI_APPLY_RECORD);
}

void GuildManageLayer::refresh() {
    setShown("applyPoint", guildData->getHasApplyGuildData());
    // Members leave by their own card.
    owner.get<Button>("quitItem")->setEnabled(dutyOf(guildData->getLeaguePlayerData()) == dutyPresident);
}

void GuildManageLayer::distribute() {
    // With an empty warehouse there is nothing to hand out, so a tip takes the window's place.
    if (guildData->getWareHouseList().empty())
        co::showTipText(LocalizedString("team.bonus.noBonusTip"));
    else
        add<GuildDistributeLayer>();
}

void GuildManageLayer::quitItemHandler() {
    co::newConfirmDialog(LocalizedString("guild.dissolveGuild"), bind([this] {
                             dispatcher.doAction(request::GUILD_DISMISS_LEAGUE, {},
                                                 bind([this](const Value& reply) { dismissed(reply); }));
                         }));
}

void GuildManageLayer::dismissed(const Value& reply) {
    const Value guilds = reply["info"]["league"];
    // A reply without guilds changes nothing: the window stays and the guild's data is kept.
    if (!guilds) return;
    // From here on only the local `guilds` and shared objects are used, none of this window's
    // members.
    remove();
    guildData->leaveFor(guilds);
    teamStages->clearLeagueInfo();
    // Posted after the data has been switched, so that listeners already find the new state. The
    // hall removes itself on it, before the list of guilds opens.
    notifications.post(NOTI_REMOVE_GUILD);
    openWindow<GuildHomeLayer>(guilds);
}
