#pragma once
// One place of a hero's equipment: the piece that belongs there, and how to get and wear it.

#include "app/scenes/PackageScene/EquipWindow.h"

class HeroEquipLayer : public EquipWindow {
public:
    // Slots count from 0.
    HeroEquipLayer(std::string heroId, int slot);

    void onEnter() override;

private:
    Value hero() const;
    Value worn() const { return hero()["equip"][std::to_string(slot_)]; }
    bool isWearable() const;

    void initEquipBoard();
    void showFunction();
    void refreshUI();
    void funcItemHandler() override;
    void wear();
    void wearEquipSuccHandler();

    void craftBoardMoved() override { showFunction(); }
    void tellToCraftFirst(Node& material) override;
    void combineEquipSuccHandler();

    void checkGuide();

    const std::string heroId_;
    const int slot_;
    Weak<Node> craftTip_;
};
