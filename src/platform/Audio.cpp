#include "platform/Audio.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <map>
#include <memory>
#include <string>

#include "core/Log.h"
#include "platform/Files.h"

namespace {

struct FreeSound {
    void operator()(Mix_Music* music) const { Mix_FreeMusic(music); }
    void operator()(Mix_Chunk* chunk) const { Mix_FreeChunk(chunk); }
};

struct Device {
    bool isOpen = false;
    std::unique_ptr<Mix_Music, FreeSound> music;
    std::string musicFile, effectFile;
    // Decoded once; a missing file keeps an empty place, so that it is looked for once.
    std::map<std::string, std::unique_ptr<Mix_Chunk, FreeSound>, std::less<>> effects;
} device;

// The content decides the format, not the name's ending.
SDL_RWops* openSound(std::string_view file) {
    const std::optional<std::string> path = files.resolve(file);
    return path ? SDL_RWFromFile(path->c_str(), "rb") : nullptr;
}

}  // namespace

void audio::open() {
    if (device.isOpen) return;
    device.isOpen = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) == 0;
    if (!device.isOpen) return trace("no sound", SDL_GetError());
    Mix_AllocateChannels(24);
}

void audio::close() {
    stopMusic();
    device.effects.clear();
    if (!device.isOpen) return;
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    device.isOpen = false;
}

void audio::playMusic(std::string_view file) {
    if (!device.isOpen || file == device.musicFile) return;
    stopMusic();
    SDL_RWops* source = openSound(file);
    device.music.reset(source ? Mix_LoadMUS_RW(source, SDL_TRUE) : nullptr);
    if (!device.music) return reportFault("missing or damaged music", file);
    if (Mix_PlayMusic(device.music.get(), -1) != 0) return trace("music cannot be played", file);
    device.musicFile = file;
}

void audio::stopMusic() {
    if (!device.music) return;
    Mix_HaltMusic();
    device.music.reset();
    device.musicFile.clear();
}

void audio::playEffect(std::string_view file) {
    if (!device.isOpen) return;
    auto found = device.effects.find(file);
    if (found == device.effects.end()) {
        SDL_RWops* source = openSound(file);
        found = device.effects.emplace(file, source ? Mix_LoadWAV_RW(source, SDL_TRUE) : nullptr).first;
        if (!found->second) reportFault("missing or damaged sound", file);
    }
    if (!found->second) return;
    Mix_PlayChannel(-1, found->second.get(), 0);
    device.effectFile = file;
}

std::string_view audio::currentMusic() { return device.musicFile; }
std::string_view audio::lastEffect() { return device.effectFile; }
