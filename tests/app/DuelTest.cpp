// The server decides a fight between players from its records; the client gets them as a reply and shows the fight
// with what it makes of them, from the challenger's side or from the defender's.
#include "app/battle/Assists.h"
#include "app/battle/Duel.h"
#include "app/battle/FightTables.h"

#include <algorithm>
#include <random>

#include "app/battle/Playout.h"
#include "server/Fights.h"
#include "tests/app/ModelsTest.h"

namespace {

// Makes up teams at random for a server's game and for the client's tables, which must agree on
// every fight. The seed is fixed, so a fight that fails comes again in the next run.
class DuelTest : public ModelsTest {
protected:
    DuelTest() {
        gameData()["heroConfig_hero"].eachEntry([this](std::string_view id, const Value& row) {
            if (row["summonStar"]) heroes_.emplace_back(id);
        });
    }

    // Anybody's hero, at any stage of its life.
    Value hero(const std::string& id) {
        Value skills = Value::table(), equip = Value::table();
        for (const char* slot : {"0", "1", "2", "3"}) skills.set(slot, 1 + pick(60));
        for (const char* slot : {"0", "1", "2", "3", "4", "5"}) {
            const Value worn = Value::table({{"enchantExp", Value::table({{"expAll", pick(300)}})}});
            // Two slots in three are filled; an empty text stands for a bare one.
            equip.set(slot, pick(3) ? worn : Value(""));
        }
        return Value::table({{"heroId", id},
                             {"expAll", pick(300000)},
                             {"starLevel", 1 + pick(5)},
                             {"rankLevel", 1 + pick(10)},
                             {"skills", skills},
                             {"equip", equip}});
    }
    Value team() {
        // The team is heroes_[1] and those after it, up to heroes_[5]; heroes_[0] is left out. The
        // first member's friends are therefore swapped into the places from 2 on, where they join
        // if the team is large enough.
        std::shuffle(heroes_.begin(), heroes_.end(), random_);
        // Half of them come with friends, who make them stronger.
        const std::vector<ed::AssistInfo> assists = ed::getAssistInfo(fightTables(), heroes_[1]);
        if (!assists.empty() && pick(2)) {
            std::size_t place = 2;
            for (const std::string& friendId : assists[0].heros)
                if (friendId != heroes_[1]) std::iter_swap(&heroes_[place++], std::ranges::find(heroes_, friendId));
        }
        std::vector<Value> members;
        // Counting down to 1 means that heroes_[1] is always in, even in a team of one.
        for (int place = 1 + pick(5); place > 0; --place) members.push_back(hero(heroes_[place]));
        return Value::table({{"heros", lineUpOf(game_.tables, members)}});
    }
    int pick(int count) { return static_cast<int>(random_() % count); }

    std::vector<std::string> heroes_;
    std::mt19937 random_{7};
    Game game_{{.data = folder.path + "server"}};
};

TEST_F(DuelTest, ClientsSeeTheFightThatTheServerDecided) {
    // One engine plays all 200 fights, so nothing of one may remain in the next.
    ed::Engine shown(configureStorage->fights());
    for (int i = 0; i < 200; ++i) {
        // Of every four fights one is a peak fight and three are of the arena, and one of those
        // three is shown from the defender's side, which must not change its course.
        const int stageType = i % 4 ? STAGE_TYPE_ARENA : STAGE_TYPE_PEAK;
        // Through text and back, as a reply travels, so a number that loses digits on the way
        // would show up as another fight.
        const Value told = parseJson(toJson(decide(game_, team(), team(), stageType)));
        ed::Fight fight = ed::duel(fightTables(), told["left"], told["right"], told["seed"], stageType);
        if (i % 4 == 1) fight.extra_info["pvpInfo"].set("pvpMode", "defend");
        const ed::Outcome outcome = playFight(shown, fight);
        // The digest comes first because it covers the course of the fight; the winner alone could
        // agree by chance. hasLeftWon() reads the engine as playFight() left it.
        ASSERT_EQ(outcome.digestText(), told["digest"].text()) << toJson(told);
        ASSERT_EQ(ed::hasLeftWon(shown) ? 1 : -1, told["result"].whole()) << toJson(told);
    }
}

TEST_F(DuelTest, FightsAreKeptForTwoWeeksOrUntilTheRulesChange) {
    constexpr std::int64_t now = 1'800'000'000, day = 86400;
    const Value fight = decide(game_, team(), team(), STAGE_TYPE_ARENA);
    // A key stands for a whole set of fights, one or three, which are handed out together.
    const std::string key = keepFight(game_, now, {fight}), other = keepFight(game_, now, {fight, fight, fight});
    const std::string old = keepFight(game_, now - day, {fight});
    game_.documents.commit();
    // One second before the two weeks are over for the first two keys, while the one kept a day
    // earlier is past them.
    forgetFights(game_, now + 14 * day - 1);
    game_.documents.commit();
    // Gives the code of the refusal, or 0 if the fights were handed out.
    const auto refusal = [&](const std::string& asked) {
        try {
            keptFight(game_, asked);
        } catch (const Refused& refused) {
            return refused.code;
        }
        return 0;
    };
    ASSERT_EQ(keptFight(game_, key).size(), 1u);
    EXPECT_EQ(keptFight(game_, key)[0], fight);
    EXPECT_EQ(keptFight(game_, other).size(), 3u);
    EXPECT_EQ(refusal(old), fightForgotten);

    // The rows are changed in place, within the tables of the running game. The fight is still
    // kept, but replaying it would no longer give the same result, so it is refused with another
    // code than a forgotten one.
    for (const auto& [id, row] : game_.tables["heroConfig_hero"].entries()) row["attr"].set("hp", 1e6);
    EXPECT_EQ(refusal(key), rulesChanged) << "the same heroes fight another fight now";
}

}  // namespace
