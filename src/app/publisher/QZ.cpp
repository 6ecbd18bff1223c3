#include "app/publisher/Publishers.h"
#include "app/util/Globle.h"

namespace {

class QZAndroidTw : public SSOAdapter {
public:
    void login() override { callHost("login"); }
    void showUserCenter() override { callHost("showUserCenter"); }
    void pay(const Purchase& p, Answer success, Answer failure) override {
        ISPAY = true;
        callHost("pay", {listener(success), listener(failure), p.cpOrderId, p.productId, std::to_string(p.roleLevel),
                         p.extInfo, p.ptype, p.pmode});
    }
    void share(const SharedPicture& s, Answer success, Answer failure) override {
        callHost("share", {listener(success), listener(failure), s.space, s.object, s.action, s.title, s.caption,
                           s.description, s.link, s.picture});
    }
    void customService(const TeamLevels& team) override { callHost("customService", {team.level, team.vipLevel}); }
    void openWebview(const TeamLevels& team) override { callHost("openWebview", {team.level, team.vipLevel}); }
    void openPlatform(const TeamLevels& team) override { callHost("openPlatform", {team.level, team.vipLevel}); }
};

class QZIosTw : public SSOAdapter {
public:
    void login() override { callHost("login"); }
    void showUserCenter() override { callHost("showCenter"); }
    void pay(const Purchase& p, Answer success, Answer failure) override {
        callHost("pay", {{"succListener", listener(success)},
                         {"failedListener", listener(failure)},
                         {"cpOrderId", p.cpOrderId},
                         {"productId", p.productId},
                         {"roleLevel", std::to_string(p.roleLevel)},
                         {"extInfo", p.extInfo},
                         {"ptype", p.ptype},
                         {"pmode", p.pmode}});
    }
    void share(const SharedPicture& s, Answer success, Answer failure) override {
        callHost("facebookShare", sharing(s, std::move(success), std::move(failure)));
    }
    void initInvite(const Invitation& i) override { callHost("inviteInfo", invitation(i)); }
    void customService(const TeamLevels& team) override { open("customService", team); }
    void openWebview(const TeamLevels& team) override { open("openWebview", team); }
    void openPlatform(const TeamLevels& team) override { open("openPlatform", team); }

private:
    static void open(std::string_view page, const TeamLevels& team) {
        callHost(page, {{"roleLevel", team.level}, {"vipLevel", team.vipLevel}});
    }
};

}  // namespace

std::unique_ptr<SSOAdapter> makeQZAndroidTw() { return std::make_unique<QZAndroidTw>(); }
std::unique_ptr<SSOAdapter> makeQZIosTw() { return std::make_unique<QZIosTw>(); }
