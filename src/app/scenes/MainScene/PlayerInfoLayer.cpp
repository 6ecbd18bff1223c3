/*
 * Shows the player's data on a card and sends taps on to other screens. `refresh` rewrites the
 * whole card; it follows changes of name, looks and guild, and runs again once the guild is left.
 * The tutorial passes through in two steps, first the button for the name, then the one that
 * closes, and `closeItemHandler` sends the player back when the first was not finished.
 */
#include "app/scenes/MainScene/PlayerInfoLayer.h"

#include "app/data/GuideData.h"
#include "app/data/GuildData.h"
#include "app/data/PlayerData.h"
#include "app/data/TeamStages.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/Icons.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

PlayerInfoLayer::PlayerInfoLayer() : Window("PlayerInfoLayer") {
    onTap("changeNameItem", [] { openScreen(Screen::Rename); });
    onTap("changeIconItem", [] { openScreen(Screen::ChooseHead); });
    onTap("changeIconFrameItem", [] { openScreen(Screen::ChooseHeadFrame); });
    onTap("sysSettingItem", [] { openScreen(Screen::Settings); });
    onTap("exitGuildItem", &PlayerInfoLayer::leaveGuild);
    follow(&PlayerInfoLayer::refresh, CHANGE_NAME_SUCCESS, NOTI_HEADREFRESH, NOTI_HEAD_FRAME_REFRESH, NOTI_LEAGUE);
    observe(NOTI_GUIDE, &PlayerInfoLayer::checkGuide);
    checkGuide();
}

void PlayerInfoLayer::refresh() {
    put("headIcon", createHeadIcon(playerData->getIcon(), playerData->getHeadFrame()));

    const std::string& name = playerData->getName();
    const auto [exp, needed] = playerData->getCurLevelExp();
    setText("heroName", name);
    setText("changeNameTip", LocalizedString(name.empty() ? "changeName.setName" : "changeName.resetName"));
    setText("level", std::to_string(playerData->getLevel()));
    setText("exp", formatNumber(exp) + "/" + formatNumber(needed));
    setText("levelLimit", std::to_string(getLimitLevel()));
    setText("accountId", formatNumber(playerData->getId()));
    setText("verInfo", formatText("%s(%d)", globle->bigVersion, globle->smallVersion));
    refreshGuild();
}

// --- the guild

void PlayerInfoLayer::refreshGuild() {
    // A guild that takes the player meanwhile finds no room any more.
    const bool hasGuild = guildData->hasGuild() && !isShortened_;
    setShown("guildLayer", hasGuild);
    if (hasGuild) {
        setText("guildNameLabel", guildData->getLeagueData()["name"].text());
        setText("guildIdLabel", guildData->getLeagueData()["id"].text());
    } else if (!std::exchange(isShortened_, true)) {
        // `exchange` sets the flag and hands back its old value, so the block is taken out once,
        // however often the card is refreshed without a guild. From then on `hasGuild` above stays
        // false for this window.
        leaveOut("guildLayer");
    }
}

void PlayerInfoLayer::leaveGuild() {
    // Handed to the request as its callback. The local guild data go before `refresh`, because
    // that asks `guildData` whether there is still a guild to show.
    const auto left = bind([this] {
        co::showDoneText(LocalizedString("guild.hasLeftGuild"));
        guildData->clearData();
        teamStages->clearLeagueInfo();
        refresh();
    });
    co::newConfirmDialog(LocalizedString("guild.quiltguild"),
                         [left] { dispatcher.doAction(request::GUILD_QUIT_LEAGUE, {}, left); });
}

// --- the tutorial: a name for the team, and back to the town

void PlayerInfoLayer::checkGuide() {
    const GuideOptions forced{.swallowTouches = true, .ani = true};
    // Read once, so a single call points at one button at most. The callbacks below change the
    // step later, when the player taps.
    const int step = guideData->getStep();
    if (step == SETNAME)
        GuideHelper::guideAtNode(
            owner.node("changeNameItem"), {}, [] { guideData->setStep(CLICK_SURE); }, forced);
    if (step == CLICK_CLOSE)
        GuideHelper::guideAtNode(
            owner.node("closeItem"), {},
            [] {
                // Stored before it is announced: `checkGuide` listens to the same notification and
                // reads the step from `guideData`. With the old step still there, it would point
                // at the closing button again.
                guideData->setStep(STAGE_ENTER_STAGE);
                notifications.post(NOTI_GUIDE, STAGE_ENTER_STAGE);
            },
            forced);
}

// Whoever leaves without the name that he was to choose is led here again.
void PlayerInfoLayer::closeItemHandler() {
    close();
    // CLICK_SURE is set by the tap on the name button under the guide. At another step, such as
    // CLICK_CLOSE, or once there is a name, closing is all that happens.
    if (guideData->getStep() != CLICK_SURE || !playerData->getName().empty()) return;
    guideData->setStep(FIRST_CREATEROLE);
    notifications.post(NOTI_GUIDE, FIRST_CREATEROLE);
}
