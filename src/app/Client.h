#pragma once
// The client as a whole: its folders, host, window and sound around the running game.
//
//     Client client(options);
//     if (client.open(serverAddress)) client.run();

#include "app/ClientOptions.h"
#include "platform/NativeWindow.h"
#include "platform/host/OrderReports.h"

class Client {
public:
    // Finds the folders and makes the edition's host ready; the game does not run yet.
    explicit Client(const ClientOptions& options);
    ~Client();

    // Opens the window and starts the game on this public server. False without a way to show anything;
    // the log says why.
    bool open(const std::string& server);
    // Until the player leaves.
    void run();
    // What the game waits for besides the passing of time: answers of the server and of the host. `run`
    // calls it each frame; tests that move the stage by themselves do too.
    void hearOutside();
    // An answer is on its way.
    bool isWaiting() const { return !http.isIdle() || orders_.isReporting(); }

    NativeWindow window;

private:
    void hearHost();

    ClientOptions options_;
    OrderReports orders_;
};
