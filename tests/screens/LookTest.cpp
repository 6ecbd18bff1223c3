// Shows any screen in two seconds: taps from the hub on, and saves one picture.
//
//     LOOK="heroItem hero_1001 skillPageItem" ./test screens 'Look.*'
//     IN=vn SIZE=1136x640 PICTURE=/tmp/bag.png LOOK="packageItem 2.5 120,300" ./test screens 'Look.*'
//     IN=sc LOOKS=/tmp/sheets ONLY=guild ./test screens 'Look.*'
//
// A word is the name of a node to tap, a place to tap ("120,300", counted from the lower left corner), a way to drag
// ("120,300>500,300"), seconds to wait, "~stageDoneItem" to wait for a node, "found:guild", or "event:goldWheel" for
// the page of an event. LOOK="" shows the hub. LOOKS takes one picture of each screen in looks.txt whose name holds
// ONLY. DAY=12 is the day on which events come that begin then (content/data/tables/calendar.json). HAS='{"gold": 5}'
// changes the player's profile, who otherwise has played for some weeks.

#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <set>
#include <sstream>

#include "app/data/ActivityData.h"
#include "app/data/LineUps.h"
#include "app/data/Stages.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/ActScene/ActivityBgLayer.h"
#include "app/scenes/FightScene/FightHost.h"
#include "app/scenes/Screens.h"
#include "scene/Director.h"
#include "tests/screens/TownTest.h"

namespace {

std::string setting(const char* name, const char* otherwise) {
    const char* value = std::getenv(name);
    return value ? value : otherwise;
}

DriverOptions display(const char* day) {
    static const std::map<std::string, std::string> editions{
        {"en", "IOS_ORVEL_XM_EN"}, {"sc", "IOS_ORVEL_XM_ZH"}, {"tc", "IOS_ORVEL_TW_TC"}, {"vn", "IOS_ORVEL_VN_VN"}};
    DriverOptions options{.edition = editions.at(setting("IN", "en"))};
    options.dayOfRound = std::atoi(day);
    if (std::sscanf(setting("SIZE", "960x650").c_str(), "%dx%d", &options.width, &options.height) != 2)
        ADD_FAILURE() << "SIZE is like 960x650";
    return options;
}

Belongings someWeeks() {
    Belongings has{
        .profile = parseJson(R"({"name": "Mira", "expAll": 200000, "gold": 900000, "diamond": 5000, "vipScore": 3000,
                                           "strength": 100, "skillPoint": 6})"),
        .items = parseJson(R"({"soul_1001": 65, "soul_1103": 12, "soul_1203": 4, "equip_3001": 1,
                       "equip_5006": 4, "scroll_4001": 1, "stuff_005": 40, "stuff_012": 4, "bagNormal_001": 2,
                       "equip_shard_7001": 25, "scroll_shard_4001": 11})"),
        .heros = Value::table(),
        .stages = Value::table()};
    for (const char* id : {"hero_1001", "hero_1101", "hero_1201", "hero_1002", "hero_2003", "hero_2105", "hero_3001"})
        has.heros.set(id, parseJson(R"({"expAll": 30000, "starLevel": 3, "rankLevel": 5,
                                        "skills": {"0": 9, "1": 7, "2": 5, "3": 1}})"));
    for (int chapter = 1; chapter <= 3; ++chapter) {
        has.stages.set(formatText("stageND_%02d_03", chapter), 3);
        for (const char* stage : {"stageN_%02d_%02d", "stageL_%02d_%02d"})
            for (int number = 1; number <= 8; ++number) has.stages.set(formatText(stage, chapter, number), 3);
    }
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

void openEvent(TownDriver& play, const std::string& key) {
    dispatcher.doAction(request::ACTIVITY_SEARCHACTIVITYS);
    if (!play.waitUntil([&] { return !activityData->getData(key).empty(); }, 3))
        return (void)(ADD_FAILURE() << "no event " << key << " on this day");
    auto* window = dynamic_cast<ActivityBgLayer*>(openScreen(Screen::Activities));
    play.seconds(1);
    window->setSelectActivityByKey(key);
}

void follow(TownDriver& play, const std::string& word) {
    if (word == "found:guild")
        return (void)dispatcher.doAction(request::GUILD_CREATE_LEAGUE, {"Night Oil", "equip_1002"});
    if (word.starts_with("event:")) return openEvent(play, word.substr(6));
    if (word.starts_with('~')) {
        battleEngine.auto_combat = true;
        EXPECT_TRUE(play.waitFor(word.substr(1), 200)) << word;
        return;
    }
    // The line-up remembers them.
    if (word.starts_with("pick_") && play.isShown("lineUp_" + word.substr(5))) return;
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

void look(TownDriver& play, const std::string& way, const std::string& picture) {
    settings.set(getStageStarGuideKey(), true);
    // Tapped once more, heroes of the fight before would leave the line-up.
    saveHeroFormat(getStageFormatKey(), {});
    std::istringstream words(way);
    for (std::string word; words >> word;) {
        follow(play, word);
        play.seconds(0.7);
    }
    EXPECT_TRUE(play.savePicture(picture)) << picture;
    std::printf("%s\n", picture.c_str());
}

}  // namespace

TEST(Look, AtAnyScreen) {
    if (!std::getenv("LOOK")) GTEST_SKIP() << "LOOK names nothing to tap";
    TownDriver play(display(setting("DAY", "8").c_str()), someWeeks());
    look(play, setting("LOOK", ""), setting("PICTURE", "build/look.png"));
}

TEST(Look, AtAllScreens) {
    const char* folder = std::getenv("LOOKS");
    if (!folder) GTEST_SKIP() << "LOOKS names no folder";
    std::filesystem::create_directories(folder);
    std::unique_ptr<TownDriver> play;
    std::string today, day, name, way;
    for (std::ifstream list("tests/screens/looks.txt"); list >> day >> name && std::getline(list, way);) {
        if (name.find(setting("ONLY", "")) == std::string::npos) continue;
        SCOPED_TRACE(name);
        if (std::exchange(today, day) != day) {
            play.reset();
            play = std::make_unique<TownDriver>(display(day.c_str()), someWeeks());
        } else {
            MyApp::replaceScene(std::make_shared<MainScene>());
            play->seconds(1);
        }
        look(*play, way, std::string(folder) + "/" + name + ".png");
    }
}
