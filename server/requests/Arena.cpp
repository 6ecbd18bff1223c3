// The arena and its coins.

#include "server/requests/Arena.h"

#include "server/Fights.h"
#include "server/requests/Families.h"

namespace {

// Clients add no gained coins up.
void tellGainedCoins(Call& call) {
    if (call.info["gain"].has("goldPVP")) tellArena(call);
}

}  // namespace

void tellArena(Call& call) {
    // They do take off what the same reply says was paid.
    const std::int64_t coins = call.player.amount("goldPVP") + call.info["pay"]["goldPVP"].integer();
    call.info.set("arena", Value::table({{"goldPVP", coins}}));
}

Family arena() { return {.tellState = tellArena, .follow = tellGainedCoins, .due = {{5, forgetFights}}}; }
