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
    // Its files are offered to clients as a content update; empty takes the folder that comes with the game.
    std::string content;
};

class LocalServer {
public:
    LocalServer();
    ~LocalServer();

    // False when it cannot run; the log says why.
    bool start(const ServerOptions& options);
    void stop();

    // "http://127.0.0.1:port/", for all requests; also what the client takes for the common server.
    const std::string& address() const { return address_; }

private:
    void route(const std::string& contentFolder);

    std::unique_ptr<Game> game_;
    std::unique_ptr<HttpServer> http_;
    std::thread thread_;
    std::string address_;
};
