/*
 * Checks what the server says about versions, then stores it here and in `gameConf`.
 */
#include "app/data/UpdateData.h"

#include "app/util/GameConf.h"
#include "core/Log.h"

UpdateData updateData;

bool UpdateData::updateLatestVersion(const Value& info) {
    const Value versions = info["versionInfo"];
    // Stands before the first assignment, so a refused reply cannot leave old and new values
    // mixed.
    if (versions["bigVersion_online"].text().empty() || versions["smallVersion"].text().empty()) return false;
    updateSet = versions["updateSet"];
    cdnUrl = versions["cdnUrl"].text();
    bigVersion = versions["bigVersion_online"].text();
    smallVersion = versions["smallVersion"].text();
    channelConfig = versions["channelConfig"].text();
    forceExitAfterUpdate = versions["isRestart"].text() == "1";
    gameConf->CDN_ROOT_URL = cdnUrl;
    trace("versions", bigVersion, smallVersion, cdnUrl, channelConfig);
    return true;
}
