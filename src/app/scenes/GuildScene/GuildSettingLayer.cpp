/*
 * Edits a draft of the guild's settings and sends it as a whole. The constructor copies emblem,
 * join type and level from the league data; the buttons change only these copies and redraw from
 * them. Since refresh reads the copies as well, a league notification does not undo edits that are
 * still unsent.
 */
#include "app/scenes/GuildScene/GuildSettingLayer.h"

#include <algorithm>

#include "app/data/GuildData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/GuildScene/GuildChangeHeadLayer.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Icons.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

namespace {

constexpr int types = 3;
constexpr double repeatSeconds = 0.15;

}  // namespace

GuildSettingLayer::GuildSettingLayer()
    : Window("GuildSettingView"),
      icon_(guildData->getLeagueData()["icon"].text()),
      type_(guildData->getLeagueData()["typeForJoin"].whole()),
      level_(guildData->getLeagueData()["levelForJoin"].whole(getJoinGuildMinLevel())),
      queueType_(guildData->getLeagueData()["typeForQueue"].whole()) {
    onTap("lastTypeItem", [this] { changeType(-1); });
    onTap("nextTypeItem", [this] { changeType(1); });
    holdToChange("lastLevelItem", -1);
    holdToChange("nextLevelItem", 1);
    onTap("modifyItem", [this] {
        add<GuildChangeHeadLayer>([this](const std::string& icon) {
            icon_ = icon;
            refresh();
        });
    });
    onTap("confirmItem", &GuildSettingLayer::confirm, 1);
    follow(&GuildSettingLayer::refresh, NOTI_LEAGUE);
}

void GuildSettingLayer::refresh() {
    setText("minLevel", level_);
    setText("typeLevel", LocalizedString("guild.guildType" + std::to_string(type_)));
    if (!icon_.empty()) put("itemIcon", createGuildItemIcon(icon_));
}

void GuildSettingLayer::changeType(int step) {
    // Adding the count keeps the remainder from going negative: from type 0 a step of -1 gives (0
    // - 1 + 3) % 3 = 2, and from 2 a step of 1 gives 0.
    type_ = (type_ + step + types) % types;
    refresh();
}

void GuildSettingLayer::changeLevel(int step) {
    const int level = level_ + step;
    // A step past either limit is dropped, so a held button just stops there.
    if (level < getJoinGuildMinLevel() || level > getJoinGuildMaxLevel()) return;
    level_ = level;
    refresh();
}

void GuildSettingLayer::holdToChange(const char* button, int step) {
    registerHoldEvent(
        owner.node(button), [this, step] { changeLevel(step); }, repeatSeconds);
}

void GuildSettingLayer::confirm() {
    // The request carries all four values, so queueType_ goes back as it was read.
    dispatcher.doAction(request::GUILD_UPDATE_SETTING, {icon_, type_, level_, queueType_}, bind([this] {
                            remove();
                            co::showDoneText(LocalizedString("guild.modifyGuildInfoSucc"));
                        }));
}
