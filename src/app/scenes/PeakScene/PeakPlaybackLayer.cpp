/*
 * Sets up the shared log of past fights for the peak arena and opens a chosen match. The key of
 * the entry goes to the server, and the reply brings the fights for a window of their own.
 */
#include "app/scenes/PeakScene/PeakPlaybackLayer.h"

#include "app/battle/StageType.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/PeakScene/PeakPlaybackInfoLayer.h"
#include "app/ui/GameCommon.h"
#include "app/util/Localizable.h"

namespace {

// Tells the shared log which cell, button and data keys belong to this arena, and the colours for
// a risen and a fallen rank.
constexpr PlaybackKind peakMatches{.cell = "PeakPlaybackCell",
                                   .openItem = "detailtem",
                                   .key = "playbackKey",
                                   .rankChange = "rankChance",
                                   .time = "battleTime",
                                   .risen = {182, 250, 31},
                                   .fallen = {255, 38, 0},
                                   .stageType = STAGE_TYPE_PEAK};

}  // namespace

PeakPlaybackLayer::PeakPlaybackLayer(const Value& playback) : PlaybackLog(peakMatches, playback) {}

void PeakPlaybackLayer::open(const Value& key) {
    // The handler captures nothing, so it needs no member of this layer when the reply comes. An
    // empty match gives a tip instead of a window without fights.
    dispatcher.doAction(request::PEAK_PLAY_BACK, {key}, bind([](const Value& reply) {
                            const Value match = reply["info"]["peakarena"];
                            if (match.empty())
                                co::showTipText(LocalizedString("peak.cannotFindPlaybaack"));
                            else
                                openWindow<PeakPlaybackInfoLayer>(match);
                        }));
}
