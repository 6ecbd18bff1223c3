/*
 * Draws one prize at a time from the wheel and plays the light that settles on it. The reply
 * already names the prize, so the random hops are for show. refreshUI rebuilds left_, the places
 * not yet drawn, and the animation hops among these. isTurning_ bars another turn meanwhile, and
 * lit_ remembers where the light is. Places count from 1, rows of the configuration from 0.
 */
#include "app/scenes/ActScene/WheelLayer.h"

#include <algorithm>

#include "app/data/ConfigureStorage.h"
#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/ui/GetItemLayer.h"
#include "app/ui/Icons.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/AudioFile.h"
#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"
#include "app/util/RandomManager.h"

namespace {

int countPrizes() { return static_cast<int>(config("sevenGift_reward").size()); }

Value prizeAt(int place) { return config("sevenGift_reward").rows()[static_cast<std::size_t>(place - 1)]; }

// Only good prizes glow: green, blue and purple.
std::string glowOf(const std::string& itemId) {
    const int rank = getItemConfById(itemId)["rank"].whole(4);
    return rank >= 2 && rank <= 4 ? getColorByRank(rank) : "";
}

std::string at(const char* node, int place) { return node + std::to_string(place); }

}  // namespace

WheelLayer::WheelLayer() : ActivityPage("ActivityWheelLayer", "sevenDaysWheel", request::ACTIVITY_WHEEL_GET_MAININFO) {
    onTap("rewardBtn", &WheelLayer::turn, 1);
    for (int place = 1; place <= countPrizes(); ++place)
        if (Node* glow = owner.node(at("light", place))) glow->run(repeatForever(rotateBy(3, 360)));
}

bool WheelLayer::canTurn() const {
    // No time means no draw yet. Today is taken from the time of the login, not from the clock.
    const Value last = state()["lastTime"];
    return !isTurning_ && state()["times"].whole() < countPrizes() &&
           (last.text().empty() || DateUtil::gameDay(last.integer()) != DateUtil::gameDay(globle->loginTime));
}

void WheelLayer::refreshUI() {
    setText("content", LocalizedString("activity.sevenGift.rule"));
    // 7 prizes with 2 drawn leave 5. With three and a half days to go and today's draw still open,
    // 3 + 1 = 4 are possible, so 4 is shown.
    int days = countPrizes() - state()["times"].whole();
    // Who has missed some cannot win them all before it ends.
    if (const auto left = activityData->getTimer(key()))
        days = std::min(days, static_cast<int>(*left / DateUtil::secondsADay) + (canTurn() ? 1 : 0));
    setText("remainDay", LocalizedString("date.days", days));
    left_.clear();
    for (int place = 1; place <= countPrizes(); ++place) {
        showPrize(place);
        if (!isDrawn(place)) left_.push_back(place);
    }
    setImage("rewardBtn", canTurn() ? "task_get_reward_button.png" : "act_wheel_awarded.png");
    setShown("rewardEffect", canTurn());
}

void WheelLayer::showPrize(int place) {
    const Value prize = prizeAt(place);
    const std::string id = prize["itemID"].text(), glow = isDrawn(place) ? "" : glowOf(id);
    const Icon icon = createItemIcon(id);
    showAmount(*icon, prize["amount"].number());
    registerItemTip(put(at("itemIcon", place), icon), id);
    for (const auto& [node, picture] :
         {std::pair("lightBg", "LightBg"), {"light", "Light"}, {"lightFrame", "LightFrame"}}) {
        setShown(at(node, place), !glow.empty());
        if (!glow.empty()) setImage(at(node, place), "act_wheel_" + glow + picture + ".png");
    }
    setShown(at("awardedBg", place), isDrawn(place));
    setShown(at("awardedSp", place), isDrawn(place));
}

void WheelLayer::turn() {
    if (!canTurn()) return;
    dispatcher.doAction(request::ACTIVITY_WHEEL_GET_AWARDS, {},
                        bind([this](const Value& reply) { getAwardSuccHandler(reply); }));
}

void WheelLayer::getAwardSuccHandler(const Value& reply) {
    // Nothing is left to choose from at the last draw.
    if (left_.size() > 1) return addExtractAnimation(ActivityData::told(reply, key())["nowKey"].whole(), reply);
    showGains(gainsTittle(), gainsOf(reply));
    redraw();
}

void WheelLayer::light(int place) {
    setShown(at("selectedWheel", lit_), false);
    lit_ = place;
    setShown(at("selectedWheel", lit_), true);
    playEffect(AudioFileTable::common_change_filter);
}

int WheelLayer::anyOther() const {
    // Tries until the place is a new one. If left_ held only lit_ this would never end, which is
    // why getAwardSuccHandler starts the hops with more than one place left.
    int place = lit_;
    while (place == lit_) place = left_[static_cast<std::size_t>(randomBetween(0, static_cast<int>(left_.size()) - 1))];
    return place;
}

void WheelLayer::addExtractAnimation(int prize, const Value& reply) {
    isTurning_ = true;
    double when = 0;
    // The waits are added up because after counts from now. Everything is scheduled before this
    // method returns, so the sum can be a local.
    const auto then = [&](double wait, auto step) { after(when += wait, step); };
    const auto hop = [this] { light(anyOther()); };
    const auto goOn = [this] { light(lit_ % countPrizes() + 1); };
    constexpr double beat = 0.2;

    light(anyOther());
    for (int i = 0; i < 2; ++i) then(beat, hop);
    // The waits shrink from 0.2 to 0.07 s, about 1.9 s for two rounds of seven places; one more
    // round follows at an even 0.2.
    for (int i = 0; i < 14; ++i) then(beat - 0.01 * i, goOn);
    for (int i = 0; i < 7; ++i) then(beat, goOn);
    const int hops = static_cast<int>(left_.size());
    // Slows down: with three places left the waits are 0.2, 0.25 and 0.3 s, then 0.35 before the
    // prize.
    for (int i = 0; i < hops; ++i) then(beat + 0.05 * i, hop);
    then(beat + 0.05 * hops, [this, prize] { light(prize); });
    then(0.5, [this, prize] { stamp(prize); });
    then(beat, [this, reply] {
        // canTurn, on which the button depends, is false while this is set, so it is cleared
        // before redraw.
        isTurning_ = false;
        showGains(gainsTittle(), gainsOf(reply));
        redraw();
    });
}

void WheelLayer::stamp(int prize) {
    setShown(at("selectedWheel", prize), false);
    Node* mark = owner.node(at("awardedSp", prize));
    if (!mark) return;
    // The scale found here is the goal: a mark at 0.5 starts at 2 and shrinks back to 0.5.
    const float scale = mark->scaleX();
    mark->setVisible(true);
    mark->setScale(4 * scale);
    mark->run(scaleTo(0.2, scale));
    playEffect(AudioFileTable::tavern_pop_item);
}
