#pragma once
// The lowest street of the hub, with the things that stand in it. Nothing here can be tapped: it has no outline, as
// buildings with a purpose have. Places are from the lower left corner of the front layer.

#include "content/common/Canvas.h"

void drawStreet(art::Canvas& canvas, double width, const art::Shape& ground);
