#pragma once
// Runs a fight in fixed steps: two line-ups meet wave by wave until one side has nobody left.
//
// A fight is a function of its line-ups and its seed. Everything happens in one order: the units of the
// left side, then those of the right, then the projectiles; and every chance is drawn from `random`.
// The engine owns its units until the next fight is entered.

#include <array>
#include <memory>

#include "app/battle/BaseBattleController.h"
#include "app/battle/BattleEnd.h"
#include "app/battle/FightTables.h"
#include "app/battle/Projectile.h"
#include "app/battle/Random.h"
#include "app/battle/Unit.h"

namespace ed {

struct StageRect {
    double minX = 0, maxX = 1050, minY = -240, maxY = 240;

    bool contains(Point point) const {
        return point.x >= minX && point.x <= maxX && point.y >= minY && point.y <= maxY;
    }
    Point clamp(Point point) const;
};

// The living of one side, last added first. Walks the live list: whoever dies on the way may make it skip
// or repeat a unit, or stop early, and a recorded fight counts on that.
class AliveUnits {
public:
    struct End {};
    class Iterator {
    public:
        explicit Iterator(const std::vector<Unit*>& units) : units_(units), left_(units.size()) {}
        Unit& operator*() const { return *units_[left_ - 1]; }
        void operator++() { --left_; }
        bool operator!=(End) const { return left_ > 0 && left_ <= units_.size(); }

    private:
        const std::vector<Unit*>& units_;
        std::size_t left_;
    };

    explicit AliveUnits(const std::vector<Unit*>& units) : units_(units) {}
    Iterator begin() const { return Iterator(units_); }
    End end() const { return {}; }
    std::size_t size() const { return units_.size(); }

private:
    const std::vector<Unit*>& units_;
};

class Engine {
public:
    // Scripts look up buffs and summons in the tables.
    explicit Engine(std::shared_ptr<const FightTables> tables) : tables(std::move(tables)) {}
    Engine(const Engine&) = delete;
    Engine& operator=(const Engine&) = delete;

    // ---- For screens, controllers and servers ----

    void enterStage(Fight fight, std::shared_ptr<BaseBattleController> controller = nullptr);
    // The last fight once more, from its line-ups and its seed.
    void replay();
    // Advances by screen time; at most one step a call, so that fights do not depend on the frame rate.
    void update(double dt);
    // Screen time since the last step, for views that move on between two of them.
    double sinceStep() const;
    // Queues the ultimate for the next step.
    void manuallyCastSkill(Unit& unit);
    // Restores the survivors when a wave is won, and calls the next one.
    void battleSupply();
    void nextBattle();
    // Who comes in the next wave; nobody when this is the last one.
    Wave nextEnemies() const;
    void exitStage(Result result, bool exitFlag = false);
    // The server's answer to the report.
    void battleResult(const Value& reply) { end_.battleResult(reply); }

    // The damage of every unit, from "0" (the player's side) and "1" to a list.
    Value damageTable() const { return end_.damageTable(); }

    Unit* findFirstHero() const { return firstAlive(emCampPlayer); }
    Unit* getBossInfo() const { return firstAlive(emCampEnemy); }
    bool isSkillNameShown(const Unit& caster) const;

    // ---- For units, skills and scripts ----

    AliveUnits foreachAliveUnit(int camp) const { return AliveUnits(alive_units[camp + 1]); }
    BuffInfo getBuffInfo(int id) const { return tables->getBuffInfo(id); }
    // The unit belongs to the engine, but takes part only once it is summoned or added.
    Unit& createUnit(UnitFightInfo record, int camp, UnitType type = emUnitType_Hero);
    void addUnit(Unit& unit);
    void summonUnit(Unit& unit, Point position, Unit& summoner);
    void addProjectile(std::shared_ptr<Projectile> projectile, bool isVisible = true);
    void addProjectileEffect(std::shared_ptr<ProjectileEffect> effect);
    void addChain(std::shared_ptr<Chain> chain);
    // While the level is above 0, everything that was there when it rose stands still.
    void freeze();
    void unfreeze();
    void onUnitDie(Unit& unit, Unit* killer);

    std::shared_ptr<const FightTables> tables;
    BattleHost* host = nullptr;
    SceneView* scene = nullptr;
    // Seeded by whoever enters a fight.
    Random random;

    bool enabled = false;  // a fight is on
    bool running = false;  // and it moves
    bool stage_ended = false;
    bool auto_combat = false;  // the player's heroes cast their ultimates by themselves
    StageRect stage_rect;
    int ticks = 0;
    double time_limit = fight_time;
    double next_tick = 0;
    int wave_id = 0;
    int freeze_level = 0;
    double mp_bonus = 1;
    int loot_count = 0;
    double gold_count = 0;
    int result_stars = 0;

    std::vector<Unit*> unit_list;
    std::vector<std::shared_ptr<Entity>> projectile_list;
    std::vector<Unit*> alive_units[3];  // by camp + 1

    Value extra_info;
    int player_index = 1;  // which side of the line-ups is the player's: 1 left, 2 right
    int stageType = 0;
    bool arena_mode = false, peak_mode = false, pool_mode = false, team_mode = false, crusade_mode = false;
    bool replay_mode = false, teach = false, isTeamBossStage = false;

    std::shared_ptr<BaseBattleController> battle_controller;

private:
    void reset();
    void readMode(const Value& extra);
    void nextWave();
    void placeUnits();
    // What the stage gives one side, for every wave anew.
    void giveStageBuffs();
    void tick();
    void rewardKill(const Unit& victim, Unit& killer);
    void castQueuedSkills();
    void stepEntities(double dt);
    void checkEnd();
    void endWave();
    void victory();
    bool isLastWave() const;
    Unit* firstAlive(int camp) const;
    void countStars();

    std::vector<std::unique_ptr<Unit>> units_;
    FightInfo waves_;
    std::vector<Unit*> operation_list_, due_operations_;  // whose ultimates come in the next step, and in this one
    bool supplied_ = false;
    bool isExited_ = false;
    BattleEnd end_{*this};
    Fight cache_;
};

}  // namespace ed
