/*
 * Signs with MD5 over the text and the build's key; a reply is compressed first, so its signature
 * covers the packed bytes.
 */
#include "server/Protocol.h"

#include "platform/BuildSettings.h"
#include "platform/Codec.h"

std::string signOf(std::string_view action, std::string_view parameters, std::string_view sid) {
    std::string text(action);
    return md5((text += parameters) += std::string(sid) + buildSetting("signingKey"));
}

std::string packReply(std::string_view json) {
    const std::string packed = gzip(json);
    return md5(packed + buildSetting("signingKey")) + packed;
}
