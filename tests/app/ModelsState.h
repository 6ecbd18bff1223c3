/*
 * Flattens the player's fields, item counts and owned heroes into one table and prints it, so that
 * a test can compare the models before and after some event with a single string comparison.
 */
#pragma once

#include <string>

#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/data/PlayerData.h"
#include "core/Json.h"

// What the player owns, as text: equal texts, equal models. What is owned no more leaves no trace.
inline std::string modelsState() {
    // A stamina time not yet told is written as 0, so it equals one that was told as 0.
    Value state = Value::table({{"id", playerData->getId()},
                                {"name", playerData->getName()},
                                {"icon", playerData->getIcon()},
                                {"gold", playerData->getGold()},
                                {"diamond", playerData->getDiamond()},
                                {"strength", playerData->getStrength()},
                                {"skillPoint", playerData->getSkillPoint()},
                                {"expAll", playerData->getExpAll()},
                                {"vipScore", playerData->getVipScore()},
                                {"gold purchases", playerData->getUsedBuyMoneyTimes()},
                                {"stamina purchases", playerData->getBuyStrengthTimes()},
                                {"skill-point purchases", playerData->getBuySkillTimes()},
                                {"stamina since", playerData->getLastStrengthRecoverTime().value_or(0)}});
    // Relies on the ItemKind values running from 0 to Bag without a gap; a kind added behind Bag
    // would be left out.
    for (int kind = 0; kind <= static_cast<int>(ItemKind::Bag); ++kind) {
        // The map sorts the ids, so the order in which a bucket holds its entries does not matter.
        // Counts of 0 are skipped, which makes an item used up equal to one never owned.
        std::map<std::string, double> counts;
        for (const auto& [id, count] : itemData->bucket(static_cast<ItemKind>(kind)).entries())
            if (count.number() != 0) counts[id] = count.number();
        for (const auto& [id, count] : counts) state.set(id, count);
    }
    for (const Value& hero : heroData->getOwnedHeros()) state.set(hero["heroId"].text(), hero);
    return toPrettyJson(state);
}
