/*
 * Puts two line-ups on the stage wave by wave and moves them in fixed steps until one side has
 * fallen or time is up. After enterStage() has cleaned the records and read the mode, nextWave()
 * brings in the units, and update() turns screen time into steps. Each step casts the queued
 * ultimates, moves units and then projectiles, and looks for an end. A won wave waits for
 * nextBattle(); the last wave, a defeat and a timeout lead to exitStage(). Units stay in unit_list
 * when they fall, while alive_units holds only the living.
 */
#include "app/battle/Engine.h"

#include <algorithm>
#include <cmath>

#include "core/Log.h"

namespace ed {

namespace {

constexpr double killBonus = 300;

// Where a wave lines up, the front first, as seen from the left edge. The right side mirrors it.
constexpr Point initial_position[] = {{-80, -30}, {-180, -80}, {-280, -30}, {-380, -80}, {-480, -30}};
constexpr std::size_t unitsInWave = std::size(initial_position);

// The key for lining up a wave: the range of the only skill, or else that of the basic attack.
double reachOf(const UnitFightInfo& record) {
    if (record.skills.size() == 1) return record.skills.front().conf.maxRange;
    const SkillInfo* basic = record.basicSkill();
    return basic ? basic->conf.maxRange : 0;
}

// Forces the numbers of a record into bounds before they enter the fight. A factor of -2 becomes
// 0, 2e6 becomes 1e6, and one that is infinite or not a number becomes 1.
void restrain(UnitFightInfo& record) {
    constexpr double largestFactor = 1e6;
    bool isSane = record.attr.restrain();
    for (Fix::Factor& entry : record.fix.factors) {
        const double held = std::isfinite(entry.factor) ? std::clamp(entry.factor, 0.0, largestFactor) : 1;
        isSane = isSane && held == entry.factor;
        entry.factor = held;
    }
    ExtraData& start = record.extraData;
    for (std::optional<double>* value : {&start.hp, &start.mp}) {
        if (!*value || std::isfinite(**value)) continue;
        isSane = false;
        // Leaves the value unset, as if none had been sent.
        value->reset();
    }
    if (!std::isfinite(start.custom_data)) start.custom_data = 0;
    if (!isSane) trace("A fighter comes with numbers beyond all reason:", record.uid);
}

void dropUnfit(Wave& wave) {
    std::erase_if(wave, [](const UnitFightInfo& record) {
        if (record.basicSkill()) return false;
        trace("A fighter without a basic attack stays out of the fight:", record.uid);
        return true;
    });
    if (wave.size() <= unitsInWave) return;
    trace("A wave has room for", unitsInWave, "fighters, not for", wave.size());
    // This cut comes before the sorting by reach, so the first five as sent stay, whatever their
    // range.
    wave.erase(wave.begin() + unitsInWave, wave.end());
}

// Line-ups come from other players and from the server: what cannot fight is left out, the rest goes on.
void prepare(Fight& fight) {
    for (int side : {0, 1}) {
        auto& waves = fight.fight_info[side];
        const auto& starts = fight.battle_info[side];
        for (std::size_t i = 0; i < waves.size(); ++i) {
            // Start values belong to places in the line-up as sent. They must be handed out before
            // anyone is dropped or sorted, or a fighter would start with the hp of another.
            for (std::size_t place = 0; i < starts.size() && place < std::min(waves[i].size(), starts[i].size());
                 ++place)
                waves[i][place].extraData = starts[i][place];
            dropUnfit(waves[i]);
            for (UnitFightInfo& record : waves[i]) restrain(record);
            // The shortest reach goes to the front. The sort is stable, so equal reach keeps the
            // sent order and the same line-up always stands the same way.
            std::stable_sort(waves[i].begin(), waves[i].end(),
                             [](const auto& a, const auto& b) { return reachOf(a) < reachOf(b); });
        }
        // A wave that lost all its fighters would otherwise be sent in with nobody.
        std::erase_if(waves, [](const Wave& wave) { return wave.empty(); });
    }
    // The records carry the start values now. A replay prepares the cached fight again, and by
    // then the sorted places no longer match these lists.
    fight.battle_info = {};
}

}  // namespace

Point StageRect::clamp(Point point) const {
    // The inner max keeps the upper bound from falling below the lower one, which std::clamp does
    // not allow.
    return {std::clamp(point.x, minX, std::max(minX, maxX)), std::clamp(point.y, minY, maxY)};
}

// ---- Entering a fight ----

void Engine::enterStage(Fight fight, std::shared_ptr<BaseBattleController> controller) {
    reset();
    prepare(fight);
    battle_controller = controller ? std::move(controller) : std::make_shared<BaseBattleController>(*this);
    readMode(fight.extra_info);
    // Kept after prepare() but before the waves are moved out below, so that replay() finds full
    // line-ups.
    cache_ = fight;
    cache_.extra_info = fight.extra_info.copy();
    waves_ = std::move(fight.fight_info);

    nextWave();
    // The units exist only once nextWave() has created them.
    for (Unit& unit : foreachAliveUnit(emCampPlayer)) unit.ai.will_cast_manual_skill = false;
    if (host) host->openBattleScene(arena_mode ? "pvp_bgm" : crusade_mode ? "expedition_bgm" : "battle_bgm");
}

void Engine::replay() {
    // Seeded before entering, because resetting units and giving stage buffs may already draw
    // chances.
    random.srand(cache_.seed);
    // A copy, because enterStage() overwrites the cache and moves the waves out of the fight it is
    // given.
    Fight again = cache_;
    again.extra_info = cache_.extra_info.copy();
    enterStage(std::move(again));
}

void Engine::reset() {
    unit_list.clear();
    projectile_list.clear();
    projectile_list.reserve(64);
    for (auto& units : alive_units) units.clear();
    // Frees the units of the last fight; pointers to them held elsewhere end here.
    units_.clear();
    operation_list_.clear();
    end_.reset();
    time_limit = fight_time;
    stage_rect = {};
    ticks = 0;
    wave_id = 0;
    loot_count = 0;
    gold_count = 0;
    enabled = true;
    stage_ended = false;
    isExited_ = false;
}

void Engine::readMode(const Value& extra) {
    extra_info = extra;
    const Value pvpInfo = extra["pvpInfo"];
    mp_bonus = extra["mp_bonus"].number(1);
    // Holds the number of waves already passed, as nextWave() adds one: a start_wave of 2 makes
    // the first wave number 3.
    wave_id = extra["start_wave"].whole();
    stageType = extra["stageType"].whole();
    isTeamBossStage = extra["hasFinalBoss"].present();
    arena_mode = pvpInfo.present();
    peak_mode = extra["peak"].present();
    pool_mode = extra["pool"].present();
    crusade_mode = extra["crusadeInfo"].present();
    replay_mode = extra["replay_mode"].present();
    teach = extra["teach"].present();
    team_mode = stageType == STAGE_TYPE_UNION;
    player_index = pvpInfo["pvpMode"].text() == "defend" ? 2 : 1;
    auto_combat = arena_mode || peak_mode;
}

void Engine::nextWave() {
    next_tick = 0;
    // The waves of a guild raid share one countdown.
    if (!team_mode) time_limit = fight_time;
    projectile_list.clear();
    operation_list_.clear();
    freeze_level = 0;
    supplied_ = false;
    running = true;

    const std::vector<Unit*> before = std::exchange(unit_list, {});
    for (auto& units : alive_units) units.clear();
    // The player's fallen units come along too. They stay out of alive_units, but countStars()
    // still has to find them in unit_list.
    for (Unit* unit : before)
        if (unit->camp == emCampPlayer) addUnit(*unit);
    battle_controller->onResetHeros();

    // The left side comes first, whoever it belongs to.
    for (int side : {0, 1}) {
        const int camp = side + 1 == player_index ? emCampPlayer : emCampEnemy;
        // Only a side with nobody left gets its next wave; survivors fight on without help.
        if (firstAlive(camp)) continue;
        if (waves_[side].empty()) return trace("No wave is left for side", side + 1);
        for (UnitFightInfo& record : waves_[side].front()) addUnit(createUnit(std::move(record), camp));
        waves_[side].erase(waves_[side].begin());
    }
    placeUnits();
    // By index: a script may have a unit of its own join.
    for (std::size_t i = 0; i < unit_list.size(); ++i) unit_list[i]->reset();
    ++wave_id;
    giveStageBuffs();
}

void Engine::giveStageBuffs() {
    // The clamp keeps the index into alive_units within 0 to 2: a camp of 5 becomes 1 and reads
    // list 2.
    for (const Value& entry : extra_info["buff"].rows())
        for (Unit& unit : foreachAliveUnit(std::clamp(entry["camp"].whole(), -1, 1)))
            unit.giveBuff(getBuffInfo(entry["buff_id"].whole()), nullptr);
}

void Engine::placeUnits() {
    for (int side : {0, 1}) {
        const int camp = side + 1 == player_index ? emCampPlayer : emCampEnemy;
        std::size_t slot = 0;
        // Only the living take slots, so survivors close up towards the front.
        for (Unit* unit : alive_units[camp + 1]) {
            const Point place = initial_position[std::min(slot++, unitsInWave - 1)];
            // Both sides start beyond the edge: the front unit on the left stands at -80, its
            // opposite at 1050 + 80 = 1130.
            unit->position = side == 0 ? place : Point{stage_rect.maxX - place.x, place.y};
        }
    }
}

// ---- Units and what flies between them ----

Unit& Engine::createUnit(UnitFightInfo record, int camp, UnitType type) {
    // Each unit has its own allocation, so references to it hold while units_ grows.
    return *units_.emplace_back(std::make_unique<Unit>(*this, std::move(record), camp, type));
}

void Engine::addUnit(Unit& unit) {
    unit.previous_position = unit.position;
    unit.actor = nullptr;
    unit_list.push_back(&unit);
    // The dead are listed but never targeted: foreachAliveUnit() walks only the lists below.
    if (!unit.isAlive()) return;
    alive_units[unit.camp + 1].push_back(&unit);
    alive_units[emCampBoth + 1].push_back(&unit);
}

void Engine::summonUnit(Unit& unit, Point position, Unit& summoner) {
    unit.is_summoned = true;
    // Set before addUnit(), which copies it into previous_position.
    unit.position = position;
    addUnit(unit);
    unit.summon();
    unit.summoner = &summoner;
    summoner.summon_list.push_back(&unit);
}

void Engine::addProjectile(std::shared_ptr<Projectile> projectile, bool isVisible) {
    if (!projectile) return;
    // The scene must get the pointer before it is moved into the list.
    if (scene && isVisible) scene->addMissile(projectile);
    projectile_list.push_back(std::move(projectile));
}

void Engine::addProjectileEffect(std::shared_ptr<ProjectileEffect> effect) {
    if (scene) scene->addMissile(effect);
    projectile_list.push_back(std::move(effect));
}

void Engine::addChain(std::shared_ptr<Chain> chain) { projectile_list.push_back(std::move(chain)); }

void Engine::onUnitDie(Unit& unit, Unit* killer) {
    // Leaves both lists of the living before the killer and the controller hear of it, so they no
    // longer find the unit there. It stays in unit_list.
    for (int camp : {unit.camp, static_cast<int>(emCampBoth)}) {
        auto& units = alive_units[camp + 1];
        const auto found = std::find(units.begin(), units.end(), &unit);
        if (found != units.end()) units.erase(found);
    }
    if (killer) {
        killer->killUnit(unit);
        rewardKill(unit, *killer);
    }
    if (unit.camp == emCampEnemy && scene) scene->showMonsterLoots(unit);
    battle_controller->onUnitDie(unit, killer);
}

void Engine::rewardKill(const Unit& victim, Unit& killer) {
    const bool isHeroKill = killer.isHero() && !victim.is_summoned;
    // A hero earns for a victim that was not summoned. Otherwise a summoned killer earns for its
    // summoner, even when the victim was summoned too.
    Unit* earner = isHeroKill ? &killer : killer.is_summoned ? killer.summoner : nullptr;
    if (!earner || !earner->isAlive()) return;
    earner->gainMp(killBonus);
    if (scene) scene->popup("kill", earner->camp == emCampPlayer ? "blue" : "red", *earner, false, "text");
}

Unit* Engine::firstAlive(int camp) const {
    const auto& units = alive_units[camp + 1];
    return units.empty() ? nullptr : units.front();
}

bool Engine::isSkillNameShown(const Unit& caster) const {
    if (arena_mode || peak_mode || crusade_mode) return true;
    // Relies on the numeric order of the stage types: whatever lies between these two counts as
    // well.
    return caster.camp == emCampPlayer && stageType >= STAGE_TYPE_NORMAL && stageType <= STAGE_TYPE_TRAIL;
}

// ---- The loop ----

void Engine::update(double dt) {
    if (!running) return;
    next_tick -= dt;
    battle_controller->update(dt);
    // Time beyond one step is dropped. If next_tick is 0 and a call brings 3.5 intervals, it falls
    // to -3.5, one step runs, and the loop below adds four intervals to leave half of one.
    if (next_tick > 0) return;
    tick();
    while (next_tick <= 0) next_tick += tick_interval;
}

double Engine::sinceStep() const { return std::max(0.0, tick_interval - next_tick); }

void Engine::tick() {
    if (!running) return;
    // The countdown does not look at freeze_level, so it runs on while units stand still.
    time_limit -= tick_interval;
    castQueuedSkills();
    stepEntities(tick_interval);
    ++ticks;
    // A controller may have ended the fight in the middle of the step.
    if (running) checkEnd();
}

void Engine::manuallyCastSkill(Unit& unit) {
    if (running) operation_list_.push_back(&unit);
}

void Engine::castQueuedSkills() {
    // What a controller adds when it hears of a cast is due in the next step.
    due_operations_.swap(operation_list_);
    for (Unit* unit : due_operations_) unit->castManualSkill();
    due_operations_.clear();
}

void Engine::stepEntities(double dt) {
    // Both lists may grow while they are walked; newcomers get their step too.
    for (std::size_t i = 0; i < unit_list.size(); ++i)
        if (!unit_list[i]->frozen_model) unit_list[i]->step(dt);
    for (std::size_t i = 0; i < projectile_list.size(); ++i) {
        // A copy of the pointer, because the list may grow and move its elements during the step.
        const std::shared_ptr<Entity> entity = projectile_list[i];
        if (!entity->frozen_model) entity->step(dt);
    }
    // Removed only after the walk, so that the indices above stay valid.
    std::erase_if(projectile_list, [](const std::shared_ptr<Entity>& entity) { return entity->terminated; });
}

void Engine::freeze() {
    // Calls nest: only the first one stops the units and projectiles, and whoever joins later is
    // not stopped.
    if (freeze_level++ > 0) return;
    if (scene) scene->onSceneFreezeBegin();
    for (Unit* unit : unit_list) unit->freeze();
    for (const auto& entity : projectile_list) entity->freeze();
}

void Engine::unfreeze() {
    if (freeze_level == 0) return trace("unfreeze error : 'freeze_level = 0'");
    if (--freeze_level > 0) return;
    for (Unit* unit : unit_list) unit->unfreeze();
    for (const auto& entity : projectile_list) entity->unfreeze();
    if (scene) scene->onSceneFreezeEnd();
}

// ---- The end of a wave and of the fight ----

void Engine::checkEnd() {
    const bool isTimeOut = time_limit <= 0;
    // Time is looked at first, so a last foe who falls in the very step in which time runs out
    // does not bring a win.
    if (!isTimeOut && firstAlive(emCampEnemy) && firstAlive(emCampPlayer)) return;
    if (isTimeOut) {
        result_stars = 0;
        if (crusade_mode)
            for (std::size_t i = 0; i < unit_list.size(); ++i) unit_list[i]->die(nullptr);
        endWave();
        return exitStage(Result::TimeOut);
    }
    if (freeze_level > 0) {
        // Drops all nested levels at once: from 3 to 1 here, then to 0 in unfreeze(), which would
        // otherwise only count down.
        freeze_level = 1;
        unfreeze();
    }
    // Who wins a wave with the last of his own units has nobody to send into the next one. A last wave in which
    // nobody is left goes to the left side, whoever looks on.
    const bool isWon = !firstAlive(emCampEnemy) && (firstAlive(emCampPlayer) || (isLastWave() && player_index == 1));
    if (!isWon) result_stars = -1;
    endWave();
    if (isWon)
        victory();
    else
        exitStage(Result::Lost);
}

bool Engine::isLastWave() const {
    // The current wave is already counted: with 3 waves, wave_id 3 is the last. Running out of
    // enemy waves ends the fight too, even if more were announced.
    return wave_id >= extra_info["waves"].whole() || waves_[player_index == 1 ? 1 : 0].empty();
}

Wave Engine::nextEnemies() const { return isLastWave() ? Wave() : waves_[player_index == 1 ? 1 : 0].front(); }

void Engine::endWave() {
    end_.beginWave();
    std::vector<Unit*> staying;
    for (std::size_t i = 0; i < unit_list.size(); ++i) {
        Unit& unit = *unit_list[i];
        if (unit.is_summoned) {
            // Summons leave the list here, so their damage goes to the summoner before the units
            // are recorded.
            if (unit.summoner) unit.summoner->dmg_statistics += unit.dmg_statistics;
            continue;
        }
        unit.removeAllBuffs();
        staying.push_back(&unit);
        // The number is the place before summons are dropped, so a summon in second place leaves 1
        // and 3.
        end_.record(unit, static_cast<int>(i) + 1);
    }
    unit_list = std::move(staying);
    battle_controller->onBattleEnd();
}

void Engine::victory() {
    // Stops the steps but leaves stage_ended alone, which is the state nextBattle() asks for.
    running = false;
    if (isLastWave()) {
        countStars();
        if (crusade_mode) battleSupply();
        exitStage(Result::Won);
        for (const Unit& unit : foreachAliveUnit(emCampPlayer))
            if (unit.actor) unit.actor->cheer();
        if (scene) scene->playEffect("battle_cheer");
        return;
    }
    // A copy, because each death takes a unit out of the live list.
    const std::vector<Unit*> survivors = alive_units[emCampPlayer + 1];
    for (Unit* unit : survivors)
        if (unit->is_summoned) unit->die(nullptr);
    if (scene) scene->showNextButton();
    battle_controller->onShowNextButton();
    for (const Unit& unit : foreachAliveUnit(emCampPlayer))
        if (unit.actor) unit.actor->waitAfterBattle();
}

// Three, less one for every hero who fell on the way.
void Engine::countStars() {
    const auto fallen = std::ranges::count_if(
        unit_list, [](Unit* unit) { return unit->camp == emCampPlayer && unit->isHero() && !unit->isAlive(); });
    // One fallen hero leaves 2 stars; with four the difference is -1, and the floor makes it 1.
    result_stars = std::max(1, 3 - static_cast<int>(fallen));
}

void Engine::battleSupply() {
    for (Unit& unit : foreachAliveUnit(emCampPlayer)) {
        unit.battleSupply();
        unit.removeAllBuffs();
    }
    // Lets a screen call this early without nextBattle() supplying the survivors a second time.
    supplied_ = true;
}

void Engine::nextBattle() {
    // Goes on only between two waves: neither during a fight nor after its end.
    if (running || stage_ended) return;
    if (!supplied_) battleSupply();
    for (Unit& unit : foreachAliveUnit(emCampPlayer)) unit.nextBattle();
    nextWave();
    battle_controller->onWaveComplete();
}

void Engine::exitStage(Result result, bool exitFlag) {
    // While the result is on its way only the screen is left.
    if (std::exchange(isExited_, true)) {
        if (exitFlag && host) host->leaveBattleScene(0);
        return;
    }
    trace("exitStage", static_cast<int>(result));
    // The flags fall before the host and the controller are told, so both already see a fight that
    // is over.
    running = false;
    enabled = false;
    stage_ended = true;
    if (host) host->onFightEnded();
    battle_controller->exitStage(static_cast<int>(result), exitFlag);
    // Without a host nothing is closed here; the outcome is then read from the engine, as
    // hasLeftWon() does.
    if (host) end_.close(result, exitFlag);
}

}  // namespace ed
