/*
 * Runs the HTTP client against a small server inside the test process. The fixture starts the
 * server on its own thread, and the client belongs to the test thread, where its handlers run out
 * of poll(). The get() helper turns the asynchronous call into a blocking one by polling until the
 * outcome has come.
 */
#include "platform/Http.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <atomic>
#include <optional>
#include <thread>

namespace {

using namespace std::chrono_literals;

class HttpTest : public testing::Test {
protected:
    HttpTest() {
        server.Get("/echo", [](const httplib::Request& request, httplib::Response& reply) {
            reply.set_content(request.get_header_value("sid") + "|" + request.get_param_value("q"), "text/plain");
        });
        server.Get("/missing", [](const httplib::Request&, httplib::Response& reply) {
            reply.status = 404;
            reply.set_content("not here", "text/plain");
        });
        server.Get("/large", [](const httplib::Request&, httplib::Response& reply) {
            reply.set_content(std::string(300000, 'x'), "text/plain");
        });
        // Holds the reply back until the fixture is torn down, so a request to it can only end by
        // a time limit or by being cancelled.
        server.Get("/slow", [this](const httplib::Request&, httplib::Response& reply) {
            while (!stopping) std::this_thread::sleep_for(5ms);
            reply.set_content("late", "text/plain");
        });
        server.Get("/elsewhere", [this](const httplib::Request&, httplib::Response& reply) {
            reply.set_redirect(base + "/echo?q=redirected");
        });
        // The port has to be bound and written into base before the thread starts, because the
        // redirect handler reads base on the server's thread.
        base = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1"));
        thread = std::thread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::sleep_for(1ms);
    }
    ~HttpTest() override {
        // Comes first because a /slow handler may still be looping, and the server's thread could
        // not be joined before it returns.
        stopping = true;
        // Its open connections would keep the server waiting.
        client.reset();
        server.stop();
        thread.join();
    }

    HttpOutcome get(HttpRequest request) {
        HttpOutcome result;
        bool done = false;
        client->get(std::move(request), [&](const HttpOutcome& outcome) {
            result = outcome;
            done = true;
        });
        // The handler must not run inside the call itself, even when the request fails at once.
        EXPECT_FALSE(done);
        while (!done) pollOnce();
        return result;
    }
    void pollOnce() {
        client->poll();
        std::this_thread::sleep_for(1ms);
    }

    httplib::Server server;
    std::thread thread;
    std::atomic<bool> stopping = false;
    std::string base;
    std::optional<Http> client{std::in_place};
};

TEST_F(HttpTest, DeliversBodyAndStatusAsTheyCome) {
    const HttpOutcome echo = get({.url = base + "/echo?q=a%20b", .headers = {"sid:s1"}});
    EXPECT_EQ(echo.errorCode, 0);
    EXPECT_EQ(echo.status, 200);
    EXPECT_EQ(echo.body, "s1|a b");

    const HttpOutcome missing = get({.url = base + "/missing"});
    EXPECT_EQ(missing.errorCode, 0);
    EXPECT_EQ(missing.status, 404);
    EXPECT_EQ(missing.body, "not here");
}

TEST_F(HttpTest, FailuresHaveTheNumbersThatCallersKnow) {
    // The limit of 0.05 seconds runs out while /slow holds back its reply.
    EXPECT_EQ(get({.url = base + "/slow", .timeoutSeconds = 0.05}).errorCode, 28);
    EXPECT_EQ(get({.url = "http://127.0.0.1:1/"}).errorCode, 7);
    // The body of 300000 bytes goes beyond the limit of 100000 and has to fail with a message;
    // without a limit the same body arrives whole.
    const HttpOutcome tooLarge = get({.url = base + "/large", .largestBody = 100000});
    EXPECT_NE(tooLarge.errorCode, 0);
    EXPECT_FALSE(tooLarge.errorMessage.empty());
    EXPECT_EQ(get({.url = base + "/large"}).body.size(), 300000u);
}

TEST_F(HttpTest, RefusesWhatOutsideInputCouldSmuggleIn) {
    // The line break inside the one header would otherwise send a second header, with a session id
    // of its own.
    EXPECT_NE(get({.url = base + "/echo", .headers = {"SERVERCODE:1\r\nsid:stolen"}}).errorCode, 0);
    EXPECT_NE(get({.url = "file:///etc/hostname"}).errorCode, 0);
    // A download may be redirected; a session id stays with the server that it belongs to.
    EXPECT_EQ(get({.url = base + "/elsewhere"}).body, "|redirected");
    // With a header of its own the request is not redirected, so the caller gets the 302 itself.
    EXPECT_EQ(get({.url = base + "/elsewhere", .headers = {"sid:s1"}}).status, 302);
}

TEST_F(HttpTest, HandlersMayStartAndCancelRequests) {
    int calls = 0, lastReceived = 0;
    int second = 0;
    // This handler first runs in pollOnce(), when second already holds its number. It adds 1 and
    // the large download 10, which makes 11; a cancelled request that still answered would add
    // 100.
    client->get({.url = base + "/echo"}, [&](const HttpOutcome&) {
        ++calls;
        client->cancel(second);
        client->get(
            {.url = base + "/large",
             .progress = [&](std::int64_t received, std::int64_t) { lastReceived = static_cast<int>(received); }},
            [&](const HttpOutcome&) { calls += 10; });
    });
    second = client->get({.url = base + "/slow"}, [&](const HttpOutcome&) { calls += 100; });
    while (!client->isIdle()) pollOnce();
    EXPECT_EQ(calls, 11);
    EXPECT_EQ(lastReceived, 300000);
}

}  // namespace
