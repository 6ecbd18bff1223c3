#include "app/scenes/MainScene/VipLevelUpLayer.h"

#include <algorithm>

#include "app/data/VipData.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/util/Common.h"
#include "scene/Label.h"

VipLevelUpLayer::VipLevelUpLayer(const LevelChange& change) : Window("VipLevelUpLayer") {
    replaceNode(owner.node("vipLevel"), createNumberText(std::to_string(change.now), "golden"))
        ->setAnchor({0.5f, 0.5f});

    const std::vector<std::string> rights = vipData->getUnlockRights(change.pre, change.now);
    Layout first = readLayout("VipRight");
    const Size row = first.root->contentSize();
    const float room = owner.node("tableViewRect")->contentSize().height;
    shorten(std::max(0.0f, room - static_cast<float>(rights.size()) * row.height), {"tableViewRect"});
    TableView::Source source;
    source.count = [count = rights.size()] { return static_cast<int>(count); };
    source.sizeOf = [row](int) { return row; };
    source.fill = [rights](int index, Node& place) {
        Layout right = readLayout("VipRight");
        right.owner.get<Label>("text")->setText(rights[static_cast<std::size_t>(index)]);
        right.owner.node("stripe")->setVisible(index % 2 == 0);
        place.addChild(std::move(right.root));
    };
    showList(owner.node("tableViewRect"), std::move(source));
}
