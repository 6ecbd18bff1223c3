#pragma once
// Where the player chooses a server: the chosen one first, then those with a role of the account, then all.

#include <vector>

#include "app/ui/Window.h"

class ServerPanel : public Window {
public:
    explicit ServerPanel(std::function<void()> chosen);

private:
    // A heading, or up to two servers side by side.
    struct Row {
        const char* heading = nullptr;
        std::vector<Value> servers;
    };
    void addSection(const char* heading, const std::vector<Value>& servers);
    void fill(const Row& row, Node& container);
    void fillServer(const Value& server, Panel& cell);

    std::function<void()> chosen_;
    std::vector<Row> rows_;
    Weak<Node> list_;
};
