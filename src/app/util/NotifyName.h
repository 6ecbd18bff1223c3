#pragma once
// Every notification that parts of the game share, with the payload it carries. Screens may have
// names of their own for the results of their requests; those carry the reply.

#include <functional>
#include <string>
#include <vector>

#include "app/util/LevelChange.h"
#include "core/Notification.h"
#include "core/Value.h"

class Window;

struct GoldChange {
    // The gold to show.
    double number = 0;
    // Count up to it instead of jumping.
    bool ani = true;
};

struct LoginNotice {
    std::string uid, token;
    Value ts;
};

struct PaySuccess {
    std::string orderId, extInfo;
};

struct PayFailure {
    std::string errorCode, errInfo;
};

struct BestRankChange {
    int pre = 0, now = 0, reward = 0;
};

struct NewHero {
    std::string heroId;
    // The player had it already, and gets its soul stones.
    bool isHave = false;
    // Runs when the reveal closes.
    std::function<void()> callback;
    bool canShare = false;
};

// Open windows append themselves, the one that opened last at the end.
struct WindowCollection {
    std::vector<Window*>& container;
};

// --- time
inline constexpr Notification<> NOTI_TIMER{"NOTI_TIMER"};
inline constexpr Notification<> NOTI_TIMER_3S{"NOTI_TIMER_3S"};
inline constexpr Notification<> NOTI_TIMER_10S{"NOTI_TIMER_10S"};
inline constexpr Notification<> NOTI_TIMER_40S{"NOTI_TIMER_40S"};
inline constexpr Notification<> NOTI_TIMER_300S{"NOTI_TIMER_300S"};
// The server's full hour.
inline constexpr Notification<> NOTI_INTEGRAL_POINT{"NOTI_INTEGRAL_POINT"};
inline constexpr Notification<> NOTI_RAID_BATTLE_TIME{"NOTI_RAID_BATTLE_TIME"};

// --- the server. The whole reply, absent when none could be decoded; every model hears it before the
// screen that asked.
inline constexpr Notification<Value> NOTI_DATA_UPDATE{"NOTI_DATA_UPDATE"};

// --- windows
inline constexpr Notification<WindowCollection> NOTI_COLLECT_WINDOWS{"NOTI_COLLECT_WINDOWS"};
inline constexpr Notification<> NOTI_CLEAR_WINDOW{"NOTI_CLEAR_WINDOW"};

// --- the publisher
inline constexpr Notification<LoginNotice> NOTI_LOGIN{"NOTI_LOGIN"};
inline constexpr Notification<> NOTI_LOGOUT{"NOTI_LOGOUT"};
inline constexpr Notification<PaySuccess> NOTI_PAY_SUCCESS{"NOTI_PAY_SUCCESS"};
inline constexpr Notification<PayFailure> NOTI_PAY_FAILED{"NOTI_PAY_FAILED"};

// --- content update
inline constexpr Notification<> NOTI_UPDATE_SUCC{"NOTI_UPDATE_SUCC"};
inline constexpr Notification<> NOTI_UPDATE_FAIL{"NOTI_UPDATE_FAIL"};

// --- the player
inline constexpr Notification<GoldChange> NOTI_GOLD{"NOTI_GOLD"};
inline constexpr Notification<> NOTI_DIAMOND{"NOTI_DIAMOND"};
inline constexpr Notification<> NOTI_STRENGTH{"NOTI_STRENGTH"};
inline constexpr Notification<> NOTI_SKILLPOINT{"NOTI_SKILLPOINT"};
inline constexpr Notification<> NOTI_EXP{"NOTI_EXP"};
inline constexpr Notification<LevelChange> NOTI_LEVEL_UP{"NOTI_LEVEL_UP"};
inline constexpr Notification<LevelChange> NOTI_VIP_LEVEL_UP{"NOTI_VIP_LEVEL_UP"};
// VIP points changed; carries the VIP levels, which may be the same.
inline constexpr Notification<LevelChange> NOTI_VIPSCORE{"NOTI_VIPSCORE"};
inline constexpr Notification<> NOTI_HEADREFRESH{"NOTI_HEADREFRESH"};
// With the reply.
inline constexpr Notification<Value> CHANGE_NAME_SUCCESS{"CHANGE_NAME_SUCCESS"};
inline constexpr Notification<> NOTI_HEAD_FRAME_REFRESH{"NOTI_HEAD_FRAME_REFRESH"};
inline constexpr Notification<> NOTI_RAID_FINISH_THEN_LEVEL_UP{"NOTI_RAID_FINISH_THEN_LEVEL_UP"};
inline constexpr Notification<> NOTI_PUSH{"NOTI_PUSH"};
// The tutorial moved on; screens that guide look at the current step. Carries the step when it is meant for
// the one screen that goes on with it, 0 when it is meant for all.
inline constexpr Notification<int> NOTI_GUIDE{"NOTI_GUIDE"};

// --- heroes and items
inline constexpr Notification<> NOTI_ITEM{"NOTI_ITEM"};
inline constexpr Notification<> NOTI_ITEM_SOUL{"NOTI_ITEM_SOUL"};
// Parts were combined or a piece was crafted. With the reply.
inline constexpr Notification<Value> COMBINE_SUCCESS{"COMBINE_SUCCESS"};
inline constexpr Notification<> NOTI_HERO{"NOTI_HERO"};
inline constexpr Notification<NewHero> NOTI_GET_NEW_HERO{"NOTI_GET_NEW_HERO"};
inline constexpr Notification<> NOTI_HEROBOOK{"NOTI_HEROBOOK"};
// The heroes chosen in the line-up picker.
inline constexpr Notification<Value> NOTI_ASSIST{"NOTI_ASSIST"};

// --- features
inline constexpr Notification<> NOTI_TASK{"NOTI_TASK"};
inline constexpr Notification<> NOTI_STAGE{"NOTI_STAGE"};
inline constexpr Notification<> NOTI_SIGNIN{"NOTI_SIGNIN"};
inline constexpr Notification<> NOTI_BOX{"NOTI_BOX"};
// "SHOPB" or "SHOPC".
inline constexpr Notification<std::string> NOTI_SHOP{"NOTI_SHOP"};
inline constexpr Notification<> NOTI_ADVENTURESHOP{"NOTI_ADVENTURESHOP"};
inline constexpr Notification<> NOTI_MAIL{"NOTI_MAIL"};
inline constexpr Notification<> NOTI_CHARHE{"NOTI_CHARHE"};
inline constexpr Notification<> NOTI_FIRST_CHARGE{"NOTI_FIRST_CHARGE"};
inline constexpr Notification<> NOTI_ARENA{"NOTI_ARENA"};
inline constexpr Notification<BestRankChange> NOTI_ARENA_HIGHTRANK{"NOTI_ARENA_HIGHTRANK"};
inline constexpr Notification<> NOTI_PEAK{"NOTI_PEAK"};
inline constexpr Notification<> NOTI_RAID{"NOTI_RAID"};
inline constexpr Notification<> NOTI_PRIVITE_CHAT{"NOTI_PRIVITE_CHAT"};
// What was written in any channel, or whom the player hears, has changed.
inline constexpr Notification<> NOTI_CHAT{"NOTI_CHAT"};

// --- the guild
inline constexpr Notification<> NOTI_APPLY_RECORD{"NOTI_APPLY_RECORD"};
inline constexpr Notification<> NOTI_MEMBER{"NOTI_MEMBER"};
inline constexpr Notification<> NOTI_LEAGUE_PLAYER{"NOTI_LEAGUE_PLAYER"};
inline constexpr Notification<> NOTI_LEAGUE{"NOTI_LEAGUE"};
inline constexpr Notification<> NOTI_REMOVE_GUILD{"NOTI_REMOVE_GUILD"};
// The hub answers as if the guild's building were tapped.
inline constexpr Notification<> NOTI_ENTER_FUNC_GUILD{"NOTI_ENTER_FUNC_GUILD"};

// --- activities
inline constexpr Notification<> NOTI_ACTIVITY{"NOTI_ACTIVITY"};
inline constexpr Notification<> NOTI_ACTIVITY_ALL{"NOTI_ACTIVITY_ALL"};
inline constexpr Notification<> NOTI_INVITECODE{"NOTI_INVITECODE"};
