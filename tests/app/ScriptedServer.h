#pragma once
// A server that answers what a test tells it to, also what no honest server would. For honest play there
// is the local game server.

#include <httplib.h>

#include <atomic>
#include <chrono>
#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "platform/Codec.h"

class ScriptedServer {
public:
    struct Request {
        std::string path, action, parameters, sign;
        httplib::Headers headers;
        std::string header(const char* name) const {
            const auto found = headers.find(name);
            return found == headers.end() ? "-" : found->second;
        }
    };
    // The bytes of a reply; `wrap` makes them from JSON.
    using Answer = std::function<std::string(const Request&)>;
    // What becomes of a reply: a silent line holds it back until the line works again.
    enum class Line { Works, Silent, Breaks };

    explicit ScriptedServer(Answer answer) : answer_(std::move(answer)) {
        server_.Get(".*", [this](const httplib::Request& http, httplib::Response& reply) {
            const Request request{http.path, http.get_param_value("action"), http.get_param_value("params"),
                                  http.get_param_value("sign"), http.headers};
            constexpr const char* bytes = "application/octet-stream";
            {
                const std::lock_guard lock(mutex_);
                requests_.push_back(request);
                reply.set_content(answer_(request), bytes);
            }
            while (line == Line::Silent) std::this_thread::sleep_for(std::chrono::milliseconds(1));
            if (line != Line::Breaks) return;
            reply.body.clear();
            reply.set_content_provider(1, bytes, [](auto&&...) { return false; });
        });
        server_.set_keep_alive_max_count(1);
        port_ = server_.bind_to_any_port("127.0.0.1");
        thread_ = std::thread([this] { server_.listen_after_bind(); });
        while (!server_.is_running()) std::this_thread::yield();
    }
    ~ScriptedServer() {
        line = Line::Works;
        server_.stop();
        thread_.join();
    }

    std::string address(const char* path = "/public/") const {
        return "http://127.0.0.1:" + std::to_string(port_) + path;
    }
    std::vector<Request> requests() {
        const std::lock_guard lock(mutex_);
        return requests_;
    }
    void answer(Answer answer) {
        const std::lock_guard lock(mutex_);
        answer_ = std::move(answer);
    }

    std::atomic<Line> line = Line::Works;

    static std::string wrap(const std::string& json) { return std::string(32, 's') + gzip(json); }

private:
    httplib::Server server_;
    std::thread thread_;
    std::mutex mutex_;
    Answer answer_;
    std::vector<Request> requests_;
    int port_ = 0;
};
