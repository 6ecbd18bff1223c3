#pragma once

#include "app/scenes/ActScene/ActivityPage.h"
#include "app/ui/Window.h"

// The player's own code for friends, and the field for a friend's. Both sides have missions of their own.
class InviteCodeLayer : public ActivityPage {
public:
    InviteCodeLayer();

private:
    bool canDraw() const override { return true; }
    void refreshUI() override;
    void showTab(const char* tap, bool isSelected);
    void showMissions();
    void fill(const ActivityData::Mission& mission, int row, Panel& cell);

    void copyItemHandler();
    void invitedItemHandler();
    void okItemHandler();

    std::string gainsTittle() const override;

    bool isInvitedTab_ = false;
};

class InvitationListLayer : public Window {
public:
    explicit InvitationListLayer(const std::vector<Value>& players);
};
