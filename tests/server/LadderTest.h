/*
 * Prepares a ladder fight between two registered players by editing the server's documents and
 * rankings while it is stopped. Each edit passes through change, which afterwards logs both
 * callers in anew. A derived fixture names its ladder and the experience both start with; its
 * tests then strengthen Ada if they need a sure winner and put the two on chosen places.
 */
#pragma once
// Two players who fight for places: Ada, 10001, and Bob, 10002.

#include <optional>

#include "server/Rankings.h"
#include "tests/server/ServerTest.h"

class LadderTest : public ServerTest {
protected:
    LadderTest(const char* list, double experience) : list_(list) {
        // The order decides the ids: whoever registers first is 10001.
        for (const char* name : {"ada", "bob"}) Caller(server.address()).registerAs(name);
        change([=](Documents& documents, Rankings&) {
            for (const char* id : {"10001", "10002"}) documents.open("player", id)["profile"].set("expAll", experience);
        });
    }
    // Behind the server's back.
    template <class Work>
    void change(Work&& work) {
        whileStopped([&](Documents& documents) {
            Rankings rankings(documents.database());
            work(documents, rankings);
        });
        // Built only after the edit, with the address the server has by then; the earlier callers
        // and their sessions are gone.
        ada.emplace(server.address());
        bob.emplace(server.address());
        ada->logInAs("ada");
        bob->logInAs("bob");
    }
    // Ada's heroes have trained as long as anybody can.
    void makeAdaStrong() {
        change([](Documents& documents, Rankings&) {
            for (const auto& [id, held] : documents.open("player", "10001")["heros"].entries()) {
                // A Value refers to its table, so setting through this second handle changes the
                // stored hero.
                Value hero = held;
                hero.set("expAll", 3e6);
                hero.set("starLevel", 5);
                hero.set("rankLevel", 10);
            }
        });
    }
    // Each is offered to the other.
    void putSideBySide(int bobs, int adas) {
        change([=, list = list_](Documents& documents, Rankings& rankings) {
            const auto put = [&](const char* id, int place) {
                // Swapping keeps the list complete: whoever held the place gets the one that id
                // leaves.
                rankings.swap(list, id, rankings.from(list, place, 1)[0].id);
            };
            // bobs and adas must differ. Bob then keeps his place, since the second swap only
            // touches Ada and whoever stands on adas.
            put("10002", bobs);
            put("10001", adas);
            const auto offer = [&](const char* id, const char* rival, int own, int place) {
                Value record = documents.open("player", id)["ladders"][list];
                record.set("place", own);
                record.set("rivals", Value::list({Value::table({{"id", rival}, {"place", place}})}));
            };
            offer("10001", "10002", adas, bobs);
            offer("10002", "10001", bobs, adas);
        });
    }

    std::optional<Caller> ada, bob;

private:
    const char* const list_;
};
