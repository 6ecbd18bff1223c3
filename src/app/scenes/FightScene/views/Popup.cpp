/*
 * Shows numbers, words and skill names over figures and keeps them from hiding each other.
 * Whatever is shown carries a `room`, the box it takes at rest, and newcomers search the layer's
 * children for these boxes before they choose a place. The layer is thus the shared memory: a
 * popup holds its room from the moment it is added, even while it still waits unseen, and gives it
 * up when its action removes it. Motions are fixed beforehand, so a place is chosen for the
 * resting point and the start is worked out from it.
 */
#include "app/scenes/FightScene/views/Popup.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "app/battle/Engine.h"
#include "app/scenes/FightScene/views/Actor.h"
#include "app/scenes/FightScene/views/ViewPoint.h"
#include "app/ui/Icons.h"
#include "app/ui/Skeletons.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"
#include "scene/Sprite.h"

namespace ed {

namespace {

// From back to front, above all effects.
enum Depth { Words = 1000, Names, Numbers, Criticals, Ultimates };

// `above` and `scale` apply at the start; `rise` and `size` describe the resting point for which
// showPopup reserves room. They must agree with `motion`, or the reserved box lies beside the
// picture.
struct Style {
    float above, scale;
    Action motion;
    // How far above its start and how large it can be read.
    float rise = 0, size = 0.75f;
};

// Pops up to double its scale in 0.16 seconds, then drifts on and fades for 0.64. A critical one
// grows from 0.6 to 1.2 and rises 70, a plain one from 0.375 to 0.75 and rises 45.
Style damageStyle(bool isCritical) {
    const float scale = isCritical ? 0.6f : 0.375f, rise = isCritical ? 70 : 45;
    return {75, scale,
            sequence(easeExponentialOut(together(moveBy(0.16, {0, rise}), scaleTo(0.16, 2 * scale))),
                     together(easeIn(moveBy(0.64, {0, 60}), 3), fadeOut(0.64))),
            rise, 2 * scale};
}

Style healStyle() { return {100, 0.75f, together(moveBy(0.8, {0, 100}), fadeOut(0.8))}; }

// Starts transparent and waits 0.3 seconds before it rises into sight.
Style goldStyle() {
    return {120, 0.75f,
            sequence(fadeTo(0, 0), delay(0.3), easeOut(together(moveBy(0.625, {0, 80}), fadeIn(0.625)), 4), delay(0.15),
                     fadeOut(0.1))};
}

// Used both by the motion and by showPopup, which subtracts it from the chosen place to find the
// start.
constexpr Vec2 riseOfWords{0, 50};

Style wordStyle(const Actor& actor) {
    return {static_cast<float>(actor.height) + 100, 0.5f,
            sequence(easeExponentialOut(together(moveBy(0.16, riseOfWords), scaleTo(0.16, 1))), delay(0.32),
                     fadeOut(0.32))};
}

// Any other name gets the motion of damage, the one style here that depends on isCritical.
Style styleOf(std::string_view name, const Actor& actor, bool isCritical) {
    if (name == "heal") return healStyle();
    if (name == "gold") return goldStyle();
    if (name == "text") return wordStyle(actor);
    return damageStyle(isCritical);
}

Rect around(Vec2 middle, float width, float height) {
    return {middle.x - width / 2, middle.y - height / 2, width, height};
}

Vec2 middleOf(const Rect& box) { return {box.x + box.width / 2, box.y + box.height / 2}; }

// Something that is read, and the room that it takes where it comes to rest.
struct Readable {
    virtual ~Readable() = default;
    Rect room;
};

// A word or the name of a skill.
struct Writing : Label, Readable {
    using Label::Label;
    // Takes the label at scale 1, the scale at which words and names come to rest. Call it again
    // once the final place is known, since others read `room`.
    void rest(Vec2 place) {
        constexpr float lineHeight = 0.8f;
        room = around(place, contentSize().width, lineHeight * contentSize().height);
    }
};

struct Number : Node, Readable {};

struct Title : Label, Readable {
    using Label::Label;
};

// Hidden and dead figures may be covered.
std::vector<Rect> facesOf(const Node& field) {
    std::vector<Rect> faces;
    for (const auto& node : field.children()) {
        const auto* actor = dynamic_cast<const Actor*>(node.get());
        if (actor && actor->isVisible() && actor->unit.isAlive()) faces.push_back(actor->face());
    }
    return faces;
}

// Clock and wave mark lie above it.
constexpr float ceiling = 490;

// Upwards to the first room that nobody has taken, and aside where it would lie under the clock.
Vec2 stepAside(const std::vector<Rect>& taken, const Rect& room, float farthest) {
    constexpr float up = 6, aside = 30;
    const Vec2 place = middleOf(room);
    // Tries the straight way up first, then columns 30 further out, left before right. With
    // `farthest` 0 there is no step aside; with 60 the columns are 0, 30 and 60 away.
    for (float way = 0; way <= farthest; way += aside)
        for (const float x : {-way, way})
            for (float y = 0; y == 0 || place.y + y < ceiling; y += up) {
                const Rect moved{room.x + x, room.y + y, room.width, room.height};
                if (std::ranges::none_of(taken, [&](const Rect& other) { return !moved.within(other).isEmpty(); }))
                    return place + Vec2{x, y};
            }
    // Nothing free: the wished place is used and something gets covered.
    return place;
}

// What can still be read. A number is read at once.
std::vector<Rect> readIn(const Node& layer) {
    constexpr int readable = 120;
    std::vector<Rect> taken;
    for (const auto& node : layer.children()) {
        const auto* other = dynamic_cast<const Readable*>(node.get());
        // A number gives up its room below opacity 120, while words and names keep theirs until
        // they leave the layer.
        const bool isOver = dynamic_cast<const Number*>(node.get()) && node->opacity() < readable;
        if (other && !isOver) taken.push_back(other->room);
    }
    return taken;
}

// Clear of faces and of what can still be read. What somebody says twice covers itself.
Vec2 placeFor(const Node& layer, const Actor& speaker, Writing& writing, Vec2 place) {
    constexpr float samePlace = 20;
    // Sets the size of the box for the search; the caller sets it again at the place returned.
    writing.rest(place);
    for (const auto& node : layer.children()) {
        const auto* said = dynamic_cast<const Writing*>(node.get());
        if (!said || said->text() != writing.text()) continue;
        const Vec2 middle = middleOf(said->room);
        // Less than 20 apart sideways counts as the same speaker's spot, whatever the height, so
        // the repeated text lands exactly on the old one.
        if (std::abs(place.x - middle.x) < samePlace) return middle;
    }
    std::vector<Rect> taken = facesOf(*speaker.parent());
    std::ranges::copy(readIn(layer), std::back_inserter(taken));
    return stepAside(taken, writing.room, 180);
}

std::shared_ptr<Writing> createWord(std::string_view word, std::string_view colour) {
    const auto label = std::make_shared<Writing>(LocalizedString("battletext_" + std::string(word)), bodyText(23));
    label->setColor(colour == "red" ? Color{255, 80, 49} : Color{58, 168, 253});
    return label;
}

constexpr double frame = 1.0 / 24;

void showBanner(Node& layer, const Actor& caster, std::string_view name) {
    constexpr float width = 530, height = 80;
    Vec2 place = caster.overHead() + Vec2{0, 50};
    // On a narrow screen the banner lies between these.
    place.x = std::clamp(place.x, 335.0f, 715.0f);
    place.y = std::min(place.y, ceiling);
    std::vector<Rect> taken = facesOf(*caster.parent());
    std::vector<Title*> titles;
    for (const auto& node : layer.children()) {
        auto* other = dynamic_cast<Title*>(node.get());
        if (!other) continue;
        titles.push_back(other);
        taken.push_back(other->room);
    }
    // Looks straight upwards only. Smaller names and numbers are not in `taken`, so a banner may
    // cover them.
    place = stepAside(taken, around(place, width, height), 0);
    // Where no room is left, the newest covers another one.
    for (Title* other : titles) {
        if (around(place, width, height).within(other->room).isEmpty()) continue;
        // Taking over the other's place exactly hides its text under the new one; later titles are
        // compared with this new place.
        place = middleOf(other->room);
        other->setVisible(false);
    }
    TextStyle style = bodyText(61);
    style.outlineColor = {88, 3, 3};
    const auto label = std::make_shared<Title>(name, style);
    label->room = around(place, width, height);
    // The text is narrower than the 530 of the room, so it stays inside the banner.
    label->shrinkTo(430);
    label->setPosition(place);
    label->setColor({255, 226, 67});
    label->setScale(3.5f);
    // 4 + 12 + 5 frames of 1/24 second: the text is gone after 0.875 seconds.
    label->run(sequence(scaleTo(4 * frame, 1), delay(12 * frame), fadeOut(5 * frame), removeSelf()));
    Armature* banner = layer.addChild(createUpdateSkeleton("skillPopup", "bones/Effects/effects"), Ultimates);
    banner->setPosition(place);
    banner->onMovement([banner](MovementEvent event, const std::string&) {
        // The skeleton removes itself on the first event that is not its start; the layer holds it
        // until then.
        if (event != MovementEvent::Start) banner->remove();
    });
    banner->play("Start", Loop::Once);
    layer.addChild(label, Ultimates);
}

void showName(Node& layer, const Actor& caster, std::string_view name) {
    const auto label = std::make_shared<Writing>(name, bodyText(25));
    label->setColor({78, 255, 190});
    label->setScale(3);
    label->setOpacity(0);
    label->run(sequence(together(fadeIn(4 * frame), scaleTo(4 * frame, 1)), delay(12 * frame), fadeOut(5 * frame),
                        removeSelf()));
    // Measured unscaled, although the label starts at three times its size, because it shrinks to
    // 1 where it rests.
    const Vec2 place = placeFor(layer, caster, *label, caster.overHead());
    label->rest(place);
    label->setPosition(place);
    layer.addChild(label, Names);
}

// On a burst, as one picture that fades as a whole.
std::shared_ptr<Node> createCriticalNumber(Node& number) {
    constexpr float around = 17, above = 13;
    // Digits of 60 by 30 get a burst of 94 by 56.
    const Size size{number.contentSize().width + 2 * around, number.contentSize().height + 2 * above};
    Sprite burst("digits/burst.png");
    burst.setContentSize(size);
    // Both are centred in the picture, since they are drawn into it without a common parent.
    for (Node* layer : {static_cast<Node*>(&burst), &number}) {
        layer->setAnchor({0.5f, 0.5f});
        layer->setPosition(size.width / 2, size.height / 2);
    }
    Snapshot picture(static_cast<int>(size.width), static_cast<int>(size.height), finestPixelsPerPoint());
    picture.draw(burst);
    picture.draw(number);
    return picture.sprite();
}

std::shared_ptr<Number> createNumber(std::string_view text, std::string_view colour, bool isCritical) {
    auto number = std::make_shared<Number>();
    std::shared_ptr<Node> digits = createNumberText(text, colour, -2);
    // The size stays that of the bare digits; a burst sticks out evenly on all sides because it is
    // centred on them.
    number->setContentSize(digits->contentSize());
    if (isCritical) digits = createCriticalNumber(*digits);
    digits->setAnchor({0.5f, 0.5f});
    digits->setPosition(number->contentSize().width / 2, number->contentSize().height / 2);
    number->addChild(digits);
    return number;
}

}  // namespace

void showPopup(Node& layer, Actor& actor, std::string_view text, std::string_view colour, bool isCritical,
               std::string_view style) {
    const Style look = styleOf(style, actor, isCritical);
    // The wait for a turn comes later, but the place is chosen now, from where the figure stands
    // at this moment.
    Vec2 start = viewPoint(actor.ground(), look.above);
    std::shared_ptr<Node> popup;
    if (style == "text") {
        const std::shared_ptr<Writing> word = createWord(text, colour);
        const Vec2 place = placeFor(layer, actor, *word, start + riseOfWords);
        word->rest(place);
        start = place - riseOfWords;
        popup = word;
    } else {
        // It is read above the bar of health and whatever can still be read there; if need be beside that, but near.
        constexpr float apart = 5, near = 60;
        const std::shared_ptr<Number> number = createNumber(text, colour, isCritical);
        // The single child that createNumber adds. Its own size is used, as it includes the burst
        // of a critical number.
        Node& digits = *number->children().front();
        const float width = look.size * digits.contentSize().width, height = look.size * digits.contentSize().height;
        const Vec2 usual = start + Vec2{0, look.rise};
        // The lower edge stays at least 5 above the head: with the head at 300 and a height of 30,
        // the middle lies at 320 or higher.
        const Vec2 free{usual.x, std::max(usual.y, actor.overHead().y + apart + height / 2)};
        const Vec2 place = stepAside(readIn(layer), around(free, width, height), near);
        number->room = around(place, width, height);
        // The number keeps its usual path and its digits are shifted inside it. The shift is
        // divided by the resting scale because the parent scales it again: at 0.75, 30 points on
        // the screen need 40 here.
        digits.setPosition(digits.position() + (place - usual) * (1 / look.size));
        popup = number;
    }
    popup->setAnchor({0.5f, 0.5f});
    popup->setPosition(start);
    popup->setScale(look.scale);
    popup->setVisible(false);
    // The actor tells how many ticks this popup has to wait behind earlier ones; it stays hidden
    // for that time, then `show` starts its motion.
    const int wait = actor.queuePopup(actor.unit.engine.ticks);
    popup->run(sequence(delay(wait * tick_interval), show(), look.motion, removeSelf()));
    layer.addChild(popup, style == "text" ? Words : isCritical ? Criticals : Numbers);
}

// An ultimate gets the banner, other skills a small name, and the basic skill nothing.
void showSkillName(Node& layer, const Actor& actor, const Skill& skill) {
    if (skill.conf.cast.type == CastType::act)
        showBanner(layer, actor, skill.conf.name);
    else if (&skill != actor.unit.basic_skill)
        showName(layer, actor, skill.conf.name);
}

}  // namespace ed
