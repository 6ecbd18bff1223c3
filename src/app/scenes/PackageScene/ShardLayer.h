#pragma once
// Shards of equipment and of patterns; enough of them can be combined.

#include "app/scenes/PackageScene/InventoryPage.h"

class ShardLayer : public InventoryPage {
public:
    ShardLayer();

private:
    void describe(const ItemView& shard) override;
    void use(const ItemView& shard) override;
    void mark(Node& icon, const ItemView& shard) const override;
    void refreshUI();
    void checkGuide();
};
