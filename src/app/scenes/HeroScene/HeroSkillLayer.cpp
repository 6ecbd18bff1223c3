/*
 * Shows a hero's skills with their levels and lets the player spend skill points on them. Taps are
 * not sent one by one: they gather in batch_, move to sent_ when posted, and leave it with the
 * reply. The points and levels on show are the stored values corrected by both, so a tap is seen
 * at once. A batch goes out when the points run out or the board leaves the stage. It carries a
 * single hero's id, so it has to be posted before levels for another hero are added.
 */
#include "app/scenes/HeroScene/HeroSkillLayer.h"

#include <algorithm>
#include <cmath>

#include "app/data/GuideData.h"
#include "app/data/HeroData.h"
#include "app/data/LevelGuideData.h"
#include "app/data/PlayerData.h"
#include "app/data/VipData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/HeroScene/HeroDetailLayer.h"
#include "app/scenes/HeroScene/HeroSkillDespLayer.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/ui/Skeletons.h"
#include "app/util/AudioFile.h"
#include "app/util/DateUtil.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/TextStyles.h"

namespace {

constexpr Color greyed{125, 125, 125}, tooDear{200, 30, 20};
constexpr double tapPause = 0.2;
constexpr int growthTexts = 4;

// The last skill is the normal attack, which everybody has from the start.
int slotsOf(const std::string& heroId) { return std::max(0, static_cast<int>(getSkillsByHeroId(heroId).size()) - 1); }

Value skillOf(const std::string& heroId, int slot) {
    return getSkillConfById(getSkillsByHeroId(heroId).at(static_cast<std::size_t>(slot)).text());
}

}  // namespace

int HeroSkillLayer::Batch::points() const {
    int sum = 0;
    for (const auto& [slot, added] : levels) sum += added;
    return sum;
}

// Answers 0 for another hero, so levels gathered for one do not show up on the next.
int HeroSkillLayer::Batch::levelsOf(const std::string& hero, int slot) const {
    const auto found = levels.find(slot);
    return hero == heroId && found != levels.end() ? found->second : 0;
}

HeroSkillLayer::HeroSkillLayer(ShownHero hero, bool isOwn)
    : HeroBoard("HeroSkillLayer", "skillLayer", std::move(hero), isOwn) {
    onTap("buyItem", [this] { buyItemHandler(); });
    if (!isOwn) {
        for (const char* node : {"skillPointDesp", "skillPoint", "buyItem"}) setShown(node, false);
        // Leaves before the observers are set, so timer, hero and gold news do not redraw somebody
        // else's hero.
        return;
    }
    observe(NOTI_TIMER, &HeroSkillLayer::showPoints);
    observe(NOTI_HERO, &HeroSkillLayer::showPoints);
    observe(NOTI_GOLD, [this](const GoldChange&) {
        if (isOpen()) showRows();
    });
}

void HeroSkillLayer::moveOn(bool isAni) {
    HeroBoard::moveOn(isAni);
    checkGuide();
}

void HeroSkillLayer::refresh() {
    showPoints();
    showRows();
}

void HeroSkillLayer::onExit() {
    HeroBoard::onExit();
    // Sends what is still gathered, which would otherwise be lost with the board.
    postSkillAddAction();
}

int HeroSkillLayer::getLeftSkillPoint() const {
    // With 10 stored points, 3 gathered and 2 on their way, 5 are left.
    return std::max(0, static_cast<int>(playerData->getSkillPoint()) - batch_.points() - sent_.points());
}

int HeroSkillLayer::getSkillLevelByIdx(int slot) const {
    // A stored level of 5 with 2 gathered and 1 sent reads 8. Prices and limits go by this sum
    // too.
    return hero()["skills"][std::to_string(slot)].whole(1) + batch_.levelsOf(heroId(), slot) +
           sent_.levelsOf(heroId(), slot);
}

bool HeroSkillLayer::canUpgrade(int slot) const {
    const int heroLevel = levelOf(hero());
    // The level limit and the price are asked for with slots counted from 1.
    return getSkillLevelByIdx(slot) < getMaxSkillLevel(heroLevel, slot + 1);
}

// --- the rows

void HeroSkillLayer::showRows() {
    // Built once: both callbacks ask for the hero anew, so a reload in place is enough when the
    // hero changes.
    if (list_) return list_->reloadInPlace();
    list_ = showCells(
        owner.node("tableViewRect"), "HeroSkillTableCell", [this] { return slotsOf(heroId()); },
        [this](int slot, Panel& cell) { fill(slot, cell); });
}

void HeroSkillLayer::fill(int slot, Panel& cell) {
    const int heroLevel = levelOf(hero());
    const bool unlocked = hasUnlockSkill(slot, rankOf(hero()), heroLevel);
    cell.setImage("cellBg", slot % 2 == 0 ? "herodetail_skill_bg_1.png" : "herodetail_skill_bg_2.png");
    cell.setText("skillName", skillOf(heroId(), slot)["name"].text());
    Node* icon = cell.put("skillIcon", createSkillIcon(skillOf(heroId(), slot)));
    if (!unlocked) icon->setColor(greyed);
    cell.setShown("lockLayer", !unlocked);
    cell.setText("unLockTipLabel",
                 LocalizedString("skill.unlockTip" + std::to_string(slot), getSkillUnlockLevel(slot)));
    cell.setShown("unLockLayer", unlocked);
    cell.setText("level", getSkillLevelByIdx(slot));

    const bool canLearn = isOwn && unlocked && isFuncOpen(ADDSP);
    for (const char* node : {"skillUpItem", "goldIcon", "cost"}) cell.setShown(node, canLearn);
    if (canLearn) {
        const double cost = getUpSkillCost(getSkillLevelByIdx(slot), slot + 1).number();
        cell.setText("cost", cost);
        // Gathered levels have not lowered the stored gold yet, so their cost is added: with 1000
        // gold and 700 gathered, a price of 400 is too dear.
        if (playerData->getGold() < batch_.cost + cost) cell.setColor("cost", tooDear);
        cell.owner.get<Button>("skillUpItem")->setEnabled(canUpgrade(slot));
        cell.onTap("skillUpItem", [this, slot] { upgrade(slot); });
    }
    Node* background = cell.owner.node("cellBg");
    registerCellTouchedEvent(background, [this, slot, background](Vec2) { showDescription(slot, background); });
}

void HeroSkillLayer::showDescription(int slot, const Node* cell) {
    if (description_) description_->remove();
    const Rect box = cell->worldBox();
    auto* bubble =
        showWindow(std::make_shared<HeroSkillDespLayer>(slot, hero(), getSkillLevelByIdx(slot)), Height::Bubble);
    bubble->placeBeside(box);
    description_ = bubble;
}

void HeroSkillLayer::showPoints() {
    if (!isOwn) return;
    const int left = getLeftSkillPoint(), most = getMaxSkillPoint();
    const bool isOpenYet = isFuncOpen(ADDSP);
    auto* caption = owner.get<Label>("skillPointDesp");
    auto* points = owner.get<Label>("skillPoint");
    const auto seconds = static_cast<std::int64_t>(std::max(0.0, playerData->getNextSpRecoverTime()));
    setShown("tittle", !isOpenYet);
    // At 0 points below the limit the caption goes, the recovery text takes its place and the buy
    // button appears.
    caption->setVisible(isOpenYet && (left > 0 || left >= most));
    points->setVisible(isOpenYet);
    setShown("buyItem", isOpenYet && left == 0 && left < most);

    // Four cases in order: full, none left, some left with nothing gathered, which adds the
    // countdown, and some left with levels gathered, which shows the bare number.
    std::string text = std::to_string(left);
    if (left >= most)
        text += " " + LocalizedString("skill.spFullTip");
    else if (left == 0)
        text = LocalizedString("skill.recoverTip", DateUtil::second2ms(seconds));
    else if (batch_.levels.empty())
        text += " (" + DateUtil::second2hms(seconds) + ")";
    points->setText(text);
    const float after = caption->isVisible() ? (caption->contentSize().width + 8) * retina : 0;
    points->setPosition(caption->position() + Vec2{after, 0});
}

// --- learning

void HeroSkillLayer::upgrade(int slot) {
    if (pause_.isRunning() || !canUpgrade(slot)) return;
    // Taps in the next 0.2 seconds are dropped, even when this one buys nothing.
    pause_ = after(tapPause, [] {});
    if (getLeftSkillPoint() < 1) {
        postSkillAddAction();
        return buyItemHandler();
    }
    // Read before the level is added, because getSkillLevelByIdx includes the batch: a skill at 5
    // pays the price for 5 and reads 6 afterwards.
    const double cost = getUpSkillCost(getSkillLevelByIdx(slot), slot + 1).number();
    if (playerData->getGold() < batch_.cost + cost) return showAddGoldTip();

    batch_.heroId = heroId();
    batch_.cost += cost;
    ++batch_.levels[slot];
    celebrate(slot);
    // The resource bar shows what will be left; so do the prices.
    notifications.post(NOTI_GOLD, {playerData->getGold() - batch_.cost, true});
    if (getLeftSkillPoint() < 1) postSkillAddAction();
    showPoints();
}

void HeroSkillLayer::celebrate(int slot) {
    // A row without a node gets no effects. They hang on this board rather than on the row, which
    // is refilled by the gold notification right after.
    const Node* row = list_ ? list_->row(slot) : nullptr;
    if (!row) return;
    shineOnce(*this, "eff_UI_skilllvup", toOwn(row->toWorld({56, 62})));
    playEffect(AudioFileTable::skill_upgrade_success_gold);
    showGrowthPopup(skillOf(heroId(), slot), toOwn(row->toWorld({row->contentSize().width / 2, 62})));
}

void HeroSkillLayer::showGrowthPopup(const Value& skill, Vec2 place) {
    // Rows are as bright as the words.
    TextStyle style = buttonText(25);
    style.outlineColor = ink;
    style.outlineWidth = 3;
    for (int i = 1; i <= growthTexts; ++i) {
        const std::string field = "growth" + std::to_string(i);
        const Value popup = skill[field + "Popup"], value = skill[field + "Value"],
                    factor = skill[field + "Multiplier"];
        if (!popup || !value || !factor) continue;
        // Rounding to nine decimals removes floating-point noise: 0.07 * 100 comes out as
        // 7.000000000000001 and would print as 7.00, but rounded it is whole and prints as 7. A
        // growth of 2.5 prints as 2.50.
        const double growth = std::round(value.number() * factor.number() * 1e9) / 1e9;
        std::string text = popup.text();
        if (const std::size_t mark = text.find('#'); mark != text.npos)
            text.replace(mark, 1, formatText(growth == std::floor(growth) ? "%.0f" : "%.2f", growth));
        Label* label = add<Label>(text, style);
        label->setPosition(place);
        label->setScale(retina);
        label->setVisible(false);
        // The wait goes by the field number, so growth3 stays hidden for 0.4 seconds before it
        // rises.
        label->run(sequence(delay(0.2 * (i - 1)), show(), moveTo(0.7, place + Vec2{0, 100 * retina}), removeSelf()));
    }
}

void HeroSkillLayer::postSkillAddAction() {
    // A restart leaves no heroes, and nobody to learn for.
    if (batch_.levels.empty() || !heroData->hasHero(batch_.heroId)) return;
    // Empties batch_, so new taps gather separately while the request is on its way; sent_ keeps
    // the levels on show until the reply.
    sent_ = std::exchange(batch_, {});
    Value levels = Value::table();
    // Slots become text keys: two levels in slot 0 and one in slot 2 go out as {"0": 2, "2": 1}.
    for (const auto& [slot, added] : sent_.levels) levels.set(std::to_string(slot), added);
    auto accepted = bind([this] {
        sent_ = {};
        showPoints();
        showRows();
    });
    dispatcher.doAction(
        request::HERO_UP_SKILL, {sent_.heroId, levels},
        [accepted](const Value& reply) mutable {
            // Clears sent_ before others hear of the success. The stored record has the new levels
            // by then, and they would be counted twice.
            accepted();
            notifications.post(HERO_UP_SKILL_SUCC, reply);
        },
        bind([this](const Value& reply) { refused(reply); }));
}

void HeroSkillLayer::refused(const Value& reply) {
    // Without an answer nobody knows whether the levels were bought: they must not be bought again.
    const bool goesOn = reply && sent_.heroId == heroId() && batch_.levels.empty();
    // Refused levels go back to the batch just when the same hero is shown and nothing new was
    // gathered, since the assignment would overwrite newer taps. Otherwise they are dropped, and
    // levels and points fall back.
    if (goesOn) batch_ = sent_;
    sent_ = {};
    // Posted once both batches are settled, because the redraw it sets off takes levels and prices
    // from them.
    notifications.post(NOTI_GOLD, {playerData->getGold() - batch_.cost, false});
    showPoints();
}

void HeroSkillLayer::buyItemHandler() {
    // Without a VIP level from the settings there is no lock. The number of purchases is checked
    // next, and the price is offered last.
    if (const VipLevel level = getBuySkillUnlockVipLevel(); level && *level > playerData->getVipLevel()) {
        TipDialog::Params params;
        params.confirmText = LocalizedString("vip.checkPrivilege");
        co::newConfirmDialog(
            LocalizedString("vip.vipLock", *level), [] { openScreen(Screen::Privileges); }, {}, params);
        return;
    }
    if (playerData->getBuySkillTimes() >= getBuySPMaxTimes())
        return (void)co::showTipText(LocalizedString("heroDetail.spBuyTimesLimitTip"));
    const PlayerData::Purchase purchase = getBuySkillPointConf();
    const auto buy = bind([this] {
        dispatcher.doAction(request::GET_SKILL_POINT, {}, bind([this] {
                                showPoints();
                                showRows();
                            }));
    });
    openWindow<CostTipDialog>(LocalizedString("skill.buySptip", purchase.amount), purchase.price, "diamond", buy,
                              [] { openScreen(Screen::Recharge); });
}

// --- the tutorial

void HeroSkillLayer::checkGuide() {
    if (guideData->getStep() != SKILL_CLICK_SKILL_ITEM) return;
    Node* row = list_ ? list_->row(0) : nullptr;
    if (!row) return;
    // The first level costs no gold yet.
    const auto learn = [this] {
        if (getLeftSkillPoint() > 0 && canUpgrade(0)) {
            batch_.heroId = heroId();
            ++batch_.levels[0];
        }
        // No gold notification is posted on this path, so the rows are redrawn directly.
        showRows();
        showPoints();
        guideData->setStep(SKILL_TALK);
        guideTalk();
    };
    // tapsControl is off because learn adds the level itself; upgrade on top of it would use a
    // second point and charge gold.
    GuideHelper::guideAtNode(row->find("skillUpItem"), LocalizedString("guide.tip17"), learn,
                             {.swallowTouches = true, .ani = true, .tapsControl = false});
}

void HeroSkillLayer::guideTalk() {
    // The row is looked up again, since showRows has reloaded the list after the first pointer was
    // set.
    Node* row = list_ ? list_->row(0) : nullptr;
    if (!row) return;
    GuideOptions options{.swallowTouches = true, .anywhere = true};
    options.offset = {350 * retina, -150 * retina};
    options.bindingType = GuideOptions::Left;
    GuideHelper::guideAtNode(
        row->find("skillUpItem"), LocalizedString("guide.tip18"), [] { guideData->setStep(GUIDE_END); }, options);
}
