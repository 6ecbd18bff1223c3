#pragma once
// Music and sounds, the way to account, gift codes and blocked players, and which notifications the player
// wants. Music and sounds change at once; the notifications are sent together when the window closes.

#include "app/ui/Window.h"
#include "core/Value.h"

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
    void addSwitches(std::size_t first, Node& row);
    void addSettings(Node& row);
    Panel* addSwitch(const Switch& kind, Node& row);
    // What was never stored is on.
    static bool isOn(const Value& settings, const Switch& kind) { return !settings[kind.setting].sameId(0); }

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
