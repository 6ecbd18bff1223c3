#pragma once
// A fighter: a hero, an enemy, a boss, a summoned unit or an illusion.
//
// Damage, death, buffs and rebuilds call each other. Whatever runs in the middle of it may end the unit's
// life, so operations look again whether it is alive after everything that runs other people's code.

#include <optional>

#include "app/battle/Buff.h"
#include "app/battle/DecisionMaker.h"
#include "app/battle/Skill.h"
#include "app/battle/StageType.h"
#include "app/battle/Views.h"

namespace ed {

inline constexpr double mpLimit = 1000;

struct Scale {
    double x = 1, y = 1;
};

class Unit : public Entity {
public:
    // Made by Engine::createUnit.
    Unit(Engine& engine, UnitFightInfo record, int camp, UnitType type);

    void step(double dt) override { update(dt); }

    void reset();
    void idle();
    void hurt();
    void walkTowards(Point point);
    void castSkill(Skill& skill, Unit* target);
    // Enters the field as a summon.
    void summon();
    void removeAllSummonUnit();
    void battleSupply();

    bool isAlive() const { return state != emUnitState_Dead && state != emUnitState_Dying; }
    bool isSummonedUnit() const { return type == emUnitType_SummonedUnit; }
    bool isBoss() const { return info.boss != 0; }
    bool isMovable() const { return !buff_effects.has(ControlEffect::immoblilize); }
    double getUnitScale() const { return isBoss() ? 1.2 : 1; }
    // Bosses of the prophecy pool leech no life.
    bool enableVmp() const;

    double getHp() const { return hp_; }
    double getMp() const { return mp_; }
    double hpShare() const { return attribs.totalhp > 0 ? hp_ / attribs.totalhp : 0; }
    void setHp(double value);
    void setMp(double value);
    // What fights earn it. The dead earn nothing.
    void gainMp(double amount);
    void takeHeal(double amount, Field field = Field::hp);
    // takeDamage in two parts, for those who resist in their own way. Nothing resists what does no harm.
    std::optional<Resistance> resistanceTo(const Damage& hit) const;
    double suffer(const Damage& hit, const Resistance& resistance);
    // As far as the shields, without the loss.
    Blow ward(const Damage& hit, const Resistance& resistance);
    // Held within the stage.
    void setPosition(Point point);
    void knockup(double time, Point distance);
    // Nobody gets there, since it is too near to the edge of the stage.
    bool isHeldByEdge(double way) const;
    // Where the next step leads, as a velocity; `velocity` is that of the last one.
    Point course() const;

    // A new buff of this row, or of the row with this id; nothing without a row or on a dead unit.
    std::shared_ptr<Buff> giveBuff(BuffInfo row, Unit* caster);
    std::shared_ptr<Buff> giveBuff(int id, Unit& caster);
    void removeBuff(const std::shared_ptr<Buff>& buff) {
        if (buff) removeBuff(*buff);
    }
    void removeBuff(Buff& buff);
    void removeAllBuffs();

    // Skeletons worn over one's own: returns the id with which it is taken off again.
    int pushPuppet(std::string_view name);
    void removePuppet(int id);

    // After priorities have changed.
    void sortSkills();
    // By its key, such as "AM_ult"; nothing when the unit has not unlocked it.
    Skill* skill(std::string_view skillName);

    // A word over the unit, such as "immune", in the colour of its side.
    void popupWord(std::string_view word) const;
    void missAttack() const { popupWord("dodge"); }
    void addEffect(std::string_view name, int layer, Point offset) const;

    // What a script remembers about its unit; lives as long as the unit.
    template <class T, class... Arguments>
    T& remember(Arguments&&... arguments) {
        auto memory = std::make_shared<T>(std::forward<Arguments>(arguments)...);
        memories_.push_back(memory);
        return *memory;
    }

    // Operations that scripts may replace; each has its base behaviour in the method named after it.

    void updateBase(double dt);
    void rebuildBase();
    Scale getRuntimeScaleBase();
    bool isHeroBase() { return !is_summoned; }
    bool isSimulacrumBase() { return type == emUnitType_Simulacrum; }
    void setActionBase(std::string_view name, bool loop);
    void onActionFinishedBase();
    void nextBattleBase() {}
    double takeDamageBase(const Damage& hit);
    double restoreDmgBase(double damage) { return damage; }
    void dieBase(Unit* killer);
    void killUnitBase(Unit&) {}
    std::shared_ptr<Buff> addBuffBase(std::shared_ptr<Buff> buff);
    void castManualSkillBase();

    Op<&Unit::updateBase> update{this};
    // Works out attributes and control effects from the record, auras and buffs.
    Op<&Unit::rebuildBase> rebuild{this};
    Op<&Unit::getRuntimeScaleBase> getRuntimeScale{this};
    // Heroes earn MP for a kill.
    Op<&Unit::isHeroBase> isHero{this};
    Op<&Unit::isSimulacrumBase> isSimulacrum{this};
    Op<&Unit::setActionBase> setAction{this};
    Op<&Unit::onActionFinishedBase> onActionFinished{this};
    // Before the next wave, for survivors.
    Op<&Unit::nextBattleBase> nextBattle{this};
    // Gives the HP or MP lost.
    Op<&Unit::takeDamageBase> takeDamage{this};
    // Sees the damage that passed the shields, and may change it.
    Op<&Unit::restoreDmgBase> restoreDmg{this};
    Op<&Unit::dieBase> die{this};
    // This unit has killed another.
    Op<&Unit::killUnitBase> killUnit{this};
    // Gives the buff, or nothing when the unit is dead.
    Op<&Unit::addBuffBase> addBuff{this};
    // With the whole field frozen until the first strike.
    Op<&Unit::castManualSkillBase> castManualSkill{this};

    UnitFightInfo info;
    UnitType type;
    int foecamp;  // the side it attacks: its own while enchanted
    UnitState state = emUnitStateBase;
    Attributes attribs;
    ed::ControlEffects buff_effects;
    List<std::shared_ptr<Buff>> buff_list;

    std::vector<std::unique_ptr<Skill>> skill_list;  // highest priority first
    std::vector<SkillRow> aura_skill_list;
    Skill* manual_skill = nullptr;
    Skill* basic_skill = nullptr;
    Skill* current_skill = nullptr;
    bool manually_casting = false;  // in the frozen wind-up of its ultimate
    bool can_cast_manual = false;
    double global_cd = 0;
    DecisionMaker ai{*this};

    Point walk_v;
    double walk_speed = 140, walk_speed_multiplier = 1;
    double attack_range;
    double knockup_time = -1;
    Point knockup_v;
    bool push = false;  // by allies who stand in the same place

    std::string_view action_name;
    bool action_loop = false;
    double action_duration = 0, action_elapsed = 0;
    double speeder = 1;         // of movements
    double attack_speeder = 1;  // of cooldowns
    std::vector<std::string_view> puppet_stack;

    bool is_summoned = false;
    Unit* summoner = nullptr;
    std::vector<Unit*> summon_list;
    std::string_view dieEffect;
    bool hasCorpse = false;

    double dmg_statistics = 0;
    double custom_data = 0;
    bool hp_low = false;

    UnitView* actor = nullptr;
    CardView* heroPanel = nullptr;

private:
    void stepAction(double dt_action);
    void stepMovement(double dt, double dt_action);
    void stepPush(double dt);
    void stepBuffs(double dt);
    void regenerate(double dt);
    void applyAuras();
    void obeyControlEffects();
    void usePuppet();
    void sufferLoss(double lost);
    void showLoss(double lost, Field field, bool isCritical) const;

    double hp_ = 0, mp_ = 0;
    const SkeletonTimings* timings_ = nullptr;
    unsigned rebuilds_ = 0;
    std::vector<std::shared_ptr<void>> memories_;
};

}  // namespace ed
