#pragma once
// Music and sounds, the way to account, gift codes and blocked players, and which notifications the player
// wants. Music and sounds change at once; the notifications are sent together when the window closes.

#include "app/ui/Window.h"
#include "core/Value.h"
#include "scene/TableView.h"

class SysSettingLayer : public Window {
public:
    SysSettingLayer();

protected:
    void closeItemHandler() override;

private:
    // One for each group of notifications that the player may switch.
    struct Switch {
        std::string name, setting;
    };

    void readSwitches();
    void refreshUI();
    void addSettings(Node& row);
    Panel* addSwitch(const Switch& kind, Node& row);
    bool isOn(const Switch& kind) const { return !settings_[kind.setting].sameId(0); }

    void toggleMusic(Panel& block);
    void toggleEffects(Panel& block);
    static void showSound(Panel& block);
    void openUserCenter();
    void openGiftCode();

    // The player's own copy until the window closes.
    Value settings_;
    std::vector<Switch> switches_;
    RunningAction userCenter_;
};
