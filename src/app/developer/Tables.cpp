/*
 * Holds fixed sample data and logs which pictures the layouts refer to. The picture log goes
 * through ccblist() feature by feature, reads each layout's table and walks its nodes recursively,
 * gathering names in a set that is logged once the whole feature has been read.
 */
#include "app/developer/Tables.h"

#include <set>

#include "core/Log.h"
#include "platform/Files.h"

namespace developer {

Module<BattleLog> battleLog{"app/data/BattleLog"};
Module<Runtime> runtime{"app/data/runtime"};

LineUps fiveOnFive() {
    using Skills = std::vector<ed::HeroFightInfo::SkillLevel>;
    // The hp argument, 2 or 3 below, becomes the "hp" entry of the hero's Fix and is not written
    // to a field of its own.
    const auto hero = [](const char* id, int level, int rank, int star, double hp, Skills skills) {
        ed::HeroFightInfo info;
        info.id = id;
        info.level = level;
        info.rank = rank;
        info.star = star;
        info.skills = std::move(skills);
        info.fix = ed::Fix(Value::table({{"hp", hp}}));
        return info;
    };
    // The outer braces of a side list its waves, one here, and the inner ones the five heroes of
    // that wave.
    return {
        .left = {{hero("hero_1001", 30, 4, 2, 3, {{"skill_1001_01", 30}, {"skill_1001_02", 28}}),
                  hero("hero_2001", 30, 4, 2, 2, {{"skill_2001_01", 30}}),
                  hero("hero_1002", 29, 4, 2, 2, {{"skill_1002_01", 29}, {"skill_1002_02", 25}}),
                  hero("hero_3001", 30, 4, 3, 2, {{"skill_3001_01", 30}, {"skill_3001_02", 30}, {"skill_3001_03", 20}}),
                  hero("hero_3002", 28, 3, 2, 2, {{"skill_3002_01", 28}})}},
        .right = {{hero("hero_2002", 30, 4, 2, 3, {{"skill_2002_01", 30}, {"skill_2002_02", 26}}),
                   hero("hero_1003", 30, 4, 2, 2, {{"skill_1003_01", 30}}),
                   hero("hero_2003", 30, 4, 3, 2, {{"skill_2003_01", 30}, {"skill_2003_02", 30}}),
                   hero("hero_3003", 29, 4, 2, 2, {{"skill_3003_01", 29}}),
                   hero("hero_3004", 30, 4, 2, 2, {{"skill_3004_01", 30}, {"skill_3004_02", 27}})}}};
}

namespace {

// The set drops repeats and sorts the names. It is new for each feature, so a picture shared by
// two features is logged under both.
void collectPictures(const Value& node, std::set<std::string>& pictures) {
    // A key whose value is not text adds nothing.
    for (const char* kind : {"sprite", "panel", "button", "pressed", "disabled", "input", "bar"})
        if (const Value picture = node[kind]; picture.isText()) pictures.insert(picture.text());
    node["children"].eachItem([&](const Value& child) { collectPictures(child, pictures); });
}

}  // namespace

void listLayoutPictures() {
    for (const auto& [feature, layouts] : ccblist()) {
        std::set<std::string> pictures;
        // Cutting at ".ccb" also removes ".ccbi", so "a", "a.ccb" and "a.ccbi" all read "a.ccbi".
        // Without an ending, find gives npos and substr keeps the whole name.
        for (const std::string& name : layouts) {
            // Some are written with their ending.
            collectPictures(files.readTable(name.substr(0, name.find(".ccb")) + ".ccbi"), pictures);
        }
        trace(feature);
        for (const std::string& picture : pictures) trace(picture);
    }
}

}  // namespace developer
