#pragma once
// The warehouse of the guild's raid, as the server last told it: what lies there, who stands in line for it, and what
// was handed out. A member waits for one item at a time.

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/Value.h"

class GuildLoot {
public:
    // Item ids, the commonest first.
    std::vector<std::string> getWareHouseList() const;
    double getWareHouseOwnedNum(std::string_view itemId) const;

    // Those who wait for an item, {player, applyItem}, in the order in which they are served.
    const std::vector<Value>& getWareHouseProposerInfo(std::string_view itemId) const;
    // Where the player himself waits; the place counts from 1, and is 0 when he waits for nothing.
    struct Application {
        std::string itemId;
        int place = 0;

        explicit operator bool() const { return place > 0; }
        bool isFor(std::string_view item) const { return place > 0 && itemId == item; }
    };
    Application getWareHouseSelfApplyInfo() const;

    // Until the first in each line are served, as last told.
    std::int64_t getAllotLeftTime() const { return timeToAllot_; }
    // {itemId, recivedName, recivedTime, type, sendName}; type 0 when it was the line's turn.
    std::vector<Value> getDistributeLog() const { return log_.rows(); }

protected:
    ~GuildLoot() = default;

    void updateLeagueWareHouse(const Value& leagueStage);
    void clearWareHouse();

private:
    void rebuildApplyQueue(const Value& proposers);

    Value items_, log_;
    std::map<std::string, std::vector<Value>, std::less<>> applyQueue_;
    std::int64_t timeToAllot_ = 0;
};
