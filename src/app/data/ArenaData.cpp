/*
 * Holds the last arena state that a reply told and answers questions from it. Replies arrive
 * through NOTI_DATA_UPDATE, and a reply with an arena table replaces the whole state before
 * NOTI_ARENA is posted, so observers already read the new one. For the daily reward, the place
 * kept here is compared with the one in `peakData`.
 */
#include "app/data/ArenaData.h"

#include <algorithm>

#include "app/data/ConfigureStorage.h"
#include "app/data/PeakData.h"
#include "app/util/NotifyName.h"

Module<ArenaData> arenaData{"app/data/ArenaData"};

namespace {

bool covers(const Value& row, int rank) { return row["min"].whole() <= rank && rank <= row["max"].whole(); }

}  // namespace

ArenaData::ArenaData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void ArenaData::fromDic(const Value& reply) {
    const Value info = reply["info"], told = info["arena"];
    if (told.isTable()) {
        // Must run before the state is replaced, as it compares the told rank with the stored one.
        increase(told["highestRank"], told["reward"]);
        state_ = told;
        notifications.post(NOTI_ARENA);
    }
    // 500 held and 120 paid leave 380.
    if (const Value paid = info["pay"]["goldPVP"]) state_.set("goldPVP", getGoldPvp() - paid.number());
}

void ArenaData::increase(const Value& highestRank, const Value& reward) const {
    const int now = highestRank.whole();
    // A smaller rank is better: 120 to 95 is announced, 95 to 95 is not, nor is the first rank
    // ever told.
    if (!highestRank || !reward || !state_["highestRank"] || getHighestRank() <= now) return;
    notifications.post(NOTI_ARENA_HIGHTRANK, {.pre = getHighestRank(), .now = now, .reward = reward.whole()});
}

std::set<std::string> ArenaData::getDefensive() const {
    std::set<std::string> heroes;
    for (const Value& id : state_["defensive"].rows()) heroes.insert(id.text());
    return heroes;
}

void ArenaData::changeArenaHadRead() {
    if (!state_["isRead"]) return;
    state_.set("isRead", 0);
    notifications.post(NOTI_ARENA);
}

bool ArenaData::isPeakBetter() const {
    const int peak = peakData->getCurrentRank();
    // Rank 0 means no place; on equal ranks the arena counts.
    return peak != 0 && (getCurrentRank() == 0 || peak < getCurrentRank());
}

Value ArenaData::getDailyReward() const {
    const int rank = isPeakBetter() ? peakData->getCurrentRank() : getCurrentRank();
    for (const Value& row : config("pvp_rewardDaily").rows())
        if (covers(row, rank)) return row;
    return {};
}

Value ArenaData::getAwardAtRank(int rank) const {
    const std::vector<Value> rows = config("pvp_rewardDaily").rows();
    // Searches from the last row back, so where ranges overlap the later row wins.
    const auto row = std::find_if(rows.rbegin(), rows.rend(), [&](const Value& one) { return covers(one, rank); });
    return row == rows.rend() ? Value::table() : (*row)["reward"].copy();
}

std::string ArenaData::getBattleBg() { return "battle_bg/" + config("pvp_pvp")["pvpBG"].at(0).text() + ".jpg"; }

double getPlaybackSaveTime() { return config("pvp_pvp")["playbackSaveTime"].number(24); }
