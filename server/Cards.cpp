/*
 * Builds the card of a player out of his profile and heroes, and answers what others ask about him
 * from that card alone. renewCard copies the looks, then has showHeroes work out the line-ups and
 * enter the player's scores in the rankings, so cards and rankings move together. renewWhenChanged
 * does this only when the reply or a look shows a change. Readers such as defendersOf and personOf
 * go to the stored card, so whatever is not renewed stays old for them.
 */
#include "server/Cards.h"

#include <algorithm>

#include "app/battle/FightPower.h"
#include "app/battle/FightTables.h"
#include "server/Fights.h"
#include "server/requests/Families.h"
#include "server/requests/Residents.h"

namespace {

constexpr std::size_t best = 5;
constexpr std::int64_t longestRanking = 50;
// What everybody sees of a player; all but the level stand in his profile.
constexpr const char* looks[] = {"id", "name", "level", "headIcon", "headFrame", "vipScore"};

// From the strongest hero on.
std::vector<std::pair<double, Value>> byFightPower(const Call& call) {
    std::vector<std::pair<double, Value>> heroes;
    for (const auto& [id, hero] : call.player.heros().entries())
        heroes.emplace_back(ed::getHeroFP(*call.tables.fights, hero), hero);
    // Stable, so that heroes of equal power keep their order and the best team does not change by
    // itself.
    std::ranges::stable_sort(heroes, std::greater(), [](const auto& one) { return one.first; });
    return heroes;
}

// Those in the guild's camp.
void showLentHeroes(const Call& call, Value card) {
    const Value guild = call.game.documents.look("guild", card["guild"].text());
    std::vector<Value> lent;
    // The guild's record gives only the ids; the heroes are taken from the player as they are now.
    for (const auto& [id, terms] : guild["members"][call.player.id()]["lent"].entries())
        lent.push_back(call.player.heros()[id]);
    card.set("lent", lineUpOf(call.tables, lent));
}

void showHeroes(const Call& call, Value card) {
    const auto heroes = byFightPower(call);
    double all = 0, strongest = 0;
    std::int64_t stars = 0;
    std::vector<Value> team;
    for (const auto& [power, hero] : heroes) {
        all += power;
        stars += hero["starLevel"].integer();
        // The sums above go on for the heroes that no longer fit the team. With powers 90, 80, 70,
        // 60, 50, 40 and 30, `all` becomes 420 and `strongest` 350.
        if (team.size() == best) continue;
        strongest += power;
        team.push_back(hero);
    }
    Value defenders = Value::table({{"best", lineUpOf(call.tables, team)}});
    double atThePeak = 0;
    for (const auto& [place, ids] : call.player.part("defenders").entries()) {
        team.clear();
        for (const Value& id : ids.rows()) {
            const Value hero = call.player.heros()[id.text()];
            // A chosen hero that the player does not have is left out, and the others still stand.
            if (!hero) continue;
            team.push_back(hero);
            // Added up over all waves.
            if (place.starts_with("peak.")) atThePeak += ed::getHeroFP(*call.tables.fights, hero);
        }
        defenders.set(place, lineUpOf(call.tables, team));
    }
    card.set("defenders", defenders);
    showLentHeroes(call, card);

    const std::string id = call.player.id();
    // Without heroes in the peak waves, nothing is entered here and an earlier score stays.
    if (atThePeak > 0) call.game.rankings.set("peakPower", id, static_cast<std::int64_t>(atThePeak));
    call.game.rankings.set("power", id, static_cast<std::int64_t>(all));
    call.game.rankings.set("topFive", id, static_cast<std::int64_t>(strongest));
    call.game.rankings.set("stars", id, stars);
}

Value looksOf(const Call& call) {
    Value seen = Value::table();
    for (const char* field : looks) seen.set(field, call.player.profile()[field]);
    // Replaces what the loop has taken from the profile, where the level does not stand.
    seen.set("level", call.player.level());
    return seen;
}

void renewWhenChanged(Call& call) {
    const Value card = call.game.documents.look("card", call.player.id());
    bool isNew = call.info.has("heroInfo") || call.info["gain"].has("heros");
    looksOf(call).eachEntry([&](std::string_view field, const Value& value) { isNew |= card[field] != value; });
    if (isNew) renewCard(call);
}

}  // namespace

void renewCard(Call& call) {
    // Fields that are not set here stay, such as `guild`, which showLentHeroes reads from this
    // card.
    Value card = call.game.documents.open("card", call.player.id());
    looksOf(call).eachEntry([&](std::string_view field, const Value& value) { card.set(field, value); });
    showHeroes(call, card);
}

Value defendersOf(Game& game, std::string_view id, const std::string& place) {
    const Value card = game.documents.look("card", id);
    if (isResident(game, id)) {
        // "peak.2" gives team 2, and "arena" gives 0. After "peak." a number has to follow, or
        // std::stoul throws.
        const std::size_t team = place.starts_with("peak.") ? std::stoul(place.substr(5)) : 0;
        return teamOfResident(game.tables, card["id"].integer(), card["level"].whole(), team);
    }
    const Value defenders = card["defenders"];
    return defenders[defenders.has(place) ? place : "best"];
}

void chooseDefenders(Call& call, const std::string& place, const std::vector<Value>& heroes) {
    Value ids = Value::list();
    // Only the ids are kept, so that each renewal shows the heroes as they have grown since.
    for (const Value& hero : heroes) ids.append(hero["heroId"]);
    call.player.part("defenders").set(place, ids);
    renewCard(call);
}

Value personOf(Game& game, std::string_view id) {
    const Value card = game.documents.look("card", id);
    Value person = Value::table();
    for (const char* field : looks) person.set(field, card[field]);
    // Only the answer gets this name; the card stays without one.
    if (card["name"].text().empty()) person.set("name", game.text("server.newcomer"));
    person.set("leagueName", game.documents.look("guild", card["guild"].text())["name"].text());
    return person;
}

void tellRanking(Call& call, std::string_view list, std::string_view field, Describe describe, const std::string& own) {
    const auto entry = [&](const Ranked& one) {
        // The table is written to below, so `describe` has to return one of its own, as personOf
        // does.
        Value told = describe(call.game, one.id);
        if (!field.empty()) told.set(field, one.score);
        return told;
    };
    Value ranking = Value::table();
    for (const Ranked& one : call.game.rankings.from(list, 1, longestRanking)) {
        Value told = entry(one);
        if (one.id == own) told.set("isSelf", 1);
        ranking.set(std::to_string(one.place), told);
    }
    call.info.set("ranking", ranking);

    Value self = Value::table();
    // Found beyond the fiftieth place too. Place 0 means that the asker is not in the list, and
    // `self` stays empty.
    if (const Ranked one = call.game.rankings.find(list, own); one.place) {
        self = entry(one);
        self.set("currentRank", one.place);
        // Positive for a climb: from 8 yesterday to 5 now gives 3. Without a place yesterday there
        // is nothing to compare.
        if (one.yesterday) self.set("rankChange", one.yesterday - one.place);
    }
    call.info.set("pvpPlayerInfo", self);
}

Family cards() { return {.tellState = renewCard, .follow = renewWhenChanged}; }
