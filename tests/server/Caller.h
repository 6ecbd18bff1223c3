#pragma once
// A player at the other end of the wire: signs requests, keeps the session id, and unpacks replies.

#include <gtest/gtest.h>
#include <httplib.h>

#include <string>

#include "app/network/HttpActions.h"
#include "core/Json.h"
#include "platform/BuildSettings.h"
#include "platform/Codec.h"
#include "platform/host/HostProofs.h"

class Caller {
public:
    explicit Caller(const std::string& address) : address_(address), http_(address.substr(0, address.size() - 1)) {
        // As long as clients wait: catching up on a week takes its time on a busy machine.
        http_.set_read_timeout(30);
    }

    // The whole reply; absent when there was none.
    Value ask(HttpAction action, const Value& parameters = Value::list(), const std::string& number = "") {
        const std::string text = toJson(parameters), name(action.wireName);
        return send(name, text, md5(name + text + sid + buildSetting("signingKey")), number);
    }
    Value send(const std::string& action, const std::string& parameters, const std::string& sign,
               const std::string& number = "") {
        httplib::Headers headers{{"CHANNELID", "1005"}, {"SERVERCODE", "1"}};
        if (!sid.empty()) headers.emplace("sid", sid);
        if (!number.empty()) headers.emplace("REQUESTNUMBER", number);
        const auto answer = http_.Get(
            ("/?action=" + percentEncode(action) + "&params=" + percentEncode(parameters) + "&sign=" + sign).c_str(),
            headers);
        if (!answer || answer->body.size() <= 32) return {};
        const Value reply = parseJson(gunzip(answer->body.substr(32)).value_or(""));
        if (reply["info"].has("sid")) sid = reply["info"]["sid"].text();
        return reply;
    }
    std::int64_t code(HttpAction action, const Value& parameters = Value::list()) {
        return ask(action, parameters)["code"].integer();
    }
    // What the reply carries; the request has to succeed.
    Value info(HttpAction action, const Value& parameters = Value::list()) {
        const Value reply = ask(action, parameters);
        EXPECT_EQ(reply["code"].integer(), 200) << action.wireName << " " << toJson(reply).substr(0, 300);
        return reply["info"];
    }

    static Value credentials(const std::string& account) { return Value::list({account, accountToken(account), 1}); }
    Value registerAs(const std::string& account) {
        return info(request::USER_REGISTER, Value::list({credentials(account)}));
    }
    Value logInAs(const std::string& account) {
        return ask(request::USER_LOGIN, Value::list({credentials(account), ""}));
    }

    std::string sid;

private:
    std::string address_;
    httplib::Client http_;
};
