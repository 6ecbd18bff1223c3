/*
 * Turns the guild's log entries into coloured lines grouped by day. getSortedLogData does the
 * grouping, then the constructor puts a date bar and one sentence per entry into a Column as wide
 * as the list's rect, and shows it there once it is complete.
 */
#include "app/scenes/GuildScene/GuildLogLayer.h"

#include "app/data/GuildLog.h"
#include "app/ui/Column.h"
#include "app/util/DateUtil.h"
#include "app/util/TextStyles.h"

namespace {

constexpr Color parameterColor{244, 219, 1}, textColor{232, 193, 138};
constexpr float dayHeight = 44;

std::vector<RichElement> sentenceOf(const Value& entry) {
    // Each line begins with the time alone, since the bar above it carries the date.
    std::vector<RichElement> line{
        {RichElement::Text, DateUtil::formatTodayTime(entry["timestamp"].integer()) + "   ", textColor}};
    for (const LogPiece& piece : getGuildLogConf(getGuildLogDesp(entry["action"].text()))) {
        // A string piece is fixed wording. A number stands for a parameter and counts from 1,
        // while the keys of `params` count from "0", so piece 2 takes params["1"].
        if (const auto* text = std::get_if<std::string>(&piece))
            line.push_back({RichElement::Text, *text, textColor});
        else
            line.push_back(
                {RichElement::Text, entry["params"][std::to_string(std::get<int>(piece) - 1)].text(), parameterColor});
    }
    return line;
}

std::shared_ptr<Node> dateOf(const LogDay& day, float width) {
    const auto row = std::make_shared<Node>();
    row->setContentSize({width, dayHeight});
    Sprite* ground = row->add<Sprite>("guild_log_date_cellbg.png");
    ground->setPosition(width / 2, dayHeight / 2);
    row->add<Label>(DateUtil::formatMMonthDDayTime(day.key), titleText(20))->setPosition(width / 2, dayHeight / 2);
    return row;
}

}  // namespace

GuildLogLayer::GuildLogLayer(const Value& entries) : Window("GuildLogLayer") {
    closeOnTapOutside();
    setShown("noEntries", entries.empty());
    const float width = owner.node("tableViewRect")->contentSize().width;
    const auto page = std::make_shared<Column>(width);
    for (const LogDay& day : getSortedLogData(entries)) {
        page->put(dateOf(day, width));
        page->skip(6);
        for (const Value& entry : day.entries) page->putLine(sentenceOf(entry));
        page->skip(16);
    }
    showColumn(owner.node("tableViewRect"), page);
}
