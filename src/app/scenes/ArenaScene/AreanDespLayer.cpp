/*
 * Writes the page of arena rules from top to bottom: the player's places and the reward they
 * bring, the best rank so far, the rule lines, and a table of rewards for the first ranks. The
 * public constructor passes the arena's own texts to the protected one, which does the work for
 * any set of Rules. Both the player's reward and the table rows go through putReward, so they
 * share one cell layout.
 */
#include "app/scenes/ArenaScene/AreanDespLayer.h"

#include "app/data/ArenaData.h"
#include "app/data/Currency.h"
#include "app/data/PeakData.h"
#include "app/ui/Icons.h"
#include "app/ui/Players.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

namespace {

constexpr int ranksShown = 6;
constexpr int rulesOfArena = 6;
// Each name is a key in the reward and also a node of ArenaDespTableCell; its icon's node adds
// "Icon" to it.
constexpr std::string_view kinds[] = {"diamond", "gold", "goldPVP", "stuff_011", "stuff_007"};

// Which place counts, and what it lies between.
std::string getCurrentRankDesp(const Value& row) {
    const int peak = peakData->getCurrentRank(), arena = arenaData->getCurrentRank();
    if (!row) return {};
    // Place 0 means none in that arena. With only one place, or neither, there is nothing to
    // compare, and the text gives just the range.
    if (peak == 0 || arena == 0) return LocalizedString("arena.despReward", row["min"], row["max"]);
    const std::string counting = LocalizedString(arenaData->isPeakBetter() ? "peak.despTittle" : "arena.arena");
    // A range of one place, such as 1 to 1, is written as a single number.
    if (row["min"].sameId(row["max"])) return LocalizedString("peak.despReward2", peak, arena, counting, row["min"]);
    return LocalizedString("peak.despReward", peak, arena, counting, row["min"], row["max"]);
}

// `none` also decides about the icon of a kind that is not earned: an empty text hides it, while a
// text such as "0" keeps it beside that text.
void putReward(Column& page, std::string_view caption, const Value& reward, const char* none) {
    const auto line = std::make_shared<Panel>("ArenaDespTableCell");
    line->setText("rank", caption);
    for (const std::string_view kind : kinds) {
        const std::string name(kind);
        const Value amount = reward[kind];
        line->setText(name, amount ? formatNumWithComma(amount.number()) : none);
        const bool isShown = amount || *none;
        // Kinds known to findCurrency keep the icon of the layout; the others get an item icon put
        // into the node.
        if (isShown && !findCurrency(kind)) line->put(name + "Icon", createItemIcon(kind));
        line->setShown(name + "Icon", isShown);
    }
    page.put(line);
}

void putCaption(Column& page, const char* key) {
    page.skip(16);
    page.putText(LocalizedString(key), titleText(22), ink);
    page.skip(8);
}

void putBestRank(Column& page) {
    // 0 means that there is no best rank yet, so the line is left out.
    if (arenaData->getHighestRank() == 0) return;
    const auto line = std::make_shared<Panel>("ArenaBestRankCell");
    showRank(*line, "highestRank", arenaData->getHighestRank());
    page.put(line);
}

std::vector<std::string> arenaRuleLines() {
    std::vector<std::string> lines;
    for (int i = 1; i <= rulesOfArena; ++i) lines.push_back(LocalizedString("arena.rule" + std::to_string(i)));
    return lines;
}

}  // namespace

// The "0" reaches only the table of ranks; the player's own reward passes an empty text and shows
// just what is earned.
AreanDespLayer::AreanDespLayer() : AreanDespLayer({"arena.despTittle", arenaRuleLines(), "0"}) {}

// The page builder holds `rules` by reference, so it may run only while this constructor does.
AreanDespLayer::AreanDespLayer(const Rules& rules)
    : DespLayer("fights", LocalizedString(rules.tittle), [&](Column& page) {
          const Value row = arenaData->getDailyReward();
          page.putText(getCurrentRankDesp(row), plainText(20), ink);
          page.skip(8);
          putReward(page, {}, row["reward"], "");
          putBestRank(page);
          putCaption(page, "peak.desp1");
          for (const std::string& line : rules.lines) {
              // An empty line in the rules parts two paragraphs with a wider gap.
              if (line.empty()) page.skip(24);
              page.putText(line, plainText(20), ink);
              page.skip(8);
          }
          putCaption(page, "arena.desp34");
          // The captions are numbered after the rules' other texts: ranks 1 to 6 use arena.desp15
          // to arena.desp20.
          for (int rank = 1; rank <= ranksShown; ++rank)
              putReward(page, LocalizedString("arena.desp" + std::to_string(14 + rank)),
                        arenaData->getAwardAtRank(rank), rules.none);
          page.putText("......", plainText(20), ink);
      }) {}
