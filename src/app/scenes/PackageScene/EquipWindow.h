#pragma once
// The window of one piece of equipment. One board tells what it is and gives; a second one slides out beside
// it and shows how to get it: the recipe, or the stages where it is found. A tap on a material leads to the
// material's own recipe, the row of icons at the top leads back up.
//
// The codex and the equipment slots of heroes are such windows. They say what the button below the piece does.

#include <memory>
#include <string>
#include <vector>

#include "app/data/EquipData.h"
#include "app/ui/Icons.h"
#include "app/ui/Window.h"
#include "scene/TableView.h"

class EquipWindow : public Window {
protected:
    explicit EquipWindow(std::string equipId);

    // --- the piece
    void showEquip(const Icon& icon, int enchantLevel = 0);
    virtual void funcItemHandler() = 0;

    // --- how to get it
    void showCraftBoard();
    void hideCraftBroad();
    bool isCraftBoardOpen() const { return isCraftOpen_; }
    // Once more, with what is owned now. After a craft the materials fly into what was made.
    void refreshCraftBoard(bool isCraftRefresh = false);
    // One level up in the recipe; false at the top.
    bool leaveMaterial(bool isCraftRefresh = false);
    void shineOnCraft();
    // The second board was opened or closed.
    virtual void craftBoardMoved() {}
    // How many of a material its place on the board shows; earlier places took `taken` of it.
    virtual double ownedFor(const std::string& itemId, int taken) const;
    // The recipe's whole tree is covered, but a material has to be made first. Its icon is named after it.
    virtual void tellToCraftFirst(Node& material) = 0;

    const std::string equipId;

private:
    void slide(bool apart);
    void show(std::size_t level, bool isCraftRefresh = false);
    void showPath();
    void fillPathCell(int index, Node& cell);
    void clearRecipe(bool flies);
    void showRecipe(const std::vector<Ingredient>& recipe);
    void showMaterial(const Ingredient& material, Vec2 place, float scale, double owned);
    void showAccess(const std::vector<Value>& stages);
    void craftItemHandler();

    bool isCraftOpen_ = false;
    // From the piece down to the item on the board.
    std::vector<std::string> path_;
    CraftList::Way shown_ = CraftList::Recipe;
    TableView* pathView_ = nullptr;
    Weak<Node> description_;
    // Icons with their counts, and the last one of which too few are owned.
    std::vector<Weak<Node>> materials_;
    Weak<Node> shortMaterial_;
};
