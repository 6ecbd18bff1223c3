/*
 * Runs the game client from the command line, by default with a server of its own. The options are
 * read first, then the packaged folder is checked, then the server starts, and the client opens on
 * its address or on the one from the options. A server that fails to start ends a headless run at
 * once; with a window, the player gets a scene with the reason and a way to try again.
 */
#include <cstdio>
#include <cstdlib>

#include "app/Client.h"
#include "app/MyApp.h"
#include "app/developer/Tools.h"
#include "app/scenes/LoginScene/NoServerScene.h"
#include "app/util/GameConf.h"
#include "app/util/Localizable.h"
#include "core/Log.h"
#include "platform/Files.h"
#include "scene/Director.h"
#include "server/LocalServer.h"

namespace {

// The server that the client brings along.
class OwnServer {
public:
    explicit OwnServer(const ClientOptions& options) {
        options_.data = files.writableDirectory() + "server";
        options_.language = options.language();
    }

    bool start() { return server_.start(options_); }
    const std::string& address() const { return server_.address(); }

    // Once the window is open.
    void explain() {
        // A failed retry comes back here and builds the scene anew, so it names the latest
        // obstacle rather than the first.
        director.replaceAllScenes(std::make_shared<NoServerScene>(reason(), [this] {
            if (!start()) return explain();
            chosenServerUrl = address();
            MyApp::restart();
        }));
    }

private:
    std::string reason() const {
        using Obstacle = LocalServer::Obstacle;
        if (server_.obstacle() == Obstacle::FolderInUse) return LocalizedString("noServer.inUse");
        if (server_.obstacle() == Obstacle::CannotStore) return LocalizedString("noServer.cannotStore");
        return LocalizedString("noServer.cannotListen");
    }

    LocalServer server_;
    ServerOptions options_;
};

}  // namespace

int main(int count, char** arguments) {
    const auto options = parseClientOptions({arguments + 1, arguments + count});
    // Empty options could not be parsed: usage goes to stderr and the exit code is 2. Asked for by
    // help, it goes to stdout with 0.
    if (!options || options->help) {
        std::fputs(ClientOptions::usage, options ? stdout : stderr);
        return options ? 0 : 2;
    }
    // Desktops list the program by this name.
    setenv("SDL_VIDEO_X11_WMCLASS", "Hero Theatre", 0);
    Client client(*options);
    // Without its texts and windows the game could not say so there.
    if (const std::string& packaged = files.searchPaths().back(); !isDirectory(packaged)) {
        reportFault("missing folder, which belongs beside the program", packaged);
        return 1;
    }
    OwnServer own(*options);
    // A server named in the options counts as ready, and the own one is then never started.
    const bool isReady = !options->server.empty() || own.start();
    // Nobody would read it.
    if (!isReady && options->headless) return 1;
    if (!client.open(options->server.empty() ? own.address() : options->server)) return 1;
    if (!isReady) own.explain();
    if (options->edition.empty()) developer::addToHub();
    if (!options->test.empty()) developer::openTestScene(options->test);
    client.run();
}
