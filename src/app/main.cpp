#include <cstdio>

#include "app/Client.h"
#include "platform/Files.h"
#include "server/LocalServer.h"

int main(int count, char** arguments) {
    const auto options = parseClientOptions({arguments + 1, arguments + count});
    if (!options || options->help) {
        std::fputs(ClientOptions::usage, options ? stdout : stderr);
        return options ? 0 : 2;
    }
    Client client(*options);
    LocalServer server;
    if (!options->server.empty()) {
        if (!client.open(options->server)) return 1;
    } else {
        ServerOptions local;
        local.data = files.writableDirectory() + "server";
        local.language = options->language();
        if (!server.start(local) || !client.open(server.address())) return 1;
    }
    client.run();
}
