/*
 * Builds the news board as one column from top to bottom: when the event is held, what it brings,
 * and the icons of the things concerned. Period and text come from the event's settings, the
 * things and their heading from the derived page. The column is filled completely before it is
 * shown in "tableViewRect".
 */
#include "app/scenes/ActScene/BonusPage.h"

#include <algorithm>

#include "app/ui/Column.h"
#include "app/ui/Icons.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

namespace {

constexpr std::size_t iconsInRow = 5;
constexpr float iconScale = 0.7f, iconStep = 70;

}  // namespace

void BonusPage::announce(const std::vector<Thing>& things, std::string_view heading) {
    Node* area = owner.node("tableViewRect");
    const auto column = std::make_shared<Column>(area->contentSize().width);
    const auto putHeading = [&](std::string_view text) { column->putText(text, titleText(23), ink); };
    putHeading(LocalizedString("act.dropTimeTitle"));
    if (const std::string when = period(); !when.empty()) column->putText(when, plainText(20), ink);
    column->skip(12);
    putHeading(LocalizedString("act.dropContentTitle"));
    column->putText(settings()["content"]["sign"].text(), plainText(20), ink);
    column->skip(8);
    if (!heading.empty()) putHeading(heading);
    // Twelve things make rows of 5, 5 and 2; without things there is no row at all.
    for (std::size_t first = 0; first < things.size(); first += iconsInRow) {
        const std::size_t count = std::min(iconsInRow, things.size() - first);
        const auto row = std::make_shared<Node>();
        // The row is only as wide as its icons need, so one with 2 icons measures 140 and not 350.
        row->setContentSize({iconStep * static_cast<float>(count), iconStep});
        for (std::size_t i = 0; i < count; ++i) {
            const Thing& thing = things[first + i];
            Node* icon = row->addChild(createItemIcon(thing.id));
            icon->setScale(iconScale);
            icon->setAnchor({0.5f, 0.5f});
            // With the anchor in the middle, the half step puts the centres at 35, 105, 175 and so
            // on, each in its own square of 70.
            icon->setPosition(iconStep * (static_cast<float>(i) + 0.5f), iconStep / 2);
            registerItemTip(icon, thing.id, thing.tip);
        }
        column->put(row);
    }
    showColumn(area, column);
}
