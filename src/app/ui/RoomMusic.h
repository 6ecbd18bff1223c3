#pragma once

class Window;

// A place with music of its own: it plays while the player is there. When he leaves, that of the room around it
// returns, or the town's.
void giveRoomMusic(Window& room, const char* music);
// Of the place where the player stands.
void playRoomMusic();
