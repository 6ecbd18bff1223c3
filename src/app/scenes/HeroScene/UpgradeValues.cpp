#include "app/scenes/HeroScene/UpgradeValues.h"

#include <cmath>

#include "app/data/BattleData.h"
#include "app/data/HeroData.h"
#include "app/ui/Icons.h"
#include "app/util/Common.h"
#include "scene/Label.h"

Value beforeRankUp(const Value& hero) {
    Value before = hero.copy();
    before.set("rankLevel", hero["rankLevel"].whole() - 1);
    return before;
}

void showRankUpValues(const Owner& owner, const Value& hero) {
    const auto show = [&](const char* healthLabel, const char* powerLabel, const Value& record) {
        const double health = getPanelAttributes(getHeroFightInfo(record)).own.totalhp;
        owner.get<Label>(healthLabel)->setText(std::floor(health));
        owner.get<Label>(powerLabel)->setText(getHeroFP(record));
    };
    show("lastLife", "lastFightingNum", beforeRankUp(hero));
    show("nextLife", "nextFightingNum", hero);
}

void showNewSkill(const Owner& owner, const Value& skill, int rank) {
    const char* frame = rank >= 7 ? "purple" : rank >= 4 ? "blue" : "green";
    replaceNode(owner.node("skillIcon"), createSkillIcon(skill, frame));
    owner.get<Label>("newSkillName")->setText(skill["name"].text());
    owner.get<Label>("skillDescription")->setText(skill["desp"]["skill"].text());
}

void showStarUpValues(const Owner& owner, const Value& hero) {
    const auto show = [&](int star, const char* strength, const char* intelligence, const char* agility) {
        const Value growth = getGrowByHeroId(hero["heroId"].text(), star);
        owner.get<Label>(strength)->setText(growth["str"].number());
        owner.get<Label>(intelligence)->setText(growth["int"].number());
        owner.get<Label>(agility)->setText(growth["agi"].number());
    };
    const int star = hero["starLevel"].whole();
    show(star - 1, "lastLength", "lastMental", "lastAgility");
    show(star, "nextLength", "nextMental", "nextAgility");
}
