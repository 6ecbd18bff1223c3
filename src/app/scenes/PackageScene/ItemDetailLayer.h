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
    struct Entry {
        Icon icon;
        std::string name;
        // A short word beside the name.
        std::string mark;
        Color markColor;
        // Empty for entries that lead nowhere.
        std::string stageId;
    };

    void addCrafted(std::string_view itemId);
    void addWearers(std::string_view itemId);
    void addAccess(std::string_view itemId);
    void addTitle(const char* text);
    void addEntries(std::vector<std::function<Entry()>> entries);
    void addText(const std::string& text);

    std::vector<ListRow> rows_;
};
