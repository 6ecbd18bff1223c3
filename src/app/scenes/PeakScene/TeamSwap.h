#pragma once
// Lets two of the three line-ups change places. They move aside for an arrow each: the first tap chooses one of them,
// the second the one that it changes with.
//
// The layout has "team1", its name "point1", "arrow1" and the arrow's glow "light1", and so on; and "changeItem" with
// "changeIcon", "changeLabel" and "cancelLabel".

#include <array>
#include <functional>
#include <optional>

#include "app/ui/Panel.h"
#include "core/Value.h"

class TeamSwap {
public:
    // `swap` gets the new order, [0, 1, 2] with two of them exchanged. Whoever has it granted ends the mode.
    TeamSwap(Panel& screen, std::function<void(const Value& order)> swap);

    // Begins, or gives up.
    void toggle();
    void end();

private:
    void begin();
    void choose(std::size_t team);
    void slide(bool aside);
    void offer(std::size_t team);
    void offerPartner(std::size_t team);
    void hideArrow(std::size_t team);
    Node& at(const char* name, std::size_t team) const;

    Panel& screen_;
    const std::function<void(const Value& order)> swap_;
    std::array<Vec2, 3> teams_, arrows_;
    std::optional<std::size_t> first_;
    bool isOn_ = false, isMoving_ = false, isAsking_ = false;
};
