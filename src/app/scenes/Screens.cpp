/*
 * Turns the name of a screen and one loosely typed Value into the call that opens it. openScreen
 * looks the name up in the map `screens`, whose entries are plain function pointers: many are
 * instances of the `window` template, the others first pick what their screen needs out of the
 * Value. An entry returns the node it opened, or null when the window waits for a reply, when
 * something outside the game's windows is opened, or when nothing is. The helpers at the end, for
 * missing gold, diamonds or strength and for used-up purchases, go through the same function
 * instead of naming layers.
 */
#include "app/scenes/Screens.h"

#include "app/data/PlayerData.h"
#include "app/network/EventDispatcher.h"
#include "app/publisher/SSOFactory.h"
#include "app/scenes/ActScene/ActivityBgLayer.h"
#include "app/scenes/ActivityScene/DungeonHub.h"
#include "app/scenes/ActivityScene/SignInLayer.h"
#include "app/scenes/ArenaScene/ArenaLayer.h"
#include "app/scenes/ArenaScene/ArenaPlaybackResultLayer.h"
#include "app/scenes/ArenaScene/PlaybackShareInfoLayer.h"
#include "app/scenes/ChatScene/ChatBlackListLayer.h"
#include "app/scenes/ChatScene/ChatLayer.h"
#include "app/scenes/ChristmasScene/ChristmasLayer.h"
#include "app/scenes/CrusadeScene/CrusadeLayer.h"
#include "app/scenes/EnhantScene/EnchantLayer.h"
#include "app/scenes/GuildScene/GuildHomeLayer.h"
#include "app/scenes/GuildScene/GuildLayer.h"
#include "app/scenes/HeroScene/HeroLayer.h"
#include "app/scenes/HerobookScene/HerobookLayer.h"
#include "app/scenes/MailScene/MailLayer.h"
#include "app/scenes/MainScene/AddGoldWithDiamondLayer.h"
#include "app/scenes/MainScene/AddStrengthWithDiamondLayer.h"
#include "app/scenes/MainScene/ChangeHeadIconFrameLayer.h"
#include "app/scenes/MainScene/ChangeNameLayer.h"
#include "app/scenes/MainScene/ChangePlayerHeadLayer.h"
#include "app/scenes/MainScene/PlayerInfoLayer.h"
#include "app/scenes/PackageScene/PackageLayer.h"
#include "app/scenes/PackageScene/ShardLayer.h"
#include "app/scenes/PeakScene/PeakLayer.h"
#include "app/scenes/PeakScene/PeakPlaybackInfoLayer.h"
#include "app/scenes/PeakScene/PeakPlaybackResultLayer.h"
#include "app/scenes/PoolScene/ProphecyPool.h"
#include "app/scenes/RankListScene/RankListLayer.h"
#include "app/scenes/ShopScene/ShopAdventureLayer.h"
#include "app/scenes/ShopScene/ShopLayer.h"
#include "app/scenes/StageScene/StageLayer.h"
#include "app/scenes/StageScene/TeamBonusApplyLayer.h"
#include "app/scenes/StageScene/TeamBonusLayer.h"
#include "app/scenes/StageScene/TeamDamageRankLayer.h"
#include "app/scenes/StageScene/TeamInfoLayer.h"
#include "app/scenes/SysSettingScene/CDKeyLayer.h"
#include "app/scenes/SysSettingScene/SysSettingLayer.h"
#include "app/scenes/TaskScene/DailyTaskLayer.h"
#include "app/scenes/TaskScene/OnceTaskLayer.h"
#include "app/scenes/TavernScene/TavernLayer.h"
#include "app/scenes/VipScene/FirstChargeLayer.h"
#include "app/scenes/VipScene/VipMainLayer.h"
#include "app/ui/GameCommon.h"
#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"
#include "app/util/PlatformUtil.h"
#include "platform/NativeBridge.h"
#include "scene/Layout.h"

namespace {

// The first level that may buy, since the test is >=. createAddGoldLayer uses it both for the test
// and for the number in the tip, so the two cannot drift apart. The table's own entry for AddGold
// does not ask for it.
constexpr int goldPurchaseLevel = 12;

// Takes the Value just to have the type of OpenScreen, and drops it: what a caller passes to such
// a screen has no effect. Each instance is an ordinary function, so its address can stand in the
// table.
template <class Layer>
Node* window(const Value&) {
    return openWindow<Layer>();
}

// Three entries share this and differ in the fields of StageView that they name; a field left out
// keeps its default.
Node* campaign(const StageView& view) { return openWindow<StageLayer>(view); }

// The server says whether the player has one.
Node* guild(const Value& isFirstVisit) {
    // The window opens when the reply comes, long after this function has returned. The flag is
    // therefore captured as a copy: the reference may be dead by then.
    dispatcher.doAction(request::GUILD_GET_LEAGUE_INFO, {}, [isFirstVisit](const Value& reply) {
        const Value info = reply["info"];
        // A reply that does not tell is taken neither as yes nor as no, and no window opens.
        if (!info.has("isHave")) return;
        // For 0 the home layer gets the reply's `league` and the flag of the first visit; with a
        // guild neither is passed on.
        if (info["isHave"].integer() == 0)
            openWindow<GuildHomeLayer>(info["league"], isFirstVisit.flag());
        else
            openWindow<GuildLayer>();
    });
    // Null here means "not yet": a caller cannot tell it from a screen that stayed closed.
    return nullptr;
}

// Also called by the entries for the three fixed shops, each with a literal kind that becomes a
// Value for the length of the call.
Node* shop(const Value& type) { return openWindow<ShopLayer>(type.text()); }

// Peak fights carry their data one level down, so just that part is handed on; a fight of another
// type goes over whole, its `type` included.
Node* sharedFight(const Value& fight) {
    if (fight["type"].sameId(STAGE_TYPE_PEAK)) return openWindow<PeakPlaybackInfoLayer>(fight["peakarena"]);
    return openWindow<PlaybackShareInfoLayer>(fight);
}

Node* userCenter(const Value&) {
    SSOFactory::getInstance().showUserCenter();
    return nullptr;
}

// The page is a template argument, a pointer to a member of SSOAdapter, so one body serves three
// entries and each is still a plain function. The levels are read when the page is opened and go
// as texts: level 30 with VIP 2 gives {"30", "2"}.
template <void (SSOAdapter::*page)(const TeamLevels&)>
Node* publisherPage(const Value&) {
    (SSOFactory::getInstance().*
     page)({std::to_string(playerData->getLevel()), std::to_string(playerData->getVipLevel())});
    return nullptr;
}

// The host opens something of its own, now or later.
template <const char* method>
Node* hostPage(const Value&) {
    nativeBridge.call(PACKAGE_NAME(), method);
    return nullptr;
}
// Named arrays, because a string literal cannot be a template argument itself; at namespace scope
// they have the fixed address that hostPage needs.
constexpr char moreGames[] = "getMoreApp", downloadOffers[] = "Diamond";

}  // namespace

// The lambdas capture nothing, or they would not convert to OpenScreen, and must return exactly
// Node*, which is spelled out where the call inside may yield another pointer type. Of two entries
// with the same key the map would keep the first and drop the second without a word.
std::map<Screen, OpenScreen> screens{
    {Screen::Enchanting,
     [](const Value& isFirstVisit) -> Node* { return openWindow<EnchantLayer>(isFirstVisit.flag()); }},
    {Screen::HeroTrial,
     [](const Value& isFirstVisit) -> Node* { return openWindow<HeroTrialLayer>(isFirstVisit.flag()); }},
    {Screen::TimeCave,
     [](const Value& isFirstVisit) -> Node* { return openWindow<TimeCaveLayer>(isFirstVisit.flag()); }},
    {Screen::ProphecyPool, window<ProphecyPool>},
    {Screen::Handbook, window<HerobookLayer>},
    {Screen::Heroes, window<HeroLayer>},
    {Screen::Tavern, window<TavernLayer>},
    {Screen::CardFlip, [](const Value&) -> Node* { return ChristmasLayer::visit(), nullptr; }},
    {Screen::Arena, window<ArenaLayer>},
    {Screen::PeakArena, window<PeakLayer>},
    {Screen::Rankings,
     [](const Value& chosen) -> Node* {
         // The list is [category, ranking]. The 1 is the category for a caller that names none, as
         // in the constructor of RankListLayer.
         return openWindow<RankListLayer>(chosen.at(0).whole(1), chosen.at(1).whole());
     }},
    {Screen::Guild, guild},
    {Screen::Crusade,
     [](const Value& isFirstVisit) -> Node* {
         // Its map is seven pictures wide: several threads share them.
         loadPicturesAhead("CrusadeBgLayer");
         // Comes after the loading has been asked for: the window needs the pictures as it is
         // built, so a later request would gain no time.
         return openWindow<CrusadeLayer>(isFirstVisit.flag());
     }},
    {Screen::Shop, shop},
    {Screen::Market, [](const Value&) { return shop("A"); }},
    {Screen::GoblinShop, [](const Value&) { return shop("B"); }},
    {Screen::NightShop, [](const Value&) { return shop("C"); }},
    {Screen::Campaign, [](const Value& tab) { return campaign({.tab = tab.whole(STAGE_TYPE_NORMAL)}); }},
    {Screen::CampaignStage, [](const Value& stage) { return campaign({.stage = stage.text(), .isMarked = true}); }},
    {Screen::TeamChapter, [](const Value& stage) { return campaign({.stage = stage.text()}); }},
    {Screen::TeamStage,
     [](const Value& stage) -> Node* {
         return openWindow<TeamInfoLayer>(stage["stageId"].text(), stage["isPoint"].flag());
     }},
    {Screen::TeamDamageRank,
     [](const Value& chapter) -> Node* { return openWindow<TeamDamageRankLayer>(chapter.whole()); }},
    {Screen::TeamBonus, [](const Value& chapter) -> Node* { return openWindow<TeamBonusApplyLayer>(chapter.whole()); }},
    {Screen::RaidBonus, [](const Value& items) -> Node* { return openWindow<TeamBonusLayer>(items); }},
    {Screen::AdventureShop, window<ShopAdventureLayer>},
    {Screen::Package, window<PackageLayer>},
    {Screen::Fragments, window<ShardLayer>},
    {Screen::Tasks, window<OnceTaskLayer>},
    {Screen::DailyTasks, window<DailyTaskLayer>},
    {Screen::SignIn, window<SignInLayer>},
    {Screen::Recharge, [](const Value&) { return openTreasury(); }},
    {Screen::Privileges, [](const Value&) -> Node* { return openWindow<VipMainLayer>(VipMainLayer::Privileges); }},
    {Screen::FirstCharge, window<FirstChargeLayer>},
    {Screen::Mail, window<MailLayer>},
    {Screen::Activities, window<ActivityBgLayer>},
    {Screen::Chat, [](const Value& receiver) -> Node* { return ChatLayer::openPrivate(receiver); }},
    {Screen::BlackList, window<ChatBlackListLayer>},
    {Screen::PlayerInfo, window<PlayerInfoLayer>},
    {Screen::Rename, window<ChangeNameLayer>},
    {Screen::ChooseHead, window<ChangePlayerHeadLayer>},
    {Screen::ChooseHeadFrame, window<ChangeHeadIconFrameLayer>},
    {Screen::AddGold, window<AddGoldWithDiamondLayer>},
    {Screen::AddStrength, window<AddStrengthWithDiamondLayer>},
    {Screen::GiftCode, window<CDKeyLayer>},
    {Screen::ArenaPlaybackResult,
     [](const Value& outcome) -> Node* { return openWindow<ArenaPlaybackResultLayer>(outcome); }},
    {Screen::PeakPlaybackResult,
     [](const Value& outcome) -> Node* { return openWindow<PeakPlaybackResultLayer>(outcome); }},
    {Screen::SharedFight, sharedFight},
    {Screen::Settings, window<SysSettingLayer>},
    {Screen::UserCenter, userCenter},
    {Screen::CustomerService, publisherPage<&SSOAdapter::customService>},
    {Screen::PublisherEvents, publisherPage<&SSOAdapter::openWebview>},
    {Screen::PublisherPlatform, publisherPage<&SSOAdapter::openPlatform>},
    {Screen::MoreGames, hostPage<moreGames>},
    {Screen::DownloadOffers, hostPage<downloadOffers>},
};

// `with` is sure to live only as long as this call, and its default is a temporary. An entry that
// goes on later must copy what it needs, as `guild` does. Test the result before using it: null
// also comes from entries that did their work.
Node* openScreen(Screen screen, const Value& with) {
    const auto found = screens.find(screen);
    if (found != screens.end()) return found->second(with);
    tipNotOpen();
    return nullptr;
}

// The answer goes through createAddGoldLayer and not straight to the table, so a player below the
// level gets the tip instead of the window.
void showAddGoldTip() {
    playEffect(AudioFileTable::common_alert);
    co::newConfirmDialog(LocalizedString("addGold.useTip"), [] { createAddGoldLayer(); });
}

// Level 12 opens the window; level 11 gets a tip that names 12, and the caller gets null.
Node* createAddGoldLayer() {
    if (playerData->getLevel() >= goldPurchaseLevel) return openScreen(Screen::AddGold);
    co::showTipText(LocalizedString("main.goldAddFuncTip", goldPurchaseLevel));
    return nullptr;
}

// Unlike for gold, no level is asked before the way to more.
void showAddDiamondTip() {
    playEffect(AudioFileTable::common_alert);
    co::newConfirmDialog(LocalizedString("addDiamond.useCharge"), [] { openScreen(Screen::Recharge); });
}

void createAddStrengthLayer() { openScreen(Screen::AddStrength); }

// `bought` appears only in the text below the highest level. The test is >=, so a level above the
// known maximum also gets the plain tip rather than a promise of more.
void tipBoughtOut(std::string_view highestText, std::string_view higherText, int bought) {
    playEffect(AudioFileTable::common_alert);
    if (playerData->getVipLevel() >= getMaxVipLevel()) return (void)co::newTipDialog(LocalizedString(highestText));
    co::newConfirmDialog(LocalizedString(higherText, bought), [] { openScreen(Screen::Privileges); }, {},
                         {.confirmText = LocalizedString("vip.checkPrivilege")});
}
// Goes past the table, since an OpenScreen takes just a Value and cannot carry a function.
// Screen::Rename opens the same layer without a call back.
Node* askForName(std::function<void()> cancelled) { return openWindow<ChangeNameLayer>(std::move(cancelled)); }
