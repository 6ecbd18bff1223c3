/*
 * Shows two pages in one window: the player's own slots for heroes on hire, and all heroes who are
 * for hire. choose() changes the page, and refresh() draws it from guildData, also after the
 * replies to sending a hero out and calling him back. opened_ holds the hero selector or the
 * details of a hero, whichever was opened last, so that a new one takes the place of the old.
 */
#include "app/scenes/GuildScene/GuildHireLayer.h"

#include "app/data/GuildData.h"
#include "app/data/VipData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/GuildScene/GuildGetCommissionLayer.h"
#include "app/scenes/HeroScene/HeroDetailLayer.h"
#include "app/ui/DespLayer.h"
#include "app/ui/GameCommon.h"
#include "app/ui/HeroSelector.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/util/DateUtil.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"

namespace {

// In minutes; callBack() turns the player away before a hero has stayed that long.
constexpr std::int64_t shortestStay = 30;

Icon iconOf(const Value& hero) {
    return createHeroIcon(hero["heroId"].text(), hero["starLevel"].whole(), hero["rankLevel"].whole(),
                          hero["level"].whole());
}

// A slot without a hero in it is free.
bool isTaken(const Value& slot) { return slot["heroInfo"].present(); }

int countTaken() {
    const std::vector<Value> slots = guildData->getCondottiereData().rows();
    return static_cast<int>(std::ranges::count_if(slots, isTaken));
}

// Tells the stay from its largest unit down to minutes. 93900 seconds give 1 day, 2 hours and 5
// minutes, 7500 give 2 hours and 5 minutes, and 59 give the fixed text for less than a minute.
std::string stayOf(const Value& slot) {
    const auto [days, hours, minutes, seconds] =
        DateUtil::secondGetdhms(globle->loginTime - slot["lastTime"].integer());
    if (days > 0) return LocalizedString("timer.tips.1", days, hours, minutes);
    if (hours > 0) return LocalizedString("timer.tips.2", hours, minutes);
    return minutes > 0 ? LocalizedString("timer.tips.3", minutes) : LocalizedString("guild.smallSec");
}

}  // namespace

GuildHireLayer::GuildHireLayer() : Window("GuildHireLayer", Entrance::IsThere) {
    onTap("selfHireItem", [this] { choose(false); });
    onTap("allHireItem", [this] { choose(true); });
    onTap(
        "despItem", [this] { explainRules("guild", getGuildEmployRuleConf(), this); }, 0.3);
    onTap("sendItem", &GuildHireLayer::sendItemHandler, 0.3);
    refresh();
}

void GuildHireLayer::choose(bool showsAll) {
    // A tap on the page that is already shown must not build its list anew.
    if (showsAll == showsAll_) return;
    showsAll_ = showsAll;
    refresh();
}

void GuildHireLayer::refresh() {
    const auto look = [this](const char* button, bool isChosen) {
        owner.get<Button>(button)->setImages(isChosen ? "guild_hire_tab_selected.png" : "guild_hire_tab_normal.png");
    };
    look("selfHireItem", !showsAll_);
    look("allHireItem", showsAll_);
    setShown("selfHireLayer", !showsAll_);
    setShown("allHireLayer", showsAll_);
    showsAll_ ? showAll() : showOwn();
}

// --- the player's own

void GuildHireLayer::showOwn() {
    setText("hireNum", formatText("%d/%d", countTaken(), getGuildMercenaryNum()));
    // One row for each slot the player may have, taken or free. The limit is passed as a function,
    // not as a number.
    showCells(owner.node("tableViewRect"), "GuildHireTableViewCell", getGuildMercenaryNum,
              [this](int slot, Panel& row) { fillSlot(slot, row); });
}

void GuildHireLayer::fillSlot(int slot, Panel& row) {
    // Slots are found by their number as text, so the first row reads "0".
    const Value held = guildData->getCondottiereData()[std::to_string(slot)];
    row.setShown("callbackLayer", isTaken(held));
    row.setShown("sendLayer", !isTaken(held));
    // Set for a taken slot as well: sendItemHandler() counts the slots itself and shows a tip when
    // none is free.
    row.onTap([this] { sendItemHandler(); });
    if (!isTaken(held)) return;
    row.put("heroIcon", iconOf(held["heroInfo"]));
    row.setText("earnedMoney", held["rewards"].number());
    row.setText("timeLabel", stayOf(held));
    row.onTap("backItem", [this, slot] { callBack(slot); });
}

void GuildHireLayer::sendItemHandler() {
    if (countTaken() >= getGuildMercenaryNum()) return (void)co::showTipText(LocalizedString("guild.dispatchHadLimit"));
    if (opened_) opened_->remove();
    // Choosing a hero only brings up the question. The request goes out when that is confirmed,
    // and the page is drawn again after the reply.
    opened_ = add<HeroSelector>(guildData->getCanHireHeroData(), [this](const Value& hero) {
        co::newConfirmDialog(LocalizedString("guild.mercenaryDesp"), bind([this, id = hero["heroId"]] {
                                 dispatcher.doAction(request::GUILD_SEND_EMPLOY, {id}, bind([this] { refresh(); }));
                             }));
    });
}

void GuildHireLayer::callBack(int slot) {
    const Value held = guildData->getCondottiereData()[std::to_string(slot)];
    // Whole minutes, rounded down: after 1799 seconds this is 29 and the tip names 1 more minute,
    // and from 1800 seconds on the request is sent.
    const std::int64_t minutes = (globle->loginTime - held["lastTime"].integer()) / 60;
    if (minutes < shortestStay)
        return (void)co::showTipText(LocalizedString("guild.hireResetTimeReturn", shortestStay - minutes));
    dispatcher.doAction(request::GUILD_BACK_TEAM, {slot}, bind([this](const Value& reply) {
                            add<GuildGetCommissionLayer>(reply["info"]);
                            refresh();
                        }));
}

// --- all who are for hire

void GuildHireLayer::showAll() {
    const std::vector<Value> heroes = guildData->getAllEmployIncludeSelfData();
    setShown("nobodyForHire", heroes.empty());
    showCells(
        owner.node("allTableViewRect"), "AllHireTableViewCell", [heroes] { return static_cast<int>(heroes.size()); },
        [this, heroes](int index, Panel& cell) { fillMercenary(heroes[static_cast<std::size_t>(index)], cell); });
}

void GuildHireLayer::fillMercenary(const Value& hero, Panel& cell) {
    cell.setText("heroName", hero["name"].text());
    cell.setText("hirePrice", hero["employCost"].number());
    cell.put("heroIcon", iconOf(hero));
    cell.onTap([this, hero] {
        dispatcher.doAction(request::GUILD_EMPLOY_DETAIL, {hero["id"], hero["heroId"]},
                            bind([this](const Value& reply) {
                                // The old window closes when the reply comes, not at the tap.
                                // After two quick taps, the window of the second reply thus
                                // replaces that of the first.
                                if (opened_) opened_->remove();
                                opened_ = add<HeroDetailLayer>(reply["info"]);
                            }));
    });
}
