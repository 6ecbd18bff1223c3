#pragma once

#include <array>
#include <optional>
#include <vector>

#include "app/scenes/StageScene/HeroSprite.h"

// The five places of a line-up. Who strikes from nearest stands first; combinations of heroes announce
// themselves when they come together.
class LineUp : public Node {
public:
    static constexpr std::size_t places = 5;

    // The places belong to one parent, which gets the icons too.
    LineUp(std::array<Node*, places> slots, const HeroSelectLimits& limits, std::function<void(std::string)> tapped);

    // A hero joins only once, hired or not. Flies in from a point of the screen.
    void add(const Value& hero, bool isHire, std::optional<Vec2> from = {});
    void remove(std::string_view heroId, std::optional<Vec2> to = {});

    bool isFull() const { return fighters_.size() >= places; }
    bool isEmpty() const { return fighters_.empty(); }
    std::size_t size() const { return fighters_.size(); }
    bool has(std::string_view heroId) const;
    // All of them, and without the mercenary.
    HeroIds ids() const;
    HeroIds ownIds() const;
    // Absent without one.
    Value mercenary() const;

    double fightPower() const;
    bool hasCombination() const;
    // Shows that no place is free.
    void flash() const;

private:
    struct Fighter {
        Value hero;
        bool isHire;
        HeroSprite* icon;
        double reach;
        // Combinations that were announced.
        std::vector<std::string> announced;
    };
    void arrange(bool animated);
    void noteCombinations(Fighter& fighter, bool announces, Vec2 place) const;
    void announce(const Value& bonuses, std::size_t number, Vec2 place) const;

    const std::array<Node*, places> slots_;
    const HeroSelectLimits& limits_;
    const std::function<void(std::string)> tapped_;
    std::vector<Fighter> fighters_;
};
