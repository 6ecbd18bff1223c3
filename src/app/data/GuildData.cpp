#include "app/data/GuildData.h"

#include <algorithm>
#include <tuple>

#include "app/data/ConfigureStorage.h"
#include "app/data/GuideData.h"
#include "app/data/PlayerData.h"
#include "app/util/NotifyName.h"
#include "platform/Settings.h"

Module<GuildData> guildData{"app/data/GuildData"};

namespace {

void replace(Value& stored, const Value& told) {
    if (!told.isAbsent()) stored = told;
}

bool passes(const Value& hero, const HeroData::Limits& limits) {
    const std::string id = hero["heroId"].text();
    return (limits.pos < 0 || getHeroPosById(id) == limits.pos) &&
           (limits.sex < 0 || getHeroSexById(id) == limits.sex) && hero["level"].whole() >= limits.level;
}

}  // namespace

GuildData::GuildData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void GuildData::fromDic(const Value& reply) {
    const Value info = reply["info"];
    replace(league_, info["league"]);
    replace(leaguePlayer_, info["leaguePlayer"]);
    replace(member_, info["member"]);
    replace(allEmploy_, info["allEmploy"]);
    replace(employ_, info["employ"]);
    updateLeagueWareHouse(info["leagueStage"]);
}

void GuildData::clearData() {
    for (Value* stored : {&league_, &leaguePlayer_, &member_, &allEmploy_, &employ_}) *stored = Value::table();
    clearWareHouse();
}

bool GuildData::canOpenTeamChapter() const {
    constexpr int ordinaryMember = 3;
    return leaguePlayer_["duty"].whole(ordinaryMember) < ordinaryMember;
}

std::vector<Value> GuildData::getMemberData() const {
    std::vector<Value> members;
    for (const auto& [key, member] : member_.entries()) members.push_back(member.copy());
    std::ranges::stable_sort(members, {}, [](const Value& member) {
        return std::tuple(member["duty"].number(3), -member["level"].number(), member["id"].number());
    });
    return members;
}

bool GuildData::canEmployGuide() const { return canHire() && !settings.get(getUseEmployGuideKey()).flag(); }

bool GuildData::hasHiredFrom(const Value& lenderId) const {
    const auto parts = employ_.entries();
    return std::any_of(parts.begin(), parts.end(), [&](const auto& part) { return part.second.has(lenderId.text()); });
}

std::vector<Value> GuildData::getAllEmployData(const HeroData::Limits& limits) const {
    std::vector<Value> mercenaries;
    for (const Value& lender : allEmploy_.rows()) {
        const Value id = lender["id"];
        const bool isHired = hasHiredFrom(id);
        if (id.sameId(playerData->getId()) && !isHired) continue;
        for (const auto& [key, hero] : lender.entries()) {
            if (!hero.isTable() || !passes(hero, limits)) continue;
            Value mercenary = mercenaries.emplace_back(hero.copy());
            mercenary.set("id", id);
            mercenary.set("name", lender["name"]);
            if (isHired) mercenary.set("unableHire", true);
        }
    }
    const auto order = [](const Value& hero) {
        const bool isHireable = !hero["unableHire"] && hero["level"].whole() <= playerData->getLevel();
        return std::tuple(isHireable, hero["level"].number(), hero["starLevel"].number(), hero["rankLevel"].number(),
                          hero["employCost"].number());
    };
    std::stable_sort(mercenaries.begin(), mercenaries.end(),
                     [&](const Value& a, const Value& b) { return order(a) > order(b); });
    return mercenaries;
}

GuildData::Candidates GuildData::getWareHouseDistributeList(std::string_view itemId) const {
    Candidates candidates;
    for (const Value& one : getWareHouseProposerInfo(itemId)) candidates.waiting.push_back(one["player"]);
    for (const Value& member : getMemberData()) {
        const bool isWaiting =
            std::ranges::any_of(candidates.waiting, [&](const Value& one) { return one["id"].sameId(member["id"]); });
        if (!isWaiting) candidates.others.push_back(member.copy());
    }
    std::ranges::stable_sort(candidates.others, {}, [](const Value& member) {
        return std::tuple(-member["level"].number(), member["id"].number());
    });
    return candidates;
}

Value getTeamRuleConfig() { return config("raid_rule"); }
