// The guild raid, the time cave and the hero trial.

#include <fmt/format.h>

#include <array>

#include "content/data/Skills.h"
#include "content/data/StageRows.h"

namespace {

constexpr int firstRaidChapter = 7;
constexpr int stagesInRaid = 4;

// The raid calls the boss of a wave by name, where other stages have it in the first place.
void nameBosses(Value waves, const std::string& otherwise) {
    for (auto& [wave, slots] : waves.entries()) {
        slots.set("boss", slots.has("1") ? slots["1"] : Value(otherwise));
        slots.erase("1");
    }
}

// From the seventh chapter on a guild goes through the campaign once more, each chapter with a final boss.
void addRaidChapter(Game& game, const StageRows& rows, const Value& chapter) {
    constexpr std::array sieges{"First Siege", "Second Siege", "Third Siege"};
    const int number = chapter["chapter"].whole();
    const std::string bossId = fmt::format("boss_01{:02}", number);
    const Value boss = game.table("raid_bossconfig")[bossId];
    const std::vector<std::string> mobs = rows.mobsOf(chapter);
    Value loot = Value::list();
    for (std::size_t kind = 0; kind < rows.kinds(); kind += 2) loot.append(rows.part(number, kind));

    for (int position = 1; position <= stagesInRaid; ++position) {
        const bool isLast = position == stagesInRaid;
        Value row = Value::table({{"pageID", chapterId(number)},
                                  {"name", isLast ? boss["name"].text() : game.say(sieges[position - 1])},
                                  {"desp", game.say("The whole guild fights here, one after the other. Wounds stay "
                                                    "until the next of you arrives.")}});
        // The last monster never leads a wave.
        const std::string& leader = mobs[position % (mobs.size() - 1)];
        rows.setEnemies(row, {.level = boss["lv"].number(), .size = 3, .mobs = mobs, .boss = leader});
        nameBosses(row["npc"], mobs[0]);
        if (isLast) {
            row["npc"].erase("3");
            row["npc"].set("final", bossId);
        }
        row.erase("ui");
        row.set("npcStar", 3);
        // Enough for many members: a good fight costs a stage a tenth of its health.
        row.set("attper",
                Value::table({{"mob", Value::table({{"hp", 5}})}, {"boss", Value::table({{"hp", 12}, {"ap", 1.2}})}}));
        StageRows::setCost(row, 6, 0);
        row.set("lootDisplay", loot);
        // For the whole stage, shared by the wounds of each fight; and for having fought.
        row.set("gold", 20000 * (number - 4));
        row.set("coins", 40 + 10 * (number - firstRaidChapter));
        // So many pieces of loot an enemy carries; parts of one are a chance.
        row.set("pieces", Value::table({{"mob", 0.5}, {"boss", 3}, {"final", 12}}));
        game.table("raid_stage").set(stageId("stageR_", number, position), row);
    }

    Value open = Value::table({{"normal", stageId("stageN_", number, stagesInChapter)},
                               {"elite", stageId("stageL_", number - 3, stagesInChapter)}});
    if (number > firstRaidChapter) open.set("raid", stageId("stageR_", number - 1, stagesInRaid));
    game.table("raid_page")
        .set(chapterId(number), Value::table({{"open", open},
                                              {"dailytime", 2},
                                              {"fastkill", Value::table({{"day", 3}, {"award", 200 * (number - 5)}})},
                                              {"coins", 100 * (number - 4)},
                                              {"refresh", 3000 + 1000 * (number - firstRaidChapter)},
                                              {"lootextra", loot}}));
}

class TrialMaker {
public:
    TrialMaker(Game& game, const StageRows& rows, const Value& trial)
        : game_(game),
          rows_(rows),
          trial_(trial),
          page_(trial["stage"].text()),
          isCave_(page_.starts_with("DS")),
          loot_(plainValue(trial["loot"].text())) {}

    void add() {
        constexpr std::array numerals{"I", "II", "III", "IV", "V", "VI"};
        Value difficulties = Value::list(), display;
        for (int difficulty = 1; difficulty <= static_cast<int>(numerals.size()); ++difficulty) {
            const std::string id = fmt::format("{}_{:02}", page_, difficulty);
            Value row = stage(difficulty);
            row.set("name", game_.say("{name} {number}", {{"name", game_.say(trial_["name"].text())},
                                                          {"number", numerals[difficulty - 1]}}));
            // Each cave gives all of its things in the end; a trial's parts are of one kind each, whatever their tier.
            if (isCave_ || difficulty == 1) display = row["lootDisplay"];
            game_.table(isCave_ ? "dungeon_stuff" : "dungeon_equip").set(id, row);
            difficulties.append(id);
        }
        game_.table(isCave_ ? "dungeon_DSpage" : "dungeon_DEpage")
            .set(page_, Value::table({{"pageDungeon", difficulties},
                                      {"daily", trial_["daily"].number()},
                                      {"cd", isCave_ ? 10 : 5},
                                      {"openDays", plainValue(trial_["days"].text())},
                                      {"desp", game_.say(trial_["desp"].text())},
                                      {"openDesp", game_.say(trial_["open"].text())},
                                      {"lootDisplay", display}}));
        for (int bought = 1; bought <= 5; ++bought) {
            game_.table(page_ + "Buy")
                .set(std::to_string(bought), Value::table({{"cost", 20 * bought + (isCave_ ? 30 : 0)}}));
        }
    }

private:
    Value stage(int difficulty) const {
        // The first difficulty is open as soon as the mode is (levelGuide_open).
        const double level = (isCave_ ? 1 : 5) + 12 * difficulty;
        const std::vector<std::string> mobs = rows_.mobsOf(trial_);
        const char* ground = isCave_ ? "bbg_time_two" : "bbg_trial_yard";
        Value row = Value::table({{"desp", game_.say(trial_["desp"].text())},
                                  {"lvLimit", level},
                                  {"battleBg", Value::list({ground, ground, ground})},
                                  {"gold", page_ == "DSstage_02" ? 6000 * difficulty : 200 * difficulty}});
        // Heroes of the first difficulties have little to wear yet.
        rows_.setEnemies(row, {.level = level,
                               .size = 2,
                               .mobs = mobs,
                               .boss = mobs.back(),
                               .mobFactor = 0.2 + 0.08 * difficulty,
                               .bossFactor = 0.36 + 0.15 * difficulty});
        StageRows::setCost(row, 1, isCave_ ? 11 : 5);
        if (trial_.has("buff")) row.set("enemyBuffID", trial_["buff"]);

        // The cave gives more kinds of things with each difficulty and the best of them more often, the trial gives the
        // parts of later tiers.
        std::vector<std::pair<std::string, double>> drops;
        for (std::size_t i = 0; i < loot_.size(); ++i) {
            if (!isCave_) drops.emplace_back(rows_.part(difficulty * 2 + 1, loot_.at(i).text()), 0.5);
            const int beyond = difficulty - static_cast<int>(i);
            if (isCave_ && beyond >= 0) drops.emplace_back(loot_.at(i).text(), i < 2 ? 1 : 0.15 * (beyond + 2));
        }
        StageRows::setLoot(row, drops);
        return row;
    }

    Game& game_;
    const StageRows& rows_;
    Value trial_;
    std::string page_;
    bool isCave_;
    Value loot_;
};

}  // namespace

void addSideStages(Game& game) {
    const StageRows rows(game);
    for (const Value& chapter : game.rows("chapters.txt")) {
        if (chapter["chapter"].integer() >= firstRaidChapter) addRaidChapter(game, rows, chapter);
    }
    for (const Value& trial : game.rows("trials.txt")) TrialMaker(game, rows, trial).add();
}
