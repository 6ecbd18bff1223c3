#pragma once

#include <set>

#include "app/ui/Window.h"

class TableView;

// An officer chooses who gets the pieces of one item: one each, to whom he likes. Those who stand in line come first.
class GuildDistributeByHandLayer : public Window {
public:
    explicit GuildDistributeByHandLayer(std::string itemId);

private:
    void refresh();
    void fill(const Value& member, Panel& cell);
    void toggle(const std::string& id);
    void distribute();

    const std::string itemId_;
    const std::size_t stock_;
    std::set<std::string> selected_;
    TableView* list_ = nullptr;
};
