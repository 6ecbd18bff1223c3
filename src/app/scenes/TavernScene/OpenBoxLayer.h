#pragma once
// A chest opens, and what was drawn comes out, one thing after the other. Heroes introduce themselves first.

#include <vector>

#include "app/scenes/TavernScene/ChestDraw.h"
#include "app/ui/GetItemLayer.h"

class OpenBoxLayer : public Window {
public:
    // The list {"0"..: {`itemId`, `amount`, `isHave`}} of the reply.
    OpenBoxLayer(const ChestDraw& draw, const Value& boxes);

private:
    void playOpening();
    void reveal(std::size_t index);
    void dropIcon(std::size_t index);
    void land(std::size_t index, Node& icon);
    Vec2 placeOf(std::size_t index) const;

    void againItemHandler();
    void checkGuide();
    void guideToConfirm(const char* text, int nextStep);

    const ChestDraw draw_;
    const std::vector<Value> drawn_;
    // The same as the player gets it: a hero who was there already comes as soul stones.
    const AwardList shown_;
};
