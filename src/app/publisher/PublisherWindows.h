#pragma once
// What the player sees of the stand-in publisher (platform/host/): its windows for signing in, paying, sharing
// and the account. In the store editions they are not the game's.

#include "platform/host/HostFrontEnd.h"

class PublisherWindows : public HostFrontEnd {
public:
    void askPlayerName(std::function<void(std::optional<std::string>)> answer) override;
    void askPayment(const HostPurchase& purchase, std::function<void(HostAnswer)> answer) override;
    void askShare(const HostShare& share, std::function<void(HostAnswer)> answer) override;
    void showUserCenter(const HostAccount& account, std::function<void()> signOut) override;
    void showPage(const std::string& page) override;
    void showNotification(const std::string& text) override;
};
