#pragma once
// The two doors to the tools.

#include <string_view>

namespace developer {

// In place of the running scene. False for an unknown name.
bool openTestScene(std::string_view name);
bool isTestScene(std::string_view name);

// From now on the town has a way to the debug battle.
void addToHub();

}  // namespace developer
