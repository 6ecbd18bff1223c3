#include "app/Client.h"

#include <SDL.h>

#include <ctime>

#include "app/MyApp.h"
#include "app/util/Display.h"
#include "app/util/GameConf.h"
#include "app/util/PlatformUtil.h"
#include "core/Log.h"
#include "platform/Audio.h"
#include "platform/Files.h"
#include "platform/Http.h"
#include "platform/Settings.h"
#include "platform/host/StandInHost.h"
#include "scene/Director.h"
#include "scene/GameLoop.h"

namespace {

std::string takeText(char* sdlText, const char* otherwise) {
    std::string text = sdlText ? sdlText : otherwise;
    SDL_free(sdlText);
    return text;
}

// What a content update installed is found before the packaged file of the same name.
void setSearchPaths(const std::string& installed, const std::string& packaged) {
    files.clearSearchPaths();
    for (const std::string& root : {installed, packaged})
        for (const char* folder : {"fontImages/ccbResources/", "fontImages/", "ccbi/", "publicImages/",
                                   "pubImages/ccbResources/", "pubImages/", "src/", ""})
            files.appendSearchPath(root + folder);
}

}  // namespace

bool Client::open(const ClientOptions& options) {
    const std::string data =
        options.data.empty() ? takeText(SDL_GetPrefPath("", "hero-theatre"), "./") : options.data + "/";
    const std::string resources =
        options.resources.empty() ? takeText(SDL_GetBasePath(), "./") + "resources/" : options.resources + "/";
    files.setDirectories(data, data + "cache/");
    setSearchPaths(data, resources);
    settings.open(data + "settings.json");

    PLATFORM = options.edition;
    chosenServerUrl = options.server;
    standInHost.open(options.edition);
    standInHost.whenCovered = [](bool covered) { covered ? MyApp::onEnterBackground() : MyApp::onEnterForeground(); };

    if (options.headless) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
    }
    if (!window.open("Hero Theatre", options.width, options.height)) return false;
    const DisplayFit fit = fitDisplay({static_cast<float>(window.width()), static_cast<float>(window.height())}, false);
    retina = fit.retina;
    director.setDesignSize(fit.designSize);
    audio::open();
    MyApp::restart();
    return true;
}

void Client::run() {
    runGame(window, {.eachFrame = [this] { hearOutside(); },
                     .enteredBackground = MyApp::onEnterBackground,
                     .enteredForeground = MyApp::onEnterForeground});
}

void Client::close() {
    audio::close();
    window.close();
}

void Client::hearOutside() {
    standInHost.poll(std::time(nullptr));
    http.poll();
}
