#pragma once
// HTTP GET on the main loop. Outcomes come in any order, from `poll`, never inside `get`.

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

struct HttpRequest {
    std::string url;
    // Sent in this order, as "Name:value".
    std::vector<std::string> headers;
    double timeoutSeconds = 30;
    std::string acceptEncoding;
    // A body above this size ends the request as failed.
    std::size_t largestBody = 64u << 20;
    std::function<void(std::int64_t received, std::int64_t total)> progress;
};

struct HttpOutcome {
    // 0, or numbered as libcurl does: 6 host not resolved, 7 no connection, 28 timed out.
    int errorCode = 0;
    std::string errorMessage;
    int status = 0;
    std::string body;
};

class Http {
public:
    using Handler = std::function<void(const HttpOutcome&)>;

    Http();
    ~Http();

    // Returns a number with which the request can be cancelled; a cancelled one calls nobody.
    int get(HttpRequest request, Handler handler);
    void cancel(int request);
    // Also closes the connections that wait for further requests.
    void cancelAll();
    bool isIdle() const;
    // Called once a frame.
    void poll();

private:
    struct Transfers;
    std::unique_ptr<Transfers> transfers_;
};

extern Http http;
