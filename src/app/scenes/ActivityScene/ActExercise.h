#pragma once

#include "app/scenes/MainScene/PopMenuLayer.h"
#include "app/ui/Window.h"

// The training ground without its trials. No door leads here.
class ActExercise : public Window {
public:
    ActExercise() : Window("ActivityExercise") { addBars(*this); }
};
