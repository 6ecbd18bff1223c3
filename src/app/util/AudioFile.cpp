/*
 * Puts the player's music and effect switches in front of the audio platform; an empty file name
 * plays nothing, and battle sounds pass the same check.
 */
#include "app/util/AudioFile.h"

#include <string>

#include "app/util/Globle.h"
#include "platform/Audio.h"

void playMusic(std::string_view file) {
    if (!file.empty() && globle->isPlayMusic) audio::playMusic(file);
}

void playEffect(std::string_view file) {
    if (!file.empty() && globle->isPlayEffect) audio::playEffect(file);
}

void makeRoomInMusic() {
    if (globle->isPlayEffect) audio::makeRoom();
}

void playBattleEffect(std::string_view name) { playEffect("sound/" + std::string(name) + ".mp3"); }
