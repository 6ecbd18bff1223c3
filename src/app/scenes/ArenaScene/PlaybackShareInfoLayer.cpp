/*
 * Shows both sides and the winner of a shared fight, and replays it on a tap. The sharer's id goes
 * along as the viewer, so the battle takes its side from him and not from whoever watches.
 */
#include "app/scenes/ArenaScene/PlaybackShareInfoLayer.h"

#include "app/scenes/ArenaScene/PlaybackSides.h"
#include "app/scenes/ArenaScene/RecordedFight.h"

PlaybackShareInfoLayer::PlaybackShareInfoLayer(const Value& fight) : Window("BattlePlaybackInfo") {
    showSides(*this, fight["left"], fight["right"], fight["result"].number() > 0);
    const RecordedFight recorded{.left = fight["left"],
                                 .right = fight["right"],
                                 .seed = fight["seed"],
                                 .result = fight["result"].whole(),
                                 .isReplay = true,
                                 .viewer = fight["sharer"]};
    onTap(
        "replayItem", [recorded] { enterRecordedFight(recorded); }, 0.3);
}
