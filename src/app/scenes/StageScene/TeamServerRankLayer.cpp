/*
 * Builds one scrolling list out of rows of different kinds: the chapter's name with the fastest
 * guild, the stage with its first winner, then the fights with the highest damage. The constructor
 * collects the rows as pairs of a height and a function that fills the row, and hands them to
 * showRows in one go. Everything shown comes from the server's reply, so nothing is asked for
 * later. The fill methods are static and work on the values captured for their row.
 */
#include "app/scenes/StageScene/TeamServerRankLayer.h"

#include <cmath>

#include "app/data/Stages.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/ui/Players.h"
#include "app/util/Common.h"
#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

namespace {

// The row keeps only the pointer to the picture's name, so callers must pass text that lasts, as
// the literals below do. The same holds for the layout name in cellRow.
ListRow title(const char* picture, const std::string& text) {
    constexpr float height = 58;
    return {height, [=](Node& row) {
                const Vec2 middle{row.contentSize().width / 2, height / 2};
                NineSlice* ground = row.add<NineSlice>(picture);
                // Leaves 40 free on either side: in a row 600 wide the ground is 520.
                ground->setContentSize({row.contentSize().width - 80, ground->contentSize().height});
                ground->setPosition(middle);
                row.add<Label>(text, titleText(24))->setPosition(middle);
            }};
}

// A missing time gives an empty text rather than a formatted date.
std::string dateOf(const Value& time) { return time ? DateUtil::formatDateTime(time.integer()) : std::string(); }

// The height is read from the layout beforehand, since a row has to state it before its cell
// exists.
ListRow cellRow(const char* layout, std::function<void(Panel& cell)> fill) {
    return {readLayout(layout).root->contentSize().height,
            [layout, fill = std::move(fill)](Node& row) { fill(*addCell(row, layout)); }};
}

}  // namespace

TeamServerRankLayer::TeamServerRankLayer(std::string_view stageId, const Value& feats) : Window("TeamServerRankLayer") {
    closeOnTapOutside();
    const std::string page = getChapterName(getChapterIndexByStageId(stageId));
    const std::string stage = getStageConfByStageId(stageId)["name"].text();
    std::vector<ListRow> rows;
    rows.push_back(title("task_title.png", page));
    rows.push_back(cellRow("TeamServerFastLeagueCell",
                           [guild = feats["fastLeaguer"]](Panel& cell) { createFastLeagueCell(guild, cell); }));
    rows.push_back(title("stagedetail_raid_subtitle_bg.png", LocalizedString("team.serverRank.title", page, stage)));
    rows.push_back(
        cellRow("TeamServerFBCell", [kill = feats["firstKiller"]](Panel& cell) { createFirstBloodCell(kill, cell); }));
    rows.push_back(title("stagedetail_raid_subtitle_bg.png", LocalizedString("team.serverRank.rankTitle")));
    int place = 0;
    for (const Value& fight : feats["highestDamage"].rows()) {
        // Raised before the comparison, so places count from 1 and exactly 1, 2 and 3 get the
        // larger layout. The function below copies place, which keeps each row's own number while
        // the loop goes on.
        const char* layout = ++place <= 3 ? "TeamServerTopRankCell" : "TeamServerRankCell";
        rows.push_back(cellRow(layout, [=](Panel& cell) { createRankCell(place, fight, cell); }));
    }
    showRows(owner.node("tableViewRect"), std::move(rows));
}

void TeamServerRankLayer::createFastLeagueCell(const Value& guild, Panel& cell) {
    // Either the record or the note that there is none is visible; without a record the fields are
    // left alone.
    const bool isKnown = !guild.empty();
    cell.setShown("record", isKnown);
    cell.setShown("noRecord", !isKnown);
    if (!isKnown) return;
    cell.put("guildIcon", createGuildItemIcon(guild["leagueIcon"].text()));
    cell.setText("name", guild["leagueName"].text());
    cell.setText("guildId", guild["leagueId"].text());
    cell.setText("killDate", dateOf(guild["time"]));
}

void TeamServerRankLayer::createFirstBloodCell(const Value& kill, Panel& cell) {
    // The player decides whether there is a record, as the cell can't be filled without one.
    const bool isKnown = kill["player"].present();
    cell.setShown("record", isKnown);
    cell.setShown("noRecord", !isKnown);
    if (!isKnown) return;
    showPlayer(cell, kill["player"], {.headIcon = "heroHead"});
    cell.setText("guildName", kill["league"]["leagueName"].text());
    cell.setText("killDate", dateOf(kill["killTimes"]));
}

// Who dealt it, for whom, and how much; of the first three also with which heroes.
void TeamServerRankLayer::createRankCell(int place, const Value& fight, Panel& cell) {
    cell.put("rank", createRankIcon(place));
    showPlayer(cell, fight["player"]);
    cell.setText("guildName", fight["league"]["leagueName"].text());
    // The score may have a fraction; it is cut off, not rounded.
    cell.setText("damage", std::floor(fight["hightScore"].number()));
    showTeam(cell, "hero%d", fight["heros"]);
}
