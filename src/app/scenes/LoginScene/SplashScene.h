#pragma once
// The first picture of the game. Meanwhile the public server says whether a store is still reviewing this build.

#include "scene/Director.h"

class SplashScene : public Scene {
public:
    SplashScene();

private:
    void leave(bool isReviewed);
};
