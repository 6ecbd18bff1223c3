// Ten heroes on the battle screen, none of whom can be killed within the time.
#include "app/battle/FightTables.h"
#include "app/battle/FightText.h"
#include "app/data/BattleData.h"
#include "app/scenes/FightScene/FightHost.h"
#include "benchmarks/Measure.h"
#include "benchmarks/Visitor.h"
#include "core/Log.h"
#include "scene/Gpu.h"

namespace {

// Both the counted run and the drawn run divide by this number, so their figures are averages over
// 900 frames of 1/60 second, or 15 seconds of battle.
constexpr int frames = 900;

void enterLongFight() {
    std::vector<std::string> words = ed::wordsOf("AM,AV,Axe,BB,Coco CW,Zeus,Luna,CM,TB --mode campaign");
    ed::Fight fight = ed::FightText::take(words).build(fightTables());
    // Only the first wave of a side gets the extra hp, and front() needs each side to have one.
    for (auto& side : fight.fight_info)
        for (ed::UnitFightInfo& unit : side.front()) unit.fix.set(&ed::Attributes::hp, 200);
    // Seeding before the fight is entered makes it draw the same random numbers each time, so the
    // figures can be compared between runs.
    battleEngine.random.srand(1);
    enterFight(std::move(fight));
    battleEngine.auto_combat = true;
}

}  // namespace

int main() {
    setLogToStderr(false);
    const double counted = measure::instructions("battlescreen", [] {
        Visitor visitor(false);
        visitor.enterTown();
        enterLongFight();
        visitor.warmUp();
        measure::countedPart([&] { visitor.play(frames); });
    });
    measure::print("battlescreen.instructions_per_frame", counted / frames, "instructions");

    // A window's own figure would be mostly the first touch of its memory.
    const double opening = measure::instructions("battlescreen.open", [] {
        Visitor visitor(false);
        visitor.enterTown();
        // Here entering the fight is itself counted, together with the one frame that first shows
        // it; the town is made ready outside.
        measure::countedPart([&] {
            enterLongFight();
            visitor.play(1);
        });
    });
    measure::print("battlescreen.open_instructions", opening, "instructions");

    Visitor visitor(true);
    visitor.enterTown();
    enterLongFight();
    visitor.warmUp();
    // Taken after the warm-up, so that what is allocated only once at the start stays out of the
    // average.
    std::size_t calls = 0, before = measure::allocations;
    for (int frame = 0; frame < frames; ++frame) {
        visitor.play(1);
        calls += director.picture().calls.size();
    }
    measure::print("battlescreen.draw_calls", static_cast<double>(calls) / frames, "calls");
    measure::print("battlescreen.allocations_per_frame", static_cast<double>(measure::allocations - before) / frames,
                   "allocations");
}
