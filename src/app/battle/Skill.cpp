/*
 * Carries a skill from the check whether it may be cast to its effects on the units it hits. A
 * cast runs through phases, one for each animation, and the timed events of a phase set off attack
 * frames. Such a frame launches a projectile or a chain, or takes effect at the target at once.
 * Damage, healing, buffs and knocks then come together in one step for each unit hit. The current
 * target, the phase clock and the attack counter are shared by these steps and set anew when a
 * cast starts.
 */
#include "app/battle/Skill.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "app/battle/Engine.h"
#include "app/battle/Projectile.h"
#include "core/Format.h"
#include "core/Log.h"

namespace ed {

namespace {

constexpr double unlimited = std::numeric_limits<double>::infinity();
// Stands in as the launch point when no event is pending.
constexpr AttackFrame defaultLaunch{0, 0, 75};

// The remainder has the sign of the divisor.
double modulo(double number, double divisor) { return number - std::floor(number / divisor) * divisor; }

// Relies on the order of the enum: the types after self pick their target by score, while Unknown,
// target and self come before.
bool isSelector(TargetType type) { return type > TargetType::self; }

}  // namespace

// The offset is seen from the centre of the shape, with positive x pointing forward. A rectangle
// with arguments 100 and 40 covers x from 0 to 100 and y from -20 to 20. The full circle leaves
// out its rim, the partial ones include it.
bool testPointInShape(Point offset, AoeShape shape, double arg1, double arg2) {
    const double lengthSQ = offset.x * offset.x + offset.y * offset.y;
    switch (shape) {
        case AoeShape::rectangle:
            return offset.x >= 0 && offset.x <= arg1 && offset.y >= -arg2 / 2 && offset.y <= arg2 / 2;
        case AoeShape::circle: return lengthSQ < arg1 * arg1;
        case AoeShape::halfcircle: return offset.x >= 0 && lengthSQ <= arg1 * arg1;
        // A wedge of 45 degrees to either side of forward: (50, 30) lies inside, (30, 50) does
        // not.
        case AoeShape::quartercircle: return offset.x >= std::fabs(offset.y) && lengthSQ <= arg1 * arg1;
        case AoeShape::None: return false;
    }
    return false;
}

Skill::Skill(Unit& caster, const SkillInfo& info)
    : engine(caster.engine),
      caster(caster),
      skillId(info.skillId),
      level(info.level),
      conf(info.conf),
      attrs(info.attrs),
      max_range_sq(conf.maxRange == 0 ? unlimited : conf.maxRange * conf.maxRange),
      min_range_sq(conf.minRange * conf.minRange),
      cd_remaining(conf.firstcd),
      cd(conf.cd) {
    // For these two types the camp follows from the type, whatever the row says.
    if (conf.targetType == TargetType::self) conf.targetCamp = emCampBoth;
    if (conf.targetType == TargetType::target) conf.targetCamp = emCampEnemy;
    rebuildPhaseList();
}

// The wait goes back to firstcd, as at the start of a fight; cd applies from the first cast on.
void Skill::reset() {
    cd_remaining = conf.firstcd;
    casting = false;
    target = nullptr;
    current_phase_idx = 0;
    current_phase = {};
    next_event_idx = 0;
    next_event = nullptr;
    attack_counter = 0;
}

// ---- Phases ----

void Skill::rebuildPhaseList() {
    // Timings belong to the puppet on top of the stack, so the list has to be rebuilt when that
    // puppet changes.
    const SkeletonTimings& skeleton = findSkeleton(caster.puppet_stack.back());
    phase_list.clear();
    for (std::string_view name : conf.ani) {
        const ActionTiming& timing = findTiming(skeleton, name);
        phase_list.push_back({name, timing.Duration, timing.events});
    }
    // A cast ends with its last movement, so there has to be one.
    if (phase_list.empty()) phase_list.push_back({"atk", findTiming(skeleton, "atk").Duration, {}});
}

void Skill::startPhaseBase(int idx) {
    // Phases count from 1. The clamp needs a list that is not empty, which rebuildPhaseList
    // ensures.
    current_phase_idx = std::clamp(idx, 1, static_cast<int>(phase_list.size()));
    current_phase = phase_list[current_phase_idx - 1];
    current_phase_elapsed = 0;
    // Must follow the change of current_phase, because next_event points into its event list.
    setNextEvent(1);
    caster.setAction(current_phase.action_name, false);
    if (engine.scene && !conf.skillRelease.empty()) engine.scene->playBattleEffect(conf.skillRelease);
}

void Skill::onPhaseFinished() {
    if (current_phase_idx >= static_cast<int>(phase_list.size()))
        finish();
    else
        startPhase(current_phase_idx + 1);
}

// Events count from 1 too. An index past the end leaves next_event null, which means that the
// phase has no more attack frames.
void Skill::setNextEvent(int idx) {
    next_event_idx = idx;
    const bool exists = idx >= 1 && idx <= static_cast<int>(current_phase.event_list.size());
    next_event = exists ? &current_phase.event_list[idx - 1] : nullptr;
}

// Moves the clock of the phase and the caster's animation to the event without firing it; the one
// after it is next.
void Skill::gotoEventIdx(int idx) {
    const int last = static_cast<int>(current_phase.event_list.size());
    if (last == 0) return;
    idx = std::clamp(idx, 1, last);
    current_phase_elapsed = current_phase.event_list[idx - 1].Time;
    setNextEvent(idx + 1);
    caster.action_elapsed = current_phase_elapsed;
    if (caster.actor) caster.actor->setActionElapsed(current_phase_elapsed);
}

void Skill::updateBase(double dt_action, double dt_cd) {
    // The cooldown stands still while the skill is being cast, and may run below zero afterwards.
    if (!casting || caster.current_skill != this) {
        cd_remaining -= dt_cd;
        return;
    }
    current_phase_elapsed += dt_action;
    // One long step can pass several events: with events at 0.2 and 0.5, a clock that reaches 0.6
    // fires both. An attack frame may end the cast, so casting is checked again before moving on.
    while (casting && next_event && current_phase_elapsed > next_event->Time) {
        onAttackFrame();
        if (casting) setNextEvent(next_event_idx + 1);
    }
}

// ---- Casting ----

CastCheck Skill::canCastWithTargetBase(Unit* proposed) {
    // The answer is worked out once per tick. Later calls in that tick get the same answer,
    // without its reason and whatever target they propose.
    if (can_cast_tick == engine.ticks) return {can_cast};
    can_cast_tick = engine.ticks;
    const Refusal refusal = refuse(proposed);
    can_cast = refusal == Refusal::None;
    return {can_cast, refusal};
}

std::string Skill::reasonOf(Refusal refusal) const {
    // Looked up by the number of the refusal, so the order has to match the enum.
    constexpr std::string_view reasons[] = {
        "",          "mp",           "cd",          "stun",    "disarm",   "silence",
        "no target", "untargetable", "target camp", "too far", "too near", "outside stage",
        ""};
    const std::string reason(reasons[static_cast<int>(refusal)]);
    return refusal == Refusal::mp ? reason + formatNumber(conf.cast.mp) + "," + formatNumber(caster.getMp()) : reason;
}

Refusal Skill::refuse(Unit* proposed) {
    const ControlEffects& effects = caster.buff_effects;
    const DamageType type = conf.dmgType;
    // The first check that fails gives the reason. The full cost must be at hand here, even if mpm
    // lowers what startBase takes.
    if (conf.cast.mp > caster.getMp()) return Refusal::mp;
    if (cd_remaining > 0) return Refusal::cd;
    if (effects.has(ControlEffect::stun)) return Refusal::stun;
    if (effects.has(ControlEffect::disarm) && (type == DamageType::ap || type == DamageType::holy))
        return Refusal::disarm;
    // Silence stops all types but ap and mega, so heals and skills without damage are stopped too;
    // holy is stopped by disarm as well as silence.
    if (effects.has(ControlEffect::silence) && type != DamageType::ap && type != DamageType::mega)
        return Refusal::silence;
    // Selector types choose for themselves, and selectTarget stores the choice in target. The
    // others are tested against the proposed unit as it is.
    return refuseTarget(isSelector(conf.targetType) ? selectTarget(proposed) : proposed);
}

Refusal Skill::refuseTarget(const Unit* unit) const {
    if (!unit) return Refusal::noTarget;
    if (unit->buff_effects.has(ControlEffect::untargetable)) return Refusal::untargetable;
    // Camps are compared by sign: -1 against 1 gives -1 and is refused, while a zero on either
    // side passes.
    if (unit->camp * targetCamp() < 0) return Refusal::targetCamp;
    const double distance = distanceSQ(caster.position, unit->position);
    if (distance > max_range_sq) return Refusal::tooFar;
    if (distance < min_range_sq) return Refusal::tooNear;
    if (!conf.outsideScreen && caster.isOutOfStage()) return Refusal::outsideStage;
    return Refusal::None;
}

void Skill::startBase(Unit* proposed) {
    // Set before selectTarget, which for the type Unknown just returns the target it finds here.
    target = proposed;
    selectTarget(proposed);
    cd_remaining = cd;
    casting = true;
    attack_counter = 0;
    showsUltimate = false;
    startPhase(1);
    caster.global_cd = conf.time.hard;
    // The attribute mpm is the share of the cost that is saved: at 0.2 a cost of 100 takes 80.
    caster.setMp(caster.getMp() - conf.cast.mp * (1 - caster.attribs.mpm));
    showLaunch();
    engine.battle_controller->onSkillCast(caster, *this);
}

void Skill::showLaunch() const {
    if (!caster.actor) return;
    caster.addEffect(conf.launchEffect, -1, {});
    if (engine.scene && engine.isSkillNameShown(caster)) engine.scene->skillPopupText(*this);
}

void Skill::interruptBase() {
    // Broken off before its first attack event, a cast costs half its cooldowns: a cd of 10
    // becomes 5. After that event they stay in full.
    if (attack_counter == 0) {
        cd_remaining = cd * 0.5;
        caster.global_cd = conf.time.hard * 0.5;
    }
    finish();
}

void Skill::finishBase() {
    // Still set if no attack event came, so the freeze ends here instead. Clearing the flag keeps
    // it from being lifted twice.
    if (caster.manually_casting) {
        caster.manually_casting = false;
        engine.unfreeze();
    }
    casting = false;
    caster.current_skill = nullptr;
    caster.idle();
    engine.battle_controller->onSkillFinish(caster, *this);
}

// ---- Targets ----

int Skill::targetCamp() const { return -caster.foecamp * conf.targetCamp; }

// The row's camp is relative to the caster; foecamp turns it into a camp of the battle. With
// foecamp -1 a 1 stays 1, with foecamp 1 it becomes -1.
int Skill::affectedCamp() const { return -caster.foecamp * conf.affectedCamp; }

bool Skill::isInRange(const Unit& unit) const {
    const double distance = distanceSQ(caster.position, unit.position);
    return distance >= min_range_sq && distance <= max_range_sq;
}

// The highest score wins, so what should be small is negated. Weakest goes by the share of hp
// left, strongest by the plain amount.
Selector Skill::target_selectorBase() {
    switch (conf.targetType) {
        case TargetType::random: return [](Skill& skill, Unit&) { return skill.engine.random.rand(); };
        case TargetType::weakest: return [](Skill&, Unit& unit) { return -unit.hpShare(); };
        case TargetType::strongest: return [](Skill&, Unit& unit) { return unit.getHp(); };
        case TargetType::nearest:
            return [](Skill& skill, Unit& unit) { return -distanceSQ(skill.caster.position, unit.position); };
        case TargetType::farthest:
            return [](Skill& skill, Unit& unit) { return distanceSQ(skill.caster.position, unit.position); };
        // A full bar is about to be spent, so it counts as empty.
        case TargetType::maxmp: return [](Skill&, Unit& unit) { return modulo(unit.getMp(), 1000); };
        // The remainder is not negative: 300 mp scores 700, 900 mp scores 100 and a full 1000
        // scores 0.
        case TargetType::minmp: return [](Skill&, Unit& unit) { return modulo(-unit.getMp(), 1000); };
        case TargetType::maxint: return [](Skill&, Unit& unit) { return unit.attribs.int_; };
        default: return nullptr;
    }
}

Unit* Skill::selectTargetBase(Unit* proposed) {
    if (conf.targetType == TargetType::Unknown) return target;
    if (conf.targetType == TargetType::self) return target = &caster;
    if (conf.targetType == TargetType::target) {
        if (proposed) return target = proposed;
        // Just the maximum range is tested here; refuseTarget looks at the minimum.
        const DecisionMaker::Foe nearest = caster.ai.searchTarget();
        return target = nearest.distanceSQ <= max_range_sq ? nearest.unit : nullptr;
    }
    const Selector score = target_selector();
    Unit* best = nullptr;
    double bestScore = -unlimited;
    for (Unit& unit : engine.foreachAliveUnit(targetCamp())) {
        if (unit.buff_effects.has(ControlEffect::untargetable) || !isInRange(unit)) continue;
        if (&unit == &caster && caster.buff_effects.has(ControlEffect::enchanted)) continue;
        const double value = score ? score(*this, unit) : 0;
        // On equal scores the unit that came first stays.
        if (value <= bestScore) continue;
        best = &unit;
        bestScore = value;
    }
    return target = best;
}

LaunchPoint Skill::launchPointBase() {
    // During an attack frame next_event is still the event being fired, since updateBase moves on
    // only afterwards.
    const AttackFrame& bone = next_event ? *next_event : defaultLaunch;
    const Scale scale = caster.getRuntimeScale();
    const double size = cha_scale * caster.getUnitScale();
    return {{caster.position.x + bone.X * size * scale.x, caster.position.y}, bone.Y * size * scale.y};
}

// ---- Effects ----

void Skill::countAttackEvent() {
    if (caster.manually_casting) {
        caster.manually_casting = false;
        engine.unfreeze();
    }
    ++attack_counter;
}

void Skill::onAttackFrameBase() {
    // Counted before the target is looked for, so a frame that finds none still rules out the
    // halved cooldown of an interrupt.
    countAttackEvent();
    // Random skills draw a new target at each event, the others only when theirs is missing or
    // dead.
    if (conf.targetType == TargetType::random || !target || !target->isAlive()) selectTarget(nullptr);
    if (!target) return;

    switch (conf.trackType) {
        case TrackType::projectile: engine.addProjectile(createProjectile()); break;
        case TrackType::chain: engine.addChain(make<Chain>(*this)); break;
        case TrackType::None: takeEffectAt(target->position, nullptr); break;
        case TrackType::Unknown: break;
    }
    caster.gainMp(conf.mp * engine.mp_bonus);
    // Comes after the effect, so an area around the caster is measured from where it stood before
    // the step.
    caster.position.x += conf.moveForward * caster.direction;
    playHit();
}

void Skill::playHit() const {
    if (engine.scene && !conf.onitornot.empty()) engine.scene->playBattleEffect(conf.onitornot);
}

std::shared_ptr<Projectile> Skill::createProjectileBase() { return target ? make<Projectile>(*this) : nullptr; }

void Skill::takeEffectAtBase(Point location, Entity* source) {
    if (conf.aoeOrigin == AoeOrigin::None) {
        if (target) takeEffectOn(*target, source);
        return playPointEffect(location);
    }
    if (conf.aoeOrigin == AoeOrigin::self) location = caster.position;
    // The shift moves the area that is hit but not the picture, which has a shift of its own.
    const Point centre = location + Point{conf.xShift * caster.direction, conf.yShift};
    for (Unit& unit : engine.foreachAliveUnit(affectedCamp()))
        if (reaches(unit, centre)) takeEffectOn(unit, nullptr);
    playPointEffect(location);
}

bool Skill::reaches(const Unit& unit, Point centre) const {
    // Areas of ap and sp leave out the caster even if its camp is affected; other types may reach
    // it.
    const bool sparesCaster = conf.dmgType == DamageType::ap || conf.dmgType == DamageType::sp;
    if (sparesCaster && &unit == &caster) return false;
    const Point offset = unit.position - centre;
    // Mirrors x for a caster facing left: with direction -1, a unit 50 to the left has offset 50,
    // which is in front.
    return testPointInShape({offset.x * caster.direction, offset.y}, conf.aoeShape, conf.shapeArg1, conf.shapeArg2);
}

void Skill::playPointEffect(Point location) {
    if (!engine.scene || conf.pointEffect.empty()) return;
    // During a cast such a picture plays once, however many attack frames there are; startBase
    // clears the flag.
    if (casting && isUltimatePicture(conf.pointEffect) && std::exchange(showsUltimate, true)) return;
    const double facing = caster.direction;
    engine.scene->playEffectOnScene(conf.pointEffect, location + Point{conf.anixShift * facing, conf.aniyShift},
                                    {facing, 1}, 0, conf.pointZOrder);
}

// With coe 1.5, an attribute of 200 and add 50 the power is 350. Without cType just add remains.
Power Skill::powerBase(Entity&, Unit&) { return {conf.coe * (conf.cType ? caster.attribs.*conf.cType : 0) + conf.add}; }

Effect Skill::takeEffectOnBase(Unit& unit, Entity* bringer) {
    Entity& source = bringer ? *bringer : caster;
    if (!unit.isAlive() || unit.buff_effects.has(ControlEffect::invulnerable)) return {};
    // A unit in the middle of a manual cast is out of reach for the other camp; its own camp can
    // still affect it.
    if (unit.manually_casting && source.camp != unit.camp) return {};

    const double strength = power(source, unit).value;
    const Field field = conf.affectMp ? Field::mp : Field::hp;
    double damage = 0;
    if (conf.dmgType == DamageType::heal) {
        // Rounded down to whole percent: an hlp of 0.255 gives 25, so a strength of 200 heals 250.
        // Healing of mp gets no bonus.
        const double bonus = field == Field::hp ? std::floor(caster.attribs.hlp * 100) : 0;
        unit.takeHeal(strength * (1 + bonus / 100), field);
    } else if (conf.dmgType != DamageType::None) {
        if (isDodgedBy(unit)) {
            unit.missAttack();
            return {};
        }
        damage = attack(
            unit, {.amount = strength, .type = conf.dmgType, .field = field, .source = &caster, .crit_mod = conf.cri});
        // An attack that did no damage ends here, as a dodged one does: no buff, knock or impact
        // picture follows. Heals and skills without damage go on to those steps.
        if (damage == 0) return {};
        leechLife(damage, field, unit.info.level);
    }
    landBuff(unit);
    knock(unit);
    playImpactEffect(unit);
    if (conf.tileReverse) engine.addProjectileEffect(make<ProjectileEffect>(*this, unit));
    return {true, damage};
}

bool Skill::isDodgedBy(const Unit& unit) {
    if (conf.dmgType != DamageType::ap || conf.noDodge) return false;
    // The maximum keeps surplus hit from making the rating negative. With dod 150 and hit 50 the
    // rating is 100, a dodge chance of 100 / 200, or one half.
    const double rating = std::max(0.0, unit.attribs.dod - caster.attribs.hit);
    return rating / (100 + rating) > engine.random.rand();
}

double Skill::attackBase(Unit& unit, Damage damage) {
    if (engine.scene && !conf.onitornot.empty()) engine.scene->playEffect(conf.onitornot);
    damage.skillAttrs = attrs;
    return unit.takeDamage(damage);
}

void Skill::leechLife(double damage, Field field, int targetLevel) {
    if (!caster.enableVmp() || conf.vmp <= 0) return;
    const double rating = caster.attribs.vmp;
    // Damage 1000, rating 100 and target level 50 give 1000 * 100 / 250 = 400, of which a vmp of
    // 50 returns 200. Higher targets yield less, and heals of 1 or below are dropped.
    const double heal = damage * rating / (100 + rating + targetLevel) * conf.vmp * 0.01;
    if (heal > 1) caster.takeHeal(heal, field);
}

void Skill::landBuff(Unit& unit) {
    // The attack just before may have killed the unit.
    if (!unit.isAlive() || !conf.buff_info) return;
    if (checkAddBuff(*conf.buff_info, unit.info.level))
        unit.addBuff(createBuff(unit));
    else
        unit.popupWord("miss");
}

// A third of all buffs lands for free; the others only on targets that are not too far above the skill.
bool Skill::checkAddBuff(const BuffRow& row, int targetLevel) {
    // The draw comes first, so a row without dice uses up a random number as well.
    if (engine.random.rand() < 0.3 || row.LevelCheckDice == 0) return true;
    // Below level 30 the reach runs from 10 up to 30, where it meets the level itself. Level 15
    // reaches 20; with dice of 10 a target of level 25 needs a draw of at least 0.5.
    const double reach = level < 30 ? 10 + level / 30.0 * 20 : level;
    return targetLevel <= reach + row.LevelCheckDice * engine.random.rand();
}

std::shared_ptr<Buff> Skill::createBuffBase(Unit& unit) { return make<Buff>(conf.buff_info, unit, &caster, this); }

void Skill::knock(Unit& unit) {
    if (conf.knockUp <= 0 && conf.knockBack <= 0) return;
    const double offset = unit.position.x - caster.position.x;
    // A unit at the same x as the caster is pushed against the caster's facing, so that the knock
    // has a direction.
    const double away = offset > 0 ? 1 : offset < 0 ? -1 : -caster.direction;
    unit.knockup(conf.knockUp, {away * conf.knockBack, 0});
}

void Skill::playImpactEffectBase(Unit& unit) {
    unit.addEffect(conf.impactEffect, conf.impactZorder, {0, unit.info.impactHeight});
}

}  // namespace ed
