#pragma once
// What a VIP level allows: limits and privileges are columns of `vip_config`, whose first row is level 0.

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Module.h"
#include "core/Value.h"

// --- limits at the player's own level
int getBuyMoneyTimes();
int getBuyStrengthMaxTimes();
int getMaxSkillPoint();
int getSweepNum();
int getWorshipCountByVipLevel();
int getGuildMercenaryNum();
// Tickets for the arenas.
int getBuyPKTimes();
int getBuyPeakTimes();

// --- privileges of a level, the player's own when none is given
bool canSummonShopB(std::optional<int> level = {});
bool canSummonShopC(std::optional<int> level = {});

// --- the lowest level with a privilege; nothing when no level has it
using VipLevel = std::optional<int>;
VipLevel getBuySkillUnlockVipLevel();
VipLevel getLuxuryWorshipVipLevel();
VipLevel getBuySoulBoxVipLevel();
VipLevel getOneKeyEnchantVipLevel();
VipLevel getCanSummonShopB();
VipLevel getCanSummonShopC();

class VipData {
public:
    bool hasSoulBoxOpen(std::optional<int> level = {}) const;

    VipLevel sweepLevel() const { return lowestLevelWith("sweep"); }
    VipLevel oneKeySweepLevel() const { return lowestLevelWith("oneKeySweep"); }
    VipLevel getClearCDVipLevel() const { return lowestLevelWith("resetPKCD"); }
    VipLevel getBuyPKTimesVipLevel() const { return lowestLevelWith("buyPK"); }
    VipLevel getPeakClearCDVipLevel() const { return lowestLevelWith("resetPeakCD"); }
    VipLevel getPeakBuyPKTimesVipLevel() const { return lowestLevelWith("buyPeak"); }
    // Each trial and cave has a column named by its stage.
    VipLevel getBuyDStageBuyTimesVipLv(std::string_view stageId) const { return lowestLevelWith(stageId); }
    VipLevel lowestLevelWith(std::string_view privilege) const;

    // The texts of what the level `toLv` brings, in order.
    std::vector<std::string> getUnlockRights(int fromLv, int toLv) const;
};

extern Module<VipData> vipData;
