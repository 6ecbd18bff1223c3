#pragma once
// The difficulties of an open trial or cave, today's tries, and more of them for diamonds or a ticket.

#include "app/scenes/ActivityScene/DungeonHub.h"

class SelectDiffLayer : public Window {
public:
    SelectDiffLayer(const DungeonLook& look, const DungeonData& data, int number);

private:
    void refresh();
    void choose(int difficulty);
    void offerTimes();
    void buy(const Value& ticket = {});

    const DungeonLook& look_;
    const DungeonData& data_;
    const std::string stage_, ticket_;
    Weak<Node> detail_, dialog_;
};
