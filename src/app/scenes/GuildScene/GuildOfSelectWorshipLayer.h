#pragma once

#include "app/ui/Window.h"

// Two or three ways to bow to a member: each brings stamina, and the dearer ones more.
class GuildOfSelectWorshipLayer : public Window {
public:
    explicit GuildOfSelectWorshipLayer(Value memberId);

private:
    void showOption(int option);
    void bow(int option);

    const Value memberId_;
};
