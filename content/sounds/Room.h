#pragma once
// The hall around the players: what it gives back of what it hears.

#include <array>
#include <vector>

#include "content/sounds/Instruments.h"

class Room {
public:
    Room();

    struct Echo {
        double left, right;
    };
    Echo answer(double sound);

private:
    static constexpr int lines = 8;
    std::array<std::vector<double>, lines> echoes_;
    std::array<std::size_t, lines> at_{};
    std::array<double, lines> soft_{}, fall_{};
    std::vector<double> way_;
    std::size_t step_ = 0;
    double deep_ = 0, deeper_ = 0;
};
