/*
 * Shows the boss of the day with a countdown to the next one, and opens the windows for its
 * difficulties and for the bosses to come. Whatever needs today's boss first asks
 * poolData->isOfToday(); when the data is stale it is requested again, and the answer redraws the
 * boss. Days turn at hourOfNewDay, five hours after the server's day begins, and both the
 * countdown and the dates of the preview are reckoned from that.
 */
#include "app/scenes/PoolScene/ProphecyPool.h"

#include "app/data/PoolData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/MainScene/PopMenuLayer.h"
#include "app/scenes/PoolScene/PoolLevelSelector.h"
#include "app/ui/Column.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Icons.h"
#include "app/ui/Skeletons.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

namespace {

constexpr int hourOfNewDay = 5, previewed = 3;

std::string bossPicture(const char* pattern, int seqIndex) {
    return formatText(pattern, poolData->getBossIdBySeqIndex(seqIndex));
}

// When the boss of so many days ahead comes, by the server's calendar.
std::int64_t comingOf(int offset) {
    const std::int64_t begin = DateUtil::serverBeginTime(), hours = hourOfNewDay * 3600;
    // Before the turn, the next boss still comes on this calendar day. Three hours after begin,
    // offset 1 gives begin + 5 hours; six hours after begin it gives begin + 29 hours.
    const bool hasTurned = DateUtil::getCurrentServerTime() - begin >= hours;
    return begin + (hasTurned ? offset : offset - 1) * DateUtil::secondsADay + hours;
}

}  // namespace

ProphecyPool::ProphecyPool() : Window("PoolLayer") {
    addBars(*this);
    onTap("propItem", &ProphecyPool::propItemHandler, 0.3);
    onTap("enterItem", &ProphecyPool::enterStageItemHandler, 0.3);
    onTap("enterBtn", &ProphecyPool::enterStageItemHandler, 0.3);
    // Called once directly, so that the countdown does not depend on the timer's first run.
    displayLeftTime();
    every(1, [this] { displayLeftTime(); });
    displayInfo();
}

void ProphecyPool::displayInfo() {
    setShown("bossName", false);
    // The index is an optional, and it is read without a check just where isOfToday() has held.
    poolData->isOfToday() ? displayBossArmature(*poolData->getCurSeqIndex()) : getPoolData();
}

void ProphecyPool::getPoolData() {
    dispatcher.doAction(request::PROPHECY_GETDATA, {}, bind([this] {
                            // The answer may still name no boss for today; then none is drawn and
                            // the name stays hidden.
                            if (const std::optional<int> today = poolData->getCurSeqIndex())
                                displayBossArmature(*today);
                        }));
}

void ProphecyPool::displayBossArmature(int seqIndex) {
    setShown("bossName", true);
    setImage("bossTitle", bossPicture("pool/%s_title.png", seqIndex));
    setText("name", poolData->getBossNameBySeqIndex(seqIndex));
    if (boss_) boss_->remove();
    // Cleared before the early return below, so that boss_ does not point to a removed node when
    // the new boss has no skeleton.
    boss_ = nullptr;
    const auto view = createSkeletonView(poolData->getBossIdBySeqIndex(seqIndex));
    if (!view) return;
    view->play("Idle", Loop::Forever);
    view->setScale(poolData->getBossScaleBySeqIndex(seqIndex));
    boss_ = owner.node("effectPos")->addChild(view);
}

void ProphecyPool::displayLeftTime() {
    // Also right when the server has told no new day for long.
    const std::int64_t begin = DateUtil::serverBeginTime() + hourOfNewDay * 3600 - DateUtil::secondsADay;
    // The start lies a day back, so the difference is not negative before the turn. Three hours
    // into the day, 22 hours have passed and 2 are left.
    const std::int64_t passed = (DateUtil::getCurrentServerTime() - begin) % DateUtil::secondsADay;
    // The second remainder makes the exact moment of the turn read 0 instead of a full 24 hours.
    const std::int64_t left = (DateUtil::secondsADay - passed) % DateUtil::secondsADay;
    setText("desp", LocalizedString("pool.disappearTime", DateUtil::second2hms(left)));
}

void ProphecyPool::propItemHandler() {
    if (!poolData->getSeqIndexByOffset(1)) return (void)co::showTipText(LocalizedString("ERR_2625"));
    if (!poolData->isOfToday()) return getPoolData();
    // opened_ is shared with enterStageItemHandler(), so neither window opens while the other is
    // still there.
    if (!opened_) opened_ = openWindow<PoolPreViewLayer>();
}

void ProphecyPool::enterStageItemHandler() {
    // The boss that is shown has gone at the turn of the day.
    if (!poolData->isOfToday()) return getPoolData();
    // A boss without difficulties would open an empty list.
    if (poolData->getLevelCountBySeqIndex(*poolData->getCurSeqIndex()) == 0) return;
    if (!opened_) opened_ = openWindow<PoolLevelSelector>(*poolData->getCurSeqIndex());
}

PoolPreViewLayer::PoolPreViewLayer() : Window("PoolPreViewLayer") {
    for (int offset = 1; offset <= previewed; ++offset) {
        const std::string number = std::to_string(offset);
        const int seqIndex = poolData->getSeqIndexByOffset(offset).value_or(1);
        setText("bossName" + number, poolData->getBossNameBySeqIndex(seqIndex));
        setText("appearTime" + number,
                LocalizedString("pool.appearTime", DateUtil::formatMMonthDDayTime(comingOf(offset)), hourOfNewDay));
        setImage("bossPic" + number, bossPicture("pool/%s_pic.png", seqIndex));
        // The tap gets its own copy of the index, so each picture opens the boss it shows.
        onTap("bossPic" + number, [seqIndex] { openWindow<PoolLootOverViewLayer>(seqIndex); });
    }
}

PoolLootOverViewLayer::PoolLootOverViewLayer(int seqIndex) : Window("PoolLootOverView") {
    closeOnAnyTouch();
    setImage("bossName", bossPicture("pool/%s_name.png", seqIndex));
    setText("name", poolData->getBossNameBySeqIndex(seqIndex));
    setText("desp", poolData->getBossStrategyDespBySeqIndex(seqIndex));
    int place = 0;
    for (const std::string& item : poolData->getLootBySeqIndex(seqIndex)) {
        Node* icon = put("stuffIcon" + std::to_string(++place), createItemIcon(item));
        // put() may give no icon, and then there is nothing to hang the tip on.
        if (icon) registerItemTip(icon, item);
    }
}
