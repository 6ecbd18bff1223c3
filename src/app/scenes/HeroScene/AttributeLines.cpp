/*
 * Turns attribute values into coloured lines of a column. Both functions walk the caller's list of
 * names, so its order is the order on screen, and names without a value are left out. Growth comes
 * from the hero's table for the given star, while attributes are split into the hero's own part
 * and the bonus on top.
 */
#include "app/scenes/HeroScene/AttributeLines.h"

#include "app/data/HeroData.h"
#include "app/util/Common.h"
#include "app/util/Localizable.h"

namespace {

// The order matters: mainAttributes in the header counts the main ones from the front.
constexpr std::string_view allNames[] = {"str", "int",  "agi",  "totalhp", "ap",  "sp",  "ad",
                                         "sd",  "acri", "scri", "hpr",     "mpr", "dod", "iad",
                                         "vmp", "hit",  "mpm",  "hlp",     "isd", "isl", "sklv"};

constexpr Color nameColor{232, 193, 138}, growthColor{255, 228, 0}, bonusColor{138, 255, 0};
constexpr float textSize = 19;

struct Unit {
    double factor = 1;
    std::string text;
};

// Shares are kept as fractions and shown times 100. Plain drops the sign but keeps the factor.
Unit unitOf(std::string_view name, Percents percents) {
    if (name == "mpm" || name == "hlp" || name == "isl") return {100, percents == Percents::Signed ? "%" : ""};
    if (name == "iad" || name == "isd") return {1, " " + LocalizedString("heroDetail.point")};
    if (name == "sklv") return {1, " " + LocalizedString("heroDetail.lv")};
    return {};
}

RichElement text(const std::string& words, Color color) { return {RichElement::Text, words, color, textSize}; }

}  // namespace

const std::span<const std::string_view> attributeNames = allNames;

void addGrowth(Column& column, std::string_view heroId, int star, std::initializer_list<std::string_view> names) {
    const Value growth = getGrowByHeroId(heroId, star);
    for (const std::string_view name : names) {
        if (!growth.has(name)) continue;
        column.putLine({text(LocalizedString("heroDetail." + std::string(name) + "Grow") + " ", nameColor),
                        text(formatNumber(growth[name].number()), growthColor)});
    }
}

void addAttributes(Column& column, const PanelAttributes& attributes, std::span<const std::string_view> shown,
                   Percents percents) {
    for (const std::string_view name : shown) {
        const ed::Attribute attribute = ed::findAttribute(name);
        // An unknown name gives a null member pointer, which must be caught before it is applied.
        if (!attribute || attributes.full.*attribute == 0) continue;
        const Unit unit = unitOf(name, percents);
        const double own = slitNumber(unit.factor * (attributes.own.*attribute), 0);
        // The bonus is what full has beyond own: a share with own 0.25 and full 0.75 reads "25
        // +50%" when signed.
        const double bonus = slitNumber(unit.factor * (attributes.full.*attribute - attributes.own.*attribute), 0);
        std::vector<RichElement> line{text(LocalizedString("heroDetail." + std::string(name)) + " ", nameColor),
                                      text(formatNumber(own), Color())};
        if (bonus > 0) line.push_back(text(" +" + formatNumber(bonus), bonusColor));
        if (!unit.text.empty()) line.push_back(text(unit.text, nameColor));
        column.putLine(line);
    }
}
