// make_sounds SOURCES RESOURCES         writes all sounds and music into the resource tree
// make_sounds SOURCES --measure         tells length, loudness, peak and, of loops, the jump at the seam

#include <cstdio>
#include <cstring>
#include <exception>
#include <filesystem>
#include <functional>
#include <future>
#include <sstream>
#include <vector>

#include "content/common/Columns.h"
#include "content/sounds/Greetings.h"

namespace {

struct Sound {
    std::string file;
    Score score;
    bool loops;
};

std::vector<Sound> readSounds(const std::string& sources) {
    std::vector<Sound> sounds;
    for (const auto& entry : std::filesystem::directory_iterator(sources + "/music")) {
        sounds.push_back({"sound_bgm/" + entry.path().stem().string(),
                          parseScore(readText(entry.path()), entry.path().string()), true});
    }
    for (const Value& row : readColumns(sources + "/effects.txt")) {
        Score score;
        score.room = row["room"].number();
        std::istringstream words(row["notes"].text());
        for (std::string word; words >> word;) score.notes.push_back(parseEvent(word));
        sounds.push_back({row["name"].text(), score, false});
    }
    for (Greeting& greeting : greetings(sources + "/../data/heroes.txt"))
        sounds.push_back({greeting.file, greeting.score, false});
    return sounds;
}

}  // namespace

int main(int count, char** arguments) try {
    if (count != 3) {
        std::fprintf(stderr, "make_sounds SOURCES RESOURCES | make_sounds SOURCES --measure\n");
        return 2;
    }
    const bool onlyMeasures = std::strcmp(arguments[2], "--measure") == 0;
    const std::vector<Sound> sounds = readSounds(arguments[1]);
    std::vector<std::future<std::string>> results;
    for (const Sound& sound : sounds) {
        results.push_back(std::async(std::launch::async, [&sound, target = std::string(arguments[2]), onlyMeasures] {
            const Mix mix = play(sound.score, sound.loops);
            // The files keep the names by which code asks for them; players go by the content.
            if (!onlyMeasures) mix.save(target + "/" + sound.file + ".mp3");
            char line[160];
            std::snprintf(line, sizeof line, "%-44s %6.2f s %6.1f LUFS  peak %.2f", sound.file.c_str(),
                          double(mix.frames()) / sampleRate, mix.loudness(), mix.peak());
            return std::string(line) + (sound.loops ? "  seam " + std::to_string(mix.seam()) : "");
        }));
    }
    for (auto& result : results) {
        const std::string line = result.get();
        if (onlyMeasures) std::puts(line.c_str());
    }
} catch (const std::exception& error) {
    std::fprintf(stderr, "make_sounds: %s\n", error.what());
    return 1;
}
