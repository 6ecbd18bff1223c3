#pragma once
// A new player on the real server, without the screens of the log-in. `frame` lets a little time pass.

#include <functional>

#include "app/data/LoginData.h"
#include "app/network/EventDispatcher.h"
#include "app/util/ConfigFile.h"
#include "app/util/Globle.h"
#include "app/util/NotifyName.h"
#include "app/util/PlatformUtil.h"
#include "platform/Http.h"
#include "platform/NativeBridge.h"

inline void registerPlayer(const std::function<void()>& frame) {
    const auto ask = [&](HttpAction action, HttpParameters parameters) {
        Value answer;
        dispatcher.doAction(action, std::move(parameters), [&](const Value& reply) { answer = reply; });
        while (!http.isIdle()) frame();
        return answer["info"];
    };
    LoginNotice notice;
    const Subscription heard = notifications.observe(NOTI_LOGIN, [&](const LoginNotice& n) { notice = n; });
    nativeBridge.call(PACKAGE_NAME(), "login");
    while (notice.uid.empty()) frame();
    loginData->updateServerList(ask(request::GET_SERVER_LIST, {globle->bigVersion, notice.uid}));
    saveConfig(ask(request::GET_SETTING, {}));
    loadConfig();
    ask(request::USER_REGISTER, {Value::list({notice.uid, notice.token, notice.ts})});
}
