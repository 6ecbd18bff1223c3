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

void playHere() {
    std::erase_if(rooms, [](const Room& room) { return !room.window || room.window->isClosing(); });
    playMusic(rooms.empty() ? AudioFileTable::interface_bgm : rooms.back().music);
}

}  // namespace

void giveRoomMusic(Window& room, const char* music) {
    rooms.push_back({Weak<Window>(&room), music});
    // The town begins its own when a fight is over, right after its windows have entered.
    room.whenEnter([&room] { room.after(0, playHere); });
    room.whenExit([&room] {
        if (room.isClosing()) playHere();
    });
}
