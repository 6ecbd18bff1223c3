#pragma once
// Stands in for the application that an edition's store package puts around the game: the publisher's
// log-in, payment, sharing and user centre, notifications, device token, offers. It behaves as such an
// SDK does: calls return at once, answers come later, through the names and in the forms that the
// edition's publisher uses.
//
// The player signs in with a name alone. It is remembered, so the next start needs no window.

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "platform/NativeBridge.h"
#include "platform/host/HostFrontEnd.h"

class StandInHost {
public:
    // The class path of the main activity, which takes all calls of Android editions.
    static constexpr const char* activity = "game/host/MainActivity";

    StandInHost();

    // Provides the calls of this edition's package; without an edition there are none.
    void open(const std::string& edition);
    void setFrontEnd(std::unique_ptr<HostFrontEnd> frontEnd) { frontEnd_ = std::move(frontEnd); }
    // Gives the answers that are due. Called once a frame, also in the background.
    void poll(std::int64_t now);

    // The publisher's window for payments covers the game, which then stands in the background.
    std::function<void(bool covered)> whenCovered;
    // The publisher's server reports a paid order to the game server and answers whether that worked.
    std::function<void(const std::string& orderId, const std::string& passThrough, std::function<void(bool)> answer)>
        reportOrder;

    struct Notification {
        std::int64_t time;
        std::string text;
    };
    const std::vector<Notification>& pendingNotifications() const { return notifications_; }

private:
    void provideAndroid();
    void provideIos();
    void provideOffers();
    void provide(const char* className, const char* method, std::function<void(const HostArguments&)> call);

    void signIn(std::function<void(const HostAccount&)> answer);
    void signOut();
    void showUserCenter();
    void pay(const HostPurchase& purchase, HostFunction success, HostFunction failure);
    void share(const HostShare& share, HostFunction success, HostFunction failure);
    void notifyAfter(const Value& seconds, const Value& text);
    void answerLater(std::function<void()> answer) { answers_.push_back(std::move(answer)); }

    std::string edition_;
    std::unique_ptr<HostFrontEnd> frontEnd_;
    HostAccount account_;
    bool signingIn_ = false;
    int orders_ = 0;
    std::int64_t now_ = 0;
    std::vector<std::function<void()>> answers_;
    std::vector<Notification> notifications_;
    std::vector<std::string> doneOffers_;
};

extern StandInHost standInHost;
