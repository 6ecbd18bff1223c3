/*
 * Lists the guild's members for officers, with either their last login or their activity of seven
 * days. tab_ decides which list refresh takes from guildData into members_ and which text fill
 * writes. The table's callbacks read members_, so it has to be replaced before the list is
 * reloaded. A tap on a row opens the member's card, and NOTI_MEMBER brings the list up to date.
 */
#include "app/scenes/GuildScene/GuildMemberManageLayer.h"

#include "app/data/GuildData.h"
#include "app/scenes/GuildScene/GuildLayer.h"
#include "app/scenes/GuildScene/GuildMemberLayer.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Lists.h"
#include "app/ui/Players.h"
#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

// tab_ and members_ are declared before list_ and so exist already if showCells calls back at
// once. The count is 0 then.
GuildMemberManageLayer::GuildMemberManageLayer()
    : Window("GuildMemberManageView"),
      list_(showCells(
          owner.node("tableViewRect"), "GuildMemberManageCell", [this] { return static_cast<int>(members_.size()); },
          [this](int index, Panel& row) { fill(members_[static_cast<std::size_t>(index)], row); })) {
    onTap("lastTimeItem", [this] { choose(Tab::LastLogin); });
    onTap("contributeItem", [this] { choose(Tab::Activity); });
    onTap("challengeItem", &GuildMemberManageLayer::challengeItemHandler);
    follow(&GuildMemberManageLayer::refresh, NOTI_MEMBER);
}

void GuildMemberManageLayer::choose(Tab tab) {
    // The tab is set first because refresh and fill both read it.
    tab_ = tab;
    refresh();
    // The reload keeps the list's place, which suits a notification. Another tab starts from the
    // beginning.
    list_->setOffset(list_->startOffset());
}

// Has no list of its own yet.
void GuildMemberManageLayer::challengeItemHandler() {
    // Neither of the two buttons in showTabs matches this tab, so both look unselected.
    tab_ = Tab::Challenges;
    showTabs();
    tipNotOpen();
}

void GuildMemberManageLayer::showTabs() {
    const auto look = [this](const char* button, Tab tab) {
        owner.get<Button>(button)->setImages(tab == tab_ ? "guild_tab_button_selected.png" : "guild_tab_button.png");
    };
    look("lastTimeItem", Tab::LastLogin);
    look("contributeItem", Tab::Activity);
}

void GuildMemberManageLayer::refresh() {
    showTabs();
    // Under Tab::Challenges neither line applies, and members_ keeps what the tab before it had
    // loaded.
    if (tab_ == Tab::LastLogin) members_ = guildData->getLastLoginMemberData();
    if (tab_ == Tab::Activity) members_ = guildData->getActivityValueMemberData();
    setText("numLabel", formatText("%d/%d", members_.size(), getMaxMemberAmount()));
    list_->reloadInPlace();
}

void GuildMemberManageLayer::fill(const Value& member, Panel& row) {
    showPlayer(row, member, {"heroIcon", "heroLevel", "heroName"});
    row.setText("heroJob", dutyName(member));
    if (tab_ == Tab::LastLogin) {
        const Value last = member["lastLoingTime"];
        row.setText("timeDesp", LocalizedString("guild.lastLoginTime"));
        // A member without a recorded login gets an empty label, which also clears what a reused
        // row showed.
        row.setText("timeLabel", last ? DateUtil::second2day(last.integer()) : "");
    } else if (tab_ == Tab::Activity) {
        row.setText("timeDesp", LocalizedString("guild.sevenDaysActive"));
        row.setText("timeLabel", GuildData::getSevenDaysActivityValue(member));
    }
    row.onTap([this, member] { add<GuildMemberLayer>(member); });
}
