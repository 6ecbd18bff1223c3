/*
 * Builds a blown or bowed note by adding up harmonics, one player after another into the same
 * buffer. A player works in short blocks: play finds pitch and loudness, aim turns them into a
 * level for each harmonic, and next moves towards these levels while it sums the sines. Body is a
 * table of gains by pitch, filled once and asked by aim. Tone, breath and body are held by
 * reference and must outlive the playing.
 */
#include "content/sounds/Blown.h"

#include <algorithm>
#include <cmath>

#include "content/sounds/Waves.h"

using namespace waves;

namespace {

class Player {
public:
    Player(const Tone& tone, const Breath& how, int number)
        : tone_(tone), how_(how), noise_(tone.pitch + 17 * number + 101 * tone.take + 3) {
        // One leads: equals would cancel each other now and then.
        if (number > 0) {
            share_ = 0.25;
            // The followers spread evenly, in semitones: with five players and 7 cents they get
            // -0.07, -0.023, 0.023 and 0.07. Two players would make the divisor 0.
            detune_ = how.centsApart * (2.0 * (number - 1) / (how.players - 2) - 1) / 100;
        }
        const bool isAlone = how.players == 1;
        late_ = isAlone ? 0 : 0.012 * (1 + noise_.next());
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
            const double noise = how_.noise * share_ * force * (1 + 6 * std::exp(-std::max(at, 0.0) / 0.03));
            const std::size_t count = std::min(block, result.size() - from);
            for (std::size_t i = 0; i < count; ++i) result[from + i] += static_cast<float>(next(hertz, noise, count));
        }
    }

private:
    static constexpr std::size_t block = 64;
    static constexpr int harmonics = 22;

    // Speaks, swells a little, and makes way for the next note; a joined one is only touched anew.
    double forceAt(double at, double length) const {
        // The end is prepared 0.06 before the note is over: with a release of 0.12, fall is 0.5 at
        // the very end, squared 0.25, and 0 another 0.06 later.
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
        double strength = force * share_;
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
        // Since sin((n+1)x) = 2 cos(x) sin(nx) - sin((n-1)x), one sine and one cosine give all the
        // harmonics, each from the two before it.
        const double first = std::sin(turn * phase_), twice = 2 * std::cos(turn * phase_);
        double now = first, before = 0, sum = 0;
        for (int i = 0; i < harmonics; ++i) {
            // Levels move a fraction of the remaining way with each sample, about 63 percent in a
            // block of 64, so a new aim makes no click.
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
    double share_ = 1, detune_ = 0, late_, rate_, phase_, trembling_, air_ = 0, pitchDrift_ = 0;
    std::array<double, harmonics> levels_{}, aims_{}, drifts_{};
};

}  // namespace

// The table has 48 entries an octave over eight octaves from 50 Hz. Peaks add up in decibels, so
// their gains multiply where they overlap: two of 6 dB at one place give 12 dB, about 4 times.
Body::Body(std::initializer_list<Peak> peaks) {
    for (std::size_t i = 0; i < answers_.size(); ++i) {
        double decibels = 0;
        for (const Peak& peak : peaks) {
            const double away = (std::log2(lowest / peak.hertz) + double(i) / steps) / peak.octaves;
            decibels += peak.decibels * std::exp(-away * away);
        }
        answers_[i] = std::pow(10, decibels / 20);
    }
}

// 100 Hz is place 48. Below 50 Hz the first entry answers, beyond the top the last. Clamping comes
// before the cast, which could not take a negative number.
double Body::answer(double hertz) const {
    const double place = std::log2(hertz / lowest) * steps;
    return answers_[static_cast<std::size_t>(std::clamp(place, 0.0, answers_.size() - 1.0))];
}

Samples blown(const Tone& tone, const Breath& how) {
    Samples result = silence(tone.seconds + how.release + 0.03);
    for (int number = 0; number < how.players; ++number) Player(tone, how, number).play(result);
    return result;
}
