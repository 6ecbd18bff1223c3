#pragma once
// What the pages of both wheels of fortune share: names, requests, and the clover that stands for luck.

#include <memory>
#include <string_view>

#include "app/network/HttpActions.h"
#include "core/Notification.h"
#include "core/Value.h"
#include "scene/Node.h"

struct LuckyWheel {
    // In `activityData`; its ranking, whose name is also that of its shop's currency.
    std::string_view key, ranking, luck, currency, clover, currencyIcon;
    HttpAction mainInfo, winners, newPrizes, runOne, runTen, won, autoRefresh, rankList, rankPrize;
};
// By the key of the wheel or of its ranking.
const LuckyWheel& findWheel(std::string_view key);

// Ten turns, with the reply: asked for by the wheel's page, or by the window of the ten turns before.
inline constexpr Notification<Value> WHEEL_RUN_TEN_SUCCESS{"WHEEL_RUN_TEN_SUCCESS"};

// The clover with what was gained or lost: "+5" in green, "-2" in red, nothing for 0.
std::shared_ptr<Node> createLuckSign(const LuckyWheel& wheel, double luck);
// The same, rising from a point and gone after a second.
void raiseLuckSign(Node& parent, Vec2 from, const LuckyWheel& wheel, double luck);
// In large digits, for prizes that are luck; red for one that brings nothing or takes some.
void showNumberInMiddle(Node& icon, double number);
