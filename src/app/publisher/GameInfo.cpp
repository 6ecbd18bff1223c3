#include "app/publisher/GameInfo.h"

#include "app/data/LoginData.h"
#include "app/data/PlayerData.h"
#include "app/publisher/SSOFactory.h"
#include "app/util/GameConf.h"
#include "app/util/Globle.h"
#include "app/util/NotifyName.h"
#include "app/util/PlatformUtil.h"
#include "core/Format.h"
#include "platform/NativeBridge.h"

void initGameInfo() {
    const bool isQz = isChannel("_QZ_"), isKestry = isChannel("KESTRY");
    if (!isQz && !isKestry && !isChannel("_ORVEL_")) return;
    const std::string roleId = formatNumber(playerData->getId()), roleName = playerData->getName();
    const std::string roleLevel = std::to_string(playerData->getLevel());
    const Value server = loginData->getSelectedServer();
    const std::string serverId = server["id"].text(), serverName = server["serverName"].text();

    if (isAndroidDevice() && isQz)
        nativeBridge.call(PACKAGE_NAME(), "initGameInfo", {roleId, roleName, roleLevel, serverId, serverName});
    else if (isAndroidDevice())
        nativeBridge.call(PACKAGE_NAME(), "initGameInfo", {roleId, roleName, serverId, serverName});
    else if (isKestry)
        nativeBridge.call("KestryUtil", "setCharacterWithCharacterName",
                          {{"playerId", roleId},
                           {"playerName", roleName},
                           {"serverId", serverId},
                           {"serverName", serverName},
                           {"channelId", gameConf->PCLId}});
    else if (isQz)
        nativeBridge.call(PACKAGE_NAME(), "initGameInfoRoleId",
                          {{"roleId", roleId},
                           {"roleName", roleName},
                           {"roleLevel", roleLevel},
                           {"serverId", serverId},
                           {"serverName", serverName}});
    else
        nativeBridge.call(PACKAGE_NAME(), "initGameInfoRoleId",
                          {{"roleId", roleId},
                           {"roleName", roleName},
                           {"serverCode", serverId},
                           {"serverName", serverName},
                           {"gameVersion", std::to_string(globle->smallVersion)}});
}

void reportLevels() {
    static Subscription levels;
    levels = notifications.observe(NOTI_LEVEL_UP,
                                   [](const LevelChange&) { SSOFactory::getInstance().doSendRoleInfo("updateLv"); });
}
