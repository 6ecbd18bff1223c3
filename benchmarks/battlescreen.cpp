// Ten heroes on the battle screen, none of whom can be killed within the time.
#include <chrono>

#include "app/battle/FightTables.h"
#include "app/battle/FightText.h"
#include "app/data/BattleData.h"
#include "app/scenes/FightScene/FightHost.h"
#include "benchmarks/Measure.h"
#include "benchmarks/Visitor.h"
#include "core/Log.h"
#include "scene/Gpu.h"
#include "scene/Sprite.h"

namespace {

constexpr int frames = 900;

void enterLongFight() {
    std::vector<std::string> words = ed::wordsOf("AM,AV,Axe,BB,Coco CW,Zeus,Luna,CM,TB --mode campaign");
    ed::Fight fight = ed::FightText::take(words).build(fightTables());
    for (auto& side : fight.fight_info)
        for (ed::UnitFightInfo& unit : side.front()) unit.fix.set(&ed::Attributes::hp, 200);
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
        visitor.play(Visitor::warmFrames);
        measure::countedPart([&] { visitor.play(frames); });
    });
    measure::print("battlescreen.instructions_per_frame", counted / frames, "instructions");

    Visitor visitor(true);
    visitor.enterTown();
    // The pictures of the town are drawn behind the program's back; they must not count here.
    Snapshot(1, 1).pixels();
    const auto start = std::chrono::steady_clock::now();
    enterLongFight();
    visitor.play(1);
    const std::chrono::duration<double, std::milli> opening = std::chrono::steady_clock::now() - start;
    measure::print("battlescreen.open_ms", opening.count(), "ms");
    visitor.play(Visitor::warmFrames);
    std::size_t calls = 0, before = measure::allocations;
    for (int frame = 0; frame < frames; ++frame) {
        visitor.play(1);
        calls += director.picture().calls.size();
    }
    measure::print("battlescreen.draw_calls", static_cast<double>(calls) / frames, "calls");
    measure::print("battlescreen.allocations_per_frame", static_cast<double>(measure::allocations - before) / frames,
                   "allocations");
}
