#pragma once
// The middle of a hero's board: figure, name, stars, level, power and the six pieces of its rank. Shows and
// animates them; what the player can do with them is the board's affair.

#include <array>
#include <functional>

#include "app/scenes/HeroScene/HeroBoard.h"
#include "scene/Armature.h"

class HeroFigure {
public:
    static constexpr int slots = 6;

    // `touchEquip` gets the slot; without it the pieces are only shown.
    HeroFigure(Panel& board, ShownHero hero, std::function<void(int slot)> touchEquip);

    void show(bool isAni);
    void showName();
    void showStars();
    void showHeroFP();
    void showEquips(bool isAni);
    void showEquip(int slot, bool isAni);
    Node* equip(int slot) const { return equips_[static_cast<std::size_t>(slot)].get(); }

    // --- celebrations
    void cheer();
    // Lights around the figure, on one of the sides of it.
    void shine(const char* effect, bool isInFront = true);
    void shineOnEquip(int slot);
    void showNewStar();
    // The worn piece goes into the hero, and leaves its place to that of the new rank.
    void takeEquip(int slot);
    void showGains(const Value& attributes);

private:
    std::string heroId() const { return hero_()["heroId"].text(); }

    Panel& board_;
    const ShownHero hero_;
    const std::function<void(int slot)> touchEquip_;
    Weak<Armature> figure_;
    std::array<Weak<Node>, slots> equips_;
};
