/*
 * Plays the sound and shows the picture for the outcome; 0 counts as lost.
 */
#include "app/scenes/PeakScene/PeakResultLayer.h"

#include "app/util/AudioFile.h"

PeakResultLayer::PeakResultLayer(int result) : Window("PeakResultLayer", Entrance::IsThere) {
    const bool isWon = result > 0;
    playEffect(isWon ? AudioFileTable::battle_win : AudioFileTable::battle_lose);
    setShown(isWon ? "won" : "lost", true);
    // For the first second touches do not close it, so a hasty one cannot hide the result.
    after(1, [this] { closeOnAnyTouch(); });
}
