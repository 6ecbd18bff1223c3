#pragma once
// The command line of the client.

#include <optional>
#include <string>
#include <vector>

struct ClientOptions {
    // The public server, "http://host:port/public/"; empty for the one that the client brings along.
    std::string server;
    std::string edition = "IOS_ORVEL_XM_EN";
    int width = 1200, height = 812;
    bool headless = false;
    // A developers' test scene to open in place of the game.
    std::string test;
    // Everything that the client writes lies below it.
    std::string data;
    // The pictures, layouts, texts ... that the build made.
    std::string resources;
    bool help = false;

    // The edition's.
    std::string language() const;

    static const char* usage;
};

// Nothing for a command line that cannot be read; what is wrong with it goes to the log.
std::optional<ClientOptions> parseClientOptions(const std::vector<std::string>& arguments);
