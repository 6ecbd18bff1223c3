/*
 * Runs a Game behind an HttpServer on a thread of its own. `start` builds the game, then the
 * routes, then binds the port, and a failure at any of these goes through `refuse`, which notes
 * the obstacle and takes down what was built. Requests reach the game through the routes, so the
 * HTTP side has to end before the game does.
 */
#include "server/LocalServer.h"

#include "core/Log.h"
#include "platform/Files.h"
#include "server/ContentUpdate.h"
#include "server/HttpServer.h"

namespace {

constexpr std::size_t longestNumber = 64;

Request readRequest(const httplib::Request& http) {
    const std::string number = http.get_header_value("REQUESTNUMBER");
    return {.action = http.get_param_value("action"),
            .parameters = http.get_param_value("params"),
            .sign = http.get_param_value("sign"),
            .sid = http.get_header_value("sid"),
            .number = number.size() <= longestNumber ? number : std::string(),
            .address = "http://" + http.get_header_value("Host") + "/"};
}

}  // namespace

LocalServer::LocalServer() = default;
LocalServer::~LocalServer() { stop(); }

bool LocalServer::start(const ServerOptions& options) {
    stop();
    obstacle_ = Obstacle::None;
    try {
        game_ = std::make_unique<Game>(options);
    } catch (const DatabaseInUse& fault) {
        trace("server does not start", fault.what());
        return refuse(Obstacle::FolderInUse);
    } catch (const std::exception& fault) {
        trace("server does not start", fault.what());
        return refuse(Obstacle::CannotStore);
    }
    http_ = std::make_unique<HttpServer>();
    route(options.content);
    const int port = http_->bind(options.host, options.port);
    if (port == 0) {
        trace("server cannot listen", options.host, options.port);
        return refuse(Obstacle::CannotListen);
    }
    // Uses the port that was really bound, as the options may have asked for 0.
    address_ = "http://" + options.host + ":" + std::to_string(port) + "/";
    // Start returns only once the server runs: a `stop` before that would have nothing to stop,
    // and would then wait for a thread that goes on listening.
    thread_ = std::thread([this] { http_->listen_after_bind(); });
    while (!http_->is_running()) std::this_thread::yield();
    return true;
}

bool LocalServer::refuse(Obstacle obstacle) {
    obstacle_ = obstacle;
    http_.reset();
    game_.reset();
    return false;
}

void LocalServer::route(const std::string& contentFolder) {
    const std::string path = std::string("/") + contentUpdatePath + "/" + contentVersion;
    // A folder that comes later is not served, so nothing of it may be listed.
    const bool isServed = !contentFolder.empty() && http_->set_mount_point(path, contentFolder);
    const std::string listed = isServed ? contentFolder : "";
    // Made for each client: nobody gets past a file that is not what the list promises.
    http_->Get(path + "/version\\.json\\.gz", [listed](const httplib::Request&, httplib::Response& reply) {
        reply.set_content(packedFileList(listed), "application/gzip");
    });
    // Paths under /content/ stay out, so a missing file there is not answered by the game.
    http_->Get("/(?!content/).*", [this](const httplib::Request& request, httplib::Response& reply) {
        reply.set_content(game_->answer(readRequest(request)), "application/octet-stream");
    });
}

void LocalServer::stop() {
    if (http_) http_->stop();
    // The thread uses `http_` and the handlers use `game_`, hence the order: stop, join, then
    // release both. Without a start before it, this does nothing.
    if (thread_.joinable()) thread_.join();
    http_.reset();
    game_.reset();
}
