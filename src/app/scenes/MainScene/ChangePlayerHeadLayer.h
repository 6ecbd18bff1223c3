#pragma once
// Portraits: some for everybody, and those of the player's own heroes from the purple rank on.

#include <string>

#include "app/scenes/MainScene/LooksLayer.h"

class ChangePlayerHeadLayer : public LooksLayer {
public:
    ChangePlayerHeadLayer();

private:
    void addIcons(const std::vector<std::string>& icons, int rank);
    void chooseHeadIcon(const std::string& icon);
};
