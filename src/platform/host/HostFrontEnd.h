#pragma once
// What a player sees of the host: the publisher's own windows. Each opens, and answers later, once.

#include <functional>
#include <optional>
#include <string>

struct HostAccount {
    std::string name, id;
};

struct HostPurchase {
    std::string productId, productName, price;
    // Goes through to the game server: who gets what.
    std::string passThrough;
};

struct HostShare {
    std::string title, caption, description, link;
    // The path of a PNG.
    std::string picture;
};

// Left: the player closed the window without a decision, and the game never hears of it.
enum class HostAnswer { Done, Refused, Left };

class HostFrontEnd {
public:
    virtual ~HostFrontEnd() = default;

    // Answers with nothing when the player closes the window.
    virtual void askPlayerName(std::function<void(std::optional<std::string> name)> answer) = 0;
    virtual void askPayment(const HostPurchase& purchase, std::function<void(HostAnswer)> answer) = 0;
    virtual void askShare(const HostShare& share, std::function<void(HostAnswer)> answer) = 0;
    virtual void showUserCenter(const HostAccount& account, std::function<void()> signOut) = 0;
    // Pages of the publisher's platform: "customerService", "events", "platform", "invite", "moreApps".
    virtual void showPage(const std::string& page) = 0;
    virtual void showNotification(const std::string& text) = 0;
};

// Opens nothing and answers at once from the settings "HOST_PLAYER_NAME", "HOST_PAYMENT" and "HOST_SHARE"
// ("done", "refused", "left"), for runs without a player.
class SettledFrontEnd : public HostFrontEnd {
public:
    void askPlayerName(std::function<void(std::optional<std::string>)> answer) override;
    void askPayment(const HostPurchase& purchase, std::function<void(HostAnswer)> answer) override;
    void askShare(const HostShare& share, std::function<void(HostAnswer)> answer) override;
    void showUserCenter(const HostAccount& account, std::function<void()> signOut) override;
    void showPage(const std::string& page) override;
    void showNotification(const std::string& text) override;
};
