#pragma once
// The crusade: fifteen stages, each held by the line-up of another player. Whoever fights on the way keeps his wounds
// and his energy; the server keeps the books, and every reply brings them whole.

#include <optional>
#include <string>
#include <string_view>

#include "app/data/StageNpc.h"
#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

class CrusadeData {
public:
    static constexpr int stages = 15;
    enum class Side { Attack, Defend };
    enum Status { Unbeaten, Beaten, BoxOpened };

    CrusadeData();

    // --- the way. Stages count from 1.
    // {status, box {gold}, defensive {"0"..: hero}, and the looks of the defending player}; absent under fog.
    Value getStage(int stage) const { return data_["towerRecord"][std::to_string(stage)]; }
    Value getDefensiveByIndex(int stage) const { return getStage(stage)["defensive"]; }
    int getCurrentStage() const;
    int getStagesInView() const;
    // Absent until it is known.
    Value getResetTimes() const { return data_["resetTimes"]; }
    double getGoldTOR() const { return data_["goldTOR"].number(); }

    // --- the player's side. Who has not fought yet has no state.
    std::optional<double> getSelfHeroHp(std::string_view heroId) const;
    double getSelfHeroMp(std::string_view heroId) const { return data_["heroState"][heroId]["mp"].number(); }
    bool hasEmployedHero() const { return data_["employ"].isTable(); }
    // His record with his `heroFP`, and `id` and `name` of the lender; absent without one.
    Value getEmployedHeroInfo() const;

    // --- fights
    // Who still stands, and how.
    StageEnemies getFightInfo(int stage) const;
    static ed::Fix getFixByStageIndex(Side side, int stage);
    // How the hero, own or hired, goes into the next fight.
    ed::ExtraData getStart(const Value& hero, bool isHired, int stage) const;

    static constexpr std::string_view getStageFormatKey() { return "FORMAT_FLAMING"; }
    static constexpr std::string_view getBattleBg() { return "battle_bg/bbg_morningone_adventure.jpg"; }

private:
    void fromDic(const Value& reply);

    Value data_ = Value::table();
    Subscription replies_;
};

extern Module<CrusadeData> crusadeData;

// Lower heroes may not join.
int getCrusadeLimitHeroLevel();
// Defenders begin with some energy; how much is up to chance.
int getCrusadeHeroInitMp(std::string_view heroId);
