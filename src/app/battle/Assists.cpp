/*
 * Picks out the hero combinations that a line-up completes and turns their table entries into
 * attribute bonuses. Each assist's entries are split in two: some change the panel attributes
 * before fixAttr derives the combat values, the others work on the derived ones. getAssistAttrs
 * goes through both halves to show what one assist is worth, while fixAssistHeroFightInfo applies
 * the first half to a fighter and stores the second in it for later.
 */
#include "app/battle/Assists.h"

#include <algorithm>

#include "app/battle/FightTables.h"

namespace ed {

namespace {

// Before or after the combat attributes are derived; attributes of neither kind take no bonus.
std::vector<AssistAttr> assistAttrs(const FightTables& tables, const Value& attrs, std::string_view when) {
    std::vector<AssistAttr> found;
    for (const Value& entry : attrs.rows()) {
        const std::string name = entry["attr"].text();
        const Attribute attribute = findAttribute(name);
        // Skips names that are no attribute and entries of the other half; an attribute without a
        // matching "set" in assist_priority falls out of both halves.
        if (!attribute || tables["assist_priority"][name]["set"].text() != when) continue;
        found.push_back({attribute, entry["type"].text() == "1", entry["value"].number()});
    }
    return found;
}

std::vector<AssistAttr> getAssistPreCulcAttrs(const FightTables& tables, const AssistInfo& assist) {
    return assistAttrs(tables, assist.attr, "2");
}
std::vector<AssistAttr> getAssistPostCulcAttrs(const FightTables& tables, const AssistInfo& assist) {
    return assistAttrs(tables, assist.attr, "1");
}

}  // namespace

std::vector<AssistInfo> getAssistInfo(const FightTables& tables, std::string_view heroId) {
    std::vector<AssistInfo> found;
    const auto add = [&](const Value& assist) {
        // The reference stays valid because nothing else is added to `found` before the companions
        // are filled in.
        AssistInfo& info = found.emplace_back(AssistInfo{{}, assist["name"].text(), assist["attr"].copy()});
        for (const Value& companion : assist["hero"].rows()) info.heros.push_back(companion.text());
    };
    // Whatever their keys are.
    const Value assists = tables["assist_assist"][heroId]["assist"];
    assists.eachEntry([&](std::string_view, const Value& assist) { add(assist); });
    assists.eachItem(add);
    return found;
}

std::vector<AssistInfo> getEnabledAssists(const FightTables& tables, std::string_view heroId,
                                          const std::vector<std::string>& companions) {
    std::vector<AssistInfo> assists = getAssistInfo(tables, heroId);
    std::erase_if(assists, [&](const AssistInfo& assist) {
        // An assist that lists no heroes passes too, since all_of holds for an empty list.
        return !std::ranges::all_of(assist.heros, [&](const std::string& hero) {
            return std::ranges::find(companions, hero) != companions.end();
        });
    });
    return assists;
}

Attributes getAssistAttrs(const FightTables& tables, const Value& hero, const AssistInfo& assist) {
    Attributes attributes = tables.culcHeroAttr(tables.getHeroFightInfo(hero));
    Attributes gain = culcAssistAttrs(attributes, getAssistPreCulcAttrs(tables, assist));
    // Has to stand between the two halves: strength from the first half must still turn into
    // health and defence, and shares in the second are taken of the derived values.
    fixAttr(tables.getHeroConfById(hero["heroId"].text())["type"].whole(), attributes);
    gain.add(culcAssistAttrs(attributes, getAssistPostCulcAttrs(tables, assist)).toValue());
    return gain;
}

void fixAssistHeroFightInfo(const FightTables& tables, UnitFightInfo& unit, const std::vector<std::string>& lineUp) {
    for (const AssistInfo& assist : getEnabledAssists(tables, unit.uid, lineUp)) {
        // Changes unit.attr in place, so the shares of a later assist are taken of values that
        // earlier ones have already raised.
        culcAssistAttrs(unit.attr, getAssistPreCulcAttrs(tables, assist));
        unit.assistAttrs = getAssistPostCulcAttrs(tables, assist);
    }
}

}  // namespace ed
