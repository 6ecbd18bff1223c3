/*
 * Checks sounds and music by what comes out of the mixer: SDL's disk driver writes the output to a
 * file, which is read back as floats and measured. `wave` makes the sound files, `hear` opens the
 * audio, runs the actions of a test and returns the samples, and `listen` waits inside such an
 * action until enough has been written. The tests then look at peaks, counts of loud samples or
 * steps between neighbours. Samples of the left and right side alternate, so a second is 88200 of
 * them.
 */
#include "platform/Audio.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <functional>
#include <numbers>
#include <span>
#include <vector>

#include "platform/Files.h"
#include "tests/LogLines.h"
#include "tests/TemporaryFolder.h"

TEST(Audio, MissingAndDamagedSoundsAreReportedAndStaySilent) {
    const TemporaryFolder folder;
    const std::string damaged = folder.path + "damaged.mp3", missing = folder.path + "missing.mp3",
                      ahead = folder.path + "ahead.mp3";
    for (const std::string& file : {damaged, ahead}) ASSERT_TRUE(writeFile(file, "no sound at all"));
    const LogLines log;
    audio::open();
    audio::loadAhead(ahead);
    for (const std::string& file : {damaged, missing, ahead}) {
        for (int i = 0; i < 3; ++i) audio::playEffect(file);
        audio::playMusic(file);
        // Each file is tried at least four times, but repeated failures must not fill the log.
        EXPECT_EQ(log.count(file), 2) << file;
    }
    // A sound that could not be loaded doesn't count as played.
    EXPECT_EQ(audio::lastEffect(), "");
    EXPECT_EQ(audio::currentMusic(), "");
    audio::close();
}

namespace {

// A quarter of a second, over and over without a seam; full loudness is 1.
std::string wave(double loudness = 0.5) {
    constexpr std::uint32_t samples = 11025, bytes = samples * 2, rate = 44100;
    // Exactly 105 cycles fit into the 11025 samples, so the end meets the beginning. That makes
    // 105 samples a cycle, or 420 Hz.
    constexpr double step = 105 * 2 * std::numbers::pi / samples;
    std::string file = "RIFF....WAVEfmt ";
    // Writes as many bytes as the type of the value has, so the casts below decide the width of
    // each header field.
    const auto put = [&file](std::size_t at, auto value) { std::memcpy(file.data() + at, &value, sizeof value); };
    // The header must have its full 44 bytes before anything is put into it; the samples are
    // appended behind.
    file.resize(44);
    std::memcpy(file.data() + 36, "data", 4);
    put(4, 36 + bytes);
    put(16, std::uint32_t(16));
    put(20, std::uint16_t(1));
    put(22, std::uint16_t(1));
    put(24, rate);
    // One channel of 16 bits takes 2 bytes a sample, which gives 88200 bytes a second.
    put(28, rate * 2);
    put(32, std::uint16_t(2));
    put(34, std::uint16_t(16));
    put(40, bytes);
    for (std::uint32_t i = 0; i < samples; ++i) {
        const auto sample = static_cast<std::int16_t>(32767 * loudness * std::sin(i * step));
        file.append(reinterpret_cast<const char*>(&sample), sizeof sample);
    }
    return file;
}

// Until so much more has reached the speakers, however long a busy machine takes for it.
void listen(const std::string& folder, double seconds) {
    const auto heard = [&] { return std::filesystem::file_size(folder + "heard.raw"); };
    // Counted from what is already in the file, in stereo floats: 0.2 seconds are 8820 frames of 8
    // bytes, 70560 bytes more. The file only grows while the audio is open, so call this between
    // open and close.
    const auto end = heard() + static_cast<std::uintmax_t>(seconds * 44100) * 2 * sizeof(float);
    while (heard() < end) SDL_Delay(1);
}

// All that reaches the speakers while something is done.
std::vector<float> hear(const std::string& folder, const std::function<void()>& act) {
    const std::string heard = folder + "heard.raw";
    // The driver and its file are chosen when the audio opens, so both must be set before.
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", heard.c_str(), 1);
    audio::open();
    act();
    // Gives the last thing that `act` started time to reach the file.
    listen(folder, 0.2);
    // Closing comes before reading, so that the file is complete.
    audio::close();
    // Tests that open the audio later write no file and need no speakers.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    const std::string bytes = files.read(heard).value_or("");
    std::vector<float> samples(bytes.size() / sizeof(float));
    std::memcpy(samples.data(), bytes.data(), samples.size() * sizeof(float));
    return samples;
}

// Starts the sounds directly one after another, so they overlap, and returns the largest deviation
// from silence in the mix.
float peakOf(const std::string& folder, const std::vector<std::string>& sounds) {
    float peak = 0;
    for (const float sample : hear(folder, [&] {
             for (const std::string& sound : sounds) audio::playEffect(sound);
         }))
        peak = std::max(peak, std::abs(sample));
    return peak;
}

}  // namespace

TEST(Audio, ManySoundsAtOnceAreNotCutOffAndTheSameOneIsHeardOnce) {
    const TemporaryFolder folder;
    std::vector<std::string> different;
    for (int i = 0; i < 40; ++i) {
        different.push_back(folder.path + std::to_string(i) + ".mp3");
        // All files have the same content, so only their names make them different sounds.
        ASSERT_TRUE(writeFile(different.back(), wave()));
    }
    const float one = peakOf(folder.path, {different[0]});
    EXPECT_GT(one, 0.3f);
    // Three copies that added up would be about three times as loud as one.
    EXPECT_NEAR(peakOf(folder.path, std::vector(3, different[0])), one, 0.01f);
    // Forty equal waves add up to far more than 1; the mix has to be held just below it instead of
    // being clipped.
    EXPECT_NEAR(peakOf(folder.path, different), 0.95f, 0.01f);
}

TEST(Audio, TakesOfASoundAreHeardInTurn) {
    const TemporaryFolder folder;
    ASSERT_TRUE(writeFile(folder.path + "hit.mp3", wave(0.1)));
    ASSERT_TRUE(writeFile(folder.path + "hit_2.mp3", wave(0.5)));
    const auto peakAfter = [&](int times) {
        return std::ranges::max(hear(folder.path, [&] {
            for (int i = 0; i < times; ++i) {
                audio::playEffect(folder.path + "hit.mp3");
                // The pause separates the plays, since the same sound started several times at
                // once is heard only once.
                listen(folder.path, 0.1);
            }
        }));
    };
    EXPECT_LT(peakAfter(1), 0.15f);
    // The second play must bring the louder take from hit_2.mp3, which is found through the name
    // of the first.
    EXPECT_GT(peakAfter(2), 0.3f);
}

TEST(Audio, SoundsAreForgottenButNotWhileTheyAreHeard) {
    const TemporaryFolder folder;
    const std::string file = folder.path + "hit.mp3";
    const std::vector<float> heard = hear(folder.path, [&] {
        for (const double loudness : {0.5, 0.1}) {
            ASSERT_TRUE(writeFile(file, wave(loudness)));
            audio::playEffect(file);
            // The sound has only just begun and must survive this. After 0.4 seconds the quarter
            // second is over, and the second call has to forget it, so that the next round reads
            // the quieter file written under the same name.
            audio::dropUnused();
            listen(folder.path, 0.4);
            audio::dropUnused();
        }
    });
    // The first from its beginning to its end, on both sides; the second is too quiet.
    const auto loud = std::ranges::count_if(heard, [](float sample) { return std::abs(sample) > 0.15f; });
    // The sound has 11025 frames on two sides, 22050 samples. With a peak of 0.3, a sine is above
    // 0.15 for two thirds of the time, about 14700. If the loud version were heard again from
    // memory, the count would double and pass the upper limit.
    EXPECT_GT(loud, 14000);
    EXPECT_LT(loud, 22050);
}

TEST(Audio, MusicStepsBackAndReturns) {
    const TemporaryFolder folder;
    const std::string file = folder.path + "music.mp3";
    ASSERT_TRUE(writeFile(file, wave()));
    const std::vector<float> heard = hear(folder.path, [&] {
        audio::playMusic(file);
        listen(folder.path, 0.2);
        audio::makeRoom();
        listen(folder.path, 1.5);
        audio::stopMusic();
    });
    std::vector<float> peaks;
    // Windows of 4410 samples are 50 ms on both sides, or 21 cycles of the wave, so each one
    // contains full peaks. Silent windows are left out below.
    for (std::size_t i = 0; i + 4410 <= heard.size(); i += 4410) {
        const float peak = std::ranges::max(std::span(heard).subspan(i, 4410));
        if (peak > 0.1f) peaks.push_back(peak);
    }
    ASSERT_GT(peaks.size(), 20u);
    // The second window is the measure, since the first may hold only the beginning. Near the end
    // the third from last is taken, clear of the stopping.
    EXPECT_NEAR(std::ranges::min(peaks), peaks[1] * 0.56f, 0.03f);
    EXPECT_NEAR(peaks[peaks.size() - 3], peaks[1], 0.03f);
}

TEST(Audio, MusicThatIsStoppedDoesNotClick) {
    const TemporaryFolder folder;
    const std::string file = folder.path + "music.mp3";
    ASSERT_TRUE(writeFile(file, wave()));
    const std::vector<float> heard = hear(folder.path, [&] {
        for (int i = 0; i < 5; ++i) {
            audio::playMusic(file);
            listen(folder.path, 0.06);
            audio::stopMusic();
            listen(folder.path, 0.03);
        }
    });
    float peak = 0, step = 0;
    for (std::size_t i = 2; i < heard.size(); ++i) {
        peak = std::max(peak, std::abs(heard[i]));
        // Two samples back is the neighbour on the same side. The wave itself rises by at most 0.5
        // * 2π / 105, about 0.03; breaking off near a peak would be a jump of almost 0.5.
        step = std::max(step, std::abs(heard[i] - heard[i - 2]));
    }
    EXPECT_GT(peak, 0.3f);
    EXPECT_LT(step, 0.05f) << "the wave itself rises by 0.03";
}

TEST(Audio, MusicFadesBeforeTheNextPieceBegins) {
    const TemporaryFolder folder;
    const std::string first = folder.path + "first.mp3", second = folder.path + "second.mp3";
    ASSERT_TRUE(writeFile(first, wave(0.5)));
    ASSERT_TRUE(writeFile(second, wave(0.2)));
    const std::vector<float> heard = hear(folder.path, [&] {
        audio::playMusic(first);
        SDL_Delay(300);
        audio::playMusic(second);
        // The new piece is named at once, although the first is still fading.
        EXPECT_EQ(audio::currentMusic(), second);
        for (int i = 0; i < 70; ++i) {
            SDL_Delay(10);
            // The change to the second piece gets 700 ms in which poll is called regularly. After
            // fadeMusic nothing polls any more, so that fade must end by itself.
            audio::poll();
        }
        audio::fadeMusic();
        EXPECT_EQ(audio::currentMusic(), "");
        SDL_Delay(400);
    });
    int fading = 0, playing = 0;
    float peak = 0;
    for (std::size_t i = 0; i + 4410 <= heard.size(); i += 4410) {
        peak = std::ranges::max(std::span(heard).subspan(i, 4410));
        // Between silence and the 0.2 of the second piece lies only music that is fading. `peak`
        // keeps the value of the last window for the check of silence at the end.
        if (peak > 0.02f && peak < 0.18f) ++fading;
        if (std::abs(peak - 0.2f) < 0.02f) ++playing;
    }
    EXPECT_GE(fading, 2) << "both fade";
    EXPECT_GT(playing, 4) << "the second piece plays";
    EXPECT_LT(peak, 0.02f) << "silence in the end";
}
