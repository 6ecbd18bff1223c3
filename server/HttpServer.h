#pragma once
// The HTTP side of the server with all its limits: how many connections are served at once, how large a request
// may be, and how long it and its reply may take. Whoever is slow keeps nobody else waiting.

#include <httplib.h>

#include <string>

class HttpServer : public httplib::Server {
public:
    HttpServer();

    // Port 0 takes any free one. The port, or 0 when it cannot be had.
    int bind(const std::string& host, int port);

private:
    bool process_and_close_socket(socket_t socket) override;
};
