#pragma once
// The codex's card of one piece: what it is, and on demand how it is made.

#include "app/scenes/PackageScene/EquipWindow.h"

class EquipCraft : public EquipWindow {
public:
    explicit EquipCraft(std::string equipId);

private:
    void initEquipBoard();
    void funcItemHandler() override;
    void craftBoardMoved() override;
    double ownedFor(const std::string& itemId, int taken) const override;
    void tellToCraftFirst(Node& material) override;
    void combineEquipSuccHandler();
};
