// The chapters of the campaign. Level and strength of the enemies run from a chapter's own to those of the next one.

#include <algorithm>
#include <cmath>

#include "content/data/Skills.h"
#include "content/data/StageRows.h"

namespace {

// Upper limit for the levels of elite enemies; eliteStage() applies it after adding eliteLevels.
constexpr int lastLevel = 90;
// Of the strength of a whole wave.
constexpr double bossShare = 0.55;
// Elite enemies are ahead of those of the same place.
constexpr int eliteLevels = 3;
constexpr double eliteFactor = 1.2;

// Makes all rows of one chapter: its normal and elite stages, the single one-time stage, the page
// that lists them and the star boxes. The next chapter's row is needed as well, because level and
// strength slide towards its values. One object serves for one call of add(), which turns the
// order of mobs_ as it goes.
class ChapterMaker {
public:
    // leaders_ is copied before add() rotates mobs_, so which leader stands at a position does not
    // depend on the rotation. The chapter needs at least two mobs: the last one is left out of
    // leaders_, and enemiesAt() divides by the number of leaders.
    ChapterMaker(Game& game, const Value& chapter, const Value& next)
        : game_(game),
          rows_(game),
          chapter_(chapter),
          next_(next),
          number_(chapter["chapter"].whole()),
          mobs_(rows_.mobsOf(chapter)),
          leaders_(mobs_.begin(), mobs_.end() - 1),
          souls_(plainValue(chapter["souls"].text())) {
        for (const Value& stage : game.rows("stages.txt")) words_.set(stage["stage"].text(), stage);
    }

    void add() {
        Value normal = Value::list(), elite = Value::list();
        for (int position = 1; position <= stagesInChapter; ++position) {
            // Others come first each time.
            std::ranges::rotate(mobs_, mobs_.begin() + 1);
            // The normal, elite and one-time stages of a position share the order of mobs just
            // set. With mobs a, b, c, position 1 gets b, c, a and position 2 gets c, a, b.
            normal.append(store(stageId("stageN_", number_, position), normalStage(position)));
            elite.append(store(stageId("stageL_", number_, position), eliteStage(position)));
            // Listed right after the second normal stage and numbered 3, but with the level and
            // ground of position 2. Its own prefix keeps it apart from the normal third stage.
            if (position == 2) normal.append(store(stageId("stageND_", number_, 3), oneTimeStage(position)));
        }
        game_.table("stageConfig_page")
            .set(chapterId(number_), Value::table({{"pageStageNormal", normal},
                                                   {"pageStageElite", elite},
                                                   {"lvLimit", chapter_["opens"].whole()},
                                                   {"pageName", game_.say(chapter_["name"].text())},
                                                   {"pageNO", game_.say(chapter_["number"].text())}}));
        addStarBoxes();
    }

private:
    // Handing the id back lets add() store a row and list it on the page in one expression.
    std::string store(const std::string& id, const Value& row) {
        game_.table("stageConfig_stage").set(id, row);
        return id;
    }

    // Of a column whose numbers run on to those of the next chapter.
    double valueAt(const char* column, int position) const {
        // The first position has the chapter's own value and the last stops one step short of the
        // next chapter's, which begins there. With four stages, 10 and 18 would give 10, 12, 14
        // and 16. The 1.0 keeps the division from being done in whole numbers.
        return std::lerp(chapter_[column].number(), next_[column].number(), (position - 1.0) / stagesInChapter);
    }
    double levelAt(int position) const { return valueAt("level", position); }

    Enemies enemiesAt(int position, int more = 0) const {
        const bool isLast = position == stagesInChapter;
        // Who comes alone, before the tavern's first heroes, wins the very first fight too.
        const double ease = number_ == 1 && position == 1 ? 0.5 : 1, strength = ease * valueAt("strength", position);
        // Whole-number division makes the size grow slowly: chapter 1, position 1 gives 1, chapter
        // 3, position 3 gives 1 + (3 + 1) / 4 = 2. Since mobFactor divides by size + 1, a larger
        // group has weaker members: two mobs get a third of the strength each, three a quarter.
        const int size = 1 + (number_ + position / 3) / 4 + more;
        return {.level = levelAt(position),
                .size = size,
                .mobs = mobs_,
                .boss = isLast ? game_.fighterId(chapter_["boss"].text()) : leaders_[(position - 1) % leaders_.size()],
                .mobFactor = strength / (size + 1),
                .bossFactor = bossShare * strength};
    }

    // What the three sorts of stage have in common; callers overwrite what differs. The text is
    // looked up under the normal stage's id for elite and one-time stages too, so a missing entry
    // in stages.txt stops the build. Gold uses the level without its fraction: 12.8 gives 150 + 25
    // * 12 = 450.
    Value stageAt(int position) const {
        const std::string ground = "bbg_" + chapter_["ground"].text();
        const std::string id = stageId("stageN_", number_, position);
        if (!words_.has(id)) throw std::runtime_error("stages.txt has no " + id);
        const Value text = words_[id];
        return Value::table({{"pageID", chapterId(number_)},
                             {"name", game_.say(text["name"].text())},
                             {"desp", game_.say(text["desp"].text())},
                             {"stageIcon", "stage-" + std::to_string(number_) + "-" + std::to_string(position)},
                             {"battleBg", Value::list({ground + "_adventure", ground + "_yard", ground + "_gate"})},
                             {"gold", 150 + 25 * static_cast<int>(levelAt(position))}});
    }

    // Two kinds of equipment a stage, so that a chapter has them all.
    std::size_t kindAt(int position) const { return 2 * (position - 1); }

    Value normalStage(int position) const {
        Value row = stageAt(position);
        rows_.setEnemies(row, enemiesAt(position));
        StageRows::setCost(row, 1, 5);
        // The tutorial puts boots on a hero after the first fight, and feeds him cake.
        const bool isFirst = number_ == 1 && position == 1;
        // Both the first grade of parts and the one numbered after the chapter use this pair of
        // kinds, so position 1 offers kinds 0 and 1, position 2 offers 2 and 3.
        const std::size_t kind = kindAt(position);
        StageRows::setLoot(row, {{rows_.part(1, kind), isFirst ? 1.0 : 0.6},
                                 {rows_.part(1, kind + 1), 0.4},
                                 {rows_.part(number_ + 1, kind), 0.5},
                                 {rows_.part(number_ + 1, kind + 1), 0.5},
                                 {isFirst || number_ >= 5 ? "stuff_010" : "stuff_009", isFirst ? 1.0 : 0.5},
                                 {number_ < 5 ? "stuff_005" : "stuff_006", 0.3}});
        // Chapter 1 is left out; from the second on, the last normal stage has this entry.
        if (position == stagesInChapter && number_ > 1) row.set("mp", Value::table({{"3", 400}}));
        return row;
    }

    // The hero whose soul stones drop is the one who stands there last.
    Value eliteStage(int position) const {
        // The list of souls starts again when there are more stages than heroes. It must not be
        // empty, because its size is the divisor.
        const std::string hero = souls_.at((position - 1) % souls_.size()).text();
        Enemies enemies = enemiesAt(position, 1);
        // Near the end the limit takes over: 88.5 + 3 would be 91.5 and becomes 90.
        enemies.level = std::min<double>(enemies.level + eliteLevels, lastLevel);
        enemies.boss = hero;
        // This comes on top of the extra mob asked for above, which has already lowered the
        // factor: a group of 2 at strength / 3 becomes 3 at 1.2 * strength / 4.
        enemies.mobFactor *= eliteFactor;
        enemies.bossFactor *= eliteFactor;

        Value row = stageAt(position);
        row.set("desp", game_.say("The same place on a worse day. The soul stones are worth it."));
        rows_.setEnemies(row, enemies);
        StageRows::setCost(row, 2, 10);
        row.set("daily", 3);
        row.set("mp", Value::table({{"2", 200}, {"3", 500}}));
        // The hero's id loses its first four characters and "soul" takes their place, so an id
        // "abcd_07" would drop "soul_07". A shorter id makes substr() throw.
        StageRows::setLoot(row, {{"soul" + hero.substr(4), 0.8},
                                 {rows_.part(number_ + 1, kindAt(position)), 0.85},
                                 {rows_.part(number_ + 1, kindAt(position) + 1), 0.85},
                                 {number_ < 5 ? "stuff_006" : "stuff_007", 0.4}});
        return row;
    }

    // Each chapter hides a stage that can be won once, for a large reward.
    Value oneTimeStage(int position) const {
        Value row = stageAt(position);
        row.set("name", game_.say("Stray Costume"));
        row.set("desp", game_.say("It walks on its own. Somebody should catch it once."));
        // Its place has no sign of its own.
        row.erase("stageIcon");
        row.set("gold", 3000 * number_);
        // Unlike in the other stages, the factors are fixed and ignore the strength column, so
        // that here the chapter counts through the level. No size is given, which leaves the
        // default of Enemies.
        rows_.setEnemies(row, {.level = levelAt(position),
                               .mobs = mobs_,
                               .boss = game_.fighterId("Wisp.costume"),
                               .mobFactor = 0.5,
                               .bossFactor = 0.9});
        StageRows::setCost(row, 1, 5);
        StageRows::setLoot(row, {{number_ < 5 ? "stuff_010" : "stuff_011", 1}, {"stuff_021", 1}, {"stuff_012", 1}});
        return row;
    }

    // Writes one set of three boxes for the normal stages and one worth twice as much for the
    // elite ones. In chapter 2 the third elite box holds 20 * 2 * 3 = 120 diamonds and 2000 * 2 *
    // 2 * 3 = 24000 gold. The boxes open at one, two and three stars per regular stage; the
    // one-time stage does not raise these numbers.
    void addStarBoxes() {
        for (const auto& [kind, worth] : {std::pair{"_N", 1}, {"_L", 2}}) {
            Value boxes = Value::table();
            for (int box = 1; box <= 3; ++box) {
                const bool isLast = box == 3;
                const Value reward = Value::table({{"diamond", 20 * worth * box},
                                                   {"gold", 2000 * number_ * worth * box},
                                                   {isLast ? "stuff_023" : "stuff_010", isLast ? 1 : 3}});
                boxes.set("stage" + std::to_string(box),
                          Value::table({{"star", stagesInChapter * box}, {"reward", reward}}));
            }
            game_.table("stageStar_Reward").set(chapterId(number_) + kind, boxes);
        }
    }

    Game& game_;
    StageRows rows_;
    Value chapter_, next_;
    int number_;
    // The order of declaration matters: rows_ and chapter_ must exist before mobs_ is filled, and
    // mobs_ before leaders_.
    std::vector<std::string> mobs_, leaders_;
    Value souls_, words_ = Value::table();
};

void addTalk(Game& game, const Value& talk) {
    const std::string stage = talk["stage"].text();
    // Seven characters are the length of "stageN_", so the chapter and position part of the id
    // remains.
    const std::string id = "talk_" + stage.substr(7);
    const bool bossFirst = talk["bossSpeaks"].integer() == 1;
    const Value lines =
        Value::table({{"0", game.say(talk["anybody"].text())}, {"1", game.say(talk["specially"].text())}});
    const Value hero = Value::table({{"special", talk["special"]}, {"talk", lines}, {"order", bossFirst ? 2 : 1}});
    const Value boss =
        Value::table({{"ID", talk["boss"]}, {"talk", game.say(talk["bossLine"].text())}, {"order", bossFirst ? 1 : 2}});
    game.table("stageConfig_talk").set(id, Value::table({{"hero", hero}, {"boss", boss}}));
    // Stages must therefore be stored before talks are added, as addCampaign() does.
    if (!game.table("stageConfig_stage").has(stage)) throw std::runtime_error("talks.txt: there is no " + stage);
    game.table("stageConfig_stage")[stage].set("dialogue", id);
}

}  // namespace

// The order counts: chapters store the stages, then stages.txt is checked for entries without a
// place, then talks are hung on the stored stages. Together with the check in stageAt(), texts and
// normal stages must match in both directions.
void addCampaign(Game& game) {
    const std::vector<Value> chapters = game.rows("chapters.txt");
    // Where the last chapter is heading, as no row follows it: its levels run towards 56 and its
    // strength stays level. There must be at least one chapter for back() to read.
    const Value end = Value::table({{"level", 56}, {"strength", chapters.back()["strength"]}});
    for (std::size_t i = 0; i < chapters.size(); ++i)
        ChapterMaker(game, chapters[i], i + 1 < chapters.size() ? chapters[i + 1] : end).add();
    for (const Value& stage : game.rows("stages.txt"))
        if (const std::string id = stage["stage"].text(); !game.table("stageConfig_stage").has(id))
            throw std::runtime_error("stages.txt: no chapter has a place for " + id);
    for (const Value& talk : game.rows("talks.txt")) addTalk(game, talk);
    game.table("stageConfig_talkRate").set("1", Value::table({{"talkRate", 0.2}}));
    for (int bought = 1; bought <= 10; ++bought) {
        // The price rises with every second purchase and stops at 100: 40, 40, 60, 60, 80, 80,
        // then 100 for the seventh to the tenth.
        game.table("stageConfig_LRefresh")
            .set(std::to_string(bought), Value::table({{"cost", std::min(20 * ((bought + 1) / 2 + 1), 100)}}));
    }
}
