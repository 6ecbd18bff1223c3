#include "app/scenes/HeroScene/GetNewHeroLayer.h"

#include "app/data/GuideData.h"
#include "app/data/HeroData.h"
#include "app/scenes/ShareScene/SharePictures.h"
#include "app/scenes/ShareScene/ShareReward.h"
#include "app/util/Common.h"
#include "app/util/Display.h"
#include "app/util/Icons.h"
#include "app/util/Localizable.h"
#include "app/util/Skeletons.h"

namespace {

constexpr double revealDelay = 1.5, welcomeDelay = 0.4;

// The first chests of the tavern are a lesson, and no occasion to share.
bool isLesson(int step) { return step == CLICK_BUY_BRONZE + 1 || step == CLICK_BUY_GOLDEN_BOX + 1; }

}  // namespace

GetNewHeroLayer::GetNewHeroLayer(NewHero hero) : Window("GetNewHeroLayer"), hero_(std::move(hero)) {
    onTap("okItem", &GetNewHeroLayer::leave);
    const std::shared_ptr<Armature> light = createUpdateSkeleton("eff_UI_hero_a");
    light->setPosition(director.center());
    light->setScale(retina);
    playThen(*owner.node("animationLayer")->addChild(light), "Start", "Loop");
    playEffect(AudioFileTable::battle_cheer);
    after(revealDelay, [this] { reveal(); });
}

void GetNewHeroLayer::reveal() {
    setText("heroName", getHeroNameById(hero_.heroId));
    setShown("heroLayer", true);
    if (const std::shared_ptr<Armature> figure = createSkeletonView(hero_.heroId)) {
        figure->play("Move");
        figure->setOpacity(0);
        replaceNode(owner.node("heroPos"), figure)->run(fadeIn(1));
    }
    const Icon stars = createStars(getHeroSummonStar(hero_.heroId));
    replaceNode(owner.node("starPos"), stars);
    double wait = 0;
    for (const auto& star : stars->children()) {
        star->setVisible(false);
        star->setScale(3);
        star->run(sequence(delay(wait += 0.3), show(), scaleTo(0.15, 1.5f)));
    }
    hero_.isHave ? showOwned() : welcome();
}

void GetNewHeroLayer::welcome() {
    setShown("newHeroLayer", true);
    Node* banner = owner.node("newHeroBar");
    const float scale = banner->scaleX();
    banner->setScale(0.1f);
    banner->run(easeBackOut(scaleTo(0.2, scale)));
    after(welcomeDelay, [this] {
        setShown("buttons", true);
        const bool canShare = hero_.canShare && !isLesson(guideData->getStep());
        addShareButton(
            owner, "okItem", shares::newHero, [heroId = hero_.heroId] { return makeNewHeroPicture(heroId); }, canShare);
    });
}

void GetNewHeroLayer::showOwned() {
    setShown("ownedLayer", true);
    setText("ownedDesp",
            LocalizedString("hero.newHeroTip1", getHeroSummonStar(hero_.heroId), getHeroSurPlusSoulById(hero_.heroId)));
    owner.node("ownedLayer")->setOpacity(0);
    owner.node("ownedLayer")->run(fadeIn(1));
    after(revealDelay, [this] { registerTouchLayerEvent(this, true, {.ended = [this](Vec2) { leave(); }}); });
}
