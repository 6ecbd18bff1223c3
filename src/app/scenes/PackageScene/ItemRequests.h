#pragma once
// How items are used, and the names under which screens hear that items were sold, used and eaten. The results
// carry the reply.

#include <string_view>

#include "app/network/HttpActions.h"
#include "core/Notification.h"
#include "core/Value.h"

inline constexpr Notification<Value> SALE_ITEM_SUCCESS{"SALE_ITEM_SUCCESS"};
inline constexpr Notification<Value> HERO_ADD_EXP_SUCCESS{"HERO_ADD_EXP_SUCCESS"};
// Gift bags, and keys to chests.
inline constexpr Notification<Value> USE_ITEM_SUCCESS{"USE_ITEM_SUCCESS"};
inline constexpr Notification<Value> USE_ITEM_NEW_SUCCESS{"USE_ITEM_NEW_SUCCESS"};
inline constexpr Notification<Value> ITEM_USE_STRENGTHITEM_SUCCESS{"ITEM_USE_STRENGTHITEM_SUCCESS"};
inline constexpr Notification<Value> USE_SKILLPOINT_SUCCESS{"USE_SKILLPOINT_SUCCESS"};

struct ItemUse {
    // Of the item; bags have none of their own.
    std::string_view type;
    HttpAction request;
    Notification<Value> success;
};

// Nothing for items that only lie in the bag, and for those that heroes eat.
const ItemUse* findItemUse(std::string_view itemId);
void useItem(const ItemUse& use, std::string_view itemId, double count);
