#pragma once
// The name of the player's team. The first one is free; the server has proposals for those who lack ideas.

#include <string>
#include <vector>

#include "app/ui/Window.h"
#include "core/Value.h"

class ChangeNameLayer : public Window {
public:
    // Who opens it because a name is needed hears when the player gives up.
    explicit ChangeNameLayer(std::function<void()> cancelCallback = {});

private:
    void randomItemHandler();
    void getRandomNameSuccHandler(const Value& reply);
    void confirmItemHandler();
    void changeName(const std::string& name);
    void changeNameSuccHandler();
    void checkGuide();

    // Proposed and not yet shown.
    std::vector<std::string> randomNames_;
};
