#pragma once
// The story that a new player sees before the town: pictures that go on by themselves or at a tap, and three
// fights between them. It asks nothing of the server and remembers nothing.

#include "app/scenes/GuideScene/StoryBoard.h"
#include "scene/Director.h"

class StoryScene : public Scene {
public:
    StoryScene();

    void onEnter() override;

private:
    void nextStoryBoard();
    void loadNextAhead();

    std::size_t next_ = 0;
    Weak<StoryBoard> storyBoard_;
};
