#pragma once
// What may come out of a chest, in groups of equal chance. Arrows lead to the other chests.

#include <vector>

#include "app/data/BoxData.h"
#include "app/ui/Window.h"

class BoxPreViewLayer : public Window {
public:
    explicit BoxPreViewLayer(BoxData::Kind kind);

private:
    void turn(int by);
    void show(BoxData::Kind kind);

    std::vector<BoxData::Kind> kinds_;
    int page_ = 0;
};
