/*
 * Turns a skill's configuration into text: one function works out the numbers for a level and puts
 * them into the sentence, the other adds a line of attribute signs to a column.
 */
#include "app/scenes/HeroScene/SkillTexts.h"

#include "app/data/BattleData.h"
#include "app/util/Common.h"
#include "app/util/Localizable.h"

namespace {

constexpr std::size_t mostNumbers = 4;

}  // namespace

std::string skillLevelText(const Value& skill, int level) {
    const Value description = skill["desp"];
    // At level 3, a pair of 20 and 5 gives 20 + 5 * 3 = 35.
    std::vector<Value> numbers;
    // Pairs: the value at level 0, and what each level adds.
    for (const Value& number : description["lvnum"].rows())
        numbers.push_back(number.at(0).number() + number.at(1).number() * level);
    // More than four numbers also give an empty text.
    if (numbers.empty() || numbers.size() > mostNumbers) return {};
    return withLineBreaks(formatText(description["lv"].text(), std::span<const Value>(numbers)));
}

void addSkillAttributes(Column& column, std::string_view skillId) {
    std::vector<RichElement> parts;
    getSkillAttrBySid(skillId).eachEntry([&](std::string_view name, const Value&) {
        parts.push_back({RichElement::Pic, "skillAttrs/" + std::string(name)});
    });
    // Leaves before the heading is added, so that it never stands alone.
    if (parts.empty()) return;
    parts.insert(parts.begin(), {RichElement::Text, LocalizedString("public.attribute") + ": ", Color(), 18});
    column.skip(6);
    column.putLine(parts);
}
