/*
 * Fills the guild's hall from the shared guildData and opens the windows behind its buttons. The
 * constructor builds the member table and ties refresh to four notifications, so changed data
 * reaches the screen through refresh, which also sizes the list. Windows opened with show replace
 * one another, because opened_ remembers the latest. The hall goes when the guild's data turns up
 * empty or NOTI_REMOVE_GUILD is posted. The two free functions at the end also serve other guild
 * windows.
 */
#include "app/scenes/GuildScene/GuildLayer.h"

#include <algorithm>

#include "app/data/ConfigureStorage.h"
#include "app/data/GuildData.h"
#include "app/data/PlayerData.h"
#include "app/data/VipData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/GuildScene/GuildHireLayer.h"
#include "app/scenes/GuildScene/GuildLogLayer.h"
#include "app/scenes/GuildScene/GuildManageLayer.h"
#include "app/scenes/GuildScene/GuildMemberWorshipLayer.h"
#include "app/scenes/GuildScene/GuildOfSelectWorshipLayer.h"
#include "app/scenes/GuildScene/GuildRaidLayer.h"
#include "app/scenes/GuildScene/GuildWorshipLayer.h"
#include "app/scenes/ShopScene/ShopLayer.h"
#include "app/ui/DespLayer.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/ui/Players.h"
#include "app/ui/RoomMusic.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

// Both callbacks ask guildData at each call, so the table keeps no member list of its own. After a
// change it has to be reloaded, which showMembers does.
GuildLayer::GuildLayer()
    : Window("GuildLayer", Entrance::IsThere),
      members_(showCells(
          owner.node("tableViewRect"), "GuildTableViewCell",
          [] { return static_cast<int>(guildData->getMemberData().size()); },
          [this](int index, Panel& row) { fill(index, row); })) {
    giveRoomMusic(*this, AudioFileTable::guild_bgm);
    onTap("hireItem", &GuildLayer::hireItemHandler, 0.3);
    onTap("raidItem", &GuildLayer::raidItemHandler, 0.3);
    onTap("logItem", &GuildLayer::logItemHandler, 0.3);
    onTap(
        "worshipItem", [this] { show<GuildWorshipLayer>(); }, 0.3);
    onTap(
        "manageItem", [this] { show<GuildManageLayer>(); }, 0.3);
    onTap(
        "shopItem", [this] { add<ShopLayer>("raid"); }, 0.3);
    // The text is made inside the lambda, so it tells the activity value of the moment the lambda
    // runs, not the one at the hall's construction.
    registerTip(owner.node("activePointBg"), [] {
        const Value rules = config("guild_else"), most = rules["activePerson"];
        return std::make_shared<ShowDespLayer>(LocalizedString("guild.ActivityDesp", rules["active"].whole(),
                                                               most.whole(), guildData->getTodayActivityValue(),
                                                               most.whole()));
    });
    // GuildManageLayer posts this once the guild is dissolved. The hall then goes without the tip
    // that leave() shows.
    observe(NOTI_REMOVE_GUILD, [this] { remove(); });
    follow(&GuildLayer::refresh, NOTI_MEMBER, NOTI_LEAGUE_PLAYER, NOTI_LEAGUE, NOTI_APPLY_RECORD);
}

// One at a time, over the running scene.
template <class Screen, class... Arguments>
void GuildLayer::show(Arguments&&... arguments) {
    // The handle is weak: a window that has already closed by itself leaves it empty, and there is
    // nothing to remove.
    if (opened_) opened_->remove();
    opened_ = openWindow<Screen>(std::forward<Arguments>(arguments)...);
}

void GuildLayer::refresh() {
    const Value guild = guildData->getLeagueData();
    // Without a guild there is nothing to draw, so the rest must not run after leave().
    if (guild.empty()) return leave();
    if (const std::string icon = guild["icon"].text(); !icon.empty()) put("guildIcon", createGuildItemIcon(icon));
    setText("guildName", guild["name"].text());
    setText("guildIDLabel", guild["id"].text());
    const std::size_t members = guildData->getMemberData().size();
    // An empty member list leaves the label as it was instead of showing a count of 0.
    if (members > 0) setText("guildMemberLabel", formatText("%d/%d", members, getMaxMemberAmount()));
    const std::string notice = guild["notice"].text();
    setText("guildNotice", notice.empty() ? LocalizedString("guild.guildNotice") : notice);
    setText("activePoint", guild["activeValue"].number());
    // The right to open raid chapters also decides who sees the door to the officers' window.
    setShown("manageItem", guildData->canOpenTeamChapter());
    setShown("worshipPoint", guildData->getCanReceiveWorshipReward());
    setShown("applyPoint", guildData->getHasApplyGuildData());
    showMembers(members);
}

// The hall is seen below a list that is still short.
void GuildLayer::showMembers(std::size_t count) {
    // Height the sheet has beyond the rows. If the room is 500 high and roomBeyondRows gives 180,
    // the list becomes 320 high and the sheet 364.
    constexpr float borders = 44;
    // Measured on the layout's rect and not on members_, which is shrunk below. Otherwise the list
    // could not grow again when members join.
    const Size room = owner.node("tableViewRect")->contentSize();
    const float rows = room.height - roomBeyondRows("GuildTableViewCell", count);
    Node* sheet = owner.node("memberSheet");
    sheet->setContentSize({sheet->contentSize().width, rows + borders});
    members_->setContentSize({room.width, rows});
    members_->reloadInPlace();
}

// Sent away meanwhile, perhaps while the raid covered the hall.
void GuildLayer::leave() {
    co::showTipText(LocalizedString("ERR_2413"));
    // show() opens this window apart from the hall, so it is removed by hand before the hall
    // itself goes.
    if (opened_) opened_->remove();
    remove();
}

void GuildLayer::fill(int index, Panel& row) {
    const Value member = guildData->getMemberData()[static_cast<std::size_t>(index)];
    showPlayer(row, member, {"heroIcon", "heroLevel", "heroName"});
    row.setText("heroJob", dutyName(member));
    // Only members of a higher level can be bowed to: a player of level 30 gets the button at
    // level 31, but not at 30.
    row.setShown("worshipItem", member["level"].whole() > playerData->getLevel());
    row.onTap("worshipItem", [this, member] { askForWorship(*this, member); });
    // Only the id is handed on. The window looks the member up by itself and so follows later
    // changes.
    row.onTap([this, id = member["id"]] { show<GuildMemberWorshipLayer>(id); });
}

// --- doors

void GuildLayer::hireItemHandler() {
    // The window opens in the callback of the request, not at the tap. The raid and the log work
    // the same way.
    dispatcher.doAction(request::GUILD_GET_EMPLOY_DATA, {}, bind([this] { show<GuildHireLayer>(); }));
}

void GuildLayer::raidItemHandler() {
    dispatcher.doAction(request::LEAGUE_ENTER_LEAGUESTAGE, {}, bind([this] { show<GuildRaidLayer>(); }));
}

void GuildLayer::logItemHandler() {
    // Unlike the two doors above, the log hands its window the entries straight from the reply.
    dispatcher.doAction(request::GUILD_GET_RECORD, {guildData->getLeagueData()["id"]},
                        bind([this](const Value& reply) { show<GuildLogLayer>(reply["info"]["leagueRecord"]); }));
}

// --- members

std::string dutyName(const Value& member) {
    // The empty text for ordinary members matters to callers: they set it as the label, which
    // wipes the duty a reused row showed before.
    switch (dutyOf(member)) {
        case dutyPresident: return LocalizedString("guild.president");
        case dutyElder: return LocalizedString("guild.elder");
        default: return {};
    }
}

void askForWorship(Window& window, const Value& member) {
    // Having no worship record counts like having used up the day. With a limit of 3, a `used` of
    // 3 is refused as well. The level is not checked here, so callers compare it beforehand.
    const std::optional<GuildData::Worship> worship = guildData->getWorship();
    if (!worship || worship->used >= getWorshipCountByVipLevel())
        return (void)co::showTipText(LocalizedString("guild.todayCannotWorship"));
    // Each member can be bowed to once: his id is looked for, as text, among the targets already
    // recorded.
    if (std::ranges::find(worship->targets, member["id"].text()) != worship->targets.end())
        return (void)co::showTipText(LocalizedString("guild.cannotWorshipSamePlayer"));
    window.add<GuildOfSelectWorshipLayer>(member["id"]);
}
