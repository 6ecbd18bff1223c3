/*
 * Plays the opening of a chest and then lets the drawn things come out one after another. The
 * constructor starts the animation and, after a delay that depends on the chest, calls reveal(0).
 * From there reveal, dropIcon and land form a chain: each landing calls reveal for the next index,
 * and past the last one the menu appears. In the tutorial, checkGuide shows the menu early and
 * points at the confirm button.
 */
#include "app/scenes/TavernScene/OpenBoxLayer.h"

#include "app/data/GuideData.h"
#include "app/data/ItemData.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/Icons.h"
#include "app/ui/Skeletons.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/AudioFile.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/TextStyles.h"

namespace {

struct Opening {
    BoxData::Kind chest;
    const char* animation;
    // Until it bursts open, as content/skeletons/Interface.cpp has it, until it makes room, and until the first thing
    // comes out.
    double secondsBeforeBurst, secondsBeforeRise, seconds;
};
// The chest must have made room before the first thing comes out: the soul chest begins to rise at
// 2 seconds, is up at 2.2, and the first thing follows at about 2.46.
constexpr Opening openings[] = {{"A", "eff_UI_tarven_open_chest", 0.42, 0.5, 1},
                                {"B", "eff_UI_tarven_open_chest_silver", 0.42, 0.5, 1},
                                {"C", "SoulBox", 1.7, 2, 59.0 / 24}};

constexpr double speed = 24.0 / 60, secondsToRise = 0.2, secondsToDrop = 0.3;
constexpr float rise = 150, gapOfNames = 16;
constexpr Size cellSize{140, 150};

const Opening& openingOf(BoxData::Kind chest) {
    return *std::find_if(std::begin(openings), std::end(openings),
                         [&](const Opening& opening) { return opening.chest == chest; });
}

// Behind what is worth a second look.
const char* lightOf(const std::string& id) {
    // Heroes get the orange light whatever their rank. An item without a rank counts as 0 and,
    // like those outside 3 and 4, gets an empty name, which land takes as no light.
    if (id.starts_with("hero_")) return "tavern_get_item_bg_light_orange.png";
    const int rank = getItemRank(id).value_or(0);
    return rank == 3 ? "tavern_get_item_bg_light_blue.png" : rank == 4 ? "tavern_get_item_bg_light_purple.png" : "";
}

}  // namespace

OpenBoxLayer::OpenBoxLayer(const ChestDraw& draw, const Value& boxes)
    : Window("OpenBoxLayer"), draw_(draw), drawn_(boxes.rows()), shown_(readItems(boxes)) {
    setText("cost", priceOf(draw));
    setImage("costIcon", priceIconOf(draw));
    if (draw.isTen) setText("againLabel", LocalizedString("box.tenTimes"));
    onTap("confirmItem", &OpenBoxLayer::close);
    onTap("againItem", &OpenBoxLayer::againItemHandler, 1);
    playOpening();
    after(openingOf(draw.chest).seconds, [this] {
        checkGuide();
        reveal(0);
    });
}

void OpenBoxLayer::playOpening() {
    playEffect(AudioFileTable::skill_upgrade_success_gold);
    const Opening& opening = openingOf(draw_.chest);
    const std::shared_ptr<Armature> chest = createUpdateSkeleton(opening.animation);
    chest->setPosition(owner.node("chestPlace")->position());
    chest->setScale(retina);
    chest->setSpeed(speed);
    playThen(*chest, "Start", "Loop");
    chest->run(sequence(delay(opening.secondsBeforeRise),
                        together(moveBy(secondsToRise, {0, rise * retina}), scaleTo(secondsToRise, retina / 2))));
    Node* stage = owner.node("contentLayer");
    stage->addChild(chest);
    after(opening.secondsBeforeBurst,
          [stage, gap = chest->position()] { playOnce(*stage, "moment_coins", "Start", gap)->setScale(retina); });
}

void OpenBoxLayer::reveal(std::size_t index) {
    // Also the way out for an empty draw: the menu then appears at once.
    if (index >= shown_.size()) return setShown("menuLayer", true);
    const Value drawn = drawn_[index];
    const std::string id = drawn["itemId"].text();
    auto next = bind([this, index] { dropIcon(index); });
    // Only the hub introduces heroes.
    if (!id.starts_with("hero_") || !notifications.isHeard(NOTI_GET_NEW_HERO.name)) return next();
    notifications.post(
        NOTI_GET_NEW_HERO,
        {.heroId = id, .isHave = drawn["isHave"].present(), .callback = next, .canShare = shown_.size() == 1});
}

// In rows around the middle: five for ten things, three for six.
Vec2 OpenBoxLayer::placeOf(std::size_t index) const {
    const std::size_t count = shown_.size(), columns = std::min<std::size_t>(count, count > 6 ? 5 : 3);
    // Rounded up, so seven things in five columns take two rows. Of ten, index 0 lies two columns
    // left and half a row above the middle, that is at -280 and +75 before scaling; index 7 lies
    // at 0 and -75.
    const std::size_t rows = (count + columns - 1) / columns;
    const auto fromMiddle = [](std::size_t place, std::size_t places) {
        return static_cast<float>(place) - static_cast<float>(places - 1) / 2;
    };
    return owner.node("itemSinglePos")->position() + Vec2{fromMiddle(index % columns, columns) * cellSize.width,
                                                          -fromMiddle(index / columns, rows) * cellSize.height} *
                                                         retina;
}

void OpenBoxLayer::dropIcon(std::size_t index) {
    const Icon icon = createItemIcon(shown_[index].itemId);
    icon->setPosition(owner.node("itemSinglePos")->position() + Vec2{0, 200 * retina});
    icon->setScale(0.1f * retina);
    icon->setOpacity(0);
    // The spin takes two thirds of the fall, 0.2 of 0.3 seconds, so the icon is upright before it
    // lands.
    icon->run(together(moveTo(secondsToDrop, placeOf(index)), scaleTo(secondsToDrop, retina), fadeIn(secondsToDrop),
                       rotateBy(secondsToDrop * 2 / 3, 360)));
    Node* landing = owner.node("contentLayer")->addChild(icon);
    after(secondsToDrop, [this, index, landing] { land(index, *landing); });
}

void OpenBoxLayer::land(std::size_t index, Node& icon) {
    playEffect(AudioFileTable::tavern_pop_item);
    const Reward& reward = shown_[index];
    const Size size = icon.contentSize();
    if (const char* light = lightOf(reward.itemId); *light) {
        const auto rays = std::make_shared<Sprite>(light);
        rays->setPosition(icon.position());
        rays->setScale(retina);
        rays->run(repeatForever(rotateBy(4, 360)));
        // The rays are a sibling of the icon with a lower order, so they turn behind it without
        // turning it.
        icon.parent()->addChild(rays, -1);
        playOnce(*icon.parent(), "eff_UI_craft_above", "Start", icon.position())->setScale(retina);
    }
    if (reward.amount > 1) showAmount(icon, reward.amount);
    TextStyle style = bodyText(17);
    // The width is fixed at 140 - 16 = 124, which keeps a gap between neighbouring names; the
    // height is left open.
    style.box = {cellSize.width - gapOfNames, 0};
    style.align = Align::Center;
    Label* name = icon.add<Label>(getItemName(reward.itemId), style);
    name->setAnchor({0.5f, 1});
    name->setPosition(size.width / 2, -2);
    registerItemTip(&icon, reward.itemId);
    reveal(index + 1);
}

void OpenBoxLayer::againItemHandler() {
    // Must come before remove, because draw_ belongs to this window. The request keeps its own
    // copy of the draw, so the reply can open a new window after this one is gone.
    openChest(draw_);
    remove();
}

void OpenBoxLayer::checkGuide() {
    if (guideData->getStep() == CLICK_GET_BRONZE) guideToConfirm("guide.tip3", CLICK_GOLDEN_BOX);
    if (guideData->getStep() == CLICK_GET_GOLDEN) guideToConfirm("guide.tip4", CLICK_EXIT_BOX);
}

void OpenBoxLayer::guideToConfirm(const char* text, int nextStep) {
    const auto confirm = [nextStep] {
        // Listeners of NOTI_GUIDE may ask for the step, so it is stored first.
        guideData->setStep(nextStep);
        notifications.post(NOTI_GUIDE, nextStep);
    };
    // A beginner need not wait until everything has landed.
    setShown("menuLayer", true);
    // The guide stands where a second draw would be offered.
    for (const char* name : {"againItem", "costIcon", "cost"}) setShown(name, false);
    GuideHelper::guideAtNode(owner.node("confirmItem"), LocalizedString(text), confirm,
                             {.swallowTouches = true, .ani = true, .offset = {30 * retina, -30 * retina}});
}
