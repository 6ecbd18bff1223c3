/*
 * Turns functions of time into samples at sampleRate, and has the noise, slides and filters to
 * shape them. A function given to make() can take the pitch of the moment from pitchAt() and its
 * hertz from frequency(). Noise and Resonator remember earlier values, so they must be run once a
 * sample, in order.
 */
#pragma once
// What every instrument is made of.

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>

#include "content/sounds/Instruments.h"

namespace waves {

constexpr double turn = 2 * std::numbers::pi;

class Noise {
public:
    // The lowest bit is set because the shifts in next() would never leave a state of zero. Equal
    // seeds give equal noise.
    explicit Noise(double seed) : state_(static_cast<std::uint32_t>(seed * 7919) | 1) {
        for (int i = 0; i < 4; ++i) next();
    }
    // From -1 to 1.
    double next() {
        state_ ^= state_ << 13;
        state_ ^= state_ >> 17;
        state_ ^= state_ << 5;
        return state_ / 2147483648.0 - 1;
    }

private:
    std::uint32_t state_;
};

// 69 is 440 Hz and 12 steps double it, so 81 is 880 Hz.
inline double frequency(double pitch) { return 440 * std::exp2((pitch - 69) / 12); }

inline Samples silence(double seconds) { return Samples(static_cast<std::size_t>(seconds * sampleRate)); }

template <class Make>
Samples make(double seconds, Make sample) {
    Samples result = silence(seconds);
    for (std::size_t i = 0; i < result.size(); ++i) result[i] = static_cast<float>(sample(double(i) / sampleRate));
    return result;
}

inline void fadeOut(Samples& samples, double seconds) {
    const std::size_t count = std::min(samples.size(), static_cast<std::size_t>(seconds * sampleRate));
    for (std::size_t i = 0; i < count; ++i) samples[samples.size() - 1 - i] *= static_cast<float>(i) / count;
}

inline double smooth(double part) {
    part = std::clamp(part, 0.0, 1.0);
    return part * part * (3 - 2 * part);
}

inline double pitchAt(const Tone& tone, double at) {
    double pitch = tone.pitch, before = tone.pitch;
    for (const Slide& slide : tone.slides) {
        // Slides must be in order of time: the first that has not begun ends the search.
        if (at <= slide.at) break;
        pitch = before + (slide.pitch - before) * smooth((at - slide.at) / slide.seconds);
        before = slide.pitch;
    }
    return pitch;
}

// Something that answers to one pitch: a wooden body, a mouth.
class Resonator {
public:
    // A positive width keeps fall_ below 1, so that the ringing dies away; gain_ holds the peak at
    // 1 whatever the width.
    Resonator(double hertz, double width)
        : fall_(std::exp(-std::numbers::pi * width / sampleRate)),
          turn_(2 * fall_ * std::cos(turn * hertz / sampleRate)),
          gain_((1 - fall_ * fall_) * std::sin(turn * hertz / sampleRate)) {}
    double run(double in) {
        const double out = in * gain_ + turn_ * last_ - fall_ * fall_ * before_;
        before_ = last_;
        return last_ = out;
    }

private:
    double fall_, turn_, gain_, last_ = 0, before_ = 0;
};

}  // namespace waves
