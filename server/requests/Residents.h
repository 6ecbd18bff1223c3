#pragma once
// The residents of the town: people of the server's own, so that players are never alone in lists, arenas and guilds.
// Resident number n has the id n, a card and places in the rankings like everybody else, but no player's record. Nobody
// needs to ask who is one, except to let them do something by themselves.
//
// `game.residents["guilds"]` holds the guilds that they have founded: {id: {id, name, notice, icon, typeForJoin,
// levelForJoin, members [ids]}}. Of the members the last is the strongest.

#include "server/Game.h"

inline std::int64_t countResidents(const Game& game) {
    return static_cast<std::int64_t>(game.residents["names"].size());
}
inline bool isResident(const Game& game, const Value& id) {
    return id.integer() >= 1 && id.integer() <= countResidents(game);
}

// Whom he sends into a fight, {"0"..: hero}: his first, second or third team, counted from 0.
Value teamOfResident(const Tables& tables, std::int64_t number, int level, std::size_t team);
