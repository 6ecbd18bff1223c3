#include "app/ui/RoomMusic.h"

#include "app/ui/Window.h"
#include "app/util/AudioFile.h"

void giveRoomMusic(Window& room, const char* music) {
    // The town begins its own when a fight is over, right after its windows have entered.
    room.whenEnter([&room, music] { room.after(0, [music] { playMusic(music); }); });
    room.whenExit([&room] {
        if (room.isClosing()) playMusic(AudioFileTable::interface_bgm);
    });
}
