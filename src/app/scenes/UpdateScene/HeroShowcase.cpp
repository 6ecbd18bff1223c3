/*
 * Shows one hero at a time with name, story, moving figure and skill list, starting at a random
 * one. Everything goes through turn, which picks the hero, restarts the countdown and fills the
 * panel; the two buttons and the one-second tick both call it, so a tap also puts off the next
 * automatic change.
 */
#include "app/scenes/UpdateScene/HeroShowcase.h"

#include <algorithm>

#include "app/ui/Lists.h"
#include "app/ui/PageArrows.h"
#include "app/ui/Skeletons.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/RandomManager.h"
#include "app/util/TextStyles.h"

namespace {

constexpr int AUTO_PLAY_TIME = 10;

// The configuration may not be there yet, so the texts come with the client: "updata.<id>.heroName" and so on.
struct Hero {
    const char* id;
    const char* nickname;
};
constexpr Hero loadingHeroData[] = {{"hero_3203", "JUGG"}, {"hero_1001", "Coco"},   {"hero_2105", "THD"},
                                    {"hero_1201", "DR"},   {"hero_3004", "Panda"},  {"hero_1106", "KOTL"},
                                    {"hero_3204", "Bone"}, {"hero_3005", "Huskar"}, {"hero_3207", "Luna"}};
constexpr int heroCount = std::size(loadingHeroData);
constexpr int skillCount = 4;

std::string textOf(const Hero& hero, const std::string& what) {
    return LocalizedString("updata." + std::string(hero.id) + "." + what);
}

// Skills count from 0 here and from 1 in the texts: skill 0 of hero_3203 reads
// "updata.hero_3203.skillDesp1".
std::string skillText(const Hero& hero, int skill) { return textOf(hero, "skillDesp" + std::to_string(skill + 1)); }

constexpr float skillIconSide = 62, skillTextLeft = 80, skillTextWidth = 265, skillTextSize = 18;

// The taller of icon and text decides, plus 14 as a gap: a text 40 high gives 62 + 14 = 76, one
// 100 high gives 114.
Size skillRowSize(const Hero& hero, int skill) {
    const float text = getStringSizeWithWidth(skillText(hero, skill), skillTextWidth, skillTextSize).height;
    return {skillTextLeft + skillTextWidth, std::max(skillIconSide, text) + 14};
}

void fillSkillRow(const Hero& hero, int skill, Node& row) {
    const float top = skillRowSize(hero, skill).height;
    // Dropping the five characters of "hero_" leaves the number: hero_3203 with skill 0 gives
    // "icon/skill/skill_3203_01.jpg".
    Sprite* icon = row.add<Sprite>("icon/skill/skill_" + std::string(hero.id).substr(5) + "_0" +
                                   std::to_string(skill + 1) + ".jpg");
    icon->setScale(skillIconSide / icon->contentSize().width);
    icon->setAnchor({0, 1});
    icon->setPosition(4, top);
    TextStyle style = plainText(skillTextSize);
    style.box = {skillTextWidth, 0};
    style.align = Align::Left;
    Label* text = row.add<Label>(skillText(hero, skill), style);
    text->setColor(ink);
    text->setAnchor({0, 1});
    text->setPosition(skillTextLeft, top);
}

}  // namespace

HeroShowcase::HeroShowcase() : Panel("HeroShowcase", retina), hero_(randomBetween(0, heroCount - 1)) {
    onTap("preBtn", [this] { turn(-1); });
    onTap("nextBtn", [this] { turn(1); });
    swayPageArrows(owner.node("preBtn"), owner.node("nextBtn"));
    // A step of 0 keeps the random hero but fills the panel and sets the countdown before the
    // first tick.
    turn(0);
    every(1, [this] { tick(); });
}

void HeroShowcase::onExit() {
    Node::onExit();
    for (const Hero& hero : loadingHeroData) skeletons::unload(skeletons::pathOf(hero.nickname, "bones/hero"));
}

void HeroShowcase::tick() {
    // Turning sets the countdown to 10 and the line below makes it 9 at once, so automatic changes
    // come every ten ticks. After a tap it takes eleven, the first of which may follow
    // immediately.
    if (secondsLeft_ == 0) turn(1);
    --secondsLeft_;
}

void HeroShowcase::turn(int step) {
    // Adding heroCount keeps the remainder from going negative: back from hero 0 is (0 - 1 + 9) %
    // 9 = 8.
    hero_ = (hero_ + step + heroCount) % heroCount;
    secondsLeft_ = AUTO_PLAY_TIME;
    const Hero& hero = loadingHeroData[hero_];
    setText("heroName", textOf(hero, "heroName"));
    setText("introduceLabel", textOf(hero, "heroDesp"));
    showFigure();
    showSkills();
}

void HeroShowcase::showFigure() {
    Armature* figure = put("heroPos", createUpdateSkeleton(loadingHeroData[hero_].nickname, "bones/hero"));
    figure->play("Idle", Loop::Forever);
    figure->setZOrder(99);
}

void HeroShowcase::showSkills() {
    const Hero& hero = loadingHeroData[hero_];
    TableView::Source source;
    source.count = [] { return skillCount; };
    // Both callbacks hold their own copy of the hero, so a list stays with the one it was made for
    // when hero_ moves on.
    source.sizeOf = [hero](int skill) { return skillRowSize(hero, skill); };
    source.fill = [hero](int skill, Node& row) { fillSkillRow(hero, skill, row); };
    showList(owner.node("skillLayerRect"), std::move(source));
}
