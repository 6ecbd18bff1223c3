/*
 * Keeps what guilds compare in the raid and tells it to clients. Each of the three keepers opens a
 * `feats` record, under a stage or under a chapter, and writes only if the new result beats or
 * fills what stands there. tellFeats joins the stage's record with that of its chapter in one
 * answer. Guild cards are stored as they were at the time, while players are looked up anew for
 * each answer.
 */
#include "server/requests/RaidFeats.h"

#include <algorithm>

#include "server/Cards.h"

namespace {

constexpr std::size_t keptFights = 20;

// As it was then: guilds change their names, and go.
Value guildCard(Game& game, const std::string& guild) {
    const Value record = game.documents.look("guild", guild);
    return Value::table({{"leagueId", guild}, {"leagueName", record["name"]}, {"leagueIcon", record["icon"]}});
}

}  // namespace

void keepDamage(Game& game, const std::string& stage, const RaidFight& fight) {
    Value feats = game.documents.open("feats", stage);
    std::vector<Value> best = feats["highest"].rows();
    const auto own = std::ranges::find_if(best, [&](const Value& one) { return one["player"].sameId(fight.player); });
    if (own != best.end()) {
        // An equal result changes nothing, so the earlier heroes and guild card stay.
        if ((*own)["damage"].number() >= fight.damage) return;
        best.erase(own);
    }
    // Searched only after the erase, which makes older iterators invalid. The list falls by damage
    // and equals keep their order: a new 700 among 900, 700, 500 goes behind the old 700.
    const auto place =
        std::ranges::find_if(best, [&](const Value& one) { return one["damage"].number() < fight.damage; });
    best.insert(place, Value::table({{"player", fight.player},
                                     {"league", guildCard(game, fight.guild)},
                                     {"heros", fight.heroes},
                                     {"damage", fight.damage}}));
    // In a full list a result weaker than all the others was added as number 21 and drops out
    // again here.
    if (best.size() > keptFights) best.resize(keptFights);
    feats.set("highest", Value::list(std::move(best)));
}

void keepFirstVictory(Game& game, const std::string& stage, const RaidFight& fight, std::int64_t now) {
    Value feats = game.documents.open("feats", stage);
    if (feats["first"]) return;
    feats.set("first",
              Value::table({{"player", fight.player}, {"league", guildCard(game, fight.guild)}, {"time", now}}));
}

void keepFastest(Game& game, const std::string& chapter, const std::string& guild, std::int64_t begin,
                 std::int64_t end) {
    Value feats = game.documents.open("feats", chapter);
    const Value fastest = feats["fastest"];
    // The first clear goes in unopposed; later ones must be faster by at least a second.
    if (fastest && fastest["seconds"].integer() <= end - begin) return;
    feats.set("fastest", Value::table({{"league", guildCard(game, guild)}, {"seconds", end - begin}, {"time", end}}));
}

void tellFeats(Call& call) {
    const std::string stage = call.text(0);
    // `fastest` is kept by chapter, not by stage, so the stage's `pageID` leads to it.
    const Value fastest =
        call.game.documents.look("feats", call.tables.row("raid_stage", stage)["pageID"].text())["fastest"];
    const Value feats = call.game.documents.look("feats", stage), first = feats["first"];
    Value fastLeaguer = fastest["league"].copy(), firstKiller = Value::table(), highest = Value::table();
    if (fastest) fastLeaguer.set("time", fastest["time"]);
    if (first)
        firstKiller = Value::table({{"player", personOf(call.game, first["player"].text())},
                                    {"league", first["league"]},
                                    {"killTimes", first["time"]}});
    for (const Value& one : feats["highest"].rows())
        highest.set(std::to_string(highest.size()), Value::table({{"player", personOf(call.game, one["player"].text())},
                                                                  {"league", one["league"]},
                                                                  {"heros", one["heros"]},
                                                                  {"hightScore", one["damage"]}}));
    call.info.set("fastLeaguer", fastLeaguer);
    call.info.set("firstKiller", firstKiller);
    call.info.set("highestDamage", highest);
}
