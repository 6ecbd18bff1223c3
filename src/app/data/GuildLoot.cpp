/*
 * Holds the state of the raid's warehouse and answers who waits for which item.
 * updateLeagueWareHouse takes over the parts that a reply contains and leaves the others;
 * applications are regrouped into one line for each item, which the queries then read.
 */
#include "app/data/GuildLoot.h"

#include <algorithm>
#include <tuple>

#include "app/data/ItemData.h"
#include "app/data/PlayerData.h"

void GuildLoot::updateLeagueWareHouse(const Value& leagueStage) {
    const Value wareHouse = leagueStage["wareHouse"];
    if (const Value items = wareHouse["items"]) items_ = items;
    if (const Value proposers = wareHouse["proposers"]) rebuildApplyQueue(proposers);
    if (const Value time = wareHouse["timedfference"]) timeToAllot_ = time.integer();
    if (const Value log = leagueStage["distributeLog"]) log_ = log;
}

void GuildLoot::clearWareHouse() { *this = {}; }

void GuildLoot::rebuildApplyQueue(const Value& proposers) {
    // Cleared first, so that applications missing from the new list disappear. Within an item the
    // order of the rows is kept, as it gives the places.
    applyQueue_.clear();
    for (const Value& one : proposers.rows()) applyQueue_[one["applyItem"]["applyItemId"].text()].push_back(one);
}

std::vector<std::string> GuildLoot::getWareHouseList() const {
    std::vector<std::string> ids;
    for (const auto& [key, item] : items_.entries()) ids.push_back(item["itemId"].text());
    // An item without a known rank counts as 0. Equal ranks are ordered by id as text, so "10"
    // comes before "9".
    std::ranges::sort(ids, {}, [](const std::string& id) { return std::tuple(getItemRank(id).value_or(0), id); });
    return ids;
}

double GuildLoot::getWareHouseOwnedNum(std::string_view itemId) const {
    for (const auto& [key, item] : items_.entries())
        if (item["itemId"].sameId(itemId)) return item["itemAmount"].number();
    return 0;
}

const std::vector<Value>& GuildLoot::getWareHouseProposerInfo(std::string_view itemId) const {
    // Lets an item without applicants return a reference too. References into applyQueue_ last
    // only until the next rebuild or clearing.
    static const std::vector<Value> nobody;
    const auto found = applyQueue_.find(itemId);
    return found == applyQueue_.end() ? nobody : found->second;
}

GuildLoot::Application GuildLoot::getWareHouseSelfApplyInfo() const {
    for (const auto& [itemId, queue] : applyQueue_) {
        const auto own = std::ranges::find_if(
            queue, [](const Value& one) { return one["player"]["id"].sameId(playerData->getId()); });
        // The third in line has index 2 and gets place 3.
        if (own != queue.end()) return {itemId, static_cast<int>(own - queue.begin()) + 1};
    }
    return {};
}
