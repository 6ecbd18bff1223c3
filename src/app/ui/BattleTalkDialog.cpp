#include "app/ui/BattleTalkDialog.h"

#include "app/data/HeroData.h"
#include "app/util/Display.h"
#include "platform/Files.h"

BattleDialog::BattleDialog(std::vector<TalkLine> talk, std::function<void()> callback)
    : talk_(std::move(talk)), callback_(std::move(callback)) {
    setContentSize(director.designSize());
    Layout layout = readLayout("StageDialogLayer", retina);
    owner_ = std::move(layout.owner);
    addChild(std::move(layout.root));
    registerTouchLayerEvent(this, true, {.ended = [this](Vec2) { showDialog(); }});
    // A talk without lines is over as soon as it is on the stage.
    if (talk_.empty())
        run(call([this] { showDialog(); }));
    else
        showDialog();
}

void BattleDialog::showDialog() {
    if (next_ >= talk_.size()) {
        if (const auto callback = std::exchange(callback_, nullptr)) callback();
        return remove();
    }
    const TalkLine& line = talk_[next_++];
    showSpeaker(line, false);
    showSpeaker(line, true);
    if (Label* content = owner_.get<Label>("talkContent")) content->setText(line.content);
}

void BattleDialog::showSpeaker(const TalkLine& line, bool right) {
    const bool speaks = line.right == right;
    const std::string side = right ? "Right" : "Left";
    const std::string picture = "hero/" + line.heroId + ".png";
    if (Sprite* portrait = owner_.get<Sprite>("headBg" + side)) {
        portrait->setVisible(speaks && files.exists(picture));
        if (portrait->isVisible()) portrait->setImage(picture);
    }
    const std::string speaker = speaks ? getHeroNameById(line.heroId) : std::string();
    if (Label* name = owner_.get<Label>("name" + side)) {
        name->setVisible(speaks);
        name->setText(speaker);
    }
    if (Node* background = owner_.node("nameBg" + side)) background->setVisible(!speaker.empty());
}
