#include "platform/Audio.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "core/Log.h"
#include "platform/Background.h"
#include "platform/Files.h"

namespace {

struct FreeSound {
    void operator()(Mix_Music* music) const { Mix_FreeMusic(music); }
    void operator()(Mix_Chunk* chunk) const { Mix_FreeChunk(chunk); }
};

// Two of a kind that begin within this time are heard as one; added up they would only be louder.
constexpr Uint32 togetherMilliseconds = 30;
constexpr int musicFadeMilliseconds = 300;
constexpr int channels = 32;

using Sound = std::unique_ptr<Mix_Chunk, FreeSound>;

struct Effect {
    Effect() = default;
    // While the library is there: another thread may hold a task a little longer.
    ~Effect() {
        for (const Ahead<Sound>& take : takes) take.get().reset();
    }

    // Nobody strikes twice in the same way.
    std::vector<Ahead<Sound>> takes;
    std::size_t next = 0;
    bool isReported = false;
    Uint32 startTime = 0;
    bool wasPlayed = false;
};

struct Device {
    // Also asked by the threads that decode.
    std::atomic<bool> isOpen = false;
    // The next piece waits until the one before has faded.
    std::unique_ptr<Mix_Music, FreeSound> music, nextMusic;
    std::string musicFile, effectFile;
    // Decoded once; a missing file keeps an empty place, so that it is looked for once.
    std::map<std::string, Effect, std::less<>> effects;
} device;

// The content decides the format, not the name's ending.
SDL_RWops* openSound(std::string_view file) {
    const std::optional<std::string> path = files.resolve(file);
    return path ? SDL_RWFromFile(path->c_str(), "rb") : nullptr;
}

Sound decode(const std::string& path) {
    return Sound(device.isOpen ? Mix_LoadWAV_RW(SDL_RWFromFile(path.c_str(), "rb"), SDL_TRUE) : nullptr);
}

// All takes are decoded beside the game's loop: "hit.mp3", "hit_2.mp3" and so on.
Effect& effectOf(std::string_view file) {
    if (const auto known = device.effects.find(file); known != device.effects.end()) return known->second;
    Effect& effect = device.effects[std::string(file)];
    std::string take(file);
    while (const std::optional<std::string> path = files.resolve(take)) {
        effect.takes.emplace_back([path = *path] { return decode(path); });
        take = file;
        take.insert(std::min(take.rfind('.'), take.size()), "_" + std::to_string(effect.takes.size() + 1));
    }
    return effect;
}

// Leaves out damaged ones. Nothing for a sound without any.
Mix_Chunk* nextTake(Effect& effect) {
    while (!effect.takes.empty()) {
        effect.next %= effect.takes.size();
        const auto take = effect.takes.begin() + static_cast<std::ptrdiff_t>(effect.next);
        if (Mix_Chunk* sound = take->get().get()) {
            ++effect.next;
            return sound;
        }
        effect.takes.erase(take);
    }
    return nullptr;
}

// Also what is still being decoded: somebody waits for it.
bool isInUse(const Ahead<Sound>& take) {
    if (!take.isReady()) return true;
    for (int channel = 0; channel < channels; ++channel)
        if (Mix_Playing(channel) && Mix_GetChunk(channel) == take.get().get()) return true;
    return false;
}

// For how many seconds music still leaves room to something else.
std::atomic<float> roomLeft = 0;

// It steps back at once and returns slowly.
void followRoom(float seconds) {
    constexpr float quiet = 0.56f, away = 0.06f, back = 0.5f;
    static float volume = 1;
    float left = roomLeft;
    // Somebody may ask for more meanwhile.
    roomLeft.compare_exchange_strong(left, std::max(0.0f, left - seconds));
    const float step = (1 - quiet) * seconds / (left > 0 ? -away : back), before = volume;
    volume = std::clamp(volume + step, quiet, 1.0f);
    if (volume != before) Mix_VolumeMusic(static_cast<int>(volume * MIX_MAX_VOLUME));
}

// A sound ends before its time: what was heard last fades in a moment, where silence at once would click.
std::atomic<bool> isCutOff;

// A crowded fight adds up to more than the speakers can play: it is turned down at once and slowly up again.
void finishMix(void* /*data*/, Uint8* stream, int bytes) {
    constexpr float highest = 0.95f, recovery = 1.0f / 20000, fading = 0.99f;
    static float volume = 1, last[2], rest[2];
    const std::span samples(reinterpret_cast<float*>(stream), bytes / sizeof(float));
    followRoom(samples.size() / 2 / 44100.0f);
    if (isCutOff.exchange(false))
        for (const int side : {0, 1}) rest[side] = last[side] - samples[side];
    for (std::size_t i = 0; i < samples.size(); ++i) {
        float& sample = samples[i];
        last[i % 2] = sample += rest[i % 2];
        rest[i % 2] *= fading;
        volume = std::min(volume + (1 - volume) * recovery, highest / std::max(std::abs(sample), highest));
        sample *= volume;
    }
}

}  // namespace

void audio::open() {
    if (device.isOpen) return;
    // Floating numbers hold any sum of sounds until it is limited.
    device.isOpen = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(44100, AUDIO_F32SYS, 2, 1024) == 0;
    if (!device.isOpen) return trace("no sound", SDL_GetError());
    // Opened when the first file needs them, which must not happen on two threads at a time. What is no sound at all is
    // taken for the last kind.
    Mix_Init(MIX_INIT_OGG | MIX_INIT_MP3 | MIX_INIT_FLAC | MIX_INIT_MOD);
    Mix_AllocateChannels(channels);
    Mix_SetPostMix(finishMix, nullptr);
    // Called before anything further is mixed.
    Mix_HookMusicFinished([] { isCutOff = true; });
}

void audio::close() {
    if (!device.isOpen) return;
    stopMusic();
    // What nobody has begun to decode is left.
    device.isOpen = false;
    device.effects.clear();
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void audio::playMusic(std::string_view file) {
    if (!device.isOpen || file == device.musicFile) return;
    SDL_RWops* source = openSound(file);
    device.nextMusic.reset(source ? Mix_LoadMUS_RW(source, SDL_TRUE) : nullptr);
    if (!device.nextMusic) {
        stopMusic();
        return reportFault("missing or damaged music", file);
    }
    device.musicFile = file;
    Mix_FadeOutMusic(musicFadeMilliseconds);
    poll();
}

void audio::poll() {
    if (!device.nextMusic || Mix_PlayingMusic()) return;
    device.music = std::move(device.nextMusic);
    if (Mix_PlayMusic(device.music.get(), -1) == 0) return;
    trace("music cannot be played", device.musicFile);
    stopMusic();
}

void audio::fadeMusic() {
    device.nextMusic.reset();
    device.musicFile.clear();
    if (device.isOpen) Mix_FadeOutMusic(musicFadeMilliseconds);
}

void audio::stopMusic() {
    device.nextMusic.reset();
    device.musicFile.clear();
    if (!device.music) return;
    Mix_HaltMusic();
    device.music.reset();
}

void audio::loadAhead(std::string_view file) {
    if (device.isOpen) effectOf(file);
}

void audio::dropUnused() {
    std::erase_if(device.effects, [](const auto& entry) { return std::ranges::none_of(entry.second.takes, isInUse); });
}

void audio::playEffect(std::string_view file) {
    if (!device.isOpen) return;
    Effect& effect = effectOf(file);
    const Uint32 now = SDL_GetTicks();
    const bool isTogether = effect.wasPlayed && now - effect.startTime < togetherMilliseconds;
    Mix_Chunk* take = isTogether ? nullptr : nextTake(effect);
    if (isTogether || take) device.effectFile = file;
    // Once.
    if (effect.takes.empty() && !std::exchange(effect.isReported, true)) reportFault("missing or damaged sound", file);
    if (!take) return;
    effect.wasPlayed = true;
    effect.startTime = now;
    // When all channels ring, the oldest sound has faded most.
    if (Mix_PlayChannel(-1, take, 0) >= 0) return;
    Mix_PlayChannel(Mix_GroupOldest(-1), take, 0);
    isCutOff = true;
}

void audio::makeRoom() { roomLeft = 0.86f; }

std::string_view audio::currentMusic() { return device.musicFile; }
std::string_view audio::lastEffect() { return device.effectFile; }
