/*
 * Carries one buff through its life on its owner. The constructor fixes the duration, the shield
 * and the caster's attributes; apply then adds bonuses and control effects, and may have the buff
 * removed again if the owner is immune. The two onAdded steps check isRemoved for that reason
 * before they add a puppet or visuals. After that updateBase runs down the time and onDamagedBase
 * the shield, either of which can end the buff. onRemovedBase takes back the puppet and visuals,
 * not the bonuses or control effects.
 */
#include "app/battle/Buff.h"

#include <algorithm>

#include "app/battle/Engine.h"

namespace ed {

namespace {

using enum ControlEffect;

// Looked up one level deep only, so each case must spell out everything it brings: `frozen`
// repeats the whole list of `stun`.
constexpr ControlEffects includedIn(ControlEffect effect) {
    switch (effect) {
        case frozen: return {stun, immoblilize, silence, disarm, disableAI};
        case stun: return {immoblilize, silence, disarm, disableAI};
        case imprisonment: return {stun, immoblilize, silence, disarm, disableAI, untargetable, invulnerable};
        default: return {};
    }
}

// Serves both to turn away new effects and to clear those already there. The weak form lets
// `silence` and `disarm` through.
constexpr ControlEffects immunityOf(ControlEffect effect) {
    switch (effect) {
        case uncontrollable: return {frozen, stun, immoblilize, silence, disarm, imprisonment, enchanted};
        case uncontrollableweak: return {frozen, stun, immoblilize, imprisonment, enchanted};
        default: return {};
    }
}

bool isImmune(const Unit& unit, ControlEffect effect) {
    return (unit.buff_effects.has(uncontrollable) && immunityOf(uncontrollable).has(effect)) ||
           (unit.buff_effects.has(uncontrollableweak) && immunityOf(uncontrollableweak).has(effect));
}

struct StatusWord {
    std::string_view text;
    bool isGood = true;
};

StatusWord statusWordOf(const BuffRow& row) {
    const double ap = row.bonus(&Attributes::ap), ad = row.bonus(&Attributes::ad);
    const double atkspd = row.bonus(&Attributes::atkspd), movespd = row.bonus(&Attributes::movespd);
    // The first change found names the buff, attack before armour before speed. With atkspd up and
    // movespd down it reads "haste", because gains are tested first.
    if (ap != 0) return {ap > 0 ? "inc_attack" : "dec_attack", ap > 0};
    if (ad != 0) return {ad > 0 ? "inc_armor" : "dec_armor", ad > 0};
    if (atkspd > 0 || movespd > 0) return {"haste", true};
    if (atkspd < 0 || movespd < 0) return {"slow", false};
    return {};
}

}  // namespace

// The duration is read from `info`, as `row` has been moved from by then; `info` must therefore
// stay declared before `time`.
Buff::Buff(BuffInfo row, Unit& owner, Unit* caster, Skill* skill)
    : info(std::move(row)), time(info->time), owner(owner), caster(caster), skill(skill) {
    // A snapshot: what happens to the caster later does not change this buff.
    if (caster) caster_attribs = caster->attribs;
    if (info->ShieldValue > 0) {
        hasShield = true;
        shield = info->ShieldValue * owner.info.fix.factor(&Attributes::hp);
    }
}

bool Buff::apply() {
    for (const BuffRow::Bonus& bonus : info->attr) {
        double amount = bonus.amount;
        // An amount of 10 with a factor of 0.1 on a caster's ap of 200 gives 30; without a caster
        // it stays at 10.
        if (caster && bonus.scaledBy) amount += caster_attribs.*bonus.scaledBy * bonus.factor;
        if (amount != 0) owner.attribs.add(bonus.attribute, amount);
    }
    for (ControlEffect effect : info->ControlEffects)
        if (!applyEffect(effect)) return false;
    return true;
}

bool Buff::applyEffect(ControlEffect effect) {
    if (isImmune(owner, effect)) {
        owner.removeBuff(*this);
        return false;
    }
    if (owner.buff_effects.has(effect)) return true;
    owner.buff_effects.set(effect);
    owner.buff_effects.add(includedIn(effect));
    // Gaining an immunity also frees the owner from the effects it covers; for other effects the
    // set is empty and nothing is cleared.
    owner.buff_effects.remove(immunityOf(effect));
    return true;
}

void Buff::onAddedServer() {
    if (isRemoved || info->Puppet.empty()) return;
    puppet_id = owner.pushPuppet(info->Puppet);
    Skill* cast = owner.current_skill;
    // The puppet may have made the target of a running cast invalid, so the cast is checked again
    // at once.
    if (cast && !cast->canCastWithTarget(cast->target)) cast->interrupt();
}

void Buff::onAddedClient() {
    if (!owner.actor) return;
    if (isRemoved) return owner.popupWord("immune");

    if (!info->effect.empty()) effect_id = owner.actor->addEffect(info->effect, info->effectZorder, true, {});
    if (!info->Shader.empty()) shader_id = owner.actor->pushShader(info->Shader);
    StatusWord word = statusWordOf(*info);
    // Blue marks what favours the player: a good buff on the own side or a bad one on an enemy.
    bool isBlue = word.isGood == (owner.camp == emCampPlayer);
    if (!info->PopupText.empty()) {
        word.text = info->PopupText;
        // A text of the buff's own says nothing about good or bad, so the caster's side gives the
        // colour.
        isBlue = caster && caster->camp == emCampPlayer;
    }
    if (!word.text.empty() && owner.engine.scene)
        owner.engine.scene->popup(word.text, isBlue ? "blue" : "red", owner, false, "text");
}

void Buff::updateBase(double dt) {
    // The loss itself comes with the owner's regeneration, which never kills.
    const double hpt = info->bonus(&Attributes::hpt);
    // Credits the caster with no more than the owner has left: an hpt of -50 over 0.06 seconds
    // counts 3, or less if fewer HP remain.
    if (hpt < 0 && caster) caster->dmg_statistics += std::min(-hpt * dt, owner.getHp());
    time -= dt;
    if (time < 0) owner.removeBuff(*this);
}

bool Buff::absorbs(DamageType type) const {
    if (!hasShield) return false;
    return info->ShieldType == ShieldType::all || (info->ShieldType == ShieldType::ap && type == DamageType::ap) ||
           (info->ShieldType == ShieldType::sp && type == DamageType::sp);
}

void Buff::showAbsorbed() const {
    owner.popupWord(info->ShieldType == ShieldType::ap   ? "physical_immune"
                    : info->ShieldType == ShieldType::sp ? "magic_immune"
                                                         : "immune");
}

double Buff::onDamagedBase(double damage, DamageType type) {
    if (!absorbs(type)) return damage;
    shield -= damage;
    if (shield < 0) {
        // Saved before the removal, so that nothing of the buff is read after it. A shield of 100
        // hit for 130 passes on 30; hit for exactly 100, it stays at 0 until the next hit it
        // absorbs.
        const double overflow = -shield;
        owner.removeBuff(*this);
        return overflow;
    }
    showAbsorbed();
    return 0;
}

void Buff::onRemovedBase() {
    // Comes before the check for an actor, because a puppet is also pushed in a fight that is not
    // drawn.
    if (puppet_id) owner.removePuppet(puppet_id);
    if (!owner.actor) return;
    if (effect_id) owner.actor->removeEffectWithID(effect_id);
    if (shader_id) owner.actor->removeShader(shader_id);
}

}  // namespace ed
