#pragma once
// What differs from build to build and from edition to edition. The values come with the build
// (platform/BuildSettings.h).

#include <string>

#include "core/Module.h"

inline constexpr const char* DEFAULT_SERVER_CODE = "serverPublic";
// The stored game configuration, and the content update's list of files.
inline constexpr const char* CONF_FILE_NAME = "conf.json";
inline constexpr const char* VERSION_JSON = "version.json";
// Of labels that code creates.
inline constexpr const char* FONT_NAME = "FZCuYuan-M03S.ttf";

struct GameConf {
    GameConf();

    // Signs every request; never logged.
    std::string LOGIC_KEY;
    // The channel that the package came through.
    std::string PCLId;
    // Where the way into the game begins, and with it the list of game servers.
    std::string COMMON_SERVER_URL;
    // The version information replaces it.
    std::string CDN_ROOT_URL;
    std::string AppId;
    // A store is reviewing this build, which then shows less. True until the server has answered.
    bool SUBMIT_MODE = true;
};

extern Module<GameConf> gameConf;

// Takes the place of the build's addresses: the command line's server, or the one in this process.
extern std::string chosenServerUrl;
