#include "content/sounds/Score.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <map>
#include <sstream>
#include <stdexcept>
#include <tuple>

namespace {

struct Chord {
    // Half tones from c on; root, third, fifth.
    int tones[3];

    // The ladder of its tones, upwards from the root in the octave of c3: 0, 1, 2, then the same an octave higher.
    double tone(int step) const { return 48 + tones[step % 3] + 12 * (step / 3); }
};

Chord parseChord(std::string_view name) {
    const bool isSharp = name.size() > 1 && name[1] == '#', isFlat = name.size() > 1 && name[1] == 'b';
    const char root[] = {static_cast<char>(name[0] - 'A' + 'a'), isSharp ? '#' : isFlat ? 'b' : '0', '0', 0};
    const int pitch = static_cast<int>(pitchOf(std::string_view(root, isSharp || isFlat ? 3 : 2))) % 12;
    const bool isMinor = name.ends_with('m');
    return {{pitch, pitch + (isMinor ? 3 : 4), pitch + 7}};
}

class Reader {
public:
    Score read(std::string_view text, std::string_view source) {
        std::istringstream lines{std::string(text)};
        int number = 0;
        for (std::string line; std::getline(lines, line);) {
            ++number;
            try {
                readLine(line.substr(0, line.find("  #")));
            } catch (const std::exception& fault) {
                throw std::runtime_error(std::string(source) + ":" + std::to_string(number) + ": " + fault.what());
            }
        }
        score_.seconds = chords_.size() * barSeconds();
        return score_;
    }

private:
    double stepSeconds() const { return 30 / tempo_; }
    double barSeconds() const { return steps_ * stepSeconds(); }

    void readLine(const std::string& line) {
        std::istringstream words(line);
        std::string first;
        if (!(words >> first) || first[0] == '#') return;
        if (first[0] == '[') return beginTrack(line);
        if (first == "tempo") {
            words >> tempo_;
        } else if (first == "bar") {
            words >> steps_;
        } else if (first == "room") {
            words >> score_.room;
        } else if (first == "chords") {
            for (std::string word; words >> word;) {
                if (word != "|") addBar(word);
            }
        } else if (first == "skip") {
            int bars = 0;
            words >> bars;
            at_ += bars * steps_;
        } else if (first == "steps") {
            std::vector<std::string> pattern;
            for (std::string word; words >> word;) pattern.push_back(word);
            repeat(pattern);
        } else {
            addMelody(line);
        }
    }

    // "D/G": the first half of the bar and the second.
    void addBar(const std::string& word) {
        const std::size_t slash = word.find('/');
        chords_.push_back({parseChord(word.substr(0, slash)),
                           parseChord(slash == std::string::npos ? word : word.substr(slash + 1))});
    }

    void beginTrack(const std::string& line) {
        std::istringstream words(line.substr(1, line.find(']') - 1));
        track_ = {};
        at_ = 0;
        words >> track_.instrument;
        for (std::string word; words >> word;) {
            const double value = std::atof(word.c_str() + word.find('=') + 1);
            if (word.starts_with("gain=")) track_.gain = value;
            if (word.starts_with("pan=")) track_.pan = value;
            if (word.starts_with("octave=")) track_.octave = value;
            if (word.starts_with("from=")) first_ = static_cast<int>(value) - 1;
            if (word.starts_with("to=")) last_ = static_cast<int>(value);
        }
        if (line.find("from=") == std::string::npos) first_ = 0;
        if (line.find("to=") == std::string::npos) last_ = static_cast<int>(chords_.size());
    }

    // The same steps in every bar: numbers climb the chord, "x" strikes, "-" rests; "0+2+3" sound together.
    void repeat(const std::vector<std::string>& pattern) {
        const double length = double(steps_) / pattern.size();
        for (int bar = first_; bar < last_; ++bar) {
            for (std::size_t i = 0; i < pattern.size(); ++i) {
                if (pattern[i] == "-") continue;
                const bool isFirstHalf = i * 2 < pattern.size();
                const Chord& chord = isFirstHalf ? chords_[bar].first : chords_[bar].second;
                // A step sounds until the next one that does not rest.
                std::size_t next = i + 1;
                while (next < pattern.size() && pattern[next] == "-") ++next;
                std::istringstream together(pattern[i]);
                for (std::string step; std::getline(together, step, '+');) {
                    const bool isStrike = step == "x" || step == "o";
                    addNote(isStrike ? 48 : chord.tone(std::atoi(step.c_str())), bar * steps_ + i * length,
                            (next - i) * length, step == "o" ? 0.5 : 1);
                }
            }
        }
    }

    // "g4:3 a4 .:2": notes with their length in steps, and rests.
    void addMelody(const std::string& line) {
        std::istringstream words(line);
        for (std::string word; words >> word;) {
            if (word == "|") continue;
            const std::size_t colon = word.find(':');
            const double length = colon == std::string::npos ? 1 : std::atof(word.c_str() + colon + 1);
            if (word[0] != '.') addNote(pitchOf(std::string_view(word).substr(0, colon)), at_, length, 1);
            at_ += length;
        }
    }

    void addNote(double pitch, double step, double length, double force) {
        score_.notes.push_back({track_.instrument, pitch + 12 * track_.octave, step * stepSeconds(),
                                length * stepSeconds(), track_.gain * force, track_.pan});
    }

    Score score_;
    std::vector<std::pair<Chord, Chord>> chords_;
    struct {
        std::string instrument;
        double gain = 0.5, pan = 0, octave = 0;
    } track_;
    double tempo_ = 100, at_ = 0;
    int steps_ = 8, first_ = 0, last_ = 0;
};

}  // namespace

Score parseScore(std::string_view text, std::string_view source) { return Reader().read(text, source); }

Note parseEvent(std::string_view text) {
    const std::string word(text);
    const std::size_t colon = word.find(':');
    if (colon == std::string::npos) throw std::runtime_error("instrument:note expected instead of " + word);
    Note note{word.substr(0, colon), 0, 0, 0.15, 1, 0};
    const std::size_t end = std::min(word.find_first_of("@*~", colon), word.size());
    note.pitch = pitchOf(std::string_view(word).substr(colon + 1, end - colon - 1));
    for (std::size_t at = end; at < word.size();) {
        const std::size_t next = std::min(word.find_first_of("@*~", at + 1), word.size());
        const double value = std::atof(word.c_str() + at + 1);
        (word[at] == '@' ? note.start : word[at] == '*' ? note.gain : note.seconds) = value;
        at = next;
    }
    return note;
}

Mix play(const Score& score, bool loops) {
    // Many notes of a piece are the same.
    std::map<std::tuple<std::string, double, double>, Samples> played;
    double end = 0;
    for (const Note& note : score.notes) {
        auto [found, isNew] = played.try_emplace({note.instrument, note.pitch, note.seconds});
        if (isNew) found->second = playNote(note.instrument, note.pitch, note.seconds);
        end = std::max(end, note.start + double(found->second.size()) / sampleRate);
    }
    // A room rings on for a while.
    Mix mix(loops ? score.seconds : end + score.room * 1.5, loops);
    for (const Note& note : score.notes) {
        mix.add(played.at({note.instrument, note.pitch, note.seconds}), note.start, note.gain, note.pan);
    }
    mix.addRoom(score.room);
    mix.level();
    return mix;
}
