/*
 * Shows one piece with a button that opens the craft board and, once that is open, closes the
 * window. The button's label follows the board through craftBoardMoved.
 */
#include "app/scenes/PackageScene/EquipCraft.h"

#include "app/ui/GameCommon.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

EquipCraft::EquipCraft(std::string id) : EquipWindow(std::move(id)) {
    joinWindowCollection();
    setText("tip", LocalizedString("equip.levelNeeded", getEquipWearLv(equipId).value_or(0)));
    // Called by hand for the first label, as the board has not moved yet.
    craftBoardMoved();
    // A fight that was begun from here may have brought some.
    follow([this] {
        initEquipBoard();
        refreshCraftBoard();
    });
    observe(COMBINE_SUCCESS, &EquipCraft::combineEquipSuccHandler);
    observe(NOTI_ITEM, &EquipCraft::showCraftBoard);
}

void EquipCraft::initEquipBoard() { showEquip(createItemIcon(equipId)); }

void EquipCraft::craftBoardMoved() {
    setText("craftLabel", LocalizedString(isCraftBoardOpen()  ? "public.ok"
                                          : canCraft(equipId) ? "equip.craftFormulaI"
                                                              : "equip.get"));
}

void EquipCraft::funcItemHandler() {
    if (isCraftBoardOpen()) return close();
    showCraftBoard();
}

// Ignores what earlier places took, so a material listed twice shows the full stock both times.
double EquipCraft::ownedFor(const std::string& itemId, int) const { return getItemNum(itemId); }

void EquipCraft::tellToCraftFirst(Node& material) {
    co::showTipText(LocalizedString("equip.canCraftTip", getItemName(material.name())));
}

void EquipCraft::combineEquipSuccHandler() {
    initEquipBoard();
    // Puts up the icon of the made item, which shineOnCraft then looks for.
    refreshCraftBoard(true);
    shineOnCraft();
}
