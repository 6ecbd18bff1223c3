#pragma once
// Ears for whoever composes: what a sound is like, in numbers. README.md says what to make of them.

#include <string>

#include "content/sounds/Score.h"

std::string measure(const Score& score, const Mix& mix, bool loops);
