/*
 * Puts three chest panels into two or three places and leads new players through the chest steps
 * of the tutorial. The step is kept in guideData, not in the window: checkGuide reads it and sets
 * up the matching pointer, and a tap stores the next step before it goes on. A refused draw
 * therefore has to put the old step back.
 */
#include "app/scenes/TavernScene/TavernLayer.h"

#include "app/data/ActivityData.h"
#include "app/data/GuideData.h"
#include "app/data/VipData.h"
#include "app/scenes/MainScene/PopMenuLayer.h"
#include "app/ui/GuideHelper.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

TavernLayer::TavernLayer()
    : Window("TavernLayer"),
      bronze_(add<DrawPanel>(bronzeDraw, bronzeTenDraw)),
      golden_(add<DrawPanel>(goldenDraw, goldenTenDraw)),
      soul_(add<SoulPanel>()) {
    joinWindowCollection();
    observe(NOTI_GUIDE, &TavernLayer::checkGuide);
    addBars(*this);
    follow(&TavernLayer::refreshUI, NOTI_TIMER, NOTI_BOX);
}

void TavernLayer::onEnter() {
    Window::onEnter();
    dispatcher.doAction(request::BOX_GETTREASURE, {}, bind([this] { checkGuide(); }));
}

void TavernLayer::refreshUI() {
    arrange();
    for (ChestPanel* panel : {bronze_, golden_, soul_}) panel->refresh();
    const bool isReduced = activityData->getNewWelfareStatusByKey("boxDiscount");
    setShown("welfareLayer", isReduced);
    if (isReduced) setText("welfareLabel", activityData->getWelfare()["tip"].text());
}

// Without a soul chest the first two panels move to the "pos2_" places; soul_ is placed all the
// same but stays hidden.
void TavernLayer::arrange() {
    const bool hasSoulChest = boxData->getSoulData() || vipData->hasSoulBoxOpen();
    soul_->setVisible(hasSoulChest);
    const auto put = [this](Node* panel, const char* place) { panel->setPosition(owner.node(place)->position()); };
    put(bronze_, hasSoulChest ? "pos3_1" : "pos2_1");
    put(golden_, hasSoulChest ? "pos3_2" : "pos2_2");
    put(soul_, "pos3_3");
}

// --- the tutorial

void TavernLayer::checkGuide() {
    switch (guideData->getStep()) {
        case CLICK_BRONZE_BOX: return guideToUnfold(bronze_, "guide.tip2", CLICK_BUY_BRONZE);
        case CLICK_BUY_BRONZE: return guideToDraw(bronze_, bronzeDraw, CLICK_GOLDEN_BOX, CLICK_GET_BRONZE);
        case CLICK_GOLDEN_BOX: return guideToUnfold(golden_, "guide.tip30", CLICK_BUY_GOLDEN_BOX);
        case CLICK_BUY_GOLDEN_BOX: return guideToDraw(golden_, goldenDraw, FIRST_CREATEROLE, CLICK_GET_GOLDEN);
        case CLICK_EXIT_BOX:
            return pointAtClose([] {
                // The step is stored before the notice goes out, because checkGuide, as an
                // observer of NOTI_GUIDE, reads it from guideData.
                guideData->setStep(FIRST_CREATEROLE);
                notifications.post(NOTI_GUIDE, 0);
            });
        default: return;
    }
}

void TavernLayer::guideToUnfold(ChestPanel* panel, const char* text, int nextStep) {
    const auto unfold = [=, this] {
        guideData->setStep(nextStep);
        checkGuide();
    };
    GuideHelper::guideAtNode(panel->mainItem(), LocalizedString(text), unfold, {.swallowTouches = true, .ani = true});
}

void TavernLayer::guideToDraw(const ChestPanel* panel, const ChestDraw& draw, int reached, int nextStep) {
    // Read now, since buy overwrites it before the chest is opened. At CLICK_BUY_BRONZE a tap
    // stores CLICK_GET_BRONZE and passes CLICK_GOLDEN_BOX along as reached; tryAgain brings
    // CLICK_BUY_BRONZE back and shows the pointer again.
    const int step = guideData->getStep();
    const auto tryAgain = bind([this, step] {
        guideData->setStep(step);
        checkGuide();
    });
    const auto buy = [=] {
        guideData->setStep(nextStep);
        openChest(draw, {reached}, tryAgain);
    };
    GuideHelper::guideAtNode(panel->mainItem(), {}, buy, {.swallowTouches = true, .tapsControl = false});
}
