#include "app/scenes/HeroScene/HeroSkillDespLayer.h"

#include <algorithm>

#include "app/data/BattleData.h"
#include "app/data/HeroData.h"
#include "app/util/Common.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"
#include "app/util/Touches.h"
#include "scene/Director.h"
#include "scene/Sprite.h"

namespace {

constexpr float width = 305, margin = 20;
constexpr std::size_t mostNumbers = 4;

}  // namespace

std::string skillLevelText(const Value& skill, int level) {
    const Value description = skill["desp"];
    std::vector<Value> numbers;
    // Pairs: the value at level 0, and what each level adds.
    for (const Value& number : description["lvnum"].rows())
        numbers.push_back(number.at(0).number() + number.at(1).number() * level);
    if (numbers.empty() || numbers.size() > mostNumbers) return {};
    return withLineBreaks(formatText(description["lv"].text(), std::span<const Value>(numbers)));
}

void addSkillAttributes(Column& column, std::string_view skillId) {
    std::vector<RichElement> parts;
    getSkillAttrBySid(skillId).eachEntry([&](std::string_view name, const Value&) {
        parts.push_back({RichElement::Pic, "skillAttrs/" + std::string(name)});
    });
    if (parts.empty()) return;
    parts.insert(parts.begin(), {RichElement::Text, LocalizedString("public.attribute") + ": ", Color(), 18});
    column.skip(6);
    column.putLine(parts);
}

HeroSkillDespLayer::HeroSkillDespLayer(int slot, const Value& hero, int skillLevel) {
    const std::string skillId = getSkillsByHeroId(hero["heroId"].text()).at(static_cast<std::size_t>(slot)).text();
    const Value skill = getSkillConfById(skillId);
    const int heroLevel = getHeroLevelByExp(hero["expAll"].number()).level;

    const auto text = std::make_shared<Column>(width);
    text->putText(skill["desp"]["skill"].text(), bodyText(18));
    if (hasUnlockSkill(slot, hero["rankLevel"].whole(), heroLevel))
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
    registerTouchLayerEvent(this, true, {.ended = [this](Vec2) { remove(); }});
}

void HeroSkillDespLayer::placeBeside(const Rect& box) {
    const Size screen = director.designSize();
    const Size size{bubble_->contentSize().width * retina, bubble_->contentSize().height * retina};
    const bool right = box.x + box.width / 2 < screen.width / 2;
    const float x = right ? box.right() + 8 * retina : box.x - 8 * retina - size.width;
    const float y = box.y + box.height / 2 - size.height / 2;
    bubble_->setPosition(std::clamp(x, 0.0f, screen.width - size.width),
                         std::clamp(y, 0.0f, std::max(0.0f, screen.height - size.height)));
}
