/*
 * Tells which edition is running by PLATFORM, and passes calls between the game and its host.
 * Tests of edition and language need a row in the table, while those of channel and device look at
 * the id's text alone. The PlatformUtil constructor registers the host's callbacks, which become
 * notifications or direct calls. Outgoing requests choose their form by device, and do nothing
 * when the id has neither prefix.
 */
#include "app/util/PlatformUtil.h"

#include <algorithm>

#include "app/MyApp.h"
#include "app/util/Common.h"
#include "app/util/GameConf.h"
#include "app/util/Globle.h"
#include "app/util/NotifyName.h"
#include "core/Log.h"
#include "platform/Audio.h"
#include "platform/Device.h"
#include "platform/NativeBridge.h"
#include "scene/Armature.h"
#include "scene/Director.h"
#include "scene/Texture.h"

namespace {

// Ids are compared whole, so "IOS_ORVEL_VN_VN" and "IOS_ORVEL_VN_VN_OFFICIAL" need a row each. An
// id without a row fails every isLang test even if its prefix names a device.
constexpr Edition editions[] = {
    {"IOS_ORVEL_ZH", "sc", 'B'},
    {"ANDROID_ORVEL_ZH", "sc", 'C'},
    {"IOS_ORVEL_XM_ZH", "sc", 'D'},
    {"ANDROID_ORVEL_XM_ZH", "sc", 'D'},
    {"IOS_ORVEL_XM_EN", "en", 'E'},
    {"ANDROID_ORVEL_XM_EN", "en", 'E'},
    {"IOS_ORVEL_VN_VN", "vn", 'F'},
    {"IOS_ORVEL_VN_VN2", "vn", 'F'},
    {"ANDROID_ORVEL_VN_VN", "vn", 'F'},
    {"IOS_ORVEL_VN_VN_OFFICIAL", "vn", 'F'},
    {"ANDROID_ORVEL_VN_VN_OFFICIAL", "vn", 'F'},
    {"IOS_ORVEL_TW_TC", "tc", 'G'},
    {"ANDROID_ORVEL_TW_TC", "tc", 'G'},
    {"IOS_ORVEL_TW_TC_OFFICIAL", "tc", 'G'},
    {"ANDROID_ORVEL_TW_TC_OFFICIAL", "tc", 'G'},
    {"ANDROID_KESTRY_VN_VN", "vn", 'F'},
    {"IOS_KESTRY_VN_VN", "vn", 'F'},
    {"IOS_ORVEL_DEBUG_ZH", "sc", 'B'},
    {"ANDROID_ORVEL_VN_VN_GP", "vn", 'F'},
    {"ANDROID_HALVANE_EN", "en", 'A'},
    {"ANDROID_HALVANE_EN_H5", "en", 'A'},
    {"ANDROID_BEXWELL_BT", "sc", 'H'},
    {"ANDROID_QZ_TW", "tc", 'I'},
    {"IOS_QZ_TW", "tc", 'I'},
    {"ANDROID_QZ_EN", "en", 'J'},
    {"IOS_QZ_EN", "en", 'J'},
    {"ANDROID_QZ_CN", "sc", 'K'},
};

// The host's answer to the log-in of Android editions.
void androidLoginSucc(const std::string& account) {
    // These editions send a query string, such as "uid=7&token=ab&ts=9"; the others join account
    // and token with "-vo-" and have no time to give.
    if (isChannel("_QZ_")) {
        const Value record = parseQueryString(account);
        return notifications.post(NOTI_LOGIN, {record["uid"].text(), record["token"].text(), record["ts"]});
    }
    // In "7-vo-ab" the separator is at 1, so the uid is "7" and the token starts at 1 + 4 = 5. The
    // first separator counts: a token may contain another one, a uid may not.
    const std::size_t separator = account.find("-vo-");
    if (separator == std::string::npos) return trace("the publisher's log-in gave no account");
    notifications.post(NOTI_LOGIN, {account.substr(0, separator), account.substr(separator + 4), {}});
}

using Arguments = std::vector<Value>;

// The host may send fewer arguments than expected; a missing one reads as an empty string.
std::string text(const Arguments& arguments, std::size_t place) {
    return place < arguments.size() ? arguments[place].text() : std::string();
}

}  // namespace

const std::span<const Edition> PLATFORM_TABLE{editions};
std::string PLATFORM;
Module<PlatformUtil> platformUtil{"app/util/PlatformUtil"};

const Edition* runningEdition() {
    const auto found = std::find_if(std::begin(editions), std::end(editions),
                                    [](const Edition& edition) { return edition.id == PLATFORM; });
    // The row lies in a constant array, so the pointer stays valid for the whole run.
    return found == std::end(editions) ? nullptr : found;
}

bool isPlatform(std::string_view edition) {
    const Edition* running = runningEdition();
    return running && running->id == edition;
}

bool isLang(std::string_view language) {
    const Edition* running = runningEdition();
    return running && running->language == language;
}

// Matches anywhere in the id: "_QZ_" covers both "IOS_QZ_EN" and "ANDROID_QZ_CN".
bool isChannel(std::string_view channel) { return PLATFORM.find(channel) != std::string::npos; }

bool isIosDevice() { return PLATFORM.starts_with("IOS_"); }
bool isAndroidDevice() { return PLATFORM.starts_with("ANDROID_"); }

std::string PACKAGE_NAME() { return nativeBridge.hostClass; }

// The handlers capture nothing of this object, so none of them depends on how long it lives.
PlatformUtil::PlatformUtil() {
    nativeBridge.onHostCall("loginGame", [](const Arguments& a) {
        // The third argument, the time, is optional; without it the notice carries an absent
        // Value.
        notifications.post(NOTI_LOGIN, {text(a, 0), text(a, 1), a.size() > 2 ? a[2] : Value()});
    });
    nativeBridge.onHostCall("androidLoginSucc", [](const Arguments& a) { androidLoginSucc(text(a, 0)); });
    nativeBridge.onHostCall("paySuccess", [](const Arguments& a) {
        notifications.post(NOTI_PAY_SUCCESS, {text(a, 0), text(a, 1)});
    });
    nativeBridge.onHostCall("payFailed", [](const Arguments& a) {
        notifications.post(NOTI_PAY_FAILED, {text(a, 0), text(a, 1)});
    });
    // Screens that share hear of the outcome through the functions that they hand over.
    for (const char* name : {"shareSuccess", "shareFailed", "shareCanceled", "inviteSuccess"})
        nativeBridge.onHostCall(name, [name](const Arguments&) { trace(name); });
    nativeBridge.onHostCall("receiveMemoryWarning", [](const Arguments&) { freeUnusedMemory(); });
    nativeBridge.onHostCall("logoutGame", [](const Arguments&) { logoutGame(); });
}

// Does not wait for the host: it returns what is stored when the request comes back, which may
// still be empty. Each call made while the token is empty asks again, so callers can simply try
// later.
std::string PlatformUtil::getDeviceToken() {
    if (!isIosDevice() || !deviceToken_.empty()) return deviceToken_;
    nativeBridge.call("PlatformUtil", "getDeviceToken", {{"listener", HostFunction([](const Value& event) {
                                                              // The answer may come after a restart.
                                                              if (platformUtil.isLoaded())
                                                                  platformUtil->deviceToken_ =
                                                                      event["devicetoken"].text();
                                                          })}});
    return deviceToken_;
}

// iOS takes the arguments by name, Android by position, so the order of seconds and text matters
// there.
void localNotificationPush(double seconds, const std::string& text) {
    if (isIosDevice())
        nativeBridge.call(PACKAGE_NAME(), "localNotificationPush", {{"time", seconds}, {"message", text}});
    if (isAndroidDevice()) nativeBridge.call(PACKAGE_NAME(), "localNotificationPush", {seconds, text});
}

void cancelNotiPush() {
    // The two hosts name this differently, and iOS is also handed an empty callback.
    if (isIosDevice()) nativeBridge.call(PACKAGE_NAME(), "cancelNotiPush", {{"callback", HostFunction()}});
    if (isAndroidDevice()) nativeBridge.call(PACKAGE_NAME(), "localNotificationCancel");
}

void clipBoardCopy(const std::string& text) {
    if (isIosDevice()) device::copyText(text);
    if (isAndroidDevice()) nativeBridge.call(PACKAGE_NAME(), "clipString", {text});
}

// Only passes the request on. The client itself restarts when the host calls "logoutGame", which
// the constructor registers.
void relogin() {
    if (isIosDevice()) nativeBridge.call("PlatformOrvel", "logoutSDK");
    if (isAndroidDevice()) nativeBridge.call(PACKAGE_NAME(), "logoutSDK");
}

void logoutGame() {
    // Done before the wait, so that these listeners are gone during the 0.3 s until the restart.
    director.dropAllListeners();
    // On the global clock: whatever scene shows by then, the restart comes.
    director.after(0.3, [] { MyApp::restart(); }).release();
}

void freeUnusedMemory() {
    skeletons::unloadAll();
    dropUnusedTextures();
    audio::dropUnused();
}
