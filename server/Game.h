#pragma once
// Answers requests. All of the game's state changes under one lock, one request after the other.

#include <cstdint>
#include <functional>
#include <mutex>
#include <random>
#include <string>
#include <string_view>

#include "server/Documents.h"
#include "server/Rankings.h"
#include "server/Tables.h"
#include "server/WallClock.h"

class Call;
class Player;

struct Request {
    std::string action, parameters, sign;
    // Empty before the log-in.
    std::string sid;
    // The same when a client repeats a request because no answer came; may be empty.
    std::string number;
    // Where the client reached this server, "http://host:port/".
    std::string address;
};

struct GameOptions {
    // Players are kept in this folder.
    std::string data;
    std::string language = "en";
    // Seconds since 1970.
    std::function<std::int64_t()> clock;
};

class Game {
public:
    // Throws std::runtime_error when the game data is missing or nothing can be stored.
    explicit Game(const GameOptions& options);

    // The body of the HTTP reply. Safe to call from any thread.
    std::string answer(const Request& request);

    // --- for handlers
    const Tables tables;
    Documents documents;
    Rankings rankings{documents.database()};
    std::mt19937_64 random{std::random_device{}()};
    // From a code in small letters to what it gives.
    const Value giftCodes;
    // What each shop sells: {item, amount, currency, price, from, to}, the last two being team levels.
    const Value goods;
    // The people of the server's own, see Residents.h: {names, guilds, lines}.
    const Value residents;
    // In the language of the game data.
    std::string text(std::string_view key) const;
    // Nobody for an id without a player.
    Player player(std::string_view id);
    // A session id is made of the player's id and a secret, of which the record keeps only a digest. A log-in that is
    // repeated under its number begins the same session again: the client may hold the answer to either.
    std::string beginSession(const Player& player, const std::string& number);

private:
    std::string reply(const Request& request);
    void settleDue(std::int64_t now);
    void handle(const Request& request, Call& call);
    // The id of the player whose session it is.
    std::string signedInPlayer(const std::string& sid);

    const std::string sessionKey_;
    std::function<std::int64_t()> clock_;
    Value texts_;
    std::string configuration_;
    std::mutex mutex_;
    TownTime time_;
    // Between these two nothing is due.
    std::int64_t settledAt_ = 0, nextDue_ = 0;
};
