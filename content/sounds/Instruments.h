#pragma once
// Everything that sounds is made here: notes of a few warm instruments, as samples.

#include <compare>
#include <string>
#include <string_view>
#include <vector>

constexpr int sampleRate = 44100;
using Samples = std::vector<float>;

// The note moves on to another pitch, without beginning anew.
struct Slide {
    double at, pitch, seconds;
    auto operator<=>(const Slide&) const = default;
};

struct Tone {
    std::string instrument;
    // In half tones, 69 = a4 (440 Hz); drums do not care much. The sound may ring on after its length.
    double pitch, seconds;
    // In decibels above a common note: a louder one is brighter. How loud it is in the mix, the mix says.
    double force = 0;
    // Another stroke of the same hand, or another row of players.
    int take = 0;
    std::vector<Slide> slides;
    auto operator<=>(const Tone&) const = default;
};

// Throws for an unknown instrument.
Samples playNote(const Tone& tone);

// Its notes ring on until a hand stops them.
bool isPlucked(std::string_view instrument);

// "c4", "f#5", "bb3"; throws for anything else.
double pitchOf(std::string_view name);
