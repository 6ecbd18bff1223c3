/*
 * Shows a hero's icon, health and power at the rank below and at the new one, adds the skill that
 * this rank opened, if there is one, and offers a picture to share.
 */
#include "app/scenes/HeroScene/HeroUpRankSuccendLayer.h"

#include "app/data/HeroData.h"
#include "app/scenes/HeroScene/UpgradeValues.h"
#include "app/scenes/ShareScene/SharePictures.h"
#include "app/scenes/ShareScene/ShareReward.h"
#include "app/ui/Icons.h"
#include "app/ui/Landing.h"

HeroUpRankSuccendLayer::HeroUpRankSuccendLayer(const Value& hero, std::function<void()> closed)
    : Window("HeroUpRankSucceed"), closed_(std::move(closed)) {
    const std::string heroId = hero["heroId"].text();
    const int rank = rankOf(hero);
    put("lastHeroIcon", createHeroIconNoStar(heroId, rank - 1));
    land(put("nextHeroIcon", createHeroIconNoStar(heroId, rank)));
    showRankUpValues(*this, hero);
    landNumbers(*this, {"nextLife", "nextFightingNum"});
    if (const Value skill = hasUpRankUnlockSkill(heroId)) {
        showNewSkill(*this, skill, rank);
    } else {
        leaveOut("skillLayer");
    }
    // The record is captured by value, because the picture is made after this constructor's
    // reference may have gone.
    addShareButton(*this, "closeItem", shares::heroRankUP, [hero] { return makeRankUpPicture(hero); });
}
