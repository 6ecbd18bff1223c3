/*
 * Tracks how far the player is in the tutorial and starts the one-off guides of features that open
 * by team level. Server replies reach fromDic, which takes over the first step it learns and has
 * unlocks_ filled with the features that are open already. From then on checkOpenFunctionGuide
 * compares the level with the table of guides, marks the first one due as run, and sets its step
 * or switches on its key in the settings. Until unlocks_ is filled, no such guide starts.
 */
#include "app/data/GuideData.h"

#include "app/data/HeroData.h"
#include "app/data/LevelGuideData.h"
#include "app/data/LoginData.h"
#include "app/data/PlayerData.h"
#include "app/data/StageData.h"
#include "app/util/NotifyName.h"
#include "core/Log.h"
#include "platform/Settings.h"

Module<GuideData> guideData{"app/data/GuideData"};
void (*showUnlockedFeature)(std::string_view) = nullptr;

// --- keys

bool takeFirstVisit(const std::string& guideKey, bool whenNeverWritten) {
    // With whenNeverWritten false, a key must first be set to true, as checkOpenFunctionGuide
    // does, or no visit counts as the first. With true, the first call on an untouched key
    // succeeds. The call that succeeds writes false, so the next one fails.
    if (!settings.get(guideKey).flag(whenNeverWritten)) return false;
    settings.set(guideKey, false);
    return true;
}

std::string getTaskGuideKey() { return playerKey("TASK"); }
std::string getSummonGuideKey() { return playerKey("SUMMON"); }
std::string getShopAGuideKey() { return playerKey("SHOPA"); }
std::string getShopBGuideKey() { return playerKey("SHOPB"); }
std::string getShopCGuideKey() { return playerKey("SHOPC"); }
std::string getArenaGuideKey() { return playerKey("ARENA"); }
std::string getTimeCaveGuideKey() { return playerKey("TIMECAVE"); }
std::string getEnchanceGuideKey() { return playerKey("ENCHANCE"); }
std::string getHeroTrailGuideKey() { return playerKey("HERO_TRAIL"); }
std::string getFlameGuideKey() { return playerKey("FLAME"); }
std::string getGuildGuideKey() { return playerKey("GUILD"); }
std::string getPeakArenaGuideKey() { return playerKey("PEAKARENA"); }
std::string getPoolGuideKey() { return playerKey("POOL"); }
std::string getAddNewHeroGuideKey() { return playerKey("ADDNEWHERO"); }
std::string getUseEmployGuideKey() { return playerKey("EMPLOY"); }
std::string getHandbookGuideKey() { return playerKey("HANDBOOK"); }
std::string getShardGuideKey() { return playerKey("SHARD"); }
std::string getEliteGuideKey() { return playerKey("ELITE"); }
std::string getShopAdventureGuideKey() { return playerKey("SHOPADVENTURE"); }
std::string getStageStarGuideKey() { return playerKey("STAGESTAR"); }
std::string getShopGuideKey(std::string_view shopType) { return playerKey(std::string(shopType) + "SHOP"); }

int getSkillGuideTimes() { return settings.get(playerKey("SKILL_KEY")).whole(); }
void addSkillGuideTimes() { settings.set(playerKey("SKILL_KEY"), getSkillGuideTimes() + 1); }

// --- the guides of features that open with the team's level

namespace {

struct UnlockGuide {
    // The status is the guide's name in unlocks_, where true means that it counts as run.
    std::string_view feature, status;
    // Also at a later level, when another guide came first.
    bool mayWait;
    // The step that starts it, or the key that the hub looks at.
    int step;
    // Each row has either a step or a key; 0 or a null pointer stands for the one it lacks.
    std::string (*key)();
    std::string_view announced;
};

// In the order in which they come when several are due.
constexpr UnlockGuide unlockGuides[] = {
    {ADDSP, "skillGuide", true, SKILL_CLICK_HERO, nullptr, ""},
    {ARENA, "arenaGuide", true, 0, getArenaGuideKey, "ARENA"},
    {ELITEBATTLE, "eliteBattle", true, ELITE_OPEN, nullptr, "ELITE"},
    {GETMONEY, "getMoney", true, ADDGOLD_OPEN, nullptr, "GETMONEY"},
    {TIMECAVE, "timeCaveGuide", false, 0, getTimeCaveGuideKey, "TIMECAVE"},
    {EQUIPSTRENGTH, "enchantGuide", false, 0, getEnchanceGuideKey, "ENCHANCE"},
    {PRACTISE, "heroTrialGuilde", false, 0, getHeroTrailGuideKey, "HERO_TRAIL"},
    {FLAMINGBATTLE, "flamingGuide", false, 0, getFlameGuideKey, "FLAMING"},
    {UNION, "guildGuide", false, 0, getGuildGuideKey, "GUILD"},
    {PEAKARENA, "peakArenaGuide", false, 0, getPeakArenaGuideKey, "PEAKARENA"},
    {POOL, "poolGuide", false, 0, getPoolGuideKey, "POOL"},
};

}  // namespace

GuideData::GuideData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void GuideData::fromDic(const Value& reply) {
    // Tried at each reply until it succeeds once. Another run later would count features opened
    // since then as run, and their guides would not start.
    if (!unlocks_) noteOpenFeatures();
    const Value step = reply["info"]["player"]["step"];
    // Only the first step known is taken, so later replies cannot set back what setStep has moved
    // on.
    if (!step || step_ != 0) return;
    // Who is past the first levels has left the beginner's chain behind.
    const bool outgrown = step.integer() <= EXP_END_TIP && playerData->getLevel() > 3;
    // At level 5 a told step of 10504 becomes 99999, while at level 3 it stays; 10601 stays at
    // either level.
    step_ = outgrown ? GUIDE_END : step.whole();
}

void GuideData::noteOpenFeatures() {
    const int level = playerData->getLevel();
    if (!getOpenLevel(ADDSP) || level < 2) return;
    unlocks_ = Value::table();
    for (const UnlockGuide& guide : unlockGuides) {
        const std::optional<int> opens = getOpenLevel(guide.feature);
        // At level 10 a feature that opens at 10 is noted as run, and one that opens at 11 or has
        // no opening level is not.
        unlocks_.set(guide.status, opens && *opens <= level);
    }
    unlocks_.set("upRankGuide", heroData->hadHeroUpGrade());
}

void GuideData::setStep(int step) {
    trace("setStep---->", step);
    step_ = step;
}

bool GuideData::canAddNewHeroGuide() const {
    return settings.get(getAddNewHeroGuideKey()).text().size() < 2 && getNewHero && playerData->getLevel() < 10;
}

bool GuideData::shallGuideBattleSkill() const { return !stageData->getNormalRecord()["stageN_01_02"]; }

void GuideData::checkOpenFunctionGuide() {
    if (!unlocks_) return;
    const int level = playerData->getLevel();
    for (const UnlockGuide& guide : unlockGuides) {
        const std::optional<int> opens = getOpenLevel(guide.feature);
        // If a feature opens at 10 and the team goes from 9 straight to 11, a guide that may wait
        // is still due, but one that may not is passed over.
        const bool due = opens && (guide.mayWait ? level >= *opens : level == *opens);
        if (!due || unlocks_[guide.status]) continue;
        unlocks_.set(guide.status, true);
        if (guide.step) setStep(guide.step);
        if (guide.key) settings.set(guide.key(), true);
        if (!guide.announced.empty() && showUnlockedFeature) showUnlockedFeature(guide.announced);
        // The gold purchase waits for its own screen.
        if (guide.feature == GETMONEY)
            openGetMoney = true;
        else
            notifications.post(NOTI_GUIDE, 0);
        // One guide a call. As its status is set by now, the next call goes on to the next one
        // due.
        return;
    }
}
