/*
 * Lists the chapters of the guild's raid and lets players enter them, and officers open or reset
 * them. fill draws a row from teamStages and gives its "toCopyItem" button the action that fits:
 * opening for a locked chapter, entering for an open one. Opening and resetting first pass a
 * window that compares cost and points, then meet in openOrReset. Its callback redraws the list
 * and posts NOTI_LEAGUE, on which the hall shows its points anew.
 */
#include "app/scenes/GuildScene/GuildRaidLayer.h"

#include "app/battle/StageType.h"
#include "app/data/GuildData.h"
#include "app/data/Stages.h"
#include "app/data/TeamStages.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/GuildScene/GuildDistributeLogLayer.h"
#include "app/scenes/GuildScene/GuildRaidOption.h"
#include "app/scenes/GuildScene/GuildRaidResetTipLayer.h"
#include "app/scenes/Screens.h"
#include "app/ui/DespLayer.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

namespace {

// A chapter goes to the server and to the map by the id of its first stage.
std::string firstStage(int chapter) { return getStageId(chapter, STAGE_TYPE_UNION, 1); }

// Officers may open it: the way there lies behind the guild.
bool isOpenable(int chapter) { return guildData->canOpenTeamChapter() && teamStages->canOpenTeamChapter(chapter); }

double activityPoints() { return guildData->getLeagueData()["activeValue"].number(); }

void tipTooFewPoints() { co::showTipText(LocalizedString("team.unableOpenTip")); }

}  // namespace

// Rows count from 0 and chapters from firstTeamChapter, so the third row shows firstTeamChapter +
// 2.
GuildRaidLayer::GuildRaidLayer()
    : Window("GuildRaidLayer"),
      list_(showCells(
          owner.node("tableViewRect"), "GuildRaidTableViewCell", [] { return getTeamChapterNum(); },
          [this](int index, Panel& cell) { fill(firstTeamChapter + index, cell); })) {
    onTap("despItem", &GuildRaidLayer::despItemHandler);
    onTap("recordItem", &GuildRaidLayer::recordItemHandler, 0.3);
    follow(&GuildRaidLayer::refresh);
}

void GuildRaidLayer::refresh() { list_->reloadInPlace(); }

// --- rows

void GuildRaidLayer::fill(int chapter, Panel& cell) {
    const bool isOpen = teamStages->isTeamChapterOpen(chapter), isOfficer = guildData->canOpenTeamChapter();
    cell.put("bossIcon", createHeroIcon(getTeamChapterBossId(chapter), 0, 1));
    cell.setText("stageName", LocalizedString("team.chapter", chapter) + "  " + getChapterName(chapter));
    cell.setShown("fightingTag", teamStages->getTeamChapterState(chapter).has_value());
    for (const char* node : {"stageDesp", "pgsBar"}) cell.setShown(node, isOpen);
    cell.setShown("maskLayer", !isOpen);
    cell.setShown("menuItem", isOpen && isOfficer);
    // On an open chapter ordinary members enter by this button, while officers get "menuItem" in
    // its place, which offers entering or resetting. On a locked one it appears only for officers
    // who can open the chapter now.
    cell.setShown("toCopyItem", isOpen ? !isOfficer : isOpenable(chapter));
    // The lock texts and the opening action below must not reach an open row, which gets its own
    // from fillOpen.
    if (isOpen) return fillOpen(chapter, cell);
    cell.setText("pgsLabel", LocalizedString("team.chapterLock"));
    cell.setText("toCopyLabel", LocalizedString("team.unlockChapter"));
    cell.onTap(
        "toCopyItem", [this, chapter] { openChapter(chapter); }, 0.3);
}

void GuildRaidLayer::fillOpen(int chapter, Panel& cell) {
    // Progress comes as a fraction: 0.256 becomes 25.6 for the bar and "25.60%" in the label.
    const double percent = 100 * teamStages->getTeamCurChapterProgress(chapter);
    cell.owner.get<ProgressBar>("pgsBar")->setPercent(static_cast<float>(percent));
    cell.setText("pgsLabel", formatText("%0.2f%%", percent));
    cell.setText("stageDesp", teamStages->getQuickVictoryText(chapter));
    // enterChapter is static, so this handler needs no window and captures only the chapter.
    cell.onTap(
        "toCopyItem", [chapter] { enterChapter(chapter); }, 0.3);
    // The reset gets the percentage that was current when the row was drawn, the same one the
    // player reads in it.
    cell.onTap(
        "menuItem",
        [this, chapter, percent] {
            add<GuildRaidOption>([chapter] { enterChapter(chapter); },
                                 bind([this, chapter, percent] { resetChapter(chapter, percent); }));
        },
        0.3);
}

// --- chapters

void GuildRaidLayer::enterChapter(int chapter) {
    // Asked at the tap, as the row may have been drawn before the state changed.
    if (teamStages->isTeamChapterOpen(chapter) && teamStages->canOpenTeamChapter(chapter))
        openScreen(Screen::TeamChapter, firstStage(chapter));
    else
        co::showTipText(LocalizedString("team.unlockTip"));
}

void GuildRaidLayer::openChapter(int chapter) {
    // The tip window calls openOrReset only if the points suffice, otherwise tipTooFewPoints.
    // Opening costs the same as a reset, as both take getResetAcPoint.
    add<GuildOpenRaidTipLayer>(getResetAcPoint(chapter), activityPoints(),
                               bind([this, chapter] { openOrReset(chapter, true); }), tipTooFewPoints);
}

void GuildRaidLayer::resetChapter(int chapter, double progress) {
    add<GuildRaidResetTipLayer>(progress, getResetAcPoint(chapter), activityPoints(),
                                bind([this, chapter] { openOrReset(chapter, false); }), tipTooFewPoints);
}

void GuildRaidLayer::openOrReset(int chapter, bool isOpening) {
    // Only a reset is checked here. For opening, isOpenable asked the same when the row was drawn,
    // whereas the officers' menu appears on every open chapter.
    if (!isOpening && !teamStages->canOpenTeamChapter(chapter))
        return (void)co::showTipText(LocalizedString("team.unlockTip"));
    // One request serves both cases, and its second argument tells the server which is meant. The
    // points are not deducted here.
    dispatcher.doAction(request::LEAGUE_OPENORRESET_LEAGUESTAGE, {firstStage(chapter), isOpening}, bind([this] {
                            playEffect(AudioFileTable::map_change_chapter);
                            refresh();
                            notifications.post(NOTI_LEAGUE);
                        }));
}

// --- the other buttons

void GuildRaidLayer::recordItemHandler() {
    dispatcher.doAction(request::LEAGUE_GET_DISTRIBUTE_LOG, {}, bind([this] { add<GuildDistributeLogLayer>(); }));
}

void GuildRaidLayer::despItemHandler() {
    std::vector<std::string> rules;
    for (const Value& rule : getTeamRuleConfig().rows()) rules.push_back(rule.text());
    add<DespLayer>("guild", LocalizedString("team.desp.title"), rules);
}
