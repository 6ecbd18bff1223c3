/*
 * Lets the player type a name or draw one from a batch sent by the server, and asks about the cost
 * before a rename that is not free. The answer to the request arrives as CHANGE_NAME_SUCCESS,
 * which closes the window. While the tutorial stands at CLICK_SURE, success sets it to CLICK_CLOSE
 * and giving up sets it to SETNAME, each announced through NOTI_GUIDE.
 */
#include "app/scenes/MainScene/ChangeNameLayer.h"

#include "app/data/GuideData.h"
#include "app/data/PlayerData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GuideHelper.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/RandomManager.h"
#include "scene/Widgets.h"

ChangeNameLayer::ChangeNameLayer(std::function<void()> cancelCallback) : Window("ChangeNameLayer") {
    onTap("randomItem", &ChangeNameLayer::randomItemHandler);
    onTap("confirmItem", &ChangeNameLayer::confirmItemHandler);
    const auto leave = [cancelled = std::move(cancelCallback)] {
        if (cancelled) cancelled();
        if (guideData->getStep() != CLICK_SURE) return;
        // The tutorial does not go on without a name.
        guideData->setStep(SETNAME);
        notifications.post(NOTI_GUIDE, SETNAME);
    };
    onTap("cancelItem", [this, leave] { closeAfter(leave); });
    observe(CHANGE_NAME_SUCCESS, &ChangeNameLayer::changeNameSuccHandler);
    observe(NOTI_GUIDE, &ChangeNameLayer::checkGuide);
    owner.get<EditBox>("inputBg")->setText(playerData->getName());
    // The batch is still empty here, so this call fetches one and its reply fills the box.
    if (playerData->getName().empty()) randomItemHandler();
    checkGuide();
}

void ChangeNameLayer::randomItemHandler() {
    if (randomNames_.empty()) {
        dispatcher.doAction(request::GET_RANDOM_NAME, {},
                            bind([this](const Value& reply) { getRandomNameSuccHandler(reply); }));
        return;
    }
    // Both ends are indices: three names give 0 to 2. A name is erased once shown, so after three
    // draws the next one fetches a new batch.
    const int choice = randomBetween(0, static_cast<int>(randomNames_.size()) - 1);
    const auto chosen = randomNames_.begin() + choice;
    owner.get<EditBox>("inputBg")->setText(*chosen);
    randomNames_.erase(chosen);
}

void ChangeNameLayer::getRandomNameSuccHandler(const Value& reply) {
    for (const Value& name : reply["info"]["randomName"].rows()) randomNames_.push_back(name.text());
    // Without this test an empty reply would ask the server again at once, and so on without end.
    if (!randomNames_.empty()) randomItemHandler();
}

void ChangeNameLayer::confirmItemHandler() {
    const std::string name = owner.get<EditBox>("inputBg")->text();
    if (name.empty()) return (void)co::showTipText(LocalizedString("changeName.getNameTip"));
    // The name is copied into the dialog's callback, so what is sent is the text checked above.
    if (!playerData->getRenameTime()) return changeName(name);
    add<CostTipDialog>(
        LocalizedString("changeName.costTip"), getRenameCost(), "diamond", [this, name] { changeName(name); },
        showAddDiamondTip);
}

void ChangeNameLayer::changeName(const std::string& name) {
    dispatcher.doAction(request::PLAYER_CHANGE_NAME, {name, STAGE_ENTER_STAGE}, CHANGE_NAME_SUCCESS);
}

void ChangeNameLayer::changeNameSuccHandler() {
    close();
    if (guideData->getStep() != CLICK_SURE) return;
    guideData->setStep(CLICK_CLOSE);
    notifications.post(NOTI_GUIDE, CLICK_CLOSE);
}

void ChangeNameLayer::checkGuide() {
    if (guideData->getStep() != CLICK_SURE) return;
    GuideHelper::guideAtNode(owner.node("confirmItem"), {}, {}, {.swallowTouches = true, .ani = true});
}
