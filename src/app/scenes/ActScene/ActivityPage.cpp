/*
 * Holds the course that event pages share: entering asks the server, and the answer leads to
 * redraw, which fills the head and then calls the subclass's refreshUI. A timer ticks each second,
 * asks again when an hour has struck, and counts down the time left. When the event is over, end
 * has the list of events renewed and clears this one's data. Subclasses send their claims through
 * claim and build their lists with showRewardRows.
 */
#include "app/scenes/ActScene/ActivityPage.h"

#include <algorithm>

#include "app/scenes/Screens.h"
#include "app/ui/DespLayer.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GetItemLayer.h"
#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

namespace {

// So many rows are in view at once, as a rule.
constexpr int rowsInView = 3;

}  // namespace

ActivityPage::ActivityPage(std::string_view layout, std::string key, HttpAction question, HttpParameters parameters)
    : Panel(layout), key_(std::move(key)), question_(question), parameters_(std::move(parameters)) {
    setAnchor({0.5f, 0.5f});
    onTap("ruleItem", [this] { showRules(); });
    onTap(
        "toChargeItem", [] { openScreen(Screen::Recharge); }, 0.3);
    every(1, [this] { tick(); });
    whenEnter([this] {
        ask();
        // One that is over closes a second later: the window does not hear yet.
        if (activityData->getTimer(key_) != 0) countDown();
    });
}

void ActivityPage::tick() {
    // The whole tick is dropped while the page is busy. hour_ stays as it was, so a later tick
    // makes up for an hour that struck meanwhile.
    if (isBusy()) return;
    // An empty timer is not equal to 0, so a page without one still asks. At 0 the question is
    // left out, since countDown is about to close the page.
    if (hour_ != DateUtil::hoursStruck() && activityData->getTimer(key_) != 0) ask();
    countDown();
}

void ActivityPage::showRules() const {
    openWindow<DespLayer>("events", LocalizedString("act.actRuleDespTitle"),
                          std::vector{settings()["content"]["rules"].text()});
}

// Compares game days, not hours: an event with two hours left is not on its last day if a new game
// day begins before its end.
bool ActivityPage::isLastDay() const {
    return DateUtil::gameDay(settings()["endTime"].integer()) == DateUtil::gameDay(globle->loginTime);
}

std::string ActivityPage::period() const {
    const Value open = settings()["openTime"], end = settings()["endTime"];
    if (!open) return "";
    return DateUtil::formatTimeNoSecond(open.integer()) + " ~ " + DateUtil::formatTimeNoSecond(end.integer());
}

void ActivityPage::ask() {
    // Noted before the answer is there, so that the ticks until then do not ask again.
    hour_ = DateUtil::hoursStruck();
    dispatcher.doAction(question_, parameters_, bind([this](const Value& reply) {
                            if (!reply["info"].has("activity")) return end();
                            redraw();
                        }));
}

void ActivityPage::redraw() {
    if (!canDraw()) return;
    showHead();
    refreshUI();
}

void ActivityPage::showHead() {
    const Value content = settings()["content"];
    const bool hasRules = !content["rules"].text().empty();
    setText("instrustionLabel", content["sign"].text());
    setText("titleLabel", content["title"].text());
    setText("actTimeLabel", period());
    setShown("ruleItem", hasRules);
    setShown("ruleLabel", hasRules);
}

void ActivityPage::countDown() {
    const std::optional<std::int64_t> left = activityData->getTimer(key_);
    // Only a timer at exactly 0 closes the page; none at all, or one below 0, leaves it alone.
    if (!left || *left < 0) return;
    if (*left > 0) return setText("time", timeText(*left));
    end();
    // Stays last, as the page may not outlive its removal.
    remove();
}

std::string ActivityPage::timeText(std::int64_t seconds) const { return DateUtil::timeLeft(seconds); }

void ActivityPage::end() {
    // ActivityBgLayer observes this and asks for the whole list anew.
    notifications.post(NOTI_ACTIVITY_ALL);
    activityData->clearData(key_);
    co::showTipText(LocalizedString("act.actClose"));
}

void ActivityPage::claim(HttpAction action, HttpParameters parameters) {
    dispatcher.doAction(action, std::move(parameters), bind([this](const Value& reply) {
                            // Title and gains come from virtual methods, so a page whose reply
                            // holds its gains elsewhere, such as the growth fund, overrides
                            // gainsOf alone.
                            showGains(gainsTittle(), gainsOf(reply));
                            redraw();
                        }));
}

std::string ActivityPage::gainsTittle() const { return LocalizedString("act.vipBagGetReward"); }

void ActivityPage::showRewardRows(std::string_view layout, std::function<int()> count, std::optional<int> chosen,
                                  std::function<void(int row, Panel& cell)> fill) {
    // From the second call on, the arguments go unused and the callbacks of the first call stay in
    // place. They have to read current data themselves and not keep a copy.
    if (list_) return list_->reloadInPlace();
    // Counted now, because count is moved into the list on the next line.
    const int rows = count();
    list_ = showCells(owner.node("tableViewRect"), layout, std::move(count),
                      [fill = std::move(fill)](int index, Panel& cell) { fill(index + 1, cell); });
    const Node* first = list_->row(0);
    if (!first) return;
    // Offset 0 shows the end of the list. Of 10 rows with row 4 chosen, 10 - 4 - 2 = 4 lie below
    // the view, so the list moves by minus four row heights. Row 9 would give -1, which becomes 0,
    // and startOffset is the limit at the other end.
    if (chosen && rows > rowsInView) {
        // The chosen row and the two below it.
        const int below = *chosen == 0 ? 0 : std::max(0, rows - *chosen - (rowsInView - 1));
        list_->setOffset(std::max(list_->startOffset(), -static_cast<float>(below) * first->contentSize().height));
    }
    generateCellAction(*list_, rows, list_->contentSize().width);
}
