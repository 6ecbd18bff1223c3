/*
 * Loads the game tables into configureStorage and plays the server's part by posting
 * NOTI_DATA_UPDATE directly. Tests swap in tables with changeTables, send a reply body with tell,
 * and read the models afterwards; posts does the same but also returns the names of the
 * notifications that followed.
 */
#pragma once
// The data models with the real game data, and replies without a server.

#include <string>
#include <string_view>
#include <vector>

#include "app/data/ConfigureStorage.h"
#include "app/util/Common.h"
#include "app/util/NotifyName.h"
#include "core/Json.h"
#include "tests/app/RunningGame.h"

class ModelsTest : public RunningGame {
protected:
    ModelsTest() { configureStorage->fromDic(gameData()); }

    // The static keeps the parsed file for the whole test program, so it is read once and not for
    // each test. The path is relative, so the tests must run in the directory that holds server/.
    static const Value& gameData() {
        static const Value data = readJsonFile("server/settings.en.json");
        return data;
    }
    // The game data with some tables of the test's own.
    static void changeTables(std::string_view tables) {
        Value dictionary = Value::table();
        // The test's tables come second and replace those of the same name; a null replaces a
        // table too. Each call starts from the real data again, so tables from an earlier call do
        // not linger.
        for (const Value& source : {gameData(), parseJson(tables)})
            for (const auto& [name, table] : source.entries()) dictionary.set(name, table);
        configureStorage->fromDic(dictionary);
    }

    // The models hear a reply that carries this.
    static void tell(std::string_view info) {
        // The text becomes the reply's info, so it must be valid JSON itself. A typing mistake in
        // a test fails here with the text shown, instead of as a model that did not change.
        const Value reply = parseJson(R"({"code":200,"info":)" + std::string(info) + "}");
        ASSERT_TRUE(reply.isTable()) << info;
        notifications.post(NOTI_DATA_UPDATE, reply);
    }
    // What they post about it, in order.
    static std::string posts(std::string_view info) {
        std::string heard;
        // Declared after the string that the observers write to, so they are destroyed before it.
        std::vector<Subscription> observers;
        const auto hear = [&]<class Payload>(const Notification<Payload>& notification) {
            const auto note = [&heard, name = notification.name] {
                // Cuts the first five characters off the name, so the tests compare with GOLD or
                // LEVEL_UP.
                heard += (heard.empty() ? "" : " ") + std::string(name.substr(5));
            };
            // A notification without payload calls its observer without arguments, so the two
            // kinds need different lambdas.
            if constexpr (std::is_void_v<Payload>)
                observers.push_back(notifications.observe(notification, note));
            else
                observers.push_back(notifications.observe(notification, [note](const Payload&) { note(); }));
        };
        // Only these are heard. A notification missing here does not show up in the result, even
        // if a model posts it.
        hear(NOTI_GOLD), hear(NOTI_DIAMOND), hear(NOTI_STRENGTH), hear(NOTI_SKILLPOINT), hear(NOTI_EXP);
        hear(NOTI_LEVEL_UP), hear(NOTI_VIPSCORE), hear(NOTI_VIP_LEVEL_UP), hear(NOTI_HEADREFRESH);
        hear(NOTI_ITEM), hear(NOTI_ITEM_SOUL), hear(NOTI_HERO), hear(NOTI_GUIDE);
        tell(info);
        return heard;
    }
};
