/*
 * Merges the stage part of each server reply into the player's records and answers from them how
 * far the campaign has come. fromDic hands the part to updateData, which moves on to the next
 * stages, stores records and opened boxes, posts NOTI_STAGE and then checks whether the star guide
 * is due. Normal and elite stages are kept apart, each kind with its own records, boxes and next
 * stage. Chapters and boxes also depend on the configuration and the player's level.
 */
#include "app/data/StageData.h"

#include <algorithm>

#include "app/battle/StageType.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/GuideData.h"
#include "app/data/PlayerData.h"
#include "app/util/NotifyName.h"
#include "app/util/RandomManager.h"
#include "core/Format.h"
#include "platform/Settings.h"

Module<StageData> stageData{"app/data/StageData"};

namespace {

// Stages missing from the reply keep their record; one that is there replaces its old record
// whole, not field by field.
void store(Value& records, const Value& changed) {
    changed.eachEntry([&](std::string_view id, const Value& record) { records.set(id, record); });
}

// What the player is told once a stage lies behind.
void announcePassed(std::string_view stageId) {
    if (stageId == "stageND_01_03") settings.set(getTaskGuideKey(), true);
    if (stageId != config("levelGuide_open")["shop"]["condition"]["stage"].text()) return;
    settings.set(getShopAGuideKey(), true);
    // The hook may be unset; the shop's guide key is stored even then.
    if (showUnlockedFeature) showUnlockedFeature("SHOP");
}

}  // namespace

StageData::StageData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void StageData::fromDic(const Value& reply) {
    if (const Value stage = reply["info"]["stage"]; stage.isTable()) updateData(stage);
}

void StageData::updateData(const Value& stage) {
    // Must come before the records are stored: passTo looks at the next stage's record as it was
    // before this reply. Stored first, a new record without a result would make the stage look
    // already open, and nothing would be announced.
    if (const Value next = stage["currentNormal"]) passTo(next.text());
    // The old value is the fallback, so a reply without an elite stage does not clear it.
    currentElite_ = stage["currentElite"].text(currentElite_);
    store(normal_, stage["normalRecord"]);
    store(elite_, stage["eliteRecord"]);
    store(normalStageStar_, stage["getStatus"]["normal"]);
    store(eliteStageStar_, stage["getStatus"]["elite"]);
    notifications.post(NOTI_STAGE);
    // Has to come last, as it counts stars from the records and looks at the opened boxes stored
    // above.
    checkStarGuide();
}

void StageData::passTo(const std::string& next) {
    const std::string before = std::exchange(currentNormal_, next);
    const Value known = normal_[next];
    // No victory is announced when there was no stage before, as with the first reply, when the
    // stage is the same, or when the next one already had a record without a result.
    if (before.empty() || before == next || (known && !known.has("result"))) return;
    announcePassed(before);
    openedNewStage_ = true;
}

bool StageData::isChapterOneStageStarAchievable() const {
    const StarBox box = getNextLevelStageStar(1, STAGE_TYPE_NORMAL);
    // Level 1 means that no box of the chapter has been opened yet; after the first one this is
    // false, however many stars there are.
    return box.level == 1 && !box.isAllClaimed && getChapterStageStar(1, STAGE_TYPE_NORMAL) >= box.star;
}

void StageData::checkStarGuide() const {
    const bool isTaught = settings.get(getStageStarGuideKey()).flag();
    // A guide step that is already set is left alone; the check comes again with the next stage
    // update.
    if (!isTaught && guideData->getStep() == 0 && isChapterOneStageStarAchievable())
        guideData->setStep(STAGESTAR_ENTER_STAGE);
}

Value StageData::getStageRecordInfo(int stageType, std::string_view stageId) const {
    if (stageType == STAGE_TYPE_NORMAL) return normal_[stageId];
    if (stageType == STAGE_TYPE_ELITE) return elite_[stageId];
    return {};
}

bool StageData::isCleared(std::string_view stageId) const {
    return normal_[stageId]["result"].number() > 0 || elite_[stageId]["result"].number() > 0;
}

bool StageData::canChallengeStage(std::string_view stageId) const {
    if (isEliteStage(stageId)) return elite_.has(stageId) || stageId == currentElite_;
    return isNormalStage(stageId) && (normal_.has(stageId) || stageId == currentNormal_);
}

bool StageData::enableAutoFight(int stageType, std::string_view stageId) const {
    // 3 stars are all that a victory can bring; a stage without a record reads as 0 and stays
    // manual.
    return getStageRecordInfo(stageType, stageId)["result"].number() == 3;
}

int StageData::unlockedChapter(std::string_view current) const {
    const auto isOpen = [](const Value& chapter) {
        return chapter && chapter["lvLimit"].number() <= playerData->getLevel();
    };
    // A newer server may be ahead of the chapters known here.
    int chapter = getChapterIndexByStageId(current);
    while (chapter > 1 && !isOpen(getChapterConf(chapter))) --chapter;
    // An unknown next stage has an empty id, which gives chapter 0; it counts as chapter 1.
    return std::max(chapter, 1);
}

bool StageData::canShowStageTalk(std::string_view stageId) const {
    if (stageId == currentNormal_ || stageId == currentElite_) return true;
    const Value record = isEliteStage(stageId) ? elite_[stageId] : normal_[stageId];
    // A record must say outright that the stage was fought 0 times; without `times` nobody talks.
    if (!record.has("times") || record["times"].number() != 0) return false;
    // At the default rate a draw of 15 gives 0.15 and they talk; 20 gives 0.2, which is not below
    // the rate, and they stay silent.
    return randomBetween(0, 100) / 100.0 < config("stageConfig_talkRate")["1"]["talkRate"].number(0.2);
}

// --- boxes for stars

int StageData::getChapterStageStar(int chapter, int stageType) const {
    const bool isElite = stageType == STAGE_TYPE_ELITE;
    // Chapter 3 gives "stageN_03", which matches stageN_03_07 but not stageND_03_07, so stages
    // that can be won once add no stars here.
    const std::string stages = formatText(isElite ? "stageL_%02d" : "stageN_%02d", chapter);
    int stars = 0;
    (isElite ? elite_ : normal_).eachEntry([&](std::string_view id, const Value& record) {
        // The floor keeps a negative result from taking stars away from the others.
        if (id.starts_with(stages)) stars += std::max(0, record["result"].whole());
    });
    return stars;
}

StageData::StarBox StageData::getNextLevelStageStar(int chapter, int stageType) const {
    const bool isElite = stageType == STAGE_TYPE_ELITE;
    const std::string id = getChapterIdByIndex(chapter);
    const Value levels = config("stageStar_Reward")[id + (isElite ? "_L" : "_N")];
    // Only the number of opened boxes is used, so they have to be opened in order: with 1 opened
    // out of 3, the next is "stage2".
    const auto claimed = static_cast<int>((isElite ? eliteStageStar_ : normalStageStar_)[id].size());
    const auto count = static_cast<int>(levels.size());
    if (claimed < count) {
        const Value next = levels["stage" + std::to_string(claimed + 1)];
        return {next["star"].whole(), next["reward"], false, claimed + 1};
    }
    // Also reached by a chapter without boxes, which gives level 0 and an empty reward, marked as
    // all claimed. The sum goes into a new table because the configuration's rows must not be
    // changed.
    StarBox all{levels["stage" + std::to_string(count)]["star"].whole(), Value::table(), true, count};
    levels.eachEntry([&](std::string_view, const Value& level) {
        level["reward"].eachEntry([&](std::string_view item, const Value& amount) {
            // An item that several levels give is added up: 20, 30 and 50 make 100.
            all.reward.set(item, all.reward[item].number() + amount.number());
        });
    });
    return all;
}
