/*
 * Lists the ranked players, with high cells for the first ten and medals for the first three. Each
 * row carries a function that builds its cell from a captured place and player; a tap on the cell
 * asks the server for that player's details, and the reply opens his card.
 */
#include "app/scenes/ArenaScene/ArenaRankLayer.h"

#include "app/network/EventDispatcher.h"
#include "app/scenes/ArenaScene/ArenaEnemyInfoLayer.h"
#include "app/ui/Lists.h"
#include "app/ui/Players.h"
#include "app/util/Localizable.h"

namespace {

constexpr int highPlaces = 10;

struct Medal {
    const char *light, *medal, *ground;
};
constexpr Medal medals[] = {
    {"pvp/pvp_rank_1st_light.png", "pvp_rank_1st.png", "pvp/pvp_rank_bg_1st.png"},
    {"pvp/pvp_rank_2nd_light.png", "pvp_rank_2nd.png", "pvp/pvp_rank_bg_2nd.png"},
    {"pvp/pvp_rank_3rd_light.png", "pvp_rank_3rd.png", "pvp/pvp_rank_bg_3rd.png"},
};

void showPlace(Panel& cell, int place) {
    // Places count from 1: places 1 to 3 use `medals[0]` to `medals[2]`, while place 4 has none
    // and gets a number.
    const bool hasMedal = place <= static_cast<int>(std::size(medals));
    cell.setShown("rankLight", hasMedal);
    if (!hasMedal) {
        showRank(cell, "rankIcon", place, place <= highPlaces ? "big_pvp" : "small_pvp");
        return cell.setImage("cellBg", "pvp/pvp_rank_bg_high.png");
    }
    const Medal& medal = medals[place - 1];
    cell.setImage("rankLight", medal.light);
    cell.setImage("rankIcon", medal.medal);
    cell.setImage("cellBg", medal.ground);
}

}  // namespace

ArenaRankLayer::ArenaRankLayer(const Value& rankData) : Window("ArenaRankLayer", Entrance::IsThere) {
    setText("tittleLabel", LocalizedString("arena.heroBoard"));
    std::vector<ListRow> rows;
    // The last entry is left out: four entries give places 1 to 3 from keys "0" to "2". Adding to
    // `i` instead of subtracting from the size keeps an empty table from running the loop.
    for (std::size_t i = 0; i + 1 < rankData.size(); ++i) {
        const int place = static_cast<int>(i) + 1;
        const bool isHigh = place <= highPlaces;
        const Value player = rankData[std::to_string(i)];
        rows.push_back({isHigh ? 100.0f : 71.0f, [this, place, isHigh, player](Node& row) {
                            Panel* cell = addCell(row, isHigh ? "ArenaRankHighCell" : "ArenaRankLowCell");
                            showPlace(*cell, place);
                            showPlayer(*cell, player);
                            cell->onTap([this, player] { askFor(player["id"]); });
                        }});
    }
    showRows(owner.node("tableViewRect"), std::move(rows));
}

void ArenaRankLayer::askFor(const Value& playerId) {
    dispatcher.doAction(request::ARENA_GETENEMYDETAIL, {playerId}, bind([this](const Value& reply) {
                            // The old card goes when the reply comes, not at the tap, so two quick
                            // taps still leave one card.
                            if (card_) card_->remove();
                            card_ = openWindow<ArenaEnemyInfoLayer>(reply["info"]);
                        }));
}
