#include "app/ui/GetItemLayer.h"

#include <cmath>

#include "app/data/Currency.h"
#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/scenes/GetEffectScene/GetEffectLayer.h"
#include "app/util/Common.h"
#include "app/util/Display.h"
#include "app/util/Icons.h"
#include "app/util/NotifyName.h"
#include "app/util/Skeletons.h"
#include "app/util/TextStyles.h"
#include "scene/TableView.h"

namespace {

constexpr std::size_t longestList = 4;
constexpr float rowHeight = 60, indent = 70, iconSide = 50;

void grow(Node* panel, float height) {
    if (panel) panel->setContentSize({panel->contentSize().width, height});
}

}  // namespace

std::shared_ptr<Node> createRewardRow(const Reward& reward) {
    auto row = std::make_shared<Node>();
    if (reward.itemId == "text") {
        const auto text = std::make_shared<Label>(reward.content, plainText(22));
        text->setColor(ink);
        text->setAnchor({0, 0.5f});
        text->setPosition(0, rowHeight / 2);
        row->setContentSize({text->contentSize().width, rowHeight});
        row->addChild(text);
        return row;
    }
    const Currency* currency = findCurrency(reward.itemId);
    const Icon icon = currency ? std::make_shared<Sprite>(currency->rewardIcon) : createItemIcon(reward.itemId);
    const Size picture = icon->contentSize();
    if (picture.width > 0) icon->setScale(iconSide / std::max(picture.width, picture.height));
    icon->setAnchor({0.5f, 0.5f});
    icon->setPosition(indent + iconSide / 2, rowHeight / 2);
    const auto label =
        std::make_shared<Label>(getItemName(reward.itemId) + " x" + formatNumber(reward.amount), plainText(22));
    label->setColor(ink);
    label->setAnchor({0, 0.5f});
    label->setPosition(indent + iconSide + 15, rowHeight / 2);
    row->setContentSize({label->position().x + label->contentSize().width, rowHeight});
    row->addChild(icon);
    row->addChild(label);
    return row;
}

AwardList readAwards(const Value& list) {
    AwardList awards;
    for (const Value& entry : list.rows()) {
        Reward reward{entry["itemId"].text(), entry["amount"].number(), entry["content"].text()};
        if (entry["isHave"] && reward.itemId.starts_with("hero_")) {
            reward.amount = getHeroSurPlusSoulById(reward.itemId);
            reward.itemId = getHeroSoulIdById(reward.itemId);
        }
        if (!reward.itemId.empty()) awards.push_back(std::move(reward));
    }
    return awards;
}

AwardList sortedAwards(const Value& amounts) {
    AwardList awards;
    for (const Award& award : sortAllAwards(amounts)) awards.push_back({award.itemId, award.amount});
    return awards;
}

namespace {

void announceLast(std::vector<NewHero> heroes) {
    if (heroes.empty()) return;
    NewHero hero = heroes.back();
    heroes.pop_back();
    hero.callback = [heroes = std::move(heroes)] { announceLast(heroes); };
    notifications.post(NOTI_GET_NEW_HERO, hero);
}

}  // namespace

void announceHeroes(const Value& list) {
    std::vector<NewHero> heroes;
    for (const Value& entry : list.rows())
        if (const std::string id = entry["itemId"].text(); id.starts_with("hero_"))
            heroes.push_back({.heroId = id, .isHave = entry["isHave"].flag()});
    announceLast(std::move(heroes));
}

GetItemLayer::GetItemLayer(std::string_view tittle, AwardList items)
    : Window("GetItemLayer"), items_(std::move(items)) {
    closeOnClear();
    observe(NOTI_GUIDE, &GetItemLayer::close);
    playEffect(AudioFileTable::common_craft_success);
    if (!tittle.empty()) setText("tittle", tittle);
    onTap("getItem", &GetItemLayer::collect);
    if (items_.size() > longestList)
        showTable();
    else
        showList();
    after(0.1, [this] { shine(); });
}

void GetItemLayer::collect() {
    playEffect(AudioFileTable::common_coin_change);
    closeAfter([this] { createDropEffectLayer(items_); });
}

void GetItemLayer::showList() {
    Node* start = owner.node("listPos");
    if (!start) return;
    for (std::size_t i = 0; i < items_.size(); ++i) {
        const auto row = createRewardRow(items_[i]);
        row->setAnchor({0, 0.5f});
        row->setScale(retina);
        row->setPosition(start->position() - Vec2{0, static_cast<float>(i) * rowHeight * retina});
        start->parent()->addChild(row);
    }
    // Frame and background follow the list, and the whole stays in the middle of the screen.
    const float count = static_cast<float>(items_.size());
    Node *background = owner.node("getItemBg"), *frame = owner.node("cellBg"), *button = owner.node("getItem");
    grow(background, rowHeight * count + 50);
    grow(frame, rowHeight * count + 170);
    if (background && frame && button) {
        const float inner = background->worldBox().y, outer = frame->worldBox().y;
        const float middle = button->parent()->toOwn({0, (inner + outer) / 2}).y;
        button->setPosition(button->position().x, middle + (button->anchor().y - 0.5f) * button->contentSize().height);
    }
    Node* body = owner.node("contentLayer");
    if (body && frame)
        body->setPosition(body->position() -
                          Vec2{0, (body->contentSize().height - frame->contentSize().height) / 2 * retina});
}

void GetItemLayer::showTable() {
    const Node* place = owner.node("tableViewRect");
    if (!place) return;
    TableView::Source source;
    source.count = [this] { return static_cast<int>(items_.size()); };
    source.sizeOf = [](int) { return Size{450 * retina, rowHeight * retina}; };
    source.fill = [this](int index, Node& container) {
        const auto row = createRewardRow(items_[static_cast<std::size_t>(index)]);
        row->setScale(retina);
        container.addChild(row);
    };
    const Size size = place->contentSize();
    const auto table = std::make_shared<TableView>(Size{size.width * retina, size.height * retina}, std::move(source));
    table->setAnchor(place->anchor());
    table->setPosition(place->position());
    place->parent()->addChild(table);
    table->reload();
}

void GetItemLayer::shine() {
    Node *background = owner.node("getItemBg"), *body = owner.node("contentLayer");
    if (!background || !body) return;
    const Rect box = background->worldBox();
    const Weak<Sprite> light(owner.get<Sprite>("bgLighting"));
    Armature* glow =
        playOnce(*body, "getReward", "Start", body->toOwn({box.x + box.width / 2, box.y + box.height / 2}), [light] {
            if (!light) return;
            light->setVisible(true);
            light->setOpacity(0);
            light->run(sequence(fadeIn(0.2), repeatForever(rotateBy(0.5, 60))));
        });
    const Size drawn = background->contentSize();
    if (glow) glow->setScale(retina * drawn.width / 450, retina * drawn.height / 220);
}

GetItemCannotSlidingLayer::GetItemCannotSlidingLayer(std::string_view tittle, const AwardList& items)
    : Window("GetItemCannotSlidingLayer") {
    closeOnClear();
    playEffect(AudioFileTable::common_craft_success);
    if (!tittle.empty()) setText("tittle", tittle);
    onTap("getItem", [this] {
        playEffect(AudioFileTable::common_coin_change);
        close();
    });
    Node *background = owner.node("getItemBg"), *frame = owner.node("cellBg");
    const float count = static_cast<float>(items.size());
    grow(background, 70 * count);
    grow(frame, 70 * count + 170);
    if (!background) return;
    for (std::size_t i = 0; i < items.size(); ++i) {
        const auto row = createRewardRow(items[i]);
        row->setAnchor({0, 0.5f});
        row->setPosition(0, 70 * count * (count - static_cast<float>(i)) / (count + 1));
        background->addChild(row);
    }
}
