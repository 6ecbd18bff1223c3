#include "platform/host/HostFrontEnd.h"

#include "core/Log.h"
#include "platform/Settings.h"

namespace {

HostAnswer settled(std::string_view setting) {
    const std::string answer = settings.get(setting).text("done");
    if (answer == "refused") return HostAnswer::Refused;
    return answer == "left" ? HostAnswer::Left : HostAnswer::Done;
}

}  // namespace

void SettledFrontEnd::askPlayerName(std::function<void(std::optional<std::string>)> answer) {
    answer(settings.get("HOST_PLAYER_NAME").text("Guest"));
}

void SettledFrontEnd::askPayment(const HostPurchase&, std::function<void(HostAnswer)> answer) {
    answer(settled("HOST_PAYMENT"));
}

void SettledFrontEnd::askShare(const HostShare&, std::function<void(HostAnswer)> answer) {
    answer(settled("HOST_SHARE"));
}

void SettledFrontEnd::showUserCenter(const HostAccount& account, std::function<void()>) {
    trace("host: user centre of", account.name);
}

void SettledFrontEnd::showPage(const std::string& page) { trace("host: page", page); }
void SettledFrontEnd::showNotification(const std::string& text) { trace("host: notification", text); }
