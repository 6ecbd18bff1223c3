#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "app/ui/Panel.h"
#include "app/ui/RichText.h"
#include "scene/TableView.h"

// Who had luck lately, three in view. Every third second of the page the list moves on by one, and begins anew behind
// its last.
class WinnersTicker {
public:
    // A line says what one of the winners {name, gainawards} has won.
    using Tell = std::function<std::vector<RichElement>(const Value& winner)>;
    WinnersTicker(Panel& page, std::string_view place, Tell tell);

    void show(const Value& winners);

private:
    void draw();
    void fill(int row, Node& cell) const;

    Panel& page_;
    const std::string place_;
    const Tell tell_;
    std::vector<Value> winners_;
    std::size_t first_ = 0;
    TableView* list_ = nullptr;
};
