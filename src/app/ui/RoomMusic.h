#pragma once

class Window;

// A place with music of its own: it plays while the player is there, and the town's when he leaves.
void giveRoomMusic(Window& room, const char* music);
