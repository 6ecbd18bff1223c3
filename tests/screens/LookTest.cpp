// Shows any screen in two seconds: taps from the hub on, and saves one picture.
//
//     LOOK="heroItem hero_1001 skillPageItem" ./test screens 'Look.*'
//     IN=vn SIZE=1136x640 PICTURE=/tmp/bag.png LOOK="packageItem 2.5 120,300" ./test screens 'Look.*'
//
// A word is the name of a node to tap, a place to tap ("120,300"), a way to drag ("120,300>500,300") or seconds to
// wait. LOOK="" shows the hub.
// DAY=8 is the day on which events come that begin then (content/data/tables/calendar.json).
// HAS='{"gold": 5}' changes the player's profile, who otherwise has played for some weeks.

#include <cstdio>
#include <cstdlib>
#include <set>
#include <sstream>

#include "scene/Director.h"
#include "tests/screens/TownTest.h"

namespace {

std::string setting(const char* name, const char* otherwise) {
    const char* value = std::getenv(name);
    return value ? value : otherwise;
}

DriverOptions display() {
    static const std::map<std::string, std::string> editions{
        {"en", "IOS_ORVEL_XM_EN"}, {"sc", "IOS_ORVEL_XM_ZH"}, {"tc", "IOS_ORVEL_TW_TC"}, {"vn", "IOS_ORVEL_VN_VN"}};
    DriverOptions options{.edition = editions.at(setting("IN", "en"))};
    options.dayOfRound = std::atoi(setting("DAY", "0").c_str());
    if (std::sscanf(setting("SIZE", "960x650").c_str(), "%dx%d", &options.width, &options.height) != 2)
        ADD_FAILURE() << "SIZE is like 960x650";
    return options;
}

Belongings someWeeks() {
    Belongings has{.profile = parseJson(R"({"expAll": 200000, "gold": 900000, "diamond": 5000, "vipScore": 3000,
                                           "strength": 100, "skillPoint": 6})"),
                   .items = parseJson(R"({"soul_1001": 65, "soul_1103": 12, "soul_1203": 4, "equip_3001": 1,
                       "equip_5006": 4, "scroll_4001": 1, "stuff_005": 40, "stuff_012": 4, "bagNormal_001": 2,
                       "equip_shard_7001": 25, "scroll_shard_4001": 11})"),
                   .heros = Value::table(),
                   .stages = Value::table()};
    for (const char* id : {"hero_1001", "hero_1101", "hero_1201", "hero_1002", "hero_2003", "hero_2105", "hero_3001"})
        has.heros.set(id, parseJson(R"({"expAll": 30000, "starLevel": 3, "rankLevel": 5,
                                        "skills": {"0": 9, "1": 7, "2": 5, "3": 1}})"));
    for (int chapter = 1; chapter <= 3; ++chapter)
        for (const char* stage : {"stageN_%02d_%02d", "stageL_%02d_%02d"})
            for (int number = 1; number <= 8; ++number) has.stages.set(formatText(stage, chapter, number), 3);
    for (const auto& [field, value] : parseJson(setting("HAS", "{}")).entries()) has.profile.set(field, value);
    return has;
}

void collectNames(const Node& node, std::set<std::string>& names) {
    if (!node.isVisible()) return;
    if (!node.name().empty()) names.insert(std::string(node.name()));
    for (const auto& child : node.children()) collectNames(*child, names);
}

std::string namesShown() {
    std::set<std::string> names;
    collectNames(*director.runningScene(), names);
    std::string line;
    for (const std::string& name : names) line += " " + name;
    return line;
}

void follow(TownDriver& play, const std::string& word) {
    Vec2 place, end;
    char rest = 0;
    float seconds = 0;
    if (std::sscanf(word.c_str(), "%f,%f>%f,%f%c", &place.x, &place.y, &end.x, &end.y, &rest) == 4)
        play.drag(place, end);
    else if (std::sscanf(word.c_str(), "%f,%f%c", &place.x, &place.y, &rest) == 2)
        play.tapAt(place);
    else if (std::sscanf(word.c_str(), "%f%c", &seconds, &rest) == 1)
        play.seconds(seconds);
    else if (!play.waitFor(word, 3) || !play.tap(word))
        ADD_FAILURE() << "no " << word << " to tap, but" << namesShown();
}

}  // namespace

TEST(Look, AtAnyScreen) {
    if (!std::getenv("LOOK")) GTEST_SKIP() << "LOOK names nothing to tap";
    TownDriver play(display(), someWeeks());
    std::istringstream words(setting("LOOK", ""));
    for (std::string word; words >> word;) {
        follow(play, word);
        play.seconds(0.7);
    }
    const std::string picture = setting("PICTURE", "build/look.png");
    EXPECT_TRUE(play.savePicture(picture)) << picture;
    std::printf("%s\n", picture.c_str());
}
