/*
 * Shows the loot of a sweep as a table whose rows appear one by one. The constructor turns the
 * answer into rows, gives the table its callbacks and chains the steps from reveal into one
 * action, while a shield node catches touches. A touch leads to skip, the end of the chain to
 * finish. Both of these and onExit share isFinished_, so the end is announced once. fillRow reads
 * that flag and shownRows_, so a row that is filled again comes out hidden or visible as its turn
 * demands.
 */
#include "app/scenes/FightScene/RaidResultLayer.h"

#include <algorithm>
#include <numeric>

#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/AudioFile.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/TextStyles.h"

namespace {

constexpr int itemsInLine = 5;
constexpr float headHeight = 44, lineHeight = 96, doneHeight = 110, itemWidth = 92;
constexpr const char* itemName = "raidItem";

}  // namespace

// Rounds up, and an empty row still takes one line: 7 items give (7 + 4) / 5 = 2 lines, none give
// 1.
int RaidResultLayer::Row::lines() const {
    return std::max(1, (static_cast<int>(items.size()) + itemsInLine - 1) / itemsInLine);
}

// With 7 items this is 44 + 2 * 96 = 236. The table, the placing in fillRow and the scrolling in
// reveal all count on the same height.
float RaidResultLayer::Row::height() const {
    return kind == Done ? doneHeight : headHeight + static_cast<float>(lines()) * lineHeight;
}

RaidResultLayer::RaidResultLayer(const Value& info)
    : Window("RaidResultLayer"), exp_(info["exp"].number()), gold_(info["gold"].number()) {
    observe(NOTI_CLEAR_WINDOW, &RaidResultLayer::remove);
    joinWindowCollection();
    readRows(info);
    TableView::Source source;
    source.count = [this] { return static_cast<int>(rows_.size()); };
    source.sizeOf = [this](int index) { return Size{520, rows_[static_cast<std::size_t>(index)].height()}; };
    source.fill = [this](int index, Node& container) { fillRow(index, container); };
    list_ = showList(owner.node("tableViewRect"), std::move(source));

    shield_ = addChild(std::make_shared<Node>(), 999);
    registerAnyTouchEvent(shield_, [this] { skip(); });
    std::vector<Action> steps;
    // reveal measures the rows against list_, so the rows must be complete and the list must exist
    // by now.
    for (int i = 0; i < static_cast<int>(rows_.size()); ++i) std::ranges::move(reveal(i), std::back_inserter(steps));
    steps.push_back(call([this] { finish(); }));
    revealing_ = run(sequence(std::move(steps)));
}

void RaidResultLayer::readRows(const Value& info) {
    for (const Value& sweep : info["loot"].rows()) {
        Row row{Row::Sweep};
        for (const Value& stack : sweep.rows())
            row.items.push_back({stack["itemId"].text(), stack["itemAmount"].number()});
        rows_.push_back(std::move(row));
    }
    // The sweeps come first, which lets fillRow number them by index + 1. The extra row is added
    // even when it has no items.
    rows_.push_back({Row::Done});
    Row extra{Row::Extra};
    info["extraExp"].eachEntry([&](std::string_view id, const Value& count) {
        extra.items.push_back({std::string(id), count.number()});
    });
    rows_.push_back(std::move(extra));
}

// ---- Rows ----

void RaidResultLayer::fillRow(int index, Node& container) {
    const Row& row = rows_[static_cast<std::size_t>(index)];
    // Indexed by Row::Kind, so the order must be that of the enum.
    constexpr const char* layouts[] = {"RaidResultTableCell", "RaidResultDoneCell", "RaidResultExtraCell"};
    Panel* head = container.add<Panel>(layouts[row.kind]);
    head->setPosition(0, row.height() - head->contentSize().height);
    // A row that is filled before its turn stays hidden until showRow.
    container.setVisible(isFinished_ || index < shownRows_);
    if (row.kind == Row::Done) return;
    for (int line = 0; line < row.lines(); ++line) fillLine(row, line, container);
    if (row.kind == Row::Extra) return;
    head->setText("tittle", LocalizedString("stage.raidNum", index + 1));
    head->setText("exp", "+" + formatNumWithComma(exp_));
    head->setText("gold", "+" + formatNumWithComma(gold_));
    if (!row.items.empty()) return;
    // An empty sweep has one line, whose middle lies half a line above the bottom. The shared name
    // makes showRow pop the words up like an item.
    Label* nothing = container.add<Label>(LocalizedString("stage.getNothing"), plainText(22));
    nothing->setColor(ink);
    nothing->setPosition(260, lineHeight / 2);
    nothing->setName(itemName);
}

void RaidResultLayer::fillLine(const Row& row, int line, Node& container) {
    // Counted from the bottom of the row: at a height of 236 the first line has its middle at 236
    // - 44 - 48 = 144, the second at 48.
    const float middle = row.height() - headHeight - (static_cast<float>(line) + 0.5f) * lineHeight;
    container.add<Sprite>("stagedetail_raid_item_bg.png")->setPosition(260, middle);
    const int first = line * itemsInLine, end = std::min(first + itemsInLine, static_cast<int>(row.items.size()));
    for (int i = first; i < end; ++i) {
        const Stack& stack = row.items[static_cast<std::size_t>(i)];
        Node* icon = container.addChild(createItemIcon(stack.itemId));
        icon->setName(itemName);
        icon->setAnchor({0.5f, 0.5f});
        // Five columns at 76, 168, 260, 352 and 444, so that a full line is centred on its
        // background at 260.
        icon->setPosition(76 + static_cast<float>(i - first) * itemWidth, middle);
        registerItemTip(icon, stack.itemId);
        if (stack.amount > 1 || row.kind == Row::Extra) showAmount(*icon, stack.amount);
    }
}

// ---- One after another ----

std::vector<Action> RaidResultLayer::reveal(int index) {
    const auto heightOf = [this](int from, int to) {
        return std::accumulate(rows_.begin() + from, rows_.begin() + to, 0.0f,
                               [](float sum, const Row& row) { return sum + row.height(); });
    };
    const int count = static_cast<int>(rows_.size());
    std::vector<Action> steps;
    // Scrolls only when the rows up to this one no longer fit. The offset keeps the later rows
    // below the lower edge, so that this one stands right on it.
    if (heightOf(0, index + 1) > list_->contentSize().height) {
        const float below = heightOf(index + 1, count);
        steps.push_back(call([this, below] { list_->setOffset(-below, 0.2); }));
    }
    steps.push_back(delay(0.3));
    steps.push_back(call([this, index] { showRow(index); }));
    steps.push_back(delay(index + 1 < count ? 0.85 : 0.65));
    return steps;
}

void RaidResultLayer::showRow(int index) {
    // Counted before the node is looked up: if the table has none for this row now, fillRow will
    // show it later.
    shownRows_ = index + 1;
    Node* row = list_->row(index);
    if (!row) return;
    row->setVisible(true);
    const bool isDone = rows_[static_cast<std::size_t>(index)].kind == Row::Done;
    playEffect(isDone ? AudioFileTable::common_craft_success : AudioFileTable::battle_loot);
    if (isDone) {
        Node* tag = row->find("tag");
        tag->setScale(2);
        return void(tag->run(easeBackOut(scaleTo(0.4, 1))));
    }
    // Icons pop up 0.1 seconds apart. A full line of five is through after 0.3 + 0.4 + 0.1 = 0.8
    // seconds, within the 0.85 that reveal waits.
    double wait = 0.3;
    for (const auto& icon : row->children()) {
        if (icon->name() != itemName) continue;
        const float scale = icon->scaleX();
        icon->setVisible(false);
        icon->setScale(1.5f * scale);
        icon->run(sequence(delay(wait), show(), scaleTo(0.1, scale)));
        wait += 0.1;
    }
}

void RaidResultLayer::skip() {
    if (isFinished_) return;
    finish();
    // Long lists end at the lower edge; short ones stand at their first row.
    list_->setOffset(std::max(list_->startOffset(), 0.0f));
}

void RaidResultLayer::finish() {
    // The flag must be set before the reload below, because it is what makes fillRow show the rows
    // whose turn had not come.
    if (std::exchange(isFinished_, true)) return;
    revealing_.stop();
    shield_->remove();
    list_->reloadInPlace();
    closeOnTapOutside();
    globle->runtimeCache.inRaid = false;
    notifications.post(NOTI_RAID_FINISH_THEN_LEVEL_UP);
}

// However the window goes, what waits for the end of the sweep must not wait for ever.
void RaidResultLayer::onExit() {
    Window::onExit();
    // After finish the message is already out; only a window that goes during the reveal gets past
    // this.
    if (std::exchange(isFinished_, true)) return;
    globle->runtimeCache.inRaid = false;
    notifications.post(NOTI_RAID_FINISH_THEN_LEVEL_UP);
}
