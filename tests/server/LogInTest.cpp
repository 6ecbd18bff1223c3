/*
 * Follows a client from the server list through registering and logging in to the configuration
 * and the update files. Requests go through Caller, whose sid carries the session from a log-in
 * into what is asked later; the tests swap, empty or share it to see whom the server still
 * answers. The last two tests fetch files with a plain HTTP client. They stop the server and start
 * it again themselves, because a content folder that appears only after the start is not served.
 */
#include "tests/server/ServerTest.h"

namespace {

class LogInTest : public ServerTest {
protected:
    Caller player{server.address()};
};

TEST_F(LogInTest, leadsFromTheServerListIntoTheGameAndBack) {
    const Value before = player.info(request::GET_SERVER_LIST, Value::list({"1.0.0", "ada"}));
    EXPECT_TRUE(before.has("serverCode") && before["serverCode"].empty());
    EXPECT_EQ(before["serverList"]["1"]["url"].text(), server.address());
    EXPECT_FALSE(before["notice"].empty());

    // Ada has not registered yet, which has a code of its own; wrong credentials for a known
    // player give 401, as refusesStrangers shows.
    EXPECT_EQ(player.logInAs("ada")["code"].integer(), 1207);
    const Value registered = player.registerAs("ada");
    EXPECT_TRUE(registered["heros"].has("hero_1001"));
    EXPECT_EQ(registered["player"]["step"].integer(), 10301);
    // The amounts are told as they stand, so no changes may come on top.
    EXPECT_FALSE(registered.has("gain"));

    Caller later{server.address()};
    // The question that brought an empty serverCode before now names server 1, because ada has a
    // player there.
    EXPECT_EQ(later.info(request::GET_SERVER_LIST, Value::list({"1.0.0", "ada"}))["serverCode"]["0"].text(), "1");
    const Value back = later.logInAs("ada");
    EXPECT_EQ(back["info"]["player"]["id"], registered["player"]["id"]);
    EXPECT_EQ(back["info"]["serverTime"].integer(), now);
    // Only one device at a time.
    EXPECT_EQ(player.code(request::PLAYER_SYNC_DATA), 402);
    EXPECT_EQ(later.code(request::PLAYER_SYNC_DATA), 200);
}

TEST_F(LogInTest, registeringAgainIsTheSamePlayer) {
    const Value first = player.registerAs("ada"), second = player.registerAs("ada");
    // Equal items also show that the second registration hands out no second set of starting
    // goods.
    EXPECT_EQ(first["player"], second["player"]);
    EXPECT_EQ(first["items"], second["items"]);
}

// A slow server may carry out the first of two last, when the client holds the answer to the second.
TEST_F(LogInTest, aRepeatedLogInIsTheSameSession) {
    player.registerAs("ada");
    // The number tells a repetition from a new log-in. Both log-ins numbered 7 share one session,
    // so heard stays valid although the second answer went to another caller. Number 8 is a new
    // log-in and ends that session.
    const auto logIn = [this](const char* number) {
        Caller caller{server.address()};
        caller.ask(request::USER_LOGIN, Value::list({Caller::credentials("ada"), ""}), number);
        return caller;
    };
    Caller heard = logIn("7");
    logIn("7");
    EXPECT_EQ(heard.code(request::PLAYER_SYNC_DATA), 200);
    Caller elsewhere = logIn("8");
    // 402 means that another log-in has taken over; a caller without a session gets 401.
    EXPECT_EQ(heard.code(request::PLAYER_SYNC_DATA), 402);
    EXPECT_EQ(elsewhere.code(request::PLAYER_SYNC_DATA), 200);
}

TEST_F(LogInTest, handsOutTheWholeConfiguration) {
    const Value tables = player.info(request::GET_SETTING);
    EXPECT_GE(tables.size(), 213u);
    EXPECT_TRUE(tables["settingVersion"].isText());
    EXPECT_EQ(player.info(request::GET_SETTING_VER)["settingVersion"], tables["settingVersion"]);
}

TEST_F(LogInTest, refusesStrangers) {
    const auto logIn = [&](const Value& credentials) {
        return player.code(request::USER_LOGIN, Value::list({credentials, ""}));
    };
    player.registerAs("ada");
    const std::string session = player.sid;
    // With the sid emptied, ada's running session cannot vouch for the log-ins that follow.
    player.sid.clear();
    EXPECT_EQ(logIn(Value::list({"ada", "guessed", 1})), 401);
    EXPECT_EQ(logIn(Value::list({"ada"})), 401);
    EXPECT_EQ(logIn("ada"), 401);
    EXPECT_EQ(player.code(request::PLAYER_SYNC_DATA), 401);
    // Each begins with the id of the first player, which must not be enough without the rest of
    // the session.
    for (const char* sid : {"10001.", "10001.00000000000000000000000000000000", "10001"}) {
        player.sid = sid;
        EXPECT_NE(player.code(request::PLAYER_SYNC_DATA), 200) << sid;
    }
    // The refused attempts have not ended the real session.
    player.sid = session;
    EXPECT_EQ(player.code(request::PLAYER_SYNC_DATA), 200);
}

TEST_F(LogInTest, refusesWhatIsNotSignedAsSent) {
    player.registerAs("ada");
    // A signature is the md5 of the action's wire name, the parameters exactly as sent, the sid
    // and the key, joined in this order. The sends below have no signature, then one without the
    // sid, then one made for other parameters; only the last one fits and is served.
    const std::string action(request::CDKEY_USE_CDKEY.wireName), parameters = R"(["LAMPLIGHT"])";
    const std::string key = buildSetting("signingKey");
    EXPECT_EQ(player.send(action, parameters, "")["code"].integer(), 401);
    EXPECT_EQ(player.send(action, parameters, md5(action + parameters + key))["code"].integer(), 401);
    EXPECT_EQ(player.send(action, parameters, md5(action + R"(["OTHER"])" + player.sid + key))["code"].integer(), 401);
    EXPECT_EQ(player.send(action, parameters, md5(action + parameters + player.sid + key))["code"].integer(), 200);
}

TEST_F(LogInTest, offersTheFilesOfItsFolderAsAnUpdate) {
    server.stop();
    ASSERT_TRUE(writeFile(folder.path + "content/pubImages/new lamp.png", "picture"));
    ASSERT_TRUE(writeFile(folder.path + "content/notes.txt", "not for the game"));
    ASSERT_TRUE(writeFile(folder.path + "secret.txt", "not offered"));
    start();
    // Hides the fixture's caller, which was made before the restart.
    Caller player{server.address()};
    const Value version = player.info(request::GET_VERSION_INFO, Value::list({"1.0.0"}))["versionInfo"];
    httplib::Client http(server.address().substr(0, server.address().size() - 1));
    // cdnUrl starts with the server's address. Cutting one character less than the address is long
    // keeps its final slash, with which the path for http.Get has to begin.
    const std::string root =
        version["cdnUrl"].text().substr(server.address().size() - 1) + "/" + version["smallVersion"].text() + "/";
    const auto offered = [&] {
        const auto list = http.Get((root + "version.json.gz").c_str());
        return list ? toJson(parseJson(gunzip(list->body).value_or(""))) : "";
    };
    // A file is listed under its path inside the content folder, with the md5 of its bytes and
    // their number: "picture" has 7, hence _7. notes.txt is missing from the list.
    EXPECT_EQ(offered(), R"({"pubImages/new lamp.png":")" + md5("picture") + R"(_7"})");
    EXPECT_EQ(http.Get((root + "pubImages/new%20lamp.png").c_str())->body, "picture");
    for (const char* outside : {"../secret.txt", "%2e%2e/secret.txt", "../players/players.db"})
        EXPECT_NE(http.Get((root + outside).c_str())->status, 200) << outside;

    // Somebody works on the folder, and unpacks a picture with the size and time of the old one.
    const std::string lamp = folder.path + "content/pubImages/new lamp.png";
    const auto written = std::filesystem::last_write_time(lamp);
    ASSERT_TRUE(writeFile(lamp, "PICTURE"));
    // Size and time now match the old picture, so a list that trusted them would still show the
    // old md5.
    std::filesystem::last_write_time(lamp, written);
    // A name in # signs, one with a line break and one that is not valid UTF-8 are left out, and
    // do not spoil the list for the others.
    for (const char* name : {"#not saved yet#", "two\nlines", "from an old archive \xe9"})
        ASSERT_TRUE(writeFile(folder.path + "content/texts/" + name, "draft"));
    EXPECT_EQ(offered(), R"({"pubImages/new lamp.png":")" + md5("PICTURE") + R"(_7"})");
}

TEST_F(LogInTest, listsNothingOfAFolderThatItDoesNotServe) {
    server.stop();
    ServerOptions options;
    options.data = folder.path + "players";
    // Nothing is there when the server starts. The file written afterwards must not appear, yet
    // the list itself still has to be answered, as an empty one.
    options.content = folder.path + "later";
    ASSERT_TRUE(server.start(options));
    ASSERT_TRUE(writeFile(options.content + "/texts/a.txt", "new"));
    httplib::Client http(server.address().substr(0, server.address().size() - 1));
    const auto list = http.Get("/content/1/version.json.gz");
    ASSERT_TRUE(list);
    EXPECT_EQ(gunzip(list->body), "{}");
}

}  // namespace
