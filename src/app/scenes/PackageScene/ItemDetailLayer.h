#pragma once
// What an item is good for: what is made of it, who wears it, and where it is found.

#include <functional>
#include <string>
#include <vector>

#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/ui/Window.h"

class ItemDetailLayer : public Window {
public:
    explicit ItemDetailLayer(std::string_view itemId);

    void guideCloseSelf(std::function<void()> done) override { pointAtClose(std::move(done)); }

private:
    using FillCell = std::function<void(Panel& cell)>;

    void addCrafted(std::string_view itemId);
    void addWearers(std::string_view itemId);
    void addAccess(std::string_view itemId);
    void addTitle(const char* text);
    void addEntries(const char* title, std::vector<FillCell> entries);
    void addText(const std::string& text);

    std::vector<ListRow> rows_;
};
