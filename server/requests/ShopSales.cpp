// The event that makes shops cheaper. Each shop has days of its own in it: `from` one day of the event on, for `days`.

#include "server/requests/ShopSales.h"

#include <algorithm>

#include "app/data/ShopKinds.h"
#include "server/requests/Events.h"
#include "server/requests/Families.h"

namespace {

// Works out which shops are cheaper at the moment of a call, and by how much. The event's card
// (tell) and the price lookup of the shops (saleIn) both take their window from saleOf and test it
// alike, so the two agree. Nothing is stored here: the event's row and the clock decide.
constexpr char key[] = "shopDiscount";

struct Sale {
    double discount;
    std::int64_t open, end;
};

Sale saleOf(const Tables& tables, const Event& event, const Value& shop) {
    // Day 1 is the day on which the event opens, hence the - 1. Opened on game day 100, `from` 3
    // and `days` 2 give days 102 and 103: `end` is the beginning of 104 and no longer belongs to
    // the sale.
    const std::int64_t first = tables.gameDay(event.open) + shop["from"].integer(1) - 1;
    return {shop["discount"].number(noDiscount), tables.beginningOf(first),
            tables.beginningOf(first + shop["days"].integer(1))};
}

void tell(const Call& call, const Event& event, Value told) {
    Value cards = Value::table(), now = Value::table();
    for (const auto& [shop, row] : event.row["shops"].entries()) {
        const Sale sale = saleOf(call.tables, event, row);
        if (call.now < sale.open || call.now >= sale.end) continue;
        cards.set(shop, Value::table({{"discount", sale.discount}, {"openTime", sale.open}, {"endTime", sale.end}}));
        now.set(shop, Value::table({{"discount", sale.discount}}));
    }
    told["config"].set("shops", cards);
    told.set("shops", now);
}

}  // namespace

double saleIn(const Call& call, std::string_view shop) {
    const std::optional<Event> event = findEvent(call, key);
    const Value row = event ? event->row["shops"][shop] : Value();
    // No event, or a shop that it does not list, means full prices.
    if (!row) return noDiscount;
    const Sale sale = saleOf(call.tables, *event, row);
    return sale.open <= call.now && call.now < sale.end ? sale.discount : noDiscount;
}

std::vector<EventKind> sales() { return {{key, tell}}; }

Family shopSale() { return {.requests = {{request::ACTIVITY_DISCOUNT_GET_MAININFO, askEvent<key>}}}; }
