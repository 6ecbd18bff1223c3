#include "app/scenes/FightScene/views/Popup.h"

#include <algorithm>
#include <cmath>

#include "app/battle/Engine.h"
#include "app/scenes/FightScene/views/Actor.h"
#include "app/scenes/FightScene/views/ViewPoint.h"
#include "app/ui/Icons.h"
#include "app/ui/Skeletons.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

namespace ed {

namespace {

struct Style {
    float above, scale;
    Action motion;
};

Style damageStyle(bool isCritical) {
    const float scale = isCritical ? 0.6f : 0.375f, rise = isCritical ? 70 : 45;
    return {75, scale,
            sequence(easeExponentialOut(together(moveBy(0.16, {0, rise}), scaleTo(0.16, 2 * scale))),
                     together(easeIn(moveBy(0.64, {0, 60}), 3), fadeOut(0.64)))};
}

Style healStyle() { return {100, 0.75f, together(moveBy(0.8, {0, 100}), fadeOut(0.8))}; }

Style goldStyle() {
    return {120, 0.75f,
            sequence(fadeTo(0, 0), delay(0.3), easeOut(together(moveBy(0.625, {0, 80}), fadeIn(0.625)), 4), delay(0.15),
                     fadeOut(0.1))};
}

constexpr Vec2 riseOfWords{0, 50};

Style wordStyle(const Actor& actor) {
    return {static_cast<float>(actor.height) + 100, 0.5f,
            sequence(easeExponentialOut(together(moveBy(0.16, riseOfWords), scaleTo(0.16, 1))), delay(0.32),
                     fadeOut(0.32))};
}

Style styleOf(std::string_view name, const Actor& actor, bool isCritical) {
    if (name == "heal") return healStyle();
    if (name == "gold") return goldStyle();
    if (name == "text") return wordStyle(actor);
    return damageStyle(isCritical);
}

// A word or the name of a skill, and where it comes to rest.
struct Writing : Label {
    using Label::Label;
    Vec2 place;
};

// Room above the writing that can still be read there. What somebody says twice covers itself.
Vec2 placeFor(const Node& layer, const Writing& writing, Vec2 place) {
    constexpr float lineHeight = 0.8f, aside = 20;
    std::vector<const Writing*> others;
    for (const auto& node : layer.children())
        if (const auto* other = dynamic_cast<const Writing*>(node.get())) others.push_back(other);
    const auto touches = [&](const Writing* other) {
        const Vec2 way = place - other->place;
        const Size size = writing.contentSize(), otherSize = other->contentSize();
        return std::abs(way.x) < (size.width + otherSize.width) / 2 &&
               std::abs(way.y) < lineHeight * (size.height + otherSize.height) / 2;
    };
    for (auto other = std::ranges::find_if(others, touches); other != others.end();
         other = std::ranges::find_if(others, touches)) {
        const Vec2 taken = (*other)->place;
        if ((*other)->text() == writing.text() && std::abs(place.x - taken.x) < aside) return taken;
        place.y += 6;
    }
    return place;
}

std::shared_ptr<Writing> createWord(std::string_view word, std::string_view colour) {
    const auto label = std::make_shared<Writing>(LocalizedString("battletext_" + std::string(word)), bodyText(23));
    label->setColor(colour == "red" ? Color{255, 80, 49} : Color{58, 168, 253});
    return label;
}

constexpr double frame = 1.0 / 24;

void addName(Node& layer, Vec2 place, std::shared_ptr<Writing> label) {
    label->place = placeFor(layer, *label, place);
    label->setPosition(label->place);
    layer.addChild(std::move(label));
}

void showBanner(Node& layer, Vec2 place, std::string_view name) {
    // On a narrow screen the banner lies between these.
    place.x = std::clamp(place.x, 335.0f, 715.0f);
    TextStyle style = bodyText(61);
    style.outlineColor = {88, 3, 3};
    const auto label = std::make_shared<Writing>(name, style);
    label->shrinkTo(430);
    label->setColor({255, 226, 67});
    label->setScale(3.5f);
    label->run(sequence(scaleTo(4 * frame, 1), delay(12 * frame), fadeOut(5 * frame), removeSelf()));
    Armature* banner = layer.addChild(createUpdateSkeleton("skillPopup", "bones/Effects/effects"));
    banner->onMovement([banner](MovementEvent event, const std::string&) {
        if (event != MovementEvent::Start) banner->remove();
    });
    banner->play("Start", Loop::Once);
    addName(layer, place, label);
    banner->setPosition(label->position());
}

void showName(Node& layer, Vec2 place, std::string_view name) {
    const auto label = std::make_shared<Writing>(name, bodyText(25));
    label->setColor({78, 255, 190});
    label->setScale(3);
    label->setOpacity(0);
    label->run(sequence(together(fadeIn(4 * frame), scaleTo(4 * frame, 1)), delay(12 * frame), fadeOut(5 * frame),
                        removeSelf()));
    addName(layer, place, label);
}

}  // namespace

void showPopup(Node& layer, Actor& actor, std::string_view text, std::string_view colour, bool isCritical,
               std::string_view style) {
    const Style look = styleOf(style, actor, isCritical);
    Vec2 start = viewPoint(actor.ground(), look.above);
    std::shared_ptr<Node> popup;
    if (style == "text") {
        const std::shared_ptr<Writing> word = createWord(text, colour);
        word->place = placeFor(layer, *word, start + riseOfWords);
        start = word->place - riseOfWords;
        popup = word;
    } else {
        popup = createNumberText(text, colour, -2);
    }
    popup->setAnchor({0.5f, 0.5f});
    popup->setPosition(start);
    popup->setScale(look.scale);
    popup->setVisible(false);
    const int wait = actor.queuePopup(actor.unit.engine.ticks);
    popup->run(sequence(delay(wait * tick_interval), show(), look.motion, removeSelf()));
    layer.addChild(popup);
}

void showSkillName(Node& layer, const Actor& actor, const Skill& skill) {
    if (skill.conf.cast.type == CastType::act)
        showBanner(layer, actor.overHead() + Vec2{0, 50}, skill.conf.name);
    else if (&skill != actor.unit.basic_skill)
        showName(layer, actor.overHead(), skill.conf.name);
}

}  // namespace ed
