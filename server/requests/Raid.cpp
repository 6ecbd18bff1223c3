// A guild's raid. Officers open chapters; one member at a time chooses heroes and fights, and the wounds stay for the
// next one.

#include "server/requests/Raid.h"

#include <algorithm>

#include "server/Cards.h"
#include "server/Fights.h"
#include "server/RaidChapter.h"
#include "server/WallClock.h"
#include "server/requests/Families.h"
#include "server/requests/Guild.h"
#include "server/requests/Mail.h"
#include "server/requests/Mercenaries.h"
#include "server/requests/Residents.h"

namespace {

constexpr std::int64_t secondsToChoose = 60, secondsToFight = 180;
constexpr std::size_t keptFeats = 20;

// --- chapters

Value chaptersOf(Value raid) {
    if (!raid["chapters"]) raid.set("chapters", Value::table());
    return raid["chapters"];
}

std::string chapterOf(const Call& call, const std::string& stage) {
    return call.tables.row("raid_stage", stage)["pageID"].text();
}

// Of the stage at this place of the parameters; open.
RaidChapter askedChapter(Call& call, std::size_t place = 0) {
    const std::string id = chapterOf(call, call.text(place));
    const Value record = chaptersOf(raidOf(call))[id];
    require(record.present(), unknownThing);
    return {call.tables, id, record};
}

std::string chapterName(const Tables& tables, const std::string& id) {
    return tables["stageConfig_page"][id]["pageName"].text();
}

// What the player himself and the guild must have done before.
void requireWayTo(const Call& call, const std::string& chapter, const Value& chapters) {
    const Value needed = call.tables.row("raid_page", chapter)["open"];
    for (const char* kind : {"normal", "elite"})
        require(!needed[kind] || call.player.part("stages").has(needed[kind].text()), raidWayClosed);
    if (!needed["raid"]) return;
    const Value before = chapters[chapterOf(call, needed["raid"].text())];
    require(before["isThrough"].integer() > 0, raidWayClosed);
}

Value triesToday(const Call& call) {
    if (!call.player.daily()["raid"]) call.player.daily().set("raid", Value::table());
    return call.player.daily()["raid"];
}

std::int64_t triesLeft(const Call& call, const std::string& chapter) {
    const std::int64_t most = call.tables["raid_page"][chapter]["dailytime"].integer();
    return std::max<std::int64_t>(0, most - call.player.daily()["raid"][chapter].integer());
}

// --- the lock: {player, since, isFighting}. While somebody fights it also holds what his enemies carry.

// Absent when nobody holds it any more. Who has left the guild holds nothing.
Value lockOf(const Call& call, const RaidChapter& chapter) {
    const Value lock = chapter.record["lock"];
    if (!lock || guildOf(call.game, lock["player"].text()) != guildOf(call)) return {};
    const std::int64_t span = lock["isFighting"] ? secondsToFight : secondsToChoose;
    return secondsSince(lock, "since", call.now) < span ? lock : Value();
}

Value toldLock(const Call& call, const RaidChapter& chapter) {
    const Value lock = lockOf(call, chapter);
    // Clients keep an old lock until they hear of another one.
    if (!lock) return Value::table({{"isEnter", "1"}});
    const std::int64_t span = lock["isFighting"] ? secondsToFight : secondsToChoose;
    return Value::table({{"isEnter", "0"},
                         {"player", personOf(call.game, lock["player"].text())},
                         {"type", lock["isFighting"] ? 1 : 0},
                         {"restOfTime", lock["since"].integer() + span - call.now}});
}

void tellChapter(Call& call, const RaidChapter& chapter) {
    Value told = chapter.told();
    told.set("remainingNum", triesLeft(call, chapter.id));
    told.set("isDoublt", toldLock(call, chapter));
    tellRaid(call, chapter.id, told);
}

void tellChapters(Call& call) {
    const Value chapters = chaptersOf(raidOf(call));
    // 1 means that there is none.
    tellRaid(call, "isHave", chapters.empty() ? 1 : 0);
    for (const auto& [id, record] : chapters.entries()) tellChapter(call, {call.tables, id, record});
}

void tellWhetherOpen(Call& call) {
    const Value raid = call.game.documents.look("raid", guildOf(call));
    tellRaid(call, "isHave", raid["chapters"].empty() ? 1 : 0);
}

void openOrReset(Call& call) {
    requireOfficer(call);
    const std::string id = chapterOf(call, call.text(0));
    Value chapters = chaptersOf(raidOf(call)), record = chapters[id];
    const bool isOpening = call.parameter(1).flag();
    // Another officer was faster.
    if (isOpening && record) return tellChapters(call);
    require(isOpening || record, unknownThing);
    requireWayTo(call, id, chapters);
    if (!record) chapters.set(id, record = Value::table());
    RaidChapter chapter(call.tables, id, record);
    require(!lockOf(call, chapter)["isFighting"], raidStageTaken);
    require(spendActivity(call.game, guildOf(call), call.tables.row("raid_page", id)["refresh"].integer()),
            tooFewActivityPoints);
    tellGuild(call);
    chapter.begin(call.now);
    if (isOpening)
        noteInGuildLog(call.game, guildOf(call), "raidOpen",
                       {call.player.profile()["name"].text(), chapterName(call.tables, id)}, call.now);
    tellChapters(call);
}

// --- what a fight leaves behind, also one of the residents

struct Attack {
    std::string player, guild;
    // Who fought, {heroId, starLevel, rankLevel}.
    Value heroes;
    // The final boss counts twice.
    double damage = 0;
};

Value guildCard(Game& game, const std::string& guild) {
    const Value record = game.documents.look("guild", guild);
    return Value::table({{"leagueId", guild}, {"leagueName", record["name"]}, {"leagueIcon", record["icon"]}});
}

// The highest damage in one fight, each player once.
void keepDamage(Game& game, const std::string& stage, const Attack& attack) {
    Value feats = game.documents.open("feats", stage);
    std::vector<Value> best = feats["highest"].rows();
    const auto own = std::ranges::find_if(best, [&](const Value& one) { return one["player"].sameId(attack.player); });
    if (own != best.end()) {
        if ((*own)["damage"].number() >= attack.damage) return;
        best.erase(own);
    }
    const auto place =
        std::ranges::find_if(best, [&](const Value& one) { return one["damage"].number() < attack.damage; });
    best.insert(place, Value::table({{"player", attack.player},
                                     {"league", guildCard(game, attack.guild)},
                                     {"heros", attack.heroes},
                                     {"damage", attack.damage}}));
    if (best.size() > keptFeats) best.resize(keptFeats);
    feats.set("highest", Value::list(std::move(best)));
}

void keepFirstVictory(Game& game, const std::string& stage, const Attack& attack, std::int64_t now) {
    Value feats = game.documents.open("feats", stage);
    if (feats["first"]) return;
    feats.set("first",
              Value::table({{"player", attack.player}, {"league", guildCard(game, attack.guild)}, {"time", now}}));
}

void celebrate(Game& game, const RaidChapter& chapter, const std::string& guild) {
    const Value row = game.tables["raid_page"][chapter.id];
    const std::int64_t end = chapter.record["endTime"].integer(), seconds = end - chapter.record["startTime"].integer();
    Value feats = game.documents.open("feats", chapter.id);
    if (!feats["fastest"] || seconds < feats["fastest"]["seconds"].integer())
        feats.set("fastest", Value::table({{"league", guildCard(game, guild)}, {"seconds", seconds}, {"time", end}}));

    const bool isQuick = seconds / secondsADay <= row["fastkill"]["day"].integer();
    const std::int64_t coins = row["coins"].integer() + (isQuick ? row["fastkill"]["award"].integer() : 0);
    for (const std::string& member : membersOf(game, guild))
        sendMail(game, member, isQuick ? "raidQuick" : "raidCleared", Value::table({{"goldRaid", coins}}), end);
    noteInGuildLog(game, guild, "raidClear", {chapterName(game.tables, chapter.id)}, end);
}

void settleAttack(Game& game, RaidChapter& chapter, const Attack& attack, std::int64_t now) {
    if (attack.damage <= 0) return;
    Value damage = chapter.record["damage"];
    damage.set(attack.player, damage[attack.player].number() + attack.damage);
    const std::string stage = chapter.stage();
    keepDamage(game, stage, attack);
    if (!chapter.isStageDone()) return;
    keepFirstVictory(game, stage, attack, now);
    chapter.moveOn(now);
    if (chapter.isCleared()) celebrate(game, chapter, attack.guild);
}

// --- loot

// {item id: count} of what an enemy carries.
Value drawPieces(Game& game, const Value& stageRow, const RaidChapter::Enemy& enemy) {
    const Value kinds = stageRow["lootDisplay"];
    const double most = stageRow["pieces"][enemy.isFinal() ? "final" : enemy.key == "boss" ? "boss" : "mob"].number();
    Value pieces = Value::table();
    for (double left = most; left > 0; --left) {
        if (std::uniform_real_distribution<>(0, 1)(game.random) >= left) continue;
        const std::string id = kinds.at(game.random() % kinds.size()).text();
        pieces.set(id, pieces[id].integer() + 1);
    }
    return pieces;
}

// --- fights

Value looksOf(const Value& hero) {
    return Value::table(
        {{"heroId", hero["heroId"]}, {"starLevel", hero["starLevel"]}, {"rankLevel", hero["rankLevel"]}});
}

// Where the player may fight now, by what he has done and what the guild has.
RaidChapter fightPlace(Call& call) {
    const RaidChapter chapter = askedChapter(call);
    requireWayTo(call, chapter.id, chaptersOf(raidOf(call)));
    if (!chapter.isCleared() && chapter.stage() == call.text(0)) return chapter;
    // His client has not heard of it; the refusal tells.
    tellChapter(call, chapter);
    throw Refused{raidMovedOn, Value::table({{"leagueStage", call.info["leagueStage"]}})};
}

void tellAskedChapter(Call& call) { tellChapter(call, askedChapter(call)); }

// Who is late learns from the answer who was faster.
void takeLock(Call& call) {
    RaidChapter chapter = fightPlace(call);
    require(triesLeft(call, chapter.id) > 0, raidTriesUsedUp);
    if (!lockOf(call, chapter))
        chapter.record.set("lock", Value::table({{"player", call.player.id()}, {"since", call.now}}));
    tellChapter(call, chapter);
}

void beginFight(Call& call) {
    RaidChapter chapter = fightPlace(call);
    const Value lock = lockOf(call, chapter), row = chapter.stageRow();
    require(!lock || (lock["player"].sameId(call.player.id()) && !lock["isFighting"]), raidStageTaken);
    require(triesLeft(call, chapter.id) > 0, raidTriesUsedUp);
    triesToday(call).set(chapter.id, triesToday(call)[chapter.id].integer() + 1);
    call.pay("strength", staminaOf(row));
    const Value hired = hire(call, 1, "raid");
    if (hired) call.info.set("hireHero", hired);

    // Clients show it falling: {wave: {enemy: {groupLoot}}}
    Value carried = Value::table(), falling = Value::table();
    for (const RaidChapter::Enemy& enemy : chapter.enemies()) {
        if (enemy.left <= 0) continue;
        const Value pieces = drawPieces(call.game, row, enemy);
        if (!carried[enemy.wave]) carried.set(enemy.wave, Value::table());
        if (!falling[enemy.wave]) falling.set(enemy.wave, Value::table());
        carried[enemy.wave].set(enemy.key, pieces);
        falling[enemy.wave].set(enemy.key, Value::table({{"groupLoot", listed(pieces)}}));
    }
    chapter.record.set("lock", Value::table({{"player", call.player.id()},
                                             {"since", call.now},
                                             {"isFighting", true},
                                             {"loot", carried},
                                             {"hired", hired ? looksOf(hired) : Value()}}));
    call.info.set("loot", falling);
    tellChapter(call, chapter);
}

Value fightersOf(const Call& call, const Value& hired) {
    Value heroes = Value::table();
    const auto add = [&](const Value& hero) { heroes.set(std::to_string(heroes.size()), looksOf(hero)); };
    for (const Value& hero : ownTeam(call, 0)) add(hero);
    if (hired) add(hired);
    return heroes;
}

// [heroes, stage, hired, {wave: {enemy: {hp}}, "final": {hp}}, damage]
void endFight(Call& call) {
    // Who was sent away meanwhile, or whose place another has taken, leaves the fight without a result.
    require(!guildOf(call).empty(), battleRefused);
    const std::string stage = call.text(1);
    const Value record = chaptersOf(raidOf(call))[chapterOf(call, stage)];
    const Value lock = record["lock"];
    require(lock["isFighting"] && lock["player"].sameId(call.player.id()) && record["currentStage"].sameId(stage),
            battleRefused);
    RaidChapter chapter(call.tables, chapterOf(call, stage), record);
    const Value row = chapter.stageRow(), reported = call.parameter(3);

    double health = 0, dealt = 0, counted = 0;
    Value found = Value::table();
    for (const RaidChapter::Enemy& enemy : chapter.enemies()) {
        health += enemy.health;
        const Value left = (enemy.isFinal() ? reported[enemy.wave] : reported[enemy.wave][enemy.key])["hp"];
        if (!left || enemy.left <= 0) continue;
        const double wounds = RaidChapter::wound(enemy, left.number(enemy.left));
        dealt += wounds;
        counted += enemy.isFinal() ? 2 * wounds : wounds;
        if (wounds < enemy.left) continue;
        for (const auto& [id, count] : lock["loot"][enemy.wave][enemy.key].entries())
            found.set(id, found[id].integer() + count.integer());
    }
    chapter.record.erase("lock");
    addToStock(raidOf(call), found);
    if (dealt > 0) {
        call.did("raid");
        call.gain("gold", static_cast<std::int64_t>(row["gold"].number() * dealt / health));
        call.gain("goldRaid", row["coins"].integer());
    }
    Value gain = call.info["gain"];
    if (!gain) call.info.set("gain", gain = Value::table());
    gain.set("wareHouse", Value::table({{"items", listed(found)}}));

    // Wounds that healed count, too, but not without end: it is the client's word.
    const double damage = std::clamp(call.parameter(4).number(), counted, 2 * counted);
    settleAttack(call.game, chapter, {call.player.id(), guildOf(call), fightersOf(call, lock["hired"]), damage},
                 call.now);
    tellChapter(call, chapter);
}

// --- rankings

void tellDamage(Call& call) {
    const RaidChapter chapter = askedChapter(call);
    std::vector<std::pair<double, std::string>> members;
    for (const auto& [id, damage] : chapter.record["damage"].entries()) members.emplace_back(damage.number(), id);
    std::ranges::stable_sort(members, std::greater(), [](const auto& one) { return one.first; });
    Value players = Value::table();
    for (const auto& [damage, id] : members) {
        Value player = personOf(call.game, id);
        player.set("score", damage);
        players.set(std::to_string(players.size()), player);
    }
    tellRaid(call, chapter.id,
             Value::table({{"internalRank", Value::table({{"haveData", "1"}, {"players", players}})}}));
}

// Of all guilds.
void tellFeats(Call& call) {
    const std::string stage = call.text(0);
    const Value fastest = call.game.documents.look("feats", chapterOf(call, stage))["fastest"];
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

// --- residents fight, too: six a day in each chapter, who together cost it a tenth of its health

constexpr std::size_t fightsADay = 6;
constexpr double healthAFight = 1.0 / 60;

void fightAsResident(Game& game, const std::string& guild, const std::string& id, RaidChapter& chapter,
                     std::int64_t now) {
    const Value row = chapter.stageRow();
    Value found = Value::table();
    double left = chapter.wholeHealth() * healthAFight, counted = 0;
    for (const RaidChapter::Enemy& enemy : chapter.enemies()) {
        if (enemy.left <= 0 || left < 1) continue;
        const double wounds = RaidChapter::wound(enemy, enemy.left - left);
        left -= wounds;
        counted += enemy.isFinal() ? 2 * wounds : wounds;
        if (wounds < enemy.left) continue;
        for (const auto& [item, count] : drawPieces(game, row, enemy).entries())
            found.set(item, found[item].integer() + count.integer());
    }
    addToStock(game.documents.open("raid", guild), found);
    const Value card = game.documents.look("card", id);
    Value heroes = Value::table();
    for (const Value& hero : teamOfResident(game.tables, card["id"].integer(), card["level"].whole(), 0).rows())
        heroes.set(std::to_string(heroes.size()), looksOf(hero));
    settleAttack(game, chapter, {id, guild, heroes, counted}, now);
}

// The first chapter that is cleared begins anew, or else the next one opens.
void leadAsResident(Game& game, const std::string& guild, const std::string& president, std::int64_t now) {
    Value chapters = chaptersOf(game.documents.open("raid", guild));
    const int level = game.documents.look("card", president)["level"].whole();
    for (const auto& [id, row] : game.tables["raid_page"].entries()) {
        if (level < game.tables["stageConfig_page"][id]["lvLimit"].whole()) return;
        Value record = chapters[id];
        if (record && !RaidChapter(game.tables, id, record).isCleared()) return;
        if (!spendActivity(game, guild, row["refresh"].integer())) return;
        if (!record) chapters.set(id, record = Value::table());
        RaidChapter(game.tables, id, record).begin(now);
        noteInGuildLog(game, guild, "raidOpen",
                       {personOf(game, president)["name"].text(), chapterName(game.tables, id)}, now);
        return;
    }
}

void liveOn(Game& game, std::int64_t day) {
    for (const std::string& guild : guildsOf(game)) {
        std::vector<std::string> residents = membersOf(game, guild);
        std::erase_if(residents, [&](const std::string& id) { return !isResident(game, id); });
        if (residents.empty()) continue;
        if (const std::string president = presidentOf(game, guild); isResident(game, president))
            leadAsResident(game, guild, president, day);
        std::ranges::shuffle(residents, game.random);
        residents.resize(std::min(residents.size(), fightsADay));
        for (const auto& [id, record] : chaptersOf(game.documents.open("raid", guild)).entries()) {
            RaidChapter chapter(game.tables, id, record);
            for (const std::string& resident : residents)
                if (!chapter.isCleared()) fightAsResident(game, guild, resident, chapter, day);
        }
    }
}

}  // namespace

Value raidOf(Call& call) {
    const std::string guild = guildOf(call);
    if (guild.empty()) throw Refused{notInGuild, Value::table({{"leagueStage", Value::table({{"isHave", 1}})}})};
    return call.game.documents.open("raid", guild);
}

void tellRaid(Call& call, std::string_view key, const Value& told) {
    if (!call.info["leagueStage"]) call.info.set("leagueStage", Value::table());
    call.info["leagueStage"].set(key, told);
}

void tellRaidNews(Call& call) {
    if (call.game.documents.look("raid", guildOf(call))["chapters"].empty()) return;
    tellChapters(call);
    tellWarehouse(call);
}

Family raid() {
    return {.requests = {{request::LEAGUE_ENTER_LEAGUESTAGE, tellChapters},
                         {request::LEAGUE_OPENORRESET_LEAGUESTAGE, openOrReset},
                         {request::LEAGUE_WHODOUBTFUL, tellAskedChapter},
                         {request::LEAGUE_DOUBTFULBEFORE, takeLock},
                         {request::LEAGUE_GET_AWARD, beginFight},
                         {request::LEAGUE_STAGE_BATTLE, endFight},
                         {request::LEAGUE_GET_INTERNAL_KILL_LIST, tellDamage},
                         {request::LEAGUE_GET_OUT_KILL_LIST, tellFeats}},
            .tellState = tellWhetherOpen,
            .due = {{5, liveOn}}};
}
