#pragma once
// Events of limited time, as the server last told them, and what they change elsewhere.
//
// Each event has a key: the one of its entry in the list and of its page. A state keeps the fields that replies
// told of it ("config", "record", "pointer" ...), until the event is found to be over.

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

class ActivityData {
public:
    ActivityData();

    // An empty table while the event does not run.
    Value getData(std::string_view key) const;
    // What a reply tells of the event.
    static Value told(const Value& reply, std::string_view key);
    // It has ended; the list forgets it. Points of a wheel can still be spent.
    void clearData(std::string_view key);

    // --- the list
    struct Entry {
        std::string key;
        // What it multiplies by, and how many tries it adds; 0 for neither.
        double multiple = 0, times = 0;
        double sort = 0;
    };
    std::vector<Entry> getActivityAllData() const;
    bool isShowActivity() const { return !getActivityAllData().empty(); }
    bool hasRedPoint(std::string_view key) const;
    // Of any event.
    bool actShowResPoint() const;

    // --- time, in seconds
    // Until the event ends, 0 when it has; nothing for events without an end. The rewards of a wheel's ranking wait for
    // the end of the wheel: until then it is -1.
    std::optional<std::int64_t> getTimer(std::string_view key) const;

    // --- the wheels of fortune, "goldWheel" and "diamondWheel"
    // Until a wheel changes its prizes by itself.
    std::optional<std::int64_t> getWheelNextRefreshTimer(std::string_view wheel) const;
    int getFreeTurns(std::string_view wheel) const;
    // Of new prizes, and of ten turns.
    double getRefreshWheelCostByWheelType(std::string_view wheel) const;
    double getWheelTenTimesCost(std::string_view wheel) const;
    // The first one first.
    std::vector<Value> getWheelRankList(std::string_view ranking) const;

    // What a shop takes of its prices, in tenths.
    double getDiscountByShopKey(std::string_view shop) const;
    // Points that a wheel has given, the currency of its shop.
    double getLuck(std::string_view wheel) const;
    // The missions of the invitations, by their ids: "inviterAwards" for inviting, "invitedAwards" for being invited.
    const Value& getMissions(std::string_view kind) const { return kind == "inviterAwards" ? inviter_ : invited_; }
    struct Mission {
        std::string key;
        // Of the configuration: {`progress` {`end`}, `desp`, `icon`, `reward`}.
        Value row;
        int progress = 1, target = 1;
        bool isFinished() const { return progress >= target; }
    };
    // Those that can be claimed first.
    std::vector<Mission> getInviteMissions(std::string_view kind) const;
    bool noAcceptInvited() const;
    // Who accepted the player's code, the most experienced first.
    std::vector<Value> getHadInvitePersonList() const;

    // --- the welfare of a player's first days: one bonus a day
    int getWelfareCurrentDay() const;
    // Today's row {`welfare`, `multiple`, `tip` ...}; absent without one.
    Value getWelfare() const;
    bool getNewWelfareStatusByKey(std::string_view welfare) const { return getWelfare()["welfare"].text() == welfare; }
    // It may end at any full hour; the server then tells whether it goes on.
    void changeActivityEmpty() { clearData("noviceWelfare"); }
    // The factor of this welfare: 1 on days of another one.
    double getWelfareMultiple(std::string_view welfare) const;

    // --- bonuses on fights
    struct DropBonus {
        std::string key;
        // 0 when there is nothing to multiply.
        int times = 0;
        std::string tip;
        // Further tries a day.
        int added = 0;
    };
    // `mode`: "normalDouble" (campaign), "soulDouble" (elite), "practiseDouble" (hero trial), "towerDouble"
    // (crusade) or "timeCaveDouble".
    std::vector<DropBonus> getDropDoubleByShopKey(std::string_view mode) const;
    // `mode`: "heroTrial" or "timeCave".
    std::vector<DropBonus> getAddTimesByActivityKey(std::string_view mode) const;

private:
    void fromDic(const Value& reply);
    Value stateOf(std::string_view key);
    void absorbWheel(std::string_view wheel, const Value& told);
    void absorbGifts(const Value& told);
    void absorbInvitations(const Value& told);
    bool coversMode(int mode) const;
    // Nobody has looked at it since, so its state is still there.
    bool isOver(std::string_view key) const;
    // Its state for what it changes elsewhere.
    Value whileHeld(std::string_view key) const;

    Value activities_ = Value::table();
    // Gift bags come and go one by one, each under a key of its own.
    Value gifts_ = Value::table();
    Value inviter_ = Value::table(), invited_ = Value::table();
    Subscription replies_;
};

extern Module<ActivityData> activityData;
