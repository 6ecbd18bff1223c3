/*
 * Plays back ten turns that are already decided and then offers another ten. The constructor lays
 * everything on timers: the light runs round while the wheel shrinks away, and after one second
 * the prizes begin. A prize passes through reveal, show and arrive, and arrive calls reveal for
 * the next box, so they come one at a time. When the index passes the last box the chain ends, and
 * only then does the menu come out.
 */
#include "app/scenes/ActScene/LuckyRunTenLayer.h"

#include "app/data/ActivityData.h"
#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/network/EventDispatcher.h"
#include "app/ui/Icons.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/TextStyles.h"

namespace {

constexpr int segments = 6, turns = 21, boxesInRow = 5;
constexpr double beat = 0.075;
constexpr float columnWidth = 140;

}  // namespace

LuckyRunTenLayer::LuckyRunTenLayer(const LuckyWheel& wheel, const Value& gained)
    : Window("ActOpenLuckyWheelLayer", Entrance::IsThere), wheel_(wheel), boxes_(gained.rows()) {
    prizes_ = put("itemSinglePos", std::make_shared<Node>());
    setShown("menuLayer", false);
    setShown("titleLayer", false);
    onTap("confirmItem", &LuckyRunTenLayer::close);
    onTap("againItem", &LuckyRunTenLayer::againItemHandler, 1);
    turnLight();
    after(0.95, [this] { owner.node("wheelLayer")->run(together(moveBy(0.5, {0, 200}), scaleTo(0.5, 0))); });
    after(1, [this] {
        setImage("costIcon", wheel_.currencyIcon);
        setText("cost", activityData->getWheelTenTimesCost(wheel_.key));
        reveal(0);
    });
    // 21 turns of 0.075 s make 1.575 s, by when the wheel, shrinking from 0.95 to 1.45 s, is gone.
    // The total can show while prizes are still to come.
    after(turns * beat, [this] {
        setShown("wheelLayer", false);
        setShown("titleLayer", true);
        showTotalLuck();
    });
}

void LuckyRunTenLayer::turnLight() {
    const auto show = [this](bool isLit) { setShown("shard" + std::to_string(lit_), isLit); };
    for (int segment = segments; segment > 0; --segment) setShown("shard" + std::to_string(segment), segment == lit_);
    // The steps are all scheduled now but read lit_ when they fire, so each moves on from the one
    // before. After 6 comes 6 % 6 + 1 = 1; starting from 1, 21 steps end on 4.
    for (int turn = 1; turn <= turns; ++turn)
        after(turn * beat, [this, show] {
            show(false);
            lit_ = lit_ % segments + 1;
            show(true);
        });
}

void LuckyRunTenLayer::showTotalLuck() {
    double total = 0;
    for (const Value& box : boxes_) total += box["luckValue"].number();
    put("luckyValuePos", createLuckSign(wheel_, total));
}

// A hero steps forth before his picture does.
void LuckyRunTenLayer::reveal(std::size_t box) {
    if (box >= boxes_.size()) return setShown("menuLayer", true);
    const std::string id = boxes_[box]["itemId"].text();
    const bool isHave = boxes_[box]["isHave"].present() && boxes_[box]["isHave"].flag(true);
    if (!isHave && !id.starts_with("hero_")) return show(box);
    // The chain waits here: until the callback runs, no later prize and no menu appears.
    notifications.post(NOTI_GET_NEW_HERO,
                       NewHero{.heroId = id, .isHave = isHave, .callback = bind([this, box] { show(box); })});
}

Vec2 LuckyRunTenLayer::placeOf(std::size_t box) const {
    // Box 7 gives 7 % 5 - 2 = 0, the middle of the lower row; boxes 0 to 4 lie at x from -280 to
    // 280.
    const int column = static_cast<int>(box) % boxesInRow - boxesInRow / 2;
    const Node* row = owner.node(box < boxesInRow ? "itemPosTop" : "itemPosDown");
    return {static_cast<float>(column) * columnWidth, prizes_->toOwn(row->toWorld({0, 0})).y};
}

void LuckyRunTenLayer::show(std::size_t box) {
    const AwardList items = readItems(Value::list({boxes_[box]}));
    // A box that yields no item becomes an empty prize, so that the chain still reaches the boxes
    // after it.
    const Reward item = items.empty() ? Reward{} : items.front();
    Node* icon = prizes_->addChild(createItemIcon(item.itemId));
    icon->setPosition(0, 200);
    icon->setScale(0);
    registerItemTip(icon, item.itemId);
    icon->run(sequence(together(rotateBy(0.2, 360), moveTo(0.3, placeOf(box)), scaleTo(0.3, 1)),
                       call([this, box, icon, item] { arrive(box, *icon, item); })));
}

void LuckyRunTenLayer::arrive(std::size_t box, Node& icon, const Reward& item) {
    playEffect(AudioFileTable::tavern_pop_item);
    const Size size = icon.contentSize();
    const bool isCounted = item.amount > 0;
    TextStyle style = plainText(17);
    style.box = {columnWidth - 12, 0};
    style.align = Align::Center;
    Label* name = icon.add<Label>(getItemName(item.itemId) + (isCounted ? " " + countText(item.amount) : ""), style);
    name->setColor(ink);
    name->setAnchor({0.5f, 1});
    name->setPosition(size.width / 2, -4);
    if (!isCounted) showNumberInMiddle(icon, item.amount);
    raiseLuckSign(*prizes_, icon.position(), wheel_, boxes_[box]["luckValue"].number());
    reveal(box + 1);
}

// The wheel's page shows what comes of it, in a new window.
void LuckyRunTenLayer::againItemHandler() {
    const Value uid = activityData->getData(wheel_.key)["config"]["uid"];
    // The reply comes as a notification, not to this window, which can therefore close at once.
    if (uid) dispatcher.doAction(wheel_.runTen, {uid}, WHEEL_RUN_TEN_SUCCESS);
    remove();
}
