#include "app/scenes/PackageScene/ItemDetailLayer.h"

#include <algorithm>

#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/data/StageData.h"
#include "app/scenes/StageScene/StageSources.h"
#include "app/ui/Lists.h"
#include "app/util/Common.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

namespace {

constexpr float width = 630, lineHeight = 100, titleHeight = 30, gap = 30;
constexpr Color eliteColor{216, 84, 46};

}  // namespace

ItemDetailLayer::ItemDetailLayer(std::string_view itemId) : Window("ItemDetailLayer") {
    joinWindowCollection();
    put("itemIcon", createItemIcon(itemId));
    setText("itemName", getItemName(itemId));
    if (isItemEquip(itemId) || isItemScroll(itemId)) addCrafted(itemId);
    if (isItemEquip(itemId)) addWearers(itemId);
    addAccess(itemId);
    setShown("nothing", rows_.empty());
    showRows(owner.node("tableViewRect"), std::move(rows_));
}

void ItemDetailLayer::addCrafted(std::string_view itemId) {
    std::vector<std::function<Entry()>> entries;
    for (const Value& id : getDetailSynConfig(itemId).rows())
        entries.emplace_back([id = id.text()] { return Entry{createItemIcon(id), getItemName(id)}; });
    if (entries.empty()) return;
    addTitle("itemdetail.craftable");
    addEntries(std::move(entries));
}

void ItemDetailLayer::addWearers(std::string_view itemId) {
    std::vector<std::function<Entry()>> entries;
    for (const auto& [heroId, ranks] : getDetailWearableConfig(itemId).entries())
        for (const Value& rank : ranks.rows())
            entries.emplace_back([heroId = heroId, rank = static_cast<int>(rank.integer())] {
                const HeroRankLook look = getHeroRankLevelWithColor(rank);
                return Entry{createHeroIconNoStar(heroId, rank), getHeroNameById(heroId),
                             look.step > 0 ? "+" + std::to_string(look.step) : "", look.color.value_or(Color())};
            });
    if (entries.empty()) return;
    addTitle("itemdetail.wearableHeros");
    addEntries(std::move(entries));
}

void ItemDetailLayer::addAccess(std::string_view itemId) {
    const ItemAccess access = getDetailAccessConfig(itemId);
    if (!access.text.empty()) {
        addTitle("itemdetail.access");
        return addText(access.text);
    }
    std::vector<std::function<Entry()>> entries;
    for (const Value& id : access.stages)
        entries.emplace_back([id = id.text()] {
            const Value stage = getStageConfByStageId(id);
            return Entry{std::make_shared<Sprite>("key_stages/" + stage["stageIcon"].text("stage-1") + ".png"),
                         stage["name"].text(), isEliteStage(id) ? LocalizedString("stage.elite") : "", eliteColor, id};
        });
    if (entries.empty()) return;
    addTitle("itemdetail.access");
    addEntries(std::move(entries));
}

void ItemDetailLayer::addTitle(const char* text) {
    rows_.push_back({titleHeight, [text](Node& row) {
                         const Vec2 middle{width / 2, titleHeight / 2};
                         row.add<Sprite>("hero_select_limit_title.png")->setPosition(middle);
                         row.add<Label>(LocalizedString(text), buttonText(25))->setPosition(middle);
                     }});
    rows_.push_back({gap, [](Node&) {}});
}

void ItemDetailLayer::addText(const std::string& text) {
    rows_.push_back({lineHeight, [text](Node& row) {
                         TextStyle style = plainText(22);
                         style.box = {width - 40, 0};
                         Label* label = row.add<Label>(text, style);
                         label->setColor(ink);
                         label->setPosition(width / 2, lineHeight / 2);
                     }});
}

void ItemDetailLayer::addEntries(std::vector<std::function<Entry()>> entries) {
    const Size half{width / 2, lineHeight};
    const auto count = static_cast<int>(entries.size());
    addGrid(rows_, width, half, count, [half, entries = std::move(entries)](int index, Node& place) {
        const Entry entry = entries[static_cast<std::size_t>(index)]();
        Panel* cell = place.add<Panel>("ItemDetailCell");
        cell->put("icon", entry.icon);
        cell->setText("name", entry.name);
        cell->setText("mark", entry.mark);
        cell->setColor("mark", entry.markColor);
        cell->setAnchor({0.5f, 0.5f});
        cell->setPosition(half.width / 2, half.height / 2);
        if (!entry.stageId.empty()) cell->onTap([id = entry.stageId] { openStageSource(id); });
    });
}
