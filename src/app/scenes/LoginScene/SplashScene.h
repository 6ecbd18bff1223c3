#pragma once
// The curtain before the play. Meanwhile the public server says whether a store is still reviewing this build.

#include "scene/Director.h"
#include "scene/Layout.h"

class SplashScene : public Scene {
public:
    SplashScene();

private:
    void leave(bool isReviewed);

    std::shared_ptr<Timelines> timelines_;
};
