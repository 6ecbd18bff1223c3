#include "app/data/LoginData.h"
#include "app/publisher/Publishers.h"
#include "app/util/Globle.h"
#include "app/util/PlatformUtil.h"
#include "platform/Settings.h"

namespace {

class HalvaneAndroid : public SSOAdapter {
public:
    // The log-in lives in a class of its own.
    explicit HalvaneAndroid(std::string loginClass) : loginClass_(std::move(loginClass)) {}

    void login() override { nativeBridge.call(loginClass_, "login", {HostFunction(takeAccount)}); }
    void pay(const Purchase& p, Answer, Answer) override {
        ISPAY = true;
        callHost("pay", {p.productId, p.extInfo, loginData->getUid()});
    }

private:
    const std::string loginClass_;
};

}  // namespace

// The package says in the settings which class it is.
std::unique_ptr<SSOAdapter> makeHalvaneAndroidEn() {
    return std::make_unique<HalvaneAndroid>(settings.get("HK_PACKAGENAME").text());
}
std::unique_ptr<SSOAdapter> makeHalvaneAndroidEnH5() { return std::make_unique<HalvaneAndroid>(PACKAGE_NAME()); }
