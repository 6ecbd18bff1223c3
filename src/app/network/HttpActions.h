#pragma once
// Every request that the client can make of the game server, by the name that goes over the wire.
// Client and server both read this table, so a name is changed here and nowhere else.
//
//     dispatcher.doAction(request::HERO_UPSTAR, {heroId}, HERO_UPSTAR_SUCCESS);
//
// Each request that the local server answers says what it carries: [its parameters in order] -> what the reply's
// `info` tells. "?" may be left out. What was paid and gained (`pay`, `gain`) and heroes that have changed (`heroInfo`)
// stand in every reply.
//
// Some names are misspelt, in the constants and on the wire; servers in the field expect them so.

#include <string_view>

struct HttpAction {
    std::string_view wireName;
    constexpr bool operator==(const HttpAction&) const = default;
};

namespace request {

// --- the public server and the way in
// [app version, account] -> serverList, serverCode (where the account has a role), notice
inline constexpr HttpAction GET_SERVER_LIST{"public_getServerList"};
// [app version, account] -> versionInfo
inline constexpr HttpAction GET_VERSION_INFO{"public_getVersionInfo"};
// [app version] -> isSubmit
inline constexpr HttpAction PUBLIC_GET_SERVER_TYPE{"public_getServerType"};
// [] -> only the clock
inline constexpr HttpAction GET_SERVER_TIME{"public_getServerTime"};
// [] -> settingVersion
inline constexpr HttpAction GET_SETTING_VER{"setting_getSettingVer"};
// [] -> the whole game configuration
inline constexpr HttpAction GET_SETTING{"setting_getSetting"};
// [[uid, token, time stamp], device token] -> sid, and all that PLAYER_FLUSHDATA tells
inline constexpr HttpAction USER_LOGIN{"user_login"};
// [[uid, token, time stamp]] -> the same
inline constexpr HttpAction USER_REGISTER{"user_register"};

// --- the player
// [] -> the state of everything: player, items, heros, stage, mails, missions, shops ...
inline constexpr HttpAction PLAYER_FLUSHDATA{"player_flushData"};
// [] -> player, mails, talkWorldMsg, privateChat
inline constexpr HttpAction PLAYER_SYNC_DATA{"player_syncData"};
// [name, guide step?] -> player.name
inline constexpr HttpAction PLAYER_CHANGE_NAME{"player_changeName"};
// [] -> randomName {"0": name}
inline constexpr HttpAction GET_RANDOM_NAME{"player_getRandomName"};
// [hero id] -> player.headIcon
inline constexpr HttpAction PLAYER_CHANGE_HEAD_ICON{"player_changeHeadIcon"};
// [frame] -> player.headFrame
inline constexpr HttpAction PLAYER_CHANGE_HEAD_FRAME{"player_changeHeadFrame"};
// [{notification: 0 or 1}] -> system, the same for all of them
inline constexpr HttpAction PUSH_SWITCH{"player_pushSwitch"};
// [code] -> cdkey {"0": {itemId, itemAmount}}
inline constexpr HttpAction CDKEY_USE_CDKEY{"cdkey_useCdkey"};
// [1 for a series of purchases] -> getmoney, one entry a purchase
inline constexpr HttpAction GET_GOLD_WITH_DIAMOND{"player_getGoldWithDiamond"};
// [] -> getstrength
inline constexpr HttpAction GET_STRENGTH_WITH_DIAMOND{"player_getStrengthWithDiamond"};
// [] -> player.addSkillPointWithDiamond
inline constexpr HttpAction GET_SKILL_POINT{"player_addSkillPointWithDiamond"};

// --- the daily gifts. A share is {itemId, amount, isHave?}; `vip` is the second one, of players with the gift's level.
// [] -> signIn {day, tday, signInRecord, month, supplTimes, lastTime}
inline constexpr HttpAction PLAYER_GET_SIGNIN_RECORD{"player_getSignInRecord"};
// [] -> signIn, signInReward {base, vip?}
inline constexpr HttpAction PLAYER_SIGNIN{"player_signIn"};
// [number of a gift: the next one for a missed day, or one of today for its second share] -> signIn, signReward {base?,
// vip?}
inline constexpr HttpAction PLAYER_SUPPL_SIGNIN{"player_supplSignIn"};
// [] -> signIn, signReward {vip}
inline constexpr HttpAction PLAYER_GET_EXTRA_REWARD{"player_getExtraReward"};

// --- chat and the black list. A text may be the JSON of a shared fight, {msg, shareInfo {key, type, left, right}}.
// [text, 1 with a shared fight?] -> talkWorldMsg, player.talkWorld
inline constexpr HttpAction PLAYER_SAVE_TALK_WORLD_MSG{"player_saveTalkWorldMsg"};
// [] -> blackList
inline constexpr HttpAction PLAYER_GET_THEBLACK{"player_getTheBlack"};
// [player] -> blackList
inline constexpr HttpAction PLAYER_PULL_THEBLACK{"player_pullTheBlack"};
// [player] -> blackList
inline constexpr HttpAction PLAYER_REMOVE_FROMBLACK{"player_removeFromBlack"};
// [] -> privateChat
inline constexpr HttpAction PRIVATECHAT_GET_PRIVATECHARMSG{"privatechat_getPrivateChatMsg"};
// [player, text] -> privateChat
inline constexpr HttpAction PRIVATECHAT_SAVE_PRIVATECHARMSG{"privatechat_savePrivateChatMsg"};
// [] -> leagueChat
inline constexpr HttpAction GUILD_GET_LEAGUE_CHAT{"guild_getLeagueChat"};
// [text] -> leagueChat
inline constexpr HttpAction GUILD_SAVE_LEAGUE_CHAT{"guild_saveLeagueChat"};

// --- sharing and offers
// [] -> share {times, gainawards}
inline constexpr HttpAction ACTIVITY_SHARE_SUCCESS{"activity_shareSuccess"};
// [] -> internalShare {"0": {action, params}}
inline constexpr HttpAction INNERSHARE_REFRESH{"innershare_refresh"};
// [diamonds] -> only the gain
inline constexpr HttpAction GET_REWARD_DIAMOND_DOWNLOAD{"player_getRewardDiamondDownload"};

// --- mail
// [] -> mails
inline constexpr HttpAction MAIL_GETALLMAILS{"mail_getAllMails"};
// [mail id] -> mails
inline constexpr HttpAction MAIL_GETAWARD{"mail_getMailAwards"};
// [mail id] -> mails
inline constexpr HttpAction MAIL_READ{"mail_haveRead"};

// --- heroes
// [hero id, slot from 0, guide step?] -> the hero
inline constexpr HttpAction HERO_ACCOUNTER_EQUIP{"hero_accouterEquip"};
// [hero id] -> the hero, and a part of the enchanting as material
inline constexpr HttpAction HERO_UPRANK{"hero_upRank"};
// [hero id] -> the hero
inline constexpr HttpAction HERO_UPSTAR{"hero_upStar"};
// [hero id, {skill's place from 0: levels}] -> the hero
inline constexpr HttpAction HERO_UP_SKILL{"hero_upSkill"};
// [{hero id: count}, item id, guide step?] -> the heroes
inline constexpr HttpAction HERO_ADD_EXP{"hero_addExp"};

// --- items
// [{item id: count}] -> only pay and gain
inline constexpr HttpAction SALE_ITEM{"item_soldItem"};
// [shard id, count] or [soul stone id] -> the whole, or the hero
inline constexpr HttpAction COMBINE_SHARD{"item_combineByShared"};
// [item id] -> only pay and gain
inline constexpr HttpAction COMBINE_ITEM{"item_combineToItem"};
// [{item id: count}] -> useBag {item id: count}, or box {"0": {itemId, amount, isHave}}
inline constexpr HttpAction USE_ITEM_NEW{"item_useItemNew"};
// [{item id: count}] -> only pay and gain
inline constexpr HttpAction USE_SKILLPOINT_ITEM{"item_useSkillPointItem"};
// [{item id: count}] -> only pay and gain
inline constexpr HttpAction ITEM_USE_STRENGTHITEM{"item_useStrengthItem"};

// --- enchanting
// [hero id, slot from 0, {item id: count}] -> the hero
inline constexpr HttpAction EQUIP_ENCHANT{"equip_enchant"};
// [hero id, slot from 0] -> the hero
inline constexpr HttpAction EQUIP_ONE_KEY_ENCHANT{"equip_oneKeyEnchant"};

// --- the campaign
// [stage, hired {playerId, heroId}?, guide step?] -> loot [item id], hireHero
inline constexpr HttpAction STAGE_NORMAL_GET_AWARD{"stage_normalGetAward"};
// the same
inline constexpr HttpAction STAGE_ELITE_GET_AWARD{"stage_eliteGetAward"};
// [hero ids, stage, stars (0: lost), hired?, guide step?] -> stage, exp, gold, addExp, loot
inline constexpr HttpAction STAGE_NORMAL_BATTLE_END{"stage_normalBattleEnd"};
// the same
inline constexpr HttpAction STAGE_ELITE_BATTLE_END{"stage_eliteBattleEnd"};
// [stage, times] -> stage, loot {"0": one sweep's}, extraExp {item id: count}, gold, exp
inline constexpr HttpAction STAGE_SWEEP_NORMAL{"stage_sweepNormal"};
// the same
inline constexpr HttpAction STAGE_SWEEP_ELITE{"stage_sweepElite"};
// [stage] -> stage
inline constexpr HttpAction STAGE_BUY_SWEEPTIMES{"stage_buySweepTimes"};
// [chapter] -> stage.getStatus
inline constexpr HttpAction STAGE_GETNORMAL_STAGESTAR{"stage_getNormalStageStar"};
// [chapter] -> stage.getStatus
inline constexpr HttpAction STAGE_GETELITE_STAGESTAR{"stage_getEliteStageStar"};

// --- the arena
// [] -> arena
inline constexpr HttpAction ARENA_GET_ARENA{"arena_getArena"};
// []
inline constexpr HttpAction ARENA_GET_ARENA_RANK{"arena_getArenaRank"};
// [] -> {"1".."3": opponent}
inline constexpr HttpAction ARENA_GET_ENEMY{"arena_getEnemy"};
// [player] -> the opponent
inline constexpr HttpAction ARENA_GETENEMYDETAIL{"arena_getEnemyDetail"};
// [[heroes]] -> defensive
inline constexpr HttpAction ARENA_ADJUST_DEFENSIVE{"arena_adjustDefensive"};
// [[heroes], the opponent's currentRank] -> playback {left, right, seed, result}, addExp, arena
inline constexpr HttpAction ARENA_BATTLE_ARENA_NEW{"arena_battleArenaNew"};
// [] -> battleLog
inline constexpr HttpAction ARENA_GET_PLAY_BACK{"arena_getPlayBack"};
// [key of the fight] -> left, right, seed, result
inline constexpr HttpAction ARENA_PLAY_BACK{"arena_playBack"};
// [] -> lastBattleTime
inline constexpr HttpAction ARENA_RESET_BATTLE_CD{"arena_resetBattleCd"};
// [] -> buyTimes, battleTimes
inline constexpr HttpAction ARENA_RESET_BATTLE_TIMES{"arena_resetBattleTimes"};

// --- the peak arena. Each tells `peakarena`, which adds to what clients know.
// [] -> currentRank, goldPeak, reward, defensive, isRead, and the day's challenges
inline constexpr HttpAction PEAK_GET_ARENA{"peak_getArena"};
// [] -> enemy {"0".."2": rival with his three line-ups}
inline constexpr HttpAction PEAK_GET_ENEMY{"peak_getEnemy"};
// [[0, 1, 2 in another order]] -> defensive
inline constexpr HttpAction PEAK_ADJUST{"peak_adjust"};
// [[[heroes], [heroes], [heroes]]] -> defensive
inline constexpr HttpAction PEAK_CHANGE_DEFENSIVE{"peak_changeDefensive"};
// [[[heroes], [heroes], [heroes]], the rival's currentRank] -> finalResult, battleInfo {"0"..: {left, fightInfo, seed,
// result}}
inline constexpr HttpAction PEAK_BATTLE{"peak_battle"};
// [] -> playback
inline constexpr HttpAction PEAK_GET_BATTLE_LOG{"peak_getBattleLog"};
// [] -> reward
inline constexpr HttpAction PEAK_GET_REWARD{"peak_getReward"};
// [key of the match] -> playback {"0"..: {left, right, seed, result}}, battlePlayer {left, right}
inline constexpr HttpAction PEAK_PLAY_BACK{"peak_playBack"};
// [] -> lastBattleTime
inline constexpr HttpAction PEAK_RESET_BATTLE_CD{"peak_resetBattleCd"};
// [] -> buyTimes, battleTimes
inline constexpr HttpAction PEAK_RESET_BATTLE_TIMES{"peak_resetBattleTimes"};

// --- rankings. Each gives `ranking`, players or guilds at "1" to "50", and `pvpPlayerInfo`, the player's own entry.
// [] -> by the place in the arena
inline constexpr HttpAction RANKING_LIST_GET_ARENA_RANKING{"ranking_getArenaRanking"};
// [] -> by the place in the peak arena
inline constexpr HttpAction RANKING_LIST_GET_PEAK_RANKING{"ranking_getPeakRanking"};
// [] -> by `goldPeak`, the peak coins fetched this week
inline constexpr HttpAction RANKING_GOLDPEAK{"ranking_goldPeak"};
// [] -> the same of last week
inline constexpr HttpAction RANKING_GOLDPEAK_LAST{"ranking_goldPeakLast"};
// [] -> by `heroFP` of all heroes
inline constexpr HttpAction RANKING_HEROFP{"ranking_heroFP"};
// [] -> by `heroFP` of the five strongest
inline constexpr HttpAction RANKING_TOPFIVE{"ranking_topFive"};
// [] -> by `heroFP` of those who defend the place in the peak arena
inline constexpr HttpAction RANKING_PEAK_HEROFP{"ranking_peakHeroFP"};
// [] -> by `heroStar`, the stars of all heroes
inline constexpr HttpAction RANKING_HEROSTAR{"ranking_heroStar"};
// [] -> guilds by `activeValue`
inline constexpr HttpAction RANKING_GUILD{"ranking_guild"};
// [player] -> the player, lastRank, winTimes, defensive {"0"..: hero}
inline constexpr HttpAction RANKING_LIST_GET_ARENA_DETAIL{"ranking_getArenaDetail"};
// [player] -> the player, lastRank, winTimes, defensive {"0".."2": line-up}
inline constexpr HttpAction RANKING_LIST_GET_PEAK_DETAIL{"ranking_getPeakDetail"};

// --- the guild
// [name, icon] -> league, leaguePlayer, member
inline constexpr HttpAction GUILD_CREATE_LEAGUE{"guild_createLeague"};
// [guild, ?] -> league
inline constexpr HttpAction GUILD_QUERY_LEAGUE_BYID{"guild_queryLeagueById"};
// {"0": guild} -> league, leaguePlayer, member; nothing while the application waits
inline constexpr HttpAction GUILD_APPLY_FORJOIN_LEAGUE{"guild_applyForJoinLeague"};
// [[player]] -> applyRecord, member
inline constexpr HttpAction GUILD_AGREE_APPLY{"guild_agreeApply"};
// [[player]] -> applyRecord
inline constexpr HttpAction GUILD_REFUSE_APPLY{"guild_refuseApply"};
// [] -> isHave, league, leaguePlayer, member, applyRecord; without a guild only those to join, as league
inline constexpr HttpAction GUILD_GET_LEAGUE_INFO{"guild_getLeagueInfo"};
// [guild] -> leagueRecord
inline constexpr HttpAction GUILD_GET_RECORD{"guild_getRecord"};
// [text] -> league
inline constexpr HttpAction GUILD_UPDATE_NOTICE{"guild_updateNotice"};
// [icon, who may join, from which level, typeForQueue] -> league
inline constexpr HttpAction GUILD_UPDATE_SETTING{"guild_updateSetting"};
// [player, duty] -> member, leaguePlayer
inline constexpr HttpAction GUILD_SET_PLAYER_DUTY{"guild_setPlayerDuty"};
// {"0": player} -> member
inline constexpr HttpAction GUILD_KICK_PLAYER{"guild_kickPlayer"};
// [] -> nothing
inline constexpr HttpAction GUILD_QUIT_LEAGUE{"guild_quitLeague"};
// [] -> league, those to join
inline constexpr HttpAction GUILD_DISMISS_LEAGUE{"guild_dismissLeague"};
// [player] -> leaguePlayer
inline constexpr HttpAction GUILD_FREE_WORSHIP{"guild_freeWorship"};
// [player] -> leaguePlayer
inline constexpr HttpAction GUILD_GOLD_WORSHIP{"guild_goldWorship"};
// [player] -> leaguePlayer
inline constexpr HttpAction GUILD_DIAMOND_WORSHIP{"guild_diamondWorship"};
// [] -> leaguePlayer
inline constexpr HttpAction GUILD_GET_WORSHIP_REWARD{"guild_getWorshipReward"};
// [] -> condottiere, allEmploy
inline constexpr HttpAction GUILD_GET_EMPLOY_DATA{"guild_getEmployData"};
// [] -> allEmploy, employ
inline constexpr HttpAction GUILD_GET_ALL_EMPLOY{"guild_getAllEmploy"};
// [lender, hero] -> heroDetail, headIcon, headFrame, level, name
inline constexpr HttpAction GUILD_EMPLOY_DETAIL{"guild_employDetail"};
// [hero] -> condottiere, allEmploy
inline constexpr HttpAction GUILD_SEND_EMPLOY{"guild_sendEmploy"};
// [slot] -> stayReward, employReward, condottiere, allEmploy
inline constexpr HttpAction GUILD_BACK_TEAM{"guild_backTeam"};

// --- the guild raid and its loot
// [] -> leagueStage {isHave 0 while a chapter is open, chapter id: {startTime, endTime, stageFlag, currentStage,
// currentWave, recordInternal, isDoublt, remainingNum, isThrough}}
inline constexpr HttpAction LEAGUE_ENTER_LEAGUESTAGE{"league_enterLeagueStage"};
// [first stage of the chapter, true to open it or false to let it begin anew] -> the same, league
inline constexpr HttpAction LEAGUE_OPENORRESET_LEAGUESTAGE{"league_openOrResetLeagueStage"};
// [own heroes, stage id, [hired hero], {wave: {enemy: {hp}}, "final": {hp}}, damage] -> the chapter, gain {gold,
// goldRaid, wareHouse {items}}
inline constexpr HttpAction LEAGUE_STAGE_BATTLE{"league_stageBattle"};
// [any stage of the chapter] -> the chapter
inline constexpr HttpAction LEAGUE_WHODOUBTFUL{"league_whoDoubtful"};
// [stage id] -> the chapter, whose isDoublt says who may choose heroes now
inline constexpr HttpAction LEAGUE_DOUBTFULBEFORE{"league_doubtfulBefore"};
// [stage id, hired {playerId, heroId}?] -> the chapter, loot {wave: {enemy: {groupLoot}}}, hireHero
inline constexpr HttpAction LEAGUE_GET_AWARD{"league_getAward"};
// [] -> leagueStage.wareHouse {items, proposers, timedfference}
inline constexpr HttpAction LEAGUE_GET_WAREHOUSE{"league_getWareHouse"};
// [item id] -> the same
inline constexpr HttpAction LEAGUE_APPLY_ITEM{"league_applyItem"};
// [] -> the same
inline constexpr HttpAction LEAGUE_CANCEL_APPLY{"league_cancelApply"};
// [[player id], item id] -> the same, leagueStage.distributeLog
inline constexpr HttpAction LEAGUE_SEND_ITEM{"league_sendItem"};
// [] -> leagueStage.distributeLog {"0": {itemId, recivedName, recivedTime, type, sendName}}
inline constexpr HttpAction LEAGUE_GET_DISTRIBUTE_LOG{"league_getDistributeLog"};
// [any stage of the chapter] -> the chapter with internalRank {haveData, players}
inline constexpr HttpAction LEAGUE_GET_INTERNAL_KILL_LIST{"league_getInternalKillList"};
// [stage id] -> fastLeaguer, firstKiller, highestDamage
inline constexpr HttpAction LEAGUE_GET_OUT_KILL_LIST{"league_getOutKillList"};

// --- the crusade. Replies have the whole way as `tower`: {towerRecord {"1"..}, curstage, heroState {hero id: {hp, mp,
// times}}, employ, resetTimes, goldTOR}.
// [] -> tower
inline constexpr HttpAction TOWER_GET_MAININFO{"tower_getMainInfo"};
// [stage] -> tower
inline constexpr HttpAction TOWER_GET_ONESTAGE{"tower_getOneStage"};
// [stage, hero ids, hired {playerId, heroId}?] -> hireHero, tower
inline constexpr HttpAction TOWER_FIGHT_BEGIN{"tower_fightBegin"};
// [stage, 0 won, 1 lost or 3 out of time, {hero id: {hp, mp, times}}, the same of the defenders, the same of the hired
// hero] -> tower
inline constexpr HttpAction TOWER_FIGHT_RESULT{"tower_fightResult"};
// [stage] -> tower with boxAward
inline constexpr HttpAction TOWER_OPEN_BOX{"tower_openBox"};
// [] -> tower
inline constexpr HttpAction TOWER_RESET_TOWER{"tower_resetTower"};

// --- hero trial, time cave, prophecy pool. Replies about the first have the stages that are open today as `practise`
// {"DEstage_01": {times, totalTimes, lastTime, buy {times}}}, those about the second as `timeCave`.
// [hero ids, difficulty, stars (0: lost), hired?] -> practise, exp, gold, addExp, loot
inline constexpr HttpAction PRACTISE_FIGHT_RESULT{"practise_fightResult"};
// [difficulty, hired {playerId, heroId}?] -> loot [item id], hireHero
inline constexpr HttpAction PRACTISE_FIGHT_AWARD{"practise_fightAward"};
// [stage, ticket?] -> practise; without a ticket it costs diamonds
inline constexpr HttpAction PRACTISE_BUY_TIMES{"practise_buyTimes"};
// [] -> practise
inline constexpr HttpAction PRACTISE_RETRIEVE{"practise_retrieve"};
// these as in the hero trial, with timeCave
inline constexpr HttpAction TIME_CAVE_RESULT{"timecave_fightResult"};
// the same
inline constexpr HttpAction TIME_CAVE_AWARD{"timecave_fightAward"};
// the same
inline constexpr HttpAction TIME_CAVE_BUY_TIMES{"timecave_buyTimes"};
// the same
inline constexpr HttpAction TIME_CAVE_RETRIEVE{"timecave_retrieve"};
// [] -> prophecy {bossSeqIndex, times, data {difficulty: victories}}
inline constexpr HttpAction PROPHECY_GETDATA{"prophecy_getData"};
// [place of the boss, difficulty, hero ids, hired {playerId, heroId} or {}] -> prophecy with loot {item id: count},
// hireHero
inline constexpr HttpAction PROPHECY_ENTER{"prophecy_enter"};
// [place of the boss, difficulty, 1 won or 0, hero ids] -> prophecy, exp, gold, addExp, loot
inline constexpr HttpAction PROPHECY_BATTLE{"prophecy_battle"};

// --- the tavern
// [] -> bronze, golden {payTimes, freeTimes, lastFreeTime}, soul {weekHot, todayHot}
inline constexpr HttpAction BOX_GETTREASURE{"box_getTreasure"};
// [guide step?] -> boxes {"0": {itemId, amount, isHave}}, bronze
inline constexpr HttpAction BOX_BRONZE_TREASURE{"box_bronzeTreasure"};
// [] -> the same
inline constexpr HttpAction BOX_BRONZE_TREASURE_TEN{"box_bronzeTreasureTen"};
// [guide step?] -> boxes, golden
inline constexpr HttpAction BOX_GOLDEN_TREASURE{"box_goldenTreasure"};
// [] -> the same
inline constexpr HttpAction BOX_GOLDEN_TREASURE_TEN{"box_goldenTreasureTen"};
// [] -> boxes
inline constexpr HttpAction BOX_SOUL_TREASURE{"box_soulTreasure"};

// --- shops: all of them alike, REFRESH_AUTO tells and REFRESH_BY_HANDS pays for new goods
// [place of the goods, for BUY_GOODS] -> the shop {goods, times, nextTime}; its key is `reply` of app/data/ShopKinds.h
inline constexpr HttpAction SHOPA_BUY_GOODS{"shop_buyGoodsA"};
inline constexpr HttpAction SHOPA_REFRESH_AUTO{"shop_refreshAutoA"};
inline constexpr HttpAction SHOPA_REFRESH_BY_HANDS{"shop_refreshByHandsA"};
inline constexpr HttpAction SHOPB_BUY_GOODS{"shop_buyGoodsB"};
inline constexpr HttpAction SHOPB_REFRESH_AUTO{"shop_refreshAutoB"};
inline constexpr HttpAction SHOPB_REFRESH_BY_HANDS{"shop_refreshByHandsB"};
inline constexpr HttpAction SHOPC_BUY_GOODS{"shop_buyGoodsC"};
inline constexpr HttpAction SHOPC_REFRESH_AUTO{"shop_refreshAutoC"};
inline constexpr HttpAction SHOPC_REFRESH_BY_HANDS{"shop_refreshByHandsC"};
inline constexpr HttpAction SHOPP_BUY_GOODS{"shop_buyGoodsPVP"};
inline constexpr HttpAction SHOPP_REFRESH_AUTO{"shop_refreshAutoPVP"};
inline constexpr HttpAction SHOPP_REFRESH_BY_HANDS{"shop_refreshByHandsPVP"};
inline constexpr HttpAction SHOPR_BUY_GOODS{"shop_buyGoodsRaid"};
inline constexpr HttpAction SHOPR_REFRESH_AUTO{"shop_refreshAutoRaid"};
inline constexpr HttpAction SHOPR_REFRESH_BY_HANDS{"shop_refreshByHandsRaid"};
inline constexpr HttpAction SHOPT_BUY_GOODS{"shop_buyGoodsTower"};
inline constexpr HttpAction SHOPT_REFRESH_AUTO{"shop_refreshAutoTower"};
inline constexpr HttpAction SHOPT_REFRESH_BY_HANDS{"shop_refreshByHandsTower"};
inline constexpr HttpAction SHOPPEAK_BUY_GOODS{"shop_buyGoodsPeak"};
inline constexpr HttpAction SHOPPEAK_REFRESH_AUTO{"shop_refreshAutoPeak"};
inline constexpr HttpAction SHOPPEAK_REFRESH_BY_HANDS{"shop_refreshByHandsPeak"};
inline constexpr HttpAction SHOPGOLDLUCK_BUY_GOODS{"shop_buyGoodsGoldLuck"};
inline constexpr HttpAction SHOPGOLDLUCK_REFRESH_AUTO{"shop_refreshAutoGoldLuck"};
inline constexpr HttpAction SHOPGOLDLUCK_REFRESH_BY_HANDS{"shop_refreshByHandsGoldLuck"};
inline constexpr HttpAction SHOPDIALUCK_BUY_GOODS{"shop_buyGoodsDiamondLuck"};
inline constexpr HttpAction SHOPDIALUCK_REFRESH_AUTO{"shop_refreshAutoDiamondLuck"};
inline constexpr HttpAction SHOPDIALUCK_REFRESH_BY_HANDS{"shop_refreshByHandsDiamondLuck"};
// [team level of the bundle] -> adventureShop {shops, gainawards}
inline constexpr HttpAction ADVENTURESHOP_BUY_SHOP{"adventureshop_buyShop"};
// [] -> shop.shopB {isDsp, dspTime}
inline constexpr HttpAction SHOP_FOREVERB{"shop_foreverB"};
// [] -> shop.shopC {isDsp, dspTime}
inline constexpr HttpAction SHOP_FOREVERC{"shop_foreverC"};

// --- tasks and the first recharge
// [mission] -> missionDaily
inline constexpr HttpAction GET_DAILY_AWARD{"mission_getDailyAward"};
// [mission] -> missionOnce
inline constexpr HttpAction GET_ONCE_AWARD{"mission_getOnceAward"};
// [] -> cashLogFirst, cashLog
inline constexpr HttpAction CASHSHOP_GAIN_FIRSTCASHAWARD{"cashshop_gainFirstCashAward"};

// --- activities: the list and the card flip
// [] -> activity
inline constexpr HttpAction ACTIVITY_SEARCHACTIVITYS{"activity_searchActivitys"};
// [] -> activity.reversalCard with one more in record
inline constexpr HttpAction ACTIVITY_REVERSALCARD{"activity_reversalCard"};
// [] -> activity.reversalCard, empty once it is over
inline constexpr HttpAction ACTIVITY_REVERSALCARD_GETMAININFO{"activity_reversalCardGetMainInfo"};
// [] -> activity.reversalCard
inline constexpr HttpAction ACTIVITY_REVERSALCARD_REFRESH{"activity_reversalCardRefresh"};

// --- activities: milestones, rankings, invitations, bonus pages
// [] -> activity.arenaVictory
inline constexpr HttpAction ACTIVITY_ARENAVICTORY_GET_MAININFO{"activity_arenaVictoryGetMainInfo"};
// [uid, row] -> activity.arenaVictory with gainawards
inline constexpr HttpAction ACTIVITY_ARENAVICTORY_GET_AWARDS{"activity_arenaVictoryGetAwards"};
// [] -> activity.heroAmount
inline constexpr HttpAction ACTIVITY_HEROAMOUNT_GET_MAININFO{"activity_heroAmountGetMainInfo"};
// [uid, row] -> activity.heroAmount with gainawards
inline constexpr HttpAction ACTIVITY_HEROAMOUNT_GET_AWARDS{"activity_heroAmountGetAwards"};
// [] -> activity.giftForLevel
inline constexpr HttpAction ACTIVITY_LEVEL_GET_MAININFO{"activity_levelGetMainInfo"};
// [uid, row] -> activity.giftForLevel with gainawards
inline constexpr HttpAction ACTIVITY_LEVEL_GET_AWARDS{"activity_levelGetAwards"};
// [] -> activity.loginGiveSoul
inline constexpr HttpAction ACTIVITY_LOGIN_GET_MAININFO{"activity_loginGetMainInfo"};
// [uid, row] -> activity.loginGiveSoul with gainawards
inline constexpr HttpAction ACTIVITY_LOGIN_GET_AWARD{"activity_loginGetAward"};
// [] -> activity.activityBoxRank
inline constexpr HttpAction ACTIVITY_BOXRANK_GET_MAININFO{"activity_boxRankGetMainInfo"};
// [] -> activity.activityBoxRank with gainawards
inline constexpr HttpAction ACTIVITY_BOXRANK_GET_AWARD{"activity_boxRankGetAward"};
// [] -> rank
inline constexpr HttpAction ACTIVITY_BOXRANK_GET_RANK{"activity_boxRankGetRank"};
// [] -> activity.inviteCode
inline constexpr HttpAction ACTIVITY_INVITECODE_GET_MAININFO{"activity_inviteCodeGetMainInfo"};
// [] -> activity.inviteCode with inviters
inline constexpr HttpAction ACTIVITY_INVITECODE_GET_INVITERS{"activity_inviteCodeGetInviters"};
// [mission] -> activity.inviteCode with gainawards
inline constexpr HttpAction ACTIVITY_INVITECODE_GET_AWARDS{"activity_inviteCodeGetAwards"};
// [a friend's code] -> activity.inviteCode
inline constexpr HttpAction ACTIVITY_INVITECODE_ACCEPTINVITED{"activity_inviteCodeAcceptInvited"};
// [] -> activity.shopDiscount
inline constexpr HttpAction ACTIVITY_DISCOUNT_GET_MAININFO{"activity_discountGetMainInfo"};
// [] -> activity.extraFlop
inline constexpr HttpAction ACTIVITY_EXTRAFLOP_GET_MAININFO{"activity_extraFlopGetMainInfo"};
// [] -> activity.itemsDouble
inline constexpr HttpAction ACTIVITY_ITEMSDOUBLE_GET_MAININFO{"activity_itemsDoubleGetMainInfo"};
// [] -> activity.normalDouble
inline constexpr HttpAction ACTIVITY_NORMALDOUBLE_GET_MAININFO{"activity_normalDoubleGetMainInfo"};
// [] -> activity.practiseDouble
inline constexpr HttpAction ACTIVITY_PRACTISEDOUBLE_GET_MAININFO{"activity_practiseDoubleGetMainInfo"};
// [] -> activity.soulDouble
inline constexpr HttpAction ACTIVITY_SOULDOUBLE_GET_MAININFO{"activity_soulDoubleGetMainInfo"};
// [] -> activity.towerDouble
inline constexpr HttpAction ACTIVITY_TOWERDOUBLE_GET_MAININFO{"activity_towerDoubleGetMainInfo"};
// [] -> activity.practiseAll
inline constexpr HttpAction ACTIVITY_PRACTISEALL_GET_MAININFO{"activity_practiseAllGetMainInfo"};
// [] -> activity.practiseTimes
inline constexpr HttpAction ACTIVITY_PRACTISETIMES_GET_MAININFO{"activity_practiseTimesGetMainInfo"};
// [] -> activity.timeCaveAll
inline constexpr HttpAction ACTIVITY_TIMECAVEALL_GET_MAININFO{"activity_timeCaveAllGetMainInfo"};
// [] -> activity.timeCaveTimes
inline constexpr HttpAction ACTIVITY_TIMECAVETIMES_GET_MAININFO{"activity_timeCaveTimesGetMainInfo"};

// --- activities: recharging and spending, growth fund, bags, exchange
// [] -> activity.cumulateCost
inline constexpr HttpAction ACTIVITY_CUMULATE_GET_MAININFO{"activity_cumulateGetMainInfo"};
// [uid, row] -> activity.cumulateCost with gainawards
inline constexpr HttpAction ACTIVITY_CUMULATE_GET_AWARDS{"activity_cumulateGetAwards"};
// [] -> activity.cumulateExpense
inline constexpr HttpAction ACTIVITY_CUMEXPENSE_GET_MAININFO{"activity_cumExpenseGetMainInfo"};
// [uid, row] -> activity.cumulateExpense with gainawards
inline constexpr HttpAction ACTIVITY_CUMEXPENSE_GET_AWARDS{"activity_cumExpenseGetAwards"};
// [] -> activity.fixedCost
inline constexpr HttpAction ACTIVITY_FIXED_GET_MAININFO{"activity_fixedGetMainInfo"};
// [uid, row] -> activity.fixedCost with gainawards
inline constexpr HttpAction ACTIVITY_FIXED_GET_AWARDS{"activity_fixedGetAwards"};
// [] -> activity.growthFund
inline constexpr HttpAction ACTIVITY_GROWTHFUND_GET_MAININFO{"activity_growthFundGetMainInfo"};
// [] -> activity.growthFund
inline constexpr HttpAction ACTIVITY_BUY_GROWTHFUND{"activity_buyGrowthFund"};
// [team level] -> activity.growthFund, growthFund.gainawards
inline constexpr HttpAction ACTIVITY_GET_GROWTHFUND{"activity_getGrowthFund"};
// [] -> activity.vipBag
inline constexpr HttpAction ACTIVITY_GET_VIPBAG_INFO{"activity_getVipBagInfo"};
// [VIP level] -> activity.vipBag with awards
inline constexpr HttpAction ACTIVITY_GET_VIPBAG_REWARD{"activity_getVipBagReward"};
// [] -> activity.vipWeekBag
inline constexpr HttpAction ACTIVITY_VIPWEEKBAG_GET_MAININFO{"activity_vipWeekBagGetMainInfo"};
// [VIP level] -> activity.vipWeekBag with gainawards
inline constexpr HttpAction ACTIVITY_VIPWEEKBAG_GET_AWARDS{"activity_vipWeekBagGetAwards"};
// [key] -> activity.timeGift
inline constexpr HttpAction ACTIVITY_TIMEGIFT_GET_MAININFO{"activity_timeGiftGetMainInfo"};
// [uid, row] -> activity.timeGift with gainawards
inline constexpr HttpAction ACTIVITY_TIMEGIFT_BUY_GIFTBAG{"activity_timeGiftBuyGiftBag"};
// [] -> activity.exchange
inline constexpr HttpAction ACTIVITY_EXCHANGE_GET_AWARDS{"activity_exchangeGetAwards"};
// [uid, row key] -> activity.exchange with gainawards
inline constexpr HttpAction ACTIVITY_EXCHANGE_ITEMEXCHANGE{"activity_exchangeItemExchange"};

// --- activities: lucky draws and the diamond mountain
// [] -> activity.sevenGift
inline constexpr HttpAction ACTIVITY_WHEEL_GET_MAININFO{"activity_wheelGetMainInfo"};
// [] -> activity.sevenGift with nowKey, gainawards
inline constexpr HttpAction ACTIVITY_WHEEL_GET_AWARDS{"activity_wheelGetAwards"};
// [] -> activity.diamondMountain
inline constexpr HttpAction ACTIVITY_DIAMONDMON_GET_MAININFO{"activity_diamondMonGetMainInfo"};
// [uid] -> activity.diamondMountain with gainawards
inline constexpr HttpAction ACTIVITY_DIAMONDMON_GET_AWARDS{"activity_diamondMonGetAwards"};
// [] -> activity.diamondMountain.awardsList
inline constexpr HttpAction ACTIVITY_DIAMONDMON_REFRESH_LIST{"activity_diamondMonRefreshList"};
// [] -> activity.goldWheel
inline constexpr HttpAction ACTIVITY_GOLDWHEEL_GET_MAININFO{"activity_goldWheelGetMainInfo"};
// [uid] -> activity.goldWheel with randKey, gainawards
inline constexpr HttpAction ACTIVITY_GOLDWHEEL_RUNONE{"activity_goldWheelRunOne"};
// [uid] -> activity.goldWheel with gainawards
inline constexpr HttpAction ACTIVITY_GOLDWHEEL_RUNTEN{"activity_goldWheelRunTen"};
// [] -> activity.goldWheel.awardsList
inline constexpr HttpAction ACTIVITY_GOLDWHEEL_REFRESHLIST{"activity_goldWheelRefreshList"};
// [uid] -> activity.goldWheel
inline constexpr HttpAction ACTIVITY_GOLDWHEEL_AUTOREFRESH{"activity_goldWheelAutoRefresh"};
// [uid] -> activity.goldWheel
inline constexpr HttpAction ACTIVITY_GOLDWHEEL_REFRESHAWARDS{"activity_goldWheelRefreshAwards"};
// [uid] -> activity.goldWheel with gain
inline constexpr HttpAction ACTIVITY_GOLDWHEEL_GETALLAWARDS{"activity_goldWheelGetAllAwards"};
// [uid of the ranking] -> activity.goldWheelRank
inline constexpr HttpAction ACTIVITY_GOLDWHEEL_GETRANKLIAT{"activity_goldWheelGetRankList"};
// [uid of the ranking] -> activity.goldWheelRank, activity.goldWheel.gainawards
inline constexpr HttpAction ACTIVITY_GOLDWHEEL_GETRANKAWARDS{"activity_goldWheelGetRankAwards"};
// [] -> activity.diamondWheel
inline constexpr HttpAction ACTIVITY_DIAMONDWHEEL_GET_MAININFO{"activity_diamondWheelGetMainInfo"};
// [uid] -> activity.diamondWheel with randKey, gainawards
inline constexpr HttpAction ACTIVITY_DIAMONDWHEEL_RUNONE{"activity_diamondWheelRunOne"};
// [uid] -> activity.diamondWheel with gainawards
inline constexpr HttpAction ACTIVITY_DIAMONDWHEEL_RUNTEN{"activity_diamondWheelRunTen"};
// [] -> activity.diamondWheel.awardsList
inline constexpr HttpAction ACTIVITY_DIAMONDWHEEL_REFRESHLIST{"activity_diamondWheelRefreshList"};
// [uid] -> activity.diamondWheel
inline constexpr HttpAction ACTIVITY_DIAMONDWHEEL_AUTOREFRESH{"activity_diamondWheelAutoRefresh"};
// [uid] -> activity.diamondWheel
inline constexpr HttpAction ACTIVITY_DIAMONDWHEEL_REFRESHAWARDS{"activity_diamondWheelRefreshAwards"};
// [uid] -> activity.diamondWheel with gain
inline constexpr HttpAction ACTIVITY_DIAMONDWHEEL_GETALLAWARDS{"activity_diamondWheelGetAllAwards"};
// [uid of the ranking] -> activity.diamondWheelRank
inline constexpr HttpAction ACTIVITY_DIAMONDWHEEL_GETRANKLIAT{"activity_diamondWheelGetRankList"};
// [uid of the ranking] -> activity.diamondWheelRank, activity.diamondWheel.gainawards
inline constexpr HttpAction ACTIVITY_DIAMONDWHEEL_GETRANKAWARDS{"activity_diamondWheelGetRankAwards"};

// --- from the publishers' servers, never from a client: an order was paid
// [order id, what the client gave along, proof]
inline constexpr HttpAction PUBLISHER_ORDER{"publisher_order"};

}  // namespace request
