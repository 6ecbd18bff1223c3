/*
 * Lets a developer pick a server and an account, and writes both where the rest of the client
 * reads them. The account goes to loginData at once and again whenever editing ends; a tapped
 * server changes gameConf and then calls chosen_. Since the constructor already signs in with the
 * preset account, uid and token are set before the first server can be chosen.
 */
#include "app/scenes/LoginScene/DevelopmentPanel.h"

#include "app/data/LoginData.h"
#include "app/util/Display.h"
#include "app/util/GameConf.h"
#include "app/util/TextStyles.h"
#include "platform/BuildSettings.h"
#include "platform/host/HostProofs.h"
#include "scene/Widgets.h"

namespace {

constexpr const char* servers[] = {"Thailand", "China", "Vietnam", "DEBUG_ZH"};

// The layout counts from 1: index 0 is "server1".
std::string entry(int server) { return "server" + std::to_string(server + 1); }

void signIn(const std::string& account) {
    // The token is derived from the account, so the two must change together.
    loginData->setUid(account);
    loginData->setToken(accountToken(account));
}

}  // namespace

DevelopmentPanel::DevelopmentPanel(std::function<void()> chosen)
    : Panel("DevelopmentPanel", retina), chosen_(std::move(chosen)) {
    for (int server = 0; server < std::ssize(servers); ++server) {
        setText(entry(server), servers[server]);
        onTap(entry(server), [this, server] { choose(server); });
    }
    EditBox* account = owner.get<EditBox>("account");
    account->setText(buildSetting("developmentAccount"));
    account->whenEnded = [account] { signIn(account->text()); };
    signIn(account->text());
}

void DevelopmentPanel::choose(int server) {
    for (int other = 0; other < std::ssize(servers); ++other)
        owner.get<Button>(entry(other))->title()->setColor(other == server ? Color{216, 84, 46} : ink);
    // Without an address of its own it is the server that the client was started with.
    const std::string setting = std::string("development.") + servers[server];
    if (const std::string address = buildSetting(setting); !address.empty()) gameConf->COMMON_SERVER_URL = address;
    if (const std::string channel = buildSetting(setting + ".channel"); !channel.empty()) gameConf->PCLId = channel;
    // Comes last, so the new address and channel are in place when the caller asks for the server
    // list.
    chosen_();
}
