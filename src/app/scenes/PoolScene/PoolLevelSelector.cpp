/*
 * Lists the difficulties of one boss and opens the window of the one that is chosen. Each timer
 * notice renews the number of challenges left, and closes the window once the pool's data is no
 * longer today's.
 */
#include "app/scenes/PoolScene/PoolLevelSelector.h"

#include "app/data/PoolData.h"
#include "app/scenes/ActivityScene/DifficultyList.h"
#include "app/scenes/PoolScene/PoolInfoLayer.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

PoolLevelSelector::PoolLevelSelector(int seqIndex) : Window("PoolLevelSelector"), seqIndex_(seqIndex) {
    displayLevelCell();
    follow(&PoolLevelSelector::displayInfo, NOTI_TIMER);
}

void PoolLevelSelector::displayInfo() {
    // Another boss has come.
    if (!poolData->isOfToday()) return close();
    setText("leftTimes", poolData->getCanChallengeTimes(seqIndex_));
}

void PoolLevelSelector::displayLevelCell() {
    std::vector<Difficulty> difficulties;
    // Difficulties are numbered from 1, in poolData's calls as well as in the window that is
    // opened.
    for (int number = 1; number <= poolData->getLevelCountBySeqIndex(seqIndex_); ++number) {
        difficulties.push_back(
            {poolData->getStrengthCostAtIndex(seqIndex_, number), poolData->getEnterLevelAtIndex(seqIndex_, number)});
    }
    showDifficulties(owner.node("tableViewRect"), std::move(difficulties), [this](int number) { choose(number); });
}

void PoolLevelSelector::choose(int difficulty) {
    // Challenges are checked before strength, so a player without any left is not offered more
    // strength. card_ keeps a second tap from opening the window twice.
    if (!poolData->canChallenge(seqIndex_)) return (void)co::showTipText(LocalizedString("act.timesup"));
    if (!poolData->hasEnoughStrengthAtIndex(seqIndex_, difficulty)) return createAddStrengthLayer();
    if (!card_) card_ = openWindow<PoolInfoLayer>(seqIndex_, difficulty);
}
