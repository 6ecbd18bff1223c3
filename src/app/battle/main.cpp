// fight: plays fights without a screen.
#include <unistd.h>

#include <charconv>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <iterator>
#include <map>
#include <optional>
#include <sstream>

#include "app/battle/Playout.h"
#include "core/Json.h"
#include "core/Log.h"

namespace {

constexpr const char* usage = R"(fight LEFT RIGHT [options]      plays a fight between two line-ups
fight FILE                      plays the fight of every line of a file, written like the command line

A line-up names fighters by nickname or id, with commas between: AM,CM,boss_0107. Waves are parted by "/".
A fighter may have its own level, rank and star: AM:40:7:3.
  --level N --rank N --star N   of everybody else (60, 8, 3)
  --mode arena|campaign         arena: both sides cast their ultimates alike (arena)
  --seed N                      (1)
  --times N                     plays the seeds from N on and prints how often who wins
  --data FILE                   the game configuration (settings.en.json of the resource tree)
)";

[[noreturn]] void fail(const std::string& why) {
    std::fprintf(stderr, "fight: %s\n\n%s", why.c_str(), usage);
    std::exit(2);
}

struct Options {
    std::vector<std::string> lineUps;
    std::string mode = "arena", data;
    int level = 60, rank = 8, star = 3, seed = 1, times = 1;
};

int number(const std::string& text) {
    int value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) fail("not a number: " + text);
    return value;
}

Options readOptions(const std::vector<std::string>& words) {
    Options options;
    const std::map<std::string, int*> numbers = {{"--level", &options.level},
                                                 {"--rank", &options.rank},
                                                 {"--star", &options.star},
                                                 {"--seed", &options.seed},
                                                 {"--times", &options.times}};
    const std::map<std::string, std::string*> texts = {{"--mode", &options.mode}, {"--data", &options.data}};
    for (std::size_t i = 0; i < words.size(); ++i) {
        if (!words[i].starts_with("--")) {
            options.lineUps.push_back(words[i]);
            continue;
        }
        if (i + 1 == words.size()) fail("nothing follows " + words[i]);
        if (const auto entry = numbers.find(words[i]); entry != numbers.end())
            *entry->second = number(words[++i]);
        else if (const auto text = texts.find(words[i]); text != texts.end())
            *text->second = words[++i];
        else
            fail("unknown option " + words[i]);
    }
    return options;
}

std::vector<std::string> split(const std::string& text, char separator) {
    std::vector<std::string> parts;
    std::istringstream stream(text);
    for (std::string part; std::getline(stream, part, separator);) parts.push_back(part);
    return parts;
}

std::optional<std::string> readFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) return {};
    return std::string(std::istreambuf_iterator<char>(file), {});
}

// Beside this program lies the resource tree of the same build.
std::string defaultData() {
    char path[4096];
    const ssize_t length = readlink("/proc/self/exe", path, sizeof path);
    const std::string program(path, length > 0 ? length : 0);
    return program.substr(0, program.rfind('/') + 1) + "resources/server/settings.en.json";
}

class Fights {
public:
    explicit Fights(const Value& dictionary)
        : dictionary_(dictionary), engine_(std::make_shared<ed::FightTables>(dictionary)) {}

    void play(const Options& options) {
        if (options.lineUps.size() != 2) fail("a fight needs two line-ups");
        if (options.times == 1)
            playOne(options);
        else
            playMany(options);
    }

private:
    std::string idOf(const std::string& name) const {
        if (engine_.tables->getHeroConfById(name)) return name;
        std::string found;
        dictionary_["heroConfig_hero"].eachEntry([&](std::string_view id, const Value& hero) {
            if (found.empty() && hero["nickname"].text() == name) found = id;
        });
        if (found.empty()) fail("nobody is called " + name);
        return found;
    }

    ed::HeroFightInfo fighter(const std::string& text, const Options& options) const {
        const std::vector<std::string> parts = split(text, ':');
        const auto part = [&](std::size_t i, int otherwise) { return parts.size() > i ? number(parts[i]) : otherwise; };
        ed::NpcToken token;
        token.id = idOf(parts.empty() ? "" : parts[0]);
        token.lv = part(1, options.level);
        token.rank = part(2, options.rank);
        token.star = part(3, options.star);
        token.enchant = 5;
        if (token.id.starts_with("boss_")) return engine_.tables->getBossFightInfo(token.id, token.rank, token.star);
        return engine_.tables->convertNpcAttr(token);
    }

    std::vector<std::vector<ed::HeroFightInfo>> lineUp(const std::string& text, const Options& options) const {
        std::vector<std::vector<ed::HeroFightInfo>> waves;
        for (const std::string& wave : split(text, '/')) {
            waves.emplace_back();
            for (const std::string& name : split(wave, ',')) waves.back().push_back(fighter(name, options));
        }
        return waves;
    }

    ed::Fight fight(const Options& options, int seed) const {
        ed::Fight fight;
        fight.fight_info =
            engine_.tables->fight(lineUp(options.lineUps[0], options), lineUp(options.lineUps[1], options));
        fight.extra_info.set("waves", fight.fight_info[1].size());
        if (options.mode == "arena")
            fight.extra_info.set("pvpInfo", Value::table({{"pvpMode", "attack"}}));
        else if (options.mode == "campaign")
            fight.extra_info.set("stageType", STAGE_TYPE_NORMAL);
        else
            fail("unknown mode " + options.mode);
        fight.seed = seed;
        return fight;
    }

    void playOne(const Options& options) {
        const ed::Outcome outcome = playFight(engine_, fight(options, options.seed));
        const char* winner = outcome.isWon() ? "left wins" : outcome.stars == 0 ? "time is up" : "right wins";
        std::printf("%s after %.1f s, stars %d, digest %016llx\n", winner, outcome.seconds, outcome.stars,
                    static_cast<unsigned long long>(outcome.digest));
        for (const char* side : {"0", "1"}) {
            std::printf("%s\n", side[0] == '0' ? "left" : "right");
            for (const Value& unit : outcome.damage[side].rows())
                std::printf("  %-16s %-12s %10.0f\n", nickname(unit["cid"].text()).c_str(), unit["cid"].text().c_str(),
                            unit["damage"].number());
        }
    }

    void playMany(const Options& options) {
        int won = 0, timeOuts = 0;
        double total = 0, shortest = 1e9, longest = 0;
        for (int i = 0; i < options.times; ++i) {
            const ed::Outcome outcome = playFight(engine_, fight(options, options.seed + i));
            won += outcome.isWon();
            timeOuts += outcome.stars == 0;
            total += outcome.seconds;
            shortest = std::min(shortest, outcome.seconds);
            longest = std::max(longest, outcome.seconds);
        }
        std::printf(
            "%s against %s: left wins %.1f %%, right %.1f %%, time runs out in %.1f %%; %.1f s (%.1f to %.1f)\n",
            options.lineUps[0].c_str(), options.lineUps[1].c_str(), 100.0 * won / options.times,
            100.0 * (options.times - won - timeOuts) / options.times, 100.0 * timeOuts / options.times,
            total / options.times, shortest, longest);
    }

    std::string nickname(const std::string& id) const { return engine_.tables->getHeroConfById(id)["nickname"].text(); }

    Value dictionary_;
    ed::Engine engine_;
};

}  // namespace

int main(int count, char** arguments) {
    setLogToStderr(std::getenv("FIGHT_LOG") != nullptr);
    const Options options = readOptions({arguments + 1, arguments + count});
    if (options.lineUps.empty()) fail("no line-up is given");
    const std::string data = options.data.empty() ? defaultData() : options.data;
    const std::optional<std::string> configuration = readFile(data);
    if (!configuration) fail("cannot read the game configuration " + data);
    Fights fights(parseJson(*configuration));
    if (options.lineUps.size() == 2) return fights.play(options), 0;

    const std::optional<std::string> list = readFile(options.lineUps[0]);
    if (!list) fail("cannot read " + options.lineUps[0]);
    for (const std::string& line : split(*list, '\n')) {
        std::istringstream words(line);
        const std::vector<std::string> fight{std::istream_iterator<std::string>(words), {}};
        if (!fight.empty() && !fight[0].starts_with('#')) fights.play(readOptions(fight));
    }
    return 0;
}
