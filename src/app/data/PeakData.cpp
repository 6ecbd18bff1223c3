/*
 * Merges the `peakarena` part of each reply into one state table, from which the getters read
 * rank, coins, rivals and defence. The attack line-ups go through the device's settings instead,
 * one entry per team.
 */
#include "app/data/PeakData.h"

#include "app/data/ConfigureStorage.h"
#include "app/util/NotifyName.h"

Module<PeakData> peakData{"app/data/PeakData"};

namespace {

// Counts from 1, unlike the keys of `defensive`: team 0 is stored under "PEAKDATA_ATTACK1".
std::string attackKey(std::size_t team) { return "PEAKDATA_ATTACK" + std::to_string(team + 1); }

}  // namespace

PeakData::PeakData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void PeakData::fromDic(const Value& reply) {
    const Value info = reply["info"], told = info["peakarena"];
    const Value paid = info["pay"]["goldPeak"], gained = info["gain"]["goldPeak"];
    // With 100 coins, 30 paid and 5 gained leave 75. This comes before the merge, so that a
    // `goldPeak` told outright has the last word.
    if (paid || gained) state_.set("goldPeak", getGoldPeak() - paid.number() + gained.number());
    // Field by field, so whatever the reply leaves out stays as it was.
    told.eachEntry([this](std::string_view field, const Value& value) { state_.set(field, value); });
    if (told.has("isRead")) notifications.post(NOTI_PEAK);
}

void PeakData::changePeakRadRead() {
    if (!state_["isRead"]) return;
    state_.set("isRead", 0);
    notifications.post(NOTI_PEAK);
}

PeakTeams PeakData::getPeakDefensive() const {
    PeakTeams teams;
    for (std::size_t team = 0; team < teams.size(); ++team)
        for (const Value& id : state_["defensive"][std::to_string(team)].rows()) teams[team].push_back(id.text());
    return teams;
}

int PeakData::getPeakCoinRate() const {
    // Both ends of a row's range count, and the first row that fits gives the rate.
    for (const Value& row : config("peakArena_coinRate").rows())
        if (row["min"].whole() <= getCurrentRank() && getCurrentRank() <= row["max"].whole())
            return row["rate"].whole();
    return 0;
}

double PeakData::getPeakReward() const {
    const Value reward = state_["reward"];
    // Both parts must be there, or the reward counts as 0.
    if (!reward.has("settled") || !reward.has("notSettled")) return 0;
    return reward["settled"].number() + reward["notSettled"]["amount"].number();
}

void PeakData::saveAttackFormat(const PeakTeams& teams) const {
    for (std::size_t team = 0; team < teams.size(); ++team) saveHeroFormat(attackKey(team), teams[team]);
}

PeakTeams PeakData::getAttackFormat() const {
    PeakTeams teams;
    for (std::size_t team = 0; team < teams.size(); ++team) teams[team] = getHeroFormat(attackKey(team));
    return teams;
}
