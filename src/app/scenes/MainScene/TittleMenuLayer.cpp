/*
 * Shows gold, diamonds and stamina, and opens the windows in which more can be had. Gold arrives
 * with its notification, which also says whether to animate; `refresh` reads the other figures
 * from `playerData`. Both ways end in `show`, which settles what an unfinished animation has left
 * before it writes. The bubble about recovery is a layer of its own that renews its text with
 * NOTI_TIMER.
 */
#include "app/scenes/MainScene/TittleMenuLayer.h"

#include "app/data/PlayerData.h"
#include "app/data/VipData.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/util/DateUtil.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"
#include "app/util/Touches.h"

namespace {

constexpr Color fullStrength{40, 229, 254};

}  // namespace

TittleMenuLayer::TittleMenuLayer() : Panel("MainTittleLayer", retina) {
    // Gold, diamonds and stamina share `purchase_`, so a window opened from one button takes the
    // place of one opened from another.
    const auto addGold = [this] {
        if (purchase_) purchase_->remove();
        purchase_ = createAddGoldLayer();
    };
    onTap("goldAddItem", addGold);
    registerClickEvent(owner.node("gold_sprite"), [addGold](Vec2) { addGold(); });
    onTap("diamondAddItem", [this] {
        if (purchase_) purchase_->remove();
        purchase_ = openScreen(Screen::Recharge);
    });
    registerClickEvent(owner.node("diamond_sprite"), {});
    onTap("energyAddItem", [this] { addStrength(); });
    registerTouchTipEvent(
        owner.node("energy_sprite"), [this](Vec2) { showRecovery(); },
        [this](Vec2) {
            if (recovery_) recovery_->remove();
        });

    observe(NOTI_GOLD, &TittleMenuLayer::showGold);
    observe(NOTI_DIAMOND, &TittleMenuLayer::refresh);
    observe(NOTI_STRENGTH, &TittleMenuLayer::refresh);
    observe(NOTI_LEVEL_UP, &TittleMenuLayer::refresh);
}

void TittleMenuLayer::onEnter() {
    Node::onEnter();
    // Posted instead of written straight to the label, so the first amount takes the same path as
    // later ones, here without animation. Other bars that are listening get it too.
    notifications.post(NOTI_GOLD, {playerData->getGold(), false});
    refresh();
}

void TittleMenuLayer::showGold(const GoldChange& change) {
    show("gold", formatNumWithComma(change.number), change.ani);
}

void TittleMenuLayer::refresh() {
    const double strength = playerData->getStrength();
    const int most = playerData->getMaxStrength();
    // `refreshed_` is still false on the first call, so a new bar has its figures at once; later
    // changes are animated. The upper limit never is.
    show("diamond", formatNumWithComma(playerData->getDiamond()), refreshed_);
    show("strengthNow", formatNumber(strength), refreshed_);
    show("strengthMax", formatNumber(most), false);
    // The special colour begins at the limit itself: with a limit of 120, 119 is plain, while 120
    // and anything above is coloured.
    if (Node* label = owner.node("strengthNow")) label->setColor(strength < most ? Color() : fullStrength);
    refreshed_ = true;
}

void TittleMenuLayer::show(const char* name, const std::string& text, bool animated) {
    Label* label = owner.get<Label>(name);
    if (!label) return;
    // Whatever it was still about to show is out of date.
    label->stopActions();
    if (!animated || label->text() == text) {
        label->setText(text);
        // Needed even when the text is the same: the animation stopped above may have left the
        // label anywhere up to one and a half times its size.
        label->setScale(1);
        return;
    }
    // The old text grows for 0.2 seconds, is exchanged at its largest and shrinks again for 0.2.
    // The lambda keeps its own copy of the text, because the reference need not outlive this call.
    label->run(sequence(scaleTo(0.2, 1.5f), call([label, text] { label->setText(text); }), scaleTo(0.2, 1)));
}

void TittleMenuLayer::addStrength() {
    if (playerData->getBuyStrengthTimes() > getBuyStrengthMaxTimes())
        return (void)co::createTextBox(LocalizedString("addStrength.buyMaxTimesCharge"));
    if (purchase_) purchase_->remove();
    purchase_ = openScreen(Screen::AddStrength);
}

void TittleMenuLayer::showRecovery() {
    recovery_ = showWindow(std::make_shared<StrengthRecoverTipLayer>(), Height::Bubble);
    recovery_->setPosition(0, 180 * retina);
}

StrengthRecoverTipLayer::StrengthRecoverTipLayer() {
    const auto label = std::make_shared<Label>(text(), bodyText(22));
    // A fifth is added to each side of the box, so words 200 wide get one of 240. It is measured
    // once and keeps its size when the text changes later.
    const Size words = label->contentSize(), box{words.width * 1.2f, words.height * 1.2f};
    NineSlice* background = add<NineSlice>("main_vit_tips.png");
    background->setContentSize(box);
    background->setAnchor({0.5f, 0.5f});
    background->setPosition(director.center());
    background->setScale(retina);
    label->setPosition(box.width / 2, box.height / 2);
    background->addChild(label);
    observe(NOTI_TIMER, [label = label.get()] { label->setText(text()); });
}

// With full stamina both waiting times read as zero, whatever `playerData` gives for them. The
// interval of recovery is divided by 60 for the text, so 360 reads as 6.
std::string StrengthRecoverTipLayer::text() {
    const bool full = playerData->getStrength() >= playerData->getMaxStrength();
    const auto time = [full](double seconds) {
        return DateUtil::second2hms(full ? 0 : static_cast<std::int64_t>(seconds));
    };
    return LocalizedString("main.energyTip", DateUtil::formatTodayTime(DateUtil::getCurrentServerTime()),
                           playerData->getBuyStrengthTimes(), getBuyStrengthMaxTimes(),
                           time(playerData->getRecoverStrengthTime()), time(playerData->getAllStrengthRecoverTime()),
                           formatNumber(getStrengthRecoverTime() / 60));
}
