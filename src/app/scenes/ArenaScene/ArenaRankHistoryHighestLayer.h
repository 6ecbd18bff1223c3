#pragma once

#include "app/ui/Window.h"
#include "app/util/NotifyName.h"

// The player stands higher in the arena than ever before. The diamonds for it come by mail.
class ArenaRankHistoryHighestLayer : public Window {
public:
    static constexpr Height height = Height::LevelUp;

    explicit ArenaRankHistoryHighestLayer(const BestRankChange& change);
};
