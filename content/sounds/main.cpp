// make_sounds SOURCES RESOURCES               writes all sounds and music into the resource tree
// make_sounds SOURCES --measure [NAME]        tells what they are like: see README.md

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <exception>
#include <filesystem>
#include <future>
#include <stdexcept>
#include <vector>

#include "content/common/Columns.h"
#include "content/sounds/Effects.h"
#include "content/sounds/Greetings.h"
#include "content/sounds/Measures.h"

namespace {

constexpr double musicLoudness = -20, greetingLoudness = -18;

struct Sound {
    // Path below the resource tree, without the ".mp3" that is added on saving.
    std::string file;
    Score score;
    double loudness;
    bool loops = false;
};

std::vector<Sound> readSounds(const std::string& sources) {
    std::vector<Sound> sounds;
    for (const auto& entry : std::filesystem::directory_iterator(sources + "/music")) {
        sounds.push_back({"sound_bgm/" + entry.path().stem().string(),
                          parseScore(readText(entry.path()), entry.path().string()), musicLoudness, true});
    }
    // Effects must be read before the greetings, whose loop looks among them for the ultimate of
    // each hero.
    for (const Effect& effect : readEffects(sources)) sounds.push_back({effect.file, effect.score, effect.loudness});
    for (const Greeting& greeting : greetings(sources + "/../data/heroes.txt")) {
        const std::string ultimate = "/" + greeting.nickname + "_ult";
        // The slash makes the whole file name count: "/ce_ult" is not found at the end of
        // "sounds/ice_ult".
        if (std::ranges::none_of(sounds, [&](const Sound& sound) { return sound.file.ends_with(ultimate); }))
            throw std::runtime_error("effects.txt does not say how the ultimate of " + greeting.nickname + " sounds");
        sounds.push_back({greeting.file, greeting.score, greetingLoudness});
    }
    return sounds;
}

}  // namespace

int main(int count, char** arguments) try {
    if (count < 3 || count > 4) {
        std::fprintf(stderr, "make_sounds SOURCES RESOURCES | make_sounds SOURCES --measure [NAME]\n");
        return 2;
    }
    const bool onlyMeasures = std::strcmp(arguments[2], "--measure") == 0;
    std::vector<Sound> sounds = readSounds(arguments[1]);
    // Any part of the path will do as NAME, and one that matches nothing leaves no sounds and no
    // error.
    if (count == 4)
        std::erase_if(sounds, [&](const Sound& sound) { return sound.file.find(arguments[3]) == std::string::npos; });
    // Declared after the sounds, to which the tasks hold references. If get() throws below, these
    // futures are destroyed first and wait for their tasks, so no task outlives its sound. For the
    // same reason sounds must not grow or shrink from here on.
    std::vector<std::future<std::string>> results;
    for (const Sound& sound : sounds) {
        results.push_back(std::async(std::launch::async, [&sound, target = std::string(arguments[2]), onlyMeasures] {
            Mix mix = play(sound.score, sound.loops);
            // Levelled before measuring, so the measures describe what would be saved.
            mix.level(sound.loudness);
            if (onlyMeasures) return sound.file + "  " + measure(sound.score, mix, sound.loops);
            // The files keep the names by which code asks for them; players go by the content.
            mix.save(target + "/" + sound.file + ".mp3");
            return std::string();
        }));
    }
    // Taken in the order of the sounds, so the measures are printed in that order whichever task
    // ends first. get() also throws again what a task threw, which ends in the handler below with
    // 1.
    for (auto& result : results) {
        const std::string text = result.get();
        if (onlyMeasures) std::puts(text.c_str());
    }
} catch (const std::exception& error) {
    std::fprintf(stderr, "make_sounds: %s\n", error.what());
    return 1;
}
