/*
 * Fills a window with a grid of hero icons, one cell for each record in the given order, and hands
 * the record behind a touched icon to the callback by way of closeAfter.
 */
#include "app/ui/HeroSelector.h"

#include "app/data/HeroData.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"

HeroSelector::HeroSelector(std::vector<Value> heros, std::function<void(const Value& hero)> callback)
    : Window("HeroSelector") {
    constexpr Size cellSize{122, 126};
    closeOnTapOutside();
    // Counted here because the next statement moves the records into fill, which keeps them for
    // cells filled later.
    const int count = static_cast<int>(heros.size());
    const auto fill = [=, this, heros = std::move(heros), callback = std::move(callback)](int index, Node& cell) {
        const Value hero = heros[static_cast<std::size_t>(index)];
        const Icon icon = createHeroIcon(hero["heroId"].text(), starOf(hero), rankOf(hero), levelOf(hero));
        icon->setName(hero["heroId"].text());
        icon->setScale(1.3f);
        icon->setPosition(cellSize.width / 2, cellSize.height / 2);
        registerCellTouchedEvent(icon.get(), [this, hero, callback](Vec2) { closeAfter([&] { callback(hero); }); });
        cell.addChild(icon);
    };
    showGrid(
        owner.node("tableViewRect"), cellSize, [count] { return count; }, fill);
}
