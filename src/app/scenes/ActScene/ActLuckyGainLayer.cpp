/*
 * Splits a table of winnings in two: the currencies named in lines become rows of rich text, and
 * the rest becomes a grid of item icons. The constructor calls showLines before showItems, because
 * the count that the first leaves in lines_ decides how much height the grid gains. An empty table
 * shows just the label for no award.
 */
#include "app/scenes/ActScene/ActLuckyGainLayer.h"

#include <algorithm>

#include "app/data/Awards.h"
#include "app/data/Currency.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/ui/RichText.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

namespace {

struct Line {
    std::vector<std::string_view> currencies;
    // Only the first one that was won.
    bool isOne = false;
    // Losses are possible here, so gains say that they are some.
    bool hasSign = false;
};
const Line lines[] = {{{"goldLuck", "diamondLuck"}, true, true},
                      {{"diamond", "gold"}},
                      {{"goldPVP", "goldTOR", "goldRaid"}, false, true}};
constexpr float lineHeight = 36;
constexpr float cellWidth = 104, cellHeight = 100;

// Also true of a currency that isOne keeps untold, so it does not turn up in the grid instead.
bool isInLine(std::string_view id) {
    return std::ranges::any_of(
        lines, [&](const Line& line) { return std::ranges::find(line.currencies, id) != line.currencies.end(); });
}

std::vector<RichElement> tell(const Line& line, const Value& gain) {
    std::vector<RichElement> told;
    for (const std::string_view id : line.currencies) {
        if (!gain.has(id) || (line.isOne && !told.empty())) continue;
        const double amount = gain[id].number();
        // The result of findCurrency is used unchecked, so each id in lines needs a currency of
        // its own. The picture loses its file ending: coin.png becomes coin.
        const std::string_view picture = findCurrency(id)->priceIcon;
        told.push_back(
            {.type = RichElement::Pic, .content = std::string(picture.substr(0, picture.rfind('.'))), .scale = 0.7f});
        // The plus goes only before amounts above 0 in a line with hasSign. The spaces behind keep
        // the next picture apart.
        told.push_back(
            {.content = (line.hasSign && amount > 0 ? " +" : " ") + formatNumWithComma(amount) + "   ", .color = bone});
    }
    // Put in front last: until then an empty told means that nothing was won, which isOne relies
    // on above and showLines relies on to skip the line.
    if (!told.empty()) told.insert(told.begin(), {.content = LocalizedString("lucky.gained"), .color = bone});
    return told;
}

}  // namespace

ActLuckyGainLayer::ActLuckyGainLayer(const Value& gain) : Window("ActLuckyGainLayer") {
    closeOnTapOutside();
    setShown("noAwardLabel", gain.empty());
    if (gain.empty()) return;
    showLines(gain);
    showItems(gain);
}

void ActLuckyGainLayer::showLines(const Value& gain) {
    Node* place = put("gainPos", std::make_shared<Node>());
    for (const Line& line : lines) {
        const std::vector<RichElement> told = tell(line, gain);
        if (told.empty()) continue;
        auto text = std::make_shared<RichText>();
        text->createWithData(told);
        // Skipped lines leave no gap: the first one shown stands at 0 and the second at -36,
        // whatever their places in the table.
        text->setPosition(0, -static_cast<float>(lines_++) * lineHeight);
        place->addChild(text);
    }
    Node* ground = owner.node("gainBg");
    ground->setVisible(lines_ > 0);
    // Two lines make the ground 2 * 36 + 10 = 82 high.
    ground->setContentSize({ground->contentSize().width, static_cast<float>(lines_) * lineHeight + 10});
}

void ActLuckyGainLayer::showItems(const Value& gain) {
    Value items = Value::table();
    for (const auto& [id, amount] : gain.entries())
        if (!isInLine(id)) items.set(id, amount);
    const std::vector<Award> sorted = sortAllAwards(items);
    // The grid grows into the space of missing lines.
    Node* place = owner.node("tableViewRect");
    // With one line of the three shown, the grid gains (3 - 1) * 36 = 72.
    const float more = static_cast<float>(static_cast<int>(std::size(lines)) - lines_) * lineHeight;
    place->setContentSize({place->contentSize().width, place->contentSize().height + more});
    showGrid(
        place, {cellWidth, cellHeight}, [sorted] { return static_cast<int>(sorted.size()); },
        [sorted](int index, Node& cell) {
            const Award& award = sorted[static_cast<std::size_t>(index)];
            Node* icon = cell.addChild(createItemIcon(award.itemId));
            icon->setPosition(cellWidth / 2, cellHeight / 2);
            icon->setScale(0.9f);
            showAmount(*icon, award.amount);
            registerItemTip(icon, award.itemId);
        });
}
