#pragma once
// The workshop, where worn equipment is enchanted. The player chooses a hero, then a piece, and gives items for
// it; each brings experience. What they would do is shown before anything is paid.

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "app/data/ItemData.h"
#include "app/ui/Window.h"
#include "scene/TableView.h"

class MaterialCell;

class EnchantLayer : public Window {
public:
    // On the first visit the smith explains.
    explicit EnchantLayer(bool isGuide);

private:
    friend class MaterialCell;

    // The chosen piece, with the experience that it has already.
    struct Piece {
        int slot = 0;
        std::string id;
        int rank = 0;
        double exp = 0;
        int level() const;
        int maxLevel() const;
    };

    Value hero() const;
    void chooseHeroItemHandler();
    void chooseHero(const std::string& heroId);
    void showHeroEnchantInfo();
    void showSlot(int slot);

    void clickEquip(int slot);
    void showEquipEnchantInfo();
    void dropMaterials();

    // False when it is refused.
    bool addMaterial(const ItemView& item);
    void removeMaterial(const ItemView& item);
    int chosen(const std::string& itemId) const;
    void updateEnchantInfo();
    void updatePriceInfo();

    void enchanItemHandler();
    void oneKeyEnchantItemHandler();
    void equipEnchantSuccHandler();

    // A passing one goes after two seconds.
    enum Stay { Stays, Passes };
    void showTip(const char* text, Stay stay = Stays);

    std::string heroId_;
    std::optional<Piece> piece_;
    std::map<std::string, int> enchantItems_;
    double addExp_ = 0;
    // Where the bar stands.
    int shownBar_ = 0;

    std::vector<ItemView> materials_;
    TableView* list_ = nullptr;
    RunningAction tipGoes_;
};
