/*
 * Celebrates a change of VIP level: the new level lands as a golden number, and below it stand the
 * rights that lie between the old level and the new one.
 */
#include "app/scenes/MainScene/VipLevelUpLayer.h"

#include "app/data/VipData.h"
#include "app/ui/Icons.h"
#include "app/ui/Landing.h"
#include "app/ui/Lists.h"
#include "app/util/AudioFile.h"
#include "scene/Label.h"

VipLevelUpLayer::VipLevelUpLayer(const LevelChange& change) : Window("VipLevelUpLayer") {
    playEffect(AudioFileTable::common_hero_upgrade);
    put("vipLevel", createNumberText(std::to_string(change.now), "golden"))->setAnchor({0.5f, 0.5f});
    land(owner.node("newLevel"));

    const std::vector<std::string> rights = vipData->getUnlockRights(change.pre, change.now);
    shortenToRows("VipRight", rights.size());
    // Both callbacks hold copies, since they can be called after the constructor has returned and
    // its list is gone.
    showCells(
        owner.node("tableViewRect"), "VipRight", [count = rights.size()] { return static_cast<int>(count); },
        [rights](int index, Panel& right) {
            right.setText("text", rights[static_cast<std::size_t>(index)]);
            right.setShown("stripe", index % 2 == 0);
        });
}
