/*
 * Composes a tune for each hero of the table, in the order of its rows. The role chooses the
 * instrument, body and sex the height, and a number made from the nickname the steps and the
 * rhythm, so nothing changes between runs. Tunes already given are remembered, and a later hero
 * whose pitches are taken tries the next number; moving rows can therefore change who gets which
 * tune.
 */
#include "content/sounds/Greetings.h"

#include <algorithm>
#include <cctype>
#include <map>
#include <set>
#include <stdexcept>

#include "content/common/Columns.h"

namespace {

const std::map<std::string, std::string> roleInstruments = {
    {"tank", "horn"}, {"bruiser", "brass"}, {"assassin", "marimba"}, {"archer", "lute"},
    {"mage", "bell"}, {"healer", "flute"},  {"control", "harp"},
};
const std::map<std::string, double> planPitches = {
    {"giant", 57}, {"beast", 57},  {"heavy", 58},  {"serpent", 61},
    {"light", 67}, {"archer", 67}, {"caster", 68}, {"machine", 70},
};

template <class Map>
typename Map::mapped_type named(const Map& map, const Value& row, const char* column) {
    const auto found = map.find(row[column].text());
    if (found == map.end())
        throw std::runtime_error("no greeting for the " + std::string(column) + " of " + row["nickname"].text());
    return found->second;
}

// d e g a fit whatever music plays.
double ladder(int step) {
    constexpr int tones[] = {2, 4, 7, 9};
    // Four steps make an octave, so a pitch divided by 3 is its step: 57 gives 19, and that gives
    // 12 * 4 + 9 = 57. Steps must not be negative; the lowest played is 15.
    return 12 * (step / 4) + tones[step % 4];
}

// Three notes; `number` chooses among the tunes that suit him.
Score greeting(const Value& hero, unsigned number) {
    const std::string name = hero["nickname"].text(), instrument = named(roleInstruments, hero, "role");
    const double voice = named(planPitches, hero, "plan") + (hero["sex"].text() == "female" ? 5 : 0);
    unsigned seed = 5381 + number;
    // Through unsigned char a letter outside ASCII counts the same whether char is signed or not.
    for (const char letter : name) seed = seed * 33 + static_cast<unsigned char>(letter);
    Score score;
    int step = static_cast<int>(voice / 3) + static_cast<int>(seed % 4);
    for (int i = 0; i < 3; ++i) {
        constexpr int ways[] = {1, 2, -1, -2};
        score.notes.push_back({{instrument, ladder(step), i == 2 ? 0.45 : 0.12}, i * (seed % 3 ? 0.13 : 0.17)});
        // Each move takes two other bits of the seed: 3 and 4, then 7 and 8.
        step += ways[(seed >> (4 * i + 3)) % std::size(ways)];
    }
    return score;
}

}  // namespace

std::vector<Greeting> greetings(const std::string& heroes) {
    std::vector<Greeting> result;
    std::set<std::string> known;
    std::set<std::vector<double>> taken;
    for (const Value& hero : readColumns(heroes)) {
        const std::string id = hero["id"].text();
        const std::string nickname = hero["nickname"].text();
        // Monsters join nobody; a figure may stand for several fighters.
        if (!id.starts_with("hero_") || id[5] == '0' || !known.insert(nickname).second) continue;
        std::string name = nickname;
        std::transform(name.begin(), name.end(), name.begin(),
                       [](unsigned char c) { return static_cast<char>(std::toupper(c)); });
        // No two greet alike: who comes later takes the next tune.
        Score score;
        std::vector<double> tune;
        // An empty tune means nothing has been tried yet. Only pitches are compared: the same
        // three on another instrument count as taken.
        for (unsigned number = 0; tune.empty() || !taken.insert(tune).second; ++number) {
            score = greeting(hero, number);
            tune.clear();
            for (const Note& note : score.notes) tune.push_back(note.tone.pitch);
        }
        result.push_back({nickname, "sound/" + name + "_show", score});
    }
    return result;
}
