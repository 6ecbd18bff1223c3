#pragma once
// One piece of music at a time, looping, and any number of short effects. Missing files and a
// machine without sound are silent, never an error.

#include <string_view>

namespace audio {

void open();
void close();
void playMusic(std::string_view file);
void stopMusic();
void playEffect(std::string_view file);
// What plays now; tests listen with it.
std::string_view currentMusic();
std::string_view lastEffect();

}  // namespace audio
