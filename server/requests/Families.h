#pragma once
// All requests that the server answers, by family; each family is one file in this folder.

#include <string_view>
#include <vector>

#include "app/network/HttpActions.h"
#include "server/Call.h"

enum class Asker { Player, Anybody };

struct RequestHandler {
    HttpAction action;
    void (*answer)(Call& call);
    Asker asker = Asker::Player;
};

// In place of an hour: when the game's day begins.
constexpr int newDay = -1;

// Something that happens every day, whoever plays. The server catches up on it before it answers anybody.
struct Due {
    // As the clocks in town show it.
    int hour;
    // `at` is when it was due, which may be days ago.
    void (*settle)(Game& game, std::int64_t at);
};

struct Family {
    std::vector<RequestHandler> requests;
    // What the client has to know of this family after the log-in and at the turn of the day.
    void (*tellState)(Call& call) = nullptr;
    // What follows from a request of whatever family that a player was granted.
    void (*follow)(Call& call) = nullptr;
    std::vector<Due> due;
};

Family logIn();
Family profile();
Family mail();
Family heroes();
Family items();
Family enchanting();
Family campaign();
Family trials();
Family prophecyPool();
Family signIns();
Family crusade();
Family tavern();
Family town();
Family chat();
Family merchants();
Family shops();
Family bundles();
Family missions();
Family orders();
Family sharing();
Family arena();
Family peakArena();
Family rankings();
Family guild();
Family guildMembers();
Family guildLife();
Family mercenaries();
Family raid();
Family raidLoot();
Family cards();
Family residents();
Family events();
Family milestones();
Family dailyRecharges();
Family bargains();
Family eventRankings();
Family wheelsOfFortune();
Family eventDraws();
Family shopSale();
Family invitations();

// Nothing for an unknown name.
const RequestHandler* findHandler(std::string_view wireName);
void tellState(Call& call);
void followUp(Call& call);
// The next moment at which something is due, and what happens then.
std::int64_t nextDue(const Tables& tables, std::int64_t after);
void settle(Game& game, std::int64_t due);
