// The lists by which players are compared, and how places have changed since yesterday.

#include "server/Cards.h"
#include "server/requests/Families.h"

namespace {

void tellArenaRanking(Call& call) { tellRanking(call, "arena"); }
void tellPeakRanking(Call& call) { tellRanking(call, "peak"); }

void keepPlaces(Game& game, std::int64_t) { game.rankings.keepPlaces(); }

}  // namespace

Family rankings() {
    return {.requests = {{request::RANKING_LIST_GET_ARENA_RANKING, tellArenaRanking},
                         {request::RANKING_LIST_GET_PEAK_RANKING, tellPeakRanking}},
            .due = {{5, keepPlaces}}};
}
