#pragma once
// The prophecy pool: each day another boss of a fixed rotation, in several difficulties. The server says whose day it
// is and counts the challenges; the rest is game data. Places of the rotation and difficulties count from 1.

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/battle/FightInfo.h"
#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

class PoolData {
public:
    PoolData();

    // --- today
    // Nothing until the server has told it.
    std::optional<int> getCurSeqIndex() const { return bossSeqIndex_; }
    // What is known was told on an earlier day of the game, when another boss was there.
    bool isOfToday() const;
    // So many days after today's.
    std::optional<int> getSeqIndexByOffset(int offset) const;
    int getChallengeTimes() const { return times_; }
    int getMaxChallengeTimes(int seqIndex) const;
    int getCanChallengeTimes(int seqIndex) const;
    bool canChallenge(int seqIndex) const { return getCanChallengeTimes(seqIndex) > 0; }
    // The reward for the first victory at a difficulty can still be won.
    bool getIsFirstPass(int difficulty) const;

    // --- the boss of a place
    std::string getBossIdBySeqIndex(int seqIndex) const;
    // An empty table for a boss that the game data lacks.
    Value getBossConfigBySeqIndex(int seqIndex) const;
    std::string getBossNameBySeqIndex(int seqIndex) const;
    std::string getStageTitleBySeqIndex(int seqIndex) const;
    std::string getBossStrategyDespBySeqIndex(int seqIndex) const;
    float getBossScaleBySeqIndex(int seqIndex) const;
    std::vector<std::string> getLootBySeqIndex(int seqIndex) const;
    std::vector<std::string> getRecommendHerosBySeqIndex(int seqIndex) const;
    struct SkillText {
        std::string skillName, skillDesp;
    };
    std::vector<SkillText> getSkillDespBySeqIndex(int seqIndex) const;
    static std::string getBattleBg(std::string_view bossId);

    // --- its difficulties
    int getLevelCountBySeqIndex(int seqIndex) const;
    int getEnterLevelAtIndex(int seqIndex, int difficulty) const;
    double getStrengthCostAtIndex(int seqIndex, int difficulty) const;
    bool hasEnoughStrengthAtIndex(int seqIndex, int difficulty) const;
    // {item id: count} while the first victory's reward is open, then a list of the ids that may drop.
    Value getLootDespAtIndex(int seqIndex, int difficulty) const;

    // The other side of a fight; `loot` is {item id: count}.
    static std::vector<std::vector<ed::HeroFightInfo>> stageProphecyInfo(std::string_view bossId, int difficulty,
                                                                         const Value& loot);

private:
    void fromDic(const Value& reply);
    void initData(const Value& told);
    Value levelAt(int seqIndex, int difficulty) const;

    std::optional<int> bossSeqIndex_;
    int times_ = 0;
    // {difficulty: 0 while the first victory is still to be won}
    Value isFirstPass_;
    std::int64_t day_ = 0;
    Subscription replies_;
};

extern Module<PoolData> poolData;
