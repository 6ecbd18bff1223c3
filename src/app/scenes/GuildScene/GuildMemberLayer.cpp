/*
 * Shows one member's card and sends the requests that change his duty or remove him. member_ is
 * set once, at construction. On each notification refresh asks guildData whether he still belongs
 * to the guild and what the player's own duty is, and enables the buttons accordingly. The window
 * goes in the callback of a request, not at the tap.
 */
#include "app/scenes/GuildScene/GuildMemberLayer.h"

#include "app/data/GuildData.h"
#include "app/data/PlayerData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/GuildScene/GuildLayer.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Players.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

GuildMemberLayer::GuildMemberLayer(Value member) : Window("GuildMemberLayer"), member_(std::move(member)) {
    showPlayer(*this, member_, {"heroIcon", "heroLevel", "heroName"});
    setText("heroJob", dutyName(member_));
    // One button serves both ways. Label and action hang on the same flag, so "remove elder"
    // always sends dutyMember and the other label dutyElder.
    const bool isElder = dutyOf(member_) == dutyElder;
    if (isElder) setText("promoteElderItem", LocalizedString("guild.removeElder"));
    onTap(
        "promoteElderItem", [this, isElder] { setDuty(isElder ? dutyMember : dutyElder); }, 1);
    onTap("promotePresidentItem", &GuildMemberLayer::makePresident);
    onTap("removedItem", &GuildMemberLayer::sendAway);
    follow(&GuildMemberLayer::refresh, NOTI_MEMBER, NOTI_LEAGUE_PLAYER);
}

// An elder can do something about ordinary members, the president about everybody else.
void GuildMemberLayer::refresh() {
    if (!guildData->getMember(member_["id"])) return close();
    const GuildDuty own = dutyOf(guildData->getLeaguePlayerData()), theirs = dutyOf(member_);
    const bool isSelf = member_["id"].sameId(playerData->getId());
    // A smaller duty value means a higher rank, so the order president, elder, member in GuildDuty
    // must hold. Two elders compare as equal, which leaves both buttons disabled.
    const bool isBelow = own < theirs && !isSelf;
    owner.get<Button>("promotePresidentItem")->setEnabled(own == dutyPresident && !isSelf);
    for (const char* button : {"promoteElderItem", "removedItem"}) owner.get<Button>(button)->setEnabled(isBelow);
}

void GuildMemberLayer::setDuty(int duty) {
    dispatcher.doAction(request::GUILD_SET_PLAYER_DUTY, {member_["id"], duty}, bind([this] { remove(); }));
}

// Handing over the presidency is confirmed first, while setDuty sends a change between elder and
// member at once.
void GuildMemberLayer::makePresident() {
    co::newConfirmDialog(LocalizedString("guild.orderedItForLong"), bind([this] { setDuty(dutyPresident); }), {},
                         {.confirmText = LocalizedString("public.continue")}, this);
}

void GuildMemberLayer::sendAway() {
    co::newConfirmDialog(LocalizedString("guild.removedGuild", member_["name"].text()), bind([this] {
                             dispatcher.doAction(request::GUILD_KICK_PLAYER, Value::table({{"0", member_["id"]}}),
                                                 bind([this] { remove(); }));
                         }),
                         {}, {}, this);
}
