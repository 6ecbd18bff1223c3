/*
 * Carries a share from the tap to the reward. The tap draws the picture, saves it as a file and
 * hands it to the publisher with the words for this kind; success there sends a request, whose
 * reply comes back as the notification `kind.success` that the constructor observes. Two flags
 * hold the state: isSharing_ bars a second tap while the publisher is busy, and awaitsReward_
 * marks the button whose reply is due.
 */
#include "app/scenes/ShareScene/ShareReward.h"

#include "app/data/ShareData.h"
#include "app/network/EventDispatcher.h"
#include "app/publisher/SSOFactory.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GetItemLayer.h"
#include "app/util/Localizable.h"
#include "platform/Files.h"

ShareReward::ShareReward(const ShareKind& kind, MakePicture makePicture, bool canShare)
    : Panel("ShareReward"), kind_(kind), makePicture_(std::move(makePicture)), canShare_(canShare) {
    setAnchor({0.5f, 0.5f});
    onTap("shareItem", [this] { share(); });
    observe(kind.success, [this](const Value& reply) { sharedHandler(reply); });
    showOffer();
}

void ShareReward::showOffer() {
    // A negative count hides the button; 0 still shows it.
    setVisible(shareData->getShareTimes() >= 0);
    setShown("shareItem", isVisible());
    const Value reward = canShare_ ? getNextShareReward() : Value();
    setShown("rewardBg", reward.present());
    const bool isGold = reward.has("gold");
    setImage("currencyIcon", isGold ? "goldicon_small.png" : "rmbicon.png");
    setText("needNum", reward[isGold ? "gold" : "diamond"].number());
}

void ShareReward::share() {
    if (isSharing_) return;
    const Value words = getShareConfByType(kind_.type);
    const std::string path = files.writableDirectory() + kind_.file;
    Snapshot picture(kind_.size, kind_.size);
    picture.draw(*makePicture_());
    if (!words || !picture.save(path)) return failed();
    // Set only after the steps that can fail here, so it is never left standing by an early
    // return.
    isSharing_ = true;
    const SharedPicture shown{.space = words["namespace"].at(0).text(),
                              .object = words["object"].at(0).text(),
                              .action = words["verb"].at(0).text(),
                              .title = words["title"]["1"].text(),
                              .caption = words["subTitle"]["1"].text(),
                              .description = words["desp"]["1"].text(),
                              .link = getShareAddress(),
                              .picture = path};
    // The reward is the player's, even if the pop-up has closed meanwhile.
    auto note = bind([this](bool awaitsReward) {
        isSharing_ = false;
        awaitsReward_ = awaitsReward;
    });
    // Holds copies and no `this`, as it may run after the button is gone. note(true) must come
    // before the request, because sharedHandler ignores a reply that nobody awaits; a refused
    // request takes the mark back.
    const auto success = [note, kind = kind_]() mutable {
        note(true);
        dispatcher.doAction(request::ACTIVITY_SHARE_SUCCESS, {}, kind.success, [note]() mutable { note(false); });
    };
    SSOFactory::getInstance().share(shown, success, bind([this] { failed(); }));
}

void ShareReward::failed() {
    isSharing_ = false;
    showOffer();
    co::showTipText(LocalizedString("share.shareUnSucc"));
}

void ShareReward::sharedHandler(const Value& reply) {
    // Other buttons of the same kind hear this reply too, and must not show the reward a second
    // time.
    if (!awaitsReward_) return;
    awaitsReward_ = false;
    giveWay();
    setVisible(false);
    setShown("shareItem", false);
    const Value awards = reply["info"]["share"]["gainawards"];
    if (awards.empty()) return (void)co::showDoneText(LocalizedString("share.shareSucc"));
    showGains(LocalizedString("act.vipBagGetReward"), awards, false, heightOf(*this));
}

void ShareReward::standBeside(Node* other) {
    other_ = other;
    // The constructor decided on visibility before the neighbour was known, so the move is made up
    // for here.
    if (!isVisible()) giveWay();
}

void ShareReward::giveWay() {
    // Only x changes: with 100 here and 300 there, the other goes to 200. Forgetting it afterwards
    // keeps a second call from moving it again.
    if (other_) other_->setPosition((position().x + other_->position().x) / 2, other_->position().y);
    other_ = nullptr;
}

// The same middle as in giveWay, measured from the empty place, as no ShareReward exists.
void leaveOutShareButton(const Panel& panel, const char* otherButton) {
    Node* other = panel.owner.node(otherButton);
    other->setPosition((panel.owner.node("sharePos")->position().x + other->position().x) / 2, other->position().y);
}

void addShareButton(Panel& panel, const char* otherButton, const ShareKind& kind, ShareReward::MakePicture makePicture,
                    bool canShare) {
    // Put in place first, since standBeside may read the button's position at once.
    panel.put("sharePos", std::make_shared<ShareReward>(kind, std::move(makePicture), canShare))
        ->standBeside(panel.owner.node(otherButton));
}
