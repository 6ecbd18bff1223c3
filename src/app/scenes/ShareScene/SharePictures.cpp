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
void showFigure(Panel& picture, std::string_view heroId, std::string_view movement) {
    const std::shared_ptr<Armature> figure = createSkeletonView(heroId);
    if (!figure) return;
    figure->play(movement);
    figure->setElapsed(0.4);
    picture.put("heroPos", figure);
}

void showFrame(Panel& picture, int rank) {
    const std::string frame = formatText("share/share_hero_frame_%d.png", rank);
    picture.setImage("hero_frame", files.exists(frame) ? frame : "share/share_hero_frame_1.png");
}

}  // namespace

std::shared_ptr<Node> makeNewHeroPicture(std::string_view heroId) {
    const auto picture = std::make_shared<Panel>("ShareGetNewHeroLayer");
    picture->setImage("heroBg", getNewHeroAniBg(heroId));
    picture->setText("heroName", getHeroNameById(heroId));
    picture->setText("despPos", getHeroTalk(heroId));
    picture->put("starPos", createStars(getHeroSummonStar(heroId)))->setScale(1.6f);
    showFigure(*picture, heroId, "Move");
    return picture;
}

std::shared_ptr<Node> makeRankUpPicture(const Value& hero) {
    const std::string heroId = hero["heroId"].text();
    const int rank = hero["rankLevel"].whole();
    const auto picture = std::make_shared<Panel>("ShareHeroUpRankSucceed");
    showFrame(*picture, rank - 1);
    picture->setText("heroName", getHeroNameById(heroId));
    showRankUpValues(*picture, hero);
    const Value skill = hasUpRankUnlockSkill(heroId);
    picture->setShown("skillLayer", skill.present());
    if (skill) showNewSkill(*picture, skill, rank);
    showFigure(*picture, heroId, "Cheer");
    return picture;
}

std::shared_ptr<Node> makeStarUpPicture(const Value& hero) {
    const std::string heroId = hero["heroId"].text();
    const int star = hero["starLevel"].whole();
    const auto picture = std::make_shared<Panel>("ShareHeroUpStarSucceed");
    showFrame(*picture, hero["rankLevel"].whole());
    picture->setText("heroName", getHeroNameById(heroId));
    showStarUpValues(*picture, hero);
    picture->put("lastStarPos", createStars(star - 1));
    picture->put("nextStarPos", createStars(star));
    showFigure(*picture, heroId, "Cheer");
    return picture;
}

std::shared_ptr<Node> makeLevelUpPicture() {
    const auto picture = std::make_shared<Panel>("ShareLevelUpLayer");
    showFigure(*picture, "hero_1001", "Cheer");
    return picture;
}

std::shared_ptr<Node> makeBestRankPicture(const BestRankChange& change) {
    const auto picture = std::make_shared<Panel>("ShareRankHistoryHighestLayer");
    for (const auto& [place, rank] : {std::pair{"historyRankLabel", change.pre}, {"currentRankLabel", change.now}})
        picture->put(place, createNumberText(std::to_string(rank), "big_pvp"))->setAnchor({0.5f, 0.5f});
    picture->setText("riseRankLabel", change.pre - change.now);
    picture->setText("gainDiamondNum", change.reward);
    return picture;
}
