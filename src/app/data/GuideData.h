#pragma once
// The tutorial: a chain of steps that the screens themselves play. Each screen compares the current step
// with those it handles, points at one control, and moves the step on when the player taps it. The server
// keeps the step at a few checkpoints. Later guides, one for each feature that opens, run once.

#include <string>
#include <string_view>

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

// Two names for one code are one step.
enum GuideStep {
    // first battle
    FIRST_BATTLE_TALK_1 = 10101,
    FIRST_BATTLE_TALK_2 = 10102,
    FIRST_BATTLE_TALK_3 = 10103,
    FIRST_BATTLE_SKILL_1 = 10104,
    FIRST_BATTLE_SKILL_2 = 10105,
    FIRST_BATTLE_TALK_4 = 10106,
    FIRST_BATTLE_SKILL_3 = 10107,
    FIRST_BATTLE_TALK_5 = 10108,
    FIRST_BATTLE_SKILL_4 = 10109,
    FIRST_BATTLE_TALK_6 = 10110,
    FIRST_BATTLE_TALK_7 = 10111,
    FIRST_BATTLE_TALK_8 = 10112,
    // first entry into the hub
    FIRST_ENTER_MAIN = 10201,
    // tavern chests, then choosing a team name
    ENTER_BOX = 10301,
    CLICK_BRONZE_BOX = 10302,
    CLICK_BUY_BRONZE = 10303,
    CLICK_GET_BRONZE = 10304,
    CLICK_GOLDEN_BOX = 10305,
    CLICK_BUY_GOLDEN_BOX = 10306,
    CLICK_GET_GOLDEN = 10307,
    CLICK_EXIT_BOX = 10308,
    FIRST_CREATEROLE = 10309,
    SETNAME = 10310,
    CLICK_SURE = 10311,
    CLICK_CLOSE = 10312,
    // first campaign stage
    STAGE_ENTER_STAGE = 10401,
    STAGE_CLICK_STAGE = 10402,
    STAGE_CLICK_ENTER_STAGE = 10403,
    STAGE_CLICK_HERO_1 = 10404,
    STAGE_CLICK_HERO_2 = 10405,
    STAGE_CLICK_HERO_3 = 10406,
    STAGE_CLICK_ENTER_FIGHT = 10407,
    STAGE_NEXT_WAVE = 10408,
    STAGE_SKILL = 10408,
    EQUIP_FIGHT_RESULT_OK = 10409,
    // equipping a hero, then feeding hero experience
    EQUIP_CLICK_MENU = 10502,
    EQUIP_CLICK_HERO = 10503,
    EQUIP_CHOOSE_HERO = 10504,
    EQUIP_CLICK_EQUIP = 10505,
    EQUIP_EQUIP_ITEM = 10506,
    EQUIP_CLOSE_DETAIL = 10507,
    EQUIP_CLOSE_ADVANTURE = 10508,
    EXP_CLICK_MENUITEM = 10508,
    EXP_CLICK_PACKAGE = 10509,
    EXP_CLICK_EXPITEM = 10510,
    EXP_CLICK_USE = 10511,
    EXP_CLICK_HERO = 10512,
    EXP_END_TIP = 10513,
    // tasks
    TASK_CLICK_MENU = 10601,
    TASK_CLICK_TASK = 10602,
    TASK_GET_AWARD = 10603,
    // summoning a hero
    SUMMON_CLICK_MENU = 10701,
    SUMMON_CLICK_HERO = 10702,
    SUMMON_CHOOSE_HERO = 10703,
    SUMMON_CLICK_HERO_4 = 10704,
    // skill upgrade
    SKILL_CLICK_HERO = 10801,
    SKILL_CHOOSE_HERO = 10802,
    SKILL_CLICK_SKILL_TAG = 10803,
    SKILL_CLICK_SKILL_ITEM = 10804,
    SKILL_TALK = 10805,
    // shop
    SHOPA_OPEN = 10901,
    SHOPA_CLICK = 10902,
    // arena
    ARENA_OPEN = 11001,
    ARENA_CLICK = 11002,
    // elite stages
    ELITE_OPEN = 11101,
    ELITE_CLICK = 11102,
    ELITE_TALK = 11103,
    // buying gold
    ADDGOLD_OPEN = 11201,
    ADDGOLD_CLICK = 11202,
    ADDGOLD_TALK = 11203,
    // time cave
    TIMECAVE_OPEN = 11301,
    TIMECAVE_CLICK = 11302,
    TIMECAVE_TALK = 11303,
    // enchanting
    ENCHANT_OPEN = 11401,
    ENCHANT_CLICK = 11402,
    ENCHANT_TALK = 11403,
    ENCHANT_CHOOSE_HERO = 11404,
    ENCHANT_CLICK_EQUIP = 11405,
    // hero trial
    HEROTRAIL_OPEN = 11501,
    HEROTRAIL_CLICK = 11502,
    HEROTRAIL_TALK = 11503,
    // crusade
    FLAMING_OPEN = 11601,
    FLAMING_CLICK = 11602,
    FLAMING_TALK = 11603,
    // guild
    GUILD_OPEN = 11701,
    GUILD_CLICK = 11702,
    GUILD_TALK = 11703,
    GUILD_HIRE = 11704,
    // stage-star rewards
    STAGESTAR_ENTER_STAGE = 12401,
    STAGESTAR_CLICK_BOX = 12402,
    STAGESTAR_GET_AWARD = 12403,
    // first recharge
    FIRSTCHARGE_START = 12501,
    FIRSTCHARGE_END = 12502,
    GUIDE_END = 99999,
};

class GuideData {
public:
    GuideData();

    // 0 while no step is known.
    int getStep() const { return step_; }
    void setStep(int step);

    bool canUpRankGuide() const { return unlocks_ && !unlocks_["upRankGuide"]; }
    void finishUpRankGuide() {
        if (unlocks_) unlocks_.set("upRankGuide", true);
    }
    bool canAddNewHeroGuide() const;
    // The campaign points at the hero whose ultimate is ready until its second stage was fought.
    bool shallGuideBattleSkill() const;
    // Starts the guide of the feature that the team's new level opened, if one is due.
    void checkOpenFunctionGuide();

    // The hub saw a hero join that is not one of the first three.
    bool getNewHero = false;
    // The gold purchase shows its pointer once.
    bool openGetMoney = false;

private:
    void fromDic(const Value& reply);
    void noteOpenFeatures();

    int step_ = 0;
    // Which unlock guides count as run; absent until the configuration and the team's level are known.
    Value unlocks_;
    Subscription replies_;
};

extern Module<GuideData> guideData;

// Set by the hub, which has the pop-up for it.
extern void (*showUnlockedFeature)(std::string_view feature);

// --- keys in the settings under which guides are remembered, one for each player and server
// True once, at the first visit of what the key stands for.
bool takeFirstVisit(const std::string& guideKey, bool whenNeverWritten = false);
std::string getTaskGuideKey();
std::string getSummonGuideKey();
std::string getShopAGuideKey();
std::string getShopBGuideKey();
std::string getShopCGuideKey();
std::string getArenaGuideKey();
std::string getTimeCaveGuideKey();
std::string getEnchanceGuideKey();
std::string getHeroTrailGuideKey();
std::string getFlameGuideKey();
std::string getGuildGuideKey();
std::string getPeakArenaGuideKey();
std::string getPoolGuideKey();
std::string getAddNewHeroGuideKey();
std::string getUseEmployGuideKey();
std::string getHandbookGuideKey();
std::string getShardGuideKey();
std::string getEliteGuideKey();
std::string getShopAdventureGuideKey();
std::string getStageStarGuideKey();
std::string getShopGuideKey(std::string_view shopType);
int getSkillGuideTimes();
void addSkillGuideTimes();
