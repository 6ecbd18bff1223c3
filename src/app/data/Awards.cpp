/*
 * Puts rewards in display order. Each id gets the first group in `awardGroups` whose test holds,
 * and a rank if that group asks for one; sorting then goes by group, falling rank and id. The
 * order of that table thus decides both which group an id falls into and where it is shown.
 */
#include "app/data/Awards.h"

#include <algorithm>
#include <iterator>

#include "app/data/ItemData.h"

namespace {

struct AwardGroup {
    bool (*holds)(std::string_view id);
    bool byRank;
};

// Lets a string literal be a template argument, so that `is<"gold">` is a plain function that
// `holds` can point to.
template <std::size_t size>
struct Text {
    char text[size];
    constexpr Text(const char (&source)[size]) { std::copy_n(source, size, text); }
};
template <Text name>
bool is(std::string_view id) {
    return id == name.text;
}
template <Text prefix>
bool begins(std::string_view id) {
    return id.starts_with(prefix.text);
}

// The first group that fits holds the award.
constexpr AwardGroup awardGroups[] = {
    {begins<"hero_">, false},
    {is<"vipScore">, false},
    {is<"expAll">, false},
    {is<"diamond">, false},
    {is<"gold">, false},
    {is<"goldPVP">, false},
    {is<"goldTOR">, false},
    {is<"goldRaid">, false},
    {begins<"strength">, true},
    {isBag, false},
    {isItemSoul, true},
    {isItemEquip, true},
    {isItemScroll, true},
    {isItemEquipShard, true},
    {isItemScrollShard, true},
    {begins<"stuff">, true},
    {[](std::string_view id) { return id.starts_with("head_") && !id.starts_with("head_frame"); }, false},
    {begins<"head_frame">, false},
    {[](std::string_view) { return true; }, true},
};

}  // namespace

std::vector<Award> sortAllAwards(const Value& items) {
    constexpr int unranked = -1;
    struct Place {
        std::ptrdiff_t group;
        int rank;
        Award award;
    };
    std::vector<Place> places;
    items.eachEntry([&](std::string_view id, const Value& amount) {
        // Never the end, because the last group accepts every id.
        const AwardGroup* group = std::find_if(std::begin(awardGroups), std::end(awardGroups),
                                               [&](const AwardGroup& candidate) { return candidate.holds(id); });
        const int rank = group->byRank ? getItemRank(id).value_or(unranked) : 0;
        places.push_back({group - awardGroups, rank, {std::string(id), amount.number()}});
    });
    // Has to be stable: awards of a group without ranks compare as equal and keep the order in
    // which `items` gave them.
    std::stable_sort(places.begin(), places.end(), [](const Place& a, const Place& b) {
        if (a.group != b.group) return a.group < b.group;
        if (!awardGroups[a.group].byRank) return false;
        if (a.rank != b.rank) return a.rank > b.rank;
        // Ids compare as text, so at equal rank "stuff_10" comes before "stuff_2"; without ranks
        // the order is reversed.
        return a.rank == unranked ? a.award.itemId > b.award.itemId : a.award.itemId < b.award.itemId;
    });
    std::vector<Award> awards;
    for (Place& place : places) awards.push_back(std::move(place.award));
    return awards;
}
