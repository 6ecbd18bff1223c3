/*
 * Plays a fight to its end in fixed steps and boils it down to an Outcome. Each step starts the
 * next wave if the engine stands still, casts the ultimates that are due, updates the engine and
 * folds its state into the digest.
 */
#include "app/battle/Playout.h"

#include <fmt/format.h>

#include <bit>

#include "app/battle/AutomaticCast.h"

namespace ed {

namespace {

// Each value is mixed into what came before, so the order counts too. A product carries changes
// only towards the higher bits; the shift brings them back down to the lower ones.
void fold(std::uint64_t& digest, std::uint64_t bits) {
    digest = (digest ^ bits) * 1099511628211ull;
    digest ^= digest >> 32;
}

void fold(std::uint64_t& digest, double number) { fold(digest, std::bit_cast<std::uint64_t>(number)); }

// In place of the hero cards.
class AutomaticCasts {
public:
    void step(Engine& engine) {
        for (Unit& unit : engine.foreachAliveUnit(emCampPlayer))
            if (of(unit).step(unit)) engine.manuallyCastSkill(unit);
    }

private:
    // The list may move when it grows, so the reference holds only until the next call.
    AutomaticCast& of(const Unit& unit) {
        for (auto& [known, cast] : casts_)
            if (known == &unit) return cast;
        return casts_.emplace_back(&unit, AutomaticCast()).second;
    }

    List<std::pair<const Unit*, AutomaticCast>> casts_;
};

}  // namespace

std::string Outcome::digestText() const { return fmt::format("{:016x}", digest); }

std::uint64_t digestStep(const Engine& engine, std::uint64_t digest) {
    for (const Unit* unit : engine.unit_list) {
        for (double number : {unit->position.x, unit->position.y, unit->getHp(), unit->getMp(), unit->action_elapsed})
            fold(digest, number);
        fold(digest, static_cast<std::uint64_t>(unit->state));
    }
    for (const auto& entity : engine.projectile_list)
        for (double number : {entity->position.x, entity->position.y, entity->height}) fold(digest, number);
    return digest;
}

Outcome playFight(Engine& engine, Fight fight, const std::function<void()>& afterStep) {
    // The seed has to be read before the fight is moved away in the next line.
    engine.random.srand(fight.seed);
    engine.enterStage(std::move(fight));
    const bool isCastByHand = !engine.arena_mode && !engine.peak_mode;
    engine.auto_combat = true;
    AutomaticCasts casts;
    Outcome outcome{.digest = emptyDigest};
    while (!engine.stage_ended) {
        if (!engine.running) engine.nextBattle();
        if (isCastByHand) casts.step(engine);
        engine.update(tick_interval);
        // Taken before afterStep, so what the callback changes shows in the next step's digest at
        // the earliest.
        outcome.digest = digestStep(engine, outcome.digest);
        if (afterStep) afterStep();
    }
    outcome.stars = engine.result_stars;
    outcome.seconds = engine.ticks * tick_interval;
    outcome.damage = engine.damageTable();
    return outcome;
}

}  // namespace ed
