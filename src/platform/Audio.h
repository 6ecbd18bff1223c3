#pragma once
// One piece of music at a time, looping, and any number of short effects. Missing and damaged files are
// reported and stay silent; a machine without sound is only silent.

#include <string_view>

namespace audio {

void open();
void close();
// What played before fades for a moment first.
void playMusic(std::string_view file);
void fadeMusic();
// At once.
void stopMusic();
// Once a frame: the next piece begins when its time has come.
void poll();
// "hit.mp3" may have more takes, "hit_2.mp3" and so on: they are played in turn.
void playEffect(std::string_view file);
// Makes it ready beside the game's loop, for whoever plays it soon.
void loadAhead(std::string_view file);
// Forgets all sounds but those that can be heard right now.
void dropUnused();
// Music steps back for a moment.
void makeRoom();
// What plays now; tests listen with it.
std::string_view currentMusic();
std::string_view lastEffect();

}  // namespace audio
