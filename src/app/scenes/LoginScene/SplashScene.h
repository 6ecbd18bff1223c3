#pragma once
// The curtain before the play. Meanwhile the public server says whether a store is still reviewing this build.

#include "app/ui/Panel.h"
#include "scene/Director.h"

class SplashScene : public Scene {
public:
    SplashScene();

private:
    void leave(bool isReviewed);

    Panel* const curtain_;
};
