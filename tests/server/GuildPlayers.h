#pragma once
// Three players for tests of what guilds do together: Ada, 10001, Bob, 10002, and Eve, 10003.

#include <optional>

#include "tests/server/ServerTest.h"

class GuildPlayers : public ServerTest {
protected:
    GuildPlayers() {
        for (const char* name : {"ada", "bob", "eve"}) Caller(server.address()).registerAs(name);
    }
    // Behind the server's back; then they log in again.
    template <class Work>
    void change(Work&& work) {
        whileStopped(work);
        for (std::optional<Caller>* caller : {&ada, &bob, &eve}) caller->emplace(server.address());
        ada->logInAs("ada");
        bob->logInAs("bob");
        eve->logInAs("eve");
        // The residents have moved in by now.
        eve->info(request::PLAYER_FLUSHDATA);
    }

    std::optional<Caller> ada, bob, eve;
};
