/*
 * Throws a chest in an arc to the ground and later sends a picture from its place to a counter.
 * The constructor sets the speed, update moves the chest until flight_ has run out, and open or
 * collect gives a new node to the parent and removes the chest. Both need the chest to have a
 * parent.
 */
#include "app/scenes/FightScene/views/Loot.h"

#include "app/scenes/FightScene/views/ViewPoint.h"
#include "app/ui/Icons.h"
#include "app/util/AudioFile.h"
#include "app/util/Display.h"
#include "app/util/RandomManager.h"
#include "scene/Director.h"

namespace ed {

namespace {

// Beyond this the chests of an enemy fly back, towards the middle of the screen.
double edge() { return 1000 - director.designSize().width / retina; }

void flyTo(Node& layer, std::shared_ptr<Node> thing, Vec2 counter, std::vector<Action> before,
           std::function<void()> arrived) {
    before.push_back(together(moveTo(0.3, counter), fadeOut(0.3), scaleTo(0.3, 0.5f * thing->scaleX())));
    before.push_back(call(std::move(arrived)));
    before.push_back(removeSelf());
    thing->run(sequence(std::move(before)));
    layer.addChild(std::move(thing));
}

}  // namespace

Loot::Loot(std::string itemId, Point from, int index) : itemId_(std::move(itemId)), ground_(from) {
    // The speed covers the way to the landing line in just flight_ seconds: from y 35 to -145 in
    // 0.6 seconds makes -300.
    const double landing = -125 - randomBetween(0, 25);
    velocity_ = {150.0 * index, (landing - from.y) / flight_};

    Sprite* shine = add<Sprite>("shine.png");
    shine->setOpacity(30);
    shine->run(repeatForever(together(sequence(fadeTo(0.5, 255), fadeTo(0.5, 0)), rotateBy(1, 60))));
    Sprite* glow = add<Sprite>("chest_holo.png");
    glow->setOpacity(96);
    glow->run(repeatForever(sequence(fadeTo(0.5, 255), fadeTo(0.5, 96))));
    chest_ = add<Sprite>("chest1.png");
    chest_->setName("loot");
    update(0);
}

void Loot::update(double dt) {
    if (flight_ <= 0) return;
    constexpr double gravity = 1000;
    flight_ -= dt;
    // Once turned back, the speed is negative and this test fails, so a chest turns at most once.
    if (ground_.x > edge() && velocity_.x > 0) velocity_.x *= -1.5;
    ground_ = ground_ + velocity_ * dt;
    // The arc ends near height 0 with the flight: 300 * 0.6 - 1000 * 0.6 * 0.6 / 2 = 0.
    height_ += rise_ * dt;
    rise_ -= gravity * dt;
    setPosition(viewPoint(ground_, height_));
}

void Loot::open(Vec2 counter, std::function<void()> arrived) {
    playEffect(AudioFileTable::battle_loot);
    const auto lid = std::make_shared<Sprite>("chestopen1.png");
    lid->setPosition(position());
    lid->run(sequence(fadeOut(0.3), removeSelf()));
    const Icon icon = createItemIcon(itemId_);
    icon->setAnchor({0.5f, 0.5f});
    icon->setPosition(position());
    icon->setScale(0.7f);
    Node& layer = *parent();
    layer.addChild(lid);
    flyTo(layer, icon, counter, {easeOut(moveBy(0.3, {0, 70}), 4)}, std::move(arrived));
    remove();
}

void Loot::collect(Vec2 counter, std::function<void()> arrived) {
    playEffect(AudioFileTable::battle_loot);
    const auto chest = std::make_shared<Sprite>("chest1.png");
    chest->setPosition(position());
    flyTo(*parent(), chest, counter, {}, std::move(arrived));
    remove();
}

}  // namespace ed
