/*
 * Fills the configuration from the build's settings, with the running edition deciding channel and
 * server group where it is known.
 */
#include "app/util/GameConf.h"

#include "app/util/PlatformUtil.h"
#include "core/Log.h"
#include "platform/BuildSettings.h"

Module<GameConf> gameConf{"gameConf"};
std::string chosenServerUrl;

GameConf::GameConf() {
    const Edition* edition = runningEdition();
    if (!edition) trace("no known edition, taking the defaults", PLATFORM);
    // Without an edition, or when its channel setting is empty, the build's general channel is
    // used.
    const std::string ownChannel = edition ? buildSetting("channel." + std::string(edition->id)) : "";
    LOGIC_KEY = buildSetting("signingKey");
    PCLId = ownChannel.empty() ? buildSetting("channel") : ownChannel;
    COMMON_SERVER_URL = buildSetting(std::string("server.") + (edition ? edition->entryGroup : 'A'));
    // Read once, at construction: a server chosen later does not change this object.
    if (!chosenServerUrl.empty()) COMMON_SERVER_URL = chosenServerUrl;
    CDN_ROOT_URL = buildSetting("contentServer");
    AppId = buildSetting("applicationId");
}
