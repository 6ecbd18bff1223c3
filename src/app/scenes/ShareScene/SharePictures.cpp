/*
 * Builds each picture as a panel: a named layout is loaded, its texts and images are filled from
 * the hero's data, and skeletons are hung into its places, set to one moment of their movement.
 * The caller gets the finished tree and draws it; nothing is kept here between calls. A skeleton
 * that could not be made is left out, and the rest of the picture stands.
 */
#include "app/scenes/ShareScene/SharePictures.h"

#include "app/data/HeroData.h"
#include "app/scenes/HeroScene/UpgradeValues.h"
#include "app/ui/Icons.h"
#include "app/ui/Players.h"
#include "app/ui/Skeletons.h"
#include "platform/Files.h"
#include "scene/Sprite.h"

namespace {

// Well into the movement, when it shows best.
std::shared_ptr<Armature> caught(std::shared_ptr<Armature> view, std::string_view movement) {
    // Null passes through here and through `figure`, until `show` skips it.
    if (!view) return view;
    view->play(movement);
    // After play, which chooses the movement that this time belongs to. No frames pass for a
    // picture that is drawn once, so the time is set by hand.
    view->setElapsed(0.4);
    return view;
}
std::shared_ptr<Armature> figure(std::string_view id, std::string_view movement) {
    std::shared_ptr<Armature> view = caught(createSkeletonView(id), movement);
    if (view) view->setScale(scaleToStand(id));
    return view;
}
std::shared_ptr<Armature> effect(std::string_view name) { return caught(createUpdateSkeleton(name), "Start"); }

// One place holds all the views through a common group. If every view is null, the place gets an
// empty group.
void show(Panel& picture, const char* place, std::initializer_list<std::shared_ptr<Armature>> views) {
    const auto group = std::make_shared<Node>();
    for (const auto& view : views)
        if (view) group->addChild(view);
    picture.put(place, group);
}

// Hero and values move down into the place of a new skill.
void leaveOutSkill(const Panel& picture) {
    Node* skill = picture.owner.node("skillLayer");
    skill->setVisible(false);
    for (const char* name : {"heroPos", "values"}) {
        Node* node = picture.owner.node(name);
        // Half the height of the hidden layer: with a height of 120, a node at y 300 comes to 240.
        node->setPosition(node->position() - Vec2{0, skill->contentSize().height / 2});
    }
}

void showFrame(Panel& picture, int rank) {
    const std::string frame = formatText("share/share_hero_frame_%d.png", rank);
    // Rank 3 asks for share/share_hero_frame_3.png; a rank without a file of its own gets frame 1.
    picture.setImage("hero_frame", files.exists(frame) ? frame : "share/share_hero_frame_1.png");
}

}  // namespace

std::shared_ptr<Node> makeNewHeroPicture(std::string_view heroId) {
    const auto picture = std::make_shared<Panel>("ShareGetNewHeroLayer");
    picture->setImage("heroBg", getNewHeroAniBg(heroId));
    picture->setText("heroName", getHeroNameById(heroId));
    picture->setText("despPos", getHeroTalk(heroId));
    picture->put("starPos", createStars(getHeroSummonStar(heroId)))->setScale(1.6f);
    show(*picture, "bgEffectPos",
         {effect("eff_UI_tavern_bubble"), effect("eff_UI_hero_bgMagic"), effect("eff_UI_hero_magicring")});
    show(*picture, "heroPos", {figure(heroId, "Move")});
    return picture;
}

std::shared_ptr<Node> makeRankUpPicture(const Value& hero) {
    const std::string heroId = hero["heroId"].text();
    const int rank = rankOf(hero);
    const auto picture = std::make_shared<Panel>("ShareHeroUpRankSucceed");
    // The record already holds the new rank, so the frame is that of the rank before: after a step
    // to 4, frame 3.
    showFrame(*picture, rank - 1);
    picture->setText("heroName", getHeroNameById(heroId));
    showRankUpValues(*picture, hero);
    const Value skill = hasUpRankUnlockSkill(heroId);
    // One of the two has to run, because the layout comes with a place for the skill that would
    // otherwise stay unfilled.
    skill ? showNewSkill(*picture, skill, rank) : leaveOutSkill(*picture);
    show(*picture, "heroPos", {figure(heroId, "Cheer"), effect("eff_UI_hero_upgrade_1")});
    return picture;
}

std::shared_ptr<Node> makeStarUpPicture(const Value& hero) {
    const std::string heroId = hero["heroId"].text();
    const int star = starOf(hero);
    const auto picture = std::make_shared<Panel>("ShareHeroUpStarSucceed");
    showFrame(*picture, rankOf(hero));
    picture->setText("heroName", getHeroNameById(heroId));
    showStarUpValues(*picture, hero);
    // The record holds the new star as well: 4 in it shows 3 as the last and 4 as the next.
    picture->put("lastStarPos", createStars(star - 1));
    picture->put("nextStarPos", createStars(star));
    show(*picture, "heroPos", {figure(heroId, "Cheer"), effect("eff_UI_hero_upgrade_1")});
    return picture;
}

// Needs no input: the figure is the same whoever levels up.
std::shared_ptr<Node> makeLevelUpPicture() {
    const auto picture = std::make_shared<Panel>("ShareLevelUpLayer");
    show(*picture, "heroPos", {figure("hero_1001", "Cheer")});
    return picture;
}

void showBestRank(Panel& panel, const BestRankChange& change) {
    showRank(panel, "historyRankLabel", change.pre);
    showRank(panel, "currentRankLabel", change.now);
    // A better place is a smaller number, so the old one comes first: from 120 to 85 is a rise of
    // 35.
    panel.setText("riseRankLabel", change.pre - change.now);
    panel.setText("gainDiamondNum", change.reward);
}

std::shared_ptr<Node> makeBestRankPicture(const BestRankChange& change) {
    const auto picture = std::make_shared<Panel>("ShareRankHistoryHighestLayer");
    showBestRank(*picture, change);
    return picture;
}
