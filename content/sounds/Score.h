#pragma once
// Music as people write it: see README.md.

#include <limits>
#include <string>
#include <string_view>
#include <vector>

#include "content/sounds/Mix.h"

enum class Part { Melody, Bass, Rest, Drum };

struct Note {
    Tone tone;
    double start = 0;
    Place place;
    Part part = Part::Rest;
    // When a hand stops it.
    double until = std::numeric_limits<double>::infinity();
};

struct Phrase {
    std::string name;
    int firstBar, bars;
};

struct Score {
    // Of a loop; other sounds last until their notes have rung out.
    double seconds = 0, room = 0.3;
    std::vector<Note> notes;
    std::vector<Phrase> phrases;
    // When each bar begins, and the end of the last.
    std::vector<double> barTimes;
};

// Throws std::runtime_error naming file and line.
Score parseScore(std::string_view text, std::string_view source);

// "bell:c5>e5@0.1*0.5~0.3": instrument, note, another to which it slides, start, loudness and length, of which the last
// four may be missing.
Note parseEvent(std::string_view text);

// Everybody, or only those for whom `plays` answers true.
Mix play(const Score& score, bool loops, bool (*plays)(const Note&) = nullptr);
