// Which layouts belong to a feature.

#include "app/developer/Tables.h"
#include "app/util/Common.h"

namespace developer {

// The keys are the Chinese feature names exactly as written below, so a lookup needs the same
// characters. Since the map is const, use `find` or `at`; `operator[]` does not compile on it.
// Names are kept as they stand in the table, some with `.ccb` and some without, so whoever
// compares them with layout names has to allow for both forms. A layout does not point back to a
// single feature: `CombineLayer` stands under both 背包 and 装备, and `HTLvChooseLayer` under both
// 英雄试炼 and 时光之穴.
const std::map<std::string, std::vector<std::string>>& ccblist() {
    // The lambda is called on the spot, and its result initialises the static. So the lists are
    // built once, at the first call, and later calls return the same map. The language guards this
    // first initialisation, even when two threads arrive together.
    static const auto lists = [] {
        // An ordered map: walking through it gives the features in the order of their bytes, not
        // in the order of the table below. Code that needs the table's order cannot get it from
        // here.
        std::map<std::string, std::vector<std::string>> made;
        // One pair for each feature: its name, then its layouts in one text with a space between
        // them. The compiler joins neighbouring literals without adding anything, so each line
        // that is continued must end in a space; otherwise its last name and the first of the next
        // line become one. 装备 with "EquipLayer CombineLayer" gives a list of two, 圣诞翻牌 without a
        // space a list of one.
        for (const auto& [feature, layouts] : std::initializer_list<std::pair<const char*, const char*>>{
                 {"竞技场",
                  "PvpLayer.ccb ArenaEnemyInfoLayer ArenaRankHistoryHighestLayer ArenaRankLayer "
                  "ArenaPlaybackCell ArenaPlaybackResultLayer BattlePlaybackInfo "
                  "BattlePlaybackShareLayer.ccb BattlePlaybackShareInputLayer ArenaDespTableCell "
                  "ArenaRankHighCell ArenaRankLowCell ArenaEnemyInfoLayer"},
                 {"巅峰竞技场",
                  "PeakLayer PeakSelectEnemyLayer.ccb PeakEnemyInfoLayer PeakHeroSelectorLayer "
                  "PeakPlaybackCell PeakPlaybackInfoLayer PeakPlaybackInfoCell PeakPlaybackResultLayer "
                  "PeakGetRewardLayer.ccb PeakVectoryLayer PeakFailedLayer ArenaRankLayer "
                  "PeakSelectEnemyLayer"},
                 {"排行榜",
                  "RankListLayer RankListLeftTopCell RankListLeftSecondCell.ccb RankListRightArenaCell "
                  "RankListRightWithTextAndImageCell RankListRightTopCell ArenaPlayerInfoLayer"},
                 {"公会",
                  "GuildHomeLayer GuildOfAddTableViewCell GuildOfCreateTableViewCell.ccb "
                  "GuildOfFindTableViewCell GuildApplyAnother GuildChangeHeadLayer GuildLayer "
                  "GuildTableViewCell GuildLogLayer GuildManageLayer.ccb GuildSettingView "
                  "GuildChangeNoticeLayer GuildApplyView GuildApplyCell GuildMemberManageView "
                  "GuildMemberManageCell GuildMemberLayer.ccb GuildMemberWorshipLayer GuildOfSelectWorship "
                  "GuildWorshipGetAwardLayer WorshipLayer GuildHireLayer GuildHireTableViewCell "
                  "AllHireTableViewCell.ccb GuildGetCommissionLayer GuildOfAddTableViewCell"},
                 {"公会副本",
                  "GuildRaidLayer GuildRaidTableViewCell GuildRaidOptionLayer GuildOpenRaidConfirmTip "
                  "GuildResetRaidConfirmTip.ccb TeamFBOnceDamageRankLayer TeamFBOnceDamageRankCell "
                  "TeamServerRankLayer TeamServerRankCell TeamBonusApplyLayer TeamBonusApplyCell "
                  "TeamBonusLayer.ccb StageDetailLayer GuildRaidTableViewCell"},
                 {"聊天",
                  "ChatLayer ChatTableViewCell ChatOtherCell ChatPromptLayer ChatHeadInfoLayer.ccb "
                  "ChatBlackListLayer ChatBlackListCell"},
                 {"燃烧远征", "CrusadeBgLayer CrusadeStagrLayer CrusadeBoxLayer GetItemCannotSlidingLayer"},
                 {"英雄试炼", "HeroTrialLayer.ccb HeroTrialDespLayer HTLvChooseLayer DugeonTableCell"},
                 {"时光之穴", "TimeCaveLayer TimeCaveDespLayer HTLvChooseLayer DugeonTableCell.ccb"},
                 {"预言之池", "PoolLayer PoolPreViewLayer PoolLootOverView PoolLevelSelector PoolInfoLayer"},
                 {"签到", "SignInLayer SignInTableViewCell.ccb SignInDespLayer SignInCellDespLayer"},
                 {"活动",
                  "ActArenaWinsCountTableCell ActChargeTableCell ActConsumeTableCell ActExchangeCell "
                  "ActFlashGiftBagTableCell.ccb ActGrowthFundTableCell ActHeroCountTableCell "
                  "ActLevelTableCell ActSendSoulTableCell ActChargeTableCell"},
                 {"圣诞翻牌", "ChristmasLayer"},
                 {"战斗",
                  "BattleScene.ccb BattlePauseLayer FightDataLayer FightDataRow FightDoneLayer "
                  "FightFailedLayer FightResultLayer FightResultHeroCell.ccb FighterPlate RaidResultLayer "
                  "RaidResultDoneCell RaidResultExtraCell RaidResultTableCell BattlePauseLayer"},
                 {"战役",
                  "StageDetailLayer.ccb StageFrameLayer StageSelectHeroLayer HeroSelectTip HireCostTipLayer "
                  "HireHeroTableCell AssistLayer AssistCell.ccb AssistTitle StageSourceCell"},
                 {"星级奖励", "StageStarAllRewardLayer StageStarBox StageStarRewardedLayer StageStarShowRewardLayer"},
                 {"英雄",
                  "HeroLayer.ccb HeroListCell HeroDetailLayer HeroAttLayer HeroCardLayer HeroSkillLayer "
                  "HeroSkillTableCell HeroSoulAccessLayer.ccb HeroUpRankSucceed HeroUpStarSucceed "
                  "GetNewHeroLayer HeroTabButton RosterTitle SectionTitle ValueChange.ccb"},
                 {"英雄图鉴", "HeroHandbookLayer HerobookDetailLayer BookTab SkillTitle"},
                 {"背包",
                  "PackageLayer ItemDetailLayer ItemDetailCell.ccb ItemSaleLayer ItemSaleConfirmLayer "
                  "ItemBatchUseConfirmLayer AddHeroExpLayer AddHeroExpTableViewCell ShardLayer "
                  "CombineLayer.ccb HandbookLayer"},
                 {"装备", "EquipLayer CombineLayer"},
                 {"附魔", "EnchantLayer GuideEnchantLayer"},
                 {"商店",
                  "ShopLayer ShopTableViewCell.ccb BuyItemConfirmLayer SaleItemLayer SaleItemCell "
                  "ShopAdventureLayer ShopAdventureTableCell AnnounceOverLayer"},
                 {"酒馆",
                  "TavernLayer.ccb ChestPanel SoulPanel OpenBoxLayer BoxPreviewLayer BoxPreviewItem "
                  "BoxPreviewTitle"},
                 {"任务", "TaskLayer.ccb TaskTableCell"},
                 {"充值和VIP",
                  "VipMainLayer VaskRechargeLayer ChargeTableCell FirstChargeLayer VipHeader "
                  "DiamondLayer.ccb DiamondCell"},
                 {"邮件", "MailLayer MailTableViewCell MailBoxLayer"},
                 {"玩家信息",
                  "PlayerInfoLayer ChangeNameLayer ChangeHeadIconLayer.ccb HeadFrameCell "
                  "GetGoldWithDiamondLayer GetStrengthWithGoldLayer LevelUpLayer VipLevelUpLayer"},
                 {"设置", "SysSettingLayer SysSettingContentLayer.ccb PushSwitch CDKeyLayer ChatBlackListLayer"},
                 {"新手引导",
                  "GuideBattleSkillLayer GuideHandbookLayer StageDialogLayer StoryBoard1_1 StoryBoard2_1 "
                  "StoryBoard3_1 OpenNewFunLayer"},
                 {"更新", "UpdateLayer HeroShowcase SplashScene LoginLayer ServerPanel ServerCell"},
                 {"顶部栏和菜单",
                  "MainBgLayer MainTittleLayer MainPopMenuLayer InternalShareLayer PlayerPlate OfferButton"},
                 {"公共对话框",
                  "ConfirmDialogLayer CostTipDialogLayer CostTicketDialogLayer DespLayer GetItemLayer "
                  "GetEffectLayer StageItemDespLayer StageHeroDespLayer"},
             })
            made[feature] = stringSplit(layouts, " ");
        // The assignment replaces: if a feature stood in the table twice, the later line would win
        // and the earlier layouts would be lost, so add new layouts to the existing line. Nothing
        // here removes repeated names, and some lists hold one twice, such as `BattlePauseLayer`
        // under 战斗; count or show them with that in mind.
        return made;
    }();
    // Returned by reference without a copy; the static lives until the program ends, so callers
    // may keep the reference while it runs.
    return lists;
}

}  // namespace developer
