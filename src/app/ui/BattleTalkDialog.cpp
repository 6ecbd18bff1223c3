#include "app/ui/BattleTalkDialog.h"

#include "app/data/HeroData.h"
#include "app/util/Display.h"
#include "platform/Files.h"

BattleDialog::BattleDialog(std::vector<TalkLine> talk, std::function<void()> callback)
    : Panel("StageDialogLayer", retina), talk_(std::move(talk)), callback_(std::move(callback)) {
    registerAnyTouchEvent(this, [this] { showDialog(); });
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
    setText("talkContent", line.content);
}

void BattleDialog::showSpeaker(const TalkLine& line, bool right) {
    const bool speaks = line.right == right;
    const std::string side = right ? "Right" : "Left";
    const std::string picture = "hero/" + line.heroId + ".png";
    setShown("headBg" + side, speaks && files.exists(picture));
    if (speaks && files.exists(picture)) setImage("headBg" + side, picture);
    const std::string speaker = speaks ? getHeroNameById(line.heroId) : std::string();
    setShown("name" + side, speaks);
    setText("name" + side, speaker);
    setShown("nameBg" + side, !speaker.empty());
}
