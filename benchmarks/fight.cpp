// Ten scripted heroes who cannot kill each other within the time of a wave.
#include <chrono>
#include <fstream>
#include <iterator>

#include "app/battle/FightTables.h"
#include "app/battle/Playout.h"
#include "benchmarks/Measure.h"
#include "core/Json.h"
#include "core/Log.h"

namespace {

// Seconds of fight in one update. 1499 steps make 89.94 seconds, one step short of 90, and the 167
// warm steps make 10.02, which leaves 1332 steps to be measured.
constexpr double step = 0.06;
constexpr int stepsInWave = 1499, warmSteps = 167;  // ten seconds

std::shared_ptr<const ed::FightTables> loadTables() {
    std::ifstream file(RESOURCES "/server/settings.en.json", std::ios::binary);
    return std::make_shared<ed::FightTables>(parseJson(std::string(std::istreambuf_iterator<char>(file), {})));
}

// Gives one side with a single wave, its heroes in the order of the ids.
std::vector<std::vector<ed::HeroFightInfo>> lineUp(const ed::FightTables& tables,
                                                   std::initializer_list<const char*> ids) {
    std::vector<ed::HeroFightInfo> wave;
    for (const char* id : ids) {
        ed::NpcToken token;
        token.id = id;
        token.lv = 60;
        token.rank = 8;
        token.star = 3;
        token.fix.set(&ed::Attributes::hp, 200);
        wave.push_back(tables.convertNpcAttr(token));
    }
    return {wave};
}

void enter(ed::Engine& engine) {
    const ed::FightTables& tables = *engine.tables;
    ed::Fight fight;
    fight.fight_info = tables.fight(lineUp(tables, {"hero_2201", "hero_3006", "hero_1002", "hero_2001", "hero_1001"}),
                                    lineUp(tables, {"hero_2002", "hero_2201", "hero_3006", "hero_1002", "hero_2001"}));
    fight.extra_info = Value::table({{"waves", 1}, {"pvpInfo", Value::table({{"pvpMode", "attack"}})}});
    // The same seed before each entry makes the engine play the same fight again, so the counted,
    // the allocating and the timed runs do the same work.
    engine.random.srand(1);
    engine.enterStage(std::move(fight));
}

// Ends early when the engine stops running. The callers divide by the steps they asked for, so
// their figures hold only while the fight lasts that long.
void run(ed::Engine& engine, int steps) {
    for (int i = 0; i < steps && engine.running; ++i) engine.update(step);
}

}  // namespace

int main() {
    setLogToStderr(false);
    ed::Engine engine(loadTables());

    const double counted = measure::instructions("fight", [&] {
        enter(engine);
        run(engine, warmSteps);
        measure::countedPart([&] { run(engine, stepsInWave - warmSteps); });
    });
    measure::print("fight.instructions_per_tick", counted / (stepsInWave - warmSteps), "instructions");

    enter(engine);
    run(engine, warmSteps);
    // Read after the warm steps, so neither entering nor the first ten seconds are in the average.
    const std::size_t before = measure::allocations;
    run(engine, stepsInWave - warmSteps);
    measure::print("fight.allocations_per_tick", double(measure::allocations - before) / (stepsInWave - warmSteps),
                   "allocations");

    // The fastest of twenty whole fights, since other work on the machine can only make one
    // slower. Entering lies before the clock starts.
    double best = 1e9;
    for (int i = 0; i < 20; ++i) {
        enter(engine);
        const auto start = std::chrono::steady_clock::now();
        run(engine, stepsInWave);
        best =
            std::min(best, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    measure::print("fight.90s_ms", best, "ms");
    // Five heroes a side make ten. A death would leave less to compute and make the figures look
    // better than they are.
    if (engine.foreachAliveUnit(ed::emCampBoth).size() != 10) std::fprintf(stderr, "fight: somebody died on the way\n");
    return 0;
}
