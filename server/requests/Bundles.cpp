// The merchant with bundles: each team level of his table brings one, for some hours and at a fraction of its
// price.

#include "app/data/ShopKinds.h"
#include "server/WallClock.h"
#include "server/requests/Families.h"

namespace {

// The table's time is in seconds and its end is not included: a bundle shown at 1000 with time
// 3600 is open at 4599 and closed at 4600.
bool isOpen(const Call& call, const std::string& level, const Value& bundle) {
    return !bundle["bought"] &&
           secondsSince(bundle, "showTime", call.now) < call.tables["adventureShop"][level]["time"].integer();
}

Value contentOf(const Call& call, const std::string& level) {
    Value content = Value::table();
    for (const Value& good : call.game.goods["adventure"].rows()) {
        if (!good["from"].sameId(level)) continue;
        // Numbered by what is already in, so goods of other levels leave no gaps: "0", "1", "2".
        content.set(std::to_string(content.size()), Value::table({{"good", good["item"]}, {"amount", good["amount"]}}));
    }
    return content;
}

Value openBundles(const Call& call) {
    Value open = Value::table();
    for (const auto& [level, bundle] : call.player.part("bundles").entries()) {
        if (isOpen(call, level, bundle))
            open.set(level, Value::table({{"showTime", bundle["showTime"]}, {"goods", contentOf(call, level)}}));
    }
    return open;
}

// Says nothing when no bundle is open, so callers cannot count on the entry being there.
void tellBundles(Call& call) {
    const Value open = openBundles(call);
    if (!open.empty()) call.info.set("adventureShop", Value::table({{"shops", open}}));
}

// A bundle's entry stays after it is bought or has run out, so each level brings it only once. At
// level 12, with rows 5, 10 and 15 and an entry for 5, only 10 is new.
void bringNewOnes(Call& call) {
    Value bundles = call.player.part("bundles");
    bool isNew = false;
    for (const auto& [level, row] : call.tables["adventureShop"].entries()) {
        if (std::atoi(level.c_str()) > call.player.level() || bundles.has(level)) continue;
        bundles.set(level, Value::table({{"showTime", call.now}}));
        isNew = true;
    }
    if (isNew) tellBundles(call);
}

void buyBundle(Call& call) {
    const std::string level = call.text(0);
    Value bundle = call.player.part("bundles")[level];
    // A bundle that never came, was bought or has run out gets the same answer.
    require(bundle && isOpen(call, level, bundle), goodsBought);
    const Value price = call.tables.row("adventureShop", level)["presentPrice"];
    const char* currency = bundleCurrency(price);
    call.pay(currency, price[currency].integer());
    // Marked before tellBundles, so the reply no longer offers it.
    bundle.set("bought", true);

    Value gained = Value::table();
    for (const auto& [place, good] : contentOf(call, level).entries())
        gained.set(place, call.award(good["good"].text(), good["amount"].integer()));
    tellBundles(call);
    // After the last open bundle is bought, tellBundles has written nothing, and the gains would
    // have no table to go into.
    if (!call.info.has("adventureShop")) call.info.set("adventureShop", Value::table());
    call.info["adventureShop"].set("gainawards", gained);
}

}  // namespace

Family bundles() {
    return {
        .requests = {{request::ADVENTURESHOP_BUY_SHOP, buyBundle}}, .tellState = tellBundles, .follow = bringNewOnes};
}
