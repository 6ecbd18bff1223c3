#pragma once
// Everything that sounds is made here: notes of a few warm instruments, as samples.

#include <string_view>
#include <vector>

constexpr int sampleRate = 44100;
using Samples = std::vector<float>;

// pitch in half tones, 69 = a4 (440 Hz); drums do not care much. The sound may ring on after its length.
// Throws for an unknown instrument.
Samples playNote(std::string_view instrument, double pitch, double seconds);

// "c4", "f#5", "bb3"; throws for anything else.
double pitchOf(std::string_view name);
