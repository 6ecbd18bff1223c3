#pragma once

#include <vector>

#include "app/ui/Window.h"
#include "scene/TableView.h"

// What a sweep has brought: a row for each time, and one for what it brought as a whole. They come one after
// another, until the player taps.
class RaidResultLayer : public Window {
public:
    // `info` of the server's answer.
    explicit RaidResultLayer(const Value& info);

    void onExit() override;

private:
    struct Stack {
        std::string itemId;
        double amount = 0;
    };
    struct Row {
        enum Kind { Sweep, Done, Extra } kind;
        std::vector<Stack> items;

        int lines() const;
        float height() const;
    };

    void readRows(const Value& info);
    void fillRow(int index, Node& container);
    void fillLine(const Row& row, int line, Node& container);

    std::vector<Action> reveal(int index);
    void showRow(int index);
    void skip();
    void finish();

    std::vector<Row> rows_;
    double exp_, gold_;
    TableView* list_ = nullptr;
    Node* shield_;
    RunningAction revealing_;
    int shownRows_ = 0;
    bool isFinished_ = false;
};
