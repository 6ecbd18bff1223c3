/*
 * Shows the map of the crusade and answers taps on its stages and chests. Every entry asks the
 * server for the way and ends in refresh, which copies the state from crusadeData into current_,
 * status_ and inView_; fog, stages, pointer and taps all go by these copies. Opening a chest and
 * starting anew end in the same refresh. Until the first one current_ is 0, which keeps taps on
 * stages and chests without effect.
 */
#include "app/scenes/CrusadeScene/CrusadeLayer.h"

#include <algorithm>
#include <cmath>

#include "app/data/ConfigureStorage.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/CrusadeScene/CrusadeGetItemLayer.h"
#include "app/scenes/CrusadeScene/CrusadeStageLayer.h"
#include "app/scenes/MainScene/PopMenuLayer.h"
#include "app/scenes/Screens.h"
#include "app/ui/ActivityBonuses.h"
#include "app/ui/DespLayer.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/RoomMusic.h"
#include "app/ui/Skeletons.h"
#include "app/util/AudioFile.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "scene/Director.h"

namespace {

constexpr int stagesInGroup = 3, highestFog = 4;
constexpr float smallestDrag = 10, edge = 30;
constexpr double pauseBetweenBoxes = 5;

std::string named(const char* stem, int stage) { return stem + std::to_string(stage); }

// The last stage has to be tested first, since 15 is a multiple of three too and would get silver.
// Stages 3, 6, 9 and 12 do get silver.
const char* boxOf(int stage) {
    if (stage == CrusadeData::stages) return "eff_UI_box_gold";
    return stage % stagesInGroup == 0 ? "eff_UI_box_silver" : "eff_UI_box_bronze";
}

class CrusadeBoxLayer : public Window {
public:
    explicit CrusadeBoxLayer(const Value& box) : Window("CrusadeBoxLayer") {
        setText("goldCount", box["gold"].number());
        closeOnAnyTouch();
    }
};

}  // namespace

CrusadeLayer::CrusadeLayer(bool showGuide)
    : Window("CrusadeBgLayer", Entrance::IsThere), map_(owner.node("frontTouchLayer")) {
    for (int stage = 1; stage <= CrusadeData::stages; ++stage) {
        setImage(named("stage", stage), formatText("crusade/crusade_stage_%d.png", stage));
        Node* place = owner.node(named("box", stage));
        const auto box = createUpdateSkeleton(boxOf(stage));
        box->setScale(0.7f);
        box->setPosition(place->contentSize().width / 2, 0);
        box->play("Close");
        boxes_[static_cast<std::size_t>(stage - 1)] = place->addChild(box);
        registerClickEvent(place, [this, stage](Vec2) { tapBox(stage); });
        registerClickEvent(owner.node(named("clickStage", stage)), [this, stage](Vec2) { tapStage(stage); });
    }
    followFinger();
    onTap("backItem", [this] { close(); });
    onTap("ruleItem", &CrusadeLayer::ruleItemHandler, 0.3);
    onTap(
        "cashRewardItem", [] { openScreen(Screen::Shop, "T"); }, 0.3);
    onTap("againStartItem", &CrusadeLayer::againStartItemHandler, 0.3);
    addBars(*this);
    // The day may turn while the map is open.
    const auto showNewStarts = [this] {
        if (const Value left = crusadeData->getResetTimes()) setText("remainTimes", left.number());
    };
    follow(showNewStarts, NOTI_DATA_UPDATE);
    giveRoomMusic(*this, AudioFileTable::map_bgm);
    if (showGuide) after(0.2, [] { GuideHelper::introduce("guide.tip43"); });
}

void CrusadeLayer::onEnter() {
    Window::onEnter();
    dispatcher.doAction(request::TOWER_GET_MAININFO, {}, bind([this] { refresh(); }));
}

void CrusadeLayer::refresh() {
    // Has to be read before current_ is overwritten. On the first showing the fog is set without a
    // fade and the map scrolls to the current stage.
    const bool isFirst = current_ == 0;
    const int current = crusadeData->getCurrentStage();
    const Value record = crusadeData->getStage(current);
    // Leaves everything as last shown. If this happens on the first call, current_ stays 0 and the
    // next refresh still counts as the first.
    if (!record) return;
    current_ = current;
    status_ = record["status"].whole();
    inView_ = crusadeData->getStagesInView();
    showFog(isFirst);
    showStages();
    showPointer();
    showBonuses(owner.node("title"), "towerDouble");
    if (isFirst) scrollToCurrent();
}

// --- the map

void CrusadeLayer::showFog(bool isFirst) {
    // The next group comes into sight with the last victory of the one before.
    const bool isGroupBeaten = current_ == inView_ && inView_ % stagesInGroup == 0 && status_ != CrusadeData::Unbeaten;
    // Rounds the stages in view up to whole groups and adds one for a beaten group: 4 in view give
    // (4 + 2) / 3 = 2, while 6 in view with the sixth beaten give 2 + 1 = 3. With none in view the
    // level is still 1.
    const int level = std::max(1, (inView_ + stagesInGroup - 1) / stagesInGroup + isGroupBeaten);
    if (isFirst) return setFog(level);
    // After the first showing, the fog moves only when a group's last stage has just been beaten
    // or the way stands at an unbeaten first stage.
    const bool hasMoved = (current_ % stagesInGroup == 0 && status_ == CrusadeData::Beaten) ||
                          (current_ == 1 && status_ == CrusadeData::Unbeaten);
    if (!hasMoved || level == fogLevel_) return;
    // Set before the fade has run, so that another refresh in the meantime finds the level
    // unchanged and does not start the fade again.
    fogLevel_ = level;
    Node* fog = owner.node("fogBg");
    fog->stopActions();
    fog->run(sequence(fadeOut(1), call([this, level] { setFog(level); }), fadeIn(0.1)));
}

void CrusadeLayer::setFog(int level) {
    fogLevel_ = level;
    // There are images up to level 4 only. With all fifteen stages in view the level is 5 and the
    // fog is hidden.
    setShown("fogBg", level <= highestFog);
    if (level <= highestFog) setImage("fogBg", formatText("crusade_fog_%d_new.png", level));
}

void CrusadeLayer::showStages() {
    for (int stage = 1; stage <= CrusadeData::stages; ++stage) {
        // Grey is for stages in view but still ahead; those further on keep their colours.
        owner.get<Sprite>(named("stage", stage))->setGrey(stage > current_ && stage <= inView_);
        Armature& box = *boxes_[static_cast<std::size_t>(stage - 1)];
        // Only stages already reached are looked up; whatever lies ahead counts as unbeaten and
        // its chest stays closed.
        const int status = stage <= current_ ? crusadeData->getStage(stage)["status"].whole() : CrusadeData::Unbeaten;
        if (status == CrusadeData::BoxOpened)
            box.play("Opened", Loop::Once);
        else
            box.play(status == CrusadeData::Beaten ? "Shake" : "Close", stage <= current_ ? Loop::Forever : Loop::Once);
    }
}

void CrusadeLayer::showPointer() {
    // The field is emptied together with the removal, so that the return below leaves no pointer
    // to a sprite that is gone.
    if (pointer_) std::exchange(pointer_, nullptr)->remove();
    if (status_ == CrusadeData::BoxOpened) return;
    const Node* place = owner.node(named(status_ == CrusadeData::Unbeaten ? "clickStage" : "box", current_));
    const Rect box = place->worldBox();
    Node* layer = owner.node("pointerLayer");
    pointer_ = layer->add<Sprite>("stagepointer.png");
    pointer_->setPosition(layer->toOwn({box.x + box.width / 2, box.top() + 24 * retina}));
    pointer_->run(repeatForever(sequence(moveBy(1, {0, 10}), moveBy(1, {0, -10}))));
}

void CrusadeLayer::followFinger() {
    // Takes no touch from what lies below: a short drag may end as a tap on a stage.
    TouchListener drag;
    drag.began = [this](Vec2 finger) {
        touchX_ = lastX_ = finger.x;
        return true;
    };
    drag.moved = [this](Vec2 finger) {
        // Measured from where the finger came down. Until then lastX_ stays put, so the map
        // catches up at once: from 100 to 112 it moves by the whole 12.
        if (std::fabs(finger.x - touchX_) <= smallestDrag) return;
        scrollTo(map_->position().x + finger.x - std::exchange(lastX_, finger.x));
    };
    owner.node("dragArea")->setListener(std::move(drag));
}

// As far as the map reaches.
void CrusadeLayer::scrollTo(float x) {
    const float view = owner.node("contentLayer")->contentSize().width, map = map_->contentSize().width;
    // The last 30 * retina of the map stay out of reach. The clamp needs a lower bound of at most
    // 0, so the map must be wider than the view by at least that edge.
    map_->setPosition(std::clamp(x, view - (map - edge * retina), 0.0f), map_->position().y);
}

void CrusadeLayer::scrollToCurrent() {
    constexpr int aScreen = 5;
    const float passed = owner.node("bg1")->worldBox().width + owner.node("bg2")->worldBox().width;
    // The division drops the remainder: stages 1 to 5 do not scroll, 6 to 10 scroll by both
    // backgrounds once, 11 to 15 twice. What goes too far is cut off by scrollTo.
    scrollTo(-passed * static_cast<float>((current_ - 1) / aScreen));
}

// --- stages and chests

void CrusadeLayer::tapStage(int stage) {
    if (stage > current_) return;
    const auto open = bind([this, stage] {
        if (!crusadeData->getStage(stage)) return;
        if (opened_) opened_->remove();
        // The fight is offered only at the current, unbeaten stage; earlier ones can just be
        // looked at.
        opened_ = openWindow<CrusadeStageLayer>(stage, stage == current_ && status_ == CrusadeData::Unbeaten);
    });
    dispatcher.doAction(request::TOWER_GET_ONESTAGE, {stage}, open);
}

void CrusadeLayer::tapBox(int stage) {
    // From here on only chests between the current stage and the last in view answer. The current
    // one opens if its stage is beaten and does nothing once opened; the others show the gold
    // inside.
    if (current_ == 0 || stage < current_ || stage > inView_) return;
    if (stage == current_ && status_ == CrusadeData::BoxOpened) return;
    if (stage == current_ && status_ == CrusadeData::Beaten) return openBox();
    if (opened_) opened_->remove();
    opened_ = openWindow<CrusadeBoxLayer>(crusadeData->getStage(stage)["box"]);
}

void CrusadeLayer::openBox() {
    // Keeps quick taps from sending the request again. As boxTapped_ starts at -10, the first tap
    // passes even at time 0.
    if (director.now() - boxTapped_ < pauseBetweenBoxes) return;
    boxTapped_ = director.now();
    dispatcher.doAction(request::TOWER_OPEN_BOX, {current_}, bind([this](const Value& reply) {
                            const Value award = reply["info"]["tower"]["boxAward"];
                            playEffect(AudioFileTable::battle_loot);
                            boxes_[static_cast<std::size_t>(current_ - 1)]->play("Opening", Loop::Once);
                            // The refresh waits a third of a second, because showStages would at
                            // once replace the opening chest with another animation.
                            after(1.0 / 3, [this, award] {
                                showAward(award);
                                refresh();
                            });
                        }));
}

void CrusadeLayer::showAward(const Value& award) {
    const AwardList items = readItems(award);
    if (items.empty()) return;
    openWindow<CrusadeGetItemLayer>(LocalizedString("crusade.getAwardTittle"), items);
    announceHeroes(award, true);
}

// --- the buttons below

void CrusadeLayer::ruleItemHandler() { explainRules("fights", configTexts("expedition_rule")); }

void CrusadeLayer::againStartItemHandler() {
    if (crusadeData->getResetTimes().sameId(0)) return (void)co::showTipText(LocalizedString("crusade.cannotReset"));
    co::newConfirmDialog(LocalizedString("crusade.resetCrusade"), bind([this] {
                             dispatcher.doAction(request::TOWER_RESET_TOWER, {}, bind([this] {
                                                     playEffect(AudioFileTable::map_change_chapter);
                                                     // The lowest level showFog reckons is 1, so 0 always
                                                     // differs and the fade runs even if the fog already
                                                     // stood at 1.
                                                     fogLevel_ = 0;  // it rolls in anew
                                                     refresh();
                                                     // Needed here, as refresh scrolls by itself on the
                                                     // first showing only.
                                                     scrollToCurrent();
                                                 }));
                         }));
}
