/*
 * Lists the ids of catalogued equipment, filtered by attribute words matched against each piece's
 * Sort_type rows. An empty attribute list lets every piece through.
 */
#include "app/data/HandbookData.h"

#include <algorithm>

#include "app/data/ConfigureStorage.h"

std::vector<std::string> getHandbookEquips(std::span<const std::string_view> attributes) {
    const auto isAmong = [&](const Value& word) {
        return std::any_of(attributes.begin(), attributes.end(),
                           [&](std::string_view each) { return word.sameId(each); });
    };
    std::vector<std::pair<double, std::string>> found;
    config("item_equip").eachEntry([&](std::string_view id, const Value& equip) {
        const std::vector<Value> words = equip["Sort_type"].rows();
        if (attributes.empty() || std::any_of(words.begin(), words.end(), isAmong))
            found.emplace_back(equip["rank"].number(), id);
    });
    // Pairs compare by rank first and then by id, so pieces of equal rank keep a fixed order.
    std::sort(found.begin(), found.end());
    std::vector<std::string> ids;
    for (auto& [rank, id] : found) ids.push_back(std::move(id));
    return ids;
}
