#pragma once
// The raid of a guild, the record `raid` / guild id:
//
//     chapters   {chapter id: chapter}, those that officers have opened, see RaidChapter.h
//     stock      {item id: count}, the loot that nobody has been given yet
//     queue      [{player, item}], in the order in which they are served
//     log        [{item, to, time, by}], what was handed out, the newest first; by whom, unless it was the queue's turn

#include "server/Call.h"

// Of the asker's guild. Refuses players without one, whose clients then close the raid.
Value raidOf(Call& call);

// What other members have done meanwhile. Tells nothing while no chapter is open.
void tellRaidNews(Call& call);

// Told under `leagueStage`.
void tellRaid(Call& call, std::string_view key, const Value& told);

void tellWarehouse(Call& call);
// He waits for nothing any more.
void leaveQueue(Value raid, const Value& player);
// What a fight has brought, {item id: count}.
void addToStock(Value raid, const Value& pieces);
