/*
 * Plays fights written down as text and compares digests of how they ran, so that a change in the
 * outcome cannot slip by. One test goes through the recorded lines, the other has one engine
 * repeat its last fight.
 */
#include <gtest/gtest.h>

#include "app/battle/FightText.h"
#include "app/battle/Playout.h"
#include "core/Log.h"
#include "tests/battle/Battlefield.h"

namespace ed {
namespace {

TEST(RecordedFights, RunAsTheyRan) {
    setLogToStderr(false);
    Engine engine(recordedTables());
    int fights = 0;
    for (const std::string& line : splitText(readText("tests/battle/recorded.txt"), '\n')) {
        std::vector<std::string> words = wordsOf(line.substr(0, line.find(" = ")));
        // Blank lines and remarks are dropped before the part behind the equals sign is read,
        // which they need not have.
        if (words.empty() || words[0].starts_with('#')) continue;
        const Outcome outcome = playFight(engine, FightText::take(words).build(*engine.tables));
        EXPECT_EQ(outcome.digestText(), line.substr(line.find(" = ") + 3))
            << line << "\nIf fights are meant to run differently now, see the head of tests/battle/recorded.txt";
        ++fights;
    }
    // Keeps an empty or unread file from passing.
    EXPECT_GE(fights, 10);
}

TEST(RecordedFights, ReplayRepeatsTheLastFight) {
    setLogToStderr(false);
    Engine engine(recordedTables());
    std::vector<std::string> words = wordsOf("AM,AV,TB CW,BB,Coco --seed 888");
    engine.random.srand(888);
    engine.enterStage(FightText::take(words).build(*engine.tables));
    const auto play = [&] {
        std::uint64_t digest = 0;
        while (!engine.stage_ended) {
            engine.update(1.0 / 60);
            digest = digestStep(engine, digest);
        }
        return digest;
    };
    const std::uint64_t first = play();
    engine.replay();
    EXPECT_EQ(play(), first);
    // The second replay shows that the first one left the starting state intact.
    engine.replay();
    EXPECT_EQ(play(), first);
}

}  // namespace
}  // namespace ed
