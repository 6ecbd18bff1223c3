#pragma once
// How the game lies on the device's screen.

#include "scene/Geometry.h"

// The scale of the device class: layouts come out multiplied by it, code multiplies its own offsets.
extern float retina;

struct DisplayFit {
    Size designSize;
    float retina;
};
// On Android the points are the window's pixels; elsewhere a few frame widths have sizes of their own.
DisplayFit fitDisplay(Size frame, bool android);
