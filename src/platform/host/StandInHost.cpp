#include "platform/host/StandInHost.h"

#include <algorithm>
#include <utility>

#include "core/Json.h"
#include "core/Log.h"
#include "platform/Codec.h"
#include "platform/Device.h"
#include "platform/Settings.h"
#include "platform/host/HostProofs.h"

StandInHost standInHost;

namespace {

constexpr const char* signedInName = "HOST_SIGNED_IN";

struct Offer {
    const char* id;
    int diamonds;
};
constexpr Offer offers[] = {{"puppet_parade", 60}, {"lantern_line", 100}, {"paper_fleet", 150}};

// Lines of "key=value", as some publishers hand over their records.
std::string lineValue(const std::string& text, const std::string& key) {
    const std::size_t start = ("\n" + text).find("\n" + key + "=");
    if (start == std::string::npos) return {};
    const std::size_t from = start + key.size() + 1;
    return text.substr(from, text.find('\n', from) - from);
}

}  // namespace

StandInHost::StandInHost() : frontEnd_(std::make_unique<SettledFrontEnd>()) {}

void StandInHost::open(const std::string& edition) {
    edition_ = edition;
    nativeBridge.withdrawAll();
    nativeBridge.hostClass = "";
    if (edition.starts_with("ANDROID_")) provideAndroid();
    if (edition.starts_with("IOS_")) provideIos();
}

void StandInHost::poll(std::int64_t now) {
    now_ = now;
    for (const auto& answer : std::exchange(answers_, {})) answer();

    const auto due = std::stable_partition(notifications_.begin(), notifications_.end(),
                                           [&](const Notification& notification) { return notification.time > now; });
    const std::vector<Notification> shown(due, notifications_.end());
    notifications_.erase(due, notifications_.end());
    for (const Notification& notification : shown) frontEnd_->showNotification(notification.text);
}

void StandInHost::provide(const char* className, const char* method, std::function<void(const HostArguments&)> call) {
    nativeBridge.provide(className, method, [call = std::move(call)](const HostArguments& arguments) {
        call(arguments);
        return Value();
    });
}

// --- the calls of each edition's package

void StandInHost::provideAndroid() {
    using Arguments = HostArguments;
    nativeBridge.hostClass = activity;
    const bool isQz = edition_.find("_QZ_") != std::string::npos;
    const bool isHalvane = edition_.find("_HALVANE_") != std::string::npos;

    provide(activity, "localNotificationPush", [this](const Arguments& a) { notifyAfter(a[0], a[1]); });
    provide(activity, "localNotificationCancel", [this](const Arguments&) { notifications_.clear(); });
    provide(activity, "clipString", [](const Arguments& a) { device::copyText(a[0].text()); });
    provide(activity, "logoutSDK", [this](const Arguments&) { signOut(); });
    provide(activity, "showUserCenter", [this](const Arguments&) { showUserCenter(); });
    provide(activity, "userCenter", [this](const Arguments&) { showUserCenter(); });
    provide(activity, "share", [this](const Arguments& a) {
        share({a[5].text(), a[6].text(), a[7].text(), a[8].text(), a[9].text()}, a.function(0), a.function(1));
    });
    for (const auto& [method, page] : {std::pair{"customService", "customerService"},
                                       {"openWebview", "events"},
                                       {"openPlatform", "platform"},
                                       {"share_doriel", "platform"}})
        provide(activity, method, [this, page = page](const Arguments&) { frontEnd_->showPage(page); });
    for (const char* method : {"initGameInfo", "doSendRoleInfo", "logEvent", "flurryLogEvents", "flurrySetUserid"})
        provide(activity, method, [](const Arguments&) {});

    provide(activity, "login", [this, isQz](const Arguments& a) {
        signIn([isQz, this, callback = a.size() ? a.function(0) : nullptr](const HostAccount& account) {
            const std::string token = accountToken(account.id);
            if (callback) return callback(account.id + "," + token);
            nativeBridge.hostCalls("androidLoginSucc",
                                   {isQz ? "uid=" + account.id + "\ntoken=" + token + "\nts=" + std::to_string(now_)
                                         : account.id + "-vo-" + token});
        });
    });
    provide(activity, "loginOut", [this](const Arguments& a) {
        signOut();
        a.function(0)({});
    });
    nativeBridge.provide(activity, "getAccountName", [this](const Arguments&) { return Value(account_.name); });

    provide(activity, "pay", [this, isQz, isHalvane](const Arguments& a) {
        if (isQz) return pay({a[3].text(), "", "", a[5].text()}, a.function(0), a.function(1));
        if (isHalvane) return pay({a[0].text(), "", "", a[1].text()}, nullptr, nullptr);
        if (edition_.find("_KESTRY_") != std::string::npos) {
            const std::string passThrough = a[1].text() + "$" + a[3].text() + "$" + a[2].text() + "$" + a[0].text();
            return pay({a[0].text(), "", "", passThrough}, nullptr, nullptr);
        }
        if (edition_.find("_BEXWELL_") != std::string::npos) {
            const std::string order = a[0].text();
            return pay({lineValue(order, "goodsId"), lineValue(order, "goodsName"), lineValue(order, "amont"),
                        lineValue(order, "extrasParams")},
                       nullptr, nullptr);
        }
        pay({a[2].text(), a[5].text(), a[4].text(), a[6].text()}, a.function(0), a.function(1));
    });

    if (!isHalvane) return;
    // This publisher's log-in lives in a class of its own, which the game finds in the settings.
    settings.set("HK_PACKAGENAME", activity);
    provideOffers();
}

void StandInHost::provideIos() {
    using Arguments = HostArguments;
    const char* bridge = "PlatformUtil";
    nativeBridge.hostClass = bridge;

    provide(bridge, "getDeviceToken", [this](const Arguments& a) {
        answerLater([listener = a.function("listener")] {
            listener(Value::table({{"devicetoken", md5(settings.get(signedInName).text("device"))}}));
        });
    });
    provide(bridge, "localNotificationPush", [this](const Arguments& a) { notifyAfter(a["time"], a["message"]); });
    provide(bridge, "cancelNotiPush", [this](const Arguments&) { notifications_.clear(); });
    provide(bridge, "initGameInfoRoleId", [](const Arguments&) {});
    provide(bridge, "showCenter", [this](const Arguments&) { showUserCenter(); });
    provide(bridge, "pay", [this](const Arguments& a) {
        pay({a["productId"].text(), a["productName"].text(), a["realPrice"].text(), a["extInfo"].text()},
            a.function("succListener"), a.function("failedListener"));
    });
    provide(bridge, "facebookShare", [this](const Arguments& a) {
        share({a["title"].text(), a["caption"].text(), a["description"].text(), a["link"].text(), a["picture"].text()},
              a.function("succListener"), a.function("failedListener"));
    });
    for (const auto& [method, page] : {std::pair{"inviteInfo", "invite"},
                                       {"customService", "customerService"},
                                       {"openWebview", "events"},
                                       {"openPlatform", "platform"},
                                       {"share_doriel", "platform"}})
        provide(bridge, method, [this, page = page](const Arguments&) { frontEnd_->showPage(page); });
    provide("FlurryAnalyticUtil", "logEvent", [](const Arguments&) {});
    for (const char* method : {"FlurryLogEvent", "FlurrySetUserId"})
        provide("ThirdSdk", method, [](const Arguments& a) { a.function("listener")({}); });

    const auto logIn = [this](const Arguments&) {
        signIn([this](const HostAccount& account) {
            nativeBridge.hostCalls("loginGame", {account.id, accountToken(account.id), now_});
        });
    };
    provide(bridge, "login", logIn);
    if (edition_.find("_ORVEL_") != std::string::npos)
        provide("PlatformOrvel", "logoutSDK", [this](const Arguments&) { signOut(); });

    if (edition_.find("_KESTRY_") == std::string::npos) return;
    provide("KestryUtil", "showLoinView", logIn);
    provide("KestryUtil", "showUserInfoView", [this](const Arguments&) { showUserCenter(); });
    provide("KestryUtil", "setCharacterWithCharacterName", [](const Arguments&) {});
    // This publisher sells from a list of its own.
    provide("KestryUtil", "showPaymentView", [this](const Arguments&) { frontEnd_->showPage("platform"); });
}

void StandInHost::provideOffers() {
    using Arguments = HostArguments;
    const auto isDone = [this](const std::string& id) {
        return std::find(doneOffers_.begin(), doneOffers_.end(), id) != doneOffers_.end();
    };
    provide(activity, "getMoreApp", [this](const Arguments&) { frontEnd_->showPage("moreApps"); });
    provide(activity, "Diamond", [this, isDone](const Arguments&) {
        std::string lines;
        for (const Offer& offer : offers)
            lines +=
                std::string(offer.id) + "=" +
                toJson(Value::table(
                    {{"reward_data", offer.diamonds}, {"done_ack", isDone(offer.id)}, {"reward_app_id", offer.id}})) +
                "\n";
        answerLater([lines] { nativeBridge.hostCalls("getDiamondDataSuccess", {lines}); });
    });
    provide(activity, "doFreeRewardClick", [this](const Arguments& a) { doneOffers_.push_back(a[0].text()); });
    provide(activity, "doFreeRewardGet", [this, isDone](const Arguments& a) {
        const std::string id = a[0].text();
        const auto offer =
            std::find_if(std::begin(offers), std::end(offers), [&](const Offer& o) { return o.id == id; });
        if (offer == std::end(offers) || !isDone(id))
            return answerLater([] { nativeBridge.hostCalls("downLoadRewardFail"); });
        std::erase(doneOffers_, id);
        answerLater([diamonds = offer->diamonds] {
            nativeBridge.hostCalls("downLoadRewardSuccess", {toJson(Value::table({{"reward_data", diamonds}}))});
        });
    });
}

// --- what the calls do

void StandInHost::signIn(std::function<void(const HostAccount&)> answer) {
    const auto accept = [this, answer = std::move(answer)](const std::string& name) {
        account_.name = name;
        account_.id = md5("account " + name).substr(0, 16);
        answerLater([this, answer] { answer(account_); });
    };
    if (const std::string name = settings.get(signedInName).text(); !name.empty()) return accept(name);
    if (signingIn_) return;
    signingIn_ = true;
    frontEnd_->askPlayerName([this, accept](std::optional<std::string> name) {
        signingIn_ = false;
        if (!name || name->empty()) return;
        settings.set(signedInName, *name);
        accept(*name);
    });
}

void StandInHost::signOut() {
    account_ = {};
    settings.remove(signedInName);
}

void StandInHost::showUserCenter() {
    frontEnd_->showUserCenter(account_, [this] {
        signOut();
        answerLater([] { nativeBridge.hostCalls("logoutGame"); });
    });
}

void StandInHost::pay(const HostPurchase& purchase, HostFunction success, HostFunction failure) {
    const auto end = [purchase, success, failure](const std::string& orderId, bool paid) {
        if (paid && success) return success({});
        if (!paid && failure) return failure({});
        if (paid) return nativeBridge.hostCalls("paySuccess", {orderId, purchase.passThrough});
        nativeBridge.hostCalls("payFailed", {"1", "the payment was refused"});
    };
    if (whenCovered) whenCovered(true);
    frontEnd_->askPayment(purchase, [this, purchase, end](HostAnswer answer) {
        // Others pay, too, in the same second.
        const std::string orderId = account_.id + std::to_string(now_) + "-" + std::to_string(++orders_);
        answerLater([this, answer, orderId, purchase, end] {
            if (answer == HostAnswer::Done && reportOrder)
                return reportOrder(orderId, purchase.passThrough, [this, orderId, end](bool accepted) {
                    if (whenCovered) whenCovered(false);
                    end(orderId, accepted);
                });
            if (whenCovered) whenCovered(false);
            if (answer != HostAnswer::Left) end(orderId, answer == HostAnswer::Done);
        });
    });
}

void StandInHost::share(const HostShare& share, HostFunction success, HostFunction failure) {
    frontEnd_->askShare(share, [this, success, failure](HostAnswer answer) {
        if (answer == HostAnswer::Left) return;
        const HostFunction& listener = answer == HostAnswer::Done ? success : failure;
        answerLater([listener] { listener({}); });
    });
}

void StandInHost::notifyAfter(const Value& seconds, const Value& text) {
    notifications_.push_back({now_ + seconds.integer(), text.text()});
}
