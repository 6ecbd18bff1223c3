// balance: how the numbers of the game data feel, measured in fights.
//
//     balance heroes [fights]    random line-ups of equals: how often each hero's side wins, how long it takes
//     balance hero NICKNAME      the same for one hero, and what each skill adds to the victories
//     balance campaign           one ordinary team through every stage at the level of its enemies
//     balance trials             trials, caves and bosses of the pool: anybody, and those whom their texts ask for
//     balance boss ID            who helps against a boss of the pool
//     balance days [days] [players] [free|little|seldom]
//                                whole days against the real server, by a sensible player; the means of each day
//
// Run it after a change of skills, roles or chapters, before and after.

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <fstream>
#include <functional>
#include <map>
#include <random>
#include <sstream>

#include "app/battle/Playout.h"
#include "content/balance/Days.h"
#include "core/Json.h"
#include "core/Log.h"

namespace {

// How strong a fighter is made; team() gives the same values to each member, so the heroes of a
// side differ by their own data alone.
struct Strength {
    int level, rank, star;
};
// Must stay sorted by rising level: usualAt() takes the first entry that is high enough and blends
// it with the one before. heroes() also uses the index here as the index of its records.
constexpr Strength strengths[] = {{10, 2, 1}, {30, 5, 2}, {50, 8, 3}, {85, 12, 5}};

// Sums over many fights; divide by fights before reading them. In boss() nothing counts wins, and
// damage holds the share of the boss's health that went instead.
struct Record {
    int fights = 0, wins = 0;
    double damage = 0;  // share of its side's

    // In percent, and needs at least one fight, since fights divides.
    double share() const { return 100.0 * wins / fights; }
    void add(const Record& other) {
        fights += other.fights;
        wins += other.wins;
        damage += other.damage;
    }
};

// Builds teams out of the game's tables and lets them fight. All fights go through play() on the
// one engine_, and all teams drawn by lot come from chance_, so the same command with the same
// data draws the same teams.
class Balance {
public:
    // Sorts the heroes with a summonStar by their position. Entries without one never get into
    // lines_, so randomTeam() cannot draw them.
    explicit Balance(const Value& tables) : tables_(tables), engine_(std::make_shared<ed::FightTables>(tables)) {
        tables["heroConfig_hero"].eachEntry([&](std::string_view id, const Value& hero) {
            if (hero.has("summonStar")) lines_[hero["position"].integer()].emplace_back(id);
        });
    }

    // Both sides come from the same lot at the same strength, so a share of wins above that of the
    // others speaks for the hero. Sides that run out of time win for neither, which keeps the mean
    // below 50 % when that happens.
    void heroes(int fights) {
        std::array<std::map<std::string, Record>, std::size(strengths)> levels;
        std::map<std::string, Record> all;
        for (std::size_t level = 0; level < levels.size(); ++level) {
            const Strength& strength = strengths[level];
            int timeOuts = 0;
            std::vector<double> seconds;
            for (int i = 0; i < fights; ++i) {
                const auto left = randomTeam(), right = randomTeam();
                // The seed starts again at 1 for the next level, but the teams differ, because
                // chance_ runs on.
                const ed::Outcome outcome = play({team(left, strength)}, {team(right, strength)}, i + 1, true);
                seconds.push_back(outcome.seconds);
                // The result has three cases here: isWon() for the left, negative stars for the
                // right, and zero stars for a fight that ran out of time.
                timeOuts += outcome.stars == 0;
                // The damage is kept by side: "0" is the left and "1" the right.
                note(levels[level], left, outcome.isWon(), outcome.damage["0"]);
                note(levels[level], right, outcome.stars < 0, outcome.damage["1"]);
            }
            std::ranges::sort(seconds);
            // The list is sorted, so these are the quartiles: of 2000 fights, entries 500 and
            // 1500, with the middle half between them. Needs at least one fight.
            std::printf("level %d: half of the fights last %.0f to %.0f s, %.1f %% run out of time\n", strength.level,
                        seconds[seconds.size() / 4], seconds[seconds.size() * 3 / 4], 100.0 * timeOuts / fights);
        }
        // Adds up counts and not percentages, so a level where a hero was drawn more often weighs
        // more in the total.
        for (const auto& level : levels)
            for (const auto& [id, record] : level) all[id].add(record);
        std::vector<std::pair<std::string, Record>> sorted(all.begin(), all.end());
        // Sorts by the share of wins over all levels, best first.
        std::ranges::sort(sorted, std::greater(), [](const auto& entry) { return entry.second.share(); });
        std::printf("\n%-12s %-14s %6s %14s  wins at level", "hero", "", "wins", "damage share");
        for (const Strength& strength : strengths) std::printf("%5d", strength.level);
        for (const auto& [id, record] : sorted) {
            // In a team of five an even part of the damage would be 20 %; compare the column with
            // that.
            std::printf("\n%-12s %-14s %5.1f%% %13.0f%%  %13s",
                        tables_["heroConfig_hero"][id]["nickname"].text().c_str(), id.c_str(), record.share(),
                        100 * record.damage / record.fights, "");
            for (auto& level : levels) std::printf("%5.0f", level[id].share());
        }
        std::puts("");
    }

    // Prints one row with all skills and then one for each skill left out. What a skill is worth
    // is the first row minus its own, in points of a percent.
    void hero(const std::string& nickname) {
        const std::string id = engine_.tables->findHeroId(nickname);
        const Value row = tables_["heroConfig_hero"][id];
        if (!row) return static_cast<void>(std::printf("nobody is called %s\n", nickname.c_str()));
        // The first entry names no skill and stands for the fights where nothing is forbidden.
        std::vector<std::string> skills{""};
        for (const Value& skillId : row["skill"].rows()) {
            const Value skill = tables_["skillConfignew_skill"][skillId.text()];
            const std::string type = skill["cast"]["type"].text();
            // forbid() works through the check before a cast, so skills of the types psv and aura
            // get no row.
            if (skill && type != "psv" && type != "aura") skills.push_back(skill["skillName"].text());
        }
        std::printf("victories at level");
        for (const Strength& strength : strengths) std::printf("%7d", strength.level);
        for (const std::string& missing : skills) {
            std::printf("\n%-18s", missing.empty() ? "with all skills" : ("without " + missing).c_str());
            // shareOfVictories() starts chance_ anew for each cell, so all cells are fought by the
            // same line-ups and differ by skill and level only.
            for (const Strength& strength : strengths)
                std::printf("%6.1f%%", shareOfVictories(id, row["position"].integer(), missing, strength));
        }
        std::puts("");
    }

    void campaign() { playStages(tables_["stageConfig_stage"]); }

    void trials() {
        for (const char* table : {"dungeon_stuff", "dungeon_equip"})
            tables_[table].eachEntry(
                [&](std::string_view id, const Value& stage) { playTrial(std::string(id), stage); });
        // For these bosses the right ones are the heroes that the data recommends, not those of
        // askedFor().
        tables_["prophecyPool_Boss"].eachEntry([&](std::string_view id, const Value& boss) {
            std::vector<std::string> helpers;
            for (const Value& hero : boss["recommendHero"].rows()) helpers.push_back(hero.text());
            // The rows are keyed by difficulty as text, from "1" up to their number, hence the
            // loop from 1.
            const Value rows = tables_["prophecyPool_" + std::string(id)];
            for (int difficulty = 1; difficulty <= static_cast<int>(rows.size()); ++difficulty) {
                const Strength strength = usualAt(rows[std::to_string(difficulty)]["enterLv"].whole());
                // The boss's side comes as a single wave.
                const Waves waves{{engine_.tables->getPoolBossFightInfo(std::string(id), difficulty)}};
                std::printf("%s %-9s level %2d", std::string(id).c_str(), boss["name"].text().c_str(), strength.level);
                compare(strength, helpers, [&](const Waves& team, int seed) { return play(team, waves, seed, false); });
            }
        });
    }

    // By how much of the boss's health more a team with this hero brings down than others do.
    void boss(const std::string& id) {
        // Only damage and fights of these records are used.
        std::map<std::string, Record> helpers;
        double all = 0;
        constexpr int fights = 1500;
        const int difficulties = static_cast<int>(tables_["prophecyPool_" + id].size());
        for (int seed = 1; seed <= fights; ++seed) {
            // Goes round the difficulties in turn: with three of them, seeds 1, 2, 3 give 2, 3, 1.
            // The table needs at least one row, or the remainder has no meaning.
            const int difficulty = 1 + seed % difficulties;
            const Value row = tables_["prophecyPool_" + id][std::to_string(difficulty)];
            const std::vector<std::string> heroes = randomTeam();
            // The outcome is not needed. What counts is the state in which the fight leaves
            // engine_, so nothing may be played between this call and the loop over unit_list.
            play({team(heroes, usualAt(row["enterLv"].whole()))},
                 {{engine_.tables->getPoolBossFightInfo(id, difficulty)}}, seed, false);
            // Stays 1, the whole health, if no unit in the list is marked as a boss.
            double done = 1;
            for (const ed::Unit* unit : engine_.unit_list)
                if (unit->info.boss) done = 1 - unit->hpShare();
            all += done;
            // Each hero is credited with what the whole team did. With enough random teams the
            // others even out, and the difference that remains belongs to the hero.
            for (const std::string& hero : heroes) helpers[hero].damage += done, ++helpers[hero].fights;
        }
        std::vector<std::pair<double, std::string>> sorted;
        // The mean comes first in the pair, so that sorting puts the best helper on top.
        for (const auto& [hero, record] : helpers) sorted.emplace_back(record.damage / record.fights, hero);
        std::ranges::sort(sorted, std::greater());
        std::printf("%s: %.0f %% of the health goes\n", id.c_str(), 100 * all / fights);
        // The last column is the distance from the mean of all teams: 62 % where the mean is 55 %
        // prints as +7.
        for (const auto& [done, hero] : sorted)
            std::printf("%-12s %-12s %+4.0f\n", hero.c_str(),
                        tables_["heroConfig_hero"][hero]["nickname"].text().c_str(), 100 * (done - all / fights));
    }

private:
    // What most players have made of their heroes by then.
    static Strength usualAt(int level) {
        // Finds the first entry at or above the level. The level must not be higher than the last
        // entry, as next is read below.
        const Strength* next = std::ranges::find_if(strengths, [&](const Strength& one) { return one.level >= level; });
        // There is no earlier entry to blend with, so level 6 gets rank 2 and star 1 like level
        // 10.
        if (next == std::begin(strengths)) return {level, next->rank, next->star};
        const Strength& last = next[-1];
        // How far the level lies between its two neighbours. Level 40 is halfway from 30 to 50:
        // rank 5 + 0.5 * 3 = 6.5 rounds to 7, and star 2.5 to 3.
        const double part = double(level - last.level) / (next->level - last.level);
        const auto between = [&](int from, int to) { return static_cast<int>(std::lround(from + part * (to - from))); };
        return {level, between(last.rank, next->rank), between(last.star, next->star)};
    }

    using Waves = std::vector<std::vector<ed::HeroFightInfo>>;

    void playStages(const Value& stages) {
        // The order counts: early stages take the first three or four of the list.
        const std::vector<std::string> company{"hero_1001", "hero_1101", "hero_1201", "hero_1103", "hero_2003"};
        stages.eachEntry([&](std::string_view id, const Value& stage) {
            const int level = stage["npcLv"].whole();
            // The team has the level and rank of its enemies; its star grows with the level: 1 up
            // to level 21, 2 from 22, 3 from 44.
            const Strength strength{level, stage["npcRank"].whole(), 1 + level / 22};
            // The fourth hero joins early, the fifth by the second chapter.
            const std::size_t size = level < 4 ? 3 : level < 9 ? 4 : 5;
            const std::vector<std::string> heroes(company.begin(), company.begin() + size);
            int wins = 0, stars = 0;
            double seconds = 0;
            constexpr int times = 10;
            for (int seed = 1; seed <= times; ++seed) {
                // The team is fixed and nothing is drawn from chance_, so the ten fights differ by
                // their seed alone.
                const ed::Outcome outcome = play({team(heroes, strength)}, enemies(stage), seed, false);
                wins += outcome.isWon();
                // Negative stars count as none, or a clear defeat would eat up the stars of a
                // victory.
                stars += std::max(0, outcome.stars);
                seconds += outcome.seconds;
            }
            std::printf("%-14s level %2d: %3d %% won, %.1f stars, %3.0f s\n", std::string(id).c_str(), level,
                        100 * wins / times, double(stars) / times, seconds / times);
        });
    }

    // Whom a trial's text asks for.
    std::vector<std::string> askedFor(const std::string& stage) const {
        std::vector<std::string> heroes;
        tables_["heroConfig_hero"].eachEntry([&](std::string_view id, const Value& hero) {
            // The first prefix that fits decides. DSstage_01 takes any hero that can be drawn, and
            // a stage with none of these prefixes takes those whose type is not 1.
            const bool fits = stage.starts_with("DEstage_03") ? hero["sex"].whole() == 1
                              : stage.starts_with("DEstage_02")
                                  ? hero["type"].whole() == 1
                                  : stage.starts_with("DSstage_01") || hero["type"].whole() != 1;
            if (hero.has("summonStar") && fits) heroes.emplace_back(id);
        });
        return heroes;
    }

    void playTrial(const std::string& id, const Value& stage) {
        // The least that may enter.
        const Strength strength = usualAt(stage["lvLimit"].whole());
        std::printf("%-14s level %2d", id.c_str(), strength.level);
        // One buff for the enemy's camp. It is built for each stage, but handed on below only if
        // the stage has an enemyBuffID; the others get an empty list.
        const Value buffs = Value::list(
            {Value::table({{"buff_id", stage["enemyBuffID"].text()}, {"camp", static_cast<int>(ed::emCampEnemy)}})});
        compare(strength, askedFor(id), [&](const Waves& team, int seed) {
            return play(team, enemies(stage), seed, false, nullptr, stage.has("enemyBuffID") ? buffs : Value::list());
        });
    }

    // How anybody fares, and how those do who are good at it.
    void compare(const Strength& strength, const std::vector<std::string>& fitting,
                 const std::function<ed::Outcome(const Waves& team, int seed)>& fight) {
        // Prints two halves of one line, behind the name that the caller has already printed
        // without a line break.
        constexpr int fights = 60;
        for (const bool fits : {false, true}) {
            int wins = 0, stars = 0;
            double seconds = 0;
            // Starting anew makes the random teams the same for each trial, whatever ran before,
            // so the rows can be compared with each other.
            chance_.seed(1);
            for (int seed = 1; seed <= fights; ++seed) {
                std::vector<std::string> heroes = randomTeam();
                // Takes five, or the whole list if it is shorter, and ignores the lines: such a
                // team may have nobody in front.
                if (fits) heroes.clear(), std::ranges::sample(fitting, std::back_inserter(heroes), 5, chance_);
                const ed::Outcome outcome = fight({team(heroes, strength)}, seed);
                wins += outcome.isWon();
                stars += std::max(0, outcome.stars);
                seconds += outcome.seconds;
            }
            std::printf("%s %3d %% won, %.1f stars, %3.0f s", fits ? "   the right ones" : ":  anybody",
                        100 * wins / fights, double(stars) / fights, seconds / fights);
        }
        std::puts("");
    }

    // The hero's side against random teams of the same strength, in percent of 1000 fights.
    double shareOfVictories(const std::string& hero, std::int64_t line, const std::string& missingSkill,
                            const Strength& strength) {
        constexpr int fights = 1000;
        int wins = 0;
        // The same teams come again for each skill and level. Without this, luck in the draw would
        // blur the small differences between the rows.
        chance_.seed(1);
        for (int seed = 1; seed <= fights; ++seed) {
            std::vector<std::string> own = randomTeam();
            // randomTeam() puts the two of the front first, so index 0 replaces one of them and
            // index 2 one of those behind. The team keeps its two and three, and a hero already
            // drawn is not doubled.
            if (std::ranges::find(own, hero) == own.end()) own[line == 0 ? 0 : 2] = hero;
            const Waves with{team(own, strength)}, others{team(randomTeam(), strength)};
            // The side changes with each fight, so that an advantage of the left or right cancels
            // out.
            const bool isLeft = seed % 2;
            const ed::Outcome outcome =
                play(isLeft ? with : others, isLeft ? others : with, seed, true, [&] { forbid(hero, missingSkill); });
            // On the right a victory shows as negative stars. Running out of time is no victory on
            // either side.
            wins += isLeft ? outcome.isWon() : outcome.stars < 0;
        }
        return 100.0 * wins / fights;
    }

    // Handed to play() to run after its steps, because the units exist only once the fight has
    // begun. It acts while ticks is 1 and leaves the later steps alone, as the override stays.
    void forbid(const std::string& hero, const std::string& skillName) {
        if (engine_.ticks != 1) return;
        for (ed::Unit* unit : engine_.unit_list) {
            // Goes by the hero and not by the side: an opponent who drew the same hero loses the
            // skill too. A name without a skill changes nothing.
            ed::Skill* skill = unit->info.uid == hero ? unit->skill(skillName) : nullptr;
            // The skill stays in the unit, but its check now answers with an empty CastCheck
            // whatever the target.
            if (skill) skill->canCastWithTarget.override([](auto, ed::Skill&, ed::Unit*) { return ed::CastCheck{}; });
        }
    }

    // Two in the front and three behind, as most players have it.
    std::vector<std::string> randomTeam() {
        std::vector<std::string> heroes;
        // Sampling takes nobody twice. The order of the result matters to shareOfVictories():
        // front first.
        std::ranges::sample(lines_[0], std::back_inserter(heroes), 2, chance_);
        // Positions 1 and 2 share one lot, so the three behind may all be of one kind.
        std::vector<std::string> others = lines_[1];
        others.insert(others.end(), lines_[2].begin(), lines_[2].end());
        std::ranges::sample(others, std::back_inserter(heroes), 3, chance_);
        return heroes;
    }

    // Heroes pass through the same conversion as the enemies of a stage, with no boss mark and no
    // fix.
    std::vector<ed::HeroFightInfo> team(const std::vector<std::string>& heroes, const Strength& strength) const {
        std::vector<ed::HeroFightInfo> fighters;
        for (const std::string& id : heroes) {
            ed::NpcToken token;
            token.id = id;
            token.lv = strength.level;
            token.rank = strength.rank;
            token.star = strength.star;
            fighters.push_back(engine_.tables->convertNpcAttr(token));
        }
        return fighters;
    }

    // Each entry under npc becomes a wave, and each slot in it a fighter.
    Waves enemies(const Value& stage) const {
        Waves waves;
        stage["npc"].eachEntry([&](std::string_view, const Value& slots) {
            waves.emplace_back();
            slots.eachEntry([&](std::string_view slot, const Value& id) {
                // Slot 1 is the boss of its wave; this also chooses which of the two attper values
                // scales it.
                const bool isBoss = slot == "1";
                ed::NpcToken token;
                token.id = id.text();
                token.lv = stage["npcLv"].whole();
                token.rank = stage["npcRank"].whole();
                token.star = stage["npcStar"].whole();
                token.boss = isBoss;
                token.fix = ed::Fix(stage["attper"][isBoss ? "boss" : "mob"]);
                waves.back().push_back(engine_.tables->convertNpcAttr(token));
            });
        });
        return waves;
    }

    // The one way into a fight. The engine is used again each time, and its units and ticks can
    // still be read afterwards; boss() and forbid() rely on that.
    ed::Outcome play(const Waves& left, const Waves& right, int seed, bool isArena,
                     const std::function<void()>& afterStep = nullptr, const Value& buffs = Value::list()) {
        ed::Fight fight;
        fight.fight_info = engine_.tables->fight(left, right);
        // Counts the waves of the right side, the one that may come in several.
        fight.extra_info.set("waves", right.size());
        fight.extra_info.set("buff", buffs);
        fight.seed = seed;
        if (isArena) fight.extra_info.set("pvpInfo", Value::table({{"pvpMode", "attack"}}));
        return playFight(engine_, std::move(fight), afterStep);
    }

    static void note(std::map<std::string, Record>& records, const std::vector<std::string>& heroes, bool isWon,
                     const Value& damage) {
        // The sum over the whole side, including units that are none of the heroes, so the shares
        // of a team may add up to less than 1.
        double all = 0;
        std::map<std::string, double> dealt;
        for (const Value& unit : damage.rows()) {
            all += unit["damage"].number();
            // Adds up, since several rows may carry the same cid.
            dealt[unit["cid"].text()] += unit["damage"].number();
        }
        for (const std::string& hero : heroes) {
            Record& record = records[hero];
            ++record.fights;
            record.wins += isWon;
            // A side without any damage counts as a fight with share 0 and avoids dividing by
            // zero.
            if (all > 0) record.damage += dealt[hero] / all;
        }
    }

    Value tables_;
    ed::Engine engine_;
    // Hero ids by position, filled once in the constructor.
    std::map<std::int64_t, std::vector<std::string>> lines_;
    // A fixed seed makes runs repeat. compare() and shareOfVictories() set it back to 1 on top of
    // that.
    std::mt19937 chance_{1};
};

}  // namespace

int main(int count, char** arguments) {
    setLogToStderr(false);
    std::ifstream file(BALANCE_DATA, std::ios::binary);
    std::ostringstream text;
    text << file.rdbuf();
    // The tables are read before the command is looked at, so even the help text waits for them.
    Balance balance(parseJson(text.str()));
    if (count > 1 && std::strcmp(arguments[1], "heroes") == 0) {
        balance.heroes(count > 2 ? std::atoi(arguments[2]) : 2000);
    } else if (count > 2 && std::strcmp(arguments[1], "hero") == 0) {
        balance.hero(arguments[2]);
    } else if (count > 1 && std::strcmp(arguments[1], "campaign") == 0) {
        balance.campaign();
    } else if (count > 1 && std::strcmp(arguments[1], "trials") == 0) {
        balance.trials();
    } else if (count > 2 && std::strcmp(arguments[1], "boss") == 0) {
        balance.boss(arguments[2]);
    } else if (count > 3 && std::strcmp(arguments[1], "player") == 0) {
        // Takes a number and a word, both required.
        playAlone(std::atoi(arguments[2]), arguments[3]);
    } else if (count > 1 && std::strcmp(arguments[1], "days") == 0) {
        // Without arguments: 7 days, 8 players, free.
        playDays(count > 2 ? std::atoi(arguments[2]) : 7, count > 3 ? std::atoi(arguments[3]) : 8,
                 count > 4 ? arguments[4] : "free");
    } else {
        std::puts(
            "balance heroes [fights] | balance hero NICKNAME | balance campaign | balance trials | balance boss ID |\n"
            "balance days [days] [players] [free|little|seldom]");
        return 2;
    }
}
