/*
 * Adds notes into a left and a right channel, beside a third that holds what they send to the
 * room, then shapes, measures and saves the two. Order matters: add fills all three, addRoom reads
 * the third and lays echoes over the others, and level comes after, since it scales only left and
 * right. levels weighs both channels as an ear would, loudness sums that up, and level finds its
 * factor from it. In a loop, add, addRoom and brighten let the end run on into the beginning.
 */
#include "content/sounds/Mix.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <numbers>
#include <numeric>
#include <stdexcept>

#include "content/sounds/Room.h"

namespace {

constexpr double highestPeak = 0.89;
constexpr std::size_t levelStep = sampleRate / 40;

// The last two inputs and outputs stay in the filter, so each channel needs its own, and samples
// must come in order.
struct Filter {
    double b0, b1, b2, a1, a2, x1 = 0, x2 = 0, y1 = 0, y2 = 0;
    double run(double x) {
        const double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        x2 = x1;
        x1 = x;
        y2 = y1;
        return y1 = y;
    }
};

// The ear is deaf to the deep and keen on the bright: the weighting of ITU-R BS.1770.
class Ear {
public:
    double hear(double sample) { return highpass_.run(shelf_.run(sample)); }

private:
    // These numbers hold for 44100 samples a second; another sampleRate needs others.
    Filter shelf_{1.5308412, -2.6509800, 1.1690790, -1.6636551, 0.7125954};
    Filter highpass_{1, -2, 1, -1.9891697, 0.9891991};
};

// Lets pass what is higher than a pitch (side 1) or lower (side -1).
Filter pass(double hertz, int side) {
    const double turn = 2 * std::numbers::pi * hertz / sampleRate, half = std::sin(turn) / std::numbers::sqrt2,
                 cosine = std::cos(turn), scale = 1 / (1 + half), edge = (1 + side * cosine) / 2 * scale;
    return {edge, -2 * side * edge, edge, -2 * cosine * scale, (1 - half) * scale};
}

// Makes all above a pitch louder.
Filter shelf(double hertz, double decibels) {
    // The gain works twice in the sums below, so the exponent is divided by 40, not 20: for 5 dB
    // it is 1.33, and the highest pitches come out 1.33 * 1.33 = 1.78 times as large.
    const double gain = std::pow(10, decibels / 40), turn = 2 * std::numbers::pi * hertz / sampleRate,
                 slope = std::sqrt(2 * gain) * std::sin(turn), cosine = std::cos(turn), more = gain + 1,
                 less = gain - 1, scale = 1 / (more - less * cosine + slope);
    return {gain * (more + less * cosine + slope) * scale, -2 * gain * (less + more * cosine) * scale,
            gain * (more + less * cosine - slope) * scale, 2 * (less - more * cosine) * scale,
            (more - less * cosine - slope) * scale};
}

}  // namespace

// Silence would give minus infinity; the least power, 1e-12, makes it about -120.7 instead.
double decibels(double power) { return -0.691 + 10 * std::log10(std::max(power, 1e-12)); }

Mix::Mix(double seconds, bool loops)
    : left_(static_cast<std::size_t>(std::lround(seconds * sampleRate))),
      right_(left_.size()),
      toRoom_(left_.size()),
      loops_(loops) {}

void Mix::add(const Samples& note, double start, const Place& place, double until) {
    constexpr double fading = 0.03;
    // From 0 on the left to a quarter turn on the right, so that the squares of both shares add up
    // to the same everywhere: in the middle each side gets 0.71.
    const double angle = (place.pan + 1) * std::numbers::pi / 4;
    const auto toLeft = static_cast<float>(place.gain * std::cos(angle)),
               toRight = static_cast<float>(place.gain * std::sin(angle)),
               toRoom = static_cast<float>(place.gain * place.far);
    std::size_t at = static_cast<std::size_t>(std::lround(start * sampleRate));
    const double rings = (until - start) * sampleRate;
    for (std::size_t i = 0; i < note.size(); ++i, ++at) {
        // In a loop, what passes the end goes on at the beginning, however often; otherwise it is
        // dropped.
        if (at >= left_.size()) {
            if (!loops_) return;
            at %= left_.size();
        }
        // Above 1 until the hand comes, then down to 0 within 0.03 s, or 1323 samples, because a
        // sudden stop would click. Without a hand, rings is infinite and the note stays whole.
        const double left = 1 - (i - rings) / (fading * sampleRate);
        if (left <= 0) return;
        const float sample = note[i] * static_cast<float>(std::min(left, 1.0));
        left_[at] += sample * toLeft;
        right_[at] += sample * toRight;
        toRoom_[at] += sample * toRoom;
    }
}

// Call it once, after the last add: it hears only what has been sent to the room by then.
void Mix::addRoom(double part) {
    if (part <= 0) return;
    Room room;
    // A loop is heard twice, so that its beginning holds the echoes of its end.
    if (loops_)
        for (const float sample : toRoom_) room.answer(sample);
    for (std::size_t i = 0; i < left_.size(); ++i) {
        const Room::Echo echo = room.answer(toRoom_[i]);
        left_[i] += static_cast<float>(echo.left * part * 0.28);
        right_[i] += static_cast<float>(echo.right * part * 0.28);
    }
}

void Mix::brighten() {
    for (Samples* side : {&left_, &right_}) {
        Filter filter = shelf(3000, 5);
        // A loop begins where it ends.
        for (std::size_t i = side->size() - std::min<std::size_t>(side->size(), 1000); i < side->size(); ++i)
            filter.run((*side)[i]);
        for (float& sample : *side) sample = static_cast<float>(filter.run(sample));
    }
}

Mix Mix::between(double low, double high) const {
    Mix result = *this;
    for (Samples* side : {&result.left_, &result.right_}) {
        // Each pass runs twice, to fall off more steeply.
        Filter filters[] = {pass(low, 1), pass(low, 1), pass(high, -1), pass(high, -1)};
        for (float& sample : *side) {
            double value = sample;
            for (Filter& filter : filters) value = filter.run(value);
            sample = static_cast<float>(value);
        }
    }
    return result;
}

double Mix::peak() const {
    float highest = 0;
    for (std::size_t i = 0; i < left_.size(); ++i)
        highest = std::max({highest, std::abs(left_[i]), std::abs(right_[i])});
    return highest;
}

std::vector<double> Mix::levels() const {
    Ear ears[2];
    std::vector<double> levels(left_.size() / levelStep + 1);
    for (std::size_t i = 0; i < left_.size(); ++i) {
        const double l = ears[0].hear(left_[i]), r = ears[1].hear(right_[i]);
        levels[i / levelStep] += (l * l + r * r) / levelStep;
    }
    return levels;
}

double Mix::loudness() const {
    // The ear gathers what it hears for a tenth of a second, so shorter sounds seem quieter.
    constexpr std::size_t together = 4;
    std::vector<double> steps = levels(), gathered;
    // Even the shortest sound needs one full window, or there would be no loudest one below.
    steps.resize(std::max(steps.size(), together));
    // The window moves on by one step at a time. A burst that fills a single step with power p
    // gives p / 4 here, 6 dB less.
    for (auto at = steps.begin(); at + together <= steps.end(); ++at)
        gathered.push_back(std::accumulate(at, at + together, 0.0) / together);
    const double loudest = *std::ranges::max_element(gathered);
    if (!loops_) return decibels(loudest);
    // Pauses make music no quieter.
    std::erase_if(gathered, [loudest](double level) { return level < loudest * 0.1; });
    // The loudest window stays in, even in silence, so this never divides by 0.
    return decibels(std::accumulate(gathered.begin(), gathered.end(), 0.0) / gathered.size());
}

double Mix::seam() const {
    float inside = 1e-6f;
    for (std::size_t i = 1; i < left_.size(); ++i) inside = std::max(inside, std::abs(left_[i] - left_[i - 1]));
    return std::abs(left_.front() - left_.back()) / inside;
}

void Mix::level(double loudness) {
    const auto scale = [this](double factor) {
        for (Samples* side : {&left_, &right_}) {
            for (float& sample : *side) sample *= static_cast<float>(factor);
        }
    };
    // These are sizes, not powers, hence 20: from -20 to -14 the factor is about 2.
    scale(std::pow(10, (loudness - this->loudness()) / 20));
    if (peak() <= highestPeak) return;
    // What stands out is bent, not cut.
    for (Samples* side : {&left_, &right_}) {
        for (float& sample : *side) {
            constexpr double knee = 0.6;
            const double size = std::abs(sample);
            // Up to 0.6 nothing changes; above it the curve begins with the same slope and nears
            // 0.89 without passing it: 1.2 becomes 0.88. The loudness thus ends a little under the
            // one asked for.
            if (size > knee)
                sample = static_cast<float>(std::copysign(
                    knee + (highestPeak - knee) * std::tanh((size - knee) / (highestPeak - knee)), sample));
        }
    }
}

void Mix::save(const std::string& file) const {
    std::filesystem::create_directories(std::filesystem::path(file).parent_path());
    std::FILE* out = std::fopen(file.c_str(), "wb");
    if (!out) throw std::runtime_error("cannot write " + file);
    vorbis_info info;
    vorbis_comment comment;
    vorbis_dsp_state state;
    vorbis_block block;
    ogg_stream_state stream;
    vorbis_info_init(&info);
    vorbis_encode_init_vbr(&info, 2, sampleRate, 0.4f);
    vorbis_comment_init(&comment);
    vorbis_analysis_init(&state, &info);
    vorbis_block_init(&state, &block);
    ogg_stream_init(&stream, 1);

    const auto write = [&](const ogg_page& page) {
        std::fwrite(page.header, 1, page.header_len, out);
        std::fwrite(page.body, 1, page.body_len, out);
    };
    ogg_packet headers[3], packet;
    ogg_page page;
    vorbis_analysis_headerout(&state, &comment, &headers[0], &headers[1], &headers[2]);
    // The headers get pages of their own, as the format wants the sound to begin on a new one.
    for (ogg_packet& header : headers) ogg_stream_packetin(&stream, &header);
    while (ogg_stream_flush(&stream, &page)) write(page);

    // The last round has no samples left: writing 0 of them tells the encoder that the sound ends,
    // so both the <= and the late break are needed.
    for (std::size_t at = 0; at <= left_.size();) {
        const std::size_t count = std::min<std::size_t>(1024, left_.size() - at);
        float** buffer = vorbis_analysis_buffer(&state, 1024);
        std::copy_n(left_.begin() + at, count, buffer[0]);
        std::copy_n(right_.begin() + at, count, buffer[1]);
        vorbis_analysis_wrote(&state, static_cast<int>(count));
        at += count;
        while (vorbis_analysis_blockout(&state, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            while (vorbis_bitrate_flushpacket(&state, &packet)) ogg_stream_packetin(&stream, &packet);
        }
        while (ogg_stream_pageout(&stream, &page)) write(page);
        if (count == 0) break;
    }
    while (ogg_stream_flush(&stream, &page)) write(page);

    // Things go before what they were built on: block before state, state before info.
    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&state);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
    if (std::fclose(out) != 0) throw std::runtime_error("cannot write " + file);
}
