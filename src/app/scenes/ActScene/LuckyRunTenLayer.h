#pragma once

#include <vector>

#include "app/scenes/ActScene/LuckyWheel.h"
#include "app/ui/GetItemLayer.h"
#include "app/ui/Window.h"
#include "core/Value.h"

// What ten turns of a wheel have won, one prize after another.
class LuckyRunTenLayer : public Window {
public:
    LuckyRunTenLayer(const LuckyWheel& wheel, const Value& gained);

private:
    void turnLight();
    void showTotalLuck();
    void reveal(std::size_t box);
    void show(std::size_t box);
    void arrive(std::size_t box, Node& icon, const Reward& item);
    Vec2 placeOf(std::size_t box) const;
    void againItemHandler();

    const LuckyWheel& wheel_;
    const std::vector<Value> boxes_;
    // Holds their icons.
    Node* prizes_ = nullptr;
    int lit_ = 1;
};
