/*
 * Reads limits and privileges from `vip_config`, where the row number is the VIP level and the
 * column names the right. Limits go through `column` at the player's level of that moment.
 * Questions about the lowest level go through `lowestLevelWith`, which searches the rows upwards.
 */
#include "app/data/VipData.h"

#include <algorithm>
#include <map>

#include "app/data/ConfigureStorage.h"
#include "app/data/PlayerData.h"

Module<VipData> vipData{"app/data/VipData"};

namespace {

// A level below 0 reads row 0.
Value column(std::string_view name, std::optional<int> level = {}) {
    const int row = level.value_or(playerData->getVipLevel());
    return config("vip_config").at(static_cast<std::size_t>(std::max(row, 0)))[name];
}

int limit(std::string_view name) { return column(name).whole(); }

}  // namespace

int getBuyMoneyTimes() { return limit("buyMoney"); }
int getBuyStrengthMaxTimes() { return limit("physicalBuy"); }
int getMaxSkillPoint() { return limit("skillPoint"); }
int getSweepNum() { return limit("sweepNum"); }
int getWorshipCountByVipLevel() { return limit("worship"); }
int getGuildMercenaryNum() { return limit("mercenary"); }
int getBuyPKTimes() { return limit("buyPK"); }
int getBuyPeakTimes() { return limit("buyPeak"); }

bool canSummonShopB(std::optional<int> level) { return column("goblin", level).number() > 0; }
bool canSummonShopC(std::optional<int> level) { return column("blackmarket", level).number() > 0; }
// Needs exactly 1, where the shops accept any number above 0.
bool VipData::hasSoulBoxOpen(std::optional<int> level) const { return column("soulBoxdisplay", level).number() == 1; }

VipLevel getBuySkillUnlockVipLevel() { return vipData->lowestLevelWith("buySkill"); }
VipLevel getLuxuryWorshipVipLevel() { return vipData->lowestLevelWith("luxuryWorship"); }
VipLevel getBuySoulBoxVipLevel() { return vipData->lowestLevelWith("soulBox"); }
VipLevel getOneKeyEnchantVipLevel() { return vipData->lowestLevelWith("oneKeyEnchant"); }
VipLevel getCanSummonShopB() { return vipData->lowestLevelWith("goblin"); }
VipLevel getCanSummonShopC() { return vipData->lowestLevelWith("blackmarket"); }

// The first row that does not say 0 wins: 0, 0, 1, 1 gives level 2. Later rows are not looked at,
// so a privilege is taken to last once it is reached.
VipLevel VipData::lowestLevelWith(std::string_view privilege) const {
    const Value levels = config("vip_config");
    for (std::size_t level = 0; level < levels.size(); ++level) {
        const Value cell = levels.at(level)[privilege];
        // A row without the column does not limit the privilege.
        if (cell.isAbsent() || cell.number() != 0) return static_cast<int>(level);
    }
    // Reached when each row says 0, or when there are no rows. Level 0 is a real answer, so test
    // the optional itself and not its number.
    return {};
}

std::vector<std::string> VipData::getUnlockRights(int, int toLv) const {
    constexpr std::string_view name = "desp";
    // The first two are headings.
    constexpr int firstRight = 3;
    // Sorted by number, so `desp10` comes after `desp3`; as text it would come before.
    std::map<int, std::string> texts;
    config("vip_desp")[std::to_string(toLv)].eachEntry([&](std::string_view key, const Value& text) {
        // `desp4` gives 4; a key without the prefix gives 0 and falls below `firstRight`.
        const int place = key.starts_with(name) ? Value(key.substr(name.size())).whole() : 0;
        if (place >= firstRight && text.text() != "noDesp") texts[place] = text.text();
    });
    std::vector<std::string> rights;
    for (const auto& [place, text] : texts) rights.push_back(text);
    return rights;
}
