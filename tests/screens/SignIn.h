#pragma once
// Players on the real server, without the screens of the log-in. `frame` lets a little time pass.

#include <functional>

#include "app/data/ConfigFile.h"
#include "app/data/LoginData.h"
#include "app/network/EventDispatcher.h"
#include "app/util/Globle.h"
#include "app/util/NotifyName.h"
#include "app/util/PlatformUtil.h"
#include "platform/Http.h"
#include "platform/NativeBridge.h"
#include "platform/host/HostProofs.h"

using Frame = std::function<void()>;

inline Value askServer(const Frame& frame, HttpAction action, HttpParameters parameters) {
    // It may come when the test has gone on: what failed is asked again.
    const auto answer = std::make_shared<Value>();
    dispatcher.doAction(action, std::move(parameters), [answer](const Value& reply) { *answer = reply; });
    while (!http.isIdle()) frame();
    return (*answer)["info"];
}

// What the publisher says about who plays. Without one, everybody is who he says.
inline LoginNotice signIn(const Frame& frame) {
    if (!runningEdition()) return {"tester", accountToken("tester"), {}};
    LoginNotice notice;
    const Subscription heard = notifications.observe(NOTI_LOGIN, [&](const LoginNotice& n) { notice = n; });
    nativeBridge.call(PACKAGE_NAME(), "login");
    while (notice.uid.empty()) frame();
    return notice;
}

inline void registerPlayer(const Frame& frame) {
    const LoginNotice notice = signIn(frame);
    loginData->updateServerList(askServer(frame, request::GET_SERVER_LIST, {globle->bigVersion, notice.uid}));
    saveConfig(askServer(frame, request::GET_SETTING, {}));
    loadConfig();
    askServer(frame, request::USER_REGISTER, {Value::list({notice.uid, notice.token, notice.ts})});
}

inline void logIn(const Frame& frame) {
    const LoginNotice notice = signIn(frame);
    askServer(frame, request::USER_LOGIN, {Value::list({notice.uid, notice.token, notice.ts}), ""});
}
