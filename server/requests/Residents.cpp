// How the residents live. Number 300 has played every day for two months and goes on like that; number 1 has just come
// and takes his time. Each has what a player has after as many days, so that newcomers find equals at the end of every
// list and veterans at its top. Once a week he catches up with the calendar.

#include "server/requests/Residents.h"
#include "app/battle/FightTables.h"

#include <algorithm>
#include <array>
#include <random>
#include <unordered_map>

#include "app/battle/FightPower.h"
#include "server/Fights.h"
#include "server/WallClock.h"
#include "server/requests/Families.h"
#include "server/requests/Profile.h"

namespace {

constexpr double longestStay = 60;
// What a day's stamina brings.
constexpr double experienceADay = 700;
constexpr int equipSlots = 6;
constexpr std::size_t teams = 3;

// --- what a resident has at a level

struct Roster {
    std::vector<std::string> front, others;
};

// Heroes in an order of his own. Those who are born with more stars come to him later.
Roster rosterOf(const Tables& tables, std::int64_t number, int level) {
    const int mostBorn = std::clamp(level / 15, 1, 3);
    Roster roster;
    tables["item_soul"].eachEntry([&](std::string_view, const Value& soul) {
        const Value hero = tables["heroConfig_hero"][soul["hero"].text()];
        if (hero["summonStar"].whole() > mostBorn) return;
        (hero["position"].whole() == 0 ? roster.front : roster.others).push_back(soul["hero"].text());
    });
    std::mt19937 chance(static_cast<unsigned>(number));
    std::shuffle(roster.front.begin(), roster.front.end(), chance);
    std::shuffle(roster.others.begin(), roster.others.end(), chance);
    return roster;
}

int rankAt(const Tables& tables, const std::string& hero, int level) {
    const int highest = tables["heroRank_else"]["up"]["set"].whole();
    const auto wearLevel = [&](int rank) {
        return tables["item_equip"][tables.equip(hero, rank, 0)]["WearLv"].whole();
    };
    int rank = 1;
    while (rank < highest && wearLevel(rank + 1) <= level) ++rank;
    return rank;
}

// `behind` others of the team: the first ones are looked after best.
Value trained(const Tables& tables, const std::string& id, int level, int behind) {
    Value skills = Value::table(), equip = Value::table();
    for (const Value& slot : tables["heroConfig_skillUnlock"].rows())
        skills.set(std::to_string(skills.size()), std::max(1, level - behind - slot["lvLimit"].whole()));
    for (int slot = 0; slot < equipSlots; ++slot) {
        const bool isWorn = slot + behind < equipSlots;
        equip.set(std::to_string(slot), isWorn ? Value::table({{"enchantExp", Value::table({{"expAll", 0}})}}) : "");
    }
    const int rank = rankAt(tables, id, level);
    return Value::table({{"heroId", id},
                         {"level", level},
                         {"starLevel", tables["heroConfig_hero"][id]["summonStar"]},
                         {"rankLevel", std::max(1, behind < 3 ? rank : rank - 1)},
                         {"skills", skills},
                         {"equip", equip}});
}

void dress(const Tables& tables, std::int64_t number, int level, Value card) {
    std::mt19937 chance(static_cast<unsigned>(number));
    const std::vector<Value> heads = tables["playerHead_default"].rows();
    card.set("headIcon", heads[chance() % heads.size()]["head"]);
    // One in three spends a little, and more with the years.
    const int vipLevel = chance() % 3 == 0 ? level / static_cast<int>(8 + chance() % 40) : 0;
    card.set("vipScore", tables["vip_config"].at(static_cast<std::size_t>(vipLevel))["score"]);
    for (const Value& frame : tables["playerk_rank"].rows()) {
        const Value condition = frame["unlockCondition"];
        if (!condition["pvp"] && vipLevel >= condition["vip"].whole()) card.set("headFrame", frame["playerk"]);
    }
}

// --- how they live

// Half as keen is a quarter as far. So players with half an hour a day keep their equals, too.
double daysPlayed(Game& game, std::int64_t number, std::int64_t now) {
    const double zeal = static_cast<double>(number) / static_cast<double>(countResidents(game));
    const std::int64_t passed = secondsSince(game.documents.open("town", "residents"), "since", now);
    return zeal * zeal * (zeal * longestStay + static_cast<double>(passed) / secondsADay);
}

int opensAt(const Tables& tables, const char* feature) {
    return tables["levelGuide_open"][feature]["condition"]["level"].whole(1);
}

void catchUp(Game& game, std::int64_t number, std::int64_t now) {
    const Tables& tables = game.tables;
    const std::string id = std::to_string(number);
    const int level = tables.teamLevel(experienceADay * daysPlayed(game, number, now));
    Value card = game.documents.open("card", id);
    card.set("id", number);
    const Value name = game.residents["names"].at(static_cast<std::size_t>(number - 1));
    card.set("name", name);
    // Another one when the town has changed its language.
    if (Value owner = ownerOf(game, name.text()); !owner.has("player")) owner.set("player", number);
    card.set("level", level);
    dress(tables, number, level, card);

    std::int64_t topFive = 0, power = 0, stars = 0;
    for (std::size_t team = 0; team < teams; ++team) {
        for (const Value& hero : teamOfResident(tables, number, level, team).rows()) {
            power += static_cast<std::int64_t>(ed::getHeroFP(*tables.fights, hero));
            if (team == 0) stars += hero["starLevel"].integer();
        }
        if (team == 0) topFive = power;
    }
    game.rankings.set("topFive", id, topFive);
    // The others are many, and little trained.
    game.rankings.set("power", id, power + topFive * level / 200);
    game.rankings.set("stars", id, stars + level / 2);
    if (level >= opensAt(tables, "arena")) game.rankings.append("arena", id);
    if (level >= opensAt(tables, "peakArena")) game.rankings.append("peak", id);
    // Also of those who have become weaker since.
    if (game.rankings.place("peak", id) > 0) game.rankings.set("peakPower", id, power);
}

// Before the first player can meet anybody; the log-in does not wait for it.
void moveIn(Call& call) {
    Game& game = call.game;
    if (call.player.level() < 2 || game.documents.look("town", "residents")) return;
    game.documents.open("town", "residents").set("since", call.now);
    // The strongest begins as the first of the arena.
    for (std::int64_t number = countResidents(game); number > 0; --number) catchUp(game, number, call.now);
    for (const auto& [id, guild] : game.residents["guilds"].entries())
        for (const Value& member : guild["members"].rows()) game.documents.open("card", member.text()).set("guild", id);
}

// Who is stronger than the resident above him takes his place, one place a day.
void climb(Game& game, std::string_view arena) {
    std::unordered_map<std::string, std::int64_t> strength;
    for (const Ranked& one : game.rankings.all("topFive")) strength[one.id] = one.score;
    const std::vector<Ranked> places = game.rankings.all(arena);
    for (std::size_t i = 1; i < places.size(); ++i) {
        const std::string &above = places[i - 1].id, &below = places[i].id;
        if (!isResident(game, above) || !isResident(game, below) || strength[below] <= strength[above]) continue;
        game.rankings.swap(arena, below, above);
        ++i;
    }
}

void liveOn(Game& game, std::int64_t day) {
    if (!game.documents.look("town", "residents")) return;
    for (std::int64_t number = 1 + wallClock(day).day % 7; number <= countResidents(game); number += 7)
        catchUp(game, number, day);
    for (const char* arena : {"arena", "peak"}) climb(game, arena);
}

}  // namespace

Value teamOfResident(const Tables& tables, std::int64_t number, int level, std::size_t team) {
    const Roster roster = rosterOf(tables, number, level);
    // The second team is a third behind, the last one two: nobody has time for fifteen heroes.
    const int trainedTo = std::max(1, level - static_cast<int>(team) * level / 3);
    Value heroes = Value::table();
    const auto add = [&](const std::vector<std::string>& from, std::size_t count) {
        for (std::size_t i = 0; i < count; ++i) {
            const int behind = static_cast<int>(heroes.size());
            heroes.set(std::to_string(behind),
                       trained(tables, from[(team * count + i) % from.size()], trainedTo, behind));
        }
    };
    add(roster.front, 2);
    add(roster.others, 3);
    return heroes;
}

Family residents() { return {.tellState = moveIn, .follow = moveIn, .due = {{newDay, liveOn}}}; }
