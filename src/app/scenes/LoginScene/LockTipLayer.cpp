/*
 * Writes the start, the length and the reason of a lock into the window. Absent times leave their
 * labels untouched, and the reason becomes the one row of a list that scrolls if the text is
 * higher than its area.
 */
#include "app/scenes/LoginScene/LockTipLayer.h"

#include "app/ui/Lists.h"
#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

LockTipLayer::LockTipLayer(const Value& lockInfo) : Window("LockTipLayer") {
    onTap("confirmItem", &LockTipLayer::close);
    const Value since = lockInfo["lock_time"], length = lockInfo["length"];
    if (since) setText("lockTime", DateUtil::formatTime(since.integer()));
    // A negative length means for ever. Others are seconds cut down to whole hours: 7200 gives 2,
    // 5400 gives 1.
    if (length.integer() < 0)
        setText("duration", LocalizedString("lock.lockForever"));
    else if (length)
        setText("duration", LocalizedString("lock.lockDuration", length.integer() / 3600));
    showReason(lockInfo["lock_reason"].text());
}

void LockTipLayer::showReason(const std::string& reason) {
    const Size area = owner.node("tableViewRect")->contentSize();
    TextStyle style = plainText(20);
    style.box = {area.width, 0};
    // Measured without a height first. In an area of 200, a text of 90 gets a row of 200 and
    // stands still; one of 350 gets 350 and scrolls.
    const float height = std::max(textSize(reason, style).height, area.height);
    // A short reason stands in the middle, a long one scrolls.
    style.box.height = height;
    const auto fill = [reason, style](int, Node& container) {
        Label* label = container.add<Label>(reason, style);
        label->setAnchor({0, 0});
        label->setColor({102, 76, 51});
    };
    const auto size = [area, height](int) { return Size{area.width, height}; };
    showList(owner.node("tableViewRect"), {[] { return 1; }, size, fill, {}})->setScrollable(height > area.height);
}
