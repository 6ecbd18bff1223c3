#include "content/sounds/Instruments.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <map>
#include <numbers>
#include <stdexcept>
#include <string>

namespace {

constexpr double turn = 2 * std::numbers::pi;

class Noise {
public:
    explicit Noise(double pitch) : state_(static_cast<std::uint32_t>(pitch * 7919) | 1) {}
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

double frequency(double pitch) { return 440 * std::exp2((pitch - 69) / 12); }

Samples silence(double seconds) { return Samples(static_cast<std::size_t>(seconds * sampleRate)); }

template <class Make>
Samples make(double seconds, Make sample) {
    Samples result = silence(seconds);
    for (std::size_t i = 0; i < result.size(); ++i) result[i] = static_cast<float>(sample(double(i) / sampleRate));
    return result;
}

void fadeOut(Samples& samples, double seconds) {
    const std::size_t count = std::min(samples.size(), static_cast<std::size_t>(seconds * sampleRate));
    for (std::size_t i = 0; i < count; ++i) samples[samples.size() - 1 - i] *= static_cast<float>(i) / count;
}

// Rises in `attack`, stays, and falls in `release` after the note's length.
double envelope(double at, double length, double attack, double release) {
    const double rise = std::min(1.0, at / attack), fall = at < length ? 1 : std::max(0.0, 1 - (at - length) / release);
    return rise * fall * fall;
}

// A string: noise that runs round a loop as long as the wave and loses its brightness on the way.
Samples pluck(double pitch, double ring, double brightness, double loss) {
    const double length = sampleRate / frequency(pitch) - 0.5;
    const auto whole = static_cast<std::size_t>(length);
    const double part = length - whole;
    std::vector<double> loop(whole + 2);
    Noise noise(pitch);
    double soft = 0, mean = 0;
    for (double& value : loop) mean += value = soft += (noise.next() - soft) * brightness;
    for (double& value : loop) value -= mean / loop.size();
    Samples result = silence(ring);
    double before = 0, body = 0, bodyBefore = 0;
    std::size_t at = 0;
    for (float& sample : result) {
        const std::size_t next = (at + 1) % loop.size(), oldest = (at + 2) % loop.size();
        const double out = loop[next] * part + loop[oldest] * (1 - part);
        loop[at] = (out + before) * 0.5 * loss;
        before = out;
        at = next;
        // The wooden body answers around 220 Hz.
        const double answer = 1.985 * body - 0.986 * bodyBefore + out * 0.012;
        bodyBefore = body;
        body = answer;
        sample = static_cast<float>(out + body * 0.35);
    }
    fadeOut(result, ring * 0.3);
    return result;
}

struct Partial {
    double ratio, gain, seconds;
};

Samples struck(double pitch, double ring, std::initializer_list<Partial> partials, double knock = 0) {
    const double base = frequency(pitch);
    Noise noise(pitch);
    Samples result = make(ring, [&](double at) {
        double sum = at < 0.004 ? noise.next() * knock * (1 - at / 0.004) : 0;
        for (const Partial& partial : partials) {
            if (base * partial.ratio < 16000)
                sum += std::sin(turn * base * partial.ratio * at) * partial.gain * std::exp(-at / partial.seconds);
        }
        return sum * std::min(1.0, at / 0.0015);
    });
    fadeOut(result, std::min(0.03, ring / 4));
    return result;
}

// Harmonics whose number grows with the force of the breath or bow.
Samples blown(double pitch, double seconds, double attack, double release, double bright, double vibrato, double detune,
              double breath) {
    const double base = frequency(pitch);
    Noise noise(pitch);
    double air = 0, phases[3] = {0, 0.37, 0.71};
    return make(seconds + release, [&](double at) {
        const double force = envelope(at, seconds, attack, release);
        const double wobble = 1 + vibrato * std::min(1.0, std::max(0.0, at - 0.18) / 0.3) * std::sin(turn * 5.4 * at);
        double sum = 0;
        for (int voice = 0; voice < 3; ++voice) {
            if (voice > 0 && detune == 0) break;
            phases[voice] += base * wobble * (1 + detune * (voice - 1)) / sampleRate;
            double strength = 1;
            for (int harmonic = 1; harmonic <= 14 && base * harmonic < 9000; ++harmonic) {
                sum += std::sin(turn * harmonic * phases[voice]) * strength / harmonic;
                strength *= bright * (0.55 + 0.45 * force);
            }
        }
        air += (noise.next() - air) * 0.3;
        return (sum * (detune == 0 ? 1 : 0.45) + air * breath) * force;
    });
}

Samples drum(double from, double to, double seconds, double skin, double ring) {
    Noise noise(from);
    double phase = 0, soft = 0;
    Samples result = make(ring, [&](double at) {
        phase += (to + (from - to) * std::exp(-at / 0.035)) / sampleRate;
        soft += (noise.next() - soft) * 0.35;
        return std::sin(turn * phase) * std::exp(-at / seconds) + soft * skin * std::exp(-at / 0.018);
    });
    fadeOut(result, 0.03);
    return result;
}

// Noise between two colours: snares, shakers, wind, paper.
Samples hiss(double ring, double attack, double seconds, double low, double high, double tone = 0) {
    Noise noise(ring * 1000 + high * 100);
    double slow = 0, fast = 0;
    Samples result = make(ring, [&](double at) {
        const double value = noise.next();
        fast += (value - fast) * high;
        slow += (value - slow) * low;
        const double force = at < attack ? at / attack : std::exp(-(at - attack) / seconds);
        return ((fast - slow) * 1.6 + tone * std::sin(turn * 185 * at) * std::exp(-at / 0.05)) * force;
    });
    fadeOut(result, std::min(0.02, ring / 4));
    return result;
}

// Measured where the note is loudest, so that a loudness of 1 means the same for every instrument.
void makeEquallyLoud(Samples& note) {
    constexpr std::size_t window = sampleRate / 20;
    double loudest = 1e-9, power = 0;
    for (std::size_t i = 0; i < note.size(); ++i) {
        power += note[i] * note[i];
        if (i >= window) power -= note[i - window] * note[i - window];
        loudest = std::max(loudest, power / std::min(window, i + 1 + window / 2));
    }
    const auto factor = static_cast<float>(0.25 / std::sqrt(loudest));
    for (float& sample : note) sample *= factor;
}

using Play = Samples (*)(double pitch, double seconds);
const std::map<std::string_view, Play> instruments = {
    {"lute", [](double p, double s) { return pluck(p, std::max(1.1, s * 1.6), 0.42, 0.9965); }},
    {"harp", [](double p, double s) { return pluck(p, std::max(1.8, s * 2), 0.3, 0.998); }},
    {"bass", [](double p, double s) { return pluck(p, std::max(0.9, s * 1.3), 0.16, 0.9975); }},
    {"wood",
     [](double p, double s) {
         return struck(p, std::max(s, 0.06), {{1, 0.9, 0.09}, {3.93, 0.28, 0.03}, {9.2, 0.08, 0.012}}, 0.2);
     }},
    {"marimba",
     [](double p, double s) {
         return struck(p, s + 0.5, {{1, 0.9, 0.28}, {3.93, 0.2, 0.07}, {9.2, 0.05, 0.02}}, 0.12);
     }},
    {"bell",
     [](double p, double s) {
         return struck(p, s + 1.1,
                       {{1, 0.7, 0.7}, {2, 0.26, 0.45}, {3.01, 0.2, 0.25}, {4.2, 0.12, 0.13}, {5.4, 0.07, 0.08}});
     }},
    {"gong",
     [](double p, double s) {
         return struck(p, s + 1.8,
                       {{1, 0.8, 1.1}, {1.48, 0.4, 0.9}, {2.17, 0.3, 0.6}, {2.93, 0.22, 0.4}, {4.1, 0.12, 0.2}}, 0.2);
     }},
    {"flute", [](double p, double s) { return blown(p, s * 0.94, 0.05, 0.09, 0.26, 0.006, 0, 0.05); }},
    {"horn", [](double p, double s) { return blown(p, s * 0.9, 0.045, 0.14, 0.66, 0.004, 0.0022, 0.01); }},
    {"brass", [](double p, double s) { return blown(p, s * 0.88, 0.028, 0.1, 0.84, 0.004, 0.0028, 0.01); }},
    {"strings", [](double p, double s) { return blown(p, s, 0.16, 0.35, 0.74, 0.005, 0.0042, 0.008); }},
    {"bow", [](double p, double s) { return blown(p, s * 0.6, 0.02, 0.1, 0.78, 0, 0.0035, 0.02); }},
    {"taiko", [](double, double) { return drum(150, 64, 0.26, 0.7, 0.7); }},
    {"tom", [](double p, double) { return drum(frequency(p) * 1.6, frequency(p), 0.16, 0.5, 0.45); }},
    {"snare", [](double, double) { return hiss(0.22, 0.001, 0.055, 0.05, 0.75, 0.9); }},
    {"shaker", [](double, double) { return hiss(0.09, 0.012, 0.02, 0.5, 0.98); }},
    {"paper", [](double, double s) { return hiss(s, s * 0.35, s * 0.22, 0.2, 0.7); }},
    {"wind", [](double, double s) { return hiss(s, s * 0.3, s * 0.3, 0.015, 0.16); }},
    {"clash",
     [](double p, double s) {
         return struck(p, s + 0.3,
                       {{1, 0.5, 0.12}, {1.37, 0.5, 0.1}, {2.71, 0.45, 0.08}, {3.53, 0.4, 0.06}, {5.11, 0.3, 0.04}},
                       0.7);
     }},
};

}  // namespace

Samples playNote(std::string_view instrument, double pitch, double seconds) {
    const auto found = instruments.find(instrument);
    if (found == instruments.end()) throw std::runtime_error("no such instrument: " + std::string(instrument));
    Samples note = found->second(pitch, seconds);
    makeEquallyLoud(note);
    return note;
}

double pitchOf(std::string_view name) {
    constexpr std::string_view letters = "c d ef g a b";
    const std::size_t step = name.empty() ? std::string_view::npos : letters.find(name[0]);
    const std::size_t digit = name.size() == 3 ? 2 : 1;
    if (step == std::string_view::npos || name.size() < 2 || name.size() > 3 || name[digit] < '0' ||
        name[digit] > '9') {
        throw std::runtime_error("no such note: " + std::string(name));
    }
    const int shift = digit == 1 ? 0 : name[1] == '#' ? 1 : -1;
    return 12.0 * (name[digit] - '0' + 1) + static_cast<double>(step) + shift;
}
