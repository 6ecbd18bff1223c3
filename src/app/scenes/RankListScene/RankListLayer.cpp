/*
 * Shows a menu of rankings on the left and the chosen ranking on the right. The constant menu
 * table drives both sides: its entries say what to request, which field to show and which card a
 * tap opens. leftTopIndex_ and leftSecondIndex_ hold the chosen category and ranking as places in
 * that table, counted from 1. A tap in the menu updates them, rebuilds the menu and, if the
 * ranking is another one, requests it; the reply then fills the player's own header and the list.
 */
#include "app/scenes/RankListScene/RankListLayer.h"

#include <cstdlib>

#include "app/network/EventDispatcher.h"
#include "app/scenes/RankListScene/ArenaPlayerInfoLayer.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/ui/Players.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"

// A line of the menu. A category has only a title, and its rankings follow it.
struct RankListItem {
    const char* title;
    HttpAction action{};
    // What it compares; places that are fought for are compared by themselves.
    const char* field = nullptr;
    // With the value of that field, or with the player's own place.
    const char* text = nullptr;
    // Decides more than the window: a guild card changes how the owner is drawn, and the card
    // selects the detail request of the arenas.
    RankCard card = RankCard::Player;
    // Stands between the text and the value.
    bool hasStar = false;
    bool isOpen = true;

    // Nothing else marks a category, so a ranking entered without an action would be taken for
    // one.
    bool isCategory() const { return action.wireName.empty(); }
    bool listsGuilds() const { return card == RankCard::Guild; }
};

namespace {

// The order carries meaning. A ranking belongs to the nearest category above it, and places are
// passed to the constructor as numbers: the categories stand at 1, 6 and 11. Inserting a line
// shifts all places after it.
constexpr RankListItem menu[] = {
    {"ranklist.titleArea"},
    {"ranklist.titleAreaRealTime", request::RANKING_LIST_GET_ARENA_RANKING, nullptr, "ranklist.rightTopArean2",
     RankCard::Arena},
    {"ranklist.titleTopArea", request::RANKING_LIST_GET_PEAK_RANKING, nullptr, "ranklist.rightTopPeak2",
     RankCard::Peak},
    {"ranklist.weekCumulativeGoldPeak", request::RANKING_GOLDPEAK, "goldPeak", "ranklist.rightTopGoldPeak"},
    {"ranklist.lastWeekCumulativeGoldPeak", request::RANKING_GOLDPEAK_LAST, "goldPeak", "ranklist.rightTopGoldPeak"},
    {"ranklist.titleHeroes"},
    {"ranklist.allHeroFP", request::RANKING_HEROFP, "heroFP", "ranklist.rightTopHeroFP"},
    {"ranklist.topFiveFP", request::RANKING_TOPFIVE, "heroFP", "ranklist.rightTopHeroFP"},
    {"ranklist.peakHeroFP", request::RANKING_PEAK_HEROFP, "heroFP", "ranklist.rightTopHeroFP"},
    {.title = "ranklist.heroStar",
     .action = request::RANKING_HEROSTAR,
     .field = "heroStar",
     .text = "ranklist.rightTopHeroStar",
     .hasStar = true},
    {"ranklist.titleGuild"},
    {"ranklist.guildActive", request::RANKING_GUILD, "activeValue", "ranklist.rightTopActive", RankCard::Guild},
};
constexpr int listed = 50;
constexpr Color chosen{255, 226, 120}, better{92, 194, 74}, worse{216, 84, 46};

// Places count from 1, so 0 would read in front of the table.
const RankListItem& itemAt(int place) { return menu[place - 1]; }

// Whose it is, in rows and above them.
void showOwner(Panel& panel, const RankListItem& ranking, const Value& entry) {
    showPlayer(panel, entry);
    showVip(panel, entry);
    // For a guild the player's picture is replaced by the guild's icon, and the level is hidden.
    if (!ranking.listsGuilds()) return;
    panel.put("headIcon", createGuildItemIcon(entry["icon"].text()));
    // With its ground.
    panel.owner.node("level")->parent()->setVisible(false);
}

struct ValueNodes {
    const char *text, *textBeforeStar, *number;
};
void showValue(Panel& panel, const RankListItem& ranking, double value, const ValueNodes& nodes) {
    panel.setShown("typeSprite", ranking.hasStar);
    // Without a star the number is formatted into the text. With one, text and number go to
    // separate nodes, so that the star can stand between them.
    if (!ranking.hasStar) return panel.setText(nodes.text, LocalizedString(ranking.text, formatNumWithComma(value)));
    panel.setText(nodes.textBeforeStar, LocalizedString(ranking.text));
    panel.setText(nodes.number, value);
}

float scaleOfPlace(int place) {
    // The scale shrinks as digits are added: 99 gets 0.75, 100 gets 0.65 and 12345 gets 0.55.
    if (place < 100) return 0.75f;
    if (place < 1000) return 0.65f;
    if (place < 10000) return 0.6f;
    return place < 100000 ? 0.55f : 0.5f;
}

void showOwnPlace(Panel& header, int place) {
    // The first three places have an icon of their own, later ones are written as a number. The
    // caller has already ruled out 0 and less.
    if (place <= 3) return (void)header.put("rankIcon", createRankIcon(place));
    header.owner.node("rankIcon")->setScale(scaleOfPlace(place));
    showRank(header, "rankIcon", place);
}

void showChange(Panel& header, int places) {
    header.setShown("pvpup", places > 0);
    header.setShown("pvpdown", places < 0);
    // With no change both arrows are hidden, and the number and its label are left as the layout
    // has them.
    if (places == 0) return;
    header.setText("changedrank", std::abs(places));
    header.setColor("changedrank", places > 0 ? better : worse);
    header.setText("comparelabel", LocalizedString("ranklist.toYestoday"));
}

// Those in view come in from the right, one after another.
void slideIn(const TableView& list, int rowsBefore) {
    for (int index = 0; Node* row = list.row(index); ++index) {
        const Vec2 place = row->position();
        row->setPosition(place + Vec2{row->contentSize().width, 0});
        // Each row starts its own width to the right, runs slightly past its place and settles
        // back. A header counts as one row before, so with it the third row waits 0.15 * 3 = 0.45
        // seconds.
        row->run(sequence(delay(0.15 * (index + rowsBefore)), moveTo(0.3, place - Vec2{20 * retina, 0}),
                          moveTo(0.1, place)));
    }
}

}  // namespace

RankListLayer::RankListLayer(int category, int ranking)
    : Window("RankListLayer"), leftTopIndex_(category), leftSecondIndex_(ranking > 0 ? ranking : category + 1) {
    onTap("backItem", &RankListLayer::close);
    showMenu();
    refreshRightData();
}

// --- the menu

void RankListLayer::showMenu() {
    std::vector<ListRow> rows;
    int category = 0;
    for (int place = 1; place <= static_cast<int>(std::size(menu)); ++place) {
        const bool isCategory = itemAt(place).isCategory();
        if (isCategory) category = place;
        // Rankings get a row just below the chosen category, and none while it is folded.
        if (!isCategory && (isFolded_ || category != leftTopIndex_)) continue;
        // Category and place are captured by value, since both go on changing in the loop.
        rows.push_back({isCategory ? 66.0f : 56.0f, [=, this](Node& row) { fillMenuCell(row, category, place); }});
    }
    showRows(owner.node("LeftRect"), std::move(rows));
}

void RankListLayer::fillMenuCell(Node& row, int category, int place) {
    const bool isCategory = place == category;
    Panel* cell = addCell(row, isCategory ? "RankListLeftTopCell" : "RankListLeftSecondCell");
    cell->setText("title", LocalizedString(itemAt(place).title));
    if (place == leftTopIndex_ || place == leftSecondIndex_) {
        cell->setImage("cellbg", isCategory ? "phb_btn1_select.png" : "phb_btn2_select.png");
        cell->setColor("title", chosen);
    }
    cell->onTap("cellbg", [=, this] { leftTableCellTouched(category, place); });
}

// A tap on the chosen category folds its rankings away, or out again.
void RankListLayer::leftTableCellTouched(int category, int place) {
    const RankListItem& item = itemAt(place);
    if (!item.isOpen) {
        co::showTipText(LocalizedString("ranklist.rankNotOpen", LocalizedString(item.title)));
        return;
    }
    // This has to come before leftTopIndex_ changes, as it compares with the old category. Any tap
    // elsewhere in the menu unfolds the list.
    isFolded_ = place == leftTopIndex_ && !isFolded_;
    // The chosen category keeps its ranking, another category starts with its first one, and a
    // ranking is taken as it is. With 1 and 3 chosen, a tap on 1 keeps 3, and a tap on 6 chooses
    // 7.
    const int ranking = place == leftTopIndex_ ? leftSecondIndex_ : item.isCategory() ? place + 1 : place;
    const bool isOther = ranking != leftSecondIndex_;
    leftTopIndex_ = category;
    leftSecondIndex_ = ranking;
    showMenu();
    // Folding, or a tap on the ranking already shown, sends no new request.
    if (isOther) refreshRightData();
}

// --- the ranking

void RankListLayer::refreshRightData() {
    const RankListItem& ranking = itemAt(leftSecondIndex_);
    // The reference points into the constant menu table, so it is still valid when the reply
    // comes.
    dispatcher.doAction(ranking.action, {},
                        bind([this, &ranking](const Value& reply) { refreshRightUI(ranking, reply["info"]); }));
}

void RankListLayer::refreshRightUI(const RankListItem& ranking, const Value& info) {
    std::vector<Value> entries;
    for (int place = 1; place <= listed; ++place) {
        Value entry = info["ranking"][std::to_string(place)];
        // Places missing from the reply are skipped, while the others keep their own numbers.
        if (!entry) continue;
        entry.set("currentRank", place);
        entries.push_back(entry);
    }
    Value own = info["pvpPlayerInfo"];
    const bool hasOwn = ranking.listsGuilds() ? own.has("name") : !own.empty();
    // One's own guild stands in the list, wherever it is.
    if (ranking.listsGuilds() && hasOwn && own["currentRank"].integer() > listed) {
        // At place 73, for example, one's guild becomes an extra row after those listed and still
        // shows 73.
        own.set("isSelf", 1);
        entries.push_back(own);
    }
    // Has to run before the cells are made, because it sets the height of the area they go into.
    refreshRightTopUI(ranking, hasOwn ? own : Value());
    setShown("rightNotData", entries.empty() && !hasOwn);

    // The entries are copied into the closure, because cells may be filled after this method has
    // returned.
    const auto fill = [this, &ranking, entries](int index, Panel& cell) {
        const Value& entry = entries[static_cast<std::size_t>(index)];
        showOwner(cell, ranking, entry);
        cell.put("rankIcon", createRankIcon(entry["currentRank"].whole()));
        if (entry["isSelf"].flag()) cell.setImage("cellbg", "pvp_rank_bg_g.png");
        if (ranking.field) showValue(cell, ranking, entry[ranking.field].number(), {"text1", "text2", "text3"});
        cell.onTap("cellbg", [this, &ranking, entry] { rightTableCellTouched(ranking, entry); });
    };
    const char* layout = ranking.field ? "RankListRightWithTextAndImageCell" : "RankListRightArenaCell";
    const int count = static_cast<int>(entries.size());
    const TableView* list = showCells(
        owner.node("RightRect"), layout, [count] { return count; }, fill);
    slideIn(*list, hasOwn ? 1 : 0);
}

// Without a place of one's own the list has the room of both.
void RankListLayer::refreshRightTopUI(const RankListItem& ranking, const Value& own) {
    Node *top = owner.node("TopRect"), *list = owner.node("RightRect");
    // The list reaches up to the header's lower edge, or to its upper edge when there is no
    // header. With the header at 300 and 60 high and the list at 20, its height is 280 or 340.
    // Positions are the base, so repeated calls do not add up.
    const float above = own ? top->position().y : top->position().y + top->contentSize().height;
    list->setContentSize({list->contentSize().width, above - list->position().y});
    top->removeAllChildren();
    if (!own) return;

    Panel* header = addCell(*top, "RankListRightTopCell");
    showOwner(*header, ranking, own);
    // Without a place above 0 the header shows no rank icon.
    if (const int place = own["currentRank"].whole(); place > 0) showOwnPlace(*header, place);
    showChange(*header, own["rankChange"].whole());
    // Arena rankings have no field to compare, so the player's own place serves as the value.
    showValue(*header, ranking, own[ranking.field ? ranking.field : "currentRank"].number(),
              {"textContent", "textBeforeStar", "textContentNum"});
}

void RankListLayer::rightTableCellTouched(const RankListItem& ranking, const Value& entry) {
    const auto open = [card = ranking.card](const Value& info) { openWindow<ArenaPlayerInfoLayer>(card, info); };
    // Rankings with a field already carry all that the card shows. The arenas list just the
    // outline, so the details are requested by id first.
    if (ranking.field) return open(entry);
    const HttpAction detail =
        ranking.card == RankCard::Peak ? request::RANKING_LIST_GET_PEAK_DETAIL : request::RANKING_LIST_GET_ARENA_DETAIL;
    dispatcher.doAction(detail, {entry["id"]}, bind([open](const Value& reply) { open(reply["info"]); }));
}
