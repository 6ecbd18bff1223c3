/*
 * Shows the guild icons of the configuration in a grid; a tap hands the icon's id to the callback
 * given to the constructor and closes the window.
 */
#include "app/scenes/GuildScene/GuildChangeHeadLayer.h"

#include "app/data/GuildData.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"

GuildChangeHeadLayer::GuildChangeHeadLayer(std::function<void(const std::string& icon)> callback)
    : Window("GuildChangeHeadLayer") {
    constexpr Size cell{110, 112};
    const auto choose = [this, callback = std::move(callback)](const std::string& id) {
        callback(id);
        remove();
    };
    showGrid(
        owner.node("tableViewRect"), cell, [] { return static_cast<int>(getGulidIconConf().size()); },
        [choose, cell](int index, Node& place) {
            // The table counts from "1" and the grid from 0, so place 0 shows entry "1". An entry
            // without an id leaves its place empty and untouchable.
            const std::string id = getGulidIconConf()[std::to_string(index + 1)]["iconID"].text();
            if (id.empty()) return;
            Node* icon = place.addChild(createGuildItemIcon(id));
            icon->setName(id);
            icon->setPosition(cell.width / 2, cell.height / 2);
            registerCellTouchedEvent(icon, [choose, id](Vec2) { choose(id); });
        });
}
