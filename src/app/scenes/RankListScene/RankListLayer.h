#pragma once

#include "app/ui/Window.h"
#include "core/Value.h"

struct RankListItem;

// The rankings of the server: a menu of them on the left, the first fifty of the chosen one on the right, and above
// them the player's own place. Each choice asks the server anew.
class RankListLayer : public Window {
public:
    // What is chosen at first, by the places in the menu, from 1 on: a category, and one of the rankings that follow
    // it.
    explicit RankListLayer(int category = 1, int ranking = 0);

private:
    void showMenu();
    void fillMenuCell(Node& row, int category, int place);
    void leftTableCellTouched(int category, int place);

    void refreshRightData();
    // Of the ranking that was asked for: by the time of the answer, or without one, the menu may show another.
    void refreshRightUI(const RankListItem& ranking, const Value& info);
    void refreshRightTopUI(const RankListItem& ranking, const Value& own);
    void rightTableCellTouched(const RankListItem& ranking, const Value& entry);

    int leftTopIndex_, leftSecondIndex_;
    bool isFolded_ = false;
};
