#pragma once
// What players see of each other. Nobody looks into another's record; there is a card of everybody, which the server
// keeps up to date:
//
//     Value card = call.game.documents.look("card", id);     {id, name, level, headIcon, headFrame, vipScore, guild}
//     Value team = defendersOf(call.game, id, "arena");      {"0"..: hero}, as fights and clients take them
//
// The id of the `guild` is written by the guild.

#include "server/Call.h"

// Whom others meet, in the "arena", in the three waves of the peak arena ("peak.0" ...): the heroes that the player has
// chosen for it, or else his five strongest.
Value defendersOf(Game& game, std::string_view id, const std::string& place);
void chooseDefenders(Call& call, const std::string& place, const std::vector<Value>& heroes);

// After something has changed that others see, and the reply does not tell by itself.
void renewCard(Call& call);

// For lists: the card without heroes, with the guild's name as `leagueName`. Who has not chosen a name yet has one
// here.
Value personOf(Game& game, std::string_view id);

// A ranking as clients show it, {`ranking`, `pvpPlayerInfo`}: the first fifty and the asker's own place. `field` names
// the score; none is told when it is empty. Lists of something else than players say how to describe one of
// them, and which is the asker's.
using Describe = Value (*)(Game& game, std::string_view id);
void tellRanking(Call& call, std::string_view list, std::string_view field, Describe describe, const std::string& own);
inline void tellRanking(Call& call, std::string_view list, std::string_view field = {}) {
    tellRanking(call, list, field, personOf, call.player.id());
}
