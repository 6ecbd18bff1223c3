#pragma once
// The hero handbook: all heroes of the game, twelve to a page, and tabs to find them by what they are good at.

#include <optional>

#include "app/ui/TabController.h"
#include "app/ui/Window.h"

class HerobookLayer : public Window {
public:
    HerobookLayer();

private:
    void showTag(std::string_view tag);
    void refreshUI();
    void createPageView();
    void showHero(int cell);
    void touchHero(std::size_t index);
    void turnPage(int step);
    int pageCount() const;

    // Empty for all heroes.
    std::string heroType_;
    std::vector<std::string> heroes_;
    // Counted from 1.
    int currentPage_ = 1;
    Weak<Node> detail_;
    float touchX_ = 0;
    std::optional<TabController> tabs_;
};
