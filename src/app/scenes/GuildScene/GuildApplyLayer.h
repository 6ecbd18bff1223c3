#pragma once

#include <set>
#include <string>
#include <vector>

#include "app/network/NetworkService.h"
#include "app/ui/Window.h"

class TableView;

// Who would like to join. Whom an officer has refused stays in the list, marked, until it is opened again.
class GuildApplyLayer : public Window {
public:
    GuildApplyLayer();

private:
    void refresh();
    void fill(const Value& applicant, Panel& row);
    void answer(HttpAction action, const std::string& id);

    std::vector<Value> applicants_;
    std::set<std::string> refused_;
    TableView* const list_;
};
