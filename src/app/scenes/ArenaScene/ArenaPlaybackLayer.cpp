/*
 * Fills the shared fight log with the arena's own cell, colours and field names, and turns a
 * chosen record into a running replay. The base class draws the rows and calls `open` with the
 * record's key; the `info` of the server's reply then goes to `enterRecordedFight`, marked as a
 * replay.
 */
#include "app/scenes/ArenaScene/ArenaPlaybackLayer.h"

#include "app/network/EventDispatcher.h"
#include "app/scenes/ArenaScene/RecordedFight.h"

namespace {

// The field names have to match the keys of the records in `battleLog`, since `PlaybackLog` looks
// up each value by these strings.
constexpr PlaybackKind arenaFights{.cell = "ArenaPlaybackCell",
                                   .openItem = "replayItem",
                                   .key = "key",
                                   .rankChange = "rankChange",
                                   .time = "lastTime",
                                   .risen = {171, 255, 26},
                                   .fallen = {255, 74, 74},
                                   .stageType = STAGE_TYPE_ARENA};

}  // namespace

ArenaPlaybackLayer::ArenaPlaybackLayer(const Value& battleLog) : PlaybackLog(arenaFights, battleLog) {}

void ArenaPlaybackLayer::open(const Value& key) {
    dispatcher.doAction(request::ARENA_PLAY_BACK, {key}, bind([](const Value& reply) {
                            const Value info = reply["info"];
                            enterRecordedFight({.left = info["left"],
                                                .right = info["right"],
                                                .seed = info["seed"],
                                                .result = info["result"].whole(),
                                                .isReplay = true});
                        }));
}
