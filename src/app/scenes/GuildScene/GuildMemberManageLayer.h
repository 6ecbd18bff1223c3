#pragma once

#include <optional>
#include <vector>

#include "app/ui/TabController.h"
#include "app/ui/Window.h"

class TableView;

// All members as officers see them: when each was here last, and what he has done in seven days.
class GuildMemberManageLayer : public Window {
public:
    GuildMemberManageLayer();

private:
    void refresh();
    void fill(const Value& member, Panel& row);

    enum class Tab { LastLogin, Activity, Challenges };
    void choose(Tab tab);
    void showTabs();
    void challengeItemHandler();

    Tab tab_ = Tab::LastLogin;
    std::vector<Value> members_;
    TableView* const list_;
};
