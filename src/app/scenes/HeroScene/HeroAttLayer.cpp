/*
 * Builds the attribute board anew on each refresh as one tall column: description and quote, the
 * partners with their bonuses, then growth and all attributes. The hero is asked for once at the
 * start, so all sections describe the same record. The column is filled completely before it is
 * handed over for display.
 */
#include "app/scenes/HeroScene/HeroAttLayer.h"

#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/scenes/HeroScene/AttributeLines.h"
#include "app/ui/Icons.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

namespace {

constexpr float gap = 16;
constexpr Color quoteColor{239, 182, 90}, bonusColor{138, 255, 0};

void addTitle(Column& column, const char* text) {
    const auto title = std::make_shared<Panel>("SectionTitle");
    title->setText("title", LocalizedString(text));
    column.put(title);
    column.skip(gap / 2);
}

void addAssist(Column& column, const std::string& heroId, const AssistInfo& assist) {
    const auto block = std::make_shared<Panel>("AssistBlock");
    block->setText("name", assist.name);
    // The shown hero stands first, before its partners.
    std::vector<std::string> team{heroId};
    team.insert(team.end(), assist.heros.begin(), assist.heros.end());
    // Places count from 1, so a hero with two partners fills hero1 to hero3. A tip is attached
    // only where put returned an icon.
    for (std::size_t i = 0; i < team.size(); ++i)
        if (Node* icon = block->put("hero" + std::to_string(i + 1), createItemIcon(team[i])))
            registerItemTip(icon, team[i]);
    column.put(block);
    for (const Value& bonus : assist.attr.rows())
        column.putText(formatBonus(bonus), bodyText(19), bonusColor, Align::Center);
    column.skip(gap);
}

}  // namespace

void HeroAttLayer::refresh() {
    const Value shown = hero();
    const std::string heroId = shown["heroId"].text();
    // The column takes its width from this place, and is put there at the end.
    Node* place = owner.node("tableViewRect");
    const auto column = std::make_shared<Column>(place->contentSize().width);

    addTitle(*column, "heroDetail.instruction");
    column->putText(getHeroInfo(heroId), bodyText(20));
    column->skip(gap / 2);
    column->putText(getHeroTalk(heroId), bodyText(19), quoteColor, Align::Center);
    column->skip(gap);

    addTitle(*column, "heroDetail.assist");
    for (const AssistInfo& assist : heroData->getAssistInfo(heroId)) addAssist(*column, heroId, assist);

    addTitle(*column, "heroDetail.attr");
    addGrowth(*column, heroId, starOf(shown));
    column->skip(gap);
    addAttributes(*column, getPanelAttributes(getHeroFightInfo(shown)), attributeNames);
    column->skip(2 * gap);

    showColumn(place, column);
}
