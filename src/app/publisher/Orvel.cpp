#include "app/publisher/Publishers.h"
#include "core/Format.h"

namespace {

class OrvelAndroidZH : public SSOAdapter {
public:
    void login() override { callHost("login"); }
    void showUserCenter() override { callHost("showUserCenter"); }
    void pay(const Purchase& p, Answer success, Answer failure) override {
        callHost("pay", {listener(success), listener(failure), p.productId, std::to_string(p.buyNum),
                         formatNumber(p.realPrice), p.productName, p.extInfo, p.notifyUrl});
    }
    void share(const SharedPicture& s, Answer success, Answer failure) override {
        callHost("share", {listener(success), listener(failure), s.space, s.object, s.action, s.title, s.caption,
                           s.description, s.link, s.picture});
    }
};

// No edition of the table uses it.
class OrvelAndroidRu : public OrvelAndroidZH {
public:
    void login() override { callHost("login", {HostFunction(takeAccount)}); }
    void showUserCenter() override { callHost("showUserCenter", {listener({})}); }
    void pay(const Purchase& p, Answer success, Answer failure) override {
        callHost("pay", {listener(success), listener(failure), p.productId, std::to_string(p.buyNum),
                         formatNumber(p.realPrice), p.productName, p.extInfo});
    }
};

class OrvelIOSZH : public SSOAdapter {
public:
    void login() override { callHost("login"); }
    void showUserCenter() override { callHost("showCenter"); }
    void pay(const Purchase& p, Answer success, Answer failure) override {
        callHost("pay", {{"succListener", listener(success)},
                         {"failedListener", listener(failure)},
                         {"productId", p.productId},
                         {"buyNum", p.buyNum},
                         {"realPrice", p.realPrice},
                         {"extInfo", p.extInfo},
                         {"productName", p.productName}});
    }
    void share(const SharedPicture& s, Answer success, Answer failure) override {
        callHost("facebookShare", sharing(s, std::move(success), std::move(failure)));
    }
    void initInvite(const Invitation& i) override { callHost("inviteInfo", invitation(i)); }
};

}  // namespace

std::unique_ptr<SSOAdapter> makeOrvelAndroidZH() { return std::make_unique<OrvelAndroidZH>(); }
std::unique_ptr<SSOAdapter> makeOrvelAndroidRu() { return std::make_unique<OrvelAndroidRu>(); }
std::unique_ptr<SSOAdapter> makeOrvelIOSZH() { return std::make_unique<OrvelIOSZH>(); }
