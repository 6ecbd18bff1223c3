#pragma once
// Plays the real client as a player does: without a window on the screen, against the real server in the
// same process, in an empty data folder.
//
//     Driver play;
//     play.tap("startGame");
//     ASSERT_TRUE(play.waitFor("frontTouchLayer"));
//
// Nodes are found by the names of their layouts. A test fails on everything that the log reports as a
// fault: a missing picture, text or layout node, a handler that failed.

#include <gtest/gtest.h>

#include <atomic>
#include <functional>
#include <string>
#include <string_view>

#include "app/Client.h"
#include "app/util/Localizable.h"
#include "scene/Node.h"
#include "server/LocalServer.h"
#include "tests/LogLines.h"
#include "tests/TemporaryFolder.h"

struct DriverOptions {
    std::string edition = "IOS_ORVEL_XM_EN";
    int width = 960, height = 650;
    // Signed in at the publisher before the start; empty for somebody who has yet to.
    std::string account = "Guest";
    // Of the round of 28 in which events come and go. It is always noon in the last days of 2026, whenever the test
    // runs.
    int dayOfRound = 8;
};

class Driver {
public:
    explicit Driver(const DriverOptions& options = {});
    ~Driver();

    // --- time
    void frames(int count);
    void seconds(double time) { frames(static_cast<int>(time * 60)); }
    // Until it holds; false when it does not within the time.
    bool waitUntil(const std::function<bool()>& holds, double seconds = 10);
    // Until the node can be seen and no request is under way.
    bool waitFor(std::string_view name, double seconds = 10);
    bool waitUntilGone(std::string_view name, double seconds = 10);

    // --- the player's hand and eye. The topmost node of that name counts.
    Node* find(std::string_view name) const;
    bool isShown(std::string_view name) const { return find(name) != nullptr; }
    // False when there is nothing to tap.
    bool tap(std::string_view name);
    void tapAt(Vec2 point);
    void drag(Vec2 from, Vec2 to, double seconds = 0.2);
    void type(std::string_view editBox, std::string_view text);
    std::string read(std::string_view label) const;
    // Whether this text, or a part of it, stands anywhere on the screen.
    bool reads(std::string_view text) const;
    // The same for a text of content/texts, however it is worded.
    bool says(std::string_view key) const { return reads(LocalizedString(key)); }
    // What is on the screen now, as PNG.
    bool savePicture(const std::string& path) const;

    // Away from the log-in, for windows that need no player.
    void clearStage();

    // --- the other side
    // Its clock is ahead by so much.
    std::atomic<std::int64_t> secondsAhead = 0;
    void stopServer() { server.stop(); }
    void startServer();

    LogLines log;
    TemporaryFolder folder;
    LocalServer server;
    Client client;

private:
    // A busy machine is no slow server: an answer that takes longer than a moment stops the game's time.
    void hearAnswers();
    int framesWaited_ = 0;

    ClientOptions clientOptions(const DriverOptions& options) const;
    ServerOptions serverOptions() const;
    std::string language_;
    int port_ = 0;
};
