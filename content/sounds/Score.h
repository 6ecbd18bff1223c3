#pragma once
// Music as people write it: see README.md.

#include <string>
#include <string_view>
#include <vector>

#include "content/sounds/Mix.h"

struct Note {
    std::string instrument;
    double pitch, start, seconds, gain, pan;
};

struct Score {
    // Of a loop; other sounds last until their notes have rung out.
    double seconds = 0, room = 0.3;
    std::vector<Note> notes;
};

// Throws std::runtime_error naming file and line.
Score parseScore(std::string_view text, std::string_view source);

// "bell:c5@0.1*0.5~0.3": instrument, note, start, loudness and length, of which the last three may be missing.
Note parseEvent(std::string_view text);

Mix play(const Score& score, bool loops);
