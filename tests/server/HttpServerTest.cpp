// Whoever is slow, or sends without end, harms nobody else.

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <deque>

#include "tests/server/ServerTest.h"

namespace {

class HttpServerTest : public ServerTest {
protected:
    // A caller who does not keep to the protocol.
    struct Line {
        // stoi stops at the first character that is no digit, so what follows the port in the
        // address does no harm. The socket exists already, as its initialiser runs before this
        // body.
        explicit Line(const std::string& address) {
            const auto port = static_cast<std::uint16_t>(std::stoi(address.substr(address.rfind(':') + 1)));
            sockaddr_in to{};
            to.sin_family = AF_INET;
            to.sin_port = htons(port);
            to.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
            EXPECT_EQ(connect(socket, reinterpret_cast<sockaddr*>(&to), sizeof to), 0);
        }
        ~Line() { close(socket); }
        Line(const Line&) = delete;
        // Without MSG_NOSIGNAL, writing to a connection that the server has closed would end the
        // test program with a signal instead of returning false.
        bool say(const std::string& text) { return send(socket, text.data(), text.size(), MSG_NOSIGNAL) >= 0; }

        const int socket = ::socket(AF_INET, SOCK_STREAM, 0);
    };
};

TEST_F(HttpServerTest, slowCallersKeepNobodyWaiting) {
    // A Line can be neither copied nor moved, which a deque that grows at its end does not ask
    // for. The sockets stay open until the test is over.
    std::deque<Line> slow;
    for (int i = 0; i < 100; ++i) slow.emplace_back(server.address()).say("GET / HT");
    Caller player(server.address());
    player.registerAs("ada");
}

TEST_F(HttpServerTest, requestsWithoutEndAreCutOff) {
    for (const std::string& beginning :
         {std::string("GET / HTTP/1.1\r\n"), std::string("POST / HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\n")}) {
        Line line(server.address());
        line.say(beginning);
        // Neither way of going on completes the request: one header more without the blank line,
        // or one more chunk of 0x1000 = 4096 bytes without the empty chunk at the end.
        const std::string more =
            beginning[0] == 'G' ? "Name: value\r\n" : "1000\r\n" + std::string(0x1000, 'x') + "\r\n";
        std::size_t sent = 0;
        constexpr std::size_t tooMuch = 64 << 20;
        while (sent < tooMuch && line.say(more)) sent += more.size();
        // Fewer than 64 MiB sent means that a send failed, so the server had hung up.
        EXPECT_LT(sent, tooMuch) << beginning;
    }
}

TEST_F(HttpServerTest, partsOfAReplyAreNotToBeHad) {
    // The address ends in a slash, which the client's constructor must not get.
    httplib::Client client(server.address().substr(0, server.address().size() - 1));
    std::string ranges = "bytes=0-9";
    for (int i = 0; i < 500; ++i) ranges += ",0-9";
    // The 501 ranges of ten bytes must bring the whole page once, with 200 instead of 206.
    const auto whole = client.Get("/"), parts = client.Get("/", {{"Range", ranges}});
    ASSERT_TRUE(whole && parts);
    EXPECT_EQ(parts->status, 200);
    EXPECT_EQ(parts->body.size(), whole->body.size());
}

}  // namespace
