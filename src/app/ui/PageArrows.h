#pragma once

#include "scene/Node.h"

// The arrows beside a page draw the eye: each moves outwards and back, for ever.
void swayPageArrows(Node* previous, Node* next);
