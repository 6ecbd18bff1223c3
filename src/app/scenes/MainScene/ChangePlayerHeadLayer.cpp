/*
 * Builds a list with two groups of portraits, the default icons and the player's purple heroes,
 * and a notice between them. Each group is cut into lines of five, and each line becomes a row
 * with its own function to fill it. A tap on an icon sends its id, and the request's callback
 * closes the window.
 */
#include "app/scenes/MainScene/ChangePlayerHeadLayer.h"

#include "app/data/HeroData.h"
#include "app/data/PlayerData.h"
#include "app/network/EventDispatcher.h"
#include "app/ui/Icons.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

namespace {

constexpr int columns = 5, greenRank = 2, purpleRank = 7;
constexpr float cell = 98, margin = 5, noticeHeight = 60;

}  // namespace

ChangePlayerHeadLayer::ChangePlayerHeadLayer() : LooksLayer("player.changeIcon") {
    std::vector<std::string> simple, heroes;
    for (const Value& row : getDefaultHeroIcons().rows()) simple.push_back(row["head"].text());
    for (const Value& hero : heroData->getPurpleHeros()) heroes.push_back(hero["heroId"].text());

    addTitle(LocalizedString("changeIcon.simpleHeadLable"));
    addIcons(simple, greenRank);
    // Without such heroes only the heading is left out; the notice row below is added in any case.
    if (!heroes.empty()) addTitle(LocalizedString("changeIcon.HeroHeadLable"));
    addRow(noticeHeight, [](Node& row) {
        TextStyle style = plainText(18);
        style.box = {(columns - 1) * cell, noticeHeight};
        Label* notice = row.add<Label>(LocalizedString("changeIcon.reminderLable"), style);
        notice->setColor(ink);
        // The middle of the five cells: 5 * 98 / 2 + 5 = 250.
        notice->setPosition(columns * cell / 2 + margin, noticeHeight / 2);
    });
    addIcons(heroes, purpleRank);
    showLooks();
}

void ChangePlayerHeadLayer::addIcons(const std::vector<std::string>& icons, int rank) {
    for (std::size_t first = 0; first < icons.size(); first += columns) {
        // Twelve icons make lines from 0, 5 and 10, and std::min ends the last at 12 instead of
        // 15. The row's function keeps a copy, as this vector ends with each turn of the loop.
        const std::vector<std::string> line(
            icons.begin() + static_cast<std::ptrdiff_t>(first),
            icons.begin() + static_cast<std::ptrdiff_t>(std::min(first + columns, icons.size())));
        addRow(cell, [this, line, rank](Node& row) {
            // Icons are placed by their middle: 54, 152, 250, 348 and 446.
            float x = margin + cell / 2;
            for (const std::string& id : line) {
                Node* icon = row.addChild(createHeroIconNoStar(id, rank));
                icon->setAnchor({0.5f, 0.5f});
                icon->setPosition(x, cell / 2);
                registerCellTouchedEvent(icon, [this, id](Vec2) { chooseHeadIcon(id); });
                x += cell;
            }
        });
    }
}

void ChangePlayerHeadLayer::chooseHeadIcon(const std::string& icon) {
    dispatcher.doAction(request::PLAYER_CHANGE_HEAD_ICON, {icon}, bind([this] { close(); }));
}
