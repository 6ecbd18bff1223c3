#pragma once

#include <functional>
#include <optional>
#include <string>

#include "app/data/HeroData.h"
#include "app/data/LineUps.h"
#include "core/Value.h"

// What a kind of fight asks of its line-up.
struct HeroSelectLimits {
    int stageType = 0;
    // Of the heroes that are listed. Sex: 0 male, 1 female, -1 any.
    int level = 0, sex = -1;
    bool isHireAllowed = false;
    // A line above the heroes, and one above the mercenaries.
    std::string tipDesp, hireDesp;
    // What the button says in place of "Fight!".
    std::string confirmText;
    // The picker closes by itself after so many seconds.
    std::optional<int> time;
    // Who stands ready at the beginning; the last line-up of this kind of fight without it.
    std::optional<HeroIds> lineUp;

    // --- for fights that leave their marks
    struct Condition {
        // Shares of the most that the hero can have. Without `mp` no energy is shown.
        double hp = 1;
        std::optional<double> mp;
    };
    std::function<Condition(const Value& hero, bool isHire)> condition;
    // Lower heroes are listed, but may not fight.
    int lowestLevel = 0;
    // Hired before and paid for: no other mercenary may join. Whether he stands ready at the beginning, too.
    Value hired;
    bool isHiredReady = false;

    // Who is listed; of one row, 0 to 2 from the front, or of all.
    HeroData::Limits listed(int row = -1) const { return {.pos = row, .sex = sex, .level = level}; }
    Condition conditionOf(const Value& hero, bool isHire) const;
    // Why the hero cannot fight now; empty when he can.
    std::string whyNot(const Value& hero, bool isHire) const;
};

// From the record of an owned or a hired hero.
int getHeroLevel(const Value& hero);
