#include "app/scenes/HeroScene/HeroUpRankSuccendLayer.h"

#include "app/data/HeroData.h"
#include "app/scenes/HeroScene/UpgradeValues.h"
#include "app/scenes/ShareScene/SharePictures.h"
#include "app/scenes/ShareScene/ShareReward.h"
#include "app/ui/Icons.h"
#include "app/util/Common.h"
#include "app/util/Display.h"

HeroUpRankSuccendLayer::HeroUpRankSuccendLayer(const Value& hero, std::function<void()> closed)
    : Window("HeroUpRankSucceed"), closed_(std::move(closed)) {
    const std::string heroId = hero["heroId"].text();
    const int rank = hero["rankLevel"].whole();
    put("lastHeroIcon", createHeroIconNoStar(heroId, rank - 1));
    put("nextHeroIcon", createHeroIconNoStar(heroId, rank));
    showRankUpValues(*this, hero);
    if (const Value skill = hasUpRankUnlockSkill(heroId))
        showNewSkill(*this, skill, rank);
    else
        hideSkill();
    addShareButton(*this, "closeItem", shares::heroRankUP, [hero] { return makeRankUpPicture(hero); });
}

// The window closes around the rest.
void HeroUpRankSuccendLayer::hideSkill() {
    Node *place = owner.node("skillLayer"), *frame = owner.node("cellBg");
    const float height = place->contentSize().height;
    place->setVisible(false);
    frame->setContentSize({frame->contentSize().width, frame->contentSize().height - height});
    const Vec2 half{0, height / 2 * retina};
    Node *above = owner.node("mainLayer"), *below = owner.node("buttons");
    above->setPosition(above->position() - half);
    below->setPosition(below->position() + half);
}
