#pragma once
// What the public server last told about versions: of the application in the stores, and of the content that
// clients download. Outlives soft restarts.

#include <string>

#include "core/Value.h"

struct UpdateData {
    // Takes the `info` of the version information. False, with everything as it was, when it does not say both
    // versions.
    bool updateLatestVersion(const Value& info);
    // Switches and payment parameters of the edition's channel, as "key=value;key=value".
    const std::string& getChannelConfig() const { return channelConfig; }

    // How to ask for a newer application: `flag`, `notice`, `url`.
    Value updateSet;
    std::string cdnUrl;
    // Of the application in the stores.
    std::string bigVersion;
    // Of the content; names the folder of the content server that holds it.
    std::string smallVersion;
    std::string channelConfig;
    // New content needs a new process.
    bool forceExitAfterUpdate = false;
};

extern UpdateData updateData;
