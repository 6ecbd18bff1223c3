#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <cmath>
#include <filesystem>
#include <numbers>
#include <stdexcept>

#include "content/sounds/Score.h"

namespace {

double strengthAt(const Samples& samples, double frequency) {
    double real = 0, imaginary = 0;
    const std::size_t from = sampleRate / 20, to = std::min(samples.size(), from + sampleRate / 2);
    for (std::size_t i = from; i < to; ++i) {
        const double angle = 2 * std::numbers::pi * frequency * static_cast<double>(i) / sampleRate;
        real += samples[i] * std::cos(angle);
        imaginary += samples[i] * std::sin(angle);
    }
    return std::hypot(real, imaginary);
}

TEST(Instruments, AreInTune) {
    for (const char* instrument : {"lute", "harp", "bass", "marimba", "bell", "flute", "horn", "brass", "strings"}) {
        for (const char* name : {"c3", "f#4", "bb5"}) {
            const double pitch = pitchOf(name);
            const Samples note = playNote(instrument, pitch, 0.8);
            double best = 0, bestCents = 0;
            for (double cents = -60; cents <= 60; cents += 2) {
                const double strength = strengthAt(note, 440 * std::exp2((pitch - 69 + cents / 100) / 12));
                if (strength > best) {
                    best = strength;
                    bestCents = cents;
                }
            }
            EXPECT_LE(std::abs(bestCents), 8) << instrument << " " << name;
        }
    }
}

TEST(Score, PlaysChordsAndMelodiesInTime) {
    const Score score = parseScore(
        "tempo 60\nchords C Am/G\n[lute]\nsteps 0 - 2+3 -\n[flute from=2]\nskip 1\ne5:3 .:1 bb4:4\n", "test");
    EXPECT_DOUBLE_EQ(score.seconds, 8);
    struct {
        const char *instrument, *note;
        double start, seconds;
    } const expected[] = {
        {"lute", "c3", 0, 2}, {"lute", "g3", 2, 2}, {"lute", "c4", 2, 2},    {"lute", "a3", 4, 2},
        {"lute", "d4", 6, 2}, {"lute", "g4", 6, 2}, {"flute", "e5", 4, 1.5}, {"flute", "bb4", 6, 2},
    };
    ASSERT_EQ(score.notes.size(), std::size(expected));
    for (std::size_t i = 0; i < std::size(expected); ++i) {
        EXPECT_EQ(score.notes[i].instrument, expected[i].instrument) << i;
        EXPECT_DOUBLE_EQ(score.notes[i].pitch, pitchOf(expected[i].note)) << i;
        EXPECT_DOUBLE_EQ(score.notes[i].start, expected[i].start) << i;
        EXPECT_DOUBLE_EQ(score.notes[i].seconds, expected[i].seconds) << i;
    }
    EXPECT_THROW(parseScore("chords C\n[lute]\nh4:2\n", "test"), std::runtime_error);
    EXPECT_THROW(parseEvent("bell"), std::runtime_error);
}

TEST(Mix, ALoopHearsItsEndAtItsBeginningAndPlaysAsLongAsItIs) {
    Mix mix(1, true);
    mix.add(playNote("bell", 69, 0.5), 0.9, 1);
    mix.level();
    EXPECT_LT(mix.seam(), 1);
    EXPECT_NEAR(mix.loudness(), -20, 0.5);

    const std::string file = std::filesystem::temp_directory_path() / "loop.mp3";
    mix.save(file);
    ASSERT_EQ(Mix_OpenAudio(sampleRate, AUDIO_S16, 2, 1024), 0) << Mix_GetError();
    Mix_Chunk* chunk = Mix_LoadWAV(file.c_str());
    ASSERT_TRUE(chunk) << Mix_GetError();
    EXPECT_EQ(chunk->alen, mix.frames() * 4);
    Mix_FreeChunk(chunk);
    Mix_CloseAudio();
    std::filesystem::remove(file);
}

}  // namespace
