#pragma once

#include "app/ui/Window.h"
#include "core/Value.h"

// What somebody in a ranking is shown by; the numbers are those of the bodies in the layout.
enum class RankCard { Player = 1, Arena, Guild, Peak };

// Who that is in the ranking: a player, with or without those who defend his place, or a guild.
class ArenaPlayerInfoLayer : public Window {
public:
    // Players and guilds as their ranking lists them; of the arenas the answer about one player.
    ArenaPlayerInfoLayer(RankCard card, const Value& info);

private:
    void showSimple(const Value& player);
    void showArena(const Value& player);
    void showGuild(const Value& guild);
    void showPeak(const Value& player);
};
