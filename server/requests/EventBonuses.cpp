/*
 * Works out by how much running events and the day's welfare change what stages give. The
 * beginning of a stage's id picks a row of `modes`, and that row names the event, the group and
 * the welfare days to ask for. `timesDropped` multiplies what they answer, `extraDrops` draws
 * additional things, and `goldOf` looks at welfare alone. Lookups through `heldRow` find nothing
 * while an event is not held, so that callers get a neutral 1 or 0 without asking first. Nothing
 * is stored here.
 */
#include "server/requests/EventBonuses.h"

#include <algorithm>

#include "server/requests/Events.h"

namespace {

struct Mode {
    std::string_view stages;
    // The event that doubles what it drops, and which things: their ids begin like this.
    std::string_view event, doubled;
    // Its name and its number in events for several modes.
    std::string_view group;
    // Matched against `duplicate` in the awards of "extraFlop", while `group` is matched against
    // `groups` of "itemsDouble".
    int number;
    std::string_view equipmentDay = {}, soulDay = {};
};
// The first row whose beginning fits is taken, so no beginning may also be that of a later row.
constexpr Mode modes[] = {
    {"stageN", "normalDouble", "", "stageNormal", 1, "normalEquipDouble"},
    {"stageL", "soulDouble", "soul_", "stageElite", 2, "eliteEquipDouble", "eliteSoulDouble"},
    {"DEstage", "practiseDouble", "", "practise", 3},
    {"DSstage", "", "", "", 4},
    {"tower", "towerDouble", "", "tower", 0},
};

// Null for a stage of no known mode; callers then leave the drops as they are.
const Mode* modeOf(std::string_view stageId) {
    const auto mode = std::ranges::find_if(modes, [&](const Mode& one) { return stageId.starts_with(one.stages); });
    return mode == std::end(modes) ? nullptr : &*mode;
}

bool holds(const Value& list, const Value& wanted) {
    const std::vector<Value> rows = list.rows();
    return std::ranges::any_of(rows, [&](const Value& one) { return one.sameId(wanted); });
}

// Of the calendar; absent while the event is not held.
Value heldRow(const Call& call, std::string_view key) {
    const std::optional<Event> event = findEvent(call, key);
    return event && event->isHeld(call.now) ? event->row : Value();
}

Value settingsOf(const Call& call, std::string_view key) { return heldRow(call, key)["config"]; }

}  // namespace

double bonus(const Call& call, std::string_view key) { return settingsOf(call, key)["double"].number(1); }

bool isHeld(const Call& call, std::string_view key) { return heldRow(call, key).present(); }

std::int64_t triesAdded(const Call& call, std::string_view key) { return heldRow(call, key)["times"].integer(); }

// A day has one welfare. `otherwise` is returned when it is a different one, and also when it
// names no multiple.
double welfare(const Call& call, std::string_view key, double otherwise) {
    const Value today = welfareOf(call);
    return today["welfare"].sameId(std::string(key)) ? today["multiple"].number(otherwise) : otherwise;
}

// All that applies is multiplied: a "soul_" item from a "stageL" stage gets 4 when "soulDouble"
// and "eliteSoulDouble" both give 2.
std::int64_t timesDropped(const Call& call, std::string_view stageId, std::string_view item) {
    const Mode* mode = modeOf(stageId);
    if (!mode) return 1;
    double times = 1;
    if (!mode->event.empty() && item.starts_with(mode->doubled)) times *= bonus(call, mode->event);
    if (const Value some = settingsOf(call, "itemsDouble");
        holds(some["groups"], std::string(mode->group)) && holds(some["items"], std::string(item)))
        times *= some["double"].number(1);
    // Some chapters have pieces of patterns in place of equipment.
    if (item.starts_with("equip_") || item.starts_with("scroll_shard_")) times *= welfare(call, mode->equipmentDay);
    if (item.starts_with("soul_")) times *= welfare(call, mode->soulDay);
    // Fractions are cut once, at the end: 1.5 times 1.5 gives 2, where cutting each factor would
    // give 1.
    return static_cast<std::int64_t>(times);
}

Value extraDrops(const Call& call, std::string_view stageId) {
    Value drops = Value::table();
    const std::optional<Event> event = findEvent(call, "extraFlop");
    const Mode* mode = modeOf(stageId);
    if (!mode || !event || !event->isHeld(call.now)) return drops;
    // Each award that fits the mode has a draw of its own, so several can drop together. The id is
    // the key: one named twice still drops once.
    for (const Value& award : event->row["config"]["awards"].rows())
        if (holds(award["duplicate"], mode->number) && call.happens(event->row["chance"].number()))
            drops.set(award["itemId"].text(), 1);
    return drops;
}

std::int64_t goldOf(const Call& call, std::string_view stageId, const Value& row) {
    const bool isCampaign = stageId.starts_with("stageN") || stageId.starts_with("stageL");
    return static_cast<std::int64_t>(row["gold"].number() * (isCampaign ? welfare(call, "goldDouble") : 1));
}
