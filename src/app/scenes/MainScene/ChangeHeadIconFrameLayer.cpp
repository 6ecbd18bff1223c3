/*
 * Fills a list from the player's head frames: an entry without a picture path becomes a heading,
 * any other a row to tap on. A tap shows the tip of a locked frame or sends the choice, and the
 * request's callback closes the window.
 */
#include "app/scenes/MainScene/ChangeHeadIconFrameLayer.h"

#include "app/network/EventDispatcher.h"
#include "app/ui/GameCommon.h"

namespace {

constexpr double lockSeconds = 1;

}  // namespace

ChangeHeadIconFrameLayer::ChangeHeadIconFrameLayer() : LooksLayer("player.changeFrame") {
    for (const PlayerData::HeadFrameEntry& entry : playerData->getHeadFrameInfo()) {
        if (entry.imgPath.empty())
            addTitle(entry.text);
        else
            addRow(116, [this, entry](Node& row) { fillFrame(row, entry); });
    }
    showLooks();
}

void ChangeHeadIconFrameLayer::fillFrame(Node& row, const PlayerData::HeadFrameEntry& frame) {
    Panel* cell = row.add<Panel>("HeadFrameCell");
    cell->setImage("sample", frame.imgPath + "_sample.png");
    cell->setText("frameName", frame.frameName);
    cell->setShown("lock", !frame.unlock);
    cell->onTap([this, frame] { choose(frame); });
}

void ChangeHeadIconFrameLayer::choose(const PlayerData::HeadFrameEntry& frame) {
    // The empty action is only a timer: taps within a second of the last accepted one are dropped.
    if (clickLock_.isRunning()) return;
    clickLock_ = after(lockSeconds, [] {});
    if (!frame.unlock) return (void)co::showTipText(frame.tip);
    dispatcher.doAction(request::PLAYER_CHANGE_HEAD_FRAME, {frame.imgPath}, bind([this] { close(); }));
}
