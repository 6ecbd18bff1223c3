#pragma once
// The log of a player's fights in one of the arenas, the newest first. While a fight is kept, the player can open it
// and tell others of it.

#include <string_view>

#include "app/ui/Window.h"
#include "core/Value.h"

// What differs between the arenas.
struct PlaybackKind {
    // Of a row, and its button that opens the fight.
    std::string_view cell, openItem;
    // Fields of a record: the fight's key, the change of places, and when it was.
    std::string_view key, rankChange, time;
    // Of the change, up and down.
    Color risen, fallen;
    int stageType;
};

class PlaybackLog : public Window {
protected:
    // `log` may be absent.
    PlaybackLog(const PlaybackKind& kind, const Value& log);

    virtual void open(const Value& key) = 0;

private:
    void fill(const Value& record, Panel& cell);
    void showRankChange(const Value& record, Panel& cell) const;

    const PlaybackKind kind_;
};
