#pragma once
// Sample data for developers. The game reads none of it.

#include <map>
#include <string>
#include <vector>

#include "app/battle/FightInfo.h"
#include "core/Module.h"

namespace developer {

// Begin anew with each session.
struct BattleLog {
    Value log = Value::list();

    void insertLog(const Value& entry) { log.append(entry); }
    void readAll() const {}
    void reset() { log = Value::list(); }
};
extern Module<BattleLog> battleLog;

struct Runtime {
    ed::FightInfo data{std::vector<ed::Wave>(1), std::vector<ed::Wave>(1)};
    std::string stageId = "stageN_01_01";
};
extern Module<Runtime> runtime;

// Five against five, as BattleData's `fight` takes them.
struct LineUps {
    std::vector<std::vector<ed::HeroFightInfo>> left, right;
};
LineUps fiveOnFive();

// From a feature to its layouts, with or without their ending.
const std::map<std::string, std::vector<std::string>>& ccblist();
// Logs the pictures that each feature's layouts show.
void listLayoutPictures();

}  // namespace developer
