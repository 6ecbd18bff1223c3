/*
 * Builds the picture of one hero for the picker: the icon, a hire tag, bars for health and energy,
 * and covers with a text or a skull. The constructor asks the limits once for condition and
 * refusal and draws the marks from the answers, so a sprite does not follow later changes of the
 * limits or the hero. Only the selection comes and goes afterwards, through setSelected.
 */
#include "app/scenes/StageScene/HeroSprite.h"

#include "app/data/HeroData.h"
#include "app/ui/Icons.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

namespace {

constexpr Color unable{255, 150, 130};

}  // namespace

HeroSprite::HeroSprite(const Value& hero, bool isHire, const HeroSelectLimits& limits) {
    setContentSize({side, side});
    setAnchor({0.5f, 0.5f});
    const Icon icon = createHeroIcon(hero["heroId"].text(), starOf(hero), rankOf(hero), getHeroLevel(hero));
    icon->setPosition(side / 2, side / 2);
    addChild(icon);
    const HeroSelectLimits::Condition condition = limits.conditionOf(hero, isHire);
    refusal_ = limits.whyNot(hero, isHire);

    if (isHire) {
        Sprite* tag = add<Sprite>("heroselect_tag_hire.png");
        tag->setScale(0.7f);
        tag->setPosition(4, side - 4);
        // A hired hero without health is left to showCondition, whose skull would otherwise lie on
        // this text.
        if (!refusal_.empty() && condition.hp > 0) addUnableTag();
    }
    if (limits.condition) showCondition(condition);
}

void HeroSprite::cover(Node& mark) {
    Sprite* mask = mark.add<Sprite>("crusade/crusade_reset_bg.png");
    mask->setAnchor({0, 0});
    // Stretched to the full side whatever the picture measures: one of 50 by 25 gets the scales
    // 1.5 and 3.
    mask->setScale(side / mask->contentSize().width, side / mask->contentSize().height);
}

void HeroSprite::addUnableTag() {
    cover(*this);
    TextStyle style = bodyText(16);
    style.box = {side - 6, side};
    style.shrinks = true;
    Label* text = addChild(std::make_shared<Label>(LocalizedString("hire.unableHire"), style), marks);
    text->setColor(unable);
    text->setPosition(side / 2, side / 2);
}

void HeroSprite::showCondition(const HeroSelectLimits::Condition& condition) {
    if (condition.hp <= 0) {
        cover(*this);
        Sprite* skull = addChild(std::make_shared<Sprite>("dead_tag.png"), marks);
        skull->setPosition(side / 2, side / 2);
        return;
    }
    addBar("hp_green.png", condition.hp, 1);
    if (condition.mp) addBar("mp_rage.png", *condition.mp, 2);
}

void HeroSprite::addBar(const char* picture, double part, float row) {
    constexpr float scale = 0.6f;
    Sprite* bed = add<Sprite>("hp_gray.png");
    bed->setScale(scale);
    const float width = bed->contentSize().width * scale, height = bed->contentSize().height * scale;
    bed->setPosition(side / 2, side - row * height);
    Sprite* bar = add<Sprite>(picture);
    bar->setAnchor({0, 0.5f});
    // Anchored at its left end, the bar shrinks towards the start of the bed: half the health
    // gives 0.5 * 0.6 = 0.3 across, while the height stays.
    bar->setScale(static_cast<float>(part) * scale, 0.55f);
    bar->setPosition((side - width) / 2, bed->position().y);
}

void HeroSprite::setSelected(bool isSelected) {
    // selection_ is the node and the state in one, so asking twice for the same state adds no
    // second cover.
    if (isSelected == (selection_ != nullptr)) return;
    if (!isSelected) {
        std::exchange(selection_, nullptr)->remove();
        return;
    }
    selection_ = addChild(std::make_shared<Node>(), marks);
    cover(*selection_);
    Sprite* tick = selection_->add<Sprite>("fragment_tick.png");
    tick->setPosition(side - 14, 16);
}
