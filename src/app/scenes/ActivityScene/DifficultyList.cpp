/*
 * Lays out one cell per difficulty in a horizontal grid and colours it by what the team can enter
 * and pay for. showDifficulties places the grid and scrolls it, fill sets up one cell, and refresh
 * recolours that cell on NOTI_STRENGTH. Level and strength are read from playerData whenever they
 * are needed, so a cell follows the team without being built again.
 */
#include "app/scenes/ActivityScene/DifficultyList.h"

#include <algorithm>

#include "app/data/PlayerData.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Lists.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "core/Format.h"

namespace {

constexpr Size cellSize{185, 255};
constexpr double scrollSeconds = 0.2;
constexpr Color locked{125, 125, 125}, open{255, 255, 255}, tooMuch{255, 0, 0};

// Pictures of a difficulty end in 2 while pressed and in 1 at rest: number 3 under a finger shows
// act_select_difficulty_3_2.png.
void showPressed(Panel& cell, int number, bool isPressed) {
    cell.setImage("bgCell", isPressed ? "act_select_bg_chosen.png" : "act_select_bg.png");
    cell.setImage("statusIcon", formatText("act_select_difficulty_%d_%d.png", number, isPressed ? 2 : 1));
}

// The team may have grown in a fight that covered the list.
void refresh(Panel& cell, const Difficulty& difficulty) {
    const bool isOpen = playerData->getLevel() >= difficulty.openLevel;
    for (const char* name : {"bgCell", "difficultIcon", "statusIcon"}) cell.setColor(name, isOpen ? open : locked);
    cell.setColor("strengthCost", playerData->getStrength() < difficulty.strengthCost ? tooMuch : open);
}

void fill(Panel& cell, int number, const Difficulty& difficulty, const std::function<void(int)>& choose) {
    cell.setText("strengthCost", difficulty.strengthCost);
    cell.setImage("difficultIcon", formatText("act_icon_difficulty_%d.png", number));
    showPressed(cell, number, false);
    cell.setName("difficulty" + std::to_string(number));
    // Keeps only the level that is needed and asks for the team's at each touch, so a difficulty
    // that opens while the list is up can be tapped.
    const auto isOpen = [level = difficulty.openLevel] { return playerData->getLevel() >= level; };
    const auto press = [&cell, number, isOpen](bool isPressed) {
        return [&cell, number, isOpen, isPressed](Vec2) {
            if (isOpen()) showPressed(cell, number, isPressed);
        };
    };
    registerCellTouchedEvent(&cell,
                             [number, isOpen, level = difficulty.openLevel, choose](Vec2) {
                                 isOpen() ? choose(number)
                                          : (void)co::showTipText(LocalizedString("level.openInLevel", level));
                             },
                             {.began = press(true), .ended = press(false)});
    cell.follow([&cell, difficulty] { refresh(cell, difficulty); }, NOTI_STRENGTH);
}

// As far as the team may go.
int countOpen(const std::vector<Difficulty>& difficulties) {
    // Counts up to the first closed difficulty, so the levels must not fall along the row: with
    // 10, 20, 30 and a team at 25 the result is 2. If none is closed, the search ends at end() and
    // the whole row counts.
    const auto closed = std::ranges::find_if(
        difficulties, [](const Difficulty& difficulty) { return difficulty.openLevel > playerData->getLevel(); });
    return static_cast<int>(closed - difficulties.begin());
}

}  // namespace

void showDifficulties(Node* place, std::vector<Difficulty> difficulties, std::function<void(int number)> choose) {
    // Taken here, like the count of open ones, because the vector is moved into the cell builder
    // below.
    const int count = static_cast<int>(difficulties.size());
    // A short row stands in the middle.
    const float unused = place->contentSize().width - cellSize.width * static_cast<float>(count);
    // Negative space means a row longer than the place, which must not be shifted.
    const float shift = std::max(0.0f, unused / 2);
    const int outOfView = countOpen(difficulties) - static_cast<int>(place->contentSize().width / cellSize.width);
    TableView* list = showGrid(
        place, cellSize, [count] { return count; },
        [difficulties = std::move(difficulties), choose = std::move(choose), shift](int index, Node& container) {
            Panel* cell = addCell(container, "DugeonTableCell");
            cell->setPosition(cell->position() + Vec2{shift, 0});
            fill(*cell, index + 1, difficulties[static_cast<std::size_t>(index)], choose);
        },
        TableView::Direction::Horizontal);
    // Moving towards later cells takes a negative offset. In a place 800 wide, 4 cells fit; with 7
    // cells `unused` is -495. Six open ones give -370, seven would give -555 and are held at -495,
    // the end of the row.
    if (outOfView > 0)
        list->setOffset(std::max(unused, -cellSize.width * static_cast<float>(outOfView)), scrollSeconds);
}
