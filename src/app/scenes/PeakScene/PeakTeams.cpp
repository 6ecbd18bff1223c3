/*
 * Shared helpers for the three line-ups: labels with name and flag, hero records sorted by reach,
 * and line-ups packed as nested lists.
 */
#include "app/scenes/PeakScene/PeakTeams.h"

#include <algorithm>

#include "app/data/HeroData.h"
#include "app/util/Localizable.h"

void showTeamNames(Panel& panel) {
    for (std::size_t i = 0; i < peakTeamLooks.size(); ++i) {
        const std::string number = std::to_string(i + 1);
        panel.setText("teamName" + number, LocalizedString(peakTeamLooks[i].name));
        panel.setImage("flag" + number, peakTeamLooks[i].flag);
    }
}

Value farthestFirst(std::vector<Value> heroes) {
    // A stable sort, so heroes of equal reach keep the order they came in. The id comes from
    // "heroId" or, in records without it, from "id".
    std::ranges::stable_sort(heroes, std::greater(), [](const Value& hero) {
        return getAtkRange((hero.has("heroId") ? hero["heroId"] : hero["id"]).text());
    });
    return Value::list(heroes);
}

Value toLists(const PeakTeams& teams) {
    Value lists = Value::list();
    for (const HeroIds& team : teams) lists.append(Value::list(std::vector<Value>(team.begin(), team.end())));
    return lists;
}
