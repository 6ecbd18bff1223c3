/*
 * Asks how many wholes to make from one kind of shard and sends the request. Each change of the
 * count runs refreshUI, which works out the price and enoughGold_, and the button's handler goes
 * by that flag. The window closes when the success arrives.
 */
#include "app/scenes/PackageScene/CombineConfirmLayer.h"

#include <cmath>
#include <limits>

#include "app/data/PlayerData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/TextStyles.h"

namespace {

constexpr Color tooLittle{200, 40, 24};

}  // namespace

CombineConfirmLayer::CombineConfirmLayer(const ItemView& shard)
    : CountPicker("CombineLayer", shard, {.least = 0, .highest = std::numeric_limits<double>::max(), .seconds = 0.1}) {
    const std::string whole = shard.config["Synthesis"].text(), name = getItemName(whole);
    setText("tittle", LocalizedString("combine.title", name));
    setText("combItemName", name);
    setIcon("shardIcon", shard.key);
    setIcon("combItemIcon", whole);
    const double owned = getItemNum(shard.key);
    setText("shardNum", owned);
    setText("shardNeed", getSynthesisItemNum(shard.key));
    const bool enough = most() >= 1;
    setShown("shardNotEnoughTip", !enough);
    // A count of 0 also makes the price 0. The combine button stays and answers with a tip.
    if (!enough) {
        setCount(0);
        setColor("shardNum", tooLittle);
        owner.node("countLayer")->remove();
    }
    onTap("combineItem", &CombineConfirmLayer::combineItemHandler);
    observe(COMBINE_SUCCESS, [this](const Value&) {
        playEffect(AudioFileTable::common_craft_success);
        close();
    });
    // Comes last, so that it draws the count as set above.
    refreshUI();
}

double CombineConfirmLayer::most() const {
    // Rounds down: 25 shards at 10 each make 2. The test below also keeps a need of 0 out of the
    // division.
    const int needed = getSynthesisItemNum(item.key);
    return needed > 0 ? std::floor(getItemNum(item.key) / needed) : 0;
}

double CombineConfirmLayer::cost() const { return count() * getSynthesisItemCombineCost(item.key); }

void CombineConfirmLayer::refreshUI() {
    CountPicker::refreshUI();
    enoughGold_ = cost() <= playerData->getGold();
    setText("combineCost", cost());
    setColor("combineCost", enoughGold_ ? ink : tooLittle);
}

void CombineConfirmLayer::combineItemHandler() {
    // Shards are counted afresh at the tap, while gold is judged as of the last refreshUI.
    if (most() < 1) return (void)co::showTipText(LocalizedString("craft.shardNeeded"));
    if (!enoughGold_) return showAddGoldTip();
    dispatcher.doAction(request::COMBINE_SHARD, {item.key, count()}, COMBINE_SUCCESS);
}
