#include "platform/host/StandInHost.h"

#include <gtest/gtest.h>

#include "platform/Files.h"
#include "platform/Settings.h"
#include "platform/host/HostProofs.h"

namespace {

constexpr const char* activity = StandInHost::activity;

class StandInHostTest : public testing::Test {
protected:
    StandInHostTest() {
        files.clearSearchPaths();
        files.appendSearchPath(RESOURCES "/");
        // Settings are shared by the whole process, so each test begins with empty ones.
        settings = {};
        for (const char* name : {"androidLoginSucc", "loginGame", "paySuccess", "payFailed", "logoutGame"})
            nativeBridge.onHostCall(name, [this, name](const std::vector<Value>& arguments) {
                heard += std::string(name) + "(";
                for (const Value& argument : arguments) heard += argument.text() + ";";
                heard += ")";
            });
    }

    StandInHost host;
    std::string heard;
};

TEST_F(StandInHostTest, EveryPublisherAnswersTheLogInInItsOwnForm) {
    // With a name in the settings nobody has to be asked, and every edition below logs in the same
    // player, which is why one uid and token fit all the answers.
    settings.set("HOST_PLAYER_NAME", "Mira");
    const auto logIn = [&](const char* edition, const char* className, const char* method) {
        heard.clear();
        host.open(edition);
        std::string text;
        nativeBridge.call(className, method, {HostFunction([&](const Value& answer) { text = answer.text(); })});
        // Nothing may be answered inside the call; the answer waits for the next poll.
        EXPECT_EQ(heard + text, "");
        host.poll(500);
        return heard + text;
    };
    const std::string id = nativeBridge.call(activity, "getAccountName").text();
    const std::string vo = logIn("ANDROID_KESTRY_VN_VN", activity, "login");
    // With a callback among the arguments the publisher answers there.
    const std::string uid = vo.substr(0, vo.find(','));
    const std::string token = accountToken(uid);
    EXPECT_EQ(vo, uid + "," + token);

    const auto logInPlain = [&](const char* edition, const char* className, const char* method) {
        heard.clear();
        host.open(edition);
        nativeBridge.call(className, method);
        host.poll(500);
        return heard;
    };
    EXPECT_EQ(logInPlain("ANDROID_ORVEL_XM_EN", activity, "login"), "androidLoginSucc(" + uid + "-vo-" + token + ";)");
    // The time in this form is the one given to poll(), here 500.
    EXPECT_EQ(logInPlain("ANDROID_QZ_EN", activity, "login"),
              "androidLoginSucc(uid=" + uid + "\ntoken=" + token + "\nts=500;)");
    EXPECT_EQ(logInPlain("IOS_ORVEL_XM_EN", "PlatformUtil", "login"), "loginGame(" + uid + ";" + token + ";500;)");
    EXPECT_EQ(logInPlain("IOS_KESTRY_VN_VN", "KestryUtil", "showLoinView"),
              "loginGame(" + uid + ";" + token + ";500;)");
    // Without an edition there is no publisher, and the log-in stays unanswered.
    EXPECT_EQ(logInPlain("", activity, "login"), "");
}

// Keeps the question open by storing the answer function, so that the test decides when and how
// the player replies. The user center signs out as soon as it is shown. The counter is held by
// reference and has to outlive the front end.
struct AskingFrontEnd : SettledFrontEnd {
    explicit AskingFrontEnd(int& asked) : asked(asked) {}
    void askPlayerName(std::function<void(std::optional<std::string>)> answer) override {
        ++asked;
        last = std::move(answer);
    }
    void showUserCenter(const HostAccount&, std::function<void()> signOut) override { signOut(); }
    int& asked;
    std::function<void(std::optional<std::string>)> last;
};

TEST_F(StandInHostTest, AsksForTheNameOnceAndRemembersItUntilTheSignOut) {
    int asked = 0;
    auto frontEnd = std::make_unique<AskingFrontEnd>(asked);
    // The host takes ownership in the next line, so the test keeps a reference to reach the stored
    // answer.
    AskingFrontEnd& window = *frontEnd;
    host.setFrontEnd(std::move(frontEnd));
    host.open("ANDROID_ORVEL_XM_EN");

    nativeBridge.call(activity, "login");
    // A second log-in while the question is still open must not ask again.
    nativeBridge.call(activity, "login");
    EXPECT_EQ(asked, 1);
    // No name means that the player gave up: nothing is reported, and the next log-in asks anew.
    window.last(std::nullopt);
    host.poll(1);
    EXPECT_EQ(heard, "");

    nativeBridge.call(activity, "login");
    window.last("Mira");
    host.poll(2);
    EXPECT_NE(heard, "");
    // The name is remembered now, so this log-in leaves the count at 2.
    nativeBridge.call(activity, "login");
    EXPECT_EQ(asked, 2);

    heard.clear();
    // Lets the answer to the last log-in arrive and throws it away, so that only the sign-out is
    // heard below.
    host.poll(3);
    heard.clear();
    nativeBridge.call(activity, "showUserCenter");
    host.poll(4);
    EXPECT_EQ(heard, "logoutGame()");
    // The sign-out has forgotten the name, hence the third question.
    nativeBridge.call(activity, "login");
    EXPECT_EQ(asked, 3);
}

TEST_F(StandInHostTest, PaymentsAnswerThroughTheirRoad) {
    std::string covered;
    host.whenCovered = [&](bool on) { covered += on ? "(" : ")"; };
    std::vector<std::string> reported;
    // Accepts each order at once and keeps only its pass-through text.
    host.reportOrder = [&](const std::string&, const std::string& passThrough, std::function<void(bool)> answer) {
        reported.push_back(passThrough);
        answer(true);
    };
    const auto success = HostFunction([&](const Value&) { heard += "success"; });
    const auto failure = HostFunction([&](const Value&) { heard += "failure"; });
    const auto pay = [&](const char* edition, const char* answer, std::vector<HostArgument> arguments) {
        heard.clear();
        settings.set("HOST_PAYMENT", answer);
        host.open(edition);
        nativeBridge.call(edition[0] == 'I' ? "PlatformUtil" : activity, "pay", std::move(arguments));
        host.poll(9);
        return heard;
    };
    const std::vector<HostArgument> orvel = {success, failure, "p1", "1", "6", "Gems", "s1$7$c$p1", ""};
    EXPECT_EQ(pay("ANDROID_ORVEL_XM_EN", "done", orvel), "success");
    EXPECT_EQ(pay("ANDROID_ORVEL_XM_EN", "refused", orvel), "failure");
    // A player who leaves the payment causes neither success nor failure.
    EXPECT_EQ(pay("ANDROID_ORVEL_XM_EN", "left", orvel), "");
    EXPECT_EQ(pay("IOS_QZ_EN", "done", {{"succListener", success}, {"productId", "p1"}, {"extInfo", "s1$7$c$p1"}}),
              "success");
    // This edition passes the parts one by one, and the host joins them to s1$7$c$p1. In the order
    // number 9-5 the 9 is the host's time and the 5 counts payments; refused and abandoned ones
    // count too, and changing the edition does not start over.
    EXPECT_EQ(pay("ANDROID_KESTRY_VN_VN", "done", {"p1", "s1", "c", "7"}), "paySuccess(9-5;s1$7$c$p1;)");
    EXPECT_EQ(pay("ANDROID_BEXWELL_BT", "done", {"goodsId=p1\nextrasParams=s1$7$c$p1\namont=6"}),
              "paySuccess(9-6;s1$7$c$p1;)");
    EXPECT_EQ(pay("ANDROID_HALVANE_EN", "refused", {"p1", "s1$7$c$p1", "u"}), "payFailed(1;the payment was refused;)");
    // Each of the seven payments covers the game once and uncovers it again, whatever its result.
    EXPECT_EQ(covered, "()()()()()()()");
    // Only the four payments that were done are reported as orders.
    EXPECT_EQ(reported, std::vector<std::string>(4, "s1$7$c$p1"));
}

TEST_F(StandInHostTest, NotificationsWaitForTheirTimeAndCanBeCancelled) {
    host.open("IOS_ORVEL_XM_EN");
    // Sets the time that the delays count from: the first notification is due at 1060, the second
    // at 4600. At 1061 only the second is left.
    host.poll(1000);
    nativeBridge.call("PlatformUtil", "localNotificationPush", {{"time", 60}, {"message", "full"}});
    nativeBridge.call("PlatformUtil", "localNotificationPush", {{"time", 3600}, {"message", "noon"}});
    host.poll(1061);
    ASSERT_EQ(host.pendingNotifications().size(), 1u);
    EXPECT_EQ(host.pendingNotifications()[0].text, "noon");
    nativeBridge.call("PlatformUtil", "cancelNotiPush", {{"callback", HostFunction()}});
    EXPECT_TRUE(host.pendingNotifications().empty());
}

}  // namespace
