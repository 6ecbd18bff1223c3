/*
 * Gathers what each unit did wave by wave and, when the fight closes, decides who hears of it.
 * Fights the server has already decided go straight to a result screen; the others send a report
 * that depends on their mode, and battleResult opens the screen once the reply arrives. beginWave
 * has to come before record, which writes into the newest wave. The guild-raid report also leaves
 * its total damage and earlier progress in members that battleResult reads later.
 */
#include "app/battle/BattleEnd.h"

#include <algorithm>

#include "app/battle/Engine.h"
#include "core/Log.h"

namespace ed {

namespace {

// Keeps a list in its place among the parameters even when the fight was started without one.
Value listOrEmpty(const Value& value) { return value.present() ? value : Value::list(); }

Value standing(const Unit& unit) {
    // Free of what the stage made of the hero, so that it holds for the next stage too.
    return Value::table(
        {{"hp", unit.getHp() / unit.info.fix.healthFactor()}, {"mp", unit.getMp()}, {"times", unit.custom_data}});
}

}  // namespace

void BattleEnd::reset() {
    waves_.clear();
    team_progress_ = 0;
    totalDamage_ = 0;
}

void BattleEnd::beginWave() {
    // The key "final" makes reportTeam count the wave's damage twice and report a single boss
    // instead of a table of enemies.
    const bool isFinal = engine_.isTeamBossStage && engine_.wave_id == 3;
    waves_.push_back({isFinal ? "final" : std::to_string(engine_.wave_id)});
}

void BattleEnd::record(const Unit& unit, int place) {
    // The entry has to reach the table inside the wave, so this works only while copies of a Value
    // share their contents. waves_ must not be empty here.
    Value side = unit.camp == emCampPlayer ? waves_.back().own : waves_.back().other;
    // A unit without a key of its own goes by its place; reportTeam looks for the boss of the
    // final wave under "1".
    side.set(unit.info.key.empty() ? std::to_string(place) : unit.info.key,
             Value::table({{"cid", unit.info.uid},
                           {"rank", unit.info.rank},
                           {"star", unit.info.star},
                           {"level", unit.info.level},
                           {"hpLeft", unit.getHp()},
                           {"damage", unit.dmg_statistics}}));
}

// Reads the damage as it stands at the time of the call, not from the recorded waves. A side
// without units gets no entry at all.
Value BattleEnd::damageTable() const {
    Value table = Value::table();
    for (const Unit* unit : engine_.unit_list) {
        const char* side = unit->camp == emCampPlayer ? "0" : "1";
        Value units = table[side];
        // The list is put into the table first and filled through `units` afterwards, which again
        // needs the two to share their contents.
        if (units.isAbsent()) table.set(side, units = Value::list());
        units.append(Value::table({{"cid", unit->info.uid},
                                   {"rank", unit->info.rank},
                                   {"star", unit->info.star},
                                   {"level", unit->info.level},
                                   {"damage", unit->dmg_statistics}}));
    }
    return table;
}

// The order of the checks decides: a debug fight leaves before anything else is looked at, and a
// replay that the player exits skips the result screen it would otherwise open.
void BattleEnd::close(Result result, bool exitFlag) {
    BattleHost& host = *engine_.host;
    if (engine_.extra_info["debug"].present()) return host.leaveBattleScene(0.5);
    // The story ends its fights itself.
    if (engine_.teach) return;
    if (engine_.replay_mode && exitFlag) return host.leaveBattleScene(0);
    if (engine_.replay_mode || engine_.peak_mode || engine_.arena_mode) return openServerDecided();
    report(result);
}

void BattleEnd::report(Result result) {
    BattleHost& host = *engine_.host;
    // A fight that was quit is not reported.
    if (result == Result::Quit) return host.leaveBattleScene(0);
    if (result == Result::Won && engine_.scene) {
        engine_.scene->playEffect("sound_menu/battle_cheer.mp3");
        if (!engine_.crusade_mode) engine_.scene->autoCollectLoots(2.8);
    }
    // A timeout gets neither the cheer nor the waiting enemies, but it goes on to the report below
    // like a defeat.
    if (result == Result::Lost)
        for (const Unit& enemy : engine_.foreachAliveUnit(emCampEnemy))
            if (enemy.actor) enemy.actor->waitAfterBattle();

    const Value& extra = engine_.extra_info;
    // When several mode flags are set, crusade comes before team and team before pool; an ordinary
    // stage is what remains.
    if (engine_.crusade_mode) return reportCrusade(result);
    if (engine_.team_mode) return reportTeam();
    if (!engine_.pool_mode) return reportStage();
    if (engine_.scene) engine_.scene->updatePoolBossHp();
    Value heroes = Value::list();
    extra["heros"].eachEntry([&](std::string_view id, const Value&) { heroes.append(id); });
    // Here 1 stands for a victory and 0 for everything else, the reverse of the crusade report,
    // which sends the number of the Result.
    host.report("PROPHECY_BATTLE",
                Value::list({extra["seqIndex"], extra["idx"], result == Result::Won ? 1 : 0, heroes}));
}

// A hired hero costs a star, but never the last one.
int BattleEnd::reportedStars() const {
    const bool isHired = engine_.extra_info["param"]["hireInfo"].present();
    // With a hired hero 3 stars become 2 and 2 become 1, while 1, 0 and -1 stay as they are.
    return isHired && engine_.result_stars > 1 ? engine_.result_stars - 1 : engine_.result_stars;
}

void BattleEnd::reportStage() {
    const Value& extra = engine_.extra_info;
    const std::string_view request = engine_.stageType == STAGE_TYPE_NORMAL     ? "STAGE_NORMAL_BATTLE_END"
                                     : engine_.stageType == STAGE_TYPE_ELITE    ? "STAGE_ELITE_BATTLE_END"
                                     : engine_.stageType == STAGE_TYPE_TRAIL    ? "PRACTISE_FIGHT_RESULT"
                                     : engine_.stageType == STAGE_TYPE_TIMECAVE ? "TIME_CAVE_RESULT"
                                                                                : "";
    // Without a request name nothing is sent, and the trace is the only sign of it.
    if (request.empty()) return trace("No report for a fight of the type", engine_.stageType);
    const Value hired = extra["param"]["hireInfo"];
    // An empty table, not an absent value, stands for no hired hero, so the report keeps its four
    // parameters.
    const Value hire =
        hired.present() ? Value::table({{"playerId", hired["id"]}, {"heroId", hired["heroId"]}}) : Value::table();
    engine_.host->report(request, Value::list({extra["herolist"], extra["stageId"], reportedStars(), hire}));
}

void BattleEnd::reportCrusade(Result result) {
    const Value& extra = engine_.extra_info;
    const Value hired = extra["param"]["hireInfo"];
    // The player may field the same hero twice, an own one and a hired one.
    const Unit* mercenary = nullptr;
    for (const Unit* unit : engine_.unit_list) {
        if (!hired || unit->camp != emCampPlayer || !hired["heroId"].sameId(unit->info.uid)) continue;
        // The first unit with the hired hero's id is taken for now, and a later one replaces it
        // only if it is marked as hired and the first is not. So the player's own hero is not
        // mistaken for the mercenary, whichever of them comes first.
        if (!mercenary || (unit->info.hire && !mercenary->info.hire)) mercenary = unit;
    }
    Value own = Value::table(), enemies = Value::table(), hire = Value::table();
    for (const Unit* unit : engine_.unit_list) {
        // A summoned copy is not the hero himself.
        if (unit == mercenary || unit->is_summoned) continue;
        (unit->camp == emCampPlayer ? own : enemies).set(unit->info.uid, standing(*unit));
    }
    if (mercenary) {
        hire = standing(*mercenary);
        hire.set("playerId", hired["id"]);
        hire.set("heroId", hired["heroId"]);
    }
    // Sends 0 for Won, 1 for Lost and 3 for TimeOut; changing the values of Result changes what
    // the server receives.
    engine_.host->report("TOWER_FIGHT_RESULT",
                         Value::list({extra["stageId"], static_cast<int>(result), own, enemies, hire}));
}

void BattleEnd::reportTeam() {
    const Value& extra = engine_.extra_info;
    // Read before the report goes out, so that the result screen can show the progress from before
    // this fight.
    team_progress_ = engine_.host->getTeamCurChapterProgress(extra["stageId"]);
    const auto state = [](const Value& unit) {
        const double hp = unit["hpLeft"].number();
        return Value::table({{"hp", hp}, {"die", hp <= 0 ? "1" : "0"}, {"heroId", unit["cid"]}});
    };
    Value results = Value::table();
    // Starts from 0 so that a total from an earlier report is not counted again.
    totalDamage_ = 0;
    for (const Wave& wave : waves_) {
        const bool isFinal = wave.key == "final";
        // Entries of 100 and 150 in ordinary waves and 200 in the final one make 100 + 150 + 400 =
        // 650.
        wave.own.eachEntry(
            [&](std::string_view, const Value& unit) { totalDamage_ += unit["damage"].number() * (isFinal ? 2 : 1); });
        Value enemies = Value::table();
        if (!isFinal) {
            wave.other.eachEntry([&](std::string_view key, const Value& unit) { enemies.set(key, state(unit)); });
        } else if (wave.other.has("1")) {
            // The final wave holds the boss's state directly, where the other waves hold a table
            // of states by key. Without a boss an empty table is sent.
            enemies = state(wave.other["1"]);
        } else {
            trace("The final wave holds no boss under the key 1");
        }
        results.set(wave.key, enemies);
    }
    engine_.host->report("LEAGUE_STAGE_BATTLE", Value::list({listOrEmpty(extra["herolist"]), extra["stageId"],
                                                             listOrEmpty(extra["employlist"]), results, totalDamage_}));
}

// The part that reported fights and server-decided ones have in common; the callers fill in the
// rest.
BattleResult BattleEnd::fightResult(double delay) const {
    BattleResult result;
    result.delay = delay;
    result.stageType = engine_.stageType;
    result.stars = engine_.result_stars;
    result.damageData = damageTable();
    return result;
}

// Arena and peak fights were decided by the server before they were shown, so there is nothing to report.
void BattleEnd::openServerDecided() {
    const Value& extra = engine_.extra_info;
    // Opens after 1 second for replays and peak fights, and after 2 for an arena fight seen live.
    BattleResult result = fightResult(engine_.replay_mode || engine_.peak_mode ? 1 : 2);
    if (engine_.replay_mode)
        result.screen = engine_.peak_mode ? BattleResult::Screen::PeakPlayback : BattleResult::Screen::ArenaPlayback;
    result.verdict = extra["result"].whole();
    result.leftPlayer = extra["leftPlayer"];
    result.rightPlayer = extra["rightPlayer"];
    result.lineUp = extra["formats"];
    result.winTimes = extra["winTimes"].whole();
    // Only a verdict of exactly -1 asks for a reason, which is worked out from the units as they
    // stand now.
    if (engine_.peak_mode && result.verdict == -1) result.failedReason = failedReason();
    result.playersData = extra["playersData"];
    result.playback_wave = extra["playback_wave"];
    engine_.host->openResult(result);
}

std::string_view BattleEnd::failedReason() const {
    const auto alive = [&](int camp) {
        return std::ranges::count_if(engine_.unit_list,
                                     [&](const Unit* unit) { return unit->camp == camp && unit->isAlive(); });
    };
    // A tie in survivors counts as lost on damage: 3 enemies against 2 give the first key, 2
    // against 2 the second. Both are literals, so the view in the result stays valid.
    return alive(emCampEnemy) > alive(emCampPlayer) ? "peak.failedReason_alive" : "peak.failedReason_damage";
}

void BattleEnd::battleResult(const Value& reply) {
    trace("battleResult", reply["code"]);
    // Any other code opens no result screen.
    if (reply["code"].number() != 200 || !engine_.host) return;
    const Value& extra = engine_.extra_info;
    BattleResult result = fightResult(3);
    result.reply = reply["info"];
    result.stageId = extra["stageId"];
    // Guild raids keep the record of the hired hero in a different place from the other modes.
    result.hired = engine_.team_mode ? extra["employInfo"] : extra["param"]["hireInfo"];
    result.totalDamage = totalDamage_;
    result.preProgress = team_progress_;
    engine_.host->openResult(result);
}

}  // namespace ed
