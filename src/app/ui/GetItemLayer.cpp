/*
 * Brings rewards from their raw form to the screen. readItems() turns records or tables of amounts
 * into one list, which fillRewards() spreads over the places of a panel and GetItemLayer shows as
 * rows in a box. showGains() opens that box and then announces the heroes, so that they come above
 * it. The box's button calls the virtual collect(), which closes the box and lets the tokens fly,
 * or just closes it in the derived class.
 */
#include "app/ui/GetItemLayer.h"

#include <algorithm>

#include "app/data/Awards.h"
#include "app/data/Currency.h"
#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/ui/Column.h"
#include "app/ui/GetEffectLayer.h"
#include "app/ui/Icons.h"
#include "app/ui/Skeletons.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/AudioFile.h"
#include "app/util/Display.h"
#include "app/util/NotifyName.h"
#include "app/util/TextStyles.h"

namespace {

constexpr std::size_t mostRowsInView = 4;
constexpr float rowHeight = 60, margin = 15, indent = 30, iconSide = 50;

// The first name that is present wins, whatever its value; without any of them the result is an
// empty value.
Value firstOf(const Value& record, std::initializer_list<const char*> names) {
    const auto found = std::find_if(names.begin(), names.end(), [&](const char* name) { return record.has(name); });
    return found == names.end() ? Value() : record[*found];
}

Reward readItem(const Value& entry) {
    Reward item{firstOf(entry, {"itemId", "good"}).text(), firstOf(entry, {"amount", "itemAmount", "number"}).number(),
                entry["content"].text()};
    if (entry["isHave"] && item.itemId.starts_with("hero_")) {
        // The amount has to be read first: it is looked up by the hero's id, which the next line
        // replaces with that of the soul stones.
        item.amount = getHeroSurPlusSoulById(item.itemId);
        item.itemId = getHeroSoulIdById(item.itemId);
    }
    return item;
}

// Each notification carries the remaining heroes in its callback, so the next one is posted when
// the receiver calls it. A list of A, B, C comes as C, B, A and ends with the empty list.
void announceLast(std::vector<NewHero> heroes) {
    if (heroes.empty()) return;
    NewHero hero = heroes.back();
    heroes.pop_back();
    hero.callback = [heroes = std::move(heroes)] { announceLast(heroes); };
    notifications.post(NOTI_GET_NEW_HERO, hero);
}

}  // namespace

AwardList readItems(const Value& list) {
    AwardList items;
    const std::vector<Value> records = list.rows();
    // Without rows the value itself is taken as a table of amounts.
    if (records.empty())
        for (const Award& award : sortAllAwards(list)) items.push_back({award.itemId, award.amount, {}});
    for (const Value& record : records) {
        Reward item = readItem(record);
        // A record without an item id is a table of amounts too, and may add several entries at
        // its place in the list.
        if (!item.itemId.empty())
            items.push_back(std::move(item));
        else
            for (const Award& award : sortAllAwards(record)) items.push_back({award.itemId, award.amount, {}});
    }
    return items;
}

void fillRewards(Panel& panel, const AwardList& items, std::string_view places) {
    for (std::size_t i = 0;; ++i) {
        const std::string place = formatText(places, i + 1);
        // The first missing number ends the search, so the places must be numbered without a gap.
        // With three items and five places the last two are cleared; with seven items the last two
        // are not shown.
        if (!panel.owner.has(place)) return;
        panel.clear(place);
        if (i >= items.size()) continue;
        Node* icon = panel.put(place, createItemIcon(items[i].itemId));
        showAmount(*icon, items[i].amount);
        registerItemTip(icon, items[i].itemId);
    }
}

std::shared_ptr<Node> createRewardIcon(std::string_view itemId) {
    const Currency* currency = findCurrency(itemId);
    const Icon icon = currency ? std::make_shared<Sprite>(currency->rewardIcon) : createItemIcon(itemId);
    const Size picture = icon->contentSize();
    // The longer side becomes 50: a picture of 100 by 80 is halved to 50 by 40. One without width
    // keeps its scale, which avoids a division by zero.
    if (picture.width > 0) icon->setScale(iconSide / std::max(picture.width, picture.height));
    return icon;
}

std::shared_ptr<Node> createRewardRow(const Reward& reward, float width) {
    auto row = std::make_shared<Node>();
    row->setContentSize({width, rowHeight});
    float x = 0;
    // Reads `x` at the time of the call, so it has to be set before each part is put.
    const auto put = [&](const std::shared_ptr<Node>& part) {
        part->setAnchor({0, 0.5f});
        part->setPosition(x, rowHeight / 2);
        row->addChild(part);
    };
    std::string text = reward.content;
    if (reward.itemId != "text") {
        const std::shared_ptr<Node> icon = createRewardIcon(reward.itemId);
        // Centres the icon in a column of 50, so one 40 wide starts at 35. The words start at 95
        // beside any icon, which keeps the names of all rows in line; a line of text starts at 0.
        x = indent + (iconSide - icon->contentSize().width * icon->scaleX()) / 2;
        put(icon);
        x = indent + iconSide + 15;
        text = getItemName(reward.itemId) + " " + countText(reward.amount);
    }
    const auto label = std::make_shared<Label>(text, plainText(22));
    label->setColor(ink);
    label->shrinkTo(width - x);
    put(label);
    return row;
}

void showGains(std::string_view tittle, const Value& gained, bool canShare, Height least) {
    showWindow(std::make_shared<GetItemLayer>(tittle, readItems(gained)), least);
    announceHeroes(gained, canShare);
}

void announceHeroes(const Value& list, bool canShare) {
    std::vector<NewHero> heroes;
    for (const Value& entry : list.rows())
        if (const std::string id = entry["itemId"].text(); id.starts_with("hero_"))
            heroes.push_back({.heroId = id, .isHave = entry["isHave"].present(), .canShare = canShare});
    announceLast(std::move(heroes));
}

GetItemLayer::GetItemLayer(std::string_view tittle, AwardList items)
    : GetItemLayer(tittle, items, std::min(items.size(), mostRowsInView)) {}

GetItemLayer::Rows GetItemLayer::oneBelowTheOther(const AwardList& items, float width) {
    Rows rows;
    for (const Reward& item : items) rows.push_back(createRewardRow(item, width));
    return rows;
}

// The rows come from a function pointer, because a virtual call from this constructor would not
// reach a derived class.
GetItemLayer::GetItemLayer(std::string_view tittle, AwardList items, std::size_t rowsInView,
                           Rows (*createRows)(const AwardList&, float width), std::string_view layout)
    : Window(layout), items_(std::move(items)) {
    closeOnClear();
    observe(NOTI_GUIDE, &GetItemLayer::close);
    playEffect(AudioFileTable::common_craft_success);
    if (!tittle.empty()) setText("tittle", tittle);
    // Called on a tap, long after construction, so an override of collect() is reached.
    onTap("getItem", [this] { collect(); });
    // Two rows make the box 120 lower. Both counts become floats first, since more than four rows
    // give a negative difference, which an unsigned type would wrap.
    shorten((static_cast<float>(mostRowsInView) - static_cast<float>(rowsInView)) * rowHeight,
            {"getItemBg", "tableViewRect"});
    Node* place = owner.node("tableViewRect");
    const auto column = std::make_shared<Column>(place->contentSize().width);
    column->skip(margin);
    for (const std::shared_ptr<Node>& row : createRows(items_, place->contentSize().width)) column->put(row);
    showColumn(place, column);
    after(0.1, [this] { shine(); });
}

void GetItemLayer::collect() {
    // The list is read through `this` when the lambda runs, so the window must still exist then.
    closeAfter([this] { createDropEffectLayer(items_); });
}

void GetItemLayer::shine() {
    const Node* background = owner.node("getItemBg");
    Node* body = owner.node("contentLayer");
    const Rect box = background->worldBox();
    // The glow becomes a child of the content layer and needs its coordinates. The light is set to
    // the same point, so it has to lie in that layer as well.
    const Vec2 middle = body->toOwn({box.x + box.width / 2, box.y + box.height / 2});
    // Held weakly, as the box may be closed before the glow has played to its end.
    const Weak<Sprite> light(owner.get<Sprite>("bgLighting"));
    Armature* glow = playOnce(*body, "getReward", "Start", middle, [light, middle] {
        if (!light) return;
        light->setPosition(middle);
        light->setVisible(true);
        light->setOpacity(0);
        light->run(sequence(fadeIn(0.2), repeatForever(rotateBy(0.5, 60))));
    });
    const Size drawn = background->contentSize();
    // Stretches the glow with the box: at 450 by 220 it has its plain scale, at 450 by 110 half
    // the height.
    if (glow) glow->setScale(retina * drawn.width / 450, retina * drawn.height / 220);
}

GetItemCannotSlidingLayer::GetItemCannotSlidingLayer(std::string_view tittle, AwardList items)
    : GetItemLayer(tittle, items, items.size()) {}

void GetItemCannotSlidingLayer::collect() {
    playEffect(AudioFileTable::common_coin_change);
    close();
}
