/*
 * Keeps the windows that have music of their own in the order they were opened; the last one still
 * open decides what plays, and without any the interface music does.
 */
#include "app/ui/RoomMusic.h"

#include <vector>

#include "app/ui/Window.h"
#include "app/util/AudioFile.h"

namespace {

struct Room {
    Weak<Window> window;
    const char* music;
};
// The one in which the player stands is the last.
std::vector<Room> rooms;

}  // namespace

void playRoomMusic() {
    // Windows that are gone or closing drop out first, so that the music falls back to the room
    // beneath.
    std::erase_if(rooms, [](const Room& room) { return !room.window || room.window->isClosing(); });
    playMusic(rooms.empty() ? AudioFileTable::interface_bgm : rooms.back().music);
}

void giveRoomMusic(Window& room, const char* music) {
    rooms.push_back({Weak<Window>(&room), music});
    room.whenEnter([&room] { room.after(0, playRoomMusic); });
    room.whenExit([&room] {
        // A room that leaves the stage without closing keeps its entry, and the music is left
        // alone.
        if (room.isClosing()) playRoomMusic();
    });
}
