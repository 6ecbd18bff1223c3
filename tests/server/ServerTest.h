#pragma once

#include <gtest/gtest.h>

#include <atomic>

#include "platform/Files.h"
#include "server/LocalServer.h"
#include "server/WallClock.h"
#include "tests/TemporaryFolder.h"
#include "tests/server/Caller.h"

// A running server with an empty folder and a clock that the test moves.
class ServerTest : public testing::Test {
protected:
    ServerTest() {
        prepareResources();
        start();
    }

    static void prepareResources() {
        files.clearSearchPaths();
        files.appendSearchPath(RESOURCES "/");
    }
    void start() {
        std::filesystem::create_directory(folder.path + "content");
        ServerOptions options;
        options.data = folder.path + "players";
        options.content = folder.path + "content";
        options.clock = [this] { return now.load(); };
        ASSERT_TRUE(server.start(options));
    }

    // Behind the server's back, with a Documents&.
    template <class Work>
    void whileStopped(Work&& work) {
        server.stop();
        {
            Documents documents(folder.path + "players/players.db");
            work(documents);
            documents.commit();
        }
        start();
    }

    // Noon of some day.
    std::atomic<std::int64_t> now = timeAt(20833, 12);
    TemporaryFolder folder;
    LocalServer server;
};
