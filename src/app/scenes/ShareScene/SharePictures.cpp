#include "app/scenes/ShareScene/SharePictures.h"

#include "app/data/HeroData.h"
#include "app/scenes/HeroScene/UpgradeValues.h"
#include "app/ui/Icons.h"
#include "app/ui/Skeletons.h"
#include "app/util/Common.h"
#include "platform/Files.h"
#include "scene/Sprite.h"

namespace {

// Well into the movement, when it shows best.
void showFigure(const Owner& owner, std::string_view heroId, std::string_view movement) {
    const std::shared_ptr<Armature> figure = createSkeletonView(heroId);
    if (!figure) return;
    figure->play(movement);
    figure->setElapsed(0.4);
    replaceNode(owner.node("heroPos"), figure);
}

void showFrame(const Owner& owner, int rank) {
    const std::string frame = formatText("share/share_hero_frame_%d.png", rank);
    owner.get<Sprite>("hero_frame")->setImage(files.exists(frame) ? frame : "share/share_hero_frame_1.png");
}

}  // namespace

std::shared_ptr<Node> makeNewHeroPicture(std::string_view heroId) {
    Layout picture = readLayout("ShareGetNewHeroLayer");
    const Owner& owner = picture.owner;
    owner.get<Sprite>("heroBg")->setImage(getNewHeroAniBg(heroId));
    owner.get<Label>("heroName")->setText(getHeroNameById(heroId));
    owner.get<Label>("despPos")->setText(getHeroTalk(heroId));
    replaceNode(owner.node("starPos"), createStars(getHeroSummonStar(heroId)))->setScale(1.6f);
    showFigure(owner, heroId, "Move");
    return picture.root;
}

std::shared_ptr<Node> makeRankUpPicture(const Value& hero) {
    const std::string heroId = hero["heroId"].text();
    const int rank = hero["rankLevel"].whole();
    Layout picture = readLayout("ShareHeroUpRankSucceed");
    const Owner& owner = picture.owner;
    showFrame(owner, rank - 1);
    owner.get<Label>("heroName")->setText(getHeroNameById(heroId));
    showRankUpValues(owner, hero);
    const Value skill = hasUpRankUnlockSkill(heroId);
    owner.node("skillLayer")->setVisible(skill.present());
    if (skill) showNewSkill(owner, skill, rank);
    showFigure(owner, heroId, "Cheer");
    return picture.root;
}

std::shared_ptr<Node> makeStarUpPicture(const Value& hero) {
    const std::string heroId = hero["heroId"].text();
    const int star = hero["starLevel"].whole();
    Layout picture = readLayout("ShareHeroUpStarSucceed");
    const Owner& owner = picture.owner;
    showFrame(owner, hero["rankLevel"].whole());
    owner.get<Label>("heroName")->setText(getHeroNameById(heroId));
    showStarUpValues(owner, hero);
    replaceNode(owner.node("lastStarPos"), createStars(star - 1));
    replaceNode(owner.node("nextStarPos"), createStars(star));
    showFigure(owner, heroId, "Cheer");
    return picture.root;
}

std::shared_ptr<Node> makeLevelUpPicture() {
    Layout picture = readLayout("ShareLevelUpLayer");
    showFigure(picture.owner, "hero_1001", "Cheer");
    return picture.root;
}

std::shared_ptr<Node> makeBestRankPicture(const BestRankChange& change) {
    Layout picture = readLayout("ShareRankHistoryHighestLayer");
    const Owner& owner = picture.owner;
    for (const auto& [place, rank] : {std::pair{"historyRankLabel", change.pre}, {"currentRankLabel", change.now}})
        replaceNode(owner.node(place), createNumberText(std::to_string(rank), "big_pvp"))->setAnchor({0.5f, 0.5f});
    owner.get<Label>("riseRankLabel")->setText(change.pre - change.now);
    owner.get<Label>("gainDiamondNum")->setText(change.reward);
    return picture.root;
}
