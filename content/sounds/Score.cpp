/*
 * Reads a piece or a single effect from text, and plays a Score into a Mix. Reader goes line by
 * line and keeps its place: settings and the chords of the phrases come first, then the tracks
 * that play in them. Steps, counted through the whole piece, become seconds in time, so tempo, bar
 * length and chords must be known before the first note. The lines of a track end in addNote,
 * which gives a note its loudness and moment, or in join, which lengthens one. play makes each
 * different tone once, lays it down wherever it is needed and then adds the room.
 */
#include "content/sounds/Score.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <map>
#include <sstream>
#include <stdexcept>

#include "content/common/Columns.h"

namespace {

double decibelsToGain(double decibels) { return std::pow(10, decibels / 20); }

// Half tones above c, lowest first.
using Chord = std::vector<int>;

Chord parseChord(std::string_view name) {
    static const std::map<std::string_view, Chord> kinds = {
        {"", {0, 4, 7}},         {"m", {0, 3, 7}},       {"7", {0, 4, 7, 10}}, {"m7", {0, 3, 7, 10}},
        {"maj7", {0, 4, 7, 11}}, {"add9", {0, 2, 4, 7}}, {"sus", {0, 5, 7}},   {"dim", {0, 3, 6}},
    };
    if (name.empty()) throw std::runtime_error("a chord is missing");
    const bool isAltered = name.size() > 1 && (name[1] == '#' || name[1] == 'b');
    std::string root{static_cast<char>(name[0] - 'A' + 'a')};
    if (isAltered) root += name[1];
    const int pitch = static_cast<int>(pitchOf(root + "0"));
    const auto kind = kinds.find(name.substr(root.size()));
    if (kind == kinds.end()) throw std::runtime_error("no such chord: " + std::string(name));
    Chord chord;
    // Only the place within the octave is kept: Am gives 9, 0 and 4, sorted 0, 4, 9. toneOf
    // searches the chord and needs that order.
    for (const int tone : kind->second) chord.push_back((pitch + tone) % 12);
    std::ranges::sort(chord);
    return chord;
}

// The ladder of a chord's tones that begins at `low`.
double toneOf(const Chord& chord, double low, int step) {
    // Step 0 is the lowest chord tone at or above low, which need not be the root. For C as 0, 4,
    // 7 and low at 48, step 4 is once round the chord and one tone further: 12 * (4 + 1) + 4 = 64.
    // With low at 58 no tone is left in that octave, and step 0 goes up to 60.
    const int octave = static_cast<int>(low) / 12, within = static_cast<int>(low) % 12;
    const auto above = std::ranges::lower_bound(chord, within) - chord.begin() + step;
    const auto count = static_cast<std::ptrdiff_t>(chord.size());
    return 12.0 * (octave + static_cast<double>(above / count)) + chord[above % count];
}

const std::map<std::string_view, double> marks = {{"pp", -5},   {"p", -3.5}, {"mp", -2},
                                                  {"mf", -0.5}, {"f", 1},    {"ff", 2}};

class Reader {
public:
    Score read(std::string_view text, std::string_view source) {
        std::istringstream lines{std::string(text)};
        int number = 0;
        const auto guarded = [&](auto&& act) {
            try {
                act();
            } catch (const std::exception& fault) {
                throw std::runtime_error(std::string(source) + ":" + std::to_string(number) + ": " + fault.what());
            }
        };
        for (std::string line; std::getline(lines, line);) {
            ++number;
            // A remark behind other words needs two spaces before its sign, because # also belongs
            // to notes such as f#5.
            guarded([&] { readLine(wordsOf(line.substr(0, line.find("  #")))); });
        }
        // No later line will end the last track, so its melody is checked here and its strings are
        // stopped.
        guarded([&] { endMelody(); });
        stopStrings();
        // One time more than there are bars, the last being the end of the piece. This waits until
        // all chords are read, because time must know which bar is the last.
        for (std::size_t bar = 0; bar <= chords_.size(); ++bar) score_.barTimes.push_back(time(bar * steps_));
        score_.seconds = score_.barTimes.back();
        return score_;
    }

private:
    struct Track {
        std::string instrument;
        Part part = Part::Rest;
        double gain = 0.5, pan = 0, wide = 0, far = 1, low = pitchOf("c3");
    };
    struct Loudness {
        double first, last;
    };

    // In seconds. The last bar takes its time.
    double time(double step) const {
        // A step is half a beat: at tempo 100 it takes 0.3 s. In the last bar the delay grows with
        // the square of the steps gone, so the playing slows gently: with ease 0.5 and a bar of 8,
        // its end comes 0.5 * 64 / 16 = 2 steps later, 0.6 s.
        const double beat = 30 / tempo_, last = (chords_.size() - 1.0) * steps_, late = std::max(0.0, step - last);
        return beat * (step + ease_ * late * late / (2 * steps_));
    }

    void readLine(std::vector<std::string> words) {
        if (words.empty() || words[0][0] == '#') return;
        if (words[0][0] == '[') return beginTrack(words);
        // Only a word that ends with a colon closes a head; the colon in g4:3 does not. What
        // follows a head is read like a line of its own, and a line without one goes on in the
        // same phrases.
        const auto colon = std::ranges::find_if(words, [](const std::string& word) { return word.ends_with(':'); });
        if (colon != words.end()) {
            colon->pop_back();
            const std::vector<std::string> head(words.begin(), colon + 1);
            words.erase(words.begin(), colon + 1);
            if (head[0] == "chords") return addPhrase(head, words);
            beginPhrases(head);
        }
        if (words.empty()) return;
        if (words[0] == "tempo")
            tempo_ = std::stod(words.at(1));
        else if (words[0] == "bar")
            steps_ = std::stoi(words.at(1));
        else if (words[0] == "room")
            score_.room = std::stod(words.at(1));
        else if (words[0] == "ease")
            ease_ = std::stod(words.at(1));
        else if (phrases_.empty())
            throw std::runtime_error("in which phrase?");
        else
            words[0] == "steps" ? repeat(words) : addMelody(words);
    }

    // "chords B mp f: C G/D Am": name, loudness at its beginning and at its end, and a chord a bar, or two with a
    // slash.
    void addPhrase(const std::vector<std::string>& head, const std::vector<std::string>& chords) {
        // time depends on the number of chords, and phrases_ points into the list of phrases,
        // which may move when it grows. So no phrase is added once a track has a name.
        if (!track_.instrument.empty()) throw std::runtime_error("chords come before those who play them");
        Phrase phrase{head.at(1), static_cast<int>(chords_.size()), 0};
        std::vector<double> loudness;
        for (std::size_t i = 2; i < head.size(); ++i) {
            const auto mark = marks.find(head[i]);
            if (mark == marks.end()) throw std::runtime_error("no such loudness: " + head[i]);
            loudness.push_back(mark->second);
        }
        if (loudness.empty()) loudness.push_back(0);
        for (const std::string& word : chords) {
            if (word == "|") continue;
            const std::size_t slash = word.find('/');
            chords_.push_back({parseChord(word.substr(0, slash)),
                               parseChord(word.substr(slash == std::string::npos ? 0 : slash + 1))});
        }
        phrase.bars = static_cast<int>(chords_.size()) - phrase.firstBar;
        score_.phrases.push_back(phrase);
        // One mark holds for the whole phrase; of several, the first and the last count.
        loudness_.push_back({loudness.front(), loudness.back()});
    }

    // "[flute melody gain=0.9]"
    void beginTrack(std::vector<std::string> words) {
        // These two still need the old track, its phrases and its first note, so they go before
        // anything is replaced.
        endMelody();
        stopStrings();
        phrases_.clear();
        words.front().erase(0, 1);
        if (words.back().ends_with(']')) words.back().pop_back();
        track_ = {.instrument = words[0]};
        for (std::size_t i = 1; i < words.size(); ++i) tell(words[i]);
        firstNote_ = score_.notes.size();
    }

    void tell(const std::string& word) {
        static const std::map<std::string_view, double Track::*> numbers = {
            {"gain", &Track::gain}, {"pan", &Track::pan}, {"wide", &Track::wide}, {"far", &Track::far}};
        const std::size_t sign = word.find('=');
        const std::string name = word.substr(0, sign), value = sign == std::string::npos ? "" : word.substr(sign + 1);
        if (const auto number = numbers.find(name); number != numbers.end())
            track_.*number->second = std::stod(value);
        else if (name == "low")
            track_.low = pitchOf(value);
        else if (word == "melody" || word == "bass")
            track_.part = word == "melody" ? Part::Melody : Part::Bass;
        else
            throw std::runtime_error("no player can be told " + word);
    }

    // "A A2 *1.5:" what follows is played in these phrases, so much louder.
    void beginPhrases(const std::vector<std::string>& head) {
        endMelody();
        phrases_.clear();
        factor_ = 1;
        for (const std::string& word : head) {
            const auto phrase = std::ranges::find(score_.phrases, word, &Phrase::name);
            if (word[0] == '*')
                factor_ = std::stod(word.substr(1));
            else if (phrase != score_.phrases.end())
                phrases_.push_back(&*phrase);
            else
                throw std::runtime_error("no phrase is called " + word);
        }
    }

    // The same steps in every bar, or several bars in turn: numbers climb the chord, "x" strikes, "o" softly, "-"
    // rests; "0+2+3" sound together.
    void repeat(const std::vector<std::string>& words) {
        std::vector<std::vector<std::string>> patterns(1);
        for (std::size_t i = 1; i < words.size(); ++i) {
            if (words[i] == "|")
                patterns.emplace_back();
            else
                patterns.back().push_back(words[i]);
        }
        // The turn begins anew with each phrase: two patterns over three bars play first, second,
        // first.
        for (const Phrase* phrase : phrases_)
            for (int bar = 0; bar < phrase->bars; ++bar)
                playBar(patterns[bar % patterns.size()], phrase->firstBar + bar);
    }

    void playBar(const std::vector<std::string>& pattern, int bar) {
        const auto& [first, second] = chords_[bar];
        // However many words there are, they share the bar evenly: 4 in a bar of 8 get 2 steps
        // each.
        const double length = double(steps_) / pattern.size(), middle = steps_ / 2.0;
        for (std::size_t i = 0; i < pattern.size(); ++i) {
            if (pattern[i] == "-") continue;
            // A step sounds until the next one that does not rest, or the next chord.
            std::size_t next = i + 1;
            while (next < pattern.size() && pattern[next] == "-") ++next;
            const double from = i * length, to = next * length;
            // A sound that crosses the middle while the chord changes is struck again there: "0 -
            // - -" in a bar of 8 with C/G plays C for 4 steps and G for 4.
            const bool isSplit = first != second && from < middle && to > middle;
            strike(pattern[i], from < middle ? first : second, bar * steps_ + from, (isSplit ? middle : to) - from);
            if (isSplit) strike(pattern[i], second, bar * steps_ + middle, to - middle);
        }
    }

    void strike(const std::string& steps, const Chord& chord, double at, double length) {
        if (steps == "x" || steps == "o") {
            addNote(track_.low, at, length, steps == "o" ? -6 : 0, 0);
            score_.notes.back().part = Part::Drum;
            return;
        }
        std::istringstream together(steps);
        int finger = 0;
        for (std::string step; std::getline(together, step, '+');)
            addNote(toneOf(chord, track_.low, std::atoi(step.c_str())), at, length, 0, finger++);
    }

    // "g4:3 a4 ~b4:2 .:2": notes with their length in steps, notes joined to the one before, and rests.
    void addMelody(const std::vector<std::string>& words) {
        for (const std::string& word : words) {
            if (word == "|") continue;
            const std::size_t colon = word.find(':');
            const double length = colon == std::string::npos ? 1 : std::atof(word.c_str() + colon + 1);
            const bool isJoined = word[0] == '~';
            const std::string_view name = std::string_view(word).substr(isJoined, colon - isJoined);
            for (const Phrase* phrase : phrases_) {
                // at_ counts from the beginning of a phrase, so one melody sounds in all phrases
                // named in the head.
                const double step = phrase->firstBar * steps_ + at_;
                if (name != ".")
                    isJoined ? join(pitchOf(name), step, length) : addNote(pitchOf(name), step, length, 0, 0);
            }
            // The words g4:3 a4 ~b4:2 .:2 bring it to 3, 4, 6 and 8: one bar of 8.
            at_ += length;
        }
    }

    void endMelody() {
        for (const Phrase* phrase : phrases_) {
            if (at_ != 0 && at_ != phrase->bars * steps_)
                throw std::runtime_error("before this line, " + phrase->name + " has " + std::to_string(at_ / steps_) +
                                         " bars instead of " + std::to_string(phrase->bars));
        }
        at_ = 0;
    }

    // Small and always the same: nobody plays exactly on the beat.
    double late() {
        // The row begins with 1, so the first note gets 198 of 255, or 7 ms, each time the text is
        // read. A new note shifts the delays of those read after it.
        hand_ = hand_ * 1103515245 + 12345;
        return 0.009 * (hand_ >> 16 & 255) / 255;
    }

    void addNote(double pitch, double step, double length, double accent, int finger) {
        // The first phrase that ends after the step is the one it lies in. The step must come
        // before the end of the last phrase.
        const auto place = static_cast<std::size_t>(
            std::ranges::find_if(
                score_.phrases, [&](const Phrase& phrase) { return step < (phrase.firstBar + phrase.bars) * steps_; }) -
            score_.phrases.begin());
        const Phrase& phrase = score_.phrases[place];
        // From 0 at the beginning of the phrase towards 1 at its end: halfway from mp to f, from
        // -2 to 1, the loudness is -0.5. A melody note an octave above a4 adds 2 dB, one below a4
        // takes some away, and the first step of a bar adds 0.7.
        const double part = (step / steps_ - phrase.firstBar) / phrase.bars,
                     // Singers grow louder as they climb.
            climb = track_.part == Part::Melody ? (pitch - pitchOf("a4")) / 6 : 0,
                     loudness = std::lerp(loudness_[place].first, loudness_[place].last, part) + accent + climb +
                                (std::fmod(step, steps_) == 0 ? 0.7 : 0);
        Note note;
        // play keeps one sound for each different tone. The force is rounded so that nearly equal
        // notes can share one, while the exact loudness goes into the gain. Plucked notes take
        // turns among three takes, so that repeated ones need not sound alike.
        note.tone = {track_.instrument,
                     pitch,
                     time(step + length) - time(step),
                     std::round(loudness),
                     isPlucked(track_.instrument) ? static_cast<int>(score_.notes.size() % 3) : 0,
                     {}};
        // The fingers of a plucked chord come 0.012 s after one another; other instruments sound
        // it at once, but for the small delay.
        note.start = time(step) + late() + finger * (isPlucked(track_.instrument) ? 0.012 : 0);
        note.place = {track_.gain * factor_ * decibelsToGain(loudness), track_.pan, track_.far};
        note.part = track_.part;
        if (track_.wide == 0) return score_.notes.push_back(note);
        // Two rows of players, one on each side.
        for (const int side : {-1, 1}) {
            // Both rows keep the same moment and gain; only side and take differ. Here wide
            // replaces the track's pan.
            note.place.pan = side * track_.wide;
            note.tone.take = side > 0;
            score_.notes.push_back(note);
        }
    }

    void join(double pitch, double step, double length) {
        const double at = time(step);
        bool isJoined = false;
        // One note, or one of each row of players.
        for (std::size_t i = firstNote_; i < score_.notes.size(); ++i) {
            Note& note = score_.notes[i];
            // A note starts up to 0.009 s late, so its end need not be exactly where the joined
            // one begins.
            if (std::abs(note.start + note.tone.seconds - at) > 0.02) continue;
            // The slide lies around the seam, 0.03 s on each side, and must be placed before the
            // length grows: a note of 0.9 s slides from 0.87 to 0.93.
            note.tone.slides.push_back({note.tone.seconds - 0.03, pitch, 0.06});
            note.tone.seconds += time(step + length) - at;
            isJoined = true;
        }
        if (!isJoined) throw std::runtime_error("a joined note has none before it");
    }

    // A string plays one tone at a time: its next stroke, or one close by, ends the old one.
    void stopStrings() {
        if (!isPlucked(track_.instrument)) return;
        // Notes are not in order of time, as one line may go to several phrases, so each is held
        // against all. The 0.05 s spare tones struck together. Two half tones or less apart counts
        // as the same string: d4 ends c4, e4 lets it ring.
        for (std::size_t i = firstNote_; i < score_.notes.size(); ++i) {
            Note& note = score_.notes[i];
            for (std::size_t j = firstNote_; j < score_.notes.size(); ++j) {
                const Note& next = score_.notes[j];
                if (next.start > note.start + 0.05 && std::abs(next.tone.pitch - note.tone.pitch) <= 2)
                    note.until = std::min(note.until, next.start);
            }
        }
    }

    Score score_;
    std::vector<std::pair<Chord, Chord>> chords_;
    std::vector<Loudness> loudness_;
    Track track_;
    // In which phrases the track plays what is read now, and how far it has come.
    std::vector<const Phrase*> phrases_;
    double factor_ = 1, at_ = 0, tempo_ = 100, ease_ = 0;
    std::size_t firstNote_ = 0;
    unsigned hand_ = 1;
    int steps_ = 8;
};

}  // namespace

Score parseScore(std::string_view text, std::string_view source) { return Reader().read(text, source); }

Note parseEvent(std::string_view text) {
    const std::string word(text);
    const std::size_t colon = word.find(':');
    if (colon == std::string::npos) throw std::runtime_error("instrument:note expected instead of " + word);
    constexpr std::string_view signs = ">@*~";
    const auto nextSign = [&](std::size_t from) { return std::min(word.find_first_of(signs, from), word.size()); };
    Note note;
    std::size_t at = nextSign(colon);
    note.tone = {word.substr(0, colon), pitchOf(std::string_view(word).substr(colon + 1, at - colon - 1)), 0.15};
    double slidesTo = note.tone.pitch;
    while (at < word.size()) {
        const std::size_t next = nextSign(at + 1);
        const std::string_view part = std::string_view(word).substr(at + 1, next - at - 1);
        const double value = std::atof(std::string(part).c_str());
        switch (word[at]) {
            case '>': slidesTo = pitchOf(part); break;
            case '@': note.start = value; break;
            case '*': note.place.gain = value; break;
            default: note.tone.seconds = value;
        }
        at = next;
    }
    // Made last, because the slide takes the whole length and ~ may come after >: flute:c5>g5~0.4
    // slides for 0.4 s, not 0.15.
    if (slidesTo != note.tone.pitch) note.tone.slides.push_back({0, slidesTo, note.tone.seconds});
    return note;
}

Mix play(const Score& score, bool loops, bool (*plays)(const Note&)) {
    // Many notes of a piece are the same.
    std::map<Tone, Samples> played;
    double end = 0;
    // Makes even the notes that plays will leave out, so that every choice of notes gives a mix of
    // the same length.
    for (const Note& note : score.notes) {
        auto [found, isNew] = played.try_emplace(note.tone);
        if (isNew) found->second = playNote(note.tone);
        end = std::max(end, note.start + double(found->second.size()) / sampleRate);
    }
    // A room rings on for a while.
    Mix mix(loops ? score.seconds : end + score.room * 1.5, loops);
    for (const Note& note : score.notes)
        if (!plays || plays(note)) mix.add(played.at(note.tone), note.start, note.place, note.until);
    // The room comes after the last note, because it echoes what the notes have sent it; brighten
    // follows, so that the echoes get brighter too.
    mix.addRoom(score.room);
    if (loops) mix.brighten();
    return mix;
}
