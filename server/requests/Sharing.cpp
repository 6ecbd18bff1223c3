// Sharing: the first shares of a day are rewarded, by the team's level. And what the publisher pays for.

#include <algorithm>

#include "server/requests/Families.h"

namespace {

constexpr std::int64_t lastReward = 5;

void tellShares(Call& call) { call.info.set("share", Value::table({{"times", call.timesToday("share")}})); }

void rewardShare(Call& call) {
    const Value row = call.tables.row("share_rewardFB", call.player.level());
    const std::int64_t number = call.timesToday("share") + 1;
    Value awards = Value::list();
    if (number <= row["amount"].integer()) {
        for (const auto& [id, amount] : row["rewardFB"][std::to_string(std::min(number, lastReward))].entries())
            awards.append(call.award(id, amount.integer()));
        call.player.daily().set("share", number);
    }
    tellShares(call);
    call.info["share"].set("gainawards", awards);
}

// The publisher pays for apps that the player has tried. Only the client tells us what it promised.
void rewardDownload(Call& call) {
    constexpr std::int64_t mostDiamonds = 200, mostDownloads = 5;
    const std::int64_t promised = call.count(0);
    require(promised <= mostDiamonds, unknownThing);
    call.onceMoreToday("download", mostDownloads, unknownThing);
    call.gain("diamond", promised);
}

}  // namespace

Family sharing() {
    return {.requests = {{request::ACTIVITY_SHARE_SUCCESS, rewardShare},
                         {request::GET_REWARD_DIAMOND_DOWNLOAD, rewardDownload}},
            .tellState = tellShares};
}
