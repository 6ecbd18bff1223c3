#pragma once
// Names under which the game keeps preferences in platform/Settings.h.

namespace UDefKey {

inline constexpr const char* SETTING_VERSION = "SETTING_VERSION";
inline constexpr const char* BATTLE_SPEED = "BATTLE_SPEED";
// Only read, when the game comes back to the foreground; the player's switch is PLAY_MUSIC.
inline constexpr const char* PLAY_AUDIO = "PLAY_AUDIO";
inline constexpr const char* PLAY_EFFECT = "PLAY_EFFECT";
inline constexpr const char* PLAY_MUSIC = "PLAY_MUSIC";
inline constexpr const char* CHAT_PROMPT_TIME = "CHAT_PROMPT_TIME";

}  // namespace UDefKey
