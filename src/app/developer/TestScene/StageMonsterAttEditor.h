#pragma once
// The numbers of one fighter before a debug battle: attributes, levels of skills, corrections.

#include "app/battle/FightInfo.h"
#include "app/developer/TestScene/StageMonsterSelector.h"

namespace developer {

class StageMonsterAttEditor : public Node {
public:
    // Changes the record in place when it is confirmed; the record has to live as long.
    StageMonsterAttEditor(ed::UnitFightInfo& unit, std::function<void()> callback);
    void goBattle();

private:
    struct Field {
        EditBox* editor;
        std::function<void(double number)> store;
    };
    void addField(const std::string& label, double value, std::function<void(double)> store);
    void logUnit(const char* attr, const char* skill, const char* fix) const;

    ed::UnitFightInfo& unit_;
    std::function<void()> callback_;
    std::vector<Field> fields_;
    // Where the next field stands.
    Vec2 place_;
};

}  // namespace developer
