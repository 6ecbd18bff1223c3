#pragma once

#include "app/ui/Window.h"

// The feats of all guilds at a stage of the raid: who cleared the chapter fastest, who won here first, and the highest
// damage in one fight.
class TeamServerRankLayer : public Window {
public:
    // As the server told them.
    TeamServerRankLayer(std::string_view stageId, const Value& feats);

private:
    static void createFastLeagueCell(const Value& guild, Panel& cell);
    static void createFirstBloodCell(const Value& kill, Panel& cell);
    static void createRankCell(int place, const Value& fight, Panel& cell);
};
