/*
 * Feeds one reply through the client and then calls the queries of the data models, mostly without
 * using their results: what counts is that they get through whatever the reply has left behind.
 * The models are globals that all functions here share, so the reply must be handled and posted
 * before the questions begin. Some answers become arguments of later calls, which carries odd
 * values deeper into the code.
 */
#pragma once
// What happens in the client when a reply has come: the central handling, the data models, and then
// everything that screens ask them.

#include <string_view>

#include "app/battle/StageType.h"
#include "app/data/ActivityData.h"
#include "app/data/BattleData.h"
#include "app/data/BoxData.h"
#include "app/data/ChristmasData.h"
#include "app/data/EquipData.h"
#include "app/data/GuideData.h"
#include "app/data/GuildData.h"
#include "app/data/HeroTrialData.h"
#include "app/data/LevelGuideData.h"
#include "app/data/LocalNotifications.h"
#include "app/data/MailData.h"
#include "app/data/PlayerData.h"
#include "app/data/PoolData.h"
#include "app/data/ShopData.h"
#include "app/data/StageData.h"
#include "app/data/TaskData.h"
#include "app/data/TeamStages.h"
#include "app/data/TimeCaveData.h"
#include "app/data/VipData.h"
#include "app/scenes/HttpDelegete.h"
#include "app/util/DateUtil.h"
#include "app/util/NotifyName.h"
#include "app/util/PlatformUtil.h"
#include "core/Json.h"

inline void askForPlayer() {
    playerData->getCurLevelExp();
    playerData->getNextLevelVipScore();
    playerData->getHeadFrameInfo();
    playerData->recoverStrength();
    playerData->recoverSkillPoints();
    playerData->getAllSpRecoverTime();
    playerData->getLongUseConf();
    playerData->getRenameLeftTime();
    getBuyStrengthConf();
    getBuySkillPointConf();
    // The upper level comes from the current player data, so an odd level in a reply reaches this
    // lookup too.
    vipData->getUnlockRights(0, playerData->getVipLevel());
    isFuncOpen(SHOP);
    guideData->checkOpenFunctionGuide();
    scheduleLocalNotifications();
    cancelNotiPush();
    DateUtil::formatTime(DateUtil::getCurrentServerTime());
    mailData->hasUnReadMail();
    boxData->haveFreeBox();
    shopData->isShopBDisplay();
}

inline void askForPossessions() {
    itemData->getPackageAllData();
    itemData->getShardData();
    itemData->checkGuideSummon();
    getEnchantItems();
    getAllHerosWithLimit(-1);
    hasWearableHero();
    // Goes through whatever heroes the data now holds; with none, the loop does nothing.
    for (const Value& hero : heroData->getOwnedHeros()) {
        getHeroFP(hero, {"hero_1101", "hero_1201"});
        equipData->whyNothingToEnhance(hero);
        // One side consists of this hero alone and the other is empty, so the values computed for
        // him go through the fight code without any enemy data.
        fightTables().fight({{getHeroFightInfo(hero)}}, {});
    }
}

inline void askForFeatures() {
    for (const std::vector<MissionRow>& missions : {taskData->getDailyMissions(), taskData->getOnceMissions()})
        for (const MissionRow& mission : missions) taskData->canGetAward(mission);
    taskData->getMonthCard();
    taskData->getRemainDaysMonthCard();
    guildData->getAllEmployData();
    activityData->getWelfare();
    activityData->getDropDoubleByShopKey("normalDouble");
    activityData->getActivityAllData();
    activityData->getWheelRankList("goldWheelRank");
    activityData->getRefreshWheelCostByWheelType("goldWheel");
    activityData->getInviteMissions("invitedAwards");
    activityData->getHadInvitePersonList();
    christmasData->getCardPrice();
    christmasData->isAllCardReversed();
    for (int stageType : {STAGE_TYPE_NORMAL, STAGE_TYPE_ELITE}) stageData->getNextLevelStageStar(1, stageType);
    teamStages->countDownLocks();
    // This chapter is handed to all guild questions below, so an unusual index is tried on each of
    // them.
    const int guildChapter = teamStages->getTeamUnlockChapterIndex();
    teamStages->canBattleTeamStage(guildChapter);
    teamStages->getTeamCurChapterProgress(guildChapter);
    teamStages->getCurStageProgress(guildChapter);
    teamStages->getTeamChapterDamageRankInfo(guildChapter);
    // The current stage of the chapter decides the enemies, which then fight against an empty
    // side.
    const StageEnemies enemies = teamStages->stageTeamNpc(teamStages->getCurrentTeamStageId(guildChapter), {});
    fightTables().fight({}, enemies.waves);
}

inline void askForTrials() {
    // The two models have different types, so the list holds pointers to their common base; `&*`
    // gets from the global handle to the object behind it.
    for (const DungeonData* data : std::initializer_list<const DungeonData*>{&*heroTrialData, &*timeCaveData}) {
        const std::string stage = data->getStageKey(1);
        data->isInCD(stage);
        data->getLeftTimes(stage);
        // Asks for the price of the next purchase: after two purchases, that of the third.
        data->getStageBuyCost(stage, data->getBuyTimes(stage) + 1);
    }
    // Without a boss at this offset, index 1 is used, so that the questions below are asked all
    // the same.
    const int boss = poolData->getSeqIndexByOffset(1).value_or(1);
    poolData->getCanChallengeTimes(boss);
    poolData->getStageTitleBySeqIndex(boss);
    poolData->getLootDespAtIndex(boss, 1);
}

inline void absorbReply(std::string_view text) {
    const Value reply = parseJson(text);
    // Text that is no JSON gives an absent record. It is handled like any other, and the questions
    // follow even then.
    parseByControlModule(reply);
    // Observers get the same record after the central handling, so what they read from the models
    // is already updated.
    notifications.post(NOTI_DATA_UPDATE, reply);
    askForPlayer();
    askForPossessions();
    askForFeatures();
    askForTrials();
}
