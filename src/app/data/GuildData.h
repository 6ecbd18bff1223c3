#pragma once
// The player's guild. On the wire it is called "league".

#include <vector>

#include "app/data/GuildLoot.h"
#include "app/data/HeroData.h"
#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

class GuildData : public GuildLoot {
public:
    GuildData();

    bool hasGuild() const { return league_.has("name"); }
    const Value& getLeagueData() const { return league_; }
    // The player has left.
    void clearData();
    // Members lend each other heroes.
    bool canHire() const { return hasGuild(); }
    // The line-up picker points at the mercenaries once.
    bool canEmployGuide() const;
    // Heroes that others lend: copies of their records with `employCost`, the lender's `id` and `name`, and
    // `unableHire` where the player has hired from the lender before. Those who can be hired come first.
    std::vector<Value> getAllEmployData(const HeroData::Limits& limits = {}) const;

    // Officers lead the raid: president and elders.
    bool canOpenTeamChapter() const;
    // Copies, from the president to the newest.
    std::vector<Value> getMemberData() const;
    // Whom an officer may choose: first those in line, then all other members, the highest level first.
    struct Candidates {
        std::vector<Value> waiting, others;
    };
    Candidates getWareHouseDistributeList(std::string_view itemId) const;

private:
    void fromDic(const Value& reply);
    bool hasHiredFrom(const Value& lenderId) const;

    // Without a guild the server tells the ones that could be joined: a list without a name.
    Value league_ = Value::table();
    // The player's own part: {duty, goldRaid, worship, worshiped, everyActivityValue}.
    Value leaguePlayer_ = Value::table();
    Value member_ = Value::table();
    // One entry a lender: `id`, `name`, and every hero lent under a key of its own.
    Value allEmploy_ = Value::table();
    // Tables from the lender's id to the hero hired.
    Value employ_ = Value::table();
    Subscription replies_;
};

extern Module<GuildData> guildData;

// The rules of the raid, as texts.
Value getTeamRuleConfig();
