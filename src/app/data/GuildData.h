#pragma once
// The player's guild. On the wire it is called "league".

#include <optional>
#include <string>
#include <vector>

#include "app/data/GuildDuty.h"
#include "app/data/GuildLoot.h"
#include "app/data/HeroData.h"
#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

class GuildData : public GuildLoot {
public:
    GuildData();

    bool hasGuild() const { return league_.has("name"); }
    // Without a guild the ones that could be joined, {"0"..}.
    const Value& getLeagueData() const { return league_; }
    const Value& getLeaguePlayerData() const { return leaguePlayer_; }
    double getGoldRaid() const { return leaguePlayer_["goldRaid"].number(); }
    // The player has left.
    void clearData();
    // The same, and these he may join now.
    void leaveFor(const Value& guilds);

    // --- members
    // Officers lead the raid and the guild: president and elders.
    bool canOpenTeamChapter() const { return dutyOf(leaguePlayer_) < dutyMember; }
    // Copies, from the president to the newest; by the last visit; by the activity of seven days.
    std::vector<Value> getMemberData() const;
    std::vector<Value> getLastLoginMemberData() const;
    std::vector<Value> getActivityValueMemberData() const;
    // Nothing when he has left.
    Value getMember(const Value& id) const;
    double getTodayActivityValue() const;
    static double getSevenDaysActivityValue(const Value& member);

    bool getHasApplyGuildData() const { return !applyRecord_.empty(); }
    // Copies of those who wait for an answer.
    std::vector<Value> getApplyRecordData() const;

    // --- bows
    struct Worship {
        int used = 0;
        // Whom the player has bowed to today.
        std::vector<std::string> targets;
    };
    // Nothing while the server has said nothing of them.
    std::optional<Worship> getWorship() const;
    // What others' bows have brought and waits to be collected.
    double getWorshipGold() const { return leaguePlayer_["worshiped"]["rewards"]["gold"].number(); }
    bool getCanReceiveWorshipReward() const { return getWorshipGold() > 0; }

    // --- mercenaries
    // Members lend each other heroes.
    bool canHire() const { return hasGuild(); }
    // The line-up picker points at the mercenaries once.
    bool canEmployGuide() const;
    // Heroes that others lend: copies of their records with `employCost`, the lender's `id` and `name`, and
    // `unableHire` where the player has hired from the lender before. Those who can be hired come first.
    std::vector<Value> getAllEmployData(const HeroData::Limits& limits = {}) const;
    // For the crusade, where one mercenary stays for the whole way: only he, once he is hired.
    std::vector<Value> getCrusadeEmployData(const HeroData::Limits& limits = {}) const;
    // All of the camp, the player's own included.
    std::vector<Value> getAllEmployIncludeSelfData() const;
    // The player's own, {slot: {heroInfo, rewards, lastTime}}, and who could join them.
    const Value& getCondottiereData() const { return condottiere_; }
    std::vector<Value> getCanHireHeroData() const;

    // --- loot
    // Whom an officer may choose: first those in line, then all other members, the highest level first.
    struct Candidates {
        std::vector<Value> waiting, others;
    };
    Candidates getWareHouseDistributeList(std::string_view itemId) const;

private:
    void fromDic(const Value& reply);
    void addGoldRaid(double amount);
    bool hasHiredFrom(const Value& lenderId) const;

    Value league_ = Value::table();
    // The player's own part: {duty, goldRaid, worship, worshiped, everyActivityValue}.
    Value leaguePlayer_ = Value::table();
    Value member_ = Value::table(), applyRecord_ = Value::table();
    Value condottiere_ = Value::table();
    // One entry a lender: `id`, `name`, and every hero lent under a key of its own.
    Value allEmploy_ = Value::table();
    // Tables from the lender's id to the hero hired.
    Value employ_ = Value::table();
    Subscription replies_;
};

extern Module<GuildData> guildData;

// The rules of the raid, as texts.
Value getTeamRuleConfig();

// --- the rules
int getMaxMemberAmount();
int getJoinGuildMinLevel();
int getJoinGuildMaxLevel();
// Of the notice, in bytes.
std::size_t getCharActerLength();
// {"1"..: {iconID}}
Value getGulidIconConf();
// Title and paragraphs.
std::vector<std::string> getGuildEmployRuleConf();

// A way to bow: 1 free, 2 for gold, 3 for diamonds.
struct WorshipOption {
    // {gold or diamond: amount}; empty when free.
    Value cost;
    double strength = 0;
};
WorshipOption getWorshipAwardInfo(int option);
