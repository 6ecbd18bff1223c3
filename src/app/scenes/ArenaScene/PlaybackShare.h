#pragma once
// Tells others in the chat of a fight: the player chooses the channel, then adds a comment. The chat shows the message
// with a link, through which everybody can see the fight (`Screen::SharedFight`).
//
// The text of such a message is JSON: {`msg` the comment, `shareInfo` {`key`, `type` the stage type, `left` the
// attacker and `right` the defender, each {`name`, `result` 1 or -1}}}.

#include <functional>
#include <string>

#include "app/ui/Window.h"
#include "core/Value.h"

struct SharedPlayback {
    // As the log had it.
    Value key;
    int stageType = 0;
    // The player's own: 1 won, -1 lost; and how many places it brought him.
    int result = 0, rankChange = 0;
    std::string opponent;
};

// {`key`, `type`, `left`, `right`}
Value makeShareInfo(const SharedPlayback& playback);
void sharePlayback(Node& screen, const SharedPlayback& playback);

class PlaybackShareOptionLayer : public Window {
public:
    // `choose` gets "guild" or "world".
    explicit PlaybackShareOptionLayer(std::function<void(std::string_view channel)> choose);

private:
    void hideGuild();
};

class PlaybackShareInputLayer : public Window {
public:
    PlaybackShareInputLayer(std::string_view attacker, std::string_view defender,
                            std::function<void(const std::string& comment)> send);
};
