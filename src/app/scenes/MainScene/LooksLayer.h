#pragma once
// A list in which players choose how others see them: titles, and what can be chosen below them.

#include <functional>
#include <string_view>
#include <vector>

#include "app/ui/Lists.h"
#include "app/ui/Window.h"

class LooksLayer : public Window {
protected:
    explicit LooksLayer(std::string_view title);

    void addRow(float height, std::function<void(Node& row)> fill) { rows_.push_back({height, std::move(fill)}); }
    void addTitle(std::string_view text);
    // When all rows are added.
    void showLooks() { showRows(owner.node("tableViewRect"), std::move(rows_)); }

private:
    std::vector<ListRow> rows_;
};
