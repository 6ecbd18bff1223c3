/*
 * Shows a log of fights in the layout of the rank list, with the differences between the arenas
 * taken from `PlaybackKind`. The constructor orders the records and sizes the list; `fill` then
 * dresses a cell with the record at its index. Opening a fight is left to the subclass, while
 * sharing goes to `sharePlayback`.
 */
#include "app/scenes/ArenaScene/PlaybackLog.h"

#include <algorithm>

#include "app/data/ArenaData.h"
#include "app/scenes/ArenaScene/PlaybackShare.h"
#include "app/ui/Lists.h"
#include "app/ui/Players.h"
#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"

namespace {

// Names only the largest unit.
std::string ageInWords(const DateUtil::Duration& age) {
    // One day and five hours reads as one day; below a minute the seconds are named, 0 included.
    if (age.days) return LocalizedString("arena.playbackTimeD", age.days);
    if (age.hours) return LocalizedString("arena.playbackTimeH", age.hours);
    if (age.minutes) return LocalizedString("arena.playbackTimeM", age.minutes);
    return LocalizedString("arena.playbackTimeS", age.seconds);
}

}  // namespace

PlaybackLog::PlaybackLog(const PlaybackKind& kind, const Value& log) : Window("ArenaRankLayer"), kind_(kind) {
    setText("tittleLabel", LocalizedString("arena.playbackTittle"));
    std::vector<Value> records = log.rows();
    // This gives the newest first only because the log lists the oldest first.
    std::ranges::reverse(records);
    setShown("noEntries", records.empty());
    // A short or empty log still gets the height of `fewRows` rows.
    shortenToRows(kind.cell, std::max(fewRows, records.size()), {"listBed", "tableViewRect"});
    showCells(
        owner.node("tableViewRect"), kind.cell, [count = static_cast<int>(records.size())] { return count; },
        [this, records](int index, Panel& cell) { fill(records[static_cast<std::size_t>(index)], cell); });
}

void PlaybackLog::fill(const Value& record, Panel& cell) {
    showPlayer(cell, record);
    showRankChange(record, cell);

    // A fight later than `loginTime` would give a negative age, so it counts as 0 seconds old.
    const std::int64_t seconds = std::max<std::int64_t>(0, globle->loginTime - record[kind_.time].integer());
    const DateUtil::Duration age = DateUtil::secondGetdhms(seconds);
    cell.setText("time", ageInWords(age));
    // The save time is in hours, the age in whole days. With 72 the limit is 3, so a fight of 3
    // days and 23 hours still has both buttons, and at 4 days they go.
    const bool isKept = static_cast<double>(age.days) <= getPlaybackSaveTime() / 24;
    cell.setShown(kind_.openItem, isKept);
    cell.setShown("shareItem", isKept);
    cell.onTap(
        kind_.openItem, [this, key = record[kind_.key]] { open(key); }, 0.3);
    cell.onTap("shareItem", [this, record] {
        sharePlayback(*this, {.key = record[kind_.key],
                              .stageType = kind_.stageType,
                              .result = record["result"].whole(),
                              .rankChange = record[kind_.rankChange].whole(),
                              .opponent = record["name"].text()});
    });
}

void PlaybackLog::showRankChange(const Value& record, Panel& cell) const {
    if (const Value result = record["result"]) {
        const bool isWon = result.number() > 0;
        cell.setImage("resultIcon", isWon ? "pvp_win.png" : "pvp_lose.png");
        cell.setImage("arrow", isWon ? "pvp_up.png" : "pvp_down.png");
    }
    // Without this field the label and the arrow are left alone. A change of 0 hides both, even
    // though the arrow's image was just set from the result.
    const Value change = record[kind_.rankChange];
    if (!change) return;
    cell.setText("rankChange", change.number());
    cell.setColor("rankChange", change.number() > 0 ? kind_.risen : kind_.fallen);
    for (const char* name : {"rankChange", "arrow"}) cell.setShown(name, change.number() != 0);
}
