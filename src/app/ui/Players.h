#pragma once
// Other players as lists, cards and fights show them. The nodes are those of the common layouts "Player",
// "PlayerCard" and "FightSides".

#include <string_view>

#include "app/ui/Panel.h"
#include "core/Value.h"

struct PlayerNodes {
    std::string_view headIcon = "headIcon", level = "level", name = "name";
};
void showPlayer(Panel& panel, const Value& player, const PlayerNodes& nodes = {});
// By the player's VIP level or score; nothing below level 1.
void showVip(Panel& panel, const Value& player);
// In picture digits, around the middle of the place.
void showRank(Panel& panel, std::string_view place, const Value& rank, std::string_view digits = "big_pvp");
void showGuildName(Panel& panel, std::string_view name);

// Up to five heroes at "heroIcon1_1" and on, when `places` is "heroIcon1_%d". A place without one shows what the
// layout has there.
void showTeam(Panel& panel, std::string_view places, const Value& team);
// Of all its heroes, each for himself.
double teamPower(const Value& team);
