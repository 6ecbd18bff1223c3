#pragma once
// The heroes that the player owns, as the server last sent them, and what the game asks about any hero.
//
// A hero record holds `heroId`, `expAll`, `starLevel`, `rankLevel`, `skills` {slot "0".."3": level} and
// `equip` {slot "0".."5": worn piece}. Other players' heroes come in the same shape.

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/battle/Assists.h"
#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

using ed::AssistInfo;

class HeroData {
public:
    HeroData();

    // --- owned heroes; the stored records unless said otherwise
    int getOwnedHeroNum() const { return static_cast<int>(heros_.size()); }
    bool hasHero(std::string_view heroId) const { return heros_.has(heroId); }
    Value getHeroByHeroId(std::string_view heroId) const { return heros_[heroId]; }
    int getHeroStar(std::string_view heroId) const;
    static constexpr int getMaxStarLevel() { return 5; }
    bool hadHeroUpGrade() const;
    std::vector<Value> getPurpleHeros() const;
    // Strongest first.
    std::vector<Value> getOwnedHeros() const;
    struct Limits {
        // -1 = any.
        int pos = -1, sex = -1;
        int level = 0;

        bool admit(const Value& hero) const;
    };
    // Copies.
    std::vector<Value> getOwnedHerosWithLimit(const Limits& limits) const;
    bool canSummonHero(std::string_view heroId) const;
    // Higher level, star and rank first, then the smaller id.
    static bool sortFun(const Value& a, const Value& b);

    // --- fight power; of the record of any hero, or of the id of an owned one
    double getBasicFP(const Value& hero) const;
    double getAssistFP(const Value& hero, const AssistInfo& assist) const;
    std::vector<AssistInfo> getAssistInfo(std::string_view heroId) const;
    std::vector<AssistInfo> getEnabledAssists(std::string_view heroId,
                                              const std::vector<std::string>& companions) const;
    std::string getAssistUid(std::string_view heroId, const AssistInfo& assist) const;

    // --- display
    int skillUnlock(int rank) const;
    double getHeroHpBarHeight(std::string_view heroId) const;
    int getMaxRankLevel() const;

private:
    void fromDic(const Value& reply);
    void store(const Value& records);

    Value heros_ = Value::table();
    Subscription replies_;
};

extern Module<HeroData> heroData;

// --- of any hero's record
int levelOf(const Value& hero);
int rankOf(const Value& hero);
int starOf(const Value& hero);

// --- level and experience
struct HeroLevel {
    int level = 1;
    // Inside the level, and still missing to the next one.
    double exp = 0, missing = 0;

    // Of the bar; also full beyond the last level.
    float percent() const;
};
HeroLevel getHeroLevelByExp(double totalExp);
// The most that a hero may have at the team's level.
double getHeroMaxExp();

// --- soul stones, summoning and stars
std::string getHeroSoulIdById(std::string_view heroId);
double getHeroSurPlusSoulById(std::string_view heroId);
int getHeroSummonStar(std::string_view heroId);
double getSoulsToSummon(std::string_view heroId);
double getSummonCost(std::string_view heroId);
double getSoulToUpStar(int star);
double getUpstarCost(int toStar);

// --- skills. Slots 1 to 4 are the skills, the fifth is the normal attack.
Value getSkillsByHeroId(std::string_view heroId);
Value getSkillConfById(std::string_view skillId);
Value getUpSkillCost(int level, int slot);
int getMaxSkillLevel(int heroLevel, int slot);
// Count slots from 0. A slot opens at a rank and a level.
bool hasUnlockSkill(int skillIndex, int heroRank, int heroLevel);
int getSkillUnlockLevel(int skillIndex);
// The skill that an owned hero's present rank opened.
Value hasUpRankUnlockSkill(std::string_view heroId);

// --- equipment
// An empty slot could be filled now.
bool hasWearableEquip(std::string_view heroId);
bool hasWearableHero();

// --- display
int getHeroTypeById(std::string_view heroId);
std::string getHeroNameById(std::string_view heroId);
int getHeroPosById(std::string_view heroId);
int getHeroSexById(std::string_view heroId);
std::string getHeroInfo(std::string_view heroId);
std::string getHeroTalk(std::string_view heroId);
// The stored row of a hero or boss; only to be read.
Value getHeroConfById(std::string_view heroId);
double getAtkRange(std::string_view heroId);
Value getGrowByHeroId(std::string_view heroId, int star);
std::string getHeroShowSound(std::string_view heroId);
std::string getNewHeroAniBg(std::string_view heroId);
std::string getColorByRank(int rank);

// Every hero of one position (-1 = any), sorted for the roster.
struct Roster {
    std::vector<Value> summonable, owned, others;
};
Roster getAllHerosWithLimit(int position);

// The record of an owned hero may be given by its id.
Value heroRecord(const Value& hero);
// `companions` are the ids of the line-up; their assists count.
double getHeroFP(const Value& hero, const std::vector<std::string>& companions = {});
