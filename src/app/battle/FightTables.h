#pragma once
// The tables of the game configuration that fights are made of, and the rules that turn a fighter's
// level, rank, star, equipment and skills into the numbers it fights with. The hero screens, the client's
// fights and the server's use the same ones. What builds on them has files of its own: `Assists`, `FightPower`,
// `StageFighters`, `Duel`.
//
// Heroes come as servers keep and send them: `heroId`, `expAll` or `level`, `starLevel`, `rankLevel`,
// `skills` {slot "0".."3": level} and `equip` {slot "0".."5": worn piece or ""}.

#include <map>

#include "app/battle/FightInfo.h"
#include "app/battle/Levels.h"

namespace ed {

// What a mode of fighting changes about its heroes.
struct HeroFightExtra {
    bool arena = false, peakArena = false, hire = false;
    // The stage's number, 0 outside the crusade.
    int crusade = 0;
};

class FightTables {
public:
    // The dictionary from table name to table.
    explicit FightTables(Value dictionary);

    Value operator[](std::string_view table) const { return tables_[table]; }

    // --- heroes
    const Levels& heroLevels() const { return heroLevels_; }
    int getHeroLevel(const Value& hero) const;
    // How many skills are open at a rank.
    static int skillUnlock(int rank);
    // The six equipment ids of a hero at a rank; slot k wears entry k.
    std::vector<std::string> getAllEquip(std::string_view heroId, int rank) const;
    // By the experience that a piece has taken in; pieces of an unknown rank have no levels.
    const Levels& enchantLevels(int equipRank) const;
    // What the hero wears, with the levels of its enchantments.
    std::vector<HeroFightInfo::Equip> getWornEquip(const Value& hero) const;
    HeroFightInfo getHeroFightInfo(const Value& hero, const HeroFightExtra& extra = {}) const;

    // --- fighters
    // The entry of a hero, a raid boss ("boss_...") or a prophecy-pool boss ("poolBoss_...").
    Value getHeroConfById(std::string_view id) const;
    // The id of the first hero with this nickname; an id stands for itself, and nothing for anything else.
    std::string findHeroId(const std::string& nickname) const;
    // Nothing for an id without a row. A script that wants another number takes a copy of the row.
    BuffInfo getBuffInfo(int id) const;

    // The attributes of the hero screen. For a fight they still go through fixAttr.
    Attributes culcHeroAttr(const HeroFightInfo& hero) const;

    HeroFightInfo convertNpcAttr(const NpcToken& token) const;
    // A guild-raid boss at its own level.
    HeroFightInfo getBossFightInfo(const std::string& bossId, int rank, int star, const Fix& fix = {}) const;
    // A boss of the prophecy pool at one of its difficulties, counted from 1.
    HeroFightInfo getPoolBossFightInfo(const std::string& bossId, int difficulty) const;
    // Nothing, and a log line, for a fighter that the configuration does not know.
    std::optional<UnitFightInfo> fightInfo(const HeroFightInfo& hero) const;
    // The two sides of a fight; empty waves are dropped.
    FightInfo fight(const std::vector<std::vector<HeroFightInfo>>& left,
                    const std::vector<std::vector<HeroFightInfo>>& right) const;

    // The row with its buff's row attached as `buff_info` and the growth of the level added to both.
    Value levelSkill(const Value& row, double level) const;

private:
    Fix fixOfMode(const HeroFightExtra& extra) const;
    Value attributeRow(const HeroFightInfo& hero) const;
    Value rankAttr(const std::string& id, int rank) const;
    std::vector<Wave> side(const std::vector<std::vector<HeroFightInfo>>& waves) const;

    Value tables_;
    Levels heroLevels_;
    std::map<int, Levels> enchantLevels_;
    mutable std::map<int, BuffInfo> buffs_;
};

}  // namespace ed
