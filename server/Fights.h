#pragma once
// Fights between players are decided here, from the same records that the clients then show. How a fight against
// the computer went is the client's word; what it brings is drawn when it begins, because the client shows it falling.

#include <string>
#include <vector>

#include "server/Call.h"

// The heroes that a parameter names: owned, each once, at most five.
std::vector<Value> ownTeam(const Call& call, std::size_t place);
std::vector<Value> ownHeroes(const Call& call, const Value& ids);
// A line-up as others see it, {"0"..: hero}, and as it fights: in this order, with levels in place of experience.
Value lineUpOf(const Tables& tables, const std::vector<Value>& heroes);
// {"0"..: hero id}
Value idsOf(const Value& lineUp);

// --- between players

// Who he is, and his line-up as `heros` or `defensive`.
Value fighter(Game& game, const std::string& id, const char* place, const Value& lineUp);
// Each side is a line-up, or a player's record that has one as `heros` or `defensive`. Gives {left, right, seed,
// result, digest}, the result being 1 when the left side won and -1 otherwise.
Value decide(Game& game, const Value& left, const Value& right, int stageType);
// For replays, under the key that it returns.
std::string keepFight(Game& game, std::int64_t now, const std::vector<Value>& fights);
// Refuses an unknown key, and a fight that would go another way by the rules of today.
std::vector<Value> keptFight(Game& game, std::string_view key);
// Those that are older than any log.
void forgetFights(Game& game, std::int64_t now);

// --- against the computer. Of each mode one fight can be under way: "campaign", "practise" ...

// Takes the first part of the stamina, hires whom the request names, and draws the loot.
void beginStage(Call& call, const char* mode, const std::string& stageId, const Value& row);
// Pays for a victory, or returns false. The parameters are [heroes, stage, stars, mercenary].
bool endStage(Call& call, const char* mode, const Value& row);

// The same for requests that name things elsewhere, and for loot that is not left to chance. What lies around stays
// there when the bag is full, unless the fight's record says `isPromised`: then it is a reward, and waits in a mail.
void beginFight(Call& call, const char* mode, const std::string& stageId, const Value& row, const Value& loot,
                std::size_t mercenaryPlace);
bool endFight(Call& call, const char* mode, const std::string& stageId, const Value& row,
              const std::vector<Value>& team, bool isWon);

// What a victory costs in all.
std::int64_t staminaOf(const Value& row);
// {item id: count}
Value drawLoot(const Call& call, const std::string& stageId, const Value& row);
// {"0"..: {itemId, itemAmount}}
Value listed(const Value& amounts);
