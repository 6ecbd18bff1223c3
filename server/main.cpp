// The game server as a program; started without options it tells what there are.

#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <filesystem>
#include <map>
#include <string>

#include "platform/Files.h"
#include "server/LocalServer.h"

namespace {

constexpr const char* usage =
    "server --data DIR [--port PORT] [--host ADDRESS] [--language en|sc|tc|vn] [--content DIR] [--resources DIR]\n"
    "Keeps players in the data folder; what lies in the content folder is offered to clients as an update.\n";

}  // namespace

int main(int count, char** arguments) {
    const std::string programFolder = std::filesystem::read_symlink("/proc/self/exe").parent_path().string();
    // The keys are also the list of options that exist; the loop below refuses others.
    std::map<std::string, std::string> options{{"--data", ""},          {"--port", "8080"},
                                               {"--host", "127.0.0.1"}, {"--language", "en"},
                                               {"--content", ""},       {"--resources", programFolder + "/resources"}};
    // Options come in pairs of name and value; a name without a value, or an unknown one, ends
    // with status 2.
    for (int i = 1; i < count; i += 2) {
        if (i + 1 == count || !options.contains(arguments[i])) {
            std::fputs(usage, stderr);
            return 2;
        }
        options[arguments[i]] = arguments[i + 1];
    }
    if (options["--data"].empty()) {
        std::fputs(usage, stderr);
        return 2;
    }

    // Waits for the signal that ends it; the threads of the server leave it alone.
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    // Must come before start(): new threads inherit the mask of the one that creates them, and
    // sigwait() needs the signals blocked, or their default action would end the process.
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);

    files.appendSearchPath(options["--resources"] + "/");
    ServerOptions server;
    server.data = options["--data"];
    server.language = options["--language"];
    server.host = options["--host"];
    server.content = options["--content"];
    server.port = std::atoi(options["--port"].c_str());
    LocalServer running;
    if (!running.start(server)) return 1;
    std::printf("%s\n", running.address().c_str());
    // Into a pipe or a file, stdout is buffered in blocks; without this, whoever waits for the
    // address would not see it while the server runs.
    std::fflush(stdout);
    int signal = 0;
    // Blocks until SIGINT or SIGTERM; then main returns 0 and `running` is destroyed.
    sigwait(&ends, &signal);
}
