#pragma once
// Takes the publisher's place in the developers' build, which has none: a test server and any account.

#include "scene/Layout.h"

class DevelopmentPanel : public Node {
public:
    // Called each time a server was chosen.
    explicit DevelopmentPanel(std::function<void()> chosen);

private:
    void choose(int server);

    Owner owner_;
    std::function<void()> chosen_;
};
