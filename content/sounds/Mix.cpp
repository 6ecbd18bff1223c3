#include "content/sounds/Mix.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <numbers>
#include <numeric>
#include <stdexcept>

namespace {

// Music stays behind what players do.
constexpr double effectLoudness = -16, musicLoudness = -20, highestPeak = 0.89;

// The ear is deaf to the deep and keen on the bright: the weighting of ITU-R BS.1770.
class Ear {
public:
    double hear(double sample) { return highpass_.run(shelf_.run(sample)); }

private:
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
    Filter shelf_{1.5308412, -2.6509800, 1.1690790, -1.6636551, 0.7125954};
    Filter highpass_{1, -2, 1, -1.9891697, 0.9891991};
};

// A loop of echoes that loses its brightness.
struct Comb {
    std::vector<double> line;
    std::size_t at = 0;
    double soft = 0;
    double run(double in, double feedback) {
        const double out = line[at];
        soft += (out - soft) * 0.72;
        line[at] = in + soft * feedback;
        at = (at + 1) % line.size();
        return out;
    }
};

struct Allpass {
    std::vector<double> line;
    std::size_t at = 0;
    double run(double in) {
        const double kept = line[at], out = kept - in;
        line[at] = in + kept * 0.5;
        at = (at + 1) % line.size();
        return out;
    }
};

void addEchoes(Samples& samples, double part, int spread, bool loops) {
    std::vector<Comb> combs;
    for (const int length : {1116, 1277, 1422, 1557}) combs.push_back({std::vector<double>(length + spread)});
    std::vector<Allpass> smear;
    for (const int length : {556, 341}) smear.push_back({std::vector<double>(length + spread)});
    Samples wet(samples.size());
    // A loop is heard twice, so that its beginning holds the echoes of its end.
    for (int round = loops ? 0 : 1; round < 2; ++round) {
        for (std::size_t i = 0; i < samples.size(); ++i) {
            double sum = 0;
            for (Comb& comb : combs) sum += comb.run(samples[i], 0.8);
            for (Allpass& pass : smear) sum = pass.run(sum);
            wet[i] = static_cast<float>(sum);
        }
    }
    for (std::size_t i = 0; i < samples.size(); ++i) samples[i] += static_cast<float>(part * 0.25) * wet[i];
}

}  // namespace

Mix::Mix(double seconds, bool loops)
    : left_(static_cast<std::size_t>(std::lround(seconds * sampleRate))), right_(left_.size()), loops_(loops) {}

void Mix::add(const Samples& note, double start, double gain, double pan) {
    const double angle = (pan + 1) * std::numbers::pi / 4;
    const auto toLeft = static_cast<float>(gain * std::cos(angle)),
               toRight = static_cast<float>(gain * std::sin(angle));
    std::size_t at = static_cast<std::size_t>(std::lround(start * sampleRate));
    for (const float sample : note) {
        if (at >= left_.size()) {
            if (!loops_) return;
            at %= left_.size();
        }
        left_[at] += sample * toLeft;
        right_[at] += sample * toRight;
        ++at;
    }
}

void Mix::addRoom(double part) {
    if (part <= 0) return;
    addEchoes(left_, part, 0, loops_);
    addEchoes(right_, part, 23, loops_);
}

double Mix::peak() const {
    float highest = 0;
    for (std::size_t i = 0; i < left_.size(); ++i)
        highest = std::max({highest, std::abs(left_[i]), std::abs(right_[i])});
    return highest;
}

double Mix::loudness() const {
    // The ear gathers what it hears for a tenth of a second, so shorter sounds seem quieter.
    constexpr std::size_t step = sampleRate / 40, together = 4;
    Ear ears[2];
    std::vector<double> steps(std::max(left_.size() / step + 1, together));
    for (std::size_t i = 0; i < left_.size(); ++i) {
        const double l = ears[0].hear(left_[i]), r = ears[1].hear(right_[i]);
        steps[i / step] += (l * l + r * r) / (step * together);
    }
    std::vector<double> levels;
    for (auto at = steps.begin(); at + together <= steps.end(); ++at)
        levels.push_back(std::accumulate(at, at + together, 0.0));
    const double loudest = *std::ranges::max_element(levels);
    const auto decibels = [](double level) { return -0.691 + 10 * std::log10(std::max(level, 1e-12)); };
    if (!loops_) return decibels(loudest);
    // Pauses make music no quieter.
    std::erase_if(levels, [loudest](double level) { return level < loudest * 0.1; });
    return decibels(std::accumulate(levels.begin(), levels.end(), 0.0) / levels.size());
}

double Mix::seam() const {
    float inside = 1e-6f;
    for (std::size_t i = 1; i < left_.size(); ++i) inside = std::max(inside, std::abs(left_[i] - left_[i - 1]));
    return std::abs(left_.front() - left_.back()) / inside;
}

void Mix::level() {
    const auto scale = [this](double factor) {
        for (Samples* side : {&left_, &right_}) {
            for (float& sample : *side) sample *= static_cast<float>(factor);
        }
    };
    scale(std::pow(10, ((loops_ ? musicLoudness : effectLoudness) - loudness()) / 20));
    if (peak() <= highestPeak) return;
    // What stands out is bent, not cut.
    for (Samples* side : {&left_, &right_}) {
        for (float& sample : *side) {
            constexpr double knee = 0.6;
            const double size = std::abs(sample);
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
    for (ogg_packet& header : headers) ogg_stream_packetin(&stream, &header);
    while (ogg_stream_flush(&stream, &page)) write(page);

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

    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&state);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
    if (std::fclose(out) != 0) throw std::runtime_error("cannot write " + file);
}
