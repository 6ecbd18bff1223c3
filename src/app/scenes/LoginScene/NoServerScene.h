#pragma once
// The curtain stays closed: the game's own server cannot start, and the player reads why.

#include <functional>
#include <string>

#include "scene/Director.h"

class NoServerScene : public Scene {
public:
    NoServerScene(const std::string& reason, std::function<void()> tryAgain);
};
