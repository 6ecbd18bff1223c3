#pragma once
// The ways from one feature to another. Who leads somewhere names the screen; what it is made of only the
// table in Screens.cpp knows. A new screen is one line there.

#include <map>

#include "core/Value.h"
#include "scene/Node.h"

enum class Screen {
    // --- buildings of the hub
    // May be told a tab by its StageType.
    Campaign,
    // The same at a stage, which is marked; and at a chapter of the guild raid, by one of its stages.
    CampaignStage,
    TeamChapter,
    // Of the guild raid: a stage {`stageId`, `isPoint`}; these are told the chapter.
    TeamStage,
    TeamDamageRank,
    TeamBonus,
    Tavern,
    Arena,
    PeakArena,
    // May be told which one by its places in the menu: [category, ranking].
    Rankings,
    Handbook,
    // These are told whether the player comes for the first time, and then explain themselves.
    Enchanting,
    HeroTrial,
    TimeCave,
    Crusade,
    Guild,
    ProphecyPool,
    Mail,
    Market,
    GoblinShop,
    NightShop,
    CardFlip,
    // Of any kind: "P" for the arena's, "raid" for the guild's; see app/data/ShopKinds.h.
    Shop,
    // --- buttons of the hub
    SignIn,
    Recharge,
    // What each VIP level brings.
    Privileges,
    FirstCharge,
    Activities,
    AdventureShop,
    // --- the menu
    Heroes,
    Package,
    Fragments,
    Tasks,
    DailyTasks,
    // --- other players
    // Is told whom to write to: {`id`, `name`}.
    Chat,
    // A fight that somebody told of in the chat: what the server has of it, with its stage `type` and the `sharer`'s
    // id.
    SharedFight,
    // --- the player
    PlayerInfo,
    Rename,
    ChooseHead,
    ChooseHeadFrame,
    Settings,
    GiftCode,
    BlackList,
    AddGold,
    AddStrength,
    // --- after a fight; each is told what the fight came to
    ArenaPlaybackResult,
    PeakPlaybackResult,
    RaidBonus,
    // --- pages of the publisher
    UserCenter,
    CustomerService,
    PublisherEvents,
    PublisherPlatform,
    MoreGames,
    DownloadOffers,
};

// Opens over the running scene. The node, where one was opened at once.
using OpenScreen = Node* (*)(const Value& with);
extern std::map<Screen, OpenScreen> screens;

// A screen that does not exist yet says so in a passing tip.
Node* openScreen(Screen screen, const Value& with = {});

// Not enough of something: the way to more of it.
void showAddGoldTip();
void showAddDiamondTip();
void createAddStrengthLayer();
// Says from which team level on when it is too early.
Node* createAddGoldLayer();
// Today's purchases are used up: says so at the highest VIP level, below it leads to what a higher one brings.
void tipBoughtOut(std::string_view highestText, std::string_view higherText, int bought);
// For what nobody may do without a name: the dialog to choose one. The call back comes when the player gives up.
Node* askForName(std::function<void()> cancelled);
