/*
 * Announces a new best rank with a sound, lets the badge and the numbers land, and offers to close
 * or to share a picture.
 */
#include "app/scenes/ArenaScene/ArenaRankHistoryHighestLayer.h"

#include "app/scenes/ShareScene/SharePictures.h"
#include "app/scenes/ShareScene/ShareReward.h"
#include "app/ui/Landing.h"
#include "app/util/AudioFile.h"

ArenaRankHistoryHighestLayer::ArenaRankHistoryHighestLayer(const BestRankChange& change)
    : Window("ArenaRankHistoryHighestLayer") {
    // It waits behind the fight that is about to be shown.
    after(0.1, [] { playEffect(AudioFileTable::common_hero_upgrade); });
    showBestRank(*this, change);
    land(owner.node("newBest"));
    landNumbers(*this, {"riseRankLabel", "gainDiamondNum"});
    onTap("confirmItem", [this] { close(); });
    // The change is copied into the callback, which may run after the constructor's reference has
    // ended.
    addShareButton(*this, "confirmItem", shares::pk, [change] { return makeBestRankPicture(change); });
}
