#pragma once

#include <set>

#include "app/battle/BattleHost.h"
#include "app/ui/Window.h"
#include "app/util/AudioFile.h"

// Over a hero who has gained a level.
inline constexpr const char* lightOfLevel = "eff_UI_levelup";

// What the screens after a fight are made of; each fills the parts that its layout has. "Continue" leads back
// to where the fight was started from.
class BattleResultBaseLayer : public Window {
protected:
    enum class Outcome { Won, Lost, TimeOut };

    struct Sounds {
        const char *won = AudioFileTable::win, *lost = AudioFileTable::lose;
    };

    BattleResultBaseLayer(std::string_view layout, Outcome outcome, const Value& damageData, Sounds sounds);

    void displayPlayerInfo(double exp, double gold);
    // Records by hero id, or a list of them. Each hero has gained that much unless its record says otherwise.
    void displayHeros(const Value& heros, double addExp);
    void displayLoot(const Value& loot);
    // After a defeat: two ways to become stronger.
    void displayTips();

    void stageDoneItemHandler();

private:
    // With the first note of its music.
    virtual void celebrate() {}
    void fightDataItemHandler();
    void showTip(const std::string& place, const std::string& tip);
    void fillLoot(const Value& stack, int index, Node& cell);

    Value damageData_;
    Weak<Node> fightData_;
    std::set<int> shownLoot_;
};
