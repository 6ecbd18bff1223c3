/*
 * Fills a table of damage, up to five units a side, with a bar to each row. The largest damage of
 * both sides is found first and stands for a full bar on either, so that bars can be compared
 * across the field.
 */
#include "app/scenes/FightScene/FightDataLayer.h"

#include <cmath>

#include "app/ui/Icons.h"

namespace {

constexpr int rowsOfSide = 5;

double mostDamage(const Value& damageData) {
    double most = 0;
    for (const char* side : {"0", "1"})
        for (const Value& unit : damageData[side].rows()) most = std::max(most, unit["damage"].number());
    return most;
}

}  // namespace

FightDataLayer::FightDataLayer(const Value& damageData) : Window("FightDataLayer", Entrance::IsThere) {
    const double most = mostDamage(damageData);
    showSide(damageData["0"], {"heroIconLayer", "heroIcon", "damageIcon", "progressIcon"}, most);
    showSide(damageData["1"], {"heroLayer", "hero", "damage", "progress"}, most);
}

FightDataLayer::FightDataLayer(const Value& damageData, std::string_view first, std::string_view second)
    : FightDataLayer(damageData) {
    setText("ourLabel", first);
    setText("enemyLabel", second);
}

void FightDataLayer::showSide(const Value& units, const Rows& rows, double most) {
    // A sixth unit gets no row, though its damage still counts in the common scale.
    for (int i = 0; i < rowsOfSide; ++i) {
        const Value unit = units.at(static_cast<std::size_t>(i));
        const std::string number = std::to_string(i + 1);
        setShown(rows.row + number, unit.isTable());
        if (!unit) continue;
        const auto whole = [&](const char* key) { return static_cast<int>(unit[key].integer()); };
        put(rows.icon + number, createHeroIcon(unit["cid"].text(), whole("star"), whole("rank"), whole("level")));
        setText(rows.damage + number, formatNumWithComma(unit["damage"].number()));
        // When nobody did damage there is nothing to divide by, and the bar stays as it is.
        if (most <= 0) continue;
        // With 1200 as the most, a unit of 300 fills its bar to 25.
        owner.get<ProgressBar>(rows.bar + number)
            ->moveTo(0.5, static_cast<float>(100 * unit["damage"].number() / most));
    }
}
