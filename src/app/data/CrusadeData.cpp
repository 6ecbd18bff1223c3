/*
 * Holds what the server last told about the crusade and turns it into the line-ups and starting
 * states of its fights. Update replies are merged into one table, data_, and the other methods
 * work from that table and the configuration. For a fight, getFightInfo supplies the defenders
 * still standing and getStart the wounds of one attacker, both under the attribute fix for that
 * stage and side.
 */
#include "app/data/CrusadeData.h"

#include <algorithm>

#include "app/data/BattleData.h"
#include "app/data/HeroData.h"
#include "app/util/NotifyName.h"
#include "app/util/RandomManager.h"
#include "core/Log.h"

Module<CrusadeData> crusadeData{"app/data/CrusadeData"};

CrusadeData::CrusadeData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void CrusadeData::fromDic(const Value& reply) {
    // The payment is taken off first, so that a goldTOR total in the same reply has the last word:
    // 500 less a payment of 120 gives 380, but a told 400 replaces that. Fields the reply lacks
    // keep their value.
    const Value info = reply["info"];
    if (const Value paid = info["pay"]["goldTOR"]) data_.set("goldTOR", getGoldTOR() - paid.number());
    for (const char* field : {"employ", "heroState", "towerRecord", "resetTimes", "curstage", "goldTOR"})
        if (const Value told = info["tower"][field]; !told.isAbsent()) data_.set(field, told);
}

// --- the way

int CrusadeData::getCurrentStage() const { return std::clamp(data_["curstage"].whole(1), 1, stages); }

int CrusadeData::getStagesInView() const { return std::min(static_cast<int>(data_["towerRecord"].size()), stages); }

// --- the player's side

std::optional<double> CrusadeData::getSelfHeroHp(std::string_view heroId) const {
    const Value hp = data_["heroState"][heroId]["hp"];
    return hp ? std::optional(hp.number()) : std::nullopt;
}

Value CrusadeData::getEmployedHeroInfo() const {
    const Value lender = data_["employ"];
    if (!lender["heroInfo"]) return {};
    // A copy, because the lender's id and name and the computed heroFP are written into it and do
    // not belong in data_.
    Value hero = lender["heroInfo"].copy();
    for (const char* field : {"id", "name"}) hero.set(field, lender[field]);
    hero.set("heroFP", getHeroFP(hero));
    return hero;
}

// --- fights

ed::Fix CrusadeData::getFixByStageIndex(Side side, int stage) {
    const char* table = side == Side::Attack ? "expedition_attackAttrFix" : "expedition_defendAttrFix";
    return ed::Fix(config(table)[std::to_string(stage)]["fix"]);
}

StageEnemies CrusadeData::getFightInfo(int stage) const {
    const ed::Fix fix = getFixByStageIndex(Side::Defend, stage);
    std::vector<ed::HeroFightInfo> defenders;
    std::vector<ed::ExtraData> starts;
    for (const Value& hero : getDefensiveByIndex(stage).rows()) {
        ed::ExtraData start = ed::readWounds(hero, fix);
        // The fallen are skipped before either list grows, since defenders and starts must match
        // entry by entry. A hero without a recorded hp stays in.
        if (start.hp && *start.hp <= 0) continue;
        // Rolled anew on each call while no energy is recorded, so two calls for the same stage
        // may differ.
        if (!start.mp) start.mp = getCrusadeHeroInitMp(hero["heroId"].text());
        defenders.push_back(getHeroFightInfo(hero));
        defenders.back().fix = fix;
        starts.push_back(start);
    }
    StageEnemies enemies;
    if (!defenders.empty()) enemies.add(defenders, starts);
    return enemies;
}

ed::ExtraData CrusadeData::getStart(const Value& hero, bool isHired, int stage) const {
    // A hired hero brings his state in his own record; that of an own hero lies in heroState under
    // his heroId.
    const Value state = isHired ? hero : data_["heroState"][hero["heroId"].text()];
    return ed::readWounds(state, getFixByStageIndex(Side::Attack, stage));
}

int getCrusadeLimitHeroLevel() { return config("expedition_else")["playLv"].whole(20); }

int getCrusadeHeroInitMp(std::string_view heroId) {
    const Value range = config("expedition_energy")[heroId];
    if (!range) {
        trace("No starting energy for", heroId);
        return 0;
    }
    return randomBetween(range["iniMin"].whole(), range["iniMax"].whole());
}
