#include "app/scenes/GuildScene/GuildMemberWorshipLayer.h"

#include "app/data/GuildData.h"
#include "app/data/PlayerData.h"
#include "app/scenes/GuildScene/GuildLayer.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Players.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

GuildMemberWorshipLayer::GuildMemberWorshipLayer(int place)
    : Window("GuildMemberWorshipLayer"), place_(static_cast<std::size_t>(place)) {
    onTap("worshipItem", &GuildMemberWorshipLayer::worshipItemHandler, 0.3);
    onTap("chatItem", &GuildMemberWorshipLayer::chatItemHandler);
    follow(&GuildMemberWorshipLayer::refresh, NOTI_MEMBER, NOTI_LEAGUE_PLAYER);
}

Value GuildMemberWorshipLayer::member() const {
    const std::vector<Value> members = guildData->getMemberData();
    return place_ < members.size() ? members[place_] : Value();
}

void GuildMemberWorshipLayer::refresh() {
    // The list has become shorter.
    if (!member()) return close();
    showPlayer(*this, member(), {"heroIcon", "heroLevel", "heroName"});
    setText("heroJob", dutyName(member()));
    const bool isSelf = member()["id"].sameId(playerData->getId());
    for (const char* button : {"worshipItem", "chatItem"}) owner.get<Button>(button)->setEnabled(!isSelf);
}

void GuildMemberWorshipLayer::worshipItemHandler() {
    if (member()["level"].whole() <= playerData->getLevel())
        return (void)co::showTipText(LocalizedString("guild.worship.levelLimit"));
    askForWorship(*this, member());
}

void GuildMemberWorshipLayer::chatItemHandler() {
    openScreen(Screen::Chat, member());
    remove();
}
