/*
 * Runs the stage hubs of the hero trial and the time cave with one class; a DungeonLook holds what
 * differs between them and a DungeonData holds the state of the stages. Entering the hub asks the
 * server for the open stages, takeStages puts the answer into the data, and refresh redraws from
 * there. Timers then move the countdowns and ask again when the game day changes. A tap leads to
 * SelectDiffLayer for an open stage and to DungeonDespLayer for a closed one.
 */
#include "app/scenes/ActivityScene/DungeonHub.h"

#include "app/data/HeroTrialData.h"
#include "app/data/TimeCaveData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/ActivityScene/SelectDiffLayer.h"
#include "app/scenes/MainScene/PopMenuLayer.h"
#include "app/ui/ActivityBonuses.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/Icons.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/DateUtil.h"
#include "app/util/NotifyName.h"

namespace {

// The hub and the windows it opens keep references to these looks, so they must live as long as
// the program. Each needs one entry in `titles` for every stage.
const DungeonLook trialLook{.layout = "HeroTrialLayer",
                            .despLayout = "HeroTrialDespLayer",
                            .picture = "herotrial_bg_",
                            .titles = {2, 3, 5},
                            .guide = "guide.tip45",
                            .retrieve = request::PRACTISE_RETRIEVE,
                            .buyTimes = request::PRACTISE_BUY_TIMES,
                            .firstTicket = 3,
                            .dropMode = "practiseDouble",
                            .timesMode = "heroTrial"};
const DungeonLook caveLook{.layout = "TimeCaveLayer",
                           .despLayout = "TimeCaveDespLayer",
                           .picture = "timecave_button_",
                           .titles = {4, 1},
                           .guide = "guide.tip44",
                           .retrieve = request::TIME_CAVE_RETRIEVE,
                           .buyTimes = request::TIME_CAVE_BUY_TIMES,
                           .firstTicket = 1,
                           .dropMode = "timeCaveDouble",
                           .timesMode = "timeCave"};

std::string named(const char* name, int number) { return name + std::to_string(number); }

}  // namespace

HeroTrialLayer::HeroTrialLayer(bool showGuide) : DungeonHub(trialLook, *heroTrialData, showGuide) {}
TimeCaveLayer::TimeCaveLayer(bool showGuide) : DungeonHub(caveLook, *timeCaveData, showGuide) {}

// Stages count from 1, and nodes are found by that number: stage1, title1, lock1, cd1. The layout
// must have them for every stage that the data counts.
DungeonHub::DungeonHub(const DungeonLook& look, DungeonData& data, bool showGuide)
    : Window(look.layout), look_(look), data_(data) {
    addBars(*this);
    for (int number = 1; number <= data_.getStageCount(); ++number) {
        auto* picture = owner.get<Sprite>(named("stage", number));
        const std::string usual = named(look_.picture, number);
        // Only an open stage reacts to the press, but the release puts the usual picture back
        // without asking. So a stage that closes under the finger does not stay selected.
        const auto press = [this, picture, number, usual](Vec2) {
            if (data_.isOpenStage(data_.getStageKey(number))) picture->setImage(usual + "_selected.png");
        };
        const auto release = [picture, usual](Vec2) { picture->setImage(usual + ".png"); };
        registerClickEvent(picture, [this, number](Vec2) { openStage(number); }, {.began = press, .ended = release});
    }
    follow(&DungeonHub::refresh, NOTI_ACTIVITY);
    observe(NOTI_TIMER, &DungeonHub::refreshCountdowns);
    // Others are open on the next day.
    observe(NOTI_TIMER_10S, [this] {
        // day_ changes only when an answer arrives. A request that fails is therefore sent again
        // on a later tick, and after an answer the hub is quiet until the next game day.
        if (day_ != DateUtil::gameDay(globle->loginTime))
            dispatcher.doNoloadingAction(look_.retrieve, {}, bind([this](const Value& reply) { takeStages(reply); }));
    });
    if (showGuide) after(0.2, [this] { GuideHelper::introduce(look_.guide); });
}

void DungeonHub::onEnter() {
    Window::onEnter();
    // Under the mask: until the answer is there, an open stage looks closed.
    dispatcher.doAction(look_.retrieve, {}, bind([this](const Value& reply) { takeStages(reply); }));
}

void DungeonHub::takeStages(const Value& reply) {
    day_ = DateUtil::gameDay(globle->loginTime);
    // The data has to be brought up to date before refresh, which reads the open stages from it.
    data_.closeMissing(reply["info"]);
    refresh();
}

void DungeonHub::refresh() {
    for (int number = 1; number <= data_.getStageCount(); ++number) {
        const bool isOpen = data_.isOpenStage(data_.getStageKey(number));
        owner.get<Sprite>(named("stage", number))->setGrey(!isOpen);
        owner.get<Sprite>(named("title", number))->setGrey(!isOpen);
        setShown(named("lock", number), !isOpen);
    }
    showBonuses(owner.node("bonuses"), look_.dropMode, look_.timesMode);
    refreshCountdowns();
}

void DungeonHub::refreshCountdowns() {
    for (int number = 1; number <= data_.getStageCount(); ++number) {
        const std::string stage = data_.getStageKey(number);
        // A stage with no tries left shows no countdown, since waiting would not let the player
        // in.
        const bool isWaiting = data_.isInCD(stage) && data_.getLeftTimes(stage) > 0;
        setShown(named("cd", number), isWaiting);
        if (isWaiting) setText(named("cdTime", number), DateUtil::second2hms(data_.getChallengLeftTime(stage)));
    }
}

void DungeonHub::openStage(int number) {
    // Asked again at the tap, because a stage can open or close while the hub is shown.
    if (!data_.isOpenStage(data_.getStageKey(number))) return (void)openWindow<DungeonDespLayer>(look_, data_, number);
    openWindow<SelectDiffLayer>(look_, data_, number);
}

DungeonDespLayer::DungeonDespLayer(const DungeonLook& look, const DungeonData& data, int number)
    : Window(look.despLayout) {
    closeOnAnyTouch();
    const Value stage = data.getPageConfById(data.getStageKey(number));
    // Without a row for the stage the window stays as its layout made it.
    if (!stage) return;
    // Stages count from 1 and the vector from 0: stage 3 of the trial takes titles[2], which is 5,
    // and so act_popup_title_5_1.png.
    setImage("titleImage", formatText("act_popup_title_%d_1.png", look.titles[static_cast<std::size_t>(number - 1)]));
    for (int other = 1; other <= data.getStageCount(); ++other) setShown(named("name", other), other == number);
    setText("openDesp", stage["openDesp"].text());
    setText("desp", stage["desp"].text());
    int place = 0;
    for (const Value& item : stage["lootDisplay"].rows()) {
        // The place moves on even if no icon comes back, so the later items keep their own places
        // and only the gap stays empty.
        Node* icon = put(named("stuffIcon", ++place), createItemIcon(item.text()));
        if (icon) registerItemTip(icon, item.text());
    }
}
