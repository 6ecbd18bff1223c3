#pragma once
// Dialogs over dialogs, each with a table, and which of them gets a touch.

#include "app/developer/TestScene/Parts.h"

namespace developer {

class DialogScene : public KeyScene {
public:
    DialogScene();
};

// Goes with a touch that ends outside its panel.
class DialogLayerCO : public Node {
public:
    DialogLayerCO();
};

// Goes with its button only.
class DialogLayerCC : public Node {
public:
    DialogLayerCC();
};

}  // namespace developer
