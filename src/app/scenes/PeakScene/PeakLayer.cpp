/*
 * Shows what the model knows of the peak arena and turns the buttons into requests, whose replies
 * redraw the screen or open further windows. Entering the stage asks the server for the state
 * after a short wait; refreshUI also follows the notifications for the arena and the heroes. The
 * defending line-ups are compared with those last shown, so that only changed ones fade. The way
 * to a challenge goes through changeEnemyItemHandler and selectEnemy to a window of its own.
 */
#include "app/scenes/PeakScene/PeakLayer.h"

#include <algorithm>

#include "app/data/HeroData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/MainScene/PopMenuLayer.h"
#include "app/scenes/PeakScene/PeakDespLayer.h"
#include "app/scenes/PeakScene/PeakMatch.h"
#include "app/scenes/PeakScene/PeakPlaybackLayer.h"
#include "app/scenes/PeakScene/PeakResultLayer.h"
#include "app/scenes/PeakScene/PeakSelectEnemyLayer.h"
#include "app/scenes/PeakScene/PeakTeams.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GetItemLayer.h"
#include "app/ui/Players.h"
#include "app/ui/RoomMusic.h"
#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

namespace {

constexpr ChallengeLook look{.rules = peakRules,
                             .goAhead = "arena.challenge",
                             .cannotChallenge = "peak.cannotChallenge",
                             .clear = request::PEAK_RESET_BATTLE_CD,
                             .buyTicket = request::PEAK_RESET_BATTLE_TIMES,
                             .showsWaitBesideTicket = false};

// Ids of heroes whom the player does not have are left out, so the result can be shorter than the
// line-up.
Value ownHeroes(const HeroIds& ids) {
    std::vector<Value> heroes;
    for (const std::string& id : ids)
        if (heroData->hasHero(id)) heroes.push_back(heroData->getHeroByHeroId(id));
    return farthestFirst(std::move(heroes));
}

// Of its heroes in the layout.
std::string placesOf(std::size_t team) { return "head" + std::to_string(team + 1) + "%d"; }

}  // namespace

PeakLayer::PeakLayer()
    : Window("PeakLayer"),
      challenges_(
          *this, look, [] { return peakData->getPeakInfo(); }, [](const Value&) {}),
      order_(*this, [this](const Value& order) {
          // The new order is shown only after the reply, once the swapping has ended.
          dispatcher.doAction(request::PEAK_ADJUST, {order}, bind([this] {
                                  order_.end();
                                  displayDefensiveFormat();
                              }));
      }) {
    showTeamNames(*this);
    onTap("adjustItem", &PeakLayer::adjustItemHandler, 0.3);
    onTap("changeItem", [this] { order_.toggle(); });
    onTap("receiveItem", &PeakLayer::receiveItemHandler);
    onTapInTurn("instructionItem", &PeakLayer::instructionItemHandler);
    onTapInTurn("rankItem", &PeakLayer::rankItemHandler);
    onTapInTurn("recordItem", &PeakLayer::recordItemHandler);
    onTapInTurn("exchangeItem", &PeakLayer::exchangeItemHandler);
    onTapInTurn("changeEnemyItem", &PeakLayer::changeEnemyItemHandler);
    // Only the challenge part is redrawn by the timer; a full refreshUI would touch the line-ups
    // as well.
    observe(NOTI_TIMER, [this] { challenges_.refresh(); });
    observe(PEAK_BATTLE_END, [](int result) { openWindow<PeakResultLayer>(result); });
    follow(&PeakLayer::refreshUI, NOTI_PEAK, NOTI_HERO);
    addBars(*this);
    giveRoomMusic(*this, AudioFileTable::interface_bgm);
}

void PeakLayer::onTapInTurn(std::string_view button, void (PeakLayer::*handler)()) {
    onTap(button, [this, handler] {
        // The exchange sets the flag and returns its old value: the first tap finds false and goes
        // through, and a second tap within the same second finds true and is dropped, even on
        // another of these buttons.
        if (std::exchange(touched_, true)) return;
        after(1, [this] { touched_ = false; });
        (this->*handler)();
    });
}

// Also after each fight of a match, where the next one follows at once.
void PeakLayer::onEnter() {
    Window::onEnter();
    // Drops a request still waiting out its half second, so several entries in quick succession
    // lead to one request instead of one each.
    request_.stop();
    request_ = after(0.5, [this] { dispatcher.doAction(request::PEAK_GET_ARENA, {}, bind([this] { refreshUI(); })); });
}

// --- what the model has

void PeakLayer::refreshUI() {
    const Value state = peakData->getPeakInfo();
    // Until both parts of the state are there the content stays hidden, and the values below are
    // not read.
    const bool isKnown = state.has("defensive") && state.has("battleTimes");
    setShown("content", isKnown);
    if (!isKnown) return;
    showRank(*this, "rankpos", peakData->getCurrentRank());
    setText("currentCumulative", LocalizedString("peak.coinRate", peakData->getPeakCoinRate()));
    // A reward below 0 is shown as 0, and the red point needs more than 0.
    setText("cumulativeGet", std::max(0.0, peakData->getPeakReward()));
    setShown("receiveRedPoint", peakData->getPeakReward() > 0);
    setShown("recordRedPoint", peakData->pvpDefeated());
    challenges_.refresh();
    displayDefensiveFormat();
}

void PeakLayer::displayDefensiveFormat() {
    const PeakTeams teams = peakData->getPeakDefensive();
    for (std::size_t team = 0; team < teams.size(); ++team) {
        const Value heroes = ownHeroes(teams[team]);
        // The exchange stores the new ids and returns the old ones, so what stood here is compared
        // with what comes. If the first and third line-ups trade places, these two fade and the
        // second does not. The second is still drawn again, as its heroes may have changed though
        // their ids have not.
        if (std::exchange(defensiveHeros_[team], teams[team]) != teams[team])
            changeTeam(team, heroes);
        else
            showTeam(*this, placesOf(team), heroes);
    }
}

// One line-up fades into the other.
void PeakLayer::changeTeam(std::size_t team, const Value& heroes) {
    const auto each = [&](auto call) {
        for (std::size_t i = 1; i <= LineUp::places; ++i) call(formatText(placesOf(team), i));
    };
    // The old heads are let go before showTeam fills the places, so they can fade out while the
    // new ones already stand there. Each removes itself at the end, or it would remain as an
    // unseen node.
    each([this](const std::string& place) {
        if (Node* old = release(place)) old->run(sequence(fadeOut(0.3), removeSelf()));
    });
    showTeam(*this, placesOf(team), heroes);
    each([this](const std::string& place) {
        Node* head = standingAt(*owner.node(place));
        // The new heads start faint and take 0.5 seconds to appear, the old ones 0.3 to vanish, so
        // the two overlap.
        head->setOpacity(50);
        head->run(fadeIn(0.5));
    });
}

// --- buttons

void PeakLayer::adjustItemHandler() {
    // A selector still open is removed first, so there are never two from this button.
    if (selector_) selector_->remove();
    const auto defend = [this](const PeakTeams& teams) {
        dispatcher.doAction(request::PEAK_CHANGE_DEFENSIVE, {toLists(teams)}, bind([this] {
                                // The selector stays open until the reply, and may be gone by
                                // then; the weak reference is therefore tested again.
                                if (selector_) selector_->remove();
                                displayDefensiveFormat();
                            }));
    };
    // The empty Value stands for no rival, which puts the selector into its form for defenders.
    selector_ = openWindow<PeakHeroSelector>(peakData->getPeakDefensive(), Value(), bind(defend));
}

void PeakLayer::receiveItemHandler() {
    // With nothing to collect, the player gets a tip and no request is sent.
    if (peakData->getPeakReward() <= 0) return (void)co::showTipText(LocalizedString("peak.currentGetNoReward"));
    dispatcher.doAction(request::PEAK_GET_REWARD, {}, bind([this](const Value& reply) {
                            // The amount shown is the one in the reply, not the one that the model
                            // had at the tap.
                            const double gained = reply["info"]["gain"]["goldPeak"].number();
                            openWindow<GetItemLayer>(
                                LocalizedString("peak.getRewardTitle"),
                                AwardList{{.itemId = "goldPeak", .amount = gained, .content = {}}});
                            refreshUI();
                        }));
}

void PeakLayer::recordItemHandler() {
    dispatcher.doAction(request::PEAK_GET_BATTLE_LOG, {}, bind([](const Value& reply) {
                            // Done when the log has arrived, not at the tap, so a request without
                            // a reply does not count as read.
                            peakData->changePeakRadRead();
                            openWindow<PeakPlaybackLayer>(reply["info"]["peakarena"]["playback"]);
                        }));
}

// The second of the arena's rankings.
void PeakLayer::rankItemHandler() { openScreen(Screen::Rankings, Value::list({1, 3})); }
void PeakLayer::instructionItemHandler() { openWindow<PeakDespLayer>(); }
void PeakLayer::exchangeItemHandler() { openScreen(Screen::Shop, "peak"); }

// --- challenges

void PeakLayer::changeEnemyItemHandler() {
    // When this check fails, nothing is requested; otherwise new rivals are fetched and the reply
    // leads to selectEnemy.
    if (!challenges_.isPaid()) return;
    dispatcher.doAction(request::PEAK_GET_ENEMY, {}, bind([this] { selectEnemy(); }));
}

void PeakLayer::selectEnemy() {
    // Asked after the reply, so it goes by the state at that moment and not at the tap.
    if (!challenges_.canChallenge()) return;
    if (peakData->getPeakEnemyInfo().empty()) return (void)co::showTipText(LocalizedString("peak.noRival"));
    if (infoLayer_) infoLayer_->remove();
    infoLayer_ = openWindow<PeakSelectEnemyLayer>();
}
