#pragma once
// The client as a whole: its folders, host, window and sound around the running game.

#include "app/ClientOptions.h"
#include "platform/NativeWindow.h"

class Client {
public:
    // False when there is no way to run; the log says why.
    bool open(const ClientOptions& options);
    // Until the player leaves.
    void run();
    void close();
    // What the game waits for besides the passing of time: answers of the server and of the host. `run`
    // calls it each frame; tests that move the stage by themselves do too.
    void hearOutside();

    NativeWindow window;
};
