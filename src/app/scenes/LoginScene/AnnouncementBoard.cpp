/*
 * Shows a notice as a coloured title above one scrolling block of text. The constructor sets the
 * title, and showAnnounceContent stacks a label for each paragraph in a single node, which becomes
 * the one row of a list. The stack grows from the bottom up, so the texts are added in reverse
 * order.
 */
#include "app/scenes/LoginScene/AnnouncementBoard.h"

#include "app/ui/Lists.h"
#include "app/util/TextStyles.h"

namespace {

Color colorOf(const Value& line) {
    const auto channel = [color = line["color"]](const char* name) {
        // Limited before the narrowing cast: 300 becomes 255, where the bare cast would give 44.
        return static_cast<std::uint8_t>(std::clamp<std::int64_t>(color[name].integer(), 0, 255));
    };
    return {channel("r"), channel("g"), channel("b")};
}

std::string withPlainLineEnds(std::string text) {
    // Line ends written as "\r\n" keep just their "\n".
    std::erase(text, '\r');
    return text;
}

}  // namespace

AnnoubcementBoard::AnnoubcementBoard(const Value& notice) : Window("AnnouncementBoard") {
    onTap("okItem", &AnnoubcementBoard::close);
    const Value header = notice["header"];
    if (Label* title = owner.get<Label>("tittle"); title && header["text"]) {
        title->setText(header["text"].text());
        title->setColor(colorOf(header));
    }
    showAnnounceContent(notice);
}

void AnnoubcementBoard::showAnnounceContent(const Value& notice) {
    const Size area = owner.node("tableViewRect")->contentSize();
    const auto block = std::make_shared<Node>();
    float height = 0;
    const auto addAbove = [&](const Value& line, const char* before) {
        TextStyle style = plainText(20);
        style.align = Align::Left;
        style.box = {area.width, 0};
        Label* label = block->add<Label>(before + withPlainLineEnds(line["text"].text()), style);
        label->setColor(colorOf(line));
        label->setAnchor({0, 0});
        label->setPosition(0, height);
        // The next label stands on top of this one: after a foot 30 high, the last paragraph
        // starts at y 30.
        height += label->contentSize().height;
    };
    if (const Value foot = notice["foot"]) addAbove(foot, "\n");
    const std::vector<Value> paragraphs = notice["content"].rows();
    for (std::size_t i = paragraphs.size(); i-- > 0;) addAbove(paragraphs[i], "");

    // The lambda shares ownership of the block, which keeps it alive until the list fills its row.
    const auto fill = [block](int, Node& container) { container.addChild(block); };
    const auto size = [area, height](int) { return Size{area.width, height + 10}; };
    showList(owner.node("tableViewRect"), {[] { return 1; }, size, fill, {}})->setScrollable(height + 10 > area.height);
}
