#pragma once
// Texts with pictures, and two ways to mix a picture with what lies below it. Not the town, which has the same name.

#include "app/developer/TestScene/Parts.h"

namespace developer {

class MainScene : public KeyScene {
public:
    MainScene();

    // Which of two layers, and what lies on them, hears a touch.
    void createTestScene();
    // Tables in the rows of a table.
    void addTableView();
    // A table that moves sideways, with buttons below pictures.
    void createTableView2();
};

}  // namespace developer
