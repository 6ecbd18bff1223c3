// The lists by which players are compared, and how places have changed since yesterday.

#include "server/requests/Families.h"

namespace {

void keepPlaces(Game& game, std::int64_t) { game.rankings.keepPlaces(); }

}  // namespace

Family rankings() { return {.due = {{5, keepPlaces}}}; }
