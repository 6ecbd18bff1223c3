// Two players on one server write to each other: one sits before the screen, the other at the end of the wire. With
// GALLERY=folder pictures of the chat are saved there, in all languages and on several displays.

#include <cstdlib>
#include <optional>

#include "app/data/ChatData.h"
#include "app/scenes/Screens.h"
#include "app/util/NotifyName.h"
#include "tests/screens/TownTest.h"
#include "tests/server/Caller.h"

namespace {

// Both count game seconds. A test that must see a message waits longer than they can delay it: 40
// + 10 + 1 = 51 for a banner, 40 + 1 = 41 with no banner to wait for.
constexpr int pollingTime = 40, secondsBetweenBanners = 10;
// Tapped by place, not by name, so it hits only while the newest message stands in this spot of
// the open chat.
constexpr Vec2 portraitOfNewest{74, 525};

// Ada plays through the client and its screen, while Bob is a bare connection whose requests go
// straight to the server. What he sends reaches her screen as it would from a stranger's device.
class ChatDriver : public TownDriver {
public:
    // Bob's record can be edited only between two runs of the server: the first run registers him,
    // the second reads what was written meanwhile. The order of these steps must stay.
    explicit ChatDriver(const DriverOptions& options = {})
        : TownDriver(options, {.profile = Value::table({{"expAll", 30000}, {"name", "Ada"}, {"diamond", 500}})}) {
        // This caller is a temporary, gone at the end of the statement and so before the server
        // stops.
        Caller(server.address()).registerAs("bob");
        http.cancelAll();
        stopServer();
        {
            // The inner block ends the life of the documents before startServer() works on the
            // same folder again.
            Documents documents(folder.path + "server/players.db");
            // Bob is account 10002 here and wherever a test names him by number. He gets the same
            // expAll as Ada.
            documents.open("player", "10002")["profile"].set("expAll", 30000);
            documents.commit();
        }
        // The port of the first run is used again, so the address that the client already holds
        // stays good.
        startServer();
        // Optional, because Bob can connect only after the restart, not when the members are
        // built.
        bob.emplace(server.address());
        bob->logInAs("bob");
        bob->info(request::PLAYER_CHANGE_NAME, Value::list({"Bob", 0}));
    }
    // Bob leaves before the base destructors take down what he is connected to.
    ~ChatDriver() { bob.reset(); }

    // Bypasses the screen: the letter lies on the server, and Ada learns of it only when her
    // client next asks.
    void write(std::string_view text) {
        bob->info(request::PRIVATECHAT_SAVE_PRIVATECHARMSG, Value::list({playerData->getId(), text}));
    }
    // Returns only when the server has answered, so heardByBob() may be asked right after it.
    void say(std::string_view text) {
        type("input", text);
        tap("sendItem");
        waitUntil([] { return http.isIdle(); });
        seconds(0.2);
    }
    // Opening a channel can send a request. The wait makes sure that the list shows the answer and
    // not what was there before.
    void open(std::string_view tab) {
        tap(tab);
        waitUntil([] { return http.isIdle(); });
        seconds(0.2);
    }
    // All of Bob's data as one text. A match proves that the words reached him, not through which
    // channel.
    std::string heardByBob() { return toJson(bob->info(request::PLAYER_SYNC_DATA)); }

    std::optional<Caller> bob;
};

TEST(Chat, TwoPlayersHearEachOther) {
    ChatDriver play;
    play.write("Are you awake? I need a hand at the bridge.");
    // The banner cuts the message after 19 characters and adds dots. The full message holds no
    // such dots, so only the shortened form can match.
    EXPECT_TRUE(
        play.waitUntil([&] { return play.reads("Are you awake? I ne..."); }, pollingTime + secondsBetweenBanners + 1));
    play.seconds(4);
    EXPECT_FALSE(play.isShown("haveChatLabel"));

    play.tap("switchItem");
    play.seconds(0.5);
    play.open("privateChatSp");
    // These words lie beyond the cut of the banner, so the list must show the whole message.
    EXPECT_TRUE(play.reads("at the bridge."));
    play.say("Who is that?");
    EXPECT_EQ(play.heardByBob().find("Who is that?"), std::string::npos) << "nobody was chosen";
    // A tap on the message chooses its sender as the partner. Only from here on does a private
    // message have somewhere to go.
    play.tap("clickBg");
    EXPECT_EQ(play.read("chatObject"), "Bob");
    play.say("On my way!");
    EXPECT_NE(play.heardByBob().find("On my way!"), std::string::npos);
    EXPECT_TRUE(play.reads("On my way!"));

    play.open("worldSp");
    play.say("Good evening, town");
    EXPECT_NE(play.heardByBob().find("Good evening, town"), std::string::npos);
    // By now Ada has written twice in private and once to the world.
    EXPECT_EQ(play.read("freeCount"), "Free messages today: 9");
    play.bob->info(request::PLAYER_SAVE_TALK_WORLD_MSG, Value::list({"Good evening, Ada"}));
    // The chat stays open meanwhile, so the message has to join a list that is already on the
    // screen.
    play.seconds(pollingTime + 1);
    EXPECT_TRUE(play.reads("Good evening, Ada"));
    play.tap("switchItem");
    play.seconds(0.5);
    EXPECT_FALSE(play.isShown("sendItem"));
}

TEST(Chat, WhoReadsOlderMessagesGoesOnReadingThem) {
    ChatDriver play;
    // Sends five messages and lets one poll pass. The server's clock adds secondsAhead at each
    // reading, so the messages lie a minute apart without any waiting.
    const auto tell = [&](const std::string& what) {
        for (int i = 1; i <= 5; ++i) {
            play.secondsAhead += 60;
            play.bob->info(request::PLAYER_SAVE_TALK_WORLD_MSG, Value::list({what + std::to_string(i)}));
        }
        play.seconds(pollingTime + 1);
    };
    tell("Verse ");
    play.tap("switchItem");
    play.seconds(0.5);
    for (int page = 0; page < 3; ++page) play.drag({400, 150}, {400, 500});
    // The list may glide on after the finger is lifted. Measured too early, it would seem to have
    // been moved by the new messages.
    play.seconds(2);
    const Rect before = play.find("clickBg")->worldBox();
    // Something about the sender changes too, so the place has to hold against more than added
    // rows.
    play.bob->info(request::PLAYER_CHANGE_HEAD_ICON, Value::list({"hero_1101"}));
    tell("Noise ");
    EXPECT_FLOAT_EQ(play.find("clickBg")->worldBox().y, before.y);
}

TEST(Chat, WhoIsBlockedIsSilentUntilTheSettingsForgiveHim) {
    ChatDriver play;
    play.bob->info(request::PLAYER_SAVE_TALK_WORLD_MSG, Value::list({"Buy my boots"}));
    play.seconds(pollingTime + 1);
    play.tap("switchItem");
    play.seconds(0.5);
    ASSERT_TRUE(play.reads("Buy my boots"));
    play.tapAt(portraitOfNewest);
    play.seconds(0.5);
    EXPECT_EQ(play.read("heroName"), "Bob");
    // The same button is tapped twice: the first tap blocks Bob, the second must say that he is
    // blocked already.
    for (const char* answer : {"not hear from this player", "blocked this player already"}) {
        play.tap("pullTheBlackItem");
        EXPECT_TRUE(play.waitUntil([&] { return play.reads(answer); }, 3)) << answer;
        play.seconds(3);
    }
    play.tap("closeItem");
    play.seconds(0.5);
    // Blocking also takes away what was on the screen before, not just later messages.
    EXPECT_FALSE(play.reads("Buy my boots"));
    play.tap("switchItem");
    play.seconds(0.5);

    openScreen(Screen::Settings);
    play.seconds(0.5);
    play.tap("blackListItem");
    ASSERT_TRUE(play.waitFor("removeItem"));
    play.tap("removeItem");
    EXPECT_TRUE(play.waitUntilGone("removeItem"));
    // The row could vanish from the window alone, so the client's own list is checked as well.
    EXPECT_TRUE(chatData->getBlackList().empty());
}

TEST(Chat, ThePaperHidesTheTownFromTaps) {
    ChatDriver play;
    // The same point is tapped with the chat open and with it closed. The second tap proves that a
    // building lies there, without which the first would prove nothing.
    constexpr Vec2 arena{200, 380};
    openScreen(Screen::Chat, Value::table({{"id", 10002}, {"name", "Bob"}}));
    play.waitFor("sendItem");
    play.tapAt(arena);
    EXPECT_FALSE(play.waitFor("challenge3Item", 1));
    play.tap("switchItem");
    play.seconds(0.5);
    play.tapAt(arena);
    EXPECT_TRUE(play.waitFor("challenge3Item"));
}

// Whatever a server lets through.
TEST(Chat, OddMessagesBreakNothing) {
    ChatDriver play;
    // Texts that look like shared fights, wrong types under known keys, control characters, broken
    // UTF-8, format signs, great length and brackets nested 3000 deep. The checks below look for
    // three of them by their words, so these must stay.
    const std::string oddTexts[] = {
        "",
        R"({"shareInfo":{"type":7,"key":{"k":1},"left":{"name":"C"},"right":{"name":"D"}}})",
        "\x01\x02\x7f",
        "\u202Eright to left\u202C \u0627\u0644\u0633\u0644\u0627\u0645",
        "%s %d %n <b>bold</b> [color=red]",
        "\U0001F600\U0001F468\u200D\U0001F469\u200D\U0001F467",
        "\xff\xfe broken \xc3",
        std::string(10000, 'W'),
        "123",
        "[]",
        "{}",
        R"({"msg":7,"shareInfo":"no"})",
        R"({"msg":"only words"})",
        R"({"shareInfo":{"type":"seven","left":5,"right":{"name":{}}}})",
        R"({"shareInfo":{"type":8,"key":"k","left":{"name":"A"},"right":{"name":"B"}}})",
        std::string(3000, '[') + std::string(3000, ']'),
    };
    // The two channels differ in shape: a world message carries id and name itself, a letter keeps
    // the id in a table of its sender.
    Value messages = Value::table(), letters = Value::table();
    for (const std::string& text : oddTexts) {
        // The size before the insertion is the next free key, so the 16 texts get "0" to "15" and
        // the two oddities below "16" and "17".
        const std::string key = std::to_string(messages.size());
        messages.set(key, Value::table({{"id", 10002}, {"name", "Bob"}, {"content", text}}));
        letters.set(key, Value::table({{"sender", Value::table({{"id", 10002}})}, {"content", text}}));
    }
    messages.set(std::to_string(messages.size()), "no message");
    messages.set(std::to_string(messages.size()), Value::table());
    // Key "0" is taken, so this replaces the letter with the empty text by one from Ada herself
    // that has no content at all.
    letters.set("0", Value::table({{"sender", Value::table({{"id", playerData->getId()}})}}));
    // The private channel is asked for again whenever it opens.
    const Subscription letterbox =
        notifications.observe(NOTI_PRIVITE_CHAT, [&] { chatData->updatePrivateChatData(letters); });
    // Posted as if an answer had come, so the texts enter the client's data without passing
    // through the server.
    notifications.post(NOTI_DATA_UPDATE, Value::table({{"info", Value::table({{"talkWorldMsg", messages}})}}));
    play.tap("switchItem");
    play.seconds(0.5);
    for (const char* tab : {"worldSp", "privateChatSp"}) {
        play.open(tab);
        ASSERT_TRUE(play.reads("[C VS D]")) << tab;
        play.tap("sharedFight");
        play.seconds(1);
        EXPECT_TRUE(play.isShown("sendItem")) << "there is nothing to watch";
        for (const char* text : {"<b>bold</b>", "only words"}) {
            // Stops as soon as a visible label holds the text, and gives up after 60 drags.
            // reads() does not ask whether the row lies inside the list's window.
            for (int page = 0; page < 60 && !play.reads(text); ++page) play.drag({700, 120}, {700, 540});
            EXPECT_TRUE(play.reads(text)) << tab;
        }
    }
}

}  // namespace
