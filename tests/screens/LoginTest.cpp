// The way into the game, as players walk it. With GALLERY=folder a picture of each screen is saved there, in
// all languages.

#include <cstdlib>

#include "app/MyApp.h"
#include "app/data/LoginData.h"
#include "app/data/PlayerData.h"
#include "app/publisher/PublisherWindows.h"
#include "app/scenes/LoginScene/AnnouncementBoard.h"
#include "app/scenes/LoginScene/LockTipLayer.h"
#include "app/scenes/LoginScene/ServerPanel.h"
#include "app/util/AudioFile.h"
#include "app/util/GameConf.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/UserDefault.h"
#include "platform/Audio.h"
#include "platform/Files.h"
#include "platform/Http.h"
#include "platform/Settings.h"
#include "scene/Widgets.h"
#include "tests/app/ScriptedServer.h"
#include "tests/screens/Driver.h"
#include "tests/screens/WatchStory.h"

namespace {

// Pairs the part of the picture's file name with the way to open the window. The way is a plain
// function pointer, so the lambdas in the table can capture nothing and reach what they need, such
// as publisher, at file scope.
struct Screen {
    const char* name;
    void (*open)();
};

// Stands at file scope because the lambdas in the table below cannot capture it.
PublisherWindows publisher;

// Gives the server a text that the client does not have yet. It is written between stop and start,
// so the server that comes up already has it to offer.
void offerUpdate(Driver& play) {
    play.stopServer();
    ASSERT_TRUE(writeFile(play.folder.path + "content/texts/almanac.txt", "what a new version brings"));
    play.startServer();
}

// The gallery opens these in turn, each on a cleared stage, so a new entry needs no more than a
// name and a captureless lambda.
const Screen windows[] = {
    {"servers",
     [] {
         // Nine servers under the keys "0" to "8". The status i % 7 runs from 0 to 6 and then
         // gives 0 and 1 again, so each of the seven values is in the picture. The played servers
         // are listed by code, here 3 and 5.
         Value list = Value::table(), played = Value::table();
         for (int i = 0; i < 9; ++i)
             list.set(std::to_string(i),
                      Value::table({{"serverName", LocalizedString("server.name")}, {"sort", i}, {"status", i % 7}}));
         played.set("0", "3");
         played.set("1", "5");
         loginData->updateServerList(Value::table({{"serverList", list}, {"serverCode", played}}));
         openWindow<ServerPanel>([] {});
     }},
    {"lock",
     [] {
         openWindow<LockTipLayer>(Value::table(
             {{"lock_time", 1700000000}, {"length", "90000"}, {"lock_reason", LocalizedString("lock.unlockTip")}}));
     }},
    {"signIn", [] { publisher.askPlayerName([](const auto&) {}); }},
    {"payment",
     [] {
         publisher.askPayment({"item_1", LocalizedString("updata.title"), "$ 4.99", ""}, [](HostAnswer) {});
     }},
    {"share",
     [] {
         publisher.askShare({LocalizedString("updata.hero_1001.heroName"), "",
                             LocalizedString("updata.hero_1001.heroDesp"), "", "publicImages/logo_bt.png"},
                            [](HostAnswer) {});
     }},
    {"account",
     [] {
         publisher.showUserCenter({"Mira", "0123456789abcdef"}, [] {});
     }},
    {"page", [] { publisher.showPage("customerService"); }},
    {"notification", [] { publisher.showNotification(LocalizedString("server.notice.welcome")); }},
};

}  // namespace

// Walks once through the login in each edition, then opens the windows of the table one by one.
// Without GALLERY it is skipped, because it is there for its pictures.
TEST(LogIn, Gallery) {
    const char* gallery = std::getenv("GALLERY");
    if (!gallery) GTEST_SKIP() << "GALLERY names no folder";
    for (const char* edition : {"IOS_ORVEL_XM_EN", "IOS_ORVEL_XM_ZH", "IOS_ORVEL_TW_TC", "IOS_ORVEL_VN_VN"}) {
        Driver play({.edition = edition});
        offerUpdate(play);
        // Half a second passes before each picture, so that what was just opened has time to
        // settle. The lock window in English ends up as login-lock-IOS_ORVEL_XM_EN.png.
        const auto save = [&](const std::string& name) {
            play.seconds(0.5);
            EXPECT_TRUE(play.savePicture(std::string(gallery) + "/login-" + name + "-" + edition + ".png"));
        };
        // Has to come before the wait for okItem, since the board appears after the curtain.
        save("curtain");
        EXPECT_TRUE(play.waitFor("okItem"));
        save("board");
        play.tap("okItem");
        play.seconds(1);
        save("start");
        play.tap("startGame");
        EXPECT_TRUE(play.waitFor("confirmItem"));
        save("update");
        play.tap("confirmItem");
        // Kept short on purpose: with the half second in save the picture is taken about 0.7
        // seconds after the tap, while the update is still under way.
        play.seconds(0.2);
        save("progress");
        for (const Screen& window : windows) {
            // Without this the windows would pile up in the pictures.
            play.clearStage();
            window.open();
            save(window.name);
        }
    }
}

namespace {

// The town, with somebody in it.
bool isInTown(Driver& play) {
    // A new player gets the story first, a known one goes straight to the town, so either may
    // appear. A story that cannot be watched to its end counts as not arriving.
    play.waitUntil([&] { return play.isShown("storyPage") || play.isShown("frontTouchLayer"); });
    if (play.isShown("storyPage") && !watchStory(play)) return false;
    // The layer alone is not enough: an id of 0 means that no player is loaded, and the login may
    // still be lying on top.
    return play.waitFor("frontTouchLayer") && playerData->getId() != 0 && play.waitUntilGone("loginLayer");
}

// Takes what stands in the way.
void readNotice(Driver& play) {
    // A failed ASSERT leaves this helper but not the test that called it, which goes on with its
    // next step.
    ASSERT_TRUE(play.waitFor("okItem"));
    play.seconds(0.5);
    play.tap("okItem");
    // Once the button is gone, a later wait for okItem cannot be satisfied by this same notice.
    ASSERT_TRUE(play.waitUntilGone("okItem"));
}

}  // namespace

// The whole way of a newcomer: name, notice, content update, restart, registration and town. Then
// the application starts again to show that the same player is known and nothing is registered
// twice.
TEST(LogIn, ANewPlayerWalksIntoTheTown) {
    Driver play({.account = ""});
    offerUpdate(play);
    ASSERT_TRUE(play.waitFor("playerName"));
    play.seconds(0.5);
    EXPECT_TRUE(EditBox::focused()) << "the name can be typed at once";
    play.tap("signInItem");
    EXPECT_TRUE(play.isShown("playerName")) << "a name is needed";
    // The blanks around the name are part of the test. Nothing taps signInItem after this, so
    // typing has to be enough to bring up the notice.
    play.type("playerName", " Mira ");
    readNotice(play);
    EXPECT_EQ(play.read("serverName"), LocalizedString("server.name"));

    play.tap("startGame");
    ASSERT_TRUE(play.waitFor("confirmItem")) << "new content is offered";
    play.seconds(0.5);
    play.tap("confirmItem");
    ASSERT_TRUE(play.waitFor("curtainLeft")) << "the client starts anew with it";
    // The file offered by offerUpdate is now among the client's own, so the update was installed
    // and not just announced.
    EXPECT_TRUE(files.exists("texts/almanac.txt"));

    readNotice(play);
    play.tap("startGame");
    ASSERT_TRUE(isInTown(play));
    EXPECT_EQ(play.log.count("request\tuser_register"), 1);
    const double id = playerData->getId();

    // From here on the account is known: the id has to stay the same and the count of
    // user_register has to stay at 1.
    MyApp::restart();
    readNotice(play);
    play.tap("startGame");
    ASSERT_TRUE(isInTown(play));
    EXPECT_EQ(playerData->getId(), id);
    EXPECT_EQ(play.log.count("request\tuser_register"), 1);
    // The version twice, the configuration itself only once.
    EXPECT_EQ(play.log.count("request\tsetting_getSetting"), 3);
}

namespace {

// Somebody who taps whatever is offered, until the town is there.
bool tapOn(
    Driver& play, const std::function<void()>& beforeTap = [] {}) {
    // The limit keeps a dialog that returns after each tap from holding the test forever.
    for (int taps = 0; taps < 20; ++taps) {
        const char* offered = nullptr;
        const auto find = [&] {
            // The last name shown wins, so the order matters: a dialog's confirmItem or okItem
            // goes before the startGame button that may still be visible behind it.
            for (const char* name : {"startGame", "okItem", "confirmItem"})
                if (play.isShown(name)) offered = name;
            return offered || play.isShown("storyPage") || play.isShown("frontTouchLayer");
        };
        if (!play.waitUntil(find)) return false;
        // Nothing to tap means that find ended on the story or the town.
        if (!offered) return isInTown(play);
        play.seconds(0.4);
        // Runs right before the tap, so a test can change the world, for instance bring the server
        // back, and have this very tap meet the change.
        beforeTap();
        play.tap(offered);
        play.seconds(0.4);
    }
    return false;
}

}  // namespace

// Takes the server away at each of four requests in turn, and expects that tapping on is enough
// once it is back.
TEST(LogIn, AServerThatComesBackIsEnough) {
    Driver play;
    std::string awayAt;
    // Each round goes from There to Away when the request is seen, and to Back at the next tap.
    enum { There, Away, Back } server = There;
    // Setting an empty listener is the way to get hold of the former one. The new listener passes
    // each line on to it, so the driver's log goes on filling.
    const LogListener former = setLogListener({});
    setLogListener([&](std::string_view line, bool isFault) {
        former(line, isFault);
        // Compares the whole line, so setting_getSetting is not mistaken for
        // setting_getSettingVer. Once the server has left There, the same request sent again does
        // not stop it a second time.
        if (server != There || line != "request\t" + awayAt) return;
        server = Away;
        play.stopServer();
    });
    for (const char* request :
         {"public_getServerType", "public_getServerList", "setting_getSetting", "user_register"}) {
        SCOPED_TRACE(request);
        server = There;
        awayAt = request;
        // Somebody new on a new device.
        settings.set("HOST_SIGNED_IN", request);
        // With a stored version the configuration would not be fetched again, and the round for
        // setting_getSetting would wait for a request that does not come.
        settings.remove(UDefKey::SETTING_VERSION);
        MyApp::restart();
        EXPECT_TRUE(tapOn(play, [&] {
            if (server == Away) play.startServer();
            if (server == Away) server = Back;
        }));
        // Reaching the town proves little by itself. Back shows that the request was really sent
        // and the server really went away.
        EXPECT_EQ(server, Back);
    }
    // The listener refers to locals of this test, so it must not outlive them.
    setLogListener(former);
}

namespace {

// What a server says that has nothing special to say.
std::map<std::string, std::string> plainReplies(const std::string& address) {
    // The common ground of the scripted tests, which replace single answers in it. The one server
    // in the list carries the given address, so the requests after the choice come to the same
    // script.
    return {
        {"public_getServerType", R"({"code":200,"info":{"isSubmit":0}})"},
        {"public_getServerList",
         R"({"code":200,"info":{"serverList":{"1":{"id":"1","serverName":"One","url":")" + address + "\"}}}}"},
        {"public_getVersionInfo", R"({"code":200,"info":{"versionInfo":{"bigVersion_online":"1","smallVersion":1}}})"},
        {"setting_getSettingVer", R"({"code":200,"info":{"settingVersion":"new"}})"},
        {"setting_getSetting", R"({"code":200,"info":{"settingVersion":"1"}})"},
        {"user_login", R"({"code":1207,"info":{}})"}};
}

// JSON goes out in the server's wrapping. Anything else is sent as it is, also the empty text that
// the map yields for a request without an answer.
std::string packed(const std::string& reply) { return reply.starts_with('{') ? ScriptedServer::wrap(reply) : reply; }

}  // namespace

// Spoils one answer per case, waits for the message, and then checks that the start button can be
// used again.
TEST(LogIn, WhateverTheServerSaysThereIsAWayOn) {
    struct Case {
        const char* request;
        const char* reply;
        // What the player reads then; the start button works again in any case.
        const char* text;
    };
    const Case cases[] = {
        {"public_getVersionInfo", R"({"code":200,"info":{}})", "update.err1"},
        {"public_getVersionInfo", R"({"code":200,"info":{"versionInfo":{"bigVersion_online":"1"}}})", "update.err1"},
        {"public_getVersionInfo", R"({"code":200,"info":{"versionInfo":{"bigVersion_online":"9","smallVersion":1}}})",
         "update.err2"},
        {"setting_getSettingVer", R"({"code":1003,"info":{}})", "ERR_1003"},
        {"setting_getSetting", R"({"code":200})", "network.error"},
        {"user_login", R"({"code":1001,"info":{}})", "ERR_1001"},
        {"user_login", R"({"code":1208,"info":"{\"lock_time\":\"1\",\"length\":-1,\"lock_reason\":\"Why\"}"})",
         "lock.title"},
        {"user_login", R"({"code":1208,"info":"what"})", "lock.title"},
    };
    std::map<std::string, std::string> replies;
    // Holds the map by reference, so the cases can change the answers while the server runs.
    ScriptedServer server([&](const ScriptedServer::Request& request) { return packed(replies[request.action]); });
    Driver play;
    chosenServerUrl = server.address();
    for (const Case& test : cases) {
        SCOPED_TRACE(std::string(test.request) + " " + test.reply);
        // Starts from the plain answers each time, so the spoiled one of the case before is gone.
        replies = plainReplies(server.address());
        replies[test.request] = test.reply;
        MyApp::restart();
        // The name "One" comes from the script, so this also shows that the client talks to it and
        // not to the driver's own server.
        ASSERT_TRUE(play.waitUntil([&] { return play.read("serverName") == "One"; }));
        play.seconds(1);
        play.tap("startGame");
        ASSERT_TRUE(play.waitUntil([&] { return play.reads(LocalizedString(test.text)); }));
        play.seconds(1);
        // Some of the messages come in a dialog that has to be closed first, others do not.
        if (play.isShown("confirmItem")) play.tap("confirmItem");
        ASSERT_TRUE(play.waitUntil([&] {
            // Looked up anew on each try, because the button may be missing for a while or be
            // replaced. A missing node gives null here.
            const auto* start = dynamic_cast<Button*>(play.find("startGame"));
            return start && start->isEnabled() && http.isIdle();
        }));
        // Counted afresh because the log keeps the requests of earlier cases: the tap must add
        // exactly one.
        const int asked = play.log.count("request\tpublic_getVersionInfo");
        play.seconds(1);
        play.tap("startGame");
        EXPECT_EQ(play.log.count("request\tpublic_getVersionInfo"), asked + 1);
        // Lets the last requests finish, so none of them meets the answers of the next case.
        play.waitUntil([] { return http.isIdle(); });
    }
}

TEST(LogIn, DamagedContentIsTriedAgainAndNeverInstalled) {
    // The script hands these out on each request, so changing them in the middle of the test
    // changes what the next try downloads.
    std::string list = "damaged", file = "wrong";
    std::map<std::string, std::string> replies;
    ScriptedServer server([&](const ScriptedServer::Request& request) {
        if (request.path.ends_with("version.json.gz")) return list;
        return request.path.ends_with("new thing.txt") ? file : packed(replies[request.action]);
    });
    replies = plainReplies(server.address());
    // Version 5 lies above the 1 of the plain answers, and cdnUrl sends the downloads to this same
    // server.
    replies["public_getVersionInfo"] =
        R"({"code":200,"info":{"versionInfo":{"bigVersion_online":"1","smallVersion":5,"isRestart":1,"cdnUrl":")" +
        server.address("/cdn") + "\"}}}";
    Driver play;
    chosenServerUrl = server.address();
    MyApp::restart();
    ASSERT_TRUE(play.waitUntil([&] { return play.read("serverName") == "One"; }));
    play.seconds(1);
    play.tap("startGame");

    // The pause after the tap gives the answered dialog time to go. The same question may come up
    // again, and the next wait should find the new one.
    const auto answer = [&](const std::string& question) {
        ASSERT_TRUE(play.waitUntil([&] { return play.reads(question); })) << question;
        play.seconds(0.5);
        play.tap("confirmItem");
        play.seconds(0.5);
    };
    answer(LocalizedString("update.warning2"));
    answer(LocalizedString("update.warning2"));
    // Each entry maps a path to the md5 and the length, 5 bytes for "right". As "wrong" is 5 bytes
    // long too, only the md5 can tell them apart.
    list = gzip(R"({"src/new thing.txt":")" + md5("right") + R"(_5","../../evil.txt":")" + md5("right") + "_5\"}");
    // This question still stems from the damaged list. Confirming it fetches the good one.
    answer(LocalizedString("update.warning2"));
    // Two files are listed but 1 is announced: the path that climbs out of the folder is left out.
    answer(LocalizedString("update.updateTip", 1, "0.01MB"));
    const std::string failed = LocalizedString("update.failedTip", 1);
    answer(failed);
    ASSERT_TRUE(play.waitUntil([&] { return play.reads(failed); })) << "damaged again";
    // Two downloads have failed by now, and nothing of them may be found under the final name.
    EXPECT_FALSE(files.exists("new thing.txt"));
    file = "right";
    answer(failed);
    EXPECT_TRUE(play.waitUntil([&] { return play.reads(LocalizedString("update.exitTip")); }));
    EXPECT_EQ(files.read("new thing.txt"), "right");
}

// A sound that was missing once must be looked for again after a restart, and not stay missing.
TEST(LogIn, SoundsOfAContentUpdateAreHeardAfterTheRestart) {
    Driver play;
    const std::string sound = "sound_effects/brought_later.mp3";
    audio::playEffect(sound);
    // Checks that the missing sound gave exactly one fault, and takes it out of the log because it
    // was expected.
    EXPECT_EQ(std::exchange(play.log.faults, {}).size(), 1u);
    ASSERT_TRUE(copyFile(*files.resolve(AudioFileTable::win), files.writableDirectory() + sound));
    MyApp::restart();
    audio::playEffect(sound);
    EXPECT_EQ(audio::lastEffect(), sound);
}

TEST(LogIn, ANewerApplicationInTheStoreIsOfferedOrDemanded) {
    struct Case {
        const char* updateSet;
        // Whether the player may go on without it.
        bool isAsked, isOptional;
    };
    // The flag arrives as text or as a number, and "soon" stands for one that cannot be read: it
    // is treated like "0", and the player goes on unasked.
    const Case cases[] = {{R"({"flag":"2","notice":"New!","url":"what"})", true, true},
                          {R"({"flag":2,"notice":"New!","url":""})", true, false},
                          {R"({"flag":"1","notice":"New!"})", true, false},
                          {R"({"flag":"0","notice":"New!"})", false, true},
                          {R"({"flag":"soon","notice":"New!"})", false, true}};
    std::map<std::string, std::string> replies;
    ScriptedServer server([&](const ScriptedServer::Request& request) { return packed(replies[request.action]); });
    Driver play;
    chosenServerUrl = server.address();
    for (const Case& test : cases) {
        SCOPED_TRACE(test.updateSet);
        replies = plainReplies(server.address());
        replies["public_getVersionInfo"] =
            R"({"code":200,"info":{"versionInfo":{"bigVersion_online":"9","smallVersion":1,"updateSet":)" +
            std::string(test.updateSet) + "}}}";
        MyApp::restart();
        ASSERT_TRUE(play.waitUntil([&] { return play.read("serverName") == "One"; }));
        play.seconds(1);
        // This request follows once the player is past the version question, so the number of new
        // ones tells whether the way was open.
        const int before = play.log.count("request\tsetting_getSettingVer");
        play.tap("startGame");
        if (test.isAsked) {
            ASSERT_TRUE(play.waitUntil([&] { return play.reads("New!"); }));
            play.seconds(0.5);
            // None of the addresses leads to a store, so the tap brings an error, and a second
            // later the offer stands there again.
            play.tap("confirmItem");
            EXPECT_TRUE(play.reads(LocalizedString("update.err3")));
            play.seconds(1);
            EXPECT_TRUE(play.reads("New!"));
            EXPECT_EQ(play.isShown("cancelItem"), test.isOptional);
            play.tap("cancelItem");
        }
        if (!test.isOptional) {
            // From now on the server list fails with a message of its own. Its appearance proves
            // that the late login below was really handled before the offer is checked again.
            replies["public_getServerList"] = R"({"code":1003,"info":{}})";
            notifications.post(NOTI_LOGIN, {"late", "token", {}});
            ASSERT_TRUE(play.waitUntil([&] { return play.reads(LocalizedString("ERR_1003")); }));
            EXPECT_TRUE(play.reads("New!")) << "a late answer of the publisher leads nobody back";
        }
        play.seconds(1);
        // The bool counts as 1 or 0: one new request if the player may go on, none if the update
        // is demanded.
        EXPECT_EQ(play.log.count("request\tsetting_getSettingVer") - before, test.isOptional);
    }
}

TEST(LogIn, DevelopersNeedNoPublisher) {
    Driver play({.edition = ""});
    // The lambda runs before each tap but acts just while server4 is offered and no server is
    // chosen, so account and server are entered once.
    EXPECT_TRUE(tapOn(play, [&] {
        if (!play.isShown("server4") || !play.read("serverName").empty()) return;
        play.type("account", "tester");
        play.tap("server4");
        play.waitFor("okItem");
        play.seconds(0.5);
    }));
}
