#include "content/sounds/Instruments.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <map>
#include <numbers>
#include <stdexcept>

namespace {

constexpr double turn = 2 * std::numbers::pi;

class Noise {
public:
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

double smooth(double part) {
    part = std::clamp(part, 0.0, 1.0);
    return part * part * (3 - 2 * part);
}

double pitchAt(const Tone& tone, double at) {
    double pitch = tone.pitch, before = tone.pitch;
    for (const Slide& slide : tone.slides) {
        if (at <= slide.at) break;
        pitch = before + (slide.pitch - before) * smooth((at - slide.at) / slide.seconds);
        before = slide.pitch;
    }
    return pitch;
}

// Something that answers to one pitch: a wooden body, a mouth.
class Resonator {
public:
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

// ---- Strings that are plucked ----

struct Pluck {
    double ring, brightness, loss;
};

// A wave that runs round a loop and loses its brightness on the way. At first it has the form of a string pulled at a
// sixth of its length.
void addString(Samples& result, const Tone& tone, const Pluck& how, double cents) {
    const double length = sampleRate / frequency(tone.pitch + cents / 100) - 0.5;
    const auto whole = static_cast<std::size_t>(length);
    const double part = length - whole;
    std::vector<double> loop(whole + 2);
    Noise noise(tone.pitch + tone.take * 31 + cents + 60);
    const double pulled = (0.16 + 0.02 * noise.next()) * loop.size(),
                 corner = std::min(0.95, how.brightness * std::exp2(tone.force / 6) * (1 + 0.12 * noise.next()));
    double soft = 0, mean = 0;
    for (int round = 0; round < 2; ++round) {
        mean = 0;
        for (std::size_t i = 0; i < loop.size(); ++i)
            mean += loop[i] = soft += ((i < pulled ? 1 : 0) + 0.06 * noise.next() - soft) * corner;
    }
    for (double& value : loop) value -= mean / loop.size();
    double before = 0;
    std::size_t at = 0;
    for (float& sample : result) {
        const std::size_t next = (at + 1) % loop.size(), oldest = (at + 2) % loop.size();
        const double out = loop[next] * part + loop[oldest] * (1 - part);
        loop[at] = (out + before) * 0.5 * how.loss;
        before = out;
        at = next;
        sample += static_cast<float>(out);
    }
}

Samples pluck(const Tone& tone, const Pluck& how) {
    Samples result = silence(how.ring);
    for (const double cents : {-1.5, 1.5}) addString(result, tone, how, cents);
    Resonator air(118, 30), top(225, 40), back(410, 90);
    for (float& sample : result)
        sample += static_cast<float>(air.run(sample) * 0.5 + top.run(sample) * 0.9 + back.run(sample) * 0.5);
    fadeOut(result, how.ring * 0.3);
    return result;
}

// ---- Bars, bells and metal ----

struct Partial {
    double ratio, gain, seconds;
};

Samples struck(const Tone& tone, double ring, std::initializer_list<Partial> partials, double knock = 0) {
    const double base = frequency(tone.pitch), bright = std::exp2(tone.force / 12);
    Noise noise(tone.pitch + tone.take * 31);
    Samples result = make(ring, [&](double at) {
        double sum = at < 0.004 ? noise.next() * knock * (1 - at / 0.004) : 0, force = 1;
        for (const Partial& partial : partials) {
            if (base * partial.ratio < 16000)
                sum +=
                    std::sin(turn * base * partial.ratio * at) * partial.gain * force * std::exp(-at / partial.seconds);
            force *= bright;
        }
        return sum * std::min(1.0, at / 0.0015);
    });
    fadeOut(result, std::min(0.03, ring / 4));
    return result;
}

// ---- What is blown and bowed ----

// How strongly a body answers, by pitch: it stays where it is while the notes move, which gives each its own colour.
class Body {
public:
    struct Peak {
        double hertz, decibels, octaves;
    };
    Body(std::initializer_list<Peak> peaks) {
        for (std::size_t i = 0; i < answers_.size(); ++i) {
            double decibels = 0;
            for (const Peak& peak : peaks) {
                const double away = (std::log2(lowest / peak.hertz) + double(i) / steps) / peak.octaves;
                decibels += peak.decibels * std::exp(-away * away);
            }
            answers_[i] = std::pow(10, decibels / 20);
        }
    }
    double answer(double hertz) const {
        const double place = std::log2(hertz / lowest) * steps;
        return answers_[static_cast<std::size_t>(std::clamp(place, 0.0, answers_.size() - 1.0))];
    }

private:
    static constexpr double lowest = 50, steps = 48;
    std::array<double, 8 * 48> answers_;
};

const Body fiddleBody{{275, 7, 0.09},  {440, 5, 0.07},  {530, 7, 0.08},  {700, -6, 0.15}, {900, 4, 0.08},
                      {1250, -7, 0.2}, {1900, 2, 0.15}, {2600, 3, 0.35}, {5500, -13, 1.2}},
    hornBody{{450, 8, 0.5}, {1200, -3, 0.4}, {3000, -7, 0.9}, {7000, -9, 0.8}},
    brassBody{{600, 4, 0.5}, {1300, 5, 0.4}, {2400, 1, 0.3}, {5500, -13, 1.0}},
    fluteBody{{800, 3, 0.6}, {2500, -3, 0.5}, {6000, -4, 0.8}};

struct Breath {
    const Body& body;
    double attack, release;
    // Each harmonic against the one below it.
    double bright;
    // How far it trembles in pitch, and how much of the air or the hair is heard.
    double vibrato, noise;
    int players = 1;
    double centsApart = 0;
};

class Player {
public:
    Player(const Tone& tone, const Breath& how, int number)
        : tone_(tone), how_(how), noise_(tone.pitch + 17 * number + 101 * tone.take + 3) {
        const bool isAlone = how.players == 1;
        late_ = isAlone ? 0 : 0.012 * (1 + noise_.next());
        detune_ = isAlone ? 0 : how.centsApart * (2.0 * number / (how.players - 1) - 1) / 100;
        rate_ = 5.2 + 0.5 * noise_.next();
        phase_ = isAlone ? 0 : 0.5 * (1 + noise_.next());
        trembling_ = 0.5 * noise_.next();
    }

    void play(Samples& result) {
        const double length = tone_.seconds;
        for (std::size_t from = 0; from < result.size(); from += block) {
            const double at = double(from) / sampleRate - late_;
            const double force = at < 0 ? 0 : forceAt(at, length);
            const double tremble = std::sin(turn * (rate_ * at + trembling_)) * smooth((at - 0.16) / 0.35);
            const double hertz =
                frequency(pitchAt(tone_, at) + detune_ - 0.35 * std::exp(-std::max(at, 0.0) / 0.018) * how_.bright +
                          how_.vibrato * tremble + unsteady(pitchDrift_));
            aim(hertz, force * (1 + 0.6 * how_.vibrato * tremble));
            // The bow bites and the breath is heard before the tone.
            const double noise = how_.noise * force * (1 + 6 * std::exp(-std::max(at, 0.0) / 0.03));
            const std::size_t count = std::min(block, result.size() - from);
            for (std::size_t i = 0; i < count; ++i) result[from + i] += static_cast<float>(next(hertz, noise, count));
        }
    }

private:
    static constexpr std::size_t block = 64;
    static constexpr int harmonics = 22;

    // Speaks, swells a little, and makes way for the next note; a joined one is only touched anew.
    double forceAt(double at, double length) const {
        constexpr double gap = 0.06;
        const double rise = smooth(at / how_.attack),
                     fall = std::clamp(1 - (at - length + gap) / how_.release, 0.0, 1.0);
        double force =
            rise * fall * fall *
            (0.85 + 0.12 * std::sin(std::numbers::pi * std::min(1.0, at / length)) + 0.35 * std::exp(-at / 0.1));
        for (const Slide& slide : tone_.slides) {
            const double away = (at - slide.at - slide.seconds / 2) / 0.03;
            if (slide.seconds < 0.1) force *= 1 - 0.22 * std::exp(-away * away);
        }
        return force;
    }

    // Nobody holds a tone quite still: from -0.1 to 0.1, most of the time.
    double unsteady(double& drift) { return drift += (noise_.next() - drift) * 0.02; }

    // Where each harmonic is at the end of this block.
    void aim(double hertz, double force) {
        const double bright = how_.bright * (1 + 0.02 * tone_.force) * (0.6 + 0.4 * force);
        double strength = force;
        for (int i = 0; i < harmonics; ++i) {
            const double pitch = hertz * (i + 1);
            aims_[i] =
                pitch > 14000 ? 0 : strength / (i + 1) * how_.body.answer(pitch) * (1 + 1.6 * unsteady(drifts_[i]));
            strength *= bright;
        }
    }

    double next(double hertz, double noise, std::size_t count) {
        phase_ += hertz / sampleRate;
        phase_ -= std::floor(phase_);
        const double first = std::sin(turn * phase_), twice = 2 * std::cos(turn * phase_);
        double now = first, before = 0, sum = 0;
        for (int i = 0; i < harmonics; ++i) {
            levels_[i] += (aims_[i] - levels_[i]) / count;
            sum += now * levels_[i];
            const double above = twice * now - before;
            before = now;
            now = above;
        }
        air_ += (noise_.next() - air_) * 0.2;
        // Air and hair are heard while the tone swings one way.
        return sum + air_ * noise * (1 + first);
    }

    const Tone& tone_;
    const Breath& how_;
    Noise noise_;
    double late_, detune_, rate_, phase_, trembling_, air_ = 0, pitchDrift_ = 0;
    std::array<double, harmonics> levels_{}, aims_{}, drifts_{};
};

Samples blown(const Tone& tone, const Breath& how) {
    Samples result = silence(tone.seconds + how.release + 0.03);
    for (int number = 0; number < how.players; ++number) Player(tone, how, number).play(result);
    return result;
}

// ---- Drums and noises ----

Samples drum(const Tone& tone, double from, double to, double seconds, double skin, double ring) {
    Noise noise(from + tone.take * 31);
    double phase = 0, soft = 0;
    const double hard = std::min(0.9, 0.35 * std::exp2(tone.force / 8));
    Samples result = make(ring, [&](double at) {
        phase += (to + (from - to) * std::exp(-at / 0.035)) / sampleRate;
        soft += (noise.next() - soft) * hard;
        return std::sin(turn * phase) * std::exp(-at / seconds) + soft * skin * std::exp(-at / 0.018);
    });
    fadeOut(result, 0.03);
    return result;
}

// Noise between two colours: snares, shakers, wind, paper.
Samples hiss(const Tone& tone, double ring, double attack, double seconds, double low, double high, double wire = 0) {
    Noise noise(ring * 1000 + high * 100 + tone.take * 31);
    // A higher note is a brighter noise.
    const double colour = std::exp2((tone.pitch - 60) / 12);
    low = std::min(low * colour, 0.9);
    high = std::min(high * colour, 0.98);
    double slow = 0, fast = 0;
    Samples result = make(ring, [&](double at) {
        const double value = noise.next();
        fast += (value - fast) * high;
        slow += (value - slow) * low;
        const double force = at < attack ? at / attack : std::exp(-(at - attack) / seconds);
        return ((fast - slow) * 1.6 + wire * std::sin(turn * 185 * at) * std::exp(-at / 0.05)) * force;
    });
    fadeOut(result, std::min(0.02, ring / 4));
    return result;
}

// Many small knocks, `rate` a second and as uneven as `chance` says: creaking wood, crackling fire, rattling chains.
Samples rattle(const Tone& tone, double rate, double chance, double width, double knock) {
    Noise noise(tone.pitch + tone.take * 31);
    double due = 0, force = 0;
    Resonator low(frequency(tone.pitch), width), high(frequency(tone.pitch) * 2.76, width * 2);
    Samples result = make(tone.seconds + 0.08, [&](double at) {
        force *= knock;
        if (at >= due && at < tone.seconds) {
            const double pace = rate * std::exp2((pitchAt(tone, at) - tone.pitch) / 12);
            due = at + (1 + chance * noise.next()) / pace;
            force = 0.6 + 0.4 * noise.next();
        }
        const double in = force * noise.next();
        return low.run(in) + 0.7 * high.run(in) + 0.05 * in;
    });
    fadeOut(result, 0.05);
    return result;
}

// A throat: a buzzing tone, or only air, through a mouth.
Samples voice(const Tone& tone, double first, double second, double air) {
    Noise noise(tone.pitch + tone.take * 31);
    Resonator low(first, 90), high(second, 140), top(2900, 300);
    double phase = 0;
    Samples result = make(tone.seconds + 0.05, [&](double at) {
        phase += frequency(pitchAt(tone, at) + 0.25 * std::sin(turn * 5.5 * at)) / sampleRate;
        phase -= std::floor(phase);
        const double in = ((1 - air) * (1 - 2 * phase) + air * noise.next()) * smooth(at / 0.03) *
                          smooth((tone.seconds + 0.05 - at) / std::min(0.12, tone.seconds));
        return low.run(in) + 0.6 * high.run(in) + 0.25 * top.run(in);
    });
    return result;
}

// A tone that moves at once: a drop rises, a spring shakes.
Samples bounce(const Tone& tone, double rise, double shake, double seconds) {
    double phase = 0;
    Samples result = make(tone.seconds + 0.1, [&](double at) {
        const double pitch = pitchAt(tone, at) + rise * (1 - std::exp(-at / 0.04)) +
                             shake * std::exp(-at / 0.2) * std::sin(turn * 21 * at);
        phase += frequency(pitch) / sampleRate;
        return (std::sin(turn * phase) + 0.3 * std::sin(turn * 2 * phase) + 0.12 * std::sin(turn * 3 * phase)) *
               std::exp(-at / seconds) * std::min(1.0, at / 0.003);
    });
    fadeOut(result, 0.04);
    return result;
}

// Wings and loose paper: a noise that beats.
Samples flutter(const Tone& tone, double rate) {
    Samples result = hiss(tone, tone.seconds, 0.01, tone.seconds * 0.5, 0.06, 0.4);
    for (std::size_t i = 0; i < result.size(); ++i) {
        const double beat = 0.5 + 0.5 * std::cos(turn * rate * i / sampleRate);
        result[i] *= static_cast<float>(beat * beat);
    }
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

using Play = Samples (*)(const Tone& tone);
const std::map<std::string_view, Play> instruments = {
    // --- plucked
    {"lute",
     [](const Tone& t) {
         return pluck(t, {std::max(1.1, t.seconds * 1.6), 0.55, 0.9965});
     }},
    {"harp",
     [](const Tone& t) {
         return pluck(t, {std::max(1.8, t.seconds * 2), 0.45, 0.998});
     }},
    {"bass",
     [](const Tone& t) {
         return pluck(t, {std::max(0.9, t.seconds * 1.3), 0.2, 0.9975});
     }},
    // --- struck
    {"wood",
     [](const Tone& t) {
         return struck(t, std::max(t.seconds, 0.06), {{1, 0.9, 0.09}, {3.93, 0.28, 0.03}, {9.2, 0.08, 0.012}}, 0.2);
     }},
    {"marimba",
     [](const Tone& t) {
         return struck(t, t.seconds + 0.5, {{1, 0.9, 0.28}, {3.93, 0.2, 0.07}, {9.2, 0.05, 0.02}}, 0.12);
     }},
    {"bell",
     [](const Tone& t) {
         // Small bells ring for a shorter time.
         const double size = std::min(1.2, std::exp2((72 - t.pitch) / 24));
         return struck(t, t.seconds + 1.1 * size,
                       {{1, 0.7, 0.7 * size},
                        {2, 0.26, 0.45 * size},
                        {3.01, 0.22, 0.25 * size},
                        {4.2, 0.16, 0.13 * size},
                        {5.4, 0.12, 0.08 * size}});
     }},
    {"gong",
     [](const Tone& t) {
         return struck(t, t.seconds + 1.8,
                       {{1, 0.8, 1.1}, {1.48, 0.4, 0.9}, {2.17, 0.3, 0.6}, {2.93, 0.22, 0.4}, {4.1, 0.12, 0.2}}, 0.2);
     }},
    {"clash",
     [](const Tone& t) {
         return struck(t, t.seconds + 0.3,
                       {{1, 0.5, 0.12}, {1.37, 0.5, 0.1}, {2.71, 0.45, 0.08}, {3.53, 0.4, 0.06}, {5.11, 0.3, 0.04}},
                       0.7);
     }},
    {"timpani",
     [](const Tone& t) {
         return struck(t, 1.2, {{1, 1, 0.45}, {1.5, 0.45, 0.3}, {1.98, 0.3, 0.2}, {2.44, 0.2, 0.12}, {3.6, 0.15, 0.04}},
                       0.5);
     }},
    // --- blown and bowed
    {"flute",
     [](const Tone& t) {
         return blown(t, {fluteBody, 0.05, 0.09, 0.5, 0.16, 0.18});
     }},
    {"horn",
     [](const Tone& t) {
         return blown(t, {hornBody, 0.05, 0.14, 0.76, 0.05, 0.01, 3, 3});
     }},
    {"brass",
     [](const Tone& t) {
         return blown(t, {brassBody, 0.03, 0.1, 0.87, 0.06, 0.01, 3, 4});
     }},
    {"fiddle",
     [](const Tone& t) {
         return blown(t, {fiddleBody, 0.06, 0.12, 0.84, 0.22, 0.12});
     }},
    {"strings",
     [](const Tone& t) {
         return blown(t, {fiddleBody, 0.17, 0.35, 0.84, 0.14, 0.05, 5, 7});
     }},
    {"bow",
     [](const Tone& t) {
         Tone stroke = t;
         stroke.seconds *= 0.7;
         return blown(stroke, {fiddleBody, 0.015, 0.1, 0.86, 0, 0.05, 5, 6});
     }},
    // --- drums and noises
    {"taiko", [](const Tone& t) { return drum(t, 150, 64, 0.26, 0.7, 0.7); }},
    {"tom", [](const Tone& t) { return drum(t, frequency(t.pitch) * 1.6, frequency(t.pitch), 0.16, 0.5, 0.45); }},
    {"snare", [](const Tone& t) { return hiss(t, 0.22, 0.001, 0.055, 0.05, 0.75, 0.9); }},
    {"cymbal", [](const Tone& t) { return hiss(t, 2, 0.004, 0.45, 0.3, 0.95); }},
    {"shaker", [](const Tone& t) { return hiss(t, 0.09, 0.012, 0.02, 0.5, 0.98); }},
    {"paper", [](const Tone& t) { return hiss(t, t.seconds, t.seconds * 0.35, t.seconds * 0.22, 0.2, 0.7); }},
    {"wind", [](const Tone& t) { return hiss(t, t.seconds, t.seconds * 0.3, t.seconds * 0.3, 0.015, 0.16); }},
    {"burst", [](const Tone& t) { return hiss(t, t.seconds, 0.001, t.seconds * 0.2, 0.03, 0.5); }},
    {"flutter", [](const Tone& t) { return flutter(t, 17); }},
    {"creak", [](const Tone& t) { return rattle(t, 45, 0.35, 60, 0.9); }},
    {"crackle", [](const Tone& t) { return rattle(t, 38, 0.95, 500, 0.97); }},
    {"voice", [](const Tone& t) { return voice(t, 560, 1050, 0.04); }},
    {"whisper", [](const Tone& t) { return voice(t, 750, 1700, 1); }},
    {"drop", [](const Tone& t) { return bounce(t, 14, 0, 0.07); }},
    {"spring", [](const Tone& t) { return bounce(t, 5, 5, 0.22); }},
};

}  // namespace

Samples playNote(const Tone& tone) {
    const auto found = instruments.find(tone.instrument);
    if (found == instruments.end()) throw std::runtime_error("no such instrument: " + tone.instrument);
    Samples note = found->second(tone);
    makeEquallyLoud(note);
    return note;
}

bool isPlucked(std::string_view instrument) {
    return instrument == "lute" || instrument == "harp" || instrument == "bass";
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
