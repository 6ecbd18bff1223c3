#include "server/HttpServer.h"

#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <array>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace {

using Clock = std::chrono::steady_clock;
using namespace std::chrono_literals;

// Each takes a thread while it is open.
constexpr std::size_t mostConnections = 500;
// Requests have no bodies: this is the address with the headers.
constexpr std::size_t largestRequest = 64 << 10;
constexpr auto longestRequest = 10s, longestReply = 120s;
// How long a connection waits for its next request. The first may come late: a busy game connects in one frame and
// asks in another.
constexpr auto longestPause = 1s;

// Begins a thread when all are busy, and keeps it for the next connections.
class Threads : public httplib::TaskQueue {
public:
    void enqueue(std::function<void()> task) override {
        const std::lock_guard lock(mutex_);
        tasks_.push_back(std::move(task));
        if (tasks_.size() > idle_ && threads_.size() < mostConnections) threads_.emplace_back([this] { work(); });
        changed_.notify_one();
    }

    void shutdown() override {
        {
            const std::lock_guard lock(mutex_);
            ends_ = true;
        }
        changed_.notify_all();
        for (std::thread& thread : threads_) thread.join();
    }

private:
    void work() {
        std::unique_lock lock(mutex_);
        for (;;) {
            ++idle_;
            changed_.wait(lock, [this] { return ends_ || !tasks_.empty(); });
            --idle_;
            if (tasks_.empty()) return;
            const std::function<void()> task = std::move(tasks_.front());
            tasks_.pop_front();
            lock.unlock();
            task();
            lock.lock();
        }
    }

    std::mutex mutex_;
    std::condition_variable changed_;
    std::deque<std::function<void()>> tasks_;
    std::vector<std::thread> threads_;
    std::size_t idle_ = 0;
    bool ends_ = false;
};

// Reads and writes until the time or the size that one request may have is used up.
class Connection : public httplib::Stream {
public:
    explicit Connection(socket_t socket) : socket_(socket) {}
    ~Connection() override {
        ::shutdown(socket_, SHUT_RDWR);
        ::close(socket_);
    }

    bool hasRequest(Clock::duration patience) const { return next_ < end_ || isReady(POLLIN, Clock::now() + patience); }
    void beginRequest() {
        left_ = largestRequest;
        readUntil_ = Clock::now() + longestRequest;
        writeUntil_ = Clock::now() + longestReply;
    }

    bool isUsedUp() const { return left_ == 0 || Clock::now() > readUntil_; }

    bool is_readable() const override { return next_ < end_ || isReady(POLLIN, readUntil_); }
    bool is_writable() const override { return isReady(POLLOUT, writeUntil_); }
    // The library reads byte by byte.
    ssize_t read(char* bytes, std::size_t size) override {
        if (next_ == end_) {
            const ssize_t received = is_readable() ? ::recv(socket_, buffer_.data(), buffer_.size(), 0) : -1;
            if (received <= 0) return received;
            next_ = 0;
            end_ = static_cast<std::size_t>(received);
        }
        size = std::min({size, end_ - next_, left_});
        std::copy_n(buffer_.data() + next_, size, bytes);
        next_ += size;
        left_ -= size;
        return static_cast<ssize_t>(size);
    }
    ssize_t write(const char* bytes, std::size_t size) override {
        return is_writable() ? ::send(socket_, bytes, size, MSG_NOSIGNAL | MSG_DONTWAIT) : -1;
    }
    void get_remote_ip_and_port(std::string&, int&) const override {}
    void get_local_ip_and_port(std::string&, int&) const override {}
    socket_t socket() const override { return socket_; }

private:
    bool isReady(short events, Clock::time_point until) const {
        const auto left = std::chrono::ceil<std::chrono::milliseconds>(until - Clock::now());
        pollfd state{socket_, events, 0};
        return left > 0ms && ::poll(&state, 1, static_cast<int>(left.count())) > 0;
    }

    const socket_t socket_;
    std::array<char, 4096> buffer_{};
    std::size_t next_ = 0, end_ = 0, left_ = 0;
    Clock::time_point readUntil_, writeUntil_;
};

}  // namespace

HttpServer::HttpServer() {
    new_task_queue = [] { return new Threads; };
    set_tcp_nodelay(true);
}

int HttpServer::bind(const std::string& host, int port) {
    if (port == 0)
        port = bind_to_any_port(host.c_str());
    else if (!bind_to_port(host.c_str(), port))
        return 0;
    if (port <= 0) return 0;
    // The library lets five callers wait at the door; others would come back a second later.
    ::listen(svr_sock_, SOMAXCONN);
    return port;
}

bool HttpServer::process_and_close_socket(socket_t socket) {
    Connection connection(socket);
    const auto isWanted = [&](Clock::duration patience) {
        for (const auto end = Clock::now() + patience; Clock::now() < end && svr_sock_ != INVALID_SOCKET;)
            if (connection.hasRequest(20ms)) return true;
        return false;
    };
    bool isLast = false;
    for (Clock::duration patience = longestRequest; !isLast && isWanted(patience); patience = longestPause) {
        connection.beginRequest();
        // Each range would bring a copy of the reply, and no client asks for any.
        const auto dropRanges = [](httplib::Request& request) { request.ranges.clear(); };
        if (!process_request(connection, false, isLast, dropRanges) || connection.isUsedUp()) break;
    }
    return true;
}
