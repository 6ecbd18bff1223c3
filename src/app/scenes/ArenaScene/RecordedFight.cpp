/*
 * Builds a battle from two recorded sides and a seed, adds what the battle and its result show,
 * and enters it. `isReplay` marks the fight as a replay and leaves out the config reload and the
 * opening sound. If either side comes out empty, a tip is shown and false returned before any
 * battle starts.
 */
#include "app/scenes/ArenaScene/RecordedFight.h"

#include "app/battle/Duel.h"
#include "app/data/ArenaData.h"
#include "app/data/ConfigFile.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/PeakData.h"
#include "app/data/PlayerData.h"
#include "app/scenes/FightScene/FightHost.h"
#include "app/ui/GameCommon.h"
#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"

namespace {

// What the battle and its result show of a side.
Value cardOf(const Value& side) {
    Value card = Value::table({{"heros", Value::list(ed::duelistsOf(side))}});
    for (const char* field : {"id", "name", "level", "headIcon", "headFrame", "addExp"}) card.set(field, side[field]);
    return card;
}

Value detailsOf(const RecordedFight& recorded) {
    Value details = Value::table(
        {{"result", recorded.result}, {"leftPlayer", cardOf(recorded.left)}, {"rightPlayer", cardOf(recorded.right)}});
    if (recorded.isReplay) details.set("replay_mode", true);
    if (recorded.stageType == STAGE_TYPE_ARENA) {
        // Without a given viewer the player himself counts. Whoever is not the left side gets
        // "defend", even if he is neither of the two.
        const Value viewer = recorded.viewer ? recorded.viewer : playerData->getId();
        const char* side = recorded.left["id"].sameId(viewer) ? "attack" : "defend";
        details.set("pvpInfo", Value::table({{"pvpMode", side}}));
        details.set("battleBg", Value::list({arenaData->getBattleBg()}));
    }
    if (recorded.stageType == STAGE_TYPE_PEAK) details.set("battleBg", Value::list({peakData->getBattleBg()}));
    return details;
}

}  // namespace

bool enterRecordedFight(const RecordedFight& recorded) {
    // The reload has to come before `fightTables()` is read for the duel.
    if (!recorded.isReplay) reloadConfig();
    ed::Fight fight = ed::duel(fightTables(), recorded.left, recorded.right, recorded.seed, recorded.stageType);
    if (fight.fight_info[0].empty() || fight.fight_info[1].empty()) {
        co::showTipText(LocalizedString("arena.cannotShowFight"));
        return false;
    }
    // `extra` comes second, so its entries win over details of the same key.
    for (const Value& details : {detailsOf(recorded), recorded.extra})
        details.eachEntry([&](std::string_view key, const Value& detail) { fight.extra_info.set(key, detail); });
    if (!recorded.isReplay) playEffect(AudioFileTable::battle_begin);
    // Seeding comes before the battle starts, so that a replay draws the same numbers, and before
    // `fight` is moved away.
    battleEngine.random.srand(fight.seed);
    enterFight(std::move(fight));
    return true;
}
