/*
 * Turns a finished mix, and for a loop also its score, into a text of figures. Some checks read
 * the notes alone: clashes, parallels and highestNotes compare pitches and moments and gather bar
 * numbers. Others need sound: barLoudness averages the mix's levels between bar times, and Balance
 * plays the score twice, melody and accompaniment apart. Levels come 40 to the second, and mean
 * turns seconds into their indices for both.
 */
#include "content/sounds/Measures.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <numeric>
#include <set>

namespace {

bool isMelody(const Note& note) { return note.part == Part::Melody; }
bool isAccompaniment(const Note& note) { return note.part != Part::Melody; }

// With 40 levels a second, 0.5 to 1 s takes those from 20 up to but not including 40. Moments past
// the end are held to the end, and an empty stretch gives 0, because the divisor is at least 1.
double mean(const std::vector<double>& levels, double from, double to) {
    const auto at = [&](double seconds) {
        return levels.begin() + static_cast<std::ptrdiff_t>(std::min<double>(std::lround(seconds * 40), levels.size()));
    };
    return std::accumulate(at(from), at(to), 0.0) / std::max<std::ptrdiff_t>(at(to) - at(from), 1);
}

std::vector<double> barLoudness(const Score& score, const Mix& mix) {
    const std::vector<double> levels = mix.levels();
    std::vector<double> bars;
    for (std::size_t i = 0; i + 1 < score.barTimes.size(); ++i)
        bars.push_back(decibels(mean(levels, score.barTimes[i], score.barTimes[i + 1])));
    return bars;
}

// Who strikes at which moments of a bar, on average.
std::map<std::pair<std::string, long>, double> accompaniment(const Score& score, const Phrase& phrase) {
    std::map<std::pair<std::string, long>, double> strokes;
    for (int bar = phrase.firstBar; bar < phrase.firstBar + phrase.bars; ++bar) {
        const double from = score.barTimes[bar], length = score.barTimes[bar + 1] - from;
        for (const Note& note : score.notes) {
            if (isMelody(note) || note.start < from || note.start >= from + length) continue;
            // A bar is cut in 24, so that eighths and triplets fall on whole numbers and small
            // delays vanish in rounding: the middle of the bar is 12. A stroke that comes in two
            // bars of four adds up to 0.5.
            strokes[{note.tone.instrument, std::lround((note.start - from) / length * 24)}] += 1.0 / phrase.bars;
        }
    }
    return strokes;
}

// From 0, the same, to 1, nothing in common.
double difference(const Score& score, const Phrase& one, const Phrase& other) {
    auto left = accompaniment(score, one), right = accompaniment(score, other);
    double common = 0, all = 0;
    for (const auto& [stroke, count] : left) {
        // Asking right for a stroke it lacks puts it there with 0. With strokes a and b on the
        // left, a and c on the right, once a bar each, common is 1 and all is 3, a difference of
        // 0.67.
        common += std::min(count, right[stroke]);
        all += std::max(count, right[stroke]);
    }
    for (const auto& [stroke, count] : right)
        if (!left.contains(stroke)) all += count;
    return all == 0 ? 0 : 1 - common / all;
}

// How much louder the melody is than the others where it sings, and how often they drown it.
class Balance {
public:
    explicit Balance(const Score& score)
        : score_(score),
          melody_(play(score, true, isMelody).between(350, 2800).levels()),
          others_(play(score, true, isAccompaniment).between(350, 2800).levels()) {}

    std::string within(const Phrase& phrase) const {
        const double from = score_.barTimes[phrase.firstBar], to = score_.barTimes[phrase.firstBar + phrase.bars];
        double sings = 0, drowns = 0, ahead = 0;
        for (const Note& note : score_.notes) {
            if (!isMelody(note) || note.start < from || note.start >= to) continue;
            const double end = note.start + std::min(note.tone.seconds, 0.5);
            // The first 0.05 s pass unmeasured and nothing after half a second counts, so a long
            // note gives about 18 looks, however long it is.
            for (double at = note.start + 0.05; at < end; at += 0.025, ++sings) {
                const double distance =
                    decibels(mean(melody_, at, at + 0.025)) - decibels(mean(others_, at, at + 0.025));
                drowns += distance < 0;
                // Where the others are silent the distance would be enormous, as decibels ends
                // near -121; so one look adds 20 dB at most.
                ahead += std::min(distance, 20.0);
            }
        }
        if (sings == 0) return "no melody";
        return fmt::format("melody {:.0f} dB ahead, covered {:.0f} %", ahead / sings, drowns / sings * 100);
    }

private:
    const Score& score_;
    std::vector<double> melody_, others_;
};

// Counts the bar times at or before the moment, so bars begin with 1: with times 0, 2.4 and 4.8,
// 2.4 gives 2. The extra 0.001 s keeps rounding from putting a moment on the bar line into the bar
// before.
long barAt(const Score& score, double moment) {
    return std::ranges::upper_bound(score.barTimes, moment + 0.001) - score.barTimes.begin();
}

std::string list(const std::set<long>& bars) {
    return bars.empty() ? " none" : fmt::format(" {}", fmt::join(bars, " "));
}

// The last pitch before a moment and the first one at it; nothing if the part does not move there.
struct Move {
    double from = 0, to = 0;
};
// Notes do not start exactly together, so what starts within 0.03 s of the moment counts as at it.
// The pitch before is the latest one up to 3 s back; after a longer rest there is no move. A slide
// counts at its middle.
Move moveAt(const Score& score, Part part, double moment) {
    Move move;
    double before = -1;
    for (const Note& note : score.notes) {
        if (note.part != part) continue;
        const auto take = [&](double start, double pitch) {
            if (std::abs(start - moment) < 0.03) move.to = pitch;
            if (start < moment - 0.03 && start > before && start > moment - 3) before = start, move.from = pitch;
        };
        take(note.start, note.tone.pitch);
        for (const Slide& slide : note.tone.slides) take(note.start + slide.at + slide.seconds / 2, slide.pitch);
    }
    return move;
}

// Bars in which melody and bass move in octaves or fifths, so that two voices become one.
std::string parallels(const Score& score) {
    std::set<long> bars;
    for (const Note& note : score.notes) {
        if (note.part != Part::Bass) continue;
        const Move melody = moveAt(score, Part::Melody, note.start), bass = moveAt(score, Part::Bass, note.start);
        if (!melody.from || !melody.to || !bass.from || !bass.to || melody.from == melody.to || bass.from == bass.to)
            continue;
        // Whole octaves drop out: a melody on 67 over a bass on 48 is 19 apart and leaves 7, a
        // fifth. If both climb by 2, it is 7 again and the bar is noted.
        const int before = static_cast<int>(melody.from - bass.from) % 12,
                  after = static_cast<int>(melody.to - bass.to) % 12;
        if (before == after && (before == 0 || before == 7)) bars.insert(barAt(score, note.start));
    }
    return list(bars);
}

struct Sung {
    double from, to, pitch;
};
// Cuts a sliding note into stretches of one pitch: each slide ends the stretch before it at its
// middle and opens another up to the note's end.
std::vector<Sung> melodyOf(const Score& score) {
    std::vector<Sung> notes;
    for (const Note& note : score.notes) {
        if (!isMelody(note)) continue;
        notes.push_back({note.start, note.start + note.tone.seconds, note.tone.pitch});
        for (const Slide& slide : note.tone.slides) {
            const double at = note.start + slide.at + slide.seconds / 2;
            notes.back().to = at;
            notes.push_back({at, note.start + note.tone.seconds, slide.pitch});
        }
    }
    return notes;
}

std::string highestNotes(const Score& score) {
    const std::vector<Sung> melody = melodyOf(score);
    std::set<long> bars;
    if (melody.empty()) return list(bars);
    const double highest = std::ranges::max(melody, {}, &Sung::pitch).pitch;
    for (const Sung& note : melody)
        if (note.pitch == highest) bars.insert(barAt(score, note.from));
    return list(bars);
}

// Where a long note of the melody rubs against its neighbour on the piano.
std::string clashes(const Score& score) {
    std::set<long> bars;
    for (const Sung& sung : melodyOf(score)) {
        for (const Note& note : score.notes) {
            const double together =
                std::min({sung.to, note.start + note.tone.seconds, note.until}) - std::max(sung.from, note.start);
            // 13 half tones leave 1 and 11 stay 11, so neighbours count in other octaves too.
            const int apart = std::abs(static_cast<int>(sung.pitch - note.tone.pitch)) % 12;
            if (note.part != Part::Melody && note.part != Part::Drum && together > 0.25 && (apart == 1 || apart == 11))
                bars.insert(barAt(score, sung.from));
        }
    }
    return list(bars);
}

std::string measurePiece(const Score& score, const Mix& mix) {
    const std::vector<double> bars = barLoudness(score, mix);
    const auto [quietest, loudest] = std::ranges::minmax(bars);
    const Balance balance(score);
    std::string text = fmt::format(
        "\n  {:.1f} dB from the quietest bar to the loudest; highest in bar{}; parallels in bar{}; clashes in "
        "bar{}\n",
        loudest - quietest, highestNotes(score), parallels(score), clashes(score));
    for (std::size_t i = 0; i < score.phrases.size(); ++i) {
        // In a loop the last phrase is heard before the first, so the first is compared with it.
        const Phrase &phrase = score.phrases[i], &before = score.phrases[i ? i - 1 : score.phrases.size() - 1];
        text += fmt::format("  {:<7} {:3.0f} % of the accompaniment is new; {}; bars", phrase.name,
                            difference(score, before, phrase) * 100, balance.within(phrase));
        for (int bar = phrase.firstBar; bar < phrase.firstBar + phrase.bars; ++bar)
            text += fmt::format(" {:.1f}", bars[bar]);
        text += "\n";
    }
    return text;
}

}  // namespace

std::string measure(const Score& score, const Mix& mix, bool loops) {
    // A phone plays little below 300 Hz.
    std::string text =
        fmt::format("{:6.2f} s {:6.1f} LUFS  peak {:.2f}  on a phone {:5.1f}", double(mix.frames()) / sampleRate,
                    mix.loudness(), mix.peak(), mix.between(300, 20000).loudness() - mix.loudness());
    return loops ? text + fmt::format("  seam {:.2f}", mix.seam()) + measurePiece(score, mix) : text;
}
