/*
 * Renders one note as samples. playNote finds the instrument by name in a table of small
 * functions, which hand their own numbers to a few shared makers: strings run round a loop, bars
 * and bells are sums of fading sines, drums, noises and throats are shaped from noise and waves,
 * and wind and bows go to blown. The result is then scaled by makeEquallyLoud, so gains within a
 * maker only matter against each other. The take goes into the seeds of the noise, which lets
 * repeated takes differ.
 */
#include "content/sounds/Instruments.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>

#include "content/sounds/Blown.h"
#include "content/sounds/Waves.h"

using namespace waves;

namespace {

// ---- Strings that are plucked ----

struct Pluck {
    // Ring is the length in seconds. Loss is the share that is kept on each way round the loop:
    // 0.998 rings longer than 0.9965.
    double ring, brightness, loss;
};

// A wave that runs round a loop and loses its brightness on the way. At first it has the form of a string pulled at a
// sixth of its length.
void addString(Samples& result, const Tone& tone, const Pluck& how, double cents) {
    // The averaging in the loop below delays by another half sample, which is taken off here;
    // otherwise notes would be flat, high ones with their short loops most of all.
    const double length = sampleRate / frequency(tone.pitch + cents / 100) - 0.5;
    const auto whole = static_cast<std::size_t>(length);
    const double part = length - whole;
    std::vector<double> loop(whole + 2);
    Noise noise(tone.pitch + tone.take * 31 + cents + 60);
    const double pulled = (0.16 + 0.02 * noise.next()) * loop.size(),
                 corner = std::min(0.95, how.brightness * std::exp2(tone.force / 6) * (1 + 0.12 * noise.next()));
    double soft = 0, mean = 0;
    // The first round only lets the filter settle, so that in the second, which overwrites it, the
    // end of the loop meets its beginning without a jump.
    for (int round = 0; round < 2; ++round) {
        mean = 0;
        for (std::size_t i = 0; i < loop.size(); ++i)
            mean += loop[i] = soft += ((i < pulled ? 1 : 0) + 0.06 * noise.next() - soft) * corner;
    }
    // A constant offset would pass the averaging untouched and fade only by the loss, so it is
    // taken out before the loop starts to run.
    for (double& value : loop) value -= mean / loop.size();
    double before = 0;
    std::size_t at = 0;
    for (float& sample : result) {
        const std::size_t next = (at + 1) % loop.size(), oldest = (at + 2) % loop.size();
        // Despite the names, next was written whole + 1 samples ago and oldest only whole. Mixing
        // them by part delays by exactly length: for 99.3 it takes 0.3 of the one 100 old and 0.7
        // of the one 99 old.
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
            // Each partial gets the factor once more than the one before: at a force of 12 they
            // are multiplied by 1, 2, 4 and so on. So the order of the list matters, and a skipped
            // partial still counts.
            force *= bright;
        }
        return sum * std::min(1.0, at / 0.0015);
    });
    fadeOut(result, std::min(0.03, ring / 4));
    return result;
}

// ---- Drums and noises ----

Samples drum(const Tone& tone, double from, double to, double seconds, double skin, double ring) {
    Noise noise(from + tone.take * 31);
    double phase = 0, soft = 0;
    const double hard = std::min(0.9, 0.35 * std::exp2(tone.force / 8));
    Samples result = make(ring, [&](double at) {
        // The phase is summed up because the pitch keeps falling: from 150 towards 64 Hz, as the
        // taiko has it, it is at about 96 after 35 ms. A sine of pitch times time would slide
        // wrongly.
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
    // At pitch 72 both factors are doubled, at 48 halved; the caps keep them below 1, where a
    // follower would simply copy the noise.
    low = std::min(low * colour, 0.9);
    high = std::min(high * colour, 0.98);
    double slow = 0, fast = 0;
    Samples result = make(ring, [&](double at) {
        const double value = noise.next();
        // Two followers of the same noise: the quick one loses only the highest part, the slow one
        // keeps only the deepest, and their difference is the band between.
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
        // The burst dies away by this factor at every sample, so what one hears after a knock is
        // mostly the two resonators ringing.
        force *= knock;
        if (at >= due && at < tone.seconds) {
            // An octave up makes the knocks twice as frequent: a creak bent by 12 semitones goes
            // from 45 to 90 a second. The resonators stay at tone.pitch.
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
        // A falling ramp from 1 to -1 is the buzz, noise is the breath: air 0.04 is nearly all
        // buzz, air 1 only breath. The second smooth closes the voice by the end of the buffer,
        // which is why no fadeOut follows.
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
    // The tiny start value keeps a silent note from dividing by zero.
    double loudest = 1e-9, power = 0;
    for (std::size_t i = 0; i < note.size(); ++i) {
        power += note[i] * note[i];
        if (i >= window) power -= note[i - window] * note[i - window];
        // While the window of 50 ms fills, the divisor starts at half its size, so a click at the
        // very beginning does not pass for the loudest place.
        loudest = std::max(loudest, power / std::min(window, i + 1 + window / 2));
    }
    // Brings the loudest place to a root mean square of 0.25: a power of 0.01 there means 0.1, and
    // the factor is 2.5.
    const auto factor = static_cast<float>(0.25 / std::sqrt(loudest));
    for (float& sample : note) sample *= factor;
}

using Play = Samples (*)(const Tone& tone);
// How strongly each answers at which pitch.
const Body fiddleBody{{275, 7, 0.09},  {440, 5, 0.07},  {530, 7, 0.08},  {700, -6, 0.15}, {900, 4, 0.08},
                      {1250, -7, 0.2}, {1900, 2, 0.15}, {2600, 3, 0.35}, {5500, -13, 1.2}},
    hornBody{{450, 8, 0.5}, {1200, -3, 0.4}, {3000, -7, 0.9}, {7000, -9, 0.8}},
    brassBody{{600, 4, 0.5}, {1300, 5, 0.4}, {2400, 1, 0.3}, {5500, -13, 1.0}},
    fluteBody{{800, 3, 0.6}, {2500, -3, 0.5}, {6000, -4, 0.8}};

const std::map<std::string_view, Play> instruments = {
    // --- plucked
    {"lute",
     [](const Tone& t) {
         // Short notes ring on: half a second would give 0.8, so the string gets 1.1.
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
         // Size is 1 at pitch 72, 0.5 at 96 and at most 1.2 for low bells. It shortens the ring
         // and each partial alike.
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
         // The ring is fixed at 1.2: how long the note is written makes no difference.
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
         // A copy, since the tone is only lent: the stroke stops after 0.7 of the note and so
         // stands apart from the next.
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
    // Kept by hand: a new string in the table above counts as plucked only once it is named here
    // too.
    return instrument == "lute" || instrument == "harp" || instrument == "bass";
}

double pitchOf(std::string_view name) {
    // The place of a letter is its semitone above c, and the gaps are the black keys: d is 2, f is
    // 5, b is 11.
    constexpr std::string_view letters = "c d ef g a b";
    const std::size_t step = name.empty() ? std::string_view::npos : letters.find(name[0]);
    const std::size_t digit = name.size() == 3 ? 2 : 1;
    // The length is checked before name[digit] is read, which a name of one letter does not have.
    if (step == std::string_view::npos || name.size() < 2 || name.size() > 3 || name[digit] < '0' ||
        name[digit] > '9') {
        throw std::runtime_error("no such note: " + std::string(name));
    }
    const int shift = digit == 1 ? 0 : name[1] == '#' ? 1 : -1;
    // Octave 4 starts at 60, so "a4" is 69 and "eb4" is 60 + 4 - 1 = 63.
    return 12.0 * (name[digit] - '0' + 1) + static_cast<double>(step) + shift;
}
