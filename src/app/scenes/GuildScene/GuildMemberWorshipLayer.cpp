/*
 * Shows one member, found by his id, with buttons to bow to him or write to him. On each
 * notification refresh looks him up again and keeps him in member_, which both handlers read. Once
 * the id is no longer found, the window closes.
 */
#include "app/scenes/GuildScene/GuildMemberWorshipLayer.h"

#include "app/data/GuildData.h"
#include "app/data/PlayerData.h"
#include "app/scenes/GuildScene/GuildLayer.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Players.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

GuildMemberWorshipLayer::GuildMemberWorshipLayer(Value memberId)
    : Window("GuildMemberWorshipLayer"), memberId_(std::move(memberId)) {
    onTap("worshipItem", &GuildMemberWorshipLayer::worshipItemHandler, 0.3);
    onTap("chatItem", &GuildMemberWorshipLayer::chatItemHandler);
    follow(&GuildMemberWorshipLayer::refresh, NOTI_MEMBER, NOTI_LEAGUE_PLAYER);
}

void GuildMemberWorshipLayer::refresh() {
    member_ = guildData->getMember(memberId_);
    if (!member_) return close();
    showPlayer(*this, member_, {"heroIcon", "heroLevel", "heroName"});
    setText("heroJob", dutyName(member_));
    const bool isSelf = member_["id"].sameId(playerData->getId());
    for (const char* button : {"worshipItem", "chatItem"}) owner.get<Button>(button)->setEnabled(!isSelf);
}

void GuildMemberWorshipLayer::worshipItemHandler() {
    // The hall's row hides its button in this case. Here the button stays and a tip gives the
    // reason.
    if (member_["level"].whole() <= playerData->getLevel())
        return (void)co::showTipText(LocalizedString("guild.worship.levelLimit"));
    askForWorship(*this, member_);
}

void GuildMemberWorshipLayer::chatItemHandler() {
    // member_ belongs to this window, so it is handed over before remove().
    openScreen(Screen::Chat, member_);
    remove();
}
