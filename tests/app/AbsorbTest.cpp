// Replies that no honest server sends.

#include <filesystem>

#include "app/util/NotifyName.h"
#include "tests/app/ModelsState.h"
#include "tests/app/ModelsTest.h"
#include "tests/fuzz/AbsorbReply.h"

namespace {

class AbsorbTest : public ModelsTest {};

TEST_F(AbsorbTest, WhatIsNoDataChangesNothing) {
    // Gives the replies below something to spoil: the player, a hero and items that they name
    // again with wrong types or values.
    tell(R"({"player": {"id": 5, "name": "Mira", "headIcon": "hero_1001", "gold": 100, "diamond": 10, "strength": 60,
                        "expAll": 50, "vipScore": 10, "lastStrengthTime": 1000, "addGoldWithDiamond": {"times": 2}},
             "heros": {"hero_1001": {"rankLevel": 1, "starLevel": 1, "expAll": 20, "skills": {"0": 1}, "equip": {}}},
             "items": {"stuff_012": 4, "equip_1001": 1}})");
    // Taken once and never renewed, so a change that slips through fails at the reply that made it
    // and at later ones until it is undone.
    const std::string before = modelsState();
    for (
        const char* reply : {
            "",
            "7",
            "[]",
            R"("text")",
            "{}",
            R"({"info": 5})",
            R"({"info": []})",
            R"({"info": "gone"})",
            R"({"info": null})",
            R"({"info": {"player": 5, "playerInfo": [], "pay": 3, "gain": "all", "items": 7, "heros": [1], "heroInfo": 0}})",
            R"({"info": {"player": {"id": {}, "name": null, "gold": "many", "diamond": null, "strength": [], "expAll": true,
                                     "vipScore": "nan", "lastStrengthTime": "soon", "addGoldWithDiamond": null}}})",
            R"({"info": {"items": {"stuff_012": "some", "equip_1001": -1, "gold": 5, "": 3, "stuff_999": 1}}})",
            R"({"info": {"pay": {"items": {"stuff_012": 5, "equip_1001": null}}, "gain": {"items": [3]}}})",
            R"({"info": {"heros": {"hero_1001": "taken"}, "gain": {"heros": {"hero_1001": 3}}}})",
        }) {
        // Posts the parsed reply directly as a data update, whatever its shape, even when it is no
        // object at all.
        notifications.post(NOTI_DATA_UPDATE, parseJson(reply));
        EXPECT_EQ(modelsState(), before) << reply;
    }
}

// Among them what the fuzzer found.
TEST_F(AbsorbTest, OddRepliesAreBorne) {
    // The path is relative, so the tests have to run from the folder that holds tests/; elsewhere
    // the iterator throws.
    for (const auto& file : std::filesystem::directory_iterator("tests/fuzz/replies")) {
        absorbReply(files.read(file.path().string()).value_or(""));
        clearShown();
        // The loop sets no player data back, and directory_iterator promises no order, so the
        // level has to hold after any sequence of these files.
        EXPECT_GE(playerData->getLevel(), 1) << file.path();
    }
}

}  // namespace
