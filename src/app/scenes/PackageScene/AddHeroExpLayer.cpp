/*
 * Lets the player feed one kind of item to heroes by tap or held finger. A feed is only booked in
 * useTable_ and leftNum_, and the cells work out level and bar from the hero's stored experience
 * plus what is booked. Closing sends the bookings, and the success notification then closes the
 * window. All cells share the window's feeding_ action and times_ label, so a touch or count on
 * one cell replaces that of another.
 */
#include "app/scenes/PackageScene/AddHeroExpLayer.h"

#include <algorithm>
#include <cmath>

#include "app/data/GuideData.h"
#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/data/PlayerData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/PackageScene/ItemRequests.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/ui/Skeletons.h"
#include "app/util/AudioFile.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

namespace {

constexpr Size cellSize{385, 157};
// A held finger feeds one at a time, then several.
constexpr double holdSeconds = 0.5, tickSeconds = 0.1;
constexpr int slowTicks = 5, fastCount = 3;
// How far a finger may stray and still count as a tap or a hold.
constexpr float stillness = 5;
// Of the bar: over each level gained, and then to its place.
constexpr double levelSeconds = 0.1, lastSeconds = 0.5;

}  // namespace

// One hero at the table.
class HeroExpCell : public Panel {
public:
    HeroExpCell(AddHeroExpLayer& window, Value hero);

    const Value hero;
    // Has to be declared after hero, because members are initialised in this order and it reads
    // from hero.
    const std::string heroId = hero["heroId"].text();

    void showFed();

private:
    HeroLevel level() const;
    void showFull();
    void showTimes();
    void moveBar(int levels);
    void listen();
    void keepFeeding();

    AddHeroExpLayer& window_;
    RunningAction barMoves_;
    int shownLevel_ = 1;
    // A held finger stops when the hero has caught up with the team; the next one goes on.
    int startLevel_ = 1;
};

HeroExpCell::HeroExpCell(AddHeroExpLayer& window, Value record)
    : Panel("AddHeroExpTableViewCell"), hero(std::move(record)), window_(window) {
    setName(heroId);
    const int rank = rankOf(hero);
    put("heroIcon", createHeroIcon(heroId, starOf(hero), rank));
    setImage("typeIcon", heroTypeImage(heroId));
    const Icon name = createHeroName(heroId, rank);
    put("heroName", name);
    name->setAnchor({0, 0.5f});

    // level() includes what this window has already fed, so a cell built anew for the same hero
    // starts at the fed level, not the stored one.
    startLevel_ = shownLevel_ = level().level;
    setText("level", shownLevel_);
    owner.get<ProgressBar>("bar")->setPercent(level().percent());
    showFull();
    if (window_.fedTo(heroId) > 0) showTimes();
    listen();
}

HeroLevel HeroExpCell::level() const {
    // Capped one point below the maximum: with maxExp_ at 1000, totals of 1000 and 1200 both look
    // up 999. showFull compares the uncapped total.
    return getHeroLevelByExp(std::min(window_.totalExp(hero), window_.maxExp_ - 1));
}

void HeroExpCell::showFull() {
    const bool full = window_.totalExp(hero) >= window_.maxExp_;
    for (const char* name : {"heroXpFull", "fullExpLabel"}) setShown(name, full);
    setShown("bar", !full);
}

void HeroExpCell::showTimes() {
    if (window_.times_) window_.times_->remove();
    // After a feed, the last step of moveBar calls showFull, which brings the label back for a
    // full hero.
    setShown("fullExpLabel", false);
    window_.times_ = put("useTimes", createNumberText(countText(window_.fedTo(heroId)), "light_orange"));
    window_.times_->setAnchor({0.5f, 0.5f});
    window_.times_->run(sequence(delay(1), removeSelf()));
}

void HeroExpCell::showFed() {
    const HeroLevel now = level();
    // exchange stores the new level and returns the old one, so going from 5 to 8 gives 3.
    const int gained = now.level - std::exchange(shownLevel_, now.level);
    showTimes();
    moveBar(gained);
    playEffect(gained > 0 ? AudioFileTable::common_hero_lvlup : AudioFileTable::common_add_queue);
    if (gained <= 0) return;
    setText("level", now.level);
    const Node* icon = owner.node("heroIcon");
    playOnce(*icon->parent(), "eff_UI_levelup", "Start", icon->position());
}

// Goes on by timer, one call for each level. With 2 gained, the bar fills to 100 in 0.1 seconds,
// restarts at 0, fills again, and then takes 0.5 seconds to the real percentage. A new feed stops
// the pending timer, so levels not yet played are dropped; the level text is already right by
// then.
void HeroExpCell::moveBar(int levels) {
    auto* bar = owner.get<ProgressBar>("bar");
    const bool isLast = levels <= 0;
    const double seconds = isLast ? lastSeconds : levelSeconds;
    bar->moveTo(seconds, isLast ? level().percent() : 100);
    barMoves_.stop();
    barMoves_ = after(seconds, [this, bar, levels, isLast] {
        if (isLast) return showFull();
        bar->setPercent(0);
        moveBar(levels - 1);
    });
}

void HeroExpCell::listen() {
    struct Press {
        Vec2 start;
        bool moved = false, fed = false;
    };
    // Shared, because the callbacks and the hold timer outlive this method and must see the same
    // press.
    const auto press = std::make_shared<Press>();
    TouchListener listener;
    listener.began = [this, press](Vec2 point) {
        if (!checkCollision(this, point)) return false;
        *press = {point};
        window_.feeding_.stop();
        // feeding_ is first this wait and then the repeated feeding, so one stop() ends either.
        window_.feeding_ = after(holdSeconds, [this, press] {
            press->fed = !press->moved;
            if (press->fed) keepFeeding();
        });
        return true;
    };
    listener.moved = [press](Vec2 point) {
        // Stays true once set: a finger that strays and comes back neither feeds nor counts as a
        // tap.
        press->moved = press->moved || !checkMoveOffset(press->start, point, stillness);
    };
    listener.ended = [this, press](Vec2 point) {
        // Not when another finger has closed the window meanwhile.
        const bool isTap = window_.feeding_.isRunning() && !press->fed && !press->moved;
        // Comes after isTap is worked out, which needs the timer still running.
        window_.feeding_.stop();
        if (isTap && checkCollision(this, point)) window_.feed(*this, 1);
    };
    listener.cancelled = [this](Vec2) { window_.feeding_.stop(); };
    setListener(std::move(listener));
}

// The first five ticks feed one item, later ones three, so ten ticks ask for 5 + 15 = 20. The tick
// itself stops the action when feed refuses or the hero has caught up.
void HeroExpCell::keepFeeding() {
    const bool stopsAtTeamLevel = startLevel_ < playerData->getLevel();
    const auto tick = [this, stopsAtTeamLevel, ticks = 0]() mutable {
        const bool eats = window_.feed(*this, ++ticks > slowTicks ? fastCount : 1);
        const bool hasCaughtUp = stopsAtTeamLevel && shownLevel_ >= playerData->getLevel();
        // With the team at 30, a hold that starts at 28 stops at 30. Raising startLevel_ to 30
        // makes the next hold run past it.
        if (hasCaughtUp) startLevel_ = shownLevel_;
        if (!eats || hasCaughtUp) window_.feeding_.stop();
    };
    window_.feeding_ = run(repeatForever(sequence(call(tick), delay(tickSeconds))));
}

// --- the window

AddHeroExpLayer::AddHeroExpLayer(std::string expItemId)
    : Window("AddHeroExpLayer"),
      expItemId_(std::move(expItemId)),
      perExp_(getItemConfById(expItemId_)["params"].number()),
      maxExp_(getHeroMaxExp()),
      leftNum_(static_cast<int>(getItemNum(expItemId_))),
      heros_(heroData->getOwnedHerosWithLimit({})) {
    closeOnTapOutside();
    joinWindowCollection();
    observe(HERO_ADD_EXP_SUCCESS, &AddHeroExpLayer::close);
    showGrid(
        owner.node("tableViewRect"), cellSize, [this] { return static_cast<int>(heros_.size()); },
        [this](int index, Node& place) {
            auto* cell = place.add<HeroExpCell>(*this, heros_[static_cast<std::size_t>(index)]);
            if (index == 0) firstCell_ = cell;
        });
    checkGuide();
}

// Looks up with find, because operator[] would add an entry of zero and closeItemHandler takes an
// empty table to mean that nothing was fed.
int AddHeroExpLayer::fedTo(const std::string& heroId) const {
    const auto fed = useTable_.find(heroId);
    return fed == useTable_.end() ? 0 : fed->second;
}

double AddHeroExpLayer::totalExp(const Value& hero) const {
    return hero["expAll"].number() + fedTo(hero["heroId"].text()) * perExp_;
}

// Books at most what is left: 3 asked with 2 left books 2. The booking must come before showFed,
// which reads the new total from it.
bool AddHeroExpLayer::feed(HeroExpCell& cell, int count) {
    if (isClosing()) return false;
    const bool isFull = totalExp(cell.hero) >= maxExp_;
    if (leftNum_ <= 0 || isFull) {
        co::showTipText(LocalizedString(leftNum_ <= 0 ? "addExp.itemlacked" : "addExp.heroTopExp"));
        return false;
    }
    count = std::min(count, leftNum_);
    useTable_[cell.heroId] += count;
    leftNum_ -= count;
    cell.showFed();
    return true;
}

void AddHeroExpLayer::closeItemHandler() {
    // Ends a running hold before the table is copied into the request.
    feeding_.stop();
    // With nothing fed there is no request, and so no success to wait for; the window closes at
    // once.
    if (useTable_.empty()) return close();
    Value fed = Value::table();
    for (const auto& [heroId, count] : useTable_) fed.set(heroId, count);
    Value parameters = Value::list({fed, expItemId_});
    if (isGuided_) parameters.append(GUIDE_END);
    dispatcher.doAction(request::HERO_ADD_EXP, parameters, HERO_ADD_EXP_SUCCESS);
}

// Must run after showGrid, which sets firstCell_; without a hero there is no guide. The first tip
// leads to eat, which moves the step on and shows a second tip, and that one leads to finish.
// isGuided_ stays set so that the request on closing carries GUIDE_END.
void AddHeroExpLayer::checkGuide() {
    isGuided_ = guideData->getStep() == EXP_CLICK_HERO && firstCell_;
    if (!isGuided_) return;
    GuideOptions options{.swallowTouches = true, .ani = true, .offset = Vec2{200, -150} * retina};
    const auto finish = [] {
        guideData->setStep(FIRSTCHARGE_START);
        notifications.post(NOTI_GUIDE, 0);
    };
    const auto eat = [this, options, finish]() mutable {
        guideData->setStep(EXP_END_TIP);
        options.ani = false;
        options.anywhere = true;
        GuideHelper::guideAtNode(firstCell_.get(), LocalizedString("guide.expGuide.endTip"), finish, options);
    };
    GuideHelper::guideAtNode(firstCell_.get(), LocalizedString("guide.expGuide.clickHero"), eat, options);
}
