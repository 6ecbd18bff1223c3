// fight: plays fights without a screen.
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <optional>
#include <sstream>

#include "app/battle/FightText.h"
#include "app/battle/Playout.h"
#include "core/Json.h"
#include "core/Log.h"

namespace {

// Printed by --help, and after the message of a wrong argument.
constexpr const char* usage = R"(fight LEFT RIGHT [options]      plays a fight between two line-ups
fight FILE [options]            plays the fight of every line of a file; a line's own options hold over these
fight --record FILE [--data]    writes the digest of every fight of a file behind its line

A line-up names fighters by nickname or id, with commas between: AM,CM,boss_0107. Waves are parted by "/".
A fighter may have its own level, rank and star: AM:40:7:3, a pool boss its difficulty: poolBoss_0001:2.
  --level N --rank N --star N   of everybody else (60, 8, 3)
  --mode arena|campaign         arena: both sides cast their ultimates alike (arena)
  --seed N                      (1)
  --times N                     plays that many seeds, from the given one on, and prints how often who wins
  --watch SECONDS               shows where everybody stands and what they do, that often
  --data FILE                   the game configuration (settings.en.json of the resource tree)
FIGHT_LOG=1 in the environment shows what the simulation logs.
)";

// What concerns this program and not the fight itself. With the defaults, each fight is played
// once and unwatched.
struct Options {
    std::string record, data;
    int times = 1, watch = 0;
};

Options readOptions(const std::vector<std::string>& words) {
    Options options;
    // The words come in pairs, a name and its value, hence steps of two. FightText::take has
    // already removed the words that belong to the fight, so whatever is left and not named here
    // is an error.
    for (std::size_t i = 0; i < words.size(); i += 2) {
        if (words[i] == "--record")
            options.record = words[i + 1];
        else if (words[i] == "--data")
            options.data = words[i + 1];
        else if (words[i] == "--watch")
            options.watch = ed::readWholeNumber(words[i + 1]);
        else if (words[i] == "--times")
            options.times = ed::readWholeNumber(words[i + 1]);
        else
            throw std::invalid_argument("unknown option " + words[i]);
    }
    if (options.times < 1 || options.watch < 0) throw std::invalid_argument("--times and --watch count upwards");
    return options;
}

std::string readFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    // On Linux a directory can be opened as a stream, so it needs a test of its own.
    if (!file || std::filesystem::is_directory(path)) throw std::invalid_argument("cannot read " + path);
    return std::string(std::istreambuf_iterator<char>(file), {});
}

// Beside this program lies the resource tree of the same build.
std::string defaultData() {
    char path[4096];
    const ssize_t length = readlink("/proc/self/exe", path, sizeof path);
    // readlink ends its text with no zero and returns -1 on failure, so the length is passed
    // along. On failure the program's path is empty, rfind finds nothing, and the result is a path
    // relative to the working directory.
    const std::string program(path, length > 0 ? length : 0);
    return program.substr(0, program.rfind('/') + 1) + "resources/server/settings.en.json";
}

void show(const ed::Engine& engine) {
    // A tick lasts 0.06 seconds.
    std::printf("%.1f s\n", engine.ticks * 0.06);
    for (const ed::Unit* unit : engine.unit_list) {
        // A unit that is casting shows the name of its skill, otherwise that of its action. The
        // name is a string_view without a closing zero, which is why it is printed with its
        // length.
        const std::string_view action = unit->current_skill ? unit->current_skill->conf.skillName : unit->action_name;
        std::printf("  %-16s at %5.0f,%4.0f  HP %7.0f  MP %4.0f  %.*s\n", unit->info.nickname.c_str(), unit->position.x,
                    unit->position.y, unit->getHp(), unit->getMp(), static_cast<int>(action.size()), action.data());
    }
}

void playOne(ed::Engine& engine, const ed::FightText& text, int watch) {
    // Seconds to ticks: 1 / 0.06 is 50 / 3. A watch of 3 gives 50 ticks, a watch of 1 gives 16,
    // rounded down. Zero means unwatched, and the test below keeps it out of the remainder.
    const int steps = watch * 50 / 3;
    const ed::Outcome outcome = playFight(engine, text.build(*engine.tables), [&] {
        if (steps > 0 && engine.ticks % steps == 0) show(engine);
    });
    // Zero stars without a win mean that time ran out; the right side has won in the remaining
    // case.
    const char* winner = outcome.isWon() ? "left wins" : outcome.stars == 0 ? "time is up" : "right wins";
    std::printf("%s after %.1f s, stars %d, digest %s\n", winner, outcome.seconds, outcome.stars,
                outcome.digestText().c_str());
    // The damage table is keyed by side, "0" for the left and "1" for the right.
    for (const char* side : {"0", "1"}) {
        std::printf("%s\n", side[0] == '0' ? "left" : "right");
        for (const Value& unit : outcome.damage[side].rows()) {
            const std::string id = unit["cid"].text(), name = engine.tables->getHeroConfById(id)["nickname"].text();
            std::printf("  %-16s %-12s %10.0f\n", name.c_str(), id.c_str(), unit["damage"].number());
        }
    }
}

// Takes the text by value, since the loop counts its seed up: seed 5 with 3 times plays seeds 5, 6
// and 7. The engine is used again for each fight.
void playMany(ed::Engine& engine, ed::FightText text, int times) {
    int won = 0, timeOuts = 0;
    double total = 0, shortest = 1e9, longest = 0;
    for (int i = 0; i < times; ++i, ++text.seed) {
        const ed::Outcome outcome = playFight(engine, text.build(*engine.tables));
        won += outcome.isWon();
        // Relies on a won fight having at least one star. The right side's wins are what remains:
        // of 10 fights with 6 won and 1 timed out, it has 3, or 30 %.
        timeOuts += outcome.stars == 0;
        total += outcome.seconds;
        shortest = std::min(shortest, outcome.seconds);
        longest = std::max(longest, outcome.seconds);
    }
    std::printf("%s against %s: left wins %.1f %%, right %.1f %%, time runs out in %.1f %%; %.1f s (%.1f to %.1f)\n",
                text.lineUps[0].c_str(), text.lineUps[1].c_str(), 100.0 * won / times,
                100.0 * (times - won - timeOuts) / times, 100.0 * timeOuts / times, total / times, shortest, longest);
}

// Comments and empty lines stay; a digest that is already there is replaced.
void record(ed::Engine& engine, const std::string& path) {
    // The new text is gathered whole before the file is opened for writing, so a line that cannot
    // be read as a fight throws while the old file is still untouched.
    std::string recorded;
    for (const std::string& line : ed::splitText(readFile(path), '\n')) {
        // Without " = " find returns npos and the whole line is the fight. "AM CM = old" becomes
        // "AM CM", and the new digest is put behind it.
        const std::string fight = line.substr(0, line.find(" = "));
        std::vector<std::string> words = ed::wordsOf(fight);
        const bool isFight = !words.empty() && !words[0].starts_with('#');
        recorded += isFight ? fight : line;
        if (isFight)
            recorded += " = " + playFight(engine, ed::FightText::take(words).build(*engine.tables)).digestText();
        recorded += '\n';
    }
    std::ofstream(path, std::ios::binary) << recorded;
}

// Order matters here: take removes the fight's own words from the list, and readOptions must find
// just the rest.
void run(std::vector<std::string> words) {
    if (std::ranges::find(words, "--help") != words.end()) return void(std::printf("%s", usage));
    const std::size_t given = words.size();
    const ed::FightText fight = ed::FightText::take(words);
    const Options options = readOptions(words);
    // Fewer words than were given means that take found a line-up or a fight option, which would
    // have no effect on the recorded lines.
    if (!options.record.empty() && words.size() != given)
        throw std::invalid_argument("what is recorded has its options in its own line");
    const std::string data = options.data.empty() ? defaultData() : options.data;
    // The tables are read once and serve all fights of this run.
    ed::Engine engine(std::make_shared<ed::FightTables>(parseJson(readFile(data))));
    if (!options.record.empty()) return record(engine, options.record);

    std::vector<ed::FightText> fights{fight};
    // A single line-up is the name of a file. Each of its lines is read with the command line's
    // fight as a starting point, and a digest behind the line is cut off, so recorded files can be
    // played too.
    if (fight.lineUps.size() == 1) {
        fights.clear();
        for (const std::string& line : ed::splitText(readFile(fight.lineUps[0]), '\n')) {
            std::vector<std::string> described = ed::wordsOf(line.substr(0, line.find(" = ")));
            if (!described.empty() && !described[0].starts_with('#'))
                fights.push_back(ed::FightText::take(described, fight));
        }
    }
    for (const ed::FightText& each : fights) {
        if (options.times == 1)
            playOne(engine, each, options.watch);
        else
            playMany(engine, each, options.times);
    }
}

}  // namespace

// Returns 0 when all was played and 2 for a wrong argument. Other exceptions are not caught here.
int main(int count, char** arguments) {
    setLogToStderr(std::getenv("FIGHT_LOG") != nullptr);
    try {
        run({arguments + 1, arguments + count});
        return 0;
    } catch (const std::invalid_argument& fault) {
        std::fprintf(stderr, "fight: %s\n\n%s", fault.what(), usage);
        return 2;
    }
}
