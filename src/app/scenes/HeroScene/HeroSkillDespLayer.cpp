/*
 * Builds a bubble with a skill's text and puts it beside a given box. The text is laid out first
 * because its height decides that of the frame. The constructor sets no place for the bubble, so
 * placeBeside has to follow it.
 */
#include "app/scenes/HeroScene/HeroSkillDespLayer.h"

#include <algorithm>

#include "app/data/HeroData.h"
#include "app/scenes/HeroScene/SkillTexts.h"
#include "app/util/Display.h"
#include "app/util/TextStyles.h"
#include "app/util/Touches.h"
#include "scene/Director.h"
#include "scene/Sprite.h"

namespace {

constexpr float width = 305, margin = 20;

}  // namespace

HeroSkillDespLayer::HeroSkillDespLayer(int slot, const Value& hero, int skillLevel) {
    // A slot beyond the hero's skills makes at() throw.
    const std::string skillId = getSkillsByHeroId(hero["heroId"].text()).at(static_cast<std::size_t>(slot)).text();
    const Value skill = getSkillConfById(skillId);
    const int heroLevel = levelOf(hero);

    const auto text = std::make_shared<Column>(width);
    text->putText(skill["desp"]["skill"].text(), bodyText(18));
    if (hasUnlockSkill(slot, rankOf(hero), heroLevel))
        text->putText(skillLevelText(skill, skillLevel), bodyText(18), {255, 255, 0});
    addSkillAttributes(*text, skillId);

    NineSlice* bubble = add<NineSlice>("bubble.png");
    bubble->setContentSize({width + 2 * margin, text->contentSize().height + 2 * margin});
    bubble->setAnchor({0, 0});
    bubble->setScale(retina);
    text->setPosition(margin, margin);
    bubble->addChild(text);
    bubble_ = bubble;
    // The touch that opened it may still be on its way.
    registerAnyTouchEvent(this, [this] { remove(); });
}

void HeroSkillDespLayer::placeBeside(const Rect& box) {
    const Size screen = director.designSize();
    const Size size{bubble_->contentSize().width * retina, bubble_->contentSize().height * retina};
    // The box's centre decides the side: on a screen 640 wide, a box at x 100 and 80 wide has its
    // centre at 140, left of 320, so the bubble goes to its right.
    const bool right = box.x + box.width / 2 < screen.width / 2;
    const float x = right ? box.right() + 8 * retina : box.x - 8 * retina - size.width;
    const float y = box.y + box.height / 2 - size.height / 2;
    bubble_->setPosition(std::clamp(x, 0.0f, screen.width - size.width),
                         std::clamp(y, 0.0f, std::max(0.0f, screen.height - size.height)));
}
