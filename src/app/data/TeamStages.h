#pragma once
// The guild raid: chapters from 7 on whose enemies keep every wound that a member deals, ending in a boss with
// many lives. This is what the server tells about them.
//
// A chapter's record has `currentStage`, `currentWave` (1 to 3, or "final"), `stageFlag` 2 once it is cleared,
// `isThrough` (how often it ever was), `remainingNum` tries of today, `startTime`, `endTime`, `internalRank`, the
// fight lock `isDoublt`, and `recordInternal`: stage -> wave -> enemy -> `singleHP`, negative while untouched.

#include <optional>
#include <string>
#include <string_view>

#include "app/data/StageNpc.h"
#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

inline constexpr int firstTeamChapter = 7, lastTeamChapter = 15;

class TeamStages {
public:
    TeamStages();

    // After the player has left the guild.
    void clearLeagueInfo();
    // Once a second: locks run out.
    void countDownLocks() const;

    // --- chapters
    bool isTeamStageOpen() const { return isOpen_; }
    // The stored record; absent while the chapter is closed.
    Value getTeamChapterInfo(int chapter) const;
    bool isTeamChapterOpen(int chapter) const { return getTeamChapterInfo(chapter).present(); }
    // The conditions under which the guild may open it.
    bool canOpenTeamChapter(int chapter) const;
    bool hasPassedTeamChapter(int chapter) const { return getTeamChapterInfo(chapter)["stageFlag"].whole() == 2; }
    bool hasThroughTeamChapter(int chapter) const { return getTeamChapterInfo(chapter)["isThrough"].number() > 0; }
    std::string getCurrentTeamStageId(int chapter) const { return getTeamChapterInfo(chapter)["currentStage"].text(); }
    // The last one open without a gap; 6 without any.
    int getTeamUnlockChapterIndex() const;
    bool isTeamStagePassed(int chapter, std::string_view stageId) const;
    // What a quick victory has brought, or how long there is time for one; empty when it is too late.
    std::string getQuickVictoryText(int chapter) const;

    // --- the fight lock: one member at a time chooses heroes and fights
    struct Holder {
        // id, name, level, headIcon, headFrame
        Value player;
        bool isFighting = false;
    };
    std::optional<Holder> getTeamChapterState(int chapter) const;
    bool canBattleTeamStage(int chapter) const;
    // Seconds left to choose heroes.
    int getTeamResetTime(int chapter) const;

    // --- wounds. Negative: untouched.
    double getTeamHeroLeftHp(int chapter, int position, std::string_view wave, std::string_view enemy) const;
    double getTeamHeroDamageHp(int chapter, int position, std::string_view wave, std::string_view enemy) const;
    double getTeamFinalBossLeftHp(int chapter) const;
    double getTeamFinalBossDamageHp(int chapter) const;
    double getTeamStageDamageHp(int chapter, int position) const;
    // From 0 to 1.
    double getTeamCurChapterProgress(int chapter) const;
    double getCurStageProgress(int chapter) const;

    // Who of the stage's enemies still lives, and how hurt. `loot` is what the server granted for each.
    StageEnemies stageTeamNpc(std::string_view stageId, const Value& loot) const;

    // --- who dealt how much; keyed "0", "1" ... by rank
    Value getTeamChapterDamageRankInfo(int chapter) const;
    static double getTeamChapterMaxPlayerDamage(const Value& players);

private:
    void updateLeagueInfo(const Value& leagueStage);

    Value leagueInfo_ = Value::table();
    bool isOpen_ = false;
    Subscription replies_;
};

extern Module<TeamStages> teamStages;

// --- the configuration
// Chapters count from 7.
int getTeamChapterNum();
int getTeamDailyTimes(int chapter);
// Whole days from the chapter's start, and what a victory within them brings.
struct Fastkill {
    std::int64_t day = 0;
    double award = 0;
};
Fastkill getTeamFastkillConfig(int chapter);
// What it costs the guild to open the chapter, and to begin it anew.
double getResetAcPoint(int chapter);
// Item ids in the order in which they are shown.
Value getTeamChapterLoot(int chapter);

int getTeamStageNumByChapter(int chapter);
bool isFinalBossStage(int chapter, int position);
std::string getTeamChapterBossId(int chapter);
// --- health without wounds
double getTeamStageHeroHp(int chapter, int position, std::string_view wave, std::string_view enemy);
double getTeamStageHp(int chapter, int position);
double getTeamBossPerLife(std::string_view bossId);
double getFinalBossHp(int chapter);
