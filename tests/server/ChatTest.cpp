// Players write to each other.

#include <optional>

#include "app/network/ReplyCodes.h"
#include "tests/server/ServerTest.h"

namespace {

using namespace request;

// Ada and Bob with a chat between them. say() and the readers worldOf() and lettersOf() reduce
// most tests to comparing short texts, and wait() moves the server's clock without any real delay.
class ChatTest : public ServerTest {
protected:
    ChatTest() {
        // Ids are given in order of registration: Ada becomes 10001 and Bob 10002, which the tests
        // rely on.
        for (const char* name : {"ada", "bob"}) Caller(server.address()).registerAs(name);
        change([](Documents& documents) {
            for (const char* id : {"10001", "10002"}) documents.open("player", id)["profile"].set("expAll", 3000);
            // Enough for one paid message at 5 diamonds, but not for a second.
            documents.open("player", "10001")["profile"].set("diamond", 9);
            // Fights that the shared messages below refer to by key.
            for (const char* key : {"k", "k1"}) documents.open("fight", key).set("fights", Value::list({1}));
        });
    }
    template <class Work>
    void change(Work&& work) {
        // The restart ends both connections, so both callers are made anew and log in again.
        whileStopped(work);
        ada.emplace(server.address());
        bob.emplace(server.address());
        ada->logInAs("ada");
        bob->logInAs("bob");
    }
    void wait(int seconds) { now += seconds; }
    std::int64_t say(const std::string& text) { return ada->code(PLAYER_SAVE_TALK_WORLD_MSG, Value::list({text})); }

    // What players of the server's own say lies between.
    static std::string written(const Value& list) {
        std::string texts;
        // Residents have ids up to 10000 and are left out. Letters carry their ids under sender
        // and receiver, so the fallback 10001 lets them through.
        for (const Value& message : list.rows())
            if (message["id"].integer(10001) > 10000) texts += "[" + message["content"].text() + "]";
        return texts;
    }
    std::string worldOf(Caller& player) { return written(player.info(PLAYER_SYNC_DATA)["talkWorldMsg"]); }
    std::string lettersOf(Caller& player) {
        return written(player.info(PRIVATECHAT_GET_PRIVATECHARMSG)["privateChat"]);
    }

    std::optional<Caller> ada, bob;
};

// Follows one day of talking: the pace of 15 seconds, ten free messages, then paid ones, and a
// fresh start the next day. At the end the level is too low for either channel.
TEST_F(ChatTest, theTownHearsWhoKeepsThePace) {
    EXPECT_EQ(say("Good evening!"), 200);
    EXPECT_EQ(say("Anybody there?"), tooManyRequests);
    wait(15);
    EXPECT_EQ(say("Anybody there?"), 200);
    // The refused attempt has left no trace, and the newest message comes first.
    EXPECT_EQ(worldOf(*bob), "[Anybody there?][Good evening!]");

    // Eight more, which with the two above makes ten and uses up the free ones.
    for (int i = 2; i < 10; ++i) wait(15), say("free");
    const Value before = ada->info(PLAYER_SYNC_DATA)["player"];
    EXPECT_EQ(before["talkWorld"]["times"].integer(), 0);
    wait(15);
    EXPECT_EQ(ada->info(PLAYER_SAVE_TALK_WORLD_MSG, Value::list({"paid"}))["pay"]["diamond"].integer(), 5);
    wait(15);
    // 9 - 5 leaves 4 diamonds, one too few.
    EXPECT_EQ(say("too dear"), notEnoughDiamonds);
    // Goes through with 4 diamonds and no free message left, so shared fights are not charged. The
    // refusal just before does not count against the pace.
    EXPECT_EQ(say(R"({"msg":"","shareInfo":{"key":"k","type":7}})"), 200) << "a fight is shared without a question";
    wait(86400);
    EXPECT_EQ(say("a new day"), 200);
    change([](Documents& documents) { documents.open("player", "10001")["profile"].set("expAll", 0); });
    wait(15);
    EXPECT_EQ(say("too young"), levelTooLow);
    EXPECT_EQ(ada->code(PRIVATECHAT_SAVE_PRIVATECHARMSG, Value::list({10002, "too young"})), levelTooLow);
}

// Messages are tidied before they are stored. Each case pairs what is sent with what others read.
TEST_F(ChatTest, messagesReadAsTheyWereMeant) {
    const std::string longest(100, 'a');
    // In a raw string the escapes reach the server as JSON, which decodes them to a direction mark
    // and a line break. The mark is dropped and the break becomes a space.
    const char* shared =
        R"({"msg":"Look\u202e\nhere","shareInfo":{"key":"k1","type":7,"left":{"name":"Ada","result":1},"right":{"name":"Bob","result":-1}}})";
    const char* kept =
        R"({"msg":"Look here","shareInfo":{"key":"k1","type":7,"left":{"name":"Ada","result":1},"right":{"name":"Bob","result":-1}}})";
    // An empty `read` means that the message is refused for its length.
    struct Case {
        std::string sent, read;
    };
    // The limit of 100 applies after tidying, and for shared fights to the words inside. Text that
    // would parse as a list or table is wrapped as "msg", unless it is a proper share. Eight cases
    // are accepted, which stays within the ten free messages.
    const Case cases[] = {
        {"  two \t\n words ", "two words"},
        {"\u202Eevil\u200B\x01 <b>%s</b> \U0001F600", "evil <b>%s</b> \U0001F600"},
        {longest, longest},
        {longest + "a", ""},
        {std::string(2000, 'x'), ""},
        {"", ""},
        {" \u200B ", ""},
        {"123", "123"},
        {shared, kept},
        // What clients would take for a shared fight.
        {"[1,2]", R"({"msg":"[1,2]"})"},
        {R"({"shareInfo":{"type":7}})", R"({"msg":"{\"shareInfo\":{\"type\":7}}"})"},
        {R"({"shareInfo":{"key":"k","type":7,"left":{"name":"A name that nobody has"}}})",
         R"({"msg":"{\"shareInfo\":{\"key\":\"k\",\"type\":7,\"left\":{\"name\":\"A name that nobody has\"}}}"})"},
        {R"({"msg":")" + longest + R"(a","shareInfo":{"key":"k","type":7}})", ""},
    };
    for (const Case& one : cases) {
        wait(15);
        const Value reply = ada->ask(PLAYER_SAVE_TALK_WORLD_MSG, Value::list({one.sent, 1}));
        EXPECT_EQ(reply["code"].integer(), one.read.empty() ? messageLength : 200) << one.sent;
        if (!one.read.empty()) {
            // The newest message is the first, so "0" is the one just sent.
            EXPECT_EQ(reply["info"]["talkWorldMsg"]["0"]["content"].text(), one.read);
        }
    }
}

// One player's broken text must not break the list that everybody receives.
TEST_F(ChatTest, nobodyCanSpoilTheChannelForOthers) {
    const auto sayRaw = [&](const std::string& parameters) {
        wait(15);
        const std::string name(PLAYER_SAVE_TALK_WORLD_MSG.wireName);
        // Signed by hand, because ask() would build the parameters from a Value and could not send
        // them broken. The reply is ignored: being refused is as good as being cleaned up.
        ada->send(name, parameters, md5(name + parameters + ada->sid + buildSetting("signingKey")));
    };
    // Bytes that are not UTF-8, halves of surrogate pairs, a zero character, and a table in place
    // of the text.
    for (const char* raw : {"[\"\xff\xfe\"]", R"(["\ud800"])", R"(["\ud83d "])", R"(["\u0000"])", R"([{"a":1}])"}) {
        sayRaw(raw);
        EXPECT_TRUE(bob->info(PLAYER_SYNC_DATA)["talkWorldMsg"].isTable()) << raw;
    }
}

// Blocking hides world messages and letters from the one who blocks, while the blocked player
// notices nothing.
TEST_F(ChatTest, whoIsBlockedIsNotHeard) {
    const auto write = [&](Caller& from, int to, const char* text) {
        // Letters have a pace of their own, shorter than the 15 seconds of the town.
        wait(2);
        return from.code(PRIVATECHAT_SAVE_PRIVATECHARMSG, Value::list({to, text}));
    };
    EXPECT_EQ(write(*ada, 10002, "Hello"), 200);
    EXPECT_EQ(write(*bob, 10001, "Hello yourself"), 200);
    const Value letter = ada->info(PRIVATECHAT_GET_PRIVATECHARMSG)["privateChat"]["0"];
    EXPECT_EQ(letter["sender"]["id"].integer(), 10002);
    EXPECT_EQ(letter["receiver"]["id"].integer(), 10001);
    EXPECT_EQ(letter["send_time"].integer(), now);

    say("Spam!");
    const Value silence = bob->info(PLAYER_PULL_THEBLACK, Value::list({10001}));
    EXPECT_EQ(silence["blackList"]["0"]["id"].integer(), 10001);
    EXPECT_EQ(written(silence["talkWorldMsg"]), "") << "at once";
    EXPECT_EQ(write(*ada, 10002, "Can you hear me?"), 200) << "is not told so";
    // Ada's own view stays complete, including the letter that Bob will not get.
    EXPECT_EQ(lettersOf(*ada), "[Can you hear me?][Hello yourself][Hello]");
    EXPECT_EQ(lettersOf(*bob), "[Hello yourself]");
    EXPECT_EQ(worldOf(*bob), "");
    EXPECT_EQ(worldOf(*ada), "[Spam!]");

    EXPECT_TRUE(bob->info(PLAYER_REMOVE_FROMBLACK, Value::list({10001}))["blackList"].empty());
    // World messages are merely hidden while the block lasts, so this one returns. The letter
    // written during the block was not kept for Bob.
    EXPECT_EQ(worldOf(*bob), "[Spam!]");
    EXPECT_EQ(lettersOf(*bob), "[Hello yourself][Hello]") << "what was written meanwhile never comes";

    // Ada herself, a number that nobody has, and two texts that are no ids. write() takes an int,
    // so the texts reach it as numbers; the request to block gets them as they are.
    for (const Value& nobody : {Value(10001), Value(77777), Value(""), Value("../1")}) {
        EXPECT_EQ(write(*ada, static_cast<int>(nobody.integer()), "?"), unknownThing);
        EXPECT_EQ(ada->code(PLAYER_PULL_THEBLACK, Value::list({nobody})), unknownThing) << nobody.text();
    }
}

TEST_F(ChatTest, guildsAreAmongThemselves) {
    ada->info(PLAYER_SYNC_DATA);  // The residents have founded their guilds by now.
    EXPECT_EQ(ada->code(GUILD_SAVE_LEAGUE_CHAT, Value::list({"Hello?"})), notInGuild);
    change([](Documents& documents) {
        // Joins the two to different guilds by editing their cards, which spares the test the
        // requests for it.
        documents.open("card", "10001").set("guild", "10003");
        documents.open("card", "10002").set("guild", "10005");
    });
    EXPECT_EQ(written(ada->info(GUILD_SAVE_LEAGUE_CHAT, Value::list({"Hello!"}))["leagueChat"]), "[Hello!]");
    const Value others = bob->info(GUILD_GET_LEAGUE_CHAT)["leagueChat"];
    // Bob's list is not empty, but written() leaves out the residents: what matters is that Ada's
    // words are missing.
    EXPECT_EQ(written(others), "");
    EXPECT_GE(others.size(), 6u) << "residents are members, too";
}

TEST_F(ChatTest, residentsKeepTheTownFromSilence) {
    const Value said = ada->info(PLAYER_SYNC_DATA)["talkWorldMsg"];
    EXPECT_GE(said.size(), 6u);
    // One second ahead, so that a message written right now still passes the first strict
    // comparison.
    std::int64_t last = now + 1;
    for (const Value& message : said.rows()) {
        EXPECT_LT(message["time"].integer(), last) << "one a day, the newest first";
        last = message["time"].integer();
        EXPECT_FALSE(message["name"].text().empty());
        EXPECT_FALSE(message["content"].text().empty());
    }
    wait(86400);
    const Value next = ada->info(PLAYER_SYNC_DATA)["talkWorldMsg"];
    // One new message has pushed yesterday's from the first position to the second. The words must
    // not be made up anew on each request.
    EXPECT_EQ(next["1"]["content"], said["0"]["content"]) << "yesterday's words stay";
    EXPECT_NE(next["0"]["content"], said["0"]["content"]);
}

}  // namespace
