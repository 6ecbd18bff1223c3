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
#include "server/requests/RaidFeats.h"
#include "server/requests/Residents.h"

namespace {

// How long a lock lasts while its holder chooses heroes, and from the start of the fight on.
constexpr std::int64_t secondsToChoose = 60, secondsToFight = 180;

// --- chapters

Value chaptersOf(Value raid) {
    if (!raid["chapters"]) raid.set("chapters", Value::table());
    return raid["chapters"];
}

// Clients name stages, not chapters; the stage's row leads to the chapter it belongs to.
std::string chapterOf(const Call& call, const std::string& stage) {
    return call.tables.row("raid_stage", stage)["pageID"].text();
}

// Of the stage that the request names; open.
RaidChapter askedChapter(Call& call) {
    const std::string id = chapterOf(call, call.text(0));
    const Value record = chaptersOf(raidOf(call))[id];
    require(record.present(), unknownThing);
    // Callers set the lock on this chapter's record and write nothing back, so the record must
    // stay tied to the guild's document.
    return {call.tables, id, record};
}

std::string chapterName(const Tables& tables, const std::string& id) {
    return tables["stageConfig_page"][id]["pageName"].text();
}

// Chapters follow each other: the one before must have been cleared once.
bool isWithinReach(const Tables& tables, const std::string& chapter, const Value& chapters) {
    // The row names a stage of the chapter before, and that stage's page is the chapter itself.
    // The first chapter names none and is within reach at once.
    const Value before = tables["raid_stage"][tables["raid_page"][chapter]["open"]["raid"].text()]["pageID"];
    return !before || chapters[before.text()]["isThrough"].integer() > 0;
}

// The player must have gone the same way in the campaign.
void requireWayTo(const Call& call, const std::string& chapter, const Value& chapters) {
    const Value needed = call.tables.row("raid_page", chapter)["open"];
    for (const char* kind : {"normal", "elite"})
        require(!needed[kind] || call.player.part("stages").has(needed[kind].text()), raidWayClosed);
    require(isWithinReach(call.tables, chapter, chapters), raidWayClosed);
}

// Makes the day's table when it is missing, so that beginFight can write to it; triesLeft only
// reads and needs none.
Value triesToday(const Call& call) {
    if (!call.player.daily()["raid"]) call.player.daily().set("raid", Value::table());
    return call.player.daily()["raid"];
}

std::int64_t triesLeft(const Call& call, const std::string& chapter) {
    const std::int64_t most = call.tables["raid_page"][chapter]["dailytime"].integer();
    // Does not fall below 0, even if more tries are noted than the table allows.
    return std::max<std::int64_t>(0, most - call.player.daily()["raid"][chapter].integer());
}

// --- the lock: {player, since, isFighting}. While somebody fights it also holds what his enemies carry.

std::int64_t spanOf(const Value& lock) { return lock["isFighting"] ? secondsToFight : secondsToChoose; }

// Absent when nobody holds it any more. Who has left the guild holds nothing.
Value lockOf(Game& game, const std::string& guild, const RaidChapter& chapter, std::int64_t now) {
    const Value lock = chapter.record["lock"];
    if (!lock || guildOf(game, lock["player"].text()) != guild) return {};
    // A lock runs out by being passed over here; its record stays until it is replaced or erased.
    // One taken at 1000 for choosing holds through 1059 and is gone at 1060.
    return secondsSince(lock, "since", now) < spanOf(lock) ? lock : Value();
}
Value lockOf(const Call& call, const RaidChapter& chapter) {
    return lockOf(call.game, guildOf(call), chapter, call.now);
}

Value toldLock(const Call& call, const RaidChapter& chapter) {
    const Value lock = lockOf(call, chapter);
    // Clients keep an old lock until they hear of another one.
    if (!lock) return Value::table({{"isEnter", "1"}});
    // For a fight that began at 1000, restOfTime at 1030 is 1000 + 180 - 1030 = 150 seconds.
    return Value::table({{"isEnter", "0"},
                         {"player", personOf(call.game, lock["player"].text())},
                         {"type", lock["isFighting"] ? 1 : 0},
                         {"restOfTime", lock["since"].integer() + spanOf(lock) - call.now}});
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

// Looks at the document directly, since raidOf would refuse a player without a guild, and this is
// part of everybody's state.
void tellWhetherOpen(Call& call) {
    const Value raid = call.game.documents.look("raid", guildOf(call));
    tellRaid(call, "isHave", raid["chapters"].empty() ? 1 : 0);
}

// For the first time or anew. False when the guild has too few points.
bool begin(Game& game, const std::string& guild, const std::string& id, const std::string& officer, std::int64_t now) {
    // Points are spent before anything changes, so a guild that has too few keeps its chapter as
    // it was.
    if (!spendActivity(game, guild, game.tables["raid_page"][id]["refresh"].integer())) return false;
    Value chapters = chaptersOf(game.documents.open("raid", guild));
    // A chapter that is begun anew keeps its record, and the guild's log hears only of the first
    // opening.
    if (!chapters[id]) {
        chapters.set(id, Value::table());
        noteInGuildLog(game, guild, "raidOpen", {officer, chapterName(game.tables, id)}, now);
    }
    RaidChapter(game.tables, id, chapters[id]).begin(now);
    return true;
}

// The second parameter tells opening from resetting. An opening that comes too late is answered
// with the chapters as they are and costs no points.
void openOrReset(Call& call) {
    requireOfficer(call);
    const std::string id = chapterOf(call, call.text(0));
    const Value chapters = chaptersOf(raidOf(call)), record = chapters[id];
    const bool isOpening = call.parameter(1).flag();
    // Another officer was faster.
    if (isOpening && record) return tellChapters(call);
    require(isOpening || record, unknownThing);
    requireWayTo(call, id, chapters);
    // Only a fight keeps the chapter from being reset; somebody who is still choosing heroes does
    // not.
    require(!record || !lockOf(call, {call.tables, id, record})["isFighting"], raidStageTaken);
    require(begin(call.game, guildOf(call), id, call.player.profile()["name"].text(), call.now), tooFewActivityPoints);
    tellGuild(call);
    tellChapters(call);
}

// --- what a fight leaves behind, also one of the residents

void celebrate(Game& game, const RaidChapter& chapter, const std::string& guild) {
    const Value row = game.tables["raid_page"][chapter.id];
    const std::int64_t begin = chapter.record["startTime"].integer(), end = chapter.record["endTime"].integer();
    keepFastest(game, chapter.id, guild, begin, end);
    // Whole days count: with a limit of 2, a victory after 2 days and 23 hours is still quick, one
    // after 3 days is not.
    const bool isQuick = (end - begin) / secondsADay <= row["fastkill"]["day"].integer();
    const std::int64_t coins = row["coins"].integer() + (isQuick ? row["fastkill"]["award"].integer() : 0);
    // Every member gets the mail, whether he fought or not.
    for (const std::string& member : membersOf(game, guild))
        sendMail(game, member, isQuick ? "raidQuick" : "raidCleared", Value::table({{"goldRaid", coins}}), end);
    noteInGuildLog(game, guild, "raidClear", {chapterName(game.tables, chapter.id)}, end);
}

// The common end of players' and residents' fights: adds up the damage for the chapter, keeps the
// records of the stage, and moves on when the last enemy has fallen.
void settleFight(Game& game, RaidChapter& chapter, const RaidFight& fight, std::int64_t now) {
    if (fight.damage <= 0) return;
    Value damage = chapter.record["damage"];
    damage.set(fight.player, damage[fight.player].number() + fight.damage);
    // Taken before moveOn, which changes the stage; the damage and the first victory belong to the
    // one just fought in.
    const std::string stage = chapter.stage();
    keepDamage(game, stage, fight);
    if (!chapter.isStageDone()) return;
    keepFirstVictory(game, stage, fight, now);
    chapter.moveOn(now);
    // Only the fight that finishes the last stage gets here, so the rewards go out once for each
    // run through the chapter.
    if (chapter.isCleared()) celebrate(game, chapter, fight.guild);
}

// --- loot

// {item id: count} of what an enemy carries.
Value drawPieces(Game& game, const Value& stageRow, const RaidChapter::Enemy& enemy) {
    const Value kinds = stageRow["lootDisplay"];
    const double most = stageRow["pieces"][enemy.isFinal() ? "final" : enemy.key == "boss" ? "boss" : "mob"].number();
    Value pieces = Value::table();
    // Each round gives a piece with the chance `left`. For 2.3 the first two rounds are certain,
    // as the draw stays below 1, and the third succeeds in 3 of 10 cases, so 2.3 pieces fall on
    // average.
    for (double left = most; left > 0; --left) {
        if (std::uniform_real_distribution<>(0, 1)(game.random) >= left) continue;
        // Every kind is as likely as the others, and one may come several times. A stage that
        // gives pieces needs at least one kind in lootDisplay.
        const std::string id = kinds.at(game.random() % kinds.size()).text();
        pieces.set(id, pieces[id].integer() + 1);
    }
    return pieces;
}

void addAll(Value amounts, const Value& more) {
    for (const auto& [id, count] : more.entries()) amounts.set(id, amounts[id].integer() + count.integer());
}

// --- blows

struct Blows {
    // Of the whole stage, and what it has lost.
    double health = 0, wounds = 0;
    // The final boss counts twice.
    double damage = 0;
    // {item id: count} of the fallen.
    Value found = Value::table();
};

// `leftOf` says how much health an enemy keeps, `lootOf` what he carries.
template <class LeftOf, class LootOf>
Blows strike(const RaidChapter& chapter, LeftOf leftOf, LootOf lootOf) {
    // Enemies are taken in the chapter's order, and `leftOf` is asked once for each one standing.
    // The resident's fight relies on that, as his strength runs down from one to the next.
    Blows blows;
    for (const RaidChapter::Enemy& enemy : chapter.enemies()) {
        // The fallen count here, too, so that wounds / health is a share of the whole stage and
        // not of what was left of it.
        blows.health += enemy.health;
        // Who fell in an earlier fight gives neither damage nor loot again.
        if (enemy.left <= 0) continue;
        const double wounds = RaidChapter::wound(enemy, leftOf(enemy));
        blows.wounds += wounds;
        // 500 taken from the final boss are 500 wounds, but 1000 damage.
        blows.damage += enemy.isFinal() ? 2 * wounds : wounds;
        // Loot is given only for an enemy who lost all he had left; one who is merely wounded
        // keeps it for a later fight.
        if (wounds == enemy.left) addAll(blows.found, lootOf(enemy));
    }
    return blows;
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
    // The request must name the stage that the chapter stands at, not just one of its stages.
    if (!chapter.isCleared() && chapter.stage() == call.text(0)) return chapter;
    // His client has not heard of it; the refusal tells.
    tellChapter(call, chapter);
    // tellChapter has just filled leagueStage; the refusal takes it along, so that the client
    // catches up.
    throw Refused{raidMovedOn, Value::table({{"leagueStage", call.info["leagueStage"]}})};
}

void tellAskedChapter(Call& call) { tellChapter(call, askedChapter(call)); }

// Who is late learns from the answer who was faster.
void takeLock(Call& call) {
    RaidChapter chapter = fightPlace(call);
    require(triesLeft(call, chapter.id) > 0, raidTriesUsedUp);
    // A holder who asks again does not get his time renewed. Once it has run out, he or anybody
    // else can take the lock afresh.
    if (!lockOf(call, chapter))
        chapter.record.set("lock", Value::table({{"player", call.player.id()}, {"since", call.now}}));
    tellChapter(call, chapter);
}

void beginFight(Call& call) {
    RaidChapter chapter = fightPlace(call);
    const Value lock = lockOf(call, chapter), row = chapter.stageRow();
    // No lock at all is fine, too: whoever took longer than 60 seconds to choose may still begin
    // if nobody else has stepped in. A second start during his own fight is refused.
    require(!lock || (lock["player"].sameId(call.player.id()) && !lock["isFighting"]), raidStageTaken);
    require(triesLeft(call, chapter.id) > 0, raidTriesUsedUp);
    // The try is used up at the start, so a fight that is broken off costs one as well.
    triesToday(call).set(chapter.id, triesToday(call)[chapter.id].integer() + 1);
    call.pay("strength", staminaOf(row));
    const Value hired = hire(call, 1, "raid");
    if (hired) call.info.set("hireHero", hired);

    // Clients show it falling: {wave: {enemy: {groupLoot}}}
    Value carried = Value::table(), falling = Value::table();
    // Loot is drawn now, because the client shows it during the fight. It waits in the lock, and
    // endFight hands out just that instead of drawing again.
    for (const RaidChapter::Enemy& enemy : chapter.enemies()) {
        if (enemy.left <= 0) continue;
        const Value pieces = drawPieces(call.game, row, enemy);
        if (!carried[enemy.wave]) carried.set(enemy.wave, Value::table());
        if (!falling[enemy.wave]) falling.set(enemy.wave, Value::table());
        carried[enemy.wave].set(enemy.key, pieces);
        falling[enemy.wave].set(enemy.key, Value::table({{"groupLoot", listed(pieces)}}));
    }
    // Replaces the lock for choosing and starts the time anew, now with 180 seconds.
    chapter.record.set("lock", Value::table({{"player", call.player.id()},
                                             {"since", call.now},
                                             {"isFighting", true},
                                             {"loot", carried},
                                             {"hired", hired ? looksOf(hired) : Value()}}));
    call.info.set("loot", falling);
    tellChapter(call, chapter);
}

// The player's own team first, then the hired hero if there is one, under the keys "0", "1" and so
// on.
Value fightersOf(const Call& call, const Value& hired) {
    Value heroes = Value::table();
    const auto add = [&](const Value& hero) { heroes.set(std::to_string(heroes.size()), looksOf(hero)); };
    for (const Value& hero : ownTeam(call, 0)) add(hero);
    if (hired) add(hired);
    return heroes;
}

void endFight(Call& call) {
    // Who was sent away meanwhile, or whose place another has taken, leaves the fight without a result.
    require(!guildOf(call).empty(), battleRefused);
    const std::string stage = call.text(1), id = chapterOf(call, stage);
    RaidChapter chapter(call.tables, id, chaptersOf(raidOf(call))[id]);
    // Reads the lock itself, not lockOf: a report that comes after the 180 seconds still counts as
    // long as nobody has taken the place.
    const Value lock = chapter.record["lock"], row = chapter.stageRow(), reported = call.parameter(3);
    // The lock must be one for fighting and the player's own, and the chapter must still stand at
    // the reported stage; otherwise the wounds would go to the wrong enemies.
    require(lock["isFighting"] && lock["player"].sameId(call.player.id()) && chapter.stage() == stage, battleRefused);

    const Blows blows = strike(
        chapter,
        [&](const RaidChapter::Enemy& enemy) {
            const Value wave = reported[enemy.wave];
            // The final boss is reported as the wave itself, others by their key within it. An
            // enemy without a reported value keeps what he had.
            return (enemy.isFinal() ? wave : wave[enemy.key])["hp"].number(enemy.left);
        },
        [&](const RaidChapter::Enemy& enemy) { return lock["loot"][enemy.wave][enemy.key]; });
    // Must follow strike, which takes the loot from the lock. It happens even without wounds, so
    // that the next member need not wait for the time to run out.
    chapter.record.erase("lock");
    addToStock(raidOf(call), blows.found);
    if (blows.wounds > 0) {
        call.did("raid");
        // Gold goes by the share of the stage's health: with 1000 in the row, 300 wounds out of
        // 1200 bring 250. The raid coins come in full for any wound. There is no division by 0, as
        // wounds need health.
        call.gain("gold", static_cast<std::int64_t>(row["gold"].number() * blows.wounds / blows.health));
        call.gain("goldRaid", row["coins"].integer());
        call.info["gain"].set("wareHouse", Value::table({{"items", listed(blows.found)}}));
    }
    // Wounds that healed count, too, but not without end: it is the client's word.
    const double damage = std::clamp(call.parameter(4).number(), blows.damage, 2 * blows.damage);
    // With blows of 400, a reported 5000 counts as 800 and a reported 100 as 400. Without wounds
    // both bounds are 0, and settleFight keeps nothing.
    settleFight(call.game, chapter, {call.player.id(), guildOf(call), fightersOf(call, lock["hired"]), damage},
                call.now);
    tellChapter(call, chapter);
    tellWarehouse(call);
}

// --- rankings

void tellDamage(Call& call) {
    const RaidChapter chapter = askedChapter(call);
    std::vector<std::pair<double, std::string>> members;
    for (const auto& [id, damage] : chapter.record["damage"].entries()) members.emplace_back(damage.number(), id);
    // Highest damage first; members with equal damage stay in the order of the record.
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

// --- residents fight, too: six a day in each chapter, who together cost it a tenth of its health, each by his level

constexpr std::size_t fightsADay = 6;
// Six fights of a sixtieth each make the tenth.
constexpr double healthAFight = 1.0 / 60;

// A fight without lock, tries or stamina. The chapter comes by reference, as the fight may finish
// the stage, and the next resident then goes on in the following one.
void fightAsResident(Game& game, const std::string& guild, const std::string& id, RaidChapter& chapter,
                     double averageLevel, std::int64_t now) {
    const Value row = chapter.stageRow(), card = game.documents.look("card", id);
    // A whole health of 60000 gives 1000 to a resident of average level; at level 30 where the
    // average is 20, it is 1500.
    double strength = chapter.wholeHealth() * healthAFight * card["level"].number() / averageLevel;
    const Blows blows = strike(
        chapter,
        [&](const RaidChapter::Enemy& enemy) {
            // Each enemy takes what he can before the next is touched: 1500 against 1000 and 800
            // fells the first and leaves the second 300. Once the strength is gone, the others
            // keep their health.
            const double blow = std::min(enemy.left, strength);
            strength -= blow;
            return enemy.left - blow;
        },
        [&](const RaidChapter::Enemy& enemy) { return drawPieces(game, row, enemy); });
    addToStock(game.documents.open("raid", guild), blows.found);
    Value heroes = Value::table();
    for (const Value& hero : teamOfResident(game.tables, card["id"].integer(), card["level"].whole(), 0).rows())
        heroes.set(std::to_string(heroes.size()), looksOf(hero));
    settleFight(game, chapter, {id, guild, heroes, blows.damage}, now);
}

// Opens the next chapter, and lets cleared ones begin anew, as long as there are points. The first one is all that
// newcomers can fight in, so it does not wait. The others rest the longer, the dearer they are; but points are kept for
// the one whose turn it is, as the cheap ones alone would use them up.
void leadAsResident(Game& game, const std::string& guild, const std::string& president, std::int64_t now) {
    const Value chapters = chaptersOf(game.documents.open("raid", guild));
    const int level = game.documents.look("card", president)["level"].whole();
    std::vector<std::string> cleared;
    // Relies on the table listing the chapters in the order in which they open: the first one out
    // of reach ends the search.
    for (const auto& [id, row] : game.tables["raid_page"].entries()) {
        if (level < game.tables["stageConfig_page"][id]["lvLimit"].whole()) break;
        if (!isWithinReach(game.tables, id, chapters)) break;
        // At most one new chapter in a day. With too few points it also returns here and spends
        // nothing on cleared chapters, so the points add up for the new one.
        if (!chapters[id]) return (void)begin(game, guild, id, personOf(game, president)["name"].text(), now);
        // An endTime above 0 marks a chapter that is cleared at present, not one that is being
        // fought in again.
        if (chapters[id]["endTime"].integer() > 0) cleared.push_back(id);
    }
    // A chapter that needs none before it comes first, as true is greater than false. Then rest is
    // weighed against price: 200000 seconds at a price of 100 give 2000 and go before 600000
    // seconds at 500, which give 1200.
    std::ranges::stable_sort(cleared, std::greater(), [&](const std::string& id) {
        const Value row = game.tables["raid_page"][id];
        const double rest = (now - chapters[id]["endTime"].number()) / row["refresh"].number();
        return std::pair(!row["open"]["raid"], rest);
    });
    // Stops at the first chapter that the points do not reach, even if a later one would be
    // cheaper.
    for (const std::string& id : cleared)
        if (!begin(game, guild, id, {}, now)) return;
}

// Runs at the turn of the day, and `day` serves as the present time throughout. In a guild led by
// a player the residents fight, but open or reset nothing.
void liveOn(Game& game, std::int64_t day) {
    for (const std::string& guild : guildsOf(game)) {
        std::vector<std::string> residents = residentsOf(game, guild);
        if (residents.empty()) continue;
        if (const std::string president = presidentOf(game, guild); isResident(game, president))
            leadAsResident(game, guild, president, day);
        std::ranges::shuffle(residents, game.random);
        // After the shuffle the first six are a random choice; the same ones fight in every
        // chapter of that day.
        residents.resize(std::min(residents.size(), fightsADay));
        double levels = 0;
        for (const std::string& resident : residents) levels += game.documents.look("card", resident)["level"].number();
        // Kept at 1 or more, because fightAsResident divides by it.
        const double averageLevel = std::max(1.0, levels / residents.size());
        for (const auto& [id, record] : chaptersOf(game.documents.open("raid", guild)).entries()) {
            RaidChapter chapter(game.tables, id, record);
            // Leaves the chapter alone while a player fights there, as his loot and the report to
            // come rest on the enemies he met.
            if (lockOf(game, guild, chapter, day)["isFighting"]) continue;
            // Asked before each resident, since the one before may have cleared the chapter.
            for (const std::string& resident : residents)
                if (!chapter.isCleared()) fightAsResident(game, guild, resident, chapter, averageLevel, day);
        }
    }
}

}  // namespace

Value raidOf(Call& call) {
    const std::string guild = guildOf(call);
    // The refusal carries isHave 1, which tells the client that there is no raid.
    if (guild.empty()) throw Refused{notInGuild, Value::table({{"leagueStage", Value::table({{"isHave", 1}})}})};
    return call.game.documents.open("raid", guild);
}

// Several calls fill the same leagueStage table in one answer, so it is made only once and each
// caller adds its own key.
void tellRaid(Call& call, std::string_view key, const Value& told) {
    if (!call.info["leagueStage"]) call.info.set("leagueStage", Value::table());
    call.info["leagueStage"].set(key, told);
}

// Without open chapters it says nothing, which also keeps players without a guild away from
// tellChapters, where raidOf would refuse the whole request.
void tellRaidNews(Call& call) {
    if (call.game.documents.look("raid", guildOf(call))["chapters"].empty()) return;
    tellChapters(call);
    tellWarehouse(call);
}

Family raid() {
    // A fight goes through takeLock, beginFight and endFight in this order; the first may be left
    // out while nobody holds the lock.
    return {.requests = {{request::LEAGUE_ENTER_LEAGUESTAGE, tellChapters},
                         {request::LEAGUE_OPENORRESET_LEAGUESTAGE, openOrReset},
                         {request::LEAGUE_WHODOUBTFUL, tellAskedChapter},
                         {request::LEAGUE_DOUBTFULBEFORE, takeLock},
                         {request::LEAGUE_GET_AWARD, beginFight},
                         {request::LEAGUE_STAGE_BATTLE, endFight},
                         {request::LEAGUE_GET_INTERNAL_KILL_LIST, tellDamage},
                         {request::LEAGUE_GET_OUT_KILL_LIST, tellFeats}},
            .tellState = tellWhetherOpen,
            .due = {{newDay, liveOn}}};
}
