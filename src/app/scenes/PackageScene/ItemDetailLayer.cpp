/*
 * Describes one item in up to three sections: what is crafted from it, which heroes wear it, and
 * where it is found. The add methods draw nothing themselves; they append rows to rows_, each a
 * height and a function that fills it. The constructor hands the whole list to showRows at its
 * end, so sections appear in the order of the calls, and a new one has to be added before that.
 */
#include "app/scenes/PackageScene/ItemDetailLayer.h"

#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/data/StageData.h"
#include "app/scenes/StageScene/StageSources.h"
#include "app/ui/Lists.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

namespace {

constexpr float width = 630, lineHeight = 100, titleHeight = 30, gap = 30, nameSize = 20;

}  // namespace

ItemDetailLayer::ItemDetailLayer(std::string_view itemId) : Window("ItemDetailLayer") {
    joinWindowCollection();
    put("itemIcon", createItemIcon(itemId));
    setText("itemName", getItemName(itemId));
    // Equipment passes both tests and can have both sections, while a scroll that is not equipment
    // gets this one alone.
    if (isItemEquip(itemId) || isItemScroll(itemId)) addCrafted(itemId);
    if (isItemEquip(itemId)) addWearers(itemId);
    addAccess(itemId);
    // Has to come before the move below, after which rows_ no longer tells whether there was
    // anything to show.
    setShown("nothing", rows_.empty());
    showRows(owner.node("tableViewRect"), std::move(rows_));
}

void ItemDetailLayer::addCrafted(std::string_view itemId) {
    std::vector<FillCell> entries;
    // Each function keeps its own copy of the id, so that it does not depend on the loop's value
    // when the cell is filled.
    for (const Value& id : getDetailSynConfig(itemId).rows())
        entries.emplace_back([id = id.text()](Panel& cell) {
            cell.put("icon", createItemIcon(id));
            cell.setText("name", getItemName(id));
        });
    addEntries("itemdetail.craftable", std::move(entries));
}

void ItemDetailLayer::addWearers(std::string_view itemId) {
    std::vector<FillCell> entries;
    // Each rank becomes an entry of its own, so a hero listed with ranks 2 and 3 appears twice.
    for (const auto& [heroId, ranks] : getDetailWearableConfig(itemId).entries())
        for (const Value& rank : ranks.rows())
            entries.emplace_back([heroId = heroId, rank = rank.whole()](Panel& cell) {
                cell.put("icon", createHeroIconNoStar(heroId, rank));
                cell.put("heroName", createHeroName(heroId, rank, nameSize))->setAnchor({0, 0.5f});
            });
    addEntries("itemdetail.wearableHeros", std::move(entries));
}

void ItemDetailLayer::addAccess(std::string_view itemId) {
    const ItemAccess access = getDetailAccessConfig(itemId);
    // A text takes the place of the stages: when there is one, the method returns before it looks
    // at them.
    if (!access.text.empty()) {
        addTitle("itemdetail.access");
        return addText(access.text);
    }
    std::vector<FillCell> entries;
    for (const Value& id : access.stages)
        entries.emplace_back([id = id.text()](Panel& cell) {
            const Value stage = getStageConfByStageId(id);
            cell.put("icon", std::make_shared<Sprite>("key_stages/" + stage["stageIcon"].text("stage-1") + ".png"));
            cell.setShown("eliteLayer", isEliteStage(id));
            // The cell has a separate label for the names of elite stages, so the name goes into
            // one or the other.
            cell.setText(isEliteStage(id) ? "eliteName" : "name", stage["name"].text());
            cell.onTap([id] { openStageSource(id); });
        });
    addEntries("itemdetail.access", std::move(entries));
}

// Adds two rows, the title and an empty one below it as a gap. The row keeps the bare pointer, so
// text must outlive the rows; the callers pass string literals.
void ItemDetailLayer::addTitle(const char* text) {
    rows_.push_back({titleHeight, [text](Node& row) {
                         // Nearer to what follows.
                         const Vec2 middle{width / 2, 0};
                         row.add<Sprite>("hero_select_limit_title.png")->setPosition(middle);
                         row.add<Label>(LocalizedString(text), buttonText(25))->setPosition(middle);
                     }});
    rows_.push_back({gap, [](Node&) {}});
}

void ItemDetailLayer::addText(const std::string& text) {
    // Unlike a title, the text is copied, because it belongs to a local variable of addAccess.
    rows_.push_back({lineHeight, [text](Node& row) {
                         TextStyle style = plainText(22);
                         style.box = {width - 40, 0};
                         Label* label = row.add<Label>(text, style);
                         label->setColor(ink);
                         label->setPosition(width / 2, lineHeight / 2);
                     }});
}

void ItemDetailLayer::addEntries(const char* title, std::vector<FillCell> entries) {
    // A section without entries gets no title either. Otherwise rows_ would not be empty and the
    // "nothing" note would stay hidden for an item without any use.
    if (entries.empty()) return;
    addTitle(title);
    const Size half{width / 2, lineHeight};
    // Counted before the call below, which moves entries into the function: inside the argument
    // list the move might happen first and leave 0.
    const auto count = static_cast<int>(entries.size());
    addGrid(rows_, width, half, count, [half, entries = std::move(entries)](int index, Node& place) {
        Panel* cell = place.add<Panel>("ItemDetailCell");
        entries[static_cast<std::size_t>(index)](*cell);
        cell->setAnchor({0.5f, 0.5f});
        cell->setPosition(half.width / 2, half.height / 2);
    });
}
