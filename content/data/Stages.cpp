// The campaign with its elite stages, the guild raid, the time cave and the hero trial.
//
// Enemies come in three waves that grow with the chapters; their level runs from the chapter's own to that
// of the next one. "drops" gives the chance of each item for one clear: the client only shows what may drop,
// the server draws from it.

#include <algorithm>
#include <array>
#include <cmath>
#include <map>

#include "content/data/Game.h"
#include "content/data/Skills.h"

namespace {

constexpr int stagesInChapter = 8;
constexpr int firstRaidChapter = 7;
constexpr int lastLevel = 90;
constexpr std::array numerals{"I", "II", "III", "IV", "V", "VI"};

std::string stageId(const char* kind, int chapter, int position) {
    const auto twoDigits = [](int number) { return (number < 10 ? "0" : "") + std::to_string(number); };
    return kind + twoDigits(chapter) + "_" + twoDigits(position);
}

// Cuts "stage_03_00" after eight characters, which leaves "stage_03". This holds as long as the
// chapter has two digits.
std::string chapterId(int chapter) { return stageId("stage_", chapter, 0).substr(0, 8); }

// Reads the word, gear and tier lists once and then writes stages straight into the game's tables.
// addChapter has to run before addTalks, which adds to rows made there. Within a stage setEnemies
// goes first: setCost needs the level it writes, and the raid changes what it set.
struct StageMaker {
    explicit StageMaker(Game& game) : game(game), gear(game.rows("gear.txt")), tiers(readTiers(game)) {
        for (const Value& stage : game.rows("stages.txt")) words[stage["stage"].text()] = stage;
    }

    // Takes the last tier whose level is reached, so the tiers must rise by level. Below the first
    // one the rank is 1.
    int rankAt(int level) const {
        int rank = 1;
        for (const Tier& tier : tiers) {
            if (tier.level <= level) rank = tier.number;
        }
        return rank;
    }

    std::string part(int tier, int kind) const { return partOf(tier, gear[kind % gear.size()]["no"].text()); }

    // Everything that a fight needs: who stands there, how strong, before which picture.
    void setEnemies(Value& row, int level, int size, const std::vector<std::string>& mobs,
                    const std::string& boss) const {
        // Slot 1 belongs to the boss of the third wave, so mobs begin at slot 2. With size 1 the
        // waves have 1, 2 and 2 mobs; with size 5 they have 5, 5 and 4, where the boss makes the
        // fifth. Each wave starts one mob further on in the list, which must not be empty, since
        // its size divides.
        Value waves = Value::table(), preview = Value::table({{"boss", boss}});
        for (int wave = 1; wave <= 3; ++wave) {
            Value slots = Value::table();
            if (wave == 3) slots.set("1", boss);
            const int count = std::clamp(size + wave / 2, 1, wave == 3 ? 4 : 5);
            for (int i = 0; i < count; ++i) slots.set(std::to_string(i + 2), mobs[(i + wave) % mobs.size()]);
            waves.set(std::to_string(wave), slots);
        }
        for (const std::string& mob : mobs) preview.set(std::to_string(preview.size()), mob);
        row.set("npc", waves);
        row.set("ui", preview);
        row.set("npcLv", level);
        row.set("npcRank", rankAt(level));
        // A star more for every 22 levels: one up to 21, two from 22, five from 88.
        row.set("npcStar", std::clamp(1 + level / 22, 1, 5));
    }

    // The stamina of a fight, and the experience that each hero gains by it: those who fight every time keep up
    // with their team.
    static void setCost(Value& row, int enter, int win) {
        // Needs npcLv, which setEnemies writes. Entering and winning count together: 1 and 5 give
        // the experience for six points of stamina, rounded up.
        const int level = static_cast<int>(row["npcLv"].integer());
        row.set("pay", Value::table({{"enter", enter}, {"win", win}}));
        row.set("heroExp", std::ceil(heroExp(level) * (enter + win) / teamExp(level)));
    }

    // Health takes the whole factor; blows follow it half-way, so that strong enemies last rather than kill.
    static Value factors(double factor) {
        const double blows = std::round(std::sqrt(factor) * 100) / 100;
        return Value::table({{"hp", factor}, {"ap", blows}, {"sp", blows}});
    }

    static void setLoot(Value& row, std::initializer_list<std::pair<std::string, double>> drops) {
        Value display = Value::list(), chances = Value::table();
        for (const auto& [id, chance] : drops) {
            // The first mention of an item decides its chance; without this test a second one
            // would show it twice.
            if (chances.has(id)) continue;
            display.append(id);
            chances.set(id, chance);
        }
        row.set("lootDisplay", display);
        row.set("drops", chances);
    }

    std::vector<std::string> mobsOf(const Value& source) const {
        std::vector<std::string> ids;
        Value names = plainValue(source["monsters"].text());
        names.eachItem([&](const Value& name) { ids.push_back(game.fighterId(name.text())); });
        return ids;
    }

    // Makes the eight stages of a chapter, each with its elite twin, then the page that lists them
    // and the boxes for its stars. nextLevel is where the following chapter begins; the levels
    // here approach it but stop short.
    void addChapter(const Value& chapter, int nextLevel) {
        const int number = static_cast<int>(chapter["chapter"].integer());
        const int firstLevel = static_cast<int>(chapter["level"].integer());
        const std::vector<Value> souls = [&] {
            std::vector<Value> ids;
            plainValue(chapter["souls"].text()).eachItem([&](const Value& id) { ids.push_back(id); });
            return ids;
        }();
        std::vector<std::string> mobs = mobsOf(chapter);
        Value normal = Value::list(), elite = Value::list();
        for (int position = 1; position <= stagesInChapter; ++position) {
            // Between 10 and 20 the stages get the levels 10, 11, 12, 13, 15, 16, 17 and 18. The
            // product is taken before the whole-number division, or the steps would lose their
            // fractions.
            const int level = firstLevel + (nextLevel - firstLevel) * (position - 1) / stagesInChapter;
            // Whole-number steps again: in chapter 2 the size is 1 up to position 5 and 2 from
            // position 6 on.
            const int size = 1 + (number + position / 3) / 4;
            const bool isLast = position == stagesInChapter;
            // Each stage moves the first mob to the back, where it serves as boss: of a, b and c
            // it is a in the first stage and b in the second. The last stage takes the chapter's
            // own boss instead.
            std::ranges::rotate(mobs, mobs.begin() + 1);
            const std::string boss = isLast ? game.fighterId(chapter["boss"].text()) : mobs.back();
            // Two kinds of gear belong to each position, 0 and 1 to the first, 14 and 15 to the
            // last; part wraps those beyond the list.
            const int kind = 2 * (position - 1);

            const std::string id = stageId("stageN_", number, position);
            Value row = common(chapter, id, level);
            setEnemies(row, level, size, mobs, boss);
            row.set("attper", Value::table({{"mob", factors(chapter["mobs"].number())},
                                            {"boss", factors(chapter["bossFactor"].number())}}));
            setCost(row, 1, 5);
            // The tutorial puts boots on a hero after the first fight, and feeds him cake.
            const bool isFirst = number == 1 && position == 1;
            setLoot(row, {{part(1, kind), isFirst ? 1.0 : 0.6},
                          {part(1, kind + 1), 0.4},
                          {part(number + 1, kind), 0.35},
                          {part(number + 1, kind + 1), 0.35},
                          {isFirst || number >= 5 ? "stuff_010" : "stuff_009", isFirst ? 1.0 : 0.5},
                          {number < 5 ? "stuff_005" : "stuff_006", 0.3}});
            if (isLast && number > 1) row.set("mp", Value::table({{"3", 400}}));
            game.table("stageConfig_stage").set(id, row);
            normal.append(id);
            // Put between the second and third stage of the normal list, and given the mobs in the
            // order they have just now.
            if (position == 2) normal.append(addOneTimeStage(chapter, number, level, mobs));

            const std::string eliteId = stageId("stageL_", number, position);
            // Wraps round if there are fewer souls than stages. The hero is both the boss and the
            // source of the soul stone; its id loses its first four characters to form the item's.
            const std::string hero = souls[(position - 1) % souls.size()].text();
            // The words are looked up by the id of the normal stage, then name and description are
            // replaced. Gold follows the normal level too, while the enemies stand up to five
            // levels higher.
            Value hard = common(chapter, id, level);
            hard.set("name", game.say("{stage} (Elite)", {{"stage", row["name"].text()}}));
            hard.set("desp", game.say("The same place on a worse day. The soul stones are worth it."));
            setEnemies(hard, std::min(level + 5, lastLevel), size + 1, mobs, hero);
            hard.set("attper", Value::table({{"mob", factors(chapter["mobs"].number() * 1.15)},
                                             {"boss", factors(chapter["bossFactor"].number() * 1.15)}}));
            setCost(hard, 2, 10);
            hard.set("daily", 3);
            hard.set("mp", Value::table({{"2", 200}, {"3", 500}}));
            setLoot(hard, {{"soul" + hero.substr(4), 0.6},
                           {part(number + 1, kind), 0.6},
                           {part(number + 1, kind + 1), 0.6},
                           {number < 5 ? "stuff_006" : "stuff_007", 0.4}});
            game.table("stageConfig_stage").set(eliteId, hard);
            elite.append(eliteId);
        }
        game.table("stageConfig_page")
            .set(chapterId(number), Value::table({{"pageStageNormal", normal},
                                                  {"pageStageElite", elite},
                                                  {"lvLimit", firstLevel},
                                                  {"pageName", game.say(chapter["name"].text())},
                                                  {"pageNO", game.say(chapter["number"].text())}}));
        addStarBoxes(number);
    }

    // The fields that campaign stages start from; callers overwrite some of them. The lookup
    // throws if stages.txt has no words for wordsOf, so every normal stage needs a row there.
    // Level 10 gives 400 gold.
    Value common(const Value& chapter, const std::string& wordsOf, int level) const {
        const std::string ground = "bbg_" + chapter["ground"].text() + "_adventure";
        const Value& text = words.at(wordsOf);
        return Value::table({{"pageID", chapterId(static_cast<int>(chapter["chapter"].integer()))},
                             {"name", game.say(text["name"].text())},
                             {"desp", game.say(text["desp"].text())},
                             {"stageIcon", "stage-" + chapter["chapter"].text()},
                             {"battleBg", Value::list({ground, ground, ground})},
                             {"gold", 150 + 25 * level}});
    }

    // Each chapter hides a stage that can be won once, for a large reward.
    std::string addOneTimeStage(const Value& chapter, int number, int level, const std::vector<std::string>& mobs) {
        // The number 3 does not clash with the third stage, whose id begins with "stageN_". common
        // needs words that exist, so it borrows those of stage 2 until the next lines replace
        // them.
        const std::string id = stageId("stageND_", number, 3);
        Value row = common(chapter, stageId("stageN_", number, 2), level);
        row.set("name", game.say("Stray Costume"));
        row.set("desp", game.say("It walks on its own. Somebody should catch it once."));
        row.set("gold", 3000 * number);
        setEnemies(row, level, 1, mobs, mobs.front());
        row.set("attper", Value::table({{"mob", factors(0.5)}, {"boss", factors(0.9)}}));
        setCost(row, 1, 5);
        setLoot(row, {{number < 5 ? "stuff_010" : "stuff_011", 1}, {"stuff_021", 1}, {"stuff_012", 1}});
        game.table("stageConfig_stage").set(id, row);
        return id;
    }

    void addStarBoxes(int number) {
        for (const char* kind : {"N", "L"}) {
            Value boxes = Value::table();
            for (int box = 1; box <= 3; ++box) {
                // Boxes stand at 8, 16 and 24 stars, and elite ones are worth double. In chapter 2
                // the third elite box has a worth of 6: 120 diamonds and 24000 gold.
                const int worth = (*kind == 'L' ? 2 : 1) * box;
                boxes.set("stage" + std::to_string(box),
                          Value::table(
                              {{"star", stagesInChapter * box},
                               {"reward", Value::table({{"diamond", 20 * worth},
                                                        {"gold", 2000 * number * worth},
                                                        {box == 3 ? "stuff_023" : "stuff_010", box == 3 ? 1 : 3}})}}));
            }
            game.table("stageStar_Reward").set(chapterId(number) + "_" + kind, boxes);
        }
    }

    void addTalks() {
        for (const Value& talk : game.rows("talks.txt")) {
            const std::string stage = talk["stage"].text();
            const bool bossFirst = talk["bossSpeaks"].integer() == 1;
            const Value lines =
                Value::table({{"0", game.say(talk["anybody"].text())}, {"1", game.say(talk["specially"].text())}});
            const Value hero =
                Value::table({{"special", talk["special"]}, {"talk", lines}, {"order", bossFirst ? 2 : 1}});
            const Value boss = Value::table(
                {{"ID", talk["boss"]}, {"talk", game.say(talk["bossLine"].text())}, {"order", bossFirst ? 1 : 2}});
            // Cuts off the seven characters of "stageN_": "stageN_02_08" becomes "talk_02_08". The
            // stage's row must exist already, as it gets the id of the talk.
            const std::string id = "talk_" + stage.substr(7);
            game.table("stageConfig_talk").set(id, Value::table({{"hero", hero}, {"boss", boss}}));
            game.table("stageConfig_stage")[stage].set("dialogue", id);
        }
        game.table("stageConfig_talkRate").set("1", Value::table({{"talkRate", 0.2}}));
    }

    // The raid goes through the chapters from the seventh on once more, each with a final boss of its own.
    void addRaid(const Value& chapter) {
        constexpr std::array sieges{"First Siege", "Second Siege", "Third Siege"};
        const int number = static_cast<int>(chapter["chapter"].integer());
        // Pads to two digits by hand: chapter 7 has "boss_0107", chapter 12 "boss_0112". The raid
        // bosses must be in their table before this runs.
        const std::string bossId = "boss_01" + std::string(number < 10 ? "0" : "") + std::to_string(number);
        const Value boss = game.table("raid_bossconfig")[bossId];
        if (number < firstRaidChapter) return;
        const int level = static_cast<int>(boss["lv"].integer());
        const std::vector<std::string> mobs = mobsOf(chapter);
        Value loot = Value::list();
        // Every second kind, in parts of the tier that bears the chapter's number. All four stages
        // and the page share this list.
        for (int kind = 0; kind < static_cast<int>(gear.size()); kind += 2) loot.append(part(number, kind));
        for (int position = 1; position <= 4; ++position) {
            const bool isLast = position == 4;
            Value row = Value::table({{"pageID", chapterId(number)},
                                      {"name", isLast ? boss["name"].text() : game.say(sieges[position - 1])},
                                      {"desp", game.say("The whole guild fights here, one after the other. Wounds stay "
                                                        "until the next of you arrives.")}});
            // Builds the waves as in the campaign, then reshapes them: the preview goes, and each
            // wave names its leader under "boss". In the third that is the one from slot 1, in the
            // others the first mob.
            setEnemies(row, level, 3, mobs, mobs[position % mobs.size()]);
            row.erase("ui");
            Value waves = row["npc"];
            for (const auto& [wave, slots] : waves.entries()) {
                Value named = slots;
                named.set("boss", named.has("1") ? named["1"] : Value(mobs[0]));
                named.erase("1");
            }
            if (isLast) {
                waves.erase("3");
                waves.set("final", bossId);
            }
            row.set("npcStar", 3);
            row.set("attper", Value::table({{"mob", Value::table({{"hp", 12}})},
                                            {"boss", Value::table({{"hp", 30}, {"ap", 1.2}})}}));
            // All six points are paid on entering, but the experience equals that of a campaign
            // fight with 1 and 5 at the same level.
            setCost(row, 6, 0);
            row.set("lootDisplay", loot);
            game.table("raid_stage").set(stageId("stageR_", number, position), row);
        }
        // Chapter 9 asks for its own last normal stage, the last elite stage of chapter 6 and the
        // last raid stage of chapter 8. Chapter 7 has no raid before it and asks only for the
        // first two.
        Value open = Value::table({{"normal", stageId("stageN_", number, stagesInChapter)},
                                   {"elite", stageId("stageL_", number - 3, stagesInChapter)}});
        if (number > firstRaidChapter) open.set("raid", stageId("stageR_", number - 1, 4));
        game.table("raid_page")
            .set(chapterId(number),
                 Value::table({{"open", open},
                               {"dailytime", 2},
                               {"fastkill", Value::table({{"day", 3}, {"award", 200 * (number - 5)}})},
                               {"refresh", 3000 + 1000 * (number - 7)},
                               {"lootextra", loot}}));
    }

    // The prefix "DS" of the page decides between the two modes, and with it tables, levels, cost
    // and loot.
    void addTrial(const Value& trial) {
        const std::string page = trial["stage"].text();
        const bool isCave = page.starts_with("DS");
        Value table = game.table(isCave ? "dungeon_stuff" : "dungeon_equip");
        const Value loot = plainValue(trial["loot"].text());
        Value difficulties = Value::list(), all = Value::list();
        // Cave levels run 15, 27 and on to 75, trial levels 19, 31 and on to 79; lvLimit lies two
        // below.
        for (int difficulty = 1; difficulty <= static_cast<int>(numerals.size()); ++difficulty) {
            // The first difficulty is open as soon as the mode is (levelGuide_open).
            const int level = (isCave ? 3 : 7) + 12 * difficulty;
            const std::string id = page + "_0" + std::to_string(difficulty);
            Value row = Value::table({{"name", game.say("{name} {number}", {{"name", game.say(trial["name"].text())},
                                                                            {"number", numerals[difficulty - 1]}})},
                                      {"desp", game.say(trial["desp"].text())},
                                      {"lvLimit", level - 2},
                                      {"battleBg", Value::list({"bbg_time_two", "bbg_time_two", "bbg_time_two"})},
                                      {"gold", page == "DSstage_02" ? 6000 * difficulty : 200 * difficulty}});
            const std::vector<std::string> mobs = mobsOf(trial);
            setEnemies(row, level, 2, mobs, mobs.back());
            setCost(row, 1, isCave ? 11 : 5);
            row.set("attper", Value::table({{"mob", factors(0.7)}, {"boss", factors(1.3)}}));
            if (trial.has("buff")) row.set("enemyBuffID", trial["buff"]);
            Value display = Value::list(), drops = Value::table();
            // In the cave the items up to the place of the difficulty drop surely: the first
            // difficulty gives up to two, the sixth up to seven. In the trial loot names kinds of
            // gear, and their parts come from tiers 3, 5, 7 and on to 13, with a chance of one
            // half.
            for (std::size_t i = 0; i < loot.size(); ++i) {
                // The cave gives more with each difficulty, the trial gives the parts of later tiers.
                if (isCave && static_cast<int>(i) > difficulty) continue;
                const std::string item =
                    isCave ? loot.at(i).text() : part(difficulty * 2 + 1, kindNumber(loot.at(i).text()));
                display.append(item);
                drops.set(item, isCave ? 1.0 : 0.5);
                // all shows each item of the page once, in the order in which the difficulties
                // bring it; cave items come back with every higher difficulty.
                if (!all.empty() &&
                    std::ranges::any_of(all.rows(), [&](const Value& shown) { return shown.text() == item; }))
                    continue;
                all.append(item);
            }
            row.set("lootDisplay", display);
            row.set("drops", drops);
            table.set(id, row);
            difficulties.append(id);
        }
        game.table(isCave ? "dungeon_DSpage" : "dungeon_DEpage")
            .set(page, Value::table({{"pageDungeon", difficulties},
                                     {"daily", trial["daily"].number()},
                                     {"cd", isCave ? 10 : 5},
                                     {"openDays", plainValue(trial["days"].text())},
                                     {"desp", game.say(trial["desp"].text())},
                                     {"openDesp", game.say(trial["open"].text())},
                                     {"lootDisplay", all}}));
        // The cave asks 50, 70 and on to 130, the trial 20, 40 and on to 100.
        for (int bought = 1; bought <= 5; ++bought) {
            game.table(page + "Buy")
                .set(std::to_string(bought), Value::table({{"cost", 20 * bought + (isCave ? 30 : 0)}}));
        }
    }

    int kindNumber(const std::string& name) const {
        const auto found = std::ranges::find_if(gear, [&](const Value& kind) { return kind["kind"].text() == name; });
        return static_cast<int>(found - gear.begin());
    }

    Game& game;
    std::vector<Value> gear;
    std::vector<Tier> tiers;
    std::map<std::string, Value> words;
};

}  // namespace

// Runs the chapters first, since the talks are attached to their stages. Each chapter needs the
// level where the next begins; the last one gets 86, so its stages end at 85 or less and the elite
// ones, five levels up, stay within 90.
void addStages(Game& game) {
    StageMaker maker(game);
    const std::vector<Value> chapters = game.rows("chapters.txt");
    for (std::size_t i = 0; i < chapters.size(); ++i) {
        const int next = i + 1 < chapters.size() ? static_cast<int>(chapters[i + 1]["level"].integer()) : lastLevel - 4;
        maker.addChapter(chapters[i], next);
    }
    maker.addTalks();
    for (const Value& chapter : chapters) maker.addRaid(chapter);
    for (const Value& trial : game.rows("trials.txt")) maker.addTrial(trial);
    // The price rises with every second purchase: 40, 40, 60, 60, 80, 80, then 100 for the rest.
    for (int bought = 1; bought <= 10; ++bought) {
        game.table("stageConfig_LRefresh")
            .set(std::to_string(bought), Value::table({{"cost", std::min(20 * ((bought + 1) / 2 + 1), 100)}}));
    }
}
