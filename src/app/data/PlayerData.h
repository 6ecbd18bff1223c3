#pragma once
// The client's one record of the signed-in player's team: who it is and what it owns. Every reply
// passes through it before the screen that asked hears of it.
//
// Amounts are whole numbers, kept as doubles: no reply can overflow them.

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "app/util/LevelChange.h"
#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"
#include "scene/Director.h"

class PlayerData {
public:
    PlayerData();

    // --- who
    double getId() const { return id_; }
    const std::string& getName() const { return name_; }
    // A hero id.
    const std::string& getIcon() const { return icon_; }
    const std::string& getHeadFrame() const { return headFrame_; }

    // Whether all that the server says at the beginning of a game day was heard in the present one.
    bool isOfToday() const;

    // --- what
    double getGold() const { return gold_; }
    double getDiamond() const { return diamond_; }
    double getStrength() const { return strength_; }
    double getSkillPoint() const { return skillPoint_; }
    double getVipScore() const { return vipScore_; }
    double getExpAll() const { return expAll_; }
    int getTalkWorldTimes() const { return times(talkWorld_); }

    // --- levels follow from experience and VIP points
    int getLevel() const;
    struct LevelExp {
        double now = 0, needed = 0;
    };
    // 0 of 0 at the top level.
    LevelExp getCurLevelExp() const;
    int getMaxPlayerLevel() const;
    int getHeroMaxLevel() const;
    int getVipLevel() const { return getVipLevel(vipScore_); }
    int getVipLevel(double score) const;
    double getNextLevelVipScore() const;

    // One entry of the head-frame picker: a heading, or a frame.
    struct HeadFrameEntry {
        // Of a heading; frames have an image.
        std::string text;
        std::string imgPath, frameName;
        // What a locked frame asks for.
        std::string tip;
        bool unlock = false;
    };
    std::vector<HeadFrameEntry> getHeadFrameInfo() const;
    // The switches and payment parameters of the edition's channel: a button that is "visible", and so on.
    static Value getPayInfo();

    // --- recovery, in seconds of the server clock
    double getRecoverStrengthTime() const;
    // 0 or less when stamina is full.
    double getAllStrengthRecoverTime() const;
    std::optional<std::int64_t> getLastStrengthRecoverTime() const { return lastStrengthTime_; }
    // The level's regeneration cap; above it nothing regenerates.
    int getMaxStrength() const;
    // Above it every gain of stamina is refused.
    static constexpr int getMaxStrengthLimit() { return 500; }
    double getNextSpRecoverTime() const;
    double getAllSpRecoverTime() const;
    // Adds what has regenerated since the last call; true when an interval has passed.
    bool recoverStrength();
    bool recoverSkillPoints();

    // --- purchases with diamonds
    struct Purchase {
        double price = 0, amount = 0;
        int count = 1;
    };
    int getUsedBuyMoneyTimes() const { return times(addGoldWithDiamond_); }
    Purchase getBuyMoneyConf() const { return getBuyMoneyConf(getUsedBuyMoneyTimes() + 1); }
    // Nothing for nothing past the VIP limit.
    Purchase getBuyMoneyConf(int number) const;
    // The rest of the current stage of purchases in one go.
    Purchase getLongUseConf() const;
    int getBuyStrengthTimes() const { return times(addStrengthWithDiamond_); }
    int getBuySkillTimes() const { return times(addSkillPointWithDiamond_); }

    // Absent while the server has never told one: the first change is free.
    std::optional<std::int64_t> getRenameTime() const { return renameLastTime_; }
    std::int64_t getRenameLeftTime() const;

private:
    void fromDic(const Value& reply);
    void updateData(const Value& profile);
    void increase(const Value& gain);
    void decrease(const Value& pay);
    void levelUpHandler(const LevelChange& change);
    void raidFinishThenLevelUpHandler();
    static int times(const Value& counter) { return counter["times"].whole(); }

    double id_ = 0, expAll_ = 0, gold_ = 0, diamond_ = 0, strength_ = 0, skillPoint_ = 0, vipScore_ = 0;
    std::string name_, icon_, headFrame_;
    std::optional<double> headFramePVP_;
    std::optional<std::int64_t> lastStrengthTime_, renameLastTime_;
    std::int64_t lastSkillTime_ = 0, day_ = 0;
    // As the server sends them; only their `times` is read.
    Value addStrengthWithDiamond_, addGoldWithDiamond_, addSkillPointWithDiamond_, talkWorld_;
    // Level-ups are shown a little into the end of a fight, and after the result of a sweep.
    GlobalTimer levelUpInFight_;
    std::optional<LevelChange> levelUpAfterRaid_;

    Subscription replies_, levelUps_, raids_;
};

extern Module<PlayerData> playerData;

// The name of what the device keeps for one player on one server. Needs both, so only after the log-in.
std::string playerKey(std::string_view word);

// Set by the hub, which has the pop-up for it.
extern void (*showLevelUp)(const LevelChange& change);

// The hero level cap of a team level, the current one when none is given.
int getLimitLevel(std::optional<int> teamLevel = {});
int getMaxVipLevel();
Value getDefaultHeroIcons();
std::string getRandomFirstName();
std::string getRandomSecondName();

double getStrengthRecoverTime();
double getSpRecoverTime();
// The stamina that reaching `level` + 1 brings.
int getLevelUpBounsStrength(int level);
int getLevelUpUpperLimitStrength(int level);
PlayerData::Purchase getBuyStrengthConf();
struct SkillPointPurchase : PlayerData::Purchase {
    std::string currency;
};
SkillPointPurchase getBuySkillPointConf();
int getBuySPMaxTimes();
std::string getRechargeContent();
std::string getMaxTimesBuyMoneyContent();
double getRenameCost();
