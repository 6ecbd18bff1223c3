#include "app/publisher/PublisherWindows.h"

#include "app/data/CashShopData.h"
#include "app/data/LoginData.h"
#include "app/data/PlayerData.h"
#include "app/ui/Window.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "scene/Texture.h"

namespace {

// Answers once: what the player decides, or, if the window goes in any other way, that nothing was decided.
template <class Answer>
class AskingWindow : public Window {
public:
    AskingWindow(std::string_view layout, std::function<void(Answer)> answer, Answer left)
        : Window(layout), answer_(std::move(answer)), left_(std::move(left)) {}
    ~AskingWindow() override { give(std::move(left_)); }

protected:
    void decide(Answer decision) {
        closeAfter([&] { give(std::move(decision)); });
    }
    void closeItemHandler() override { decide(left_); }

private:
    void give(Answer decision) {
        if (const auto answer = std::exchange(answer_, nullptr)) answer(std::move(decision));
    }

    std::function<void(Answer)> answer_;
    Answer left_;
};

class SignInWindow : public AskingWindow<std::optional<std::string>> {
public:
    explicit SignInWindow(std::function<void(std::optional<std::string>)> answer)
        : AskingWindow("PublisherSignIn", std::move(answer), std::nullopt) {
        onTap("signInItem", &SignInWindow::signIn);
        EditBox* name = owner.get<EditBox>("playerName");
        name->whenReturned = [this] { signIn(); };
        name->focus();
    }

private:
    void signIn() {
        EditBox* box = owner.get<EditBox>("playerName");
        const std::string& typed = box->text();
        const std::size_t first = typed.find_first_not_of(' ');
        if (first == std::string::npos) return box->focus();
        decide(typed.substr(first, typed.find_last_not_of(' ') - first + 1));
    }
};

// As the shop writes it; the publisher is told a bare number.
std::string priceOf(const HostPurchase& purchase) {
    for (const CashProduct& product : cashShopData->getCashShopData())
        if (product.config["itemId"].text() == purchase.productId) return product.config["priceShow"].text();
    return purchase.price;
}

class PaymentWindow : public AskingWindow<HostAnswer> {
public:
    PaymentWindow(const HostPurchase& purchase, std::function<void(HostAnswer)> answer)
        : AskingWindow("PublisherPayment", std::move(answer), HostAnswer::Left) {
        setText("product", purchase.productName.empty() ? purchase.productId : purchase.productName);
        setText("price", priceOf(purchase));
        onTap("payItem", [this] { decide(HostAnswer::Done); });
        onTap("declineItem", [this] { decide(HostAnswer::Refused); });
    }
};

class ShareWindow : public AskingWindow<HostAnswer> {
public:
    ShareWindow(const HostShare& share, std::function<void(HostAnswer)> answer)
        : AskingWindow("PublisherShare", std::move(answer), HostAnswer::Left) {
        setText("caption", share.title);
        setText("description", share.description);
        onTap("shareItem", [this] { decide(HostAnswer::Done); });
        onTap("declineItem", [this] { decide(HostAnswer::Refused); });
        showPicture(share.picture);
    }

private:
    void showPicture(const std::string& file) {
        if (file.empty()) return;
        // The game saves each picture under the same name.
        dropUnusedTextures();
        showFitting(*owner.node("picture"), file);
    }
};

class UserCenterWindow : public Window {
public:
    UserCenterWindow(const HostAccount& account, const std::function<void()>& signOut) : Window("PublisherUserCenter") {
        setText("account", account.name);
        setText("accountId", account.id);
        setText("team", playerData->getName());
        setText("server", loginData->getSelectedServer()["serverName"].text());
        onTap("signOutItem", [this, signOut] { closeAfter(signOut); });
    }
};

class PageWindow : public Window {
public:
    explicit PageWindow(const std::string& page) : Window("PublisherPage") {
        setText("title", LocalizedString("publisher." + page));
    }
};

}  // namespace

void PublisherWindows::askPlayerName(std::function<void(std::optional<std::string>)> answer) {
    showWindow(std::make_shared<SignInWindow>(std::move(answer)), Height::Publisher);
}

void PublisherWindows::askPayment(const HostPurchase& purchase, std::function<void(HostAnswer)> answer) {
    showWindow(std::make_shared<PaymentWindow>(purchase, std::move(answer)), Height::Publisher);
}

void PublisherWindows::askShare(const HostShare& share, std::function<void(HostAnswer)> answer) {
    showWindow(std::make_shared<ShareWindow>(share, std::move(answer)), Height::Publisher);
}

void PublisherWindows::showUserCenter(const HostAccount& account, std::function<void()> signOut) {
    showWindow(std::make_shared<UserCenterWindow>(account, signOut), Height::Publisher);
}

void PublisherWindows::showPage(const std::string& page) {
    showWindow(std::make_shared<PageWindow>(page), Height::Publisher);
}

void PublisherWindows::showNotification(const std::string& text) {
    Panel* banner = showWindow(std::make_shared<Panel>("PublisherNotification", retina), Height::Publisher);
    banner->setText("text", text);
    const Vec2 place = banner->position(), away = place + Vec2{0, 100 * retina};
    banner->setPosition(away);
    banner->run(sequence(easeBackOut(moveTo(0.3, place)), delay(4), moveTo(0.3, away), removeSelf()));
}
