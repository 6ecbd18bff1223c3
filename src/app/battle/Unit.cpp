/*
 * Runs one fighter through the steps of a battle and through what blows, buffs and skills do to
 * it. A step goes in a fixed order: action, movement, cooldowns and skills, decisions, pushing,
 * buffs, regeneration. A blow passes from takeDamage through resistanceTo and suffer, which lets
 * ward reduce it and then ends in death or perhaps a stagger. Finished actions drive the states:
 * they lead to the next phase of a skill, to idling, or from Dying to Dead. Each change of the
 * buff list ends in a rebuild, which starts again from the record.
 */
#include "app/battle/Unit.h"

#include <algorithm>
#include <cmath>

#include "app/battle/Engine.h"
#include "app/battle/Scripts.h"
#include "core/Format.h"
#include "core/Log.h"

namespace ed {

namespace {

// 1 at 0, 1.5 at 50, and 100 / 150 at -50.
double speedOf(double rating) {
    // Floored first, so -0.5 counts as -1. Neither branch can reach zero or below, so time slows
    // but never stops or runs backwards.
    const double whole = std::floor(rating);
    return whole >= 0 ? (whole + 100) / 100 : 100 / (100 - whole);
}

}  // namespace

Unit::Unit(Engine& engine, UnitFightInfo record, int side, UnitType type)
    : Entity(engine), info(std::move(record)), type(type), foecamp(-side) {
    camp = side;
    radius = info.CollideRadius * 2;
    puppet_stack.push_back(info.nickname);
    timings_ = &findSkeleton(info.nickname);
    for (const SkillInfo& entry : info.skills) {
        // An aura never becomes a Skill: only its row is kept, for applyAuras to read.
        if (entry.conf.cast.type == CastType::aura) {
            aura_skill_list.push_back(entry.conf);
            continue;
        }
        // Each skill is allocated on its own, so basic_skill and manual_skill stay valid when the
        // list grows or is sorted.
        Skill& skill = *skill_list.emplace_back(std::make_unique<Skill>(*this, entry));
        if (entry.conf.cast.type == CastType::dft) basic_skill = &skill;
        if (entry.conf.cast.type == CastType::act) manual_skill = &skill;
    }
    attack_range = basic_skill ? basic_skill->conf.maxRange - 5 : 0;
    sortSkills();
    rebuild();
    // Has to follow rebuild(), since setHp cuts the value to attribs.totalhp, which is only worked
    // out there.
    setHp(info.extraData.hp.value_or(attribs.totalhp));
    setMp(info.extraData.mp.value_or(0));
    custom_data = info.extraData.custom_data;
    attachScript(info.Script, *this);
    idle();
}

void Unit::sortSkills() {
    // Stable, so skills of equal priority keep the order they had.
    std::stable_sort(skill_list.begin(), skill_list.end(),
                     [](const auto& a, const auto& b) { return a->conf.pri > b->conf.pri; });
}

void Unit::reset() {
    if (isAlive()) {
        state = emUnitState_Idle;
    } else {
        state = emUnitState_Dead;
        hasCorpse = false;
    }
    buff_effects = {};
    global_cd = 0;
    current_skill = nullptr;
    manually_casting = false;
    action_name = {};
    action_duration = action_elapsed = 0;
    // Unlike removeAllBuffs, this drops the buffs without calling onRemoved.
    buff_list.clear();
    for (const auto& skill : skill_list) skill->reset();
    rebuild();
}

// ---- Attributes ----

void Unit::rebuildBase() {
    // A buff that the unit is immune to takes itself off in the middle of this, and a skill that is cut
    // short may drop one: both rebuild the unit, and then this older run has nothing left to say.
    const unsigned thisRebuild = ++rebuilds_;
    // Starting from the record each time keeps bonuses from piling up over repeated rebuilds.
    attribs = info.attr;
    if (engine.enabled) applyAuras();
    buff_effects = {};
    for (std::size_t i = 0; i < buff_list.size(); ++i) {
        // The copy keeps the buff alive if apply() takes it off the list.
        const std::shared_ptr<Buff> buff = buff_list[i];
        buff->apply();
        // Say this run is number 5 and a nested one was number 6: that one began again from the
        // record and went through the list itself, so going on here would add the remaining buffs
        // a second time.
        if (thisRebuild != rebuilds_) return;
    }
    obeyControlEffects();
    if (thisRebuild != rebuilds_) return;
    foecamp = buff_effects.has(ControlEffect::enchanted) ? camp : -camp;

    // These last steps work on the sums of record, auras and buffs, so they must stay behind both.
    fixAttr(info.heroType, attribs);
    if (!info.assistAttrs.empty()) culcAssistAttrs(attribs, info.assistAttrs);
    info.fix.apply(attribs);
}

void Unit::applyAuras() {
    // Auras are fetched by those who profit, not handed out by the bearer. When a bearer dies its
    // allies therefore have to rebuild, which dieBase sees to.
    for (const Unit& ally : engine.foreachAliveUnit(camp))
        for (const SkillRow& aura : ally.aura_skill_list)
            if (aura.passiveAttr) attribs.add(aura.passiveAttr, aura.add);
}

void Unit::obeyControlEffects() {
    if (!isMovable() && action_name == "Move") idle();
    if (buff_effects.has(ControlEffect::stun)) return hurt();
    if (!current_skill) return;
    const DamageType type = current_skill->conf.dmgType;
    // Holy counts on both sides, so disarm and silence each cut it short; a heal is stopped by
    // silence only.
    const bool isPhysical = type == DamageType::ap || type == DamageType::holy;
    const bool isMagic = type == DamageType::sp || type == DamageType::holy || type == DamageType::heal;
    if ((buff_effects.has(ControlEffect::disarm) && isPhysical) ||
        (buff_effects.has(ControlEffect::silence) && isMagic))
        current_skill->interrupt();
}

// The inner max keeps the bounds in order if totalhp is negative, as std::clamp requires. Reaching
// 0 here kills nobody: suffer() looks at the result and calls die.
void Unit::setHp(double value) { hp_ = std::clamp(value, 0.0, std::max(0.0, attribs.totalhp)); }

void Unit::setMp(double value) { mp_ = std::clamp(value, 0.0, mpLimit); }

void Unit::gainMp(double amount) {
    if (isAlive()) setMp(mp_ + amount);
}

bool Unit::enableVmp() const { return info.boss != BOSS_TYPE_PROPHECY; }

Skill* Unit::skill(std::string_view skillName) {
    for (const auto& skill : skill_list)
        if (skill->conf.skillName == skillName) return skill.get();
    return nullptr;
}

// ---- One step ----

void Unit::updateBase(double dt) {
    attack_speeder = speedOf(attribs.atkspd);
    const bool isSteady = manually_casting || (current_skill && current_skill->noSpeeder);
    speeder = isSteady ? 1 : speedOf(attribs.movespd);
    // Three clocks run in a step. With dt 0.1, movespd 50 and atkspd 100, actions advance by 0.15
    // and cooldowns by 0.2, while buffs and regeneration keep to 0.1.
    const double dt_action = dt * speeder;

    // Comes before the check for life because a dying unit still needs it: the end of its action
    // is what turns Dying into Dead.
    stepAction(dt_action);
    if (!isAlive()) return;
    stepMovement(dt, dt_action);

    const double dt_cd = dt * attack_speeder;
    global_cd -= dt_cd;
    for (const auto& skill : skill_list) {
        skill->update(dt_action, dt_cd);
        if (!isAlive()) return;
    }
    const bool isFree = state == emUnitState_Idle || state == emUnitState_Walk;
    if (isFree && !buff_effects.has(ControlEffect::disableAI) && engine.freeze_level == 0) ai.update();
    if (!isAlive()) return;
    if (isMovable() && (state == emUnitState_Idle || state == emUnitState_Walk)) stepPush(dt);
    stepBuffs(dt);
    if (!isAlive()) return;
    regenerate(dt);
    if (manual_skill) can_cast_manual = manual_skill->canCastWithTarget(ai.aim()).isPossible;
}

void Unit::stepAction(double dt_action) {
    if (action_name.empty() || action_loop) return;
    // Kept in a local because onActionFinished may start an action, and that writes
    // action_elapsed. At 0.95 of an action of 1, a step of 0.1 leaves 0.05 for the next one.
    double elapsed = action_elapsed + dt_action;
    if (action_duration > 0 && elapsed > action_duration) {
        elapsed -= action_duration;
        onActionFinished();
    }
    // What lies past the end belongs to the action that follows.
    action_elapsed = elapsed;
}

bool Unit::isHeldByEdge(double way) const {
    // Only the way outwards is barred: with maxX 800, a unit at 760 cannot go right but can still
    // go left.
    const StageRect& stage = engine.stage_rect;
    return (position.x > stage.maxX - 50 && way > 0) || (position.x < stage.minX + 50 && way < 0);
}

Point Unit::course() const {
    Point way = (isMovable() ? walk_v : Point{}) + knockup_v;
    if (isHeldByEdge(way.x)) way.x = 0;
    return way;
}

void Unit::stepMovement(double dt, double dt_action) {
    previous_position = position;
    velocity = course();
    // The unit faces where it walks or, standing still, towards the target of its skill. A knock
    // does not turn it, since only walk_v is asked.
    double wanted = isMovable() ? walk_v.x : 0;
    if (wanted == 0 && current_skill && current_skill->target) wanted = current_skill->target->position.x - position.x;
    if (wanted * direction < 0) direction = -direction;

    if (knockup_time > 0) {
        knockup_time -= dt;
        // The velocity was taken above, so the step in which the time runs out still moves with
        // the knock.
        if (knockup_time <= 0) knockup_v = {};
    }
    position = position + velocity * dt_action;
}

void Unit::stepPush(double dt) {
    double force = 0;
    for (const Unit& ally : engine.foreachAliveUnit(camp)) {
        if (&ally == this || !collideWith(ally)) continue;
        double offset = position.y - ally.position.y;
        // Without the draw, two units at the same height would both be pushed the same way and
        // stay together.
        if (offset == 0) offset = engine.random.rand() - 0.5;
        force += offset > 0 ? 30 : -30;
    }
    const StageRect& stage = engine.stage_rect;
    if ((position.y > stage.maxY && force > 0) || (position.y < stage.minY && force < 0)) force = 0;
    push = force != 0;
    position.y += force * dt;
    if (state == emUnitState_Idle) setAction(push ? "Move" : "Idle", true);
}

void Unit::stepBuffs(double dt) {
    // Backwards, because removeBuff fills a gap with the last buff. If B ends in A, B, C, then C
    // moves into its place, already updated, and A comes next. The check below covers an update
    // that removes several.
    for (std::size_t i = buff_list.size(); i-- > 0;) {
        if (i >= buff_list.size()) continue;
        const std::shared_ptr<Buff> buff = buff_list[i];
        buff->update(dt);
    }
}

void Unit::regenerate(double dt) {
    setMp(mp_ + attribs.mpt * dt * engine.mp_bonus);
    // The caller has made sure that the unit lives; otherwise the lift to 1 below would give
    // health to the dead.
    setHp(hp_ + attribs.hpt * dt);
    // Damage over time never kills.
    if (hp_ == 0) setHp(1);
    hp_low = hpShare() < 0.2;
}

// ---- States and actions ----

void Unit::setActionBase(std::string_view name, bool loop) {
    action_loop = loop;
    // A loop that is asked for again runs on, so stepPush may ask in each step. Other actions
    // start afresh even under the same name.
    if (loop && name == action_name) return;
    action_name = name;
    action_elapsed = std::max(0.0, action_elapsed - action_duration);
    // With a duration of 0, stepAction never reports an end.
    action_duration = loop || name.empty() ? 0 : findTiming(*timings_, name).Duration;
    if (actor && !name.empty()) actor->onStartNewAction();
}

void Unit::onActionFinishedBase() {
    switch (state) {
        case emUnitState_Dead: return;
        case emUnitState_Dying:
            state = emUnitState_Dead;
            setAction({}, false);
            hasCorpse = !is_summoned;
            return;
        case emUnitState_Attack:
            if (current_skill) return current_skill->onPhaseFinished();
            [[fallthrough]];
        default: idle();
    }
}

void Unit::idle() {
    if (!isAlive() || state == emUnitState_Idle) return;
    state = emUnitState_Idle;
    walk_v = {};
    setAction(isMovable() && push ? "Move" : "Idle", true);
}

void Unit::hurt() {
    if (!isAlive()) return;
    // Goes first, so that nothing the skill does on its way out overrides the stagger. It may also
    // cost the unit its life, hence the second check.
    if (current_skill) current_skill->interrupt();
    if (!isAlive()) return;
    setAction("Damaged", false);
    state = emUnitState_Hurt;
    walk_v = {};
}

void Unit::walkTowards(Point point) {
    if (!isAlive()) return;
    if (state != emUnitState_Walk) {
        state = emUnitState_Walk;
        setAction("Move", true);
    }
    // Squaring keeps the signs and favours the longer way.
    const Point offset = point - position;
    // An offset of (30, -40) becomes (900, -1600): the ratio of the two ways goes from 3:4 to
    // 9:16.
    const Point squared{offset.x * std::fabs(offset.x), offset.y * std::fabs(offset.y)};
    walk_v = squared == Point{} ? Point{} : directionOf(squared, direction) * (walk_speed * walk_speed_multiplier);
}

Scale Unit::getRuntimeScaleBase() {
    const double scale = manually_casting ? 1.2 : 1;
    return {direction * scale, scale};
}

void Unit::setPosition(Point point) { position = engine.stage_rect.clamp(point); }

int Unit::pushPuppet(std::string_view name) {
    puppet_stack.push_back(name);
    usePuppet();
    // The unit's own skeleton is number 1, so the first one worn over it gets 2.
    return static_cast<int>(puppet_stack.size());
}

void Unit::removePuppet(int id) {
    if (id > static_cast<int>(puppet_stack.size()))
        return trace("There is no puppet", id, "to remove from", info.nickname);
    // Emptied rather than erased, so that the ids above stay right. With 2 and 3 worn, taking off
    // 2 changes nothing visible; taking off 3 then drops both. The id must come from pushPuppet,
    // as the own skeleton at the bottom is what ends the loop.
    puppet_stack[id - 1] = {};
    while (puppet_stack.back().empty()) puppet_stack.pop_back();
    usePuppet();
}

void Unit::usePuppet() {
    timings_ = &findSkeleton(puppet_stack.back());
    for (const auto& skill : skill_list) skill->rebuildPhaseList();
    if (actor) actor->usePuppet();
}

// ---- Casting ----

void Unit::castSkill(Skill& skill, Unit* target) {
    if (!isAlive()) return;
    state = emUnitState_Attack;
    walk_v = {};
    skill.start(target);
    // Starting may kill the caster, and a dead unit must not be left with a current skill.
    if (isAlive()) current_skill = &skill;
}

void Unit::castManualSkillBase() {
    if (!isAlive() || !manual_skill) return;
    if (manual_skill->canTrigger()) return manual_skill->trigger();
    const CastCheck check = manual_skill->canCastWithTarget(ai.aim());
    if (!check) return trace("can't cast manual_skill--> reason:", manual_skill->reasonOf(check.refusal));
    if (current_skill) current_skill->interrupt();
    castSkill(*manual_skill, ai.target);
    // The interrupt or the start may have ended this unit's life; the field must not freeze for a
    // cast that is not running.
    if (current_skill != manual_skill) return;
    // Marks that this unit holds a freeze of the field, which dieBase gives back if it dies
    // meanwhile.
    manually_casting = true;
    engine.freeze();
    unfreeze();
}

void Unit::summon() {
    state = emUnitState_Birth;
    walk_v = {};
    setAction("Birth", false);
}

// ---- Damage, healing, death ----

std::optional<Resistance> Unit::resistanceTo(const Damage& hit) const {
    static const Attributes nobody;
    const Attributes& source = hit.source ? hit.source->attribs : nobody;
    if (hit.type == DamageType::ap) {
        // With ad 50 against iad 20 the defence is 30, so armour is 240, and an acri of 68 gives a
        // critical chance of 68 / 340 = 0.2.
        const double defence = std::max(0.0, attribs.ad - source.iad);
        return Resistance{attribs.map, 8 * defence, source.acri / (100 + 8 * defence)};
    }
    if (hit.type == DamageType::sp) {
        const double defence = std::max(0.0, attribs.sd - source.isd);
        return Resistance{attribs.msp, 16 * defence, source.scri / (100 + 2.5 * defence)};
    }
    if (hit.type == DamageType::holy) return Resistance{};
    // An empty optional, not the blank Resistance of holy damage: takeDamageBase then returns 0
    // and no blow lands.
    return {};
}

double Unit::takeDamageBase(const Damage& hit) {
    if (!isAlive()) return 0;
    const std::optional<Resistance> resistance = resistanceTo(hit);
    return resistance ? suffer(hit, *resistance) : 0;
}

Blow Unit::ward(const Damage& hit, const Resistance& resistance) {
    const bool isCritical = resistance.critical * hit.crit_mod > engine.random.rand();
    const double amount = std::max(0.0, hit.amount);
    // With coefficient 1, an amount of 240 against armour 240 leaves 57600 / 480 = 120; without
    // armour all of it passes. The test for 0 avoids dividing 0 by 0.
    double damage = amount > 0 ? amount * amount / (amount + resistance.armour * hit.coefficient) : 0;
    if (isCritical) damage *= 2;
    // Returns ahead of the shields, so a blow that the unit is immune to does not wear them down.
    if (resistance.immunity >= 100) {
        popupWord(attribs.map >= 100 && attribs.msp >= 100 ? "immune"
                  : attribs.map >= 100                     ? "physical_immune"
                                                           : "magic_immune");
        return {};
    }
    // A shield that breaks leaves the list; the one after it still sees the hit.
    const List<std::shared_ptr<Buff>> buffs = buff_list;
    for (const std::shared_ptr<Buff>& buff : buffs)
        if (!buff->isRemoved) damage = buff->onDamaged(damage, hit.type);
    return {damage, isCritical};
}

double Unit::suffer(const Damage& hit, const Resistance& resistance) {
    const Blow blow = ward(hit, resistance);
    if (blow.damage <= 0) return 0;
    const double damage = restoreDmg(blow.damage);
    if (!isAlive()) return 0;

    // Immunity below 100 works as a percentage: 200 damage at immunity 25 and extraDmgPer 0.1
    // comes to 150 * 1.1 = 165.
    const double lost = std::max(0.0, damage * (100 - resistance.immunity) / 100) * (1 + hit.extraDmgPer);
    // Has to stand before setHp, as it needs the health from before the blow: 165 against 100 HP
    // left counts as 100.
    if (hit.source) hit.source->dmg_statistics += std::min(hp_, lost);
    if (hit.field == Field::mp) {
        setMp(mp_ - lost);
    } else {
        setHp(hp_ - lost);
        if (hp_ == 0)
            die(hit.source);
        else
            sufferLoss(lost);
    }
    unfreezeActor();
    showLoss(lost, hit.field, blow.isCritical);
    return lost;
}

// A unit that lives on staggers under a heavy blow, and its rage grows.
void Unit::sufferLoss(double lost) {
    // With a totalhp of 1000, a loss of 80 is borne and 81 staggers.
    const bool isSteady = lost <= 0.08 * attribs.totalhp || state == emUnitState_Birth ||
                          (current_skill && !current_skill->conf.interruptable) ||
                          buff_effects.has(ControlEffect::uncontrollable);
    if (!isSteady) hurt();
    // Rage grows with the share of health lost: 100 of 1000 at a rate of 500 gives 50, times the
    // bonus. If the stagger was fatal, gainMp gives nothing.
    if (attribs.totalhp > 0) gainMp(lost * info.mpGainRate / attribs.totalhp * engine.mp_bonus);
}

void Unit::takeHeal(double amount, Field field) {
    if (!isAlive()) return;
    if (field == Field::mp) {
        setMp(mp_ + amount);
    } else {
        if (attribs.hasHri) amount *= attribs.hri;
        setHp(hp_ + amount);
    }
    unfreezeActor();
    if (actor && engine.scene && amount > 1)
        engine.scene->popup("+" + formatNumber(std::floor(amount + 0.5)), field == Field::mp ? "yellow" : "green",
                            *this, false, "heal");
}

void Unit::dieBase(Unit* killer) {
    if (!isAlive()) return;
    // Before anything else: the buffs and skills that end here may strike, and must find this unit dead.
    state = emUnitState_Dying;
    removeAllBuffs();
    if (manually_casting) {
        manually_casting = false;
        engine.unfreeze();
    }
    if (current_skill) current_skill->interrupt();
    can_cast_manual = false;
    walk_v = {};
    // Needed because die also reaches units with health left, such as the summons in
    // removeAllSummonUnit.
    setHp(0);
    setMp(0);

    if (summoner) std::erase(summoner->summon_list, this);
    if (!is_summoned || type == emUnitType_SummonedUnit) {
        setAction("Death", false);
        if (engine.scene && !info.death.empty()) engine.scene->playBattleEffect(info.death);
    } else if (type == emUnitType_Simulacrum && engine.scene && !dieEffect.empty()) {
        engine.scene->playEffectOnScene(dieEffect, position - Point{0, 50}, {1.1, 1.1}, 0, UnderUnits);
    }
    removeAllSummonUnit();
    engine.onUnitDie(*this, killer);
    if (!aura_skill_list.empty())
        for (Unit& ally : engine.foreachAliveUnit(camp)) ally.rebuild();
    if (actor) actor->onUnitDeath();
}

void Unit::removeAllSummonUnit() {
    // A copy, because each death erases the unit from this very list.
    const std::vector<Unit*> summons = summon_list;
    for (Unit* unit : summons) unit->die(this);
}

void Unit::battleSupply() {
    if (attribs.hpr > 0) takeHeal(attribs.hpr);
    if (attribs.mpr > 0) takeHeal(attribs.mpr, Field::mp);
}

void Unit::knockup(double time, Point distance) {
    // Looks at the rows of the buffs themselves, since the weak kind blocks a knock too, though
    // sufferLoss does not heed it.
    for (const std::shared_ptr<Buff>& buff : buff_list) {
        const auto& effects = buff->info->ControlEffects;
        if (effects.contains(ControlEffect::uncontrollable) || effects.contains(ControlEffect::uncontrollableweak))
            return popupWord("immune");
    }
    if (time == 0) return trace("Knock Up can not be zero.");
    knockup_time = time;
    // The distance is spread over the time: 100 in 0.5 gives a speed of 200. This is why a time of
    // 0 is turned away above.
    knockup_v = distance * (1 / time);
    if (actor) actor->launch(time);
}

// ---- Buffs ----

std::shared_ptr<Buff> Unit::giveBuff(int id, Unit& caster) { return giveBuff(engine.getBuffInfo(id), &caster); }

std::shared_ptr<Buff> Unit::giveBuff(BuffInfo row, Unit* caster) {
    if (!row || state == emUnitState_Dead) return nullptr;
    return addBuff(make<Buff>(std::move(row), *this, caster, nullptr));
}

std::shared_ptr<Buff> Unit::addBuffBase(std::shared_ptr<Buff> buff) {
    if (state == emUnitState_Dead) return nullptr;
    // Listed before the rebuild, so that its effects are counted in by the time onAddedServer
    // runs.
    buff_list.push_back(buff);
    rebuild();
    buff->onAddedServer();
    buff->onAddedClient();
    return buff;
}

void Unit::removeBuff(Buff& buff) {
    const auto found =
        std::find_if(buff_list.begin(), buff_list.end(), [&](const auto& each) { return each.get() == &buff; });
    std::shared_ptr<Buff> kept;
    if (found != buff_list.end()) {
        // Holds the buff until the end of this method, as the list may have been its last owner.
        kept = std::move(*found);
        // The last buff fills the gap, so the order of the list is not kept. The test avoids
        // moving a pointer onto itself.
        if (found != buff_list.end() - 1) *found = std::move(buff_list.back());
        buff_list.pop_back();
    }
    if (!buff.isRemoved) {
        // Set before the call, so that a removal from within onRemoved does not run it again.
        buff.isRemoved = true;
        buff.onRemoved();
    }
    rebuild();
}

void Unit::removeAllBuffs() {
    // Out of the list first: what a buff does when it ends may reach this unit again.
    const List<std::shared_ptr<Buff>> buffs = std::exchange(buff_list, {});
    for (const std::shared_ptr<Buff>& buff : buffs) {
        // An earlier buff's end may have removed this one through removeBuff, which marks it even
        // when the list no longer holds it.
        if (buff->isRemoved) continue;
        buff->isRemoved = true;
        buff->onRemoved();
    }
    rebuild();
}

// ---- What players see ----

void Unit::popupWord(std::string_view word) const {
    if (actor && engine.scene) engine.scene->popup(word, camp == emCampEnemy ? "red" : "blue", *this, false, "text");
}

void Unit::addEffect(std::string_view name, int layer, Point offset) const {
    if (actor && !name.empty()) actor->addEffect(name, layer, false, offset);
}

void Unit::showLoss(double lost, Field field, bool isCritical) const {
    // Rounded to whole numbers: a loss of 0.4 shows nothing, 0.5 shows as 1.
    const double shown = std::floor(lost + 0.5);
    if (!actor || !engine.scene || shown == 0) return;
    const std::string_view colour = field == Field::mp ? "yellow" : camp == emCampPlayer ? "red" : "orange";
    engine.scene->popup("-" + formatNumber(shown), colour, *this, isCritical);
}

}  // namespace ed
