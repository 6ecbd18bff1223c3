// No edition of the table uses these.

#include "app/MyApp.h"
#include "app/publisher/Publishers.h"
#include "scene/Director.h"

namespace {

class VaskAndroidSeaEn : public SSOAdapter {
public:
    void login() override { callHost("login", {HostFunction(takeAccount)}); }
    // The user centre is where the player signs out.
    void showUserCenter() override {
        callHost("logoutSDK");
        // Half a second passes between the sign-out and the restart, whereas the iOS class below
        // restarts at once.
        director.after(0.5, [] { MyApp::restart(); }).release();
    }
    void pay(const Purchase& p, Answer success, Answer failure) override {
        // The host gets these by position, so their order is part of the call: success before
        // failure, then server, role and state.
        callHost("pay",
                 {listener(success), listener(failure), p.serverId, p.serverName, p.roleId, p.roleName, p.state});
    }
};

class VaskIOSVN : public SSOAdapter {
public:
    void login() override {
        // The account comes as a table here, while takeAccount wants one text: uid 17 and token ab
        // are joined to "17,ab".
        call("doLogin", {{"listener", HostFunction([](const Value& account) {
                              takeAccount(account["uid"].text() + "," + account["token"].text());
                          })}});
    }
    void showUserCenter() override {
        call("logoutSDK");
        MyApp::restart();
    }
    void pay(const Purchase& p, Answer success, Answer failure) override {
        // Arguments go by name here, so the spelling of each key counts, as in roleID beside
        // serverId.
        call("doPayments", {{"succListener", listener(success)},
                            {"failedListener", listener(failure)},
                            {"serverId", p.serverId},
                            {"serverName", p.serverName},
                            {"roleID", p.roleId},
                            {"roleName", p.roleName},
                            {"state", p.state}});
    }

private:
    // The one way to the native class PlatformVask; a method without arguments sends an empty
    // list.
    static void call(std::string_view method, std::vector<HostArgument> arguments = {}) {
        nativeBridge.call("PlatformVask", method, std::move(arguments));
    }
};

}  // namespace

std::unique_ptr<SSOAdapter> makeVaskAndroidSeaEn() { return std::make_unique<VaskAndroidSeaEn>(); }
std::unique_ptr<SSOAdapter> makeVaskIOSVN() { return std::make_unique<VaskIOSVN>(); }
