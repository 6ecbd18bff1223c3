/*
 * Turns two column files into scores with a file name and a loudness. The ingredients are read
 * first, because the notes of an effect may name them and readNotes puts their notes in place,
 * ingredients within ingredients too. A row then gives its takes, either written out between bars
 * or made from the first by playAgain, and addTakes names them. A row with "before" adds a second
 * set of sounds, without room and at one fixed loudness.
 */
#include "content/sounds/Effects.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <set>
#include <sstream>
#include <stdexcept>

#include "content/common/Columns.h"

namespace {

using Notes = std::vector<Note>;
using Ingredients = std::map<std::string, std::string>;

constexpr double letGoLoudness = -27;

// "bell:c5" is a note, "creak@0.1*0.5" an ingredient.
Notes readNotes(const std::string& text, const Ingredients& ingredients) {
    Notes notes;
    for (const std::string& word : wordsOf(text)) {
        if (word.find(':') != std::string::npos) {
            notes.push_back(parseEvent(word));
            continue;
        }
        const std::size_t end = std::min(word.find_first_of("@*"), word.size());
        const auto found = ingredients.find(word.substr(0, end));
        if (found == ingredients.end()) throw std::runtime_error("no such ingredient: " + word);
        // Its place and its loudness are written like those of a note.
        const Note place = parseEvent("wood:c4" + word.substr(end));
        for (Note note : readNotes(found->second, ingredients)) {
            note.start += place.start;
            note.place.gain *= place.place.gain;
            notes.push_back(note);
        }
    }
    return notes;
}

// The same blow once more: nobody strikes twice in the same way. What has a tune keeps it.
Notes playAgain(Notes notes, int take) {
    static const std::set<std::string_view> tuned = {"bell",  "harp",  "lute",    "marimba", "horn",
                                                     "brass", "flute", "strings", "gong"};
    // Take 1 sinks by 1.6 semitones, take 2 rises by 1.3, take 3 stays; then the shifts repeat.
    constexpr double shifts[] = {0, -1.6, 1.3};
    unsigned seed = take;
    // The seed is the take alone, so each run gives the same unevenness. Eight bits from the
    // middle are scaled to 0 to 1.
    const auto uneven = [&seed] { return ((seed = seed * 1103515245 + 12345) >> 16 & 255) / 255.0; };
    for (Note& note : notes) {
        if (!tuned.contains(note.tone.instrument)) note.tone.pitch += shifts[take % 3];
        note.tone.take = take;
        note.start += 0.008 * uneven();
        note.place.gain *= std::pow(10, 0.1 * (uneven() - 0.5));
    }
    return notes;
}

void addTakes(std::vector<Effect>& effects, const std::string& file, const std::vector<Notes>& takes, double room,
              double loudness) {
    for (std::size_t i = 0; i < takes.size(); ++i) {
        Score score;
        score.room = room;
        score.notes = takes[i];
        effects.push_back({i == 0 ? file : file + "_" + std::to_string(i + 1), score, loudness});
    }
}

}  // namespace

std::vector<Effect> readEffects(const std::string& folder) {
    Ingredients ingredients;
    for (const Value& row : readColumns(folder + "/ingredients.txt"))
        ingredients[row["name"].text()] = row["notes"].text();

    std::vector<Effect> effects;
    for (const Value& row : readColumns(folder + "/effects.txt")) {
        const std::string file = row["name"].text();
        std::vector<Notes> takes;
        std::istringstream texts(row["notes"].text());
        for (std::string text; std::getline(texts, text, '|');) {
            const Notes notes = readNotes(text, ingredients);
            takes.push_back(takes.empty() ? notes : playAgain(notes, static_cast<int>(takes.size())));
        }
        // An empty text yields no take at all, not one empty take, and is caught here before
        // takes[0] is read.
        if (takes.empty()) throw std::runtime_error("effects.txt has no notes for " + file);
        for (int take = 1; take < row["takes"].number(); ++take) takes.push_back(playAgain(takes[0], take));
        addTakes(effects, file, takes, row["room"].number(), row["loud"].number());

        if (!row.has("before")) continue;
        std::vector<Notes> before{readNotes(row["before"].text(), ingredients)};
        for (std::size_t take = 1; take < takes.size(); ++take)
            before.push_back(playAgain(before[0], static_cast<int>(take)));
        // Without a slash find gives npos, which wraps to 0 with the 1 added, so the whole name is
        // kept.
        addTakes(effects, "sound/" + file.substr(file.find('/') + 1), before, 0, letGoLoudness);
    }
    return effects;
}
