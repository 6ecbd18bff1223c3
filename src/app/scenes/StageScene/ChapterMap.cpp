/*
 * Draws the map of one chapter for normal, elite or team stages and ties its icons to the callback
 * that opens a stage. spot finds the place of a stage in the layout and names its icon after the
 * stage; the method for the stage type then decides by the player's progress what is pointed at,
 * hidden in fog, darkened or open to taps. For team stages the map also keeps the progress it was
 * drawn with, and isOfNow tells whether that still holds.
 */
#include "app/scenes/StageScene/ChapterMap.h"

#include "app/battle/StageType.h"
#include "app/data/StageData.h"
#include "app/data/TeamStages.h"
#include "app/scenes/StageScene/MapClouds.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Icons.h"
#include "app/util/Localizable.h"
#include "app/util/Touches.h"
#include "core/Format.h"

namespace {

constexpr Color locked{125, 125, 125};
constexpr Vec2 aboveIcon{0, 64};

// The layouts of the maps name their places without the chapter: "stageN_03_02" lies on "stageN_02".
std::string placeOf(const std::string& stageId) {
    // The kinds of stages share the places of the campaign, so an id is first turned into that of
    // its campaign twin.
    std::string place = getCampaignTwin(stageId);
    // Counted from the end, since the beginning differs in length: "stageN_03_02" loses the three
    // characters from index 6 and "stageND_03_02" those from index 7, which is "_03" in both.
    // Names of six characters or fewer stay whole.
    return place.size() > 6 ? place.erase(place.size() - 6, 3) : place;
}

void showStars(Node* place, int count) {
    if (!place) return;
    // Above the circle that marks a stage.
    place->setZOrder(1);
    constexpr float step = 22;
    for (int i = 0; i < count; ++i) {
        Sprite* star = place->add<Sprite>("stageselect_star.png");
        // Centres the row on its place: three stars lie at -22, 0 and 22, two at -11 and 11.
        const float fromMiddle = static_cast<float>(i) - static_cast<float>(count - 1) / 2;
        // The middle one of three hangs lower.
        star->setPosition(fromMiddle * step, fromMiddle == 0 && count == 3 ? -6.0f : 0.0f);
    }
}

// The stage belongs to the comparison as well, because the next one may stand at the same progress
// as the last.
std::pair<std::string, double> progressIn(int chapter) {
    return {teamStages->getCurrentTeamStageId(chapter), teamStages->getCurStageProgress(chapter)};
}

}  // namespace

ChapterMap::ChapterMap(int chapter, int stageType, std::string marked, Open open)
    : Panel("StageMap" + std::to_string(chapter)),
      chapter_(chapter),
      marked_(std::move(marked)),
      open_(std::move(open)) {
    // marked_ and chapter_ are set by now, as the drawing reads both. A type that is none of these
    // three leaves the map as the layout has it.
    if (stageType == STAGE_TYPE_NORMAL) showNormal();
    if (stageType == STAGE_TYPE_ELITE) showElite();
    if (stageType == STAGE_TYPE_UNION) showTeam();
}

ChapterMap::Spot ChapterMap::spot(const std::string& stageId) {
    const std::string place = placeOf(stageId);
    auto* icon = owner.get<Sprite>(place);
    if (icon) {
        // From here on the icon goes by the stage's id and is no longer found under its place. The
        // stars' node keeps its name from the layout.
        icon->setName(stageId);
        // A stage that can be won once keeps its picture here; showNormal chooses one by its
        // state.
        if (!isOnceStage(stageId)) icon->setImage(getStageIcon(stageId));
        markIf(*icon, stageId);
    }
    return {icon, owner.node(place + "StarBg")};
}

void ChapterMap::showNormal() {
    const std::string& current = stageData->getCurrentNormalStage();
    for (const Value& stage : getChapterConf(chapter_)["pageStageNormal"].rows()) {
        const std::string id = stage.text();
        const auto [icon, stars] = spot(id);
        if (!icon) continue;
        const Value record = stageData->getStageRecordInfo(STAGE_TYPE_NORMAL, id);
        showStars(stars, record["result"].whole());
        const bool isOnce = isOnceStage(id), isCurrent = id == current;
        // The stage that can be won once shows by its picture whether it is current, won or still
        // ahead, and never lies in fog. The others are hidden until they are current or have a
        // record.
        if (isOnce)
            icon->setImage(isCurrent ? "stagecircle_current.png"
                           : record  ? "stagecircle_elite.png"
                                     : "stagecircle_skeleton1.png");
        else if (!record && !isCurrent)
            hideInFog(*icon, *owner.node("mist"));
        if (isCurrent) pointAt(*icon);
        // Once won, such a stage does not open again, while ordinary stages with a record stay
        // open.
        if (isCurrent || (record && !isOnce)) openOnTap(*icon, id);
    }
}

void ChapterMap::showElite() {
    const std::string& current = stageData->getCurrentEliteStage();
    const auto count = static_cast<int>(getChapterConf(chapter_)["pageStageElite"].size());
    for (int position = 1; position <= count; ++position) {
        const std::string id = getStageId(chapter_, STAGE_TYPE_ELITE, position);
        const auto [icon, stars] = spot(id);
        if (!icon) continue;
        const Value record = stageData->getStageRecordInfo(STAGE_TYPE_ELITE, id);
        showStars(stars, record["result"].whole());
        if (id == current) pointAt(*icon);
        // The current elite stage also needs its campaign twin cleared. Until then the pointer is
        // there, but a tap only explains this. The test has to come before the next branch, which
        // would open the stage.
        if (id == current && !stageData->isCleared(getCampaignTwin(id)))
            registerClickEvent(icon, [](Vec2) { co::showTipText(LocalizedString("stage.unlockEliteTip")); });
        else if (record || id == current)
            openOnTap(*icon, id);
        else
            hideInFog(*icon, *owner.node("mist"));
    }
    // The stage that can be won once is the campaign's alone.
    if (Node* once = owner.node("stageND_03")) once->setVisible(false);
}

void ChapterMap::showTeam() {
    const bool isCleared = teamStages->hasPassedTeamChapter(chapter_);
    // In a cleared chapter no stage is current, so none gets a progress bar.
    const std::string current = isCleared ? "" : teamStages->getCurrentTeamStageId(chapter_);
    drawnAt_ = progressIn(chapter_);
    // The layout shows the places of the campaign. All of them are hidden first, from 01 to 08 in
    // both kinds, and the loop below brings back those that the chapter's team stages use.
    for (const char* kind : {"stageN_%02d", "stageND_%02d"})
        for (int position = 1; position <= 8; ++position)
            if (Node* place = owner.node(formatText(kind, position))) place->setVisible(false);
    for (int position = 1; position <= getTeamStageNumByChapter(chapter_); ++position) {
        const std::string id = getStageId(chapter_, STAGE_TYPE_UNION, position);
        Sprite* icon = spot(id).icon;
        if (!icon) continue;
        icon->setVisible(true);
        // Locked stages open on a tap too; they are only darkened.
        openOnTap(*icon, id);
        if (id == current)
            showTeamProgress(*icon);
        else if (!teamStages->isTeamStagePassed(chapter_, id))
            icon->setColor(locked);
    }
}

void ChapterMap::showTeamProgress(Node& icon) {
    const double progress = teamStages->getCurStageProgress(chapter_);
    Node* parent = icon.parent();
    Sprite* bed = parent->add<Sprite>("team_progress_bg.png");
    bed->setPosition(icon.position() - Vec2{0, 18});
    ProgressBar* bar = parent->add<ProgressBar>("team_progress_bar.png");
    bar->setPosition(bed->position());
    // Progress is a fraction and the bar takes percent, so 0.35 becomes 35.
    bar->setPercent(static_cast<float>(progress * 100));
    // A stage whose progress is full is not pointed at any more.
    if (progress < 1) pointAt(icon);
    fighting_ = parent->add<Sprite>("team_fighting_tag.png");
    fighting_->setName("fightingTag");
    fighting_->setPosition(icon.position() + Vec2{0, 22});
    showFightLock();
}

// Shows the tag while the chapter has a state. It can be called again without a redraw, since the
// tag is made once and then only shown or hidden. Maps on which no team stage is current have no
// tag.
void ChapterMap::showFightLock() {
    if (fighting_) fighting_->setVisible(teamStages->getTeamChapterState(chapter_).has_value());
}

bool ChapterMap::isOfNow() const { return drawnAt_ == progressIn(chapter_); }

// Unveils the normal stage that was reached last. If it is the first of this chapter, the clouds
// roll away from the whole map; otherwise the fog parts around its icon. True only for the whole
// map, so false can also mean that the stage is not on it.
bool ChapterMap::uncover() {
    const std::string& reached = stageData->getCurrentNormalStage();
    Node* sign = stage(reached);
    if (!sign) return false;
    const bool isWholeLand = reached == getChapterConf(chapter_)["pageStageNormal"].rows().front().text();
    if (isWholeLand)
        rollCloudsAway(*this, sign->parent()->position());
    else
        partFog(*sign);
    return isWholeLand;
}

void ChapterMap::openOnTap(Node& icon, const std::string& stageId) {
    registerClickEvent(&icon, [this, stageId](Vec2) {
        // Without a callback a tap does nothing.
        if (open_) open_(stageId);
    });
}

void ChapterMap::pointAt(Node& icon) {
    constexpr float height = 10;
    Sprite* pointer = add<Sprite>("stagepointer.png");
    pointer->setName("stagePointer");
    pointer->setAnchor({0.5f, 0});
    // The pointer is a child of the map and not of the icon's parent, so the parent's position is
    // added: a parent at (100, 50) and an icon at (20, 10) put it at (120, 124).
    pointer->setPosition(icon.parent()->position() + icon.position() + aboveIcon);
    // Each round goes up by 10 and down by 10 within 1.2 seconds, so the pointer does not drift
    // however often it repeats.
    pointer->run(repeatForever(sequence(easeSineInOut(moveBy(0.6, {0, height})),  //
                                        easeSineInOut(moveBy(0.6, {0, -height})))));
}

void ChapterMap::markIf(const Node& icon, const std::string& stageId) {
    if (stageId != marked_) return;
    // The mark goes to the icon's own parent, so here the icon's position is enough.
    createPointSprite(icon.parent(), icon.position() + Vec2{0, 22})->setName("pointer");
}
