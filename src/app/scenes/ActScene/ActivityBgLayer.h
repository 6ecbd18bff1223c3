#pragma once
// The window of all running events: their icons on the left, the page of the chosen one on the right.

#include <string>
#include <string_view>
#include <vector>

#include "app/data/ActivityData.h"
#include "app/ui/Window.h"
#include "scene/TableView.h"

class ActivityBgLayer : public Window {
public:
    ActivityBgLayer();

    // The list leaves out the others.
    static bool hasPage(std::string_view key);
    // Some pages lead to another one.
    void setSelectActivityByKey(std::string_view key);

private:
    void refresh();
    void refreshAllHandler();
    void showEvents();
    void addRightView(const std::string& key);
    void fill(int index, Panel& cell);
    void choose(const std::string& key);

    std::vector<ActivityData::Entry> list_;
    // Whose page is shown. Its place in the list changes as others come and go.
    std::string chosen_;
    // The list is shown anew from its top, with the page of its first event.
    bool startsAnew_ = true;
    TableView* tableView_ = nullptr;
};
