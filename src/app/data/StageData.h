#pragma once
// The player's way through the campaign: the record of every stage fought, the next ones, and the boxes for
// the stars of each chapter. The guild's raid is in TeamStages.h.

#include <string>
#include <string_view>

#include "app/data/Stages.h"
#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

class StageData {
public:
    StageData();

    // From stage id to its record: `result`, the stars of the best victory, absent or 0 before the first one;
    // `times` fought and `buyTimes` bought today. A stage with a record is open.
    Value getNormalRecord() const { return normal_; }
    Value getEliteRecord() const { return elite_; }
    // Nothing for a stage not fought yet, and for other kinds of fight.
    Value getStageRecordInfo(int stageType, std::string_view stageId) const;
    bool isCleared(std::string_view stageId) const;
    // Fought before, or the next one of its kind.
    bool canChallengeStage(std::string_view stageId) const;
    // Heroes may fight by themselves where the player has won with all stars.
    bool enableAutoFight(int stageType, std::string_view stageId) const;

    // The next stage of each kind; empty while none is known.
    const std::string& getCurrentNormalStage() const { return currentNormal_; }
    const std::string& getCurrentEliteStage() const { return currentElite_; }
    // True once after a victory opened a stage.
    bool isNewNormalStageOpend() { return std::exchange(openedNewStage_, false); }
    // The last chapter that the way and the team's level have reached.
    int getNormalUnlockChapterIndex() const { return unlockedChapter(currentNormal_); }
    int getEliteUnlockChapterIndex() const { return unlockedChapter(currentElite_); }

    // Heroes and boss talk on a stage that is not cleared yet, later only now and then.
    bool canShowStageTalk(std::string_view stageId) const;

    int getChapterStageStar(int chapter, int stageType) const;
    struct StarBox {
        // 0 without boxes in this chapter.
        int star = 0;
        Value reward;
        // Then the reward is that of all levels together.
        bool isAllClaimed = false;
        int level = 0;
    };
    StarBox getNextLevelStageStar(int chapter, int stageType) const;
    bool isChapterOneStageStarAchievable() const;

private:
    void fromDic(const Value& reply);
    void updateData(const Value& stage);
    void passTo(const std::string& next);
    int unlockedChapter(std::string_view current) const;
    void checkStarGuide() const;

    Value normal_ = Value::table(), elite_ = Value::table();
    std::string currentNormal_, currentElite_;
    // From chapter id to the levels whose boxes were opened.
    Value normalStageStar_ = Value::table(), eliteStageStar_ = Value::table();
    bool openedNewStage_ = false;
    Subscription replies_;
};

extern Module<StageData> stageData;
