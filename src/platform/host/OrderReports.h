#pragma once
// Stands in for a publisher's server, which tells the game server of every order that was paid, and goes on until it
// hears that the order was taken. Open orders outlive the process.

#include <cstdint>
#include <functional>
#include <string>

#include "platform/Http.h"

class OrderReports {
public:
    // The address of the game server, asked for with each report.
    std::function<std::string()> gameServer;

    // Answers once: false when the game server refuses the order. When it cannot be reached, the player will get what
    // was bought later.
    void report(const std::string& orderId, const std::string& passThrough, std::function<void(bool isGood)> answer);
    // Called once a frame, also in the background.
    void poll(std::int64_t now);
    bool isReporting() const { return !http_.isIdle(); }

private:
    // The game and its restarts know nothing of it.
    Http http_;
    std::int64_t next_ = 0;
};
