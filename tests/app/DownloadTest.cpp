/*
 * Checks the downloads against a server inside the test: lists of files through the queue, and
 * single files and images through downloadFile() and downloadImage(). The queue tells its progress
 * by notifications, one for each file and one for the end of the list, while single downloads call
 * back. The answers come later, so each test waits for them before it looks at the results.
 */
#include "app/network/Download.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "tests/app/RunningGame.h"
#include "tests/app/ScriptedServer.h"

namespace {

using Queue = DownloadStuff;

class DownloadTest : public RunningGame {
protected:
    // The answer repeats the path, so both the content and the size of each file are known
    // beforehand.
    DownloadTest() : server([](const ScriptedServer::Request& request) { return "file " + request.path; }) {}

    std::vector<Queue::Task> tasks(int count) {
        std::vector<Queue::Task> list;
        for (int i = 0; i < count; ++i)
            list.push_back(
                {server.address(("/" + std::to_string(i)).c_str()), folder.path + "cache/d/" + std::to_string(i)});
        return list;
    }

    // The server is declared before the queue and so outlives it, since members are destroyed in
    // reverse order.
    ScriptedServer server;
    Queue queue;
};

TEST_F(DownloadTest, TheListEndsOnceWithEveryFileInItsPlace) {
    auto list = tasks(12);
    // No folder can be made below a plain file, so this one cannot be saved. The setting stored
    // below is there to make settings.json such a file before the list starts.
    list[3].savePath = folder.path + "settings.json/below-a-file";
    // The answer "file /5" has 7 bytes, more than the 2 allowed.
    list[5].largestBody = 2;
    settings.set("a", 1);
    int complete = 0, succeeded = 0, failed = 0;
    Queue::Result result;
    const Subscription heard[] = {
        notifications.observe(Queue::DOWNLOAD_SUCCESS, [&](const Queue::TaskEvent&) { ++succeeded; }),
        notifications.observe(Queue::DOWNLOAD_FAILED, [&](const Queue::TaskEvent&) { ++failed; }),
        notifications.observe(Queue::DOWNLOAD_COMPLETE, [&](const Queue::Result& r) {
            ++complete;
            result = r;
        })};
    queue.start(list);
    waitUntil([&] { return complete > 0; });
    EXPECT_EQ(succeeded, 10);
    EXPECT_EQ(failed, 2);
    // Downloads may end in any order, so the indices are sorted before they are compared.
    std::sort(result.errorList.begin(), result.errorList.end());
    EXPECT_EQ(result.errorList, (std::vector<std::size_t>{3, 5}));
    EXPECT_EQ(files.read(folder.path + "cache/d/11"), "file /11");
    // Of the one-digit files 8 are saved with 7 bytes each, and 10 and 11 have 8 bytes each: 72.
    // The two failures count for nothing.
    EXPECT_EQ(queue.getDownloadedSize(), 8 * 7 + 2 * 8);
    // Whatever is still on its way gets its chance to end the list a second time.
    waitForAnswers();
    EXPECT_EQ(complete, 1);
}

TEST_F(DownloadTest, AnObserverMayStartAnotherList) {
    int complete = 0;
    std::size_t saved = 0;
    const Subscription heard[] = {notifications.observe(Queue::DOWNLOAD_SUCCESS,
                                                        [&](const Queue::TaskEvent&) {
                                                            // The second saved file replaces the list from
                                                            // within its own notification. The count goes on
                                                            // rising, so this happens once, and the eight files
                                                            // of the first list never report an end.
                                                            if (++saved == 2) queue.start(tasks(3));
                                                        }),
                                  notifications.observe(Queue::DOWNLOAD_COMPLETE, [&](const Queue::Result& result) {
                                      ++complete;
                                      EXPECT_EQ(result.successList.size(), 3u);
                                  })};
    queue.start(tasks(8));
    waitForAnswers();
    EXPECT_EQ(complete, 1);
    queue.clear();
    // An empty list ends without a word.
    queue.start({});
    EXPECT_EQ(complete, 1);
}

TEST_F(DownloadTest, TimeOutsAreForgivenSoOftenAndEndWithTheirCode) {
    server.line = ScriptedServer::Line::Silent;
    std::string code;
    downloadFile({.url = server.address("/slow"),
                  .timeout = 0.2,
                  .timeoutStep = 0,
                  .retryTimes = 1,
                  .success = [](const std::string&) {},
                  .failure = [&](const std::string& c, const std::string&) { code = c; }});
    waitForAnswers();
    EXPECT_EQ(code, "28");
    // One retry is allowed, yet three tries are in the log: time outs are forgiven beyond the
    // retries.
    EXPECT_EQ(log.count("download failed\t28"), 3);
}

TEST_F(DownloadTest, AnImageThatCannotBeKeptIsAFailure) {
    std::string path, code;
    const Download image{.url = server.address("/icon"),
                         .success = [&](const std::string& p) { path = p; },
                         .failure = [&](const std::string& c, const std::string&) { code = c; }};
    downloadImage(image, 1, 4);
    waitForAnswers();
    // The two numbers, 1 and 4, make up the end of the file name.
    EXPECT_EQ(path, folder.path + "IMAGESTR14");
    EXPECT_EQ(files.read(path), "file /icon");

    // The folder for files is now the image just saved, a plain file, so nothing can be written
    // below it.
    files.setDirectories(folder.path + "IMAGESTR14", "");
    path.clear();
    downloadImage(image, 1, 4);
    waitForAnswers();
    // The path was cleared, so only the failure speaks. Its code is the server's 200: the answer
    // was good, and only keeping it failed.
    EXPECT_EQ(path + code, "200");
}

}  // namespace
