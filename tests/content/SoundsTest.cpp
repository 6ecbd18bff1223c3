/*
 * Checks the sound code from single notes up to a saved loop. Notes are measured for pitch and
 * brightness, scores are parsed and their notes compared in seconds, and whole pieces are played
 * into a Mix whose levels are examined. The last test writes a file and loads it through
 * SDL_mixer, so it needs audio that can be opened.
 */
#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <numbers>
#include <stdexcept>

#include "content/sounds/Score.h"

namespace {

// Correlates the note with a sine and a cosine of one frequency, which makes the result
// independent of phase. It skips the first twentieth of a second, where the attack blurs the
// pitch, and takes at most half a second. The sum is not divided by the length, so compare results
// of the same note only.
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
    for (const char* instrument :
         {"lute", "harp", "bass", "marimba", "bell", "flute", "horn", "brass", "fiddle", "strings"}) {
        for (const char* name : {"c3", "f#4", "bb5"}) {
            const double pitch = pitchOf(name);
            const Samples note = playNote({instrument, pitch, 0.8});
            double best = 0, bestCents = 0;
            // Searches 60 hundredths of a semitone to either side in steps of 2. Pitch 69 is 440
            // Hz and 12 more doubles it. A best match up to 8 away is accepted.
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

// What is written, in seconds and names.
struct Expected {
    const char *instrument, *note;
    double start, seconds;
};

void expectNotes(const char* text, double seconds, std::initializer_list<Expected> expected) {
    SCOPED_TRACE(text);
    const Score score = parseScore(text, "test");
    EXPECT_DOUBLE_EQ(score.seconds, seconds);
    // Notes are compared by position, so the order matters, and the sizes must agree before the
    // list is indexed.
    ASSERT_EQ(score.notes.size(), expected.size());
    for (std::size_t i = 0; i < expected.size(); ++i) {
        const Note& note = score.notes[i];
        const auto& [instrument, name, start, length] = expected.begin()[i];
        EXPECT_EQ(note.tone.instrument, instrument) << i;
        EXPECT_DOUBLE_EQ(note.tone.pitch, pitchOf(name)) << i;
        EXPECT_NEAR(note.start, start, 0.025) << i << ": nobody plays exactly on the beat";
        EXPECT_DOUBLE_EQ(note.tone.seconds, length) << i;
    }
}

// At tempo 60 a bar lasts 4 seconds. In C Am/G the second bar is halved, and the four steps repeat
// in it: step 0 falls on Am and gives e3, 1+2 falls on G and gives b3 and d4. In the last score a
// bar is 8 units, so c5:4 lasts 2 seconds and the joined ~e5:2 adds 1 to the same note. Notes are
// listed by instrument and not by time: the flute at 12 stands before the tom at 4.
TEST(Score, PlaysEachPhraseAsItIsWritten) {
    // Chords move by the nearest way, and within a bar where they change.
    expectNotes("tempo 60\nchords A: C Am/G\n[lute low=e3]\nA: steps 0 - 1+2 -\n", 8,
                {{"lute", "e3", 0, 2},
                 {"lute", "g3", 2, 2},
                 {"lute", "c4", 2, 2},
                 {"lute", "e3", 4, 2},
                 {"lute", "b3", 6, 2},
                 {"lute", "d4", 6, 2}});
    // One step fills the whole bar, but the chord changes halfway, so it becomes two notes of 2
    // seconds.
    expectNotes("tempo 60\nchords A: C/G\n[horn low=c3]\nA: steps 0\n", 4,
                {{"horn", "c3", 0, 2}, {"horn", "d3", 2, 2}});
    // A phrase that returns, two bars in turn, and a joined note.
    expectNotes(
        "tempo 60\nchords A: C\nchords B: F G\nchords A2: C\n[flute]\nA A2: c5:4 ~e5:2 .:2\n[tom]\nB: steps x | - x\n",
        16, {{"flute", "c5", 0, 3}, {"flute", "c5", 12, 3}, {"tom", "c3", 4, 4}, {"tom", "c3", 10, 2}});
}

TEST(Score, SaysWhatIsWrongWithIt) {
    // Among the faults: h4 is no note, c4:6 leaves a bar of 8 unfilled, B has no chords, a note
    // cannot be joined to a rest, and chords must come before the instruments.
    for (const char* fault : {"chords A: C\n[lute]\nA: h4:8\n", "chords A: C\n[lute]\nA: c4:6\n",
                              "chords A: C\n[lute]\nB: c4:8\n", "chords A loud: C\n", "chords A: C\n[lute gian=0.5]\n",
                              "chords A: Cx\n", "chords A: C\n[flute]\nA: .:4 ~c5:4\n", "[lute]\nchords A: C\n"})
        EXPECT_THROW(parseScore(fault, "test"), std::runtime_error) << fault;
    EXPECT_THROW(parseEvent("bell"), std::runtime_error);
}

TEST(Score, ALouderNoteIsBrighter) {
    const auto brightness = [](const char* instrument, double force) {
        Mix mix(1, false);
        mix.add(playNote({instrument, 60, 0.5, force}), 0);
        // Subtracting the loudness of the whole leaves the share of the high band, so a note that
        // is merely louder gains nothing.
        return mix.between(2000, 20000).loudness() - mix.loudness();
    };
    for (const char* instrument : {"lute", "horn", "strings", "bell"})
        EXPECT_GT(brightness(instrument, 6), brightness(instrument, -6) + 1) << instrument;
}

TEST(Score, RepeatedNotesAreToldApartAndJoinedOnesFlow) {
    // How far the sound sinks where the second note begins.
    const auto gap = [](const std::string& instrument, const char* notes) {
        // At tempo 120 each of the two notes lasts a second. The room is set to 0 because its echo
        // would fill the gap.
        const std::string text = "tempo 120\nroom 0\nchords A: C\n[" + instrument + "]\nA: " + notes + "\n";
        const std::vector<double> levels = play(parseScore(text, "test"), false).levels();
        // Compares a level within the first note with the lowest of the levels 36 to 45, around
        // the change. The larger the result, the deeper the gap.
        return decibels(levels[32]) - decibels(*std::min_element(levels.begin() + 36, levels.begin() + 46));
    };
    for (const char* instrument : {"horn", "brass", "flute", "fiddle"})
        EXPECT_GT(gap(instrument, "a4:4 a4:4"), gap(instrument, "a4:4 ~b4:4") + 3) << instrument;
}

TEST(Mix, ALoopHearsItsEndAtItsBeginningAndPlaysAsLongAsItIs) {
    Mix mix(1, true);
    // Begins 0.1 seconds before the end of a loop of 1 second and sounds for 0.5, so the rest has
    // to ring on at the beginning.
    mix.add(playNote({"bell", 69, 0.5}), 0.9);
    mix.addRoom(0.3);
    mix.level(-20);
    EXPECT_LT(mix.seam(), 1);
    EXPECT_NEAR(mix.loudness(), -20, 0.5);

    const std::string file = std::filesystem::temp_directory_path() / "loop.mp3";
    mix.save(file);
    // Chunks are converted to the format opened here, so it must be opened before loading. Two
    // channels of 16 bits make 4 bytes a frame, which the length below counts on; padding left by
    // the MP3 would show there.
    ASSERT_EQ(Mix_OpenAudio(sampleRate, AUDIO_S16, 2, 1024), 0) << Mix_GetError();
    Mix_Chunk* chunk = Mix_LoadWAV(file.c_str());
    ASSERT_TRUE(chunk) << Mix_GetError();
    EXPECT_EQ(chunk->alen, mix.frames() * 4);
    Mix_FreeChunk(chunk);
    Mix_CloseAudio();
    std::filesystem::remove(file);
}

}  // namespace
