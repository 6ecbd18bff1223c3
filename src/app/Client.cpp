/*
 * Sets up everything around the game and takes it down again. The constructor finds the folders,
 * opens the settings and ties the host to the order reports; `open` then makes the window and the
 * sound and starts the game, and `run` turns the loop until the player leaves. Each frame polls
 * the host, the order reports, the network and the sound. The host is global, so the destructor
 * unhooks the callback that points back to this client.
 */
#include "app/Client.h"

#include <SDL.h>
#include <pwd.h>
#include <unistd.h>

#include <cstdlib>
#include <ctime>
#include <filesystem>

#include "app/MyApp.h"
#include "app/data/LoginData.h"
#include "app/publisher/PublisherWindows.h"
#include "app/scenes/HttpDelegete.h"
#include "app/scenes/UpdateScene/StagedContent.h"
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

// Copies SDL's string and frees it, since SDL leaves that to the caller; `otherwise` takes the
// place of null.
std::string takeText(char* sdlText, const char* otherwise) {
    std::string text = sdlText ? sdlText : otherwise;
    SDL_free(sdlText);
    return text;
}

std::string asFolder(const std::string& path) { return path.ends_with('/') ? path : path + "/"; }

std::string environment(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

std::string homeFolder() {
    if (const std::string home = environment("HOME"); !home.empty()) return home;
    // Without HOME the system's user database is asked. The result is empty if neither knows a
    // folder.
    const passwd* player = getpwuid(getuid());
    return player ? player->pw_dir : "";
}

// May be one that cannot be written, which the player is told.
std::string dataFolder() {
    if (char* folder = SDL_GetPrefPath("", "hero-theatre")) return takeText(folder, "");
    // A game that found no home once stored players where it was started; they stay there.
    std::error_code closed;
    // With an error code the question cannot throw; a place that cannot be looked at counts as one
    // without players.
    if (std::filesystem::exists("server/players.db", closed)) return "./";
    const std::string data = environment("XDG_DATA_HOME");
    return (data.empty() ? homeFolder() + "/.local/share" : data) + "/hero-theatre/";
}

// What a content update installed is found before the packaged file of the same name.
void setSearchPaths(const std::string& installed, const std::string& packaged) {
    files.clearSearchPaths();
    for (const std::string& root : {installed, packaged})
        for (const char* folder : {"fontImages/ccbResources/", "fontImages/", "ccbi/", "publicImages/",
                                   "pubImages/ccbResources/", "pubImages/", "src/", ""})
            files.appendSearchPath(root + folder);
}

GameServer gameServerOfLogin() {
    const Value server = loginData->getSelectedServer();
    return {server["url"].text(), server["id"].text(), loginData->getSid()};
}

}  // namespace

Client::Client(const ClientOptions& options) : options_(options) {
    // Relative names would be looked for in the search paths.
    const std::string data = asFolder(std::filesystem::absolute(options.data.empty() ? dataFolder() : options.data));
    const std::string resources =
        options.resources.empty() ? takeText(SDL_GetBasePath(), "./") + "resources/" : asFolder(options.resources);
    files.setDirectories(data, data + "cache/");
    setSearchPaths(data, resources);
    settings.open(data + "settings.json");
    StagedContent::dropOutdated();

    // The function is handed over, not its result: the login's data is loaded only when `open`
    // restarts the game.
    selectedGameServer = gameServerOfLogin;
    dispatcher.windows = &requestWindows;

    PLATFORM = options.edition;
    standInHost.open(options.edition);
    // Read at the time of the call, as `gameConf` too is loaded only by the restart.
    orders_.gameServer = [] { return gameConf->COMMON_SERVER_URL; };
    standInHost.reportOrder = [this](const std::string& orderId, const std::string& passThrough, auto answer) {
        orders_.report(orderId, passThrough, std::move(answer));
    };
    standInHost.whenCovered = [](bool covered) { covered ? MyApp::onEnterBackground() : MyApp::onEnterForeground(); };
}

Client::~Client() {
    // The callback holds `this` and uses `orders_`, so it has to go before they do.
    standInHost.reportOrder = {};
    // Screens may still call what ends after this.
    director.replaceAllScenes(std::make_shared<Scene>());
    audio::close();
    window.close();
}

bool Client::open(const std::string& server) {
    if (options_.headless) {
        // SDL reads the hints when it starts video and sound, so they have to be set before
        // `window.open`.
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
    }
    if (!window.open("Hero Theatre", options_.width, options_.height)) return false;
    if (const auto icon = files.resolve("window_icon.png")) window.setIcon(*icon);
    const DisplayFit fit = fitDisplay({static_cast<float>(window.width()), static_cast<float>(window.height())}, false);
    retina = fit.retina;
    director.setFrameSize(window.width(), window.height());
    director.setDesignSize(fit.designSize, fit.retina);
    audio::open();
    standInHost.setFrontEnd(std::make_unique<PublisherWindows>());
    chosenServerUrl = server;
    MyApp::restart();
    return true;
}

// While the game waits in the background only the host and the order reports are heard; network
// and sound are polled with the frames.
void Client::run() {
    runGame(window, {.eachFrame = [this] { hearOutside(); },
                     .enteredBackground = MyApp::onEnterBackground,
                     .enteredForeground = MyApp::onEnterForeground,
                     .waitedInBackground = [this] { hearHost(); }});
    // Answers still on their way have no running game left to hear them.
    http.cancelAll();
}

void Client::hearOutside() {
    hearHost();
    http.poll();
    audio::poll();
}

// One reading of the clock serves both, so the host and the order reports agree on the time.
void Client::hearHost() {
    const std::time_t now = std::time(nullptr);
    standInHost.poll(now);
    orders_.poll(now);
}
