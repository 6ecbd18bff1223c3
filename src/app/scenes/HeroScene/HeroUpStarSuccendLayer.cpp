/*
 * Shows a hero's icon and growth numbers at the star below and at the new one, then writes what
 * the star brought in strength, intelligence and agility, and offers a picture to share.
 */
#include "app/scenes/HeroScene/HeroUpStarSuccendLayer.h"

#include "app/data/HeroData.h"
#include "app/scenes/HeroScene/Gains.h"
#include "app/scenes/HeroScene/UpgradeValues.h"
#include "app/scenes/ShareScene/SharePictures.h"
#include "app/scenes/ShareScene/ShareReward.h"
#include "app/ui/Icons.h"
#include "app/ui/Landing.h"
#include "app/util/Common.h"
#include "app/util/Localizable.h"

HeroUpStarSuccendLayer::HeroUpStarSuccendLayer(const Value& hero) : Window("HeroUpStarSucceed") {
    const std::string heroId = hero["heroId"].text();
    const int rank = rankOf(hero), star = starOf(hero);
    const int level = levelOf(hero);
    // The record already holds the new star, so the old icon takes one less, while rank and level
    // stay the same on both sides.
    put("lastHeroIcon", createHeroIcon(heroId, star - 1, rank, level));
    land(put("nextHeroIcon", createHeroIcon(heroId, star, rank, level)));
    showStarUpValues(*this, hero);
    landNumbers(*this, {"nextLength", "nextMental", "nextAgility"});

    const Value gains = gainsOfStar(hero);
    std::string text;
    // Three spaces go before the second and third gain, none before the first.
    for (const auto& [name, key] : {std::pair{"str", "hero.addStr"}, {"int", "hero.addInt"}, {"agi", "hero.addAgi"}})
        text += (text.empty() ? "" : "   ") + LocalizedString(key, formatNumber(slitNumber(gains[name].number(), 1)));
    setText("gains", text);
    addShareButton(*this, "closeItem", shares::heroStarUP, [hero] { return makeStarUpPicture(hero); });
}
