// Sharing: the first shares of a day are rewarded, by the team's level.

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

}  // namespace

Family sharing() { return {.requests = {{request::ACTIVITY_SHARE_SUCCESS, rewardShare}}, .tellState = tellShares}; }
