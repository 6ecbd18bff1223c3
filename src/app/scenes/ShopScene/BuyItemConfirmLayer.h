#pragma once
// Asks before something in a shop is bought.

#include <optional>

#include "app/network/HttpActions.h"
#include "app/ui/Window.h"
#include "core/Value.h"

// With the reply, which carries the shop. The shop's screen hears it before this window does.
inline constexpr Notification<Value> BUY_GOODS_SUCCESS{"BUY_GOODS_SUCCESS"};

// What stood there is no longer for sale, or cannot be paid.
inline constexpr Notification<> BUY_GOODS_REFUSED{"BUY_GOODS_REFUSED"};

// The luck shops belong to a wheel, and what is paid in luck names it: the parameters of such a request, none for
// other currencies. Nothing, after a tip, when the wheel does not turn.
std::optional<Value> wheelParameter(std::string_view currency);

class BuyItemConfirmLayer : public Window {
public:
    BuyItemConfirmLayer(const Value& goods, int slot, HttpAction buyAction);

    const Value& goods() const { return goods_; }
    int slot() const { return slot_; }

private:
    void showPrice();
    void buyItemHandler();

    const Value goods_;
    const int slot_;
    const HttpAction buyAction_;
};

// The same window for something that is not for sale by itself. Nothing opens it.
class AdventureItemConfirmLayer : public Window {
public:
    explicit AdventureItemConfirmLayer(std::string_view itemId);
};
