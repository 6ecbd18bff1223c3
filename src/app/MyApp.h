#pragma once
// The running game. A restart is soft: the process, the window and the scenes' director stay, every
// module (core/Module.h) is dropped and built anew, and the first scene is shown.

#include <memory>

class Scene;

namespace MyApp {

// Starts the game, and starts it again.
void restart();
// Shows a scene in place of the running one, through a short fade to black. Scenes that come back
// (fights over the hub) are pushed and popped with the director itself.
void replaceScene(std::shared_ptr<Scene> scene);

void onEnterForeground();
void onEnterBackground();

}  // namespace MyApp
