/*
 * Lays the dropped items out in one centred row, each icon with its amount.
 */
#include "app/scenes/StageScene/TeamBonusLayer.h"

#include "app/ui/Icons.h"

TeamBonusLayer::TeamBonusLayer(const Value& dropInfo) : Window("TeamBonusLayer") {
    constexpr float step = 78 + 5;
    const std::vector<Value> items = dropInfo.rows();
    Node* row = put("itemIcon", std::make_shared<Node>());
    // Centres the row on x 0: three items stand at -83, 0 and 83.
    float x = -step * static_cast<float>(items.size() - 1) / 2;
    for (const Value& item : items) {
        Node* icon = row->addChild(createItemIcon(item["itemId"].text()));
        icon->setPosition(x, 0);
        showAmount(*icon, item["itemAmount"].number());
        x += step;
    }
}
