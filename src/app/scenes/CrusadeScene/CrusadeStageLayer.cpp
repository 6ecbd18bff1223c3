/*
 * Shows who defends a stage of the crusade and gives FightStart what it asks for: the limits for
 * choosing heroes, the line-up to remember, the request to the server and the fight itself. What
 * heroes carry over from earlier fights comes from crusadeData and is used twice, by conditionOf
 * for the selection and by makeCrusadeFight for the battle. The line-up is kept in crusadeFormat,
 * from which the next selection is filled.
 */
#include "app/scenes/CrusadeScene/CrusadeStageLayer.h"

#include <algorithm>

#include "app/battle/StageType.h"
#include "app/data/CrusadeData.h"
#include "app/data/GuildData.h"
#include "app/scenes/StageScene/HeroSprite.h"
#include "app/ui/Players.h"
#include "app/util/Localizable.h"

namespace {

// Who has not fought yet is in full health.
double shareOfHp(const Value& hero, std::optional<double> hp) {
    const double most = hp ? getMaxHeroHp(hero) : 0;
    // With 30 left of 120 the share is 0.25. Without a carried value it is 1, and if the maximum
    // is 0, anything above 0 counts as full, which also avoids a division by zero.
    return most > 0 ? std::clamp(*hp / most, 0.0, 1.0) : !hp || *hp > 0;
}

std::optional<double> carriedHp(const Value& fighter) {
    // A missing value must stay apart from 0: the first means unhurt, the second fallen.
    return fighter["hp"] ? std::optional(fighter["hp"].number()) : std::nullopt;
}

HeroSelectLimits::Condition conditionOf(const Value& hero, bool isHired) {
    const std::string id = hero["heroId"].text();
    // A hired hero brings hp and mp in his own record, while those of the player's heroes are
    // looked up by id.
    const double mp = isHired ? hero["mp"].number() : crusadeData->getSelfHeroMp(id);
    return {.hp = shareOfHp(hero, isHired ? carriedHp(hero) : crusadeData->getSelfHeroHp(id)),
            .mp = std::min(mp / getMaxHeroMp(), 1.0)};
}

// Those of the last fight who can still stand.
HeroIds lastLineUp() {
    HeroIds heroes = crusadeFormat->heroes;
    // No carried value counts as alive, so a hero drops out only with a known hp of 0 or less.
    std::erase_if(heroes, [](const std::string& id) { return crusadeData->getSelfHeroHp(id).value_or(1) <= 0; });
    return heroes;
}

bool wasLastHired(const Value& hired) {
    // Two things must hold: he is the same hero as in the saved line-up, and he has not fallen
    // since.
    return hired && hired["heroId"].sameId(crusadeFormat->hireHeroId) && carriedHp(hired).value_or(1) > 0;
}

}  // namespace

CrusadeStageLayer::CrusadeStageLayer(int stage, bool canFight) : FightStart("CrusadeStagrLayer"), stage_(stage) {
    const Value record = crusadeData->getStage(stage);
    showPlayer(*this, record, {.level = "heroLevel", .name = "heroName"});
    showGuildName(*this, record["leagueName"].text());
    setText("curStage", formatText("(%d/15)", stage));
    setShown("battleItem", canFight);
    setShown("beaten", !canFight);
    onTap(
        "battleItem", [this] { startItemHandler(); }, 0.3);
    showDefenders();
}

void CrusadeStageLayer::showDefenders() {
    int place = 0;
    // Counts places from 1, so the first defender goes to icon1.
    for (const Value& hero : crusadeData->getDefensiveByIndex(stage_).rows())
        put("icon" + std::to_string(++place),
            std::make_shared<HeroSprite>(
                hero, false,
                HeroSelectLimits{.condition = [](const Value& fighter, bool) -> HeroSelectLimits::Condition {
                    return {.hp = shareOfHp(fighter, carriedHp(fighter))};
                }}));
}

// --- the fight

std::string CrusadeStageLayer::getFormatZoneId() const { return std::string(CrusadeData::getStageFormatKey()); }

HeroSelectLimits CrusadeStageLayer::getHeroSelectLimits() const {
    const int lowest = getCrusadeLimitHeroLevel();
    const Value hired = crusadeData->getEmployedHeroInfo();
    return {.stageType = STAGE_TYPE_FLAMING,
            .isHireAllowed = guildData->canHire(),
            .tipDesp = LocalizedString("crusade.levelLimitTip", lowest),
            .hireDesp = LocalizedString("crusade.hireOneTip"),
            .lineUp = lastLineUp(),
            .condition = conditionOf,
            .lowestLevel = lowest,
            .hired = hired,
            .isHiredReady = wasLastHired(hired)};
}

void CrusadeStageLayer::saveLineUp(const StageLineUp& lineUp) const {
    // Read back by lastLineUp and wasLastHired when the next selection opens.
    crusadeFormat->heroes = lineUp.heroes;
    crusadeFormat->hireHeroId = lineUp.hired["heroId"].text();
}

std::string CrusadeStageLayer::getBattleground() const { return std::string(CrusadeData::getBattleBg()); }

HttpAction CrusadeStageLayer::getBattleAction() const { return request::TOWER_FIGHT_BEGIN; }

Value CrusadeStageLayer::getBattleParameters(const HeroIds& heroes, const Value& mercenary) const {
    // The stage comes first, then the list of hero ids; a third entry follows only if there is a
    // mercenary.
    Value parameters = Value::list({stage_, Value::list(std::vector<Value>(heroes.begin(), heroes.end()))});
    if (!mercenary.empty()) parameters.append(mercenary);
    return parameters;
}

ed::Fight CrusadeStageLayer::makeFight(const StageLineUp& lineUp, const Value&) const {
    return makeCrusadeFight(stage_, lineUp);
}

ed::Fight makeCrusadeFight(int stage, const StageLineUp& lineUp) {
    ed::Fight fight = makeFightAgainst(crusadeData->getFightInfo(stage), lineUp, {.crusade = stage});
    std::vector<ed::ExtraData> starts;
    for (const std::string& id : lineUp.heroes)
        starts.push_back(crusadeData->getStart(heroData->getHeroByHeroId(id), false, stage));
    if (lineUp.hired) starts.push_back(crusadeData->getStart(lineUp.hired, true, stage));
    // Comes after makeFightAgainst, so that the first entry holds the carried state: the player's
    // heroes in the order of the line-up, then the hired one.
    fight.battle_info[0] = {starts};
    const std::pair<const char*, Value> extra[] = {
        {"waves", 1},
        {"stageId", stage},
        {"stageType", STAGE_TYPE_FLAMING},
        {"crusadeInfo", true},
        {"battleBg", Value::list({CrusadeData::getBattleBg()})},
        {"param", lineUp.hired ? Value::table({{"hireInfo", lineUp.hired}}) : Value::table()}};
    for (const auto& [key, value] : extra) fight.extra_info.set(key, value);
    return fight;
}
