#pragma once
// Asks before a currency is spent: the price with its icon, red when the player cannot pay. What happens
// then is the caller's affair.

#include "app/ui/Window.h"

class CostTipDialog : public Window {
public:
    static constexpr Height height = Height::Dialog;

    struct Extra {
        // Another frame, used when the picture exists.
        std::string bg;
        Vec2 bgOffset;
        // A second, smaller line.
        std::string extraDesp;
        Color despColor;
        // A badge on the confirm button, such as a discount.
        std::string btnImg;
    };

    CostTipDialog(std::string_view msg, double cost, std::string_view costType, std::function<void()> callback,
                  std::function<void()> failCallback = {}, const Extra& extra = {});

private:
    void showPrice(double cost, std::string_view costType, float shift);
    void showExtra(const Extra& extra);
};

// The same question with two ways to pay: diamonds, or one voucher.
class CostTicketDialog : public Window {
public:
    static constexpr Height height = Height::Dialog;

    struct Answers {
        std::function<void()> callback, failCallback, ticketCallback, ticketFailCallback;
    };

    CostTicketDialog(std::string_view msg, double cost, std::string ticketId, Answers answers);
};

bool hasEnoughCostByCostType(std::string_view costType, double cost);
