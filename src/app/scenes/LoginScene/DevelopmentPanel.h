#pragma once
// Takes the publisher's place in the developers' build, which has none: a test server and any account.

#include "app/ui/Panel.h"

class DevelopmentPanel : public Panel {
public:
    // Called each time a server was chosen.
    explicit DevelopmentPanel(std::function<void()> chosen);

private:
    void choose(int server);

    std::function<void()> chosen_;
};
