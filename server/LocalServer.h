#pragma once
// The game server over HTTP: a program of its own (main.cpp), or inside the client on threads of its own.
//
//     LocalServer server;
//     if (server.start({.data = folder})) use(server.address());

#include <memory>
#include <string>
#include <thread>

#include "server/Game.h"

class HttpServer;

struct ServerOptions : GameOptions {
    std::string host = "127.0.0.1";
    // 0 takes any free one.
    int port = 0;
    // What lies in this folder is offered to clients as a content update.
    std::string content;
};

class LocalServer {
public:
    enum class Obstacle { None, FolderInUse, CannotStore, CannotListen };

    LocalServer();
    ~LocalServer();

    // False when it cannot run; the log says more than `obstacle`.
    bool start(const ServerOptions& options);
    Obstacle obstacle() const { return obstacle_; }
    void stop();

    // "http://127.0.0.1:port/", for all requests; also what the client takes for the common server.
    const std::string& address() const { return address_; }

private:
    bool refuse(Obstacle obstacle);
    void route(const std::string& contentFolder);

    std::unique_ptr<Game> game_;
    std::unique_ptr<HttpServer> http_;
    std::thread thread_;
    std::string address_;
    Obstacle obstacle_ = Obstacle::None;
};
