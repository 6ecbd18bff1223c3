#pragma once
// Which wave of which stage is fought in a debug battle, and with which buffs. What was chosen last stands there again.

#include <functional>
#include <optional>
#include <string>

#include "scene/Widgets.h"

namespace developer {

struct StageMonsters {
    std::string stageId;
    int waveId = 1;
    // All of the wave without one.
    std::string monsterId;
    std::optional<int> heroBuff, monsterBuff;
};

class StageMonsterSelector : public Node {
public:
    // Whoever opens the form removes it.
    explicit StageMonsterSelector(std::function<void(const StageMonsters& chosen)> callback);
    void goBattle();

private:
    std::function<void(const StageMonsters&)> callback_;
    std::vector<EditBox*> fields_;
};

// What both forms are made of.
Label* createLabel(Node& form, std::string_view text, Vec2 place);
EditBox* createEditor(Node& form, std::string_view text, Vec2 place, float width = 120);
// Covers everything, with a button that confirms.
void openForm(Node& form, std::function<void()> confirm);
std::optional<double> readNumber(const std::string& text);

}  // namespace developer
