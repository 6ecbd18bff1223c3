/*
 * Shows one hero of a list at a time, with arrows to page through it and three tabs for story,
 * attributes and skills. Turning a page redraws the banner, name and figure, then fills the
 * selected tab again for the new hero. Each tab builds a row of pictures for the top and a column
 * of text below it. The skill tab also keeps the marks under its icons, so that a tap can move the
 * mark and replace the text. The current index decides which hero all of this reads.
 */
#include "app/scenes/HerobookScene/HerobookDetailLayer.h"

#include <utility>

#include "app/data/BattleData.h"
#include "app/data/HeroData.h"
#include "app/data/HerobookData.h"
#include "app/data/PlayerData.h"
#include "app/scenes/HeroScene/AttributeLines.h"
#include "app/scenes/HeroScene/SkillTexts.h"
#include "app/scenes/HeroScene/SoulAccessLayer.h"
#include "app/ui/DespLayer.h"
#include "app/ui/Icons.h"
#include "app/ui/Skeletons.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/Common.h"
#include "app/util/Display.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/TextStyles.h"

namespace {

constexpr float gap = 12;

struct TypeLook {
    const char *banner, *sign;
};
constexpr TypeLook typeLooks[] = {{"herobook_title_str.png", "icon_str.png"},
                                  {"herobook_title_int.png", "icon_int.png"},
                                  {"herobook_title_agi.png", "icon_agi.png"}};

// Explains itself while it is held.
std::shared_ptr<Sprite> createTag(std::string_view word, const std::string& text) {
    auto tag = std::make_shared<Sprite>("herobook_" + std::string(word) + ".png");
    // The text is captured by value, since the tip is built later, when the caller's string may be
    // gone.
    if (!text.empty()) registerTip(tag.get(), [text] { return std::make_shared<ShowDespLayer>(text); });
    return tag;
}

void addSection(Column& column, const char* title, const std::string& text) {
    column.putText(LocalizedString(title), buttonText(22), {245, 228, 148}, Align::Center);
    column.putText(text, bodyText(18), Color(), Align::Center);
    column.skip(gap);
}

// The colours in which the ranks are told that open a skill.
struct Unlock {
    const char* word;
    Color color;
};
// In the order of the skill slots, beginning with the second skill: the first one has no entry
// here.
constexpr Unlock unlocks[] = {
    {"herobook.green", {0, 255, 47}}, {"herobook.blue", {0, 246, 255}}, {"herobook.purple", {255, 80, 253}}};

}  // namespace

// The list must not be empty and the index must lie inside it, as heroId() reads the entry without
// a check.
HerobookDetailLayer::HerobookDetailLayer(std::vector<std::string> herolist, std::size_t currentIndex)
    : Window("HerobookDetailLayer"), herolist_(std::move(herolist)), currentIndex_(currentIndex) {
    onTap("preBtn", [this] { turnPage(-1); });
    onTap("nextBtn", [this] { turnPage(1); });
    onTap("addSoulItem", [this] { openWindow<SoulAccessLayer>(heroId()); });
    registerCellTouchedEvent(owner.node("heroClickRect"), [this](Vec2) {
        // The view is held weakly and replaced with each page, so it is looked up at the tap and
        // not captured.
        if (heroView_) playThen(*heroView_.get(), getRandomAction(heroId()), "Idle");
    });
    for (const auto& [button, way] : {std::pair{"preBtn", -10}, {"nextBtn", 10}}) {
        Node* arrow = owner.node(button);
        // Each arrow swings outwards from the place it has in the layout and back, one second each
        // way: the left one by -10, the right one by 10, times the retina factor.
        const Vec2 place = arrow->position(), aside = place + Vec2{static_cast<float>(way) * retina, 0};
        arrow->run(repeatForever(sequence(moveTo(1, aside), moveTo(1, place))));
    }
    Button* profile = owner.get<Button>("prefileItem");
    // The tabs must exist before showTab() runs, because it asks them which one is selected.
    tabs_.emplace(std::vector{profile, owner.get<Button>("attrItem"), owner.get<Button>("skillItem")},
                  TabLook{"herobook_button.png", "herobook_button_selected.png"}, [this](Button*) { showTab(); });
    tabs_->setSelectedTab(profile);
    updateUI();
}

void HerobookDetailLayer::closeItemHandler() {
    // The flag is cleared as it is read, so one visit posts a single notice however many pages
    // were new, and none if all had been seen.
    if (std::exchange(redPointStatus_, false)) notifications.post(NOTI_HEROBOOK);
    close();
}

// Over the pages that are still blank; the one shown is not.
void HerobookDetailLayer::turnPage(int step) {
    const std::size_t count = herolist_.size();
    // A step of -1 becomes a huge unsigned number, but adding the count first makes the sum wrap
    // round to the right place: from index 0 of 5 it comes to 4. At least one hero in the list
    // must be fit for display, or the loop would not end.
    do currentIndex_ = (currentIndex_ + count + static_cast<std::size_t>(step)) % count;
    while (!isHeroDisplay(heroId()));
    updateUI();
    showTab();
}

void HerobookDetailLayer::updateUI() {
    const int type = getHeroTypeById(heroId());
    // Types 0 and 1 pick their own entry and any other value takes the third, so the index cannot
    // leave the table.
    const TypeLook& look = typeLooks[type == 0 || type == 1 ? type : 2];
    setImage("heroTypeBg", look.banner);
    setImage("heroType", look.sign);
    setText("heroName", getHeroNameById(heroId()));
    heroView_ = showFigure(*this, "heroPos", heroId(), "Idle");
    // Seen heroes stop here. A new one is marked at once, but the notice waits until the window
    // closes.
    if (!isHeroUnseen(heroId())) return;
    markHeroSeen(heroId());
    redPointStatus_ = true;
}

// --- the tabs

void HerobookDetailLayer::showTab() {
    // The choice goes by the button's name; any name but these two shows the story.
    const std::string& tab = tabs_->selected()->name();
    if (tab == "attrItem") return createAttrContent();
    if (tab == "skillItem") return createSkillContent();
    createPrefileContent();
}

void HerobookDetailLayer::showTop(const std::vector<std::shared_ptr<Node>>& pictures, float space) {
    const auto row = std::make_shared<Node>();
    // Starts one space below zero, because every picture adds a space and the last needs none.
    // Three pictures of 40 with a space of 10 make 140, and their centres fall at -50, 0 and 50.
    float width = -space;
    for (const auto& picture : pictures) width += picture->contentSize().width * picture->scaleX() + space;
    float x = -width / 2;
    for (const auto& picture : pictures) {
        const float own = picture->contentSize().width * picture->scaleX();
        picture->setPosition(x + own / 2, 0);
        row->addChild(picture);
        x += own + space;
    }
    const float room = owner.node("tableViewRect")->contentSize().width;
    // A row that is too wide shrinks to fit, a narrow one is not enlarged: 400 in a room of 300 is
    // scaled by 0.75.
    put("topRect", row)->setScale(retina * std::min(1.0f, room / width));
}

void HerobookDetailLayer::showContent(std::shared_ptr<Column> content) {
    showColumn(owner.node("tableViewRect"), std::move(content));
}

void HerobookDetailLayer::createPrefileContent() {
    std::vector<std::shared_ptr<Node>> tags;
    for (const std::string& tag : getHeroTypesById(heroId())) tags.push_back(createTag(tag, getHeroTagDesp(tag)));
    showTop(tags, 10);
    const auto text = std::make_shared<Column>(owner.node("tableViewRect")->contentSize().width);
    addSection(*text, "herobook.baikeTitle", getBaikeDesp(heroId()));
    addSection(*text, "herobook.skillTitle", getSkillDesp(heroId()));
    addSection(*text, "herobook.boastTitle", getBoastDesp(heroId()));
    showContent(text);
}

void HerobookDetailLayer::createAttrContent() {
    // The figures are for the highest level, rank and star, not for the player's own copy of the
    // hero.
    const int level = playerData->getHeroMaxLevel(), rank = heroData->getMaxRankLevel();
    const HeroRankLook look = getHeroRankLevelWithColor(rank);
    const auto write = [](const std::string& text, float size, Color color) {
        const auto label = std::make_shared<Label>(text, buttonText(size));
        label->setColor(color);
        return label;
    };
    std::vector<std::shared_ptr<Node>> top{write(LocalizedString("public.lv", level), 26, Color())};
    for (int star = 0; star < HeroData::getMaxStarLevel(); ++star)
        top.push_back(std::make_shared<Sprite>("herobook_attr_star.png"));
    // A step of zero is left out, so the plain rank name stands without "+0".
    const std::string step = look.step > 0 ? " +" + std::to_string(look.step) : "";
    top.push_back(write(LocalizedString(look.name) + step, 26, look.color.value_or(Color())));
    showTop(top, 8);

    const auto lines = std::make_shared<Column>(owner.node("tableViewRect")->contentSize().width);
    addGrowth(*lines, heroId(), HeroData::getMaxStarLevel(), {"agi", "int", "str"});
    lines->skip(gap);
    // The first mainAttributes names are skipped in this list.
    addAttributes(*lines, getPanelAttributes(getHeroFightInfoMax(heroId(), level, rank, HeroData::getMaxStarLevel())),
                  attributeNames.subspan(mainAttributes), Percents::Plain);
    showContent(lines);
}

void HerobookDetailLayer::createSkillContent() {
    const std::vector<Value> skills = getSkillsByHeroId(heroId()).rows();
    // Takes the smaller of what the top rank opens and what the hero has, so the loop never reads
    // past the skills.
    const auto count = std::min<std::size_t>(heroData->skillUnlock(heroData->getMaxRankLevel()), skills.size());
    std::vector<std::shared_ptr<Node>> icons;
    // The old marks belong to the row being replaced; if they stayed, positions here would no
    // longer match the slots.
    skillTags_.clear();
    for (std::size_t slot = 0; slot < count; ++slot) {
        const Icon icon = createSkillIcon(getSkillConfById(skills[slot].text()), "purple");
        icon->setScale(0.8f);
        Sprite* mark = icon->add<Sprite>("herobook_skill_tag.png");
        mark->setRotation(90);
        mark->setPosition(icon->contentSize().width / 2, -10);
        skillTags_.push_back(mark);
        registerClickEvent(icon.get(), [this, slot](Vec2) { selectSkill(slot); });
        icons.push_back(icon);
    }
    showTop(icons, 20);
    // Comes last, since it goes through the marks gathered above and leaves just the first one
    // visible.
    selectSkill(0);
}

void HerobookDetailLayer::selectSkill(std::size_t slot) {
    for (std::size_t i = 0; i < skillTags_.size(); ++i) skillTags_[i]->setVisible(i == slot);
    const std::string skillId = getSkillsByHeroId(heroId()).at(slot).text();
    const Value skill = getSkillConfById(skillId);
    const auto card = std::make_shared<Column>(owner.node("tableViewRect")->contentSize().width);

    const auto title = std::make_shared<Panel>("SkillTitle");
    title->setText("title", skill["name"].text());
    const std::string castType = skill["cast"]["type"].text();
    title->put("castType", createTag(castType, getSkillDespByType(castType)));
    card->put(title);
    card->skip(gap);

    // The first skill gets no line about a rank, nor does any beyond the table. Slot 2, the third
    // skill, reads entry 1 and is told in blue.
    if (slot > 0 && slot <= std::size(unlocks)) {
        const Unlock& unlock = unlocks[slot - 1];
        card->putLine({{RichElement::Text, LocalizedString("herobook.unlockRank") + " "},
                       {RichElement::Text, LocalizedString(unlock.word), unlock.color},
                       {RichElement::Text, " " + LocalizedString("herobook.unlock")}});
    }
    addSkillAttributes(*card, skillId);
    card->skip(gap);
    card->putText(skill["desp"]["skill"].text(), bodyText(20));
    showContent(card);
}
