// Whoever meets whoever, in any mode, with any level, and with line-ups that no honest client sends: a fight
// ends by its rules. A few hundred fights run with all tests; FIGHTS=100000 test_battle
// --gtest_filter='RandomFights*' plays that many.
#include <gtest/gtest.h>

#include <cmath>
#include <filesystem>
#include <random>
#include <set>

#include "app/battle/FightTables.h"
#include "app/battle/Playout.h"
#include "core/Log.h"
#include "tests/battle/Battlefield.h"

namespace ed {
namespace {

// Makes a whole fight out of a seed: a mode, one to three waves, and now and then something
// absurd. The draws depend on their order, so one more pick() in the middle turns the seeds into
// other fights.
class Line {
public:
    explicit Line(std::shared_ptr<const FightTables> tables, const Value& dictionary) : tables_(std::move(tables)) {
        dictionary["heroConfig_hero"].eachEntry([&](std::string_view id, const Value&) { heroes_.emplace_back(id); });
        for (const char* table : {"raid_bossconfig", "prophecyPool_Boss"})
            dictionary[table].eachEntry([&](std::string_view id, const Value&) { bosses_.emplace_back(id); });
    }

    Fight fight(unsigned seed) {
        // Seeding anew makes a fight depend on its number alone, so a failing one can be played
        // again without those before it.
        random_.seed(seed);
        Fight fight;
        fight.extra_info = mode();
        // Fights with pvpInfo have one wave; the others have one to three.
        const int waves = fight.extra_info["pvpInfo"].present() ? 1 : 1 + pick(3);
        fight.extra_info.set("waves", waves);
        fight.fight_info = tables_->fight({wave()}, {});
        // Each wave of side 1 is built as the first side of a throwaway fight, whose [0][0] is
        // then moved over.
        for (int i = 0; i < waves; ++i) fight.fight_info[1].push_back(tables_->fight({wave()}, {})[0][0]);
        if (pick(10) == 0) spoil(fight);
        // One seed in five is a text. Random treats text that is no number like the seed 0, as its
        // own test shows.
        fight.seed = pick(5) == 0 ? Value("no number") : Value(pick(100000));
        return fight;
    }

private:
    // Gives 0 to count - 1. The count must be above zero, as it divides.
    int pick(int count) { return static_cast<int>(random_() % count); }

    Value mode() {
        const Value modes[] = {Value::table({{"pvpInfo", Value::table({{"pvpMode", "attack"}})}}),
                               Value::table({{"pvpInfo", Value::table({{"pvpMode", "defend"}})}}),
                               Value::table({{"stageType", STAGE_TYPE_NORMAL}}),
                               Value::table({{"stageType", STAGE_TYPE_UNION}, {"hasFinalBoss", true}}),
                               Value::table({{"stageType", STAGE_TYPE_FLAMING}, {"crusadeInfo", true}}),
                               Value::table({{"peak", true}, {"stageType", STAGE_TYPE_PEAK}}),
                               Value::table({{"mp_bonus", 0.5}})};
        return modes[pick(std::size(modes))].copy();
    }

    std::vector<HeroFightInfo> wave() {
        std::vector<HeroFightInfo> heroes;
        for (int i = 1 + pick(5); i > 0; --i) {
            NpcToken token;
            token.id = heroes_[pick(static_cast<int>(heroes_.size()))];
            token.lv = 1 + pick(100);
            token.rank = 1 + pick(10);
            token.star = 1 + pick(5);
            token.enchant = pick(6);
            heroes.push_back(tables_->convertNpcAttr(token));
        }
        // The boss takes the place of the first hero, so the size of the wave stays the same. As
        // both sides are made here, a boss may turn up on either.
        if (pick(8) == 0) heroes[0] = boss(bosses_[pick(static_cast<int>(bosses_.size()))]);
        return heroes;
    }

    HeroFightInfo boss(const std::string& id) {
        // bosses_ mixes the ids of two tables, and the prefix tells which lookup knows the id.
        return id.starts_with("poolBoss_") ? tables_->getPoolBossFightInfo(id, 1 + pick(4))
                                           : tables_->getBossFightInfo(id, 8, 3);
    }

    // What a damaged reply or a dishonest player might send.
    void spoil(Fight& fight) {
        // Either side may be hit, but in its first wave, which exists in every mode.
        Wave& wave = fight.fight_info[pick(2)][0];
        UnitFightInfo& victim = wave[pick(static_cast<int>(wave.size()))];
        const double absurd[] = {0, -5, 1e300, -1e300, INFINITY, -INFINITY, NAN};
        // Drawn before the switch, so it uses up a random number even in the cases that leave it
        // aside.
        const double number = absurd[pick(std::size(absurd))];
        switch (pick(6)) {
            case 0: victim.skills.clear(); break;
            // Seven copies turn a wave of one to five into eight to twelve. The value is copied
            // first because vector::insert with a count must not be given a reference into the
            // same vector; victim may dangle afterwards.
            case 1: wave.insert(wave.end(), 7, UnitFightInfo(wave[0])); break;
            case 2: victim.extraData = {number, number, number}; break;
            case 3: victim.fix.set(&Attributes::hp, number); break;
            case 4:
                for (const AttributeName& entry : attrib_names) victim.attr.*entry.attribute = number;
                break;
            case 5: victim.attr.*attrib_names[pick(attrib_count)].attribute = number; break;
        }
    }

    std::shared_ptr<const FightTables> tables_;
    std::vector<std::string> heroes_, bosses_;
    std::mt19937 random_;
};

void checkUnit(const Unit& unit) {
    ASSERT_TRUE(std::isfinite(unit.position.x) && std::isfinite(unit.position.y)) << unit.info.nickname;
    ASSERT_TRUE(std::isfinite(unit.getHp()) && unit.getHp() >= 0) << unit.info.nickname;
    // A NaN fails both comparisons, so this needs no isfinite.
    ASSERT_TRUE(unit.getMp() >= 0 && unit.getMp() <= 1000) << unit.info.nickname;
    ASSERT_TRUE(std::isfinite(unit.dmg_statistics)) << unit.info.nickname;
    ASSERT_TRUE(unit.isAlive() || unit.getHp() == 0) << unit.info.nickname;
}

void checkLists(const Engine& engine) {
    // A wave that has ended keeps its summons on the field, but no longer in the list.
    if (!engine.running) return;
    std::size_t alive = 0;
    for (const Unit* unit : engine.unit_list) {
        checkUnit(*unit);
        const auto& side = engine.alive_units[unit->camp + 1];
        // The camps -1 and 1 become the indexes 0 and 2. The count is compared with a bool: a
        // living unit must be listed exactly once, a dead one not at all.
        ASSERT_EQ(std::count(side.begin(), side.end(), unit), unit->isAlive()) << unit->info.nickname;
        alive += unit->isAlive();
    }
    // Finds what the loop cannot: somebody among the living who is missing from unit_list.
    ASSERT_EQ(engine.foreachAliveUnit(emCampBoth).size(), alive);
    for (const auto& flying : engine.projectile_list)
        ASSERT_TRUE(std::isfinite(flying->position.x) && std::isfinite(flying->position.y) &&
                    std::isfinite(flying->height));
}

// Hears each skill under its own name, and notes which ones do something to somebody.
class Ears : public SceneView {
public:
    void playBattleEffect(std::string_view sound) override {
        // A sound of this kind is also kept in letGo_, which unheard() does not clear: a
        // projectile lands steps after its launch was heard.
        heard_.emplace(sound);
        letGo_.emplace(sound);
    }
    void playEffect(std::string_view sound) override { heard_.emplace(sound); }

    void attend(const Engine& engine) {
        // Called again and again during a fight, since summons and new waves bring new skills.
        // known_ lets each skill be overridden once; a second time would wrap the first.
        for (const Unit* unit : engine.unit_list)
            for (const auto& skill : unit->skill_list)
                if (known_.insert(skill.get()).second) attend(*skill);
    }
    // What happened in silence since the last call.
    std::set<std::string_view> unheard() {
        // Effects and sounds are compared after the step, not as they come, because the sound may
        // follow the effect it belongs to.
        std::erase_if(felt_, [this](std::string_view skill) { return heard_.contains(skill); });
        heard_.clear();
        return std::exchange(felt_, {});
    }

private:
    void attend(Skill& skill) {
        // Skills may share a sound, so each one that has a sound gets its own name as the sound,
        // and what is heard points to one skill.
        if (!skill.conf.onitornot.empty()) skill.conf.onitornot = skill.conf.skillName;
        skill.takeEffectOn.override([this](auto base, Skill& skill, Unit& target, Entity* source) {
            // The real effect has to run and its result has to be passed on, or listening would
            // change the fight.
            const Effect effect = base(target, source);
            // What heals, and the light of one boss, is heard only when it is let go.
            const bool flew = skill.conf.trackType == TrackType::projectile && letGo_.contains(skill.conf.skillName);
            if (effect.applied && !flew) felt_.insert(skill.conf.skillName);
            return effect;
        });
    }

    std::set<const Skill*> known_;
    // These hold views, not copies, so the names they point to must outlive them.
    std::set<std::string_view> heard_, letGo_, felt_;
};

// Asks for each sound as the battle screen does.
struct Stock : SceneView {
    void playBattleEffect(std::string_view sound) override { ask("/sound/" + std::string(sound) + ".mp3"); }
    void playEffect(std::string_view sound) override {
        const std::string name(sound);
        // A name that ends in .mp3 is already a path below the resources; others are looked up in
        // sound_effects.
        ask(name.ends_with(".mp3") ? "/" + name : "/sound_effects/" + name + ".mp3");
    }
    void ask(const std::string& file) {
        // A file is looked for once, so a missing one is reported once and not in every fight.
        if (!asked.insert(file).second) return;
        EXPECT_TRUE(std::filesystem::exists(RESOURCES + file)) << file;
    }
    std::set<std::string> asked;
};

// The members are built in the order they stand in: the tables need the dictionary, the engine
// needs the tables, and the line needs both.
struct RandomFights : ::testing::Test {
    const Value dictionary = parseJson(readText(RESOURCES "/server/settings.en.json"));
    const std::shared_ptr<const FightTables> tables = std::make_shared<const FightTables>(dictionary);
    Engine engine{tables};
    Line line{tables, dictionary};

    RandomFights() { setLogToStderr(false); }
};

TEST_F(RandomFights, EndByTheRules) {
    const char* wanted = std::getenv("FIGHTS");
    // FIRST=137 with FIGHTS=1 plays fight 137 alone.
    const char* first = std::getenv("FIRST");
    const unsigned start = first ? std::atoi(first) : 0;
    for (unsigned seed = start; seed < start + (wanted ? std::atoi(wanted) : 300); ++seed) {
        SCOPED_TRACE("fight " + std::to_string(seed));
        int steps = 0;
        const Outcome outcome = playFight(engine, line.fight(seed), [&] {
            checkLists(engine);
            ASSERT_LE(++steps, 3 * 1501) << "endless";
            // A failed assertion in checkLists leaves that function and not the fight. Ending the
            // stage here lets playFight return, and the assertion after it then leaves the test.
            if (::testing::Test::HasFatalFailure()) engine.stage_ended = true;
        });
        ASSERT_FALSE(HasFatalFailure());
        ASSERT_TRUE(outcome.stars >= -1 && outcome.stars <= 3);
    }
}

TEST_F(RandomFights, HaveASoundForEverything) {
    Stock stock;
    for (unsigned seed = 0; seed < 300; ++seed) {
        playFight(engine, line.fight(seed), [&] { engine.scene = &stock; });
        engine.scene = nullptr;
    }
    // Without this the test would also pass if no sound had been asked for.
    EXPECT_GT(stock.asked.size(), 100u);
}

TEST_F(RandomFights, AreHeardBlowByBlow) {
    for (unsigned seed = 0; seed < 100; ++seed) {
        Ears ears;
        playFight(engine, line.fight(seed), [&] {
            engine.scene = &ears;
            // The step before is judged first, and then the skills that are new get their
            // override. ADD_FAILURE goes on, so one run names all the silent skills it meets.
            for (const std::string_view skill : ears.unheard()) ADD_FAILURE() << skill << " in fight " << seed;
            ears.attend(engine);
        });
        // The engine outlives the ears of this round, so it must let go of them here.
        engine.scene = nullptr;
    }
}

}  // namespace
}  // namespace ed
