/*
 * Holds the line-ups of the story's fights as a table that is built once and handed out by
 * reference. Two hero helpers turn short rows into full fight data: one takes a list of skills,
 * the other derives the usual four from the hero's id. The scripts in the battle controllers look
 * for certain heroes and skills by id, so a change here can leave a script waiting for something
 * that does not come.
 */
#include "app/scenes/GuideScene/GuideBattleHeroData.h"

#include <array>

namespace {

using ed::HeroFightInfo;
using Skills = std::vector<HeroFightInfo::SkillLevel>;

// Shared by every hero in the table; rows differ in rank, star, skills, mp and fix.
constexpr int level = 70;

// Filled by position: rank, star, fix, mp. A row may stop early, which leaves mp at 0, but mp
// without fix needs empty braces between, as in {7, 4, {}, 950}.
struct Strength {
    int rank, star;
    std::vector<std::pair<const char*, double>> fix;
    double mp = 0;
};

// Attributes that a row does not name stay out of the table.
HeroFightInfo hero(std::string id, const Strength& strength, Skills skills) {
    Value fix = Value::table();
    for (const auto& [attribute, factor] : strength.fix) fix.set(attribute, factor);
    return {.id = std::move(id),
            .level = level,
            .rank = strength.rank,
            .star = strength.star,
            .skills = std::move(skills),
            .mp = strength.mp,
            .fix = ed::Fix(fix)};
}

// All of the hero's skills at one level.
HeroFightInfo hero(const std::string& id, const Strength& strength, int skillLevel = 70) {
    // Cuts off the four letters of "hero": "hero_1001" becomes "skill_1001", then "skill_1001_01"
    // and so on. There is no _04 in this set. An id must have that form.
    const std::string skill = "skill" + id.substr(4);
    return hero(id, strength,
                {{skill + "_01", skillLevel},
                 {skill + "_02", skillLevel},
                 {skill + "_03", skillLevel},
                 {skill + "_05", skillLevel}});
}

// The heroes talk when somebody's strong skill is ready: whoever is to speak must live that long.
const std::array<GuideBattleLineUps, 3> lineUps{{
    {{hero("hero_1001", {7, 3, {{"hp", 6}, {"sd", 20}}, 800},
           {{"skill_1001_01", 3000}, {"skill_1001_02", 10}, {"skill_1001_03", 10}, {"skill_1001_05", 10}}),
      hero("hero_2106", {2, 2, {}, 900}, {{"skill_2106_01", 10}, {"skill_2106_02", 10}})},
     {hero("hero_0103", {1, 1, {{"hp", 5}}}, {{"skill_0103_05", 70}}),
      hero("hero_0103", {1, 1, {{"hp", 3}}}, {{"skill_0103_05", 70}})}},
    {{hero("hero_1001", {7, 4, {{"hp", 6}, {"sd", 20}}}), hero("hero_3203", {7, 4, {{"hp", 2}, {"mpr", 0.5}}, 900}),
      hero("hero_3004", {7, 4, {{"hp", 2}, {"mpr", 0.5}}, 900})},
     {hero("hero_2001", {7, 5, {{"hp", 5}}}), hero("hero_2102", {2, 2, {{"hp", 0.8}}}),
      hero("hero_0103", {1, 1, {}}, {{"skill_0103_05", 70}}), hero("hero_0103", {1, 1, {}}, {{"skill_0103_05", 70}})}},
    {{hero("hero_1001", {7, 3, {{"hp", 2.5}}}),
      hero("hero_3003", {7, 2, {{"hp", 1.68}}},
           {{"skill_3003_01", 70}, {"skill_3003_02", 70}, {"skill_3003_03", 240}, {"skill_3003_05", 70}})},
     {hero("hero_3101", {9, 5, {{"ap", 2}}, 750},
           {{"skill_3101_01", 70}, {"skill_3101_02", 200}, {"skill_3101_03", 70}, {"skill_3101_05", 70}}),
      hero("hero_2001", {7, 4, {}, 950}),
      hero("hero_2103", {2, 2, {}, 1000},
           {{"skill_2103_01", 200}, {"skill_2103_02", 70}, {"skill_2103_03", 70}, {"skill_2103_05", 70}}),
      hero("hero_0204", {1, 1, {}}, {{"skill_0204_05", 70}}), hero("hero_0204", {1, 1, {}}, {{"skill_0204_05", 70}})}},
}};

}  // namespace

// Fight 1 is entry 0. For 0 the cast turns -1 into a huge index, so `at` throws std::out_of_range
// just as it does for 4.
const GuideBattleLineUps& guideBattleHeroData(int number) { return lineUps.at(static_cast<std::size_t>(number - 1)); }
