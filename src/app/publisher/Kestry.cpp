#include "app/data/LoginData.h"
#include "app/data/PlayerData.h"
#include "app/publisher/Publishers.h"
#include "app/util/GameConf.h"
#include "core/Format.h"

namespace {

class KestryAndroidVN : public SSOAdapter {
public:
    void login() override { callHost("login"); }
    void showUserCenter() override { callHost("showUserCenter"); }
    void pay(const Purchase& p, Answer, Answer) override {
        const std::string server = loginData->getSelectedServer()["id"].text(DEFAULT_SERVER_CODE);
        callHost("pay", {p.productId, server, gameConf->PCLId, formatNumber(playerData->getId())});
    }
    // The package has it and does nothing.
    void share(const SharedPicture&, Answer, Answer) override {}
};

class KestryIOSVN : public SSOAdapter {
public:
    void login() override { call("showLoinView"); }
    void showUserCenter() override { call("showUserInfoView"); }
    // The publisher sells from a list of its own.
    void pay(const Purchase&, Answer, Answer) override { call("showPaymentView"); }

private:
    static void call(std::string_view method) { nativeBridge.call("KestryUtil", method); }
};

}  // namespace

std::unique_ptr<SSOAdapter> makeKestryAndroidVN() { return std::make_unique<KestryAndroidVN>(); }
std::unique_ptr<SSOAdapter> makeKestryIOSVN() { return std::make_unique<KestryIOSVN>(); }
