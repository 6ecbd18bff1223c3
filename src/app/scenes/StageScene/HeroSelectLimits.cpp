/*
 * Decides whether a hero may join, and names the first reason against it.
 */
#include "app/scenes/StageScene/HeroSelectLimits.h"

#include "app/data/PlayerData.h"
#include "app/util/Localizable.h"

int getHeroLevel(const Value& hero) {
    const Value level = hero["level"];
    return level ? level.whole() : levelOf(hero);
}

HeroSelectLimits::Condition HeroSelectLimits::conditionOf(const Value& hero, bool isHire) const {
    // Without a condition function the default one counts, so its hp must be above 0 or whyNot
    // would call every hero dead.
    return condition ? condition(hero, isHire) : Condition();
}

std::string HeroSelectLimits::whyNot(const Value& hero, bool isHire) const {
    if (!listed().admit(hero)) return LocalizedString("stage.notAdmitted", getHeroNameById(hero["heroId"].text()));
    if (conditionOf(hero, isHire).hp <= 0) return LocalizedString("hire.deadTip");
    // An equal level is still allowed: at player level 30, a hired hero of 31 is refused.
    if (isHire && hero["level"].whole() > playerData->getLevel()) return LocalizedString("hire.unableLevelTip");
    if (hero["unableHire"]) return LocalizedString("hire.unableEmployedTip");
    if (getHeroLevel(hero) < lowestLevel) return LocalizedString("hire.lowLevelTip", lowestLevel);
    return {};
}
