/*
 * Plays the reveal of a hero in timed steps. Light and cheering come first, then reveal brings in
 * name, figure and stars, and the path splits: a new hero gets a banner and then the buttons, an
 * owned one a text about its soul stones and a touch anywhere to leave. Both ways offer sharing
 * only if the hero data allows it, and both end in the callback that came with the hero.
 */
#include "app/scenes/HeroScene/GetNewHeroLayer.h"

#include "app/data/GuideData.h"
#include "app/data/HeroData.h"
#include "app/scenes/ShareScene/SharePictures.h"
#include "app/ui/Icons.h"
#include "app/ui/Skeletons.h"
#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"

namespace {

constexpr double revealDelay = 1.5, welcomeDelay = 0.4;

}  // namespace

GetNewHeroLayer::GetNewHeroLayer(NewHero hero) : Window("GetNewHeroLayer"), hero_(std::move(hero)) {
    onTap("okItem", &GetNewHeroLayer::leave);
    const std::shared_ptr<Armature> light = createUpdateSkeleton("eff_UI_hero_a");
    playThen(*put("animationLayer", light), "Start", "Loop");
    playEffect(AudioFileTable::battle_cheer);
    after(revealDelay, [this] { reveal(); });
}

void GetNewHeroLayer::reveal() {
    setText("heroName", getHeroNameById(hero_.heroId));
    setShown("heroLayer", true);
    if (Armature* figure = showFigure(*this, "heroPos", hero_.heroId, "Move")) {
        figure->setOpacity(0);
        figure->run(easeOut(fadeIn(1), 3));
    }
    const Icon stars = createStars(getHeroSummonStar(hero_.heroId));
    put("starPos", stars);
    double wait = 0;
    for (const auto& star : stars->children()) {
        star->setVisible(false);
        star->setScale(3);
        // The delay adds up from star to star, so they show at 0.3, 0.6 and 0.9 seconds, each
        // shrinking from scale 3 to 1.5.
        star->run(sequence(delay(wait += 0.3), show(), scaleTo(0.15, 1.5f)));
    }
    hero_.isHave ? showOwned() : welcome();
}

void GetNewHeroLayer::welcome() {
    setShown("newHeroLayer", true);
    Node* banner = owner.node("newHeroBar");
    // Read before the banner is shrunk, because the animation has to end at the layout's own
    // scale.
    const float scale = banner->scaleX();
    banner->setScale(0.1f);
    banner->run(easeBackOut(scaleTo(0.2, scale)));
    after(welcomeDelay, [this] {
        setShown("buttons", true);
        if (!hero_.canShare) return leaveOutShareButton(*this, "okItem");
        addShareButton(*this, "okItem", shares::newHero, makePicture(), isRewarded());
    });
}

void GetNewHeroLayer::showOwned() {
    setShown("ownedLayer", true);
    setText("ownedDesp",
            LocalizedString("hero.newHeroTip1", getHeroSummonStar(hero_.heroId), getHeroSurPlusSoulById(hero_.heroId)));
    owner.node("ownedLayer")->setOpacity(0);
    owner.node("ownedLayer")->run(fadeIn(1));
    after(revealDelay, [this] {
        if (hero_.canShare)
            put("ownedSharePos", std::make_shared<ShareReward>(shares::newHero, makePicture(), isRewarded()));
        // Registered only after the delay, so an early touch does not end the reveal this way.
        registerAnyTouchEvent(this, [this] { leave(); });
    });
}

bool GetNewHeroLayer::isRewarded() const {
    // The first chests of the tavern are a lesson.
    const int step = guideData->getStep();
    return step != CLICK_BUY_BRONZE + 1 && step != CLICK_BUY_GOLDEN_BOX + 1;
}

ShareReward::MakePicture GetNewHeroLayer::makePicture() const {
    // The id is copied, so the picture can be made without reaching back into this window.
    return [heroId = hero_.heroId] { return makeNewHeroPicture(heroId); };
}
