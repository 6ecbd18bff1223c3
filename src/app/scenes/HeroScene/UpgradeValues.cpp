/*
 * Fills the labels that compare a hero before and after a step. Callers pass the record as it is
 * after the step, and the old side is worked out from it by taking one rank or one star away.
 */
#include "app/scenes/HeroScene/UpgradeValues.h"

#include <cmath>

#include "app/data/BattleData.h"
#include "app/data/HeroData.h"
#include "app/ui/Icons.h"
#include "scene/Label.h"

Value beforeRankUp(const Value& hero) {
    // Works on a copy, because the caller still needs the new rank in its own record.
    Value before = hero.copy();
    before.set("rankLevel", rankOf(hero) - 1);
    return before;
}

void showRankUpValues(Panel& panel, const Value& hero) {
    const auto show = [&](const char* healthLabel, const char* powerLabel, const Value& record) {
        // Health and power are computed afresh from whichever record is passed, so both sides go
        // through the same formulas.
        const double health = getPanelAttributes(getHeroFightInfo(record)).own.totalhp;
        panel.setText(healthLabel, std::floor(health));
        panel.setText(powerLabel, getHeroFP(record));
    };
    show("lastLife", "lastFightingNum", beforeRankUp(hero));
    show("nextLife", "nextFightingNum", hero);
}

void showNewSkill(Panel& panel, const Value& skill, int rank) {
    // Ranks 7 and up get purple, 4 to 6 blue, lower ones green.
    const char* frame = rank >= 7 ? "purple" : rank >= 4 ? "blue" : "green";
    panel.put("skillIcon", createSkillIcon(skill, frame));
    panel.setText("newSkillName", skill["name"].text());
    panel.setText("skillDescription", skill["desp"]["skill"].text());
}

void showStarUpValues(Panel& panel, const Value& hero) {
    const auto show = [&](int star, const char* strength, const char* intelligence, const char* agility) {
        const Value growth = getGrowByHeroId(hero["heroId"].text(), star);
        panel.setText(strength, growth["str"].number());
        panel.setText(intelligence, growth["int"].number());
        panel.setText(agility, growth["agi"].number());
    };
    // For a hero now at star 3, the left side shows the growth of star 2.
    const int star = starOf(hero);
    show(star - 1, "lastLength", "lastMental", "lastAgility");
    show(star, "nextLength", "nextMental", "nextAgility");
}
