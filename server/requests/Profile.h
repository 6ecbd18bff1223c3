#pragma once

#include "server/Game.h"

// Each name is had once: {player: id}, empty while it is free.
Value ownerOf(Game& game, const std::string& name);
// Names that differ only in capital letters are the same.
std::string lowered(std::string text);
