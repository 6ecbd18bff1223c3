/*
 * Reads tables of keys from text and makes changed copies of the movements in them. The
 * constructor goes line by line: one with "[" opens a movement, the next lists its moments, and
 * the ones after that become tracks with keys at those moments. Curves follow from the keys and
 * the loops flag, so they are drawn once the whole text is read, and again by each method that
 * copies a movement and changes its keys. The stored movements stay as they were read.
 */
#include "content/skeletons/Movements.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <stdexcept>

namespace {

std::vector<std::string_view> words(std::string_view line) {
    std::vector<std::string_view> found;
    while (true) {
        const auto begin = line.find_first_not_of(' ');
        if (begin == std::string_view::npos) return found;
        line.remove_prefix(begin);
        found.push_back(line.substr(0, line.find(' ')));
        line.remove_prefix(found.back().size());
    }
}

// Takes a word as a whole or not at all: ".45" gives 0.45, while "1.5s" stops at the "s" and
// throws.
double number(std::string_view word) {
    double value = 0;
    const char* end = word.data() + word.size();
    const auto [rest, error] = std::from_chars(word.data(), end, value);
    if (error != std::errc() || rest != end) throw std::runtime_error("\"" + std::string(word) + "\" is no number");
    return value;
}

// "[slash] 1.0 strikes .45", "[Death] 1.5 falls .74", or "loops" at the end.
Movement parseHead(std::string_view line) {
    const auto close = line.find(']');
    if (close == std::string_view::npos) throw std::runtime_error("no \"]\"");
    const auto rest = words(line.substr(close + 1));
    if (rest.empty()) throw std::runtime_error("no length");
    Movement movement{std::string(line.substr(1, close - 1)), number(rest[0])};
    if (rest.size() == 2 && rest[1] == "loops") {
        movement.loops = true;
    } else if (rest.size() > 2 && rest[1] == "strikes") {
        for (std::size_t i = 2; i < rest.size(); ++i) movement.strikes.push_back(number(rest[i]));
    } else if (rest.size() == 3 && rest[1] == "falls") {
        movement.cues.push_back({number(rest[2]), "fall"});
    } else if (rest.size() > 1) {
        throw std::runtime_error("neither \"loops\" nor \"strikes\" nor \"falls\"");
    }
    return movement;
}

// Under the moments 0, 0.3 and 0.5, the row "armF.x 0 . 12!" gives the joint "armF", the channel
// "x" and two keys: 0 at 0 and a sudden 12 at 0.5. A "." leaves its moment without a key, and a
// name without a dot means "turn".
Track parseTrack(const std::vector<std::string_view>& cells, const std::vector<double>& moments) {
    if (cells.size() != moments.size() + 1) throw std::runtime_error("as many keys as moments are needed");
    const auto dot = cells[0].find('.');
    Track track{std::string(cells[0].substr(0, dot)),
                std::string(dot == std::string_view::npos ? "turn" : cells[0].substr(dot + 1))};
    for (std::size_t i = 0; i < moments.size(); ++i) {
        std::string_view cell = cells[i + 1];
        if (cell == ".") continue;
        const bool sudden = cell.ends_with('!');
        if (sudden) cell.remove_suffix(1);
        track.keys.push_back({moments[i], number(cell), sudden});
    }
    return track;
}

// Steepness between two neighbouring keys.
double slope(const Key& from, const Key& to) { return (to.value - from.value) / (to.time - from.time); }

// Neighbouring keys need different times, as slope() divides by the gap. Outside a loop the curve
// is level at both ends, unless the last key is sudden.
std::vector<CurveKey> curveThrough(const std::vector<Key>& keys, bool loops) {
    std::vector<CurveKey> curve;
    for (std::size_t i = 0; i < keys.size(); ++i) {
        const bool first = i == 0, last = i + 1 == keys.size();
        // A loop goes on from its last key as from its first one.
        const bool inside = (!first && !last) || (loops && keys.size() > 2);
        double steepness = 0;
        if (inside) {
            // In a loop the first and the last key are the same moment. Both take the last stretch
            // as before and the first one as after, so they get one steepness and the round closes
            // without a kink.
            const double before = first ? slope(keys[keys.size() - 2], keys.back()) : slope(keys[i - 1], keys[i]);
            const double after = last ? slope(keys[0], keys[1]) : slope(keys[i], keys[i + 1]);
            // Rests on hills and in valleys; elsewhere no steeper than three times the flatter side.
            if (before * after > 0) {
                // With slopes of 1 and 9 the mean is 5, but three times the flatter side is 3, so
                // 3 is taken. Amounts are compared without their sign, which before gives back.
                steepness = std::copysign(
                    std::min({std::abs(before + after) / 2, 3 * std::abs(before), 3 * std::abs(after)}), before);
            }
        }
        CurveKey key{static_cast<float>(keys[i].time), static_cast<float>(keys[i].value), static_cast<float>(steepness),
                     static_cast<float>(steepness)};
        // From 0 to 30 in 0.2 seconds is 150 a second, so a sudden key arrives with 300 and leaves
        // with 0. The first key has nothing to arrive from, so its mark is ignored.
        if (keys[i].sudden && !first) {
            key.arrives = static_cast<float>(2 * slope(keys[i - 1], keys[i]));
            key.leaves = 0;
        }
        curve.push_back(key);
    }
    return curve;
}

}  // namespace

Movement Movement::mirrored() const {
    Movement result = *this;
    const auto isWidth = [](const Track& track) { return track.joint == "root" && track.channel == "sx"; };
    // A negative width is what flips the figure. A root without "sx" keys gets a 1 here, before
    // the loop below negates it to -1; a width of 1.1 becomes -1.1.
    if (std::ranges::none_of(tracks, isWidth)) result.tracks.push_back({"root", "sx", {{0, 1}}, {}});
    for (Track& track : result.tracks) {
        const bool turnsRound = track.channel == "turn" || track.channel == "x" || track.channel == "sx";
        if (track.joint != "root" || !turnsRound) continue;
        for (Key& key : track.keys) key.value = -key.value;
    }
    result.drawCurves();
    return result;
}

Movement Movement::heldAt(double degrees) const {
    constexpr double blade = 95;
    Movement result = *this;
    for (Track& track : result.tracks) {
        if (track.joint != "blade") continue;
        track.joint = "weapon";
        // For a weapon held at 60 degrees, 95 - 60 = 35 is added, so a key of 10 becomes 45. At 95
        // degrees the values stay.
        for (Key& key : track.keys) key.value += blade - degrees;
    }
    result.drawCurves();
    return result;
}

Movement Movement::resting(const Movement& way, bool always) const {
    // A turn that ends at 360 or -720 is back where it began, hence the remainder. Each "turn",
    // "x" or "y" track needs at least one key here.
    const bool comesBack = std::ranges::all_of(tracks, [](const Track& track) {
        const bool moves = track.channel == "turn" || track.channel == "x" || track.channel == "y";
        return !moves || std::remainder(track.keys.back().value, 360) == 0;
    });
    // Whoever only waves keeps hold of his lamp.
    always |= std::ranges::none_of(tracks,
                                   [](const Track& track) { return track.joint == "armF" || track.joint == "weapon"; });
    Movement result = *this;
    for (const Track& pose : way.tracks) {
        // The way to rest counts as a still pose: only the first key of each of its tracks is
        // used, and there must be one.
        const double value = pose.keys.front().value;
        auto track = std::ranges::find_if(result.tracks, [&](const Track& other) {
            return other.joint == pose.joint && other.channel == pose.channel;
        });
        if (track == result.tracks.end()) track = result.tracks.insert(track, {pose.joint, pose.channel, {}, {}});
        std::vector<Key>& keys = track->keys;
        if (always) {
            if (keys.empty()) keys.push_back({0, 0});
            for (Key& key : keys) key.value += value;
            continue;
        }
        // The rest of the movement is drawn without the pose.
        const double soon = seconds * 0.25;
        // In 2 seconds, a joint without keys and with a pose of 20 gets 20 at 0, then 0 at 0.5 and
        // at 1.5. If the movement comes back, 20 follows at 2; if not, the joint stays at 0.
        if (keys.empty()) keys = {{soon, 0}, {seconds - soon, 0}};
        if (keys.front().time > 0) keys.insert(keys.begin(), Key{});
        keys.front().value += value;
        if (!comesBack) continue;
        if (keys.back().time < seconds) keys.push_back({seconds, 0});
        keys.back().value += value;
    }
    result.drawCurves();
    return result;
}

void Movement::drawCurves() {
    for (Track& track : tracks) track.curve = curveThrough(track.keys, loops);
}

// Stretches time piece by piece between anchors. When 1 second with a strike at 0.45 becomes 2
// seconds with one at 1.2, a key at 0.225 goes to 0.6 and one at 0.725 to 1.6. With another number
// of strikes only start and end are anchors, and all times are scaled alike. Strikes must be in
// rising order, and no two anchors may share an old time, because the gap between them is a
// divisor.
Movement Movement::retimed(double newSeconds, const std::vector<double>& newStrikes) const {
    std::vector<std::pair<double, double>> anchors{{0, 0}};
    if (newStrikes.size() == strikes.size()) {
        for (std::size_t i = 0; i < strikes.size(); ++i) anchors.emplace_back(strikes[i], newStrikes[i]);
    }
    anchors.emplace_back(seconds, newSeconds);
    const auto map = [&](double time) {
        std::size_t next = 1;
        while (next + 1 < anchors.size() && time > anchors[next].first) ++next;
        const auto& [from, newFrom] = anchors[next - 1];
        const auto& [to, newTo] = anchors[next];
        return newFrom + (time - from) / (to - from) * (newTo - newFrom);
    };
    Movement result = *this;
    result.seconds = newSeconds;
    for (double& strike : result.strikes) strike = map(strike);
    for (Cue& cue : result.cues) cue.time = map(cue.time);
    for (Track& track : result.tracks) {
        for (Key& key : track.keys) key.time = map(key.time);
    }
    result.drawCurves();
    return result;
}

Movements::Movements(std::string_view text, std::string_view source) {
    std::vector<double> moments;
    for (int lineNumber = 1; !text.empty(); ++lineNumber) {
        const auto end = text.find('\n');
        const std::string_view line = text.substr(0, end);
        text.remove_prefix(end == std::string_view::npos ? text.size() : end + 1);
        const auto cells = words(line);
        if (cells.empty() || line.starts_with('#')) continue;
        try {
            if (line.starts_with('[')) {
                movements_.push_back(parseHead(line));
                // The empty list marks the next line as the one that holds the moments.
                moments.clear();
            } else if (movements_.empty()) {
                throw std::runtime_error("no movement begins here");
            } else if (moments.empty()) {
                for (const std::string_view cell : cells) moments.push_back(number(cell));
            } else {
                movements_.back().tracks.push_back(parseTrack(cells, moments));
            }
        } catch (const std::runtime_error& fault) {
            throw std::runtime_error(std::string(source) + ":" + std::to_string(lineNumber) + ": " + fault.what());
        }
    }
    for (Movement& movement : movements_) movement.drawCurves();
}

// Looks for "slash wolf" before plain "slash". If a name occurs twice, the first in the text is
// found. The reference is good only as long as this object lives.
const Movement& Movements::get(const std::string& name, const std::string& plan) const {
    auto found = std::ranges::find(movements_, name + " " + plan, &Movement::name);
    if (found == movements_.end()) found = std::ranges::find(movements_, name, &Movement::name);
    if (found == movements_.end()) throw std::runtime_error("movements.txt has no [" + name + "]");
    return *found;
}
