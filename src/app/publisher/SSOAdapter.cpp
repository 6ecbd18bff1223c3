#include "app/publisher/SSOAdapter.h"

#include "app/util/NotifyName.h"
#include "app/util/PlatformUtil.h"
#include "core/Log.h"

void SSOAdapter::pay(const Purchase&, Answer, Answer failure) {
    lacks("pay");
    if (failure) failure();
}
void SSOAdapter::share(const SharedPicture&, Answer, Answer) { lacks("share"); }

void SSOAdapter::lacks(const char* operation) { trace("the publisher does not offer", operation, PLATFORM); }

void SSOAdapter::takeAccount(const Value& account) {
    const std::string text = account.text();
    const std::size_t comma = text.find(',');
    if (comma == std::string::npos) return trace("the publisher's log-in gave no account");
    notifications.post(NOTI_LOGIN, {text.substr(0, comma), text.substr(comma + 1), {}});
}

HostFunction SSOAdapter::listener(Answer answer) {
    return [answer = std::move(answer)](const Value&) {
        if (answer) answer();
    };
}

void SSOAdapter::callHost(std::string_view method, std::vector<HostArgument> arguments) {
    nativeBridge.call(PACKAGE_NAME(), method, std::move(arguments));
}

std::vector<HostArgument> SSOAdapter::sharing(const SharedPicture& s, Answer success, Answer failure) {
    return {{"succListener", listener(std::move(success))},
            {"failedListener", listener(std::move(failure))},
            {"namespace", s.space},
            {"object", s.object},
            {"action", s.action},
            {"title", s.title},
            {"caption", s.caption},
            {"description", s.description},
            {"link", s.link},
            {"picture", s.picture}};
}

std::vector<HostArgument> SSOAdapter::invitation(const Invitation& i) {
    return {{"inviteRewardsJson", i.rewards}, {"message", i.message}, {"title", i.title}};
}
