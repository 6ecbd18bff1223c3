/*
 * Finds out by which request an item is used and under which notification the success is
 * announced, and sends that request. findItemUse gives the entry, which the caller passes on to
 * useItem with a count.
 */
#include "app/scenes/PackageScene/ItemRequests.h"

#include <algorithm>

#include "app/data/ItemData.h"
#include "app/network/EventDispatcher.h"

namespace {

constexpr ItemUse bagUse{"bag", request::USE_ITEM_NEW, USE_ITEM_SUCCESS};
// The boxes share the request of the bags but report under another notification, so a screen can
// treat the two replies differently.
constexpr ItemUse uses[] = {
    {"strength", request::ITEM_USE_STRENGTHITEM, ITEM_USE_STRENGTHITEM_SUCCESS},
    {"skillPoint", request::USE_SKILLPOINT_ITEM, USE_SKILLPOINT_SUCCESS},
    {"goldBoxOne", request::USE_ITEM_NEW, USE_ITEM_NEW_SUCCESS},
    {"goldBoxTen", request::USE_ITEM_NEW, USE_ITEM_NEW_SUCCESS},
    {"diamondBoxOne", request::USE_ITEM_NEW, USE_ITEM_NEW_SUCCESS},
    {"diamondBoxTen", request::USE_ITEM_NEW, USE_ITEM_NEW_SUCCESS},
};

}  // namespace

const ItemUse* findItemUse(std::string_view itemId) {
    // Bags are recognised by their id, before the type is looked up. The pointers returned lead
    // into constant tables: they stay valid and are not to be deleted.
    if (isBag(itemId)) return &bagUse;
    const std::string type = getItemConfById(itemId)["type"].text();
    const auto found =
        std::find_if(std::begin(uses), std::end(uses), [&](const ItemUse& use) { return use.type == type; });
    return found == std::end(uses) ? nullptr : found;
}

void useItem(const ItemUse& use, std::string_view itemId, double count) {
    // The argument is a table with one entry, the item's id and the count, such as "stuff_010"
    // with 3.
    dispatcher.doAction(use.request, {Value::table({{itemId, count}})}, use.success);
}
