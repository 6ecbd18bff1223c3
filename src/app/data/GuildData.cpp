/*
 * Keeps what the server last told of the player's guild and derives from it the lists that screens
 * show. Replies reach fromDic, which replaces the parts they contain, announces four of them, and
 * hands the raid's warehouse to the base class GuildLoot. The getters for members, applicants,
 * mercenaries and loot candidates build and sort a new list at each call, so a list fetched
 * earlier does not follow later replies. Mercenary lists combine the camp in allEmploy_ with the
 * hires in employ_ and the player's level.
 */
#include "app/data/GuildData.h"

#include <algorithm>
#include <functional>
#include <tuple>

#include "app/data/ConfigureStorage.h"
#include "app/data/CrusadeData.h"
#include "app/data/GuideData.h"
#include "app/data/PlayerData.h"
#include "app/util/DateUtil.h"
#include "app/util/Globle.h"
#include "app/util/NotifyName.h"
#include "platform/Settings.h"

Module<GuildData> guildData{"app/data/GuildData"};

namespace {

void replace(Value& stored, const Value& told) {
    if (!told.isAbsent()) stored = told;
}

// Of a list, or of a table with any keys.
std::vector<Value> recordsOf(const Value& told) {
    if (told.isList()) return told.rows();
    std::vector<Value> records;
    for (const auto& [key, record] : told.entries()) records.push_back(record);
    return records;
}

}  // namespace

GuildData::GuildData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void GuildData::fromDic(const Value& reply) {
    const Value info = reply["info"];
    const auto take = [&](Value& stored, const char* key, const Notification<>& changed) {
        // A part that the reply leaves out stays as it was and brings no notice. One that it holds
        // replaces the old part whole and is announced before the next is taken.
        if (info[key].isAbsent()) return;
        stored = info[key];
        notifications.post(changed);
    };
    take(applyRecord_, "applyRecord", NOTI_APPLY_RECORD);
    take(leaguePlayer_, "leaguePlayer", NOTI_LEAGUE_PLAYER);
    take(league_, "league", NOTI_LEAGUE);
    take(member_, "member", NOTI_MEMBER);
    replace(condottiere_, info["condottiere"]);
    replace(allEmploy_, info["allEmploy"]);
    replace(employ_, info["employ"]);
    updateLeagueWareHouse(info["leagueStage"]);
    // Comes after leaguePlayer is taken, which would overwrite the sum. With 100 stored, a gain of
    // 50 and a pay of 20 leave 130.
    addGoldRaid(info["gain"]["goldRaid"].number() - info["pay"]["goldRaid"].number());
}

void GuildData::addGoldRaid(double amount) {
    if (amount != 0) leaguePlayer_.set("goldRaid", getGoldRaid() + amount);
}

void GuildData::clearData() {
    // Each gets an empty table of its own. Without a name in league_, hasGuild turns false;
    // condottiere_ and allEmploy_ are kept.
    for (Value* stored : {&league_, &leaguePlayer_, &member_, &applyRecord_, &employ_}) *stored = Value::table();
    clearWareHouse();
}

void GuildData::leaveFor(const Value& guilds) {
    // Has to come first, because it empties league_ too.
    clearData();
    league_ = guilds;
}

// --- members

namespace {

// Copies, in this order; equals by their ids.
template <class Order>
std::vector<Value> sorted(const Value& members, Order order) {
    std::vector<Value> copies;
    for (const Value& member : recordsOf(members)) copies.push_back(member.copy());
    // The sort is ascending, so an order that wants the highest first returns a negated number.
    // The id makes the result independent of the order in which the server listed the members.
    std::ranges::stable_sort(copies, {},
                             [&](const Value& member) { return std::tuple(order(member), member["id"].number()); });
    return copies;
}

double activityOn(const Value& member, std::int64_t time) {
    return member["everyActivityValue"][DateUtil::formatDateTime(time)].number();
}

}  // namespace

std::vector<Value> GuildData::getMemberData() const {
    // Duty counts before level: an elder of level 30 stands before a plain member of level 50.
    return sorted(member_, [](const Value& member) { return std::tuple(dutyOf(member), -member["level"].number()); });
}

std::vector<Value> GuildData::getLastLoginMemberData() const {
    return sorted(member_, [](const Value& member) { return -member["lastLoingTime"].number(); });
}

std::vector<Value> GuildData::getActivityValueMemberData() const {
    return sorted(member_, [](const Value& member) { return -getSevenDaysActivityValue(member); });
}

Value GuildData::getMember(const Value& id) const {
    const std::vector<Value> members = recordsOf(member_);
    const auto found = std::ranges::find_if(members, [&](const Value& member) { return member["id"].sameId(id); });
    return found == members.end() ? Value() : *found;
}

double GuildData::getTodayActivityValue() const { return activityOn(leaguePlayer_, globle->loginTime); }

double GuildData::getSevenDaysActivityValue(const Value& member) {
    double points = 0;
    // Counts the day of the login and the six before it, not a calendar week.
    for (int day = 0; day < 7; ++day) points += activityOn(member, globle->loginTime - day * DateUtil::secondsADay);
    return points;
}

std::vector<Value> GuildData::getApplyRecordData() const {
    // The constant leaves the id to decide, the lowest first.
    return sorted(applyRecord_, [](const Value&) { return 0; });
}

std::optional<GuildData::Worship> GuildData::getWorship() const {
    const Value told = leaguePlayer_["worship"];
    if (!told) return {};
    Worship worship{told["count"].whole(), {}};
    for (const Value& target : told["targets"].rows()) worship.targets.push_back(target.text());
    return worship;
}

// --- mercenaries

bool GuildData::canEmployGuide() const { return canHire() && !settings.get(getUseEmployGuideKey()).flag(); }

bool GuildData::hasHiredFrom(const Value& lenderId) const {
    const auto parts = employ_.entries();
    // Lender ids are keys one level down, inside the tables that employ_ holds, so each table has
    // to be asked.
    return std::any_of(parts.begin(), parts.end(), [&](const auto& part) { return part.second.has(lenderId.text()); });
}

namespace {

auto strength(const Value& hero) {
    // Compared from left to right: level 40 with one star outranks level 39 with five, and the
    // cost decides only when all else is equal.
    return std::tuple(hero["level"].number(), hero["starLevel"].number(), hero["rankLevel"].number(),
                      hero["employCost"].number());
}

// What this member lends, with his id and name.
std::vector<Value> lentBy(const Value& lender) {
    std::vector<Value> heroes;
    for (const auto& [key, hero] : lender.entries()) {
        // Passes over the lender's own id and name, which lie beside the heroes.
        if (!hero.isTable()) continue;
        // Copied before the lender's id and name are written, so that the stored camp keeps its
        // records as told.
        Value mercenary = heroes.emplace_back(hero.copy());
        mercenary.set("id", lender["id"]);
        mercenary.set("name", lender["name"]);
    }
    return heroes;
}

}  // namespace

std::vector<Value> GuildData::getAllEmployData(const HeroData::Limits& limits) const {
    std::vector<Value> mercenaries;
    for (const Value& lender : recordsOf(allEmploy_)) {
        const bool isHired = hasHiredFrom(lender["id"]);
        // The player's own heroes are left out, unless employ_ holds his id; then they are listed
        // as unableHire.
        if (lender["id"].sameId(playerData->getId()) && !isHired) continue;
        for (Value& mercenary : lentBy(lender)) {
            if (!limits.admit(mercenary)) continue;
            if (isHired) mercenary.set("unableHire", true);
            mercenaries.push_back(mercenary);
        }
    }
    std::ranges::stable_sort(mercenaries, std::greater(), [](const Value& hero) {
        // True sorts before false under std::greater, so strength only decides within each group.
        // For a player of level 30, a hero of level 28 comes before one of level 45, whom he
        // cannot hire yet.
        const bool isHireable = !hero["unableHire"] && hero["level"].whole() <= playerData->getLevel();
        return std::tuple(isHireable, strength(hero));
    });
    return mercenaries;
}

std::vector<Value> GuildData::getCrusadeEmployData(const HeroData::Limits& limits) const {
    const Value hired = crusadeData->getEmployedHeroInfo();
    if (!hired) return getAllEmployData(limits);
    // The limits apply to the hired hero as well, so the list can be empty although he is hired.
    return limits.admit(hired) ? std::vector{hired} : std::vector<Value>();
}

std::vector<Value> GuildData::getAllEmployIncludeSelfData() const {
    std::vector<Value> mercenaries;
    for (const Value& lender : recordsOf(allEmploy_))
        for (Value& mercenary : lentBy(lender)) mercenaries.push_back(mercenary);
    std::ranges::stable_sort(mercenaries, std::greater(), strength);
    return mercenaries;
}

std::vector<Value> GuildData::getCanHireHeroData() const {
    std::vector<Value> heroes = heroData->getOwnedHeros();
    const std::vector<Value> lent = recordsOf(condottiere_);
    // Leaves the owned heroes that fill no slot of condottiere_ yet, compared by heroId.
    std::erase_if(heroes, [&](const Value& hero) {
        return std::ranges::any_of(
            lent, [&](const Value& slot) { return slot["heroInfo"]["heroId"].sameId(hero["heroId"]); });
    });
    return heroes;
}

// --- loot

GuildData::Candidates GuildData::getWareHouseDistributeList(std::string_view itemId) const {
    Candidates candidates;
    // Keeps the order of the line, and takes only the player out of each application.
    for (const Value& one : getWareHouseProposerInfo(itemId)) candidates.waiting.push_back(one["player"]);
    for (const Value& member : getMemberData()) {
        const bool isWaiting =
            std::ranges::any_of(candidates.waiting, [&](const Value& one) { return one["id"].sameId(member["id"]); });
        if (!isWaiting) candidates.others.push_back(member.copy());
    }
    // Sorted anew because getMemberData puts officers first; here duty does not count, and the
    // lower id wins between equal levels.
    std::ranges::stable_sort(candidates.others, {}, [](const Value& member) {
        return std::tuple(-member["level"].number(), member["id"].number());
    });
    return candidates;
}

Value getTeamRuleConfig() { return config("raid_rule"); }

// --- the rules

int getMaxMemberAmount() { return config("guild_else")["memberAmount"].whole(); }
int getJoinGuildMinLevel() { return config("guild_else")["joinMin"].whole(); }
int getJoinGuildMaxLevel() { return config("guild_else")["joinMax"].whole(); }
// 80 applies when the game data gives no length.
std::size_t getCharActerLength() { return static_cast<std::size_t>(config("guild_else")["characterlength"].whole(80)); }

Value getGulidIconConf() { return config("guild_icon"); }

std::vector<std::string> getGuildEmployRuleConf() { return configTexts("guild_employRule"); }

WorshipOption getWorshipAwardInfo(int option) {
    const Value row = config("guild_worship")[std::to_string(option)];
    // A cost that is no table becomes an empty one, so callers can go through it without a check.
    return {row["cost"].isTable() ? row["cost"] : Value::table(), row["gain"]["strength"].number()};
}
