// The tools around an older design, its sheets and its players, and the list of layouts.

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <set>

#include "app/developer/Tables.h"
#include "app/developer/legacy/Config.h"
#include "app/developer/legacy/Converter.h"
#include "app/developer/legacy/PlayerBase.h"
#include "core/Format.h"
#include "core/Json.h"
#include "tests/TemporaryFolder.h"

namespace {

using namespace developer;

// The tables of the older design are shared by the whole program, so each test starts by emptying
// them. Sheets are written into a folder of the test's own.
class Sheets : public testing::Test {
protected:
    Sheets() { legacyConfig() = {}; }
    std::string write(const std::string& name, std::string_view text) {
        std::filesystem::create_directories(std::filesystem::path(folder.path + name).parent_path());
        // Binary mode keeps the line ends as given, which the case with \r\n needs on every
        // platform.
        std::ofstream(folder.path + name, std::ios::binary) << text;
        return folder.path + name;
    }
    TemporaryFolder folder;
};

// Cells are taken from left to right and go to the key read last. That key stays in force over an
// empty key cell, into the next row and even into the next section.
TEST_F(Sheets, AreReadCellByCell) {
    struct Case {
        const char *sheet, *read;
    };
    // In the third case the row ",6" still belongs to key 1 and replaces its at.hp of 5. With
    // "n,key" the 5 comes before the 2 in its row, so it goes to key 1, and 2 gets no entry.
    // Section b has no key column and goes on with x. A column called value gives the value itself
    // instead of a record. Keys stay text, as "007" shows, while its cell becomes 7. A cell
    // without a name above it is dropped, and inf and nan stay text, since JSON has no such
    // numbers.
    const Case cases[] = {
        {"[a]\nkey,value\nx,1\ny,two\n", R"({"a":{"x":1,"y":"two"}})"},
        {"key,n\r\n007,007\r\n", R"({"":{"007":{"n":7}}})"},
        {"// said first\n\n[a]\n$no\n key , at.hp ,,t\n1,5,dropped,  x  \n,6\n",
         R"({"a":{"1":{"at":{"hp":6},"t":"x"}}})"},
        {"[a.b]\nkey,t\n1,\"say \"\"hi\"\", twice\"\n2, \n",
         R"({"a":{"b":{"1":{"t":"say \"hi\", twice"},"2":{"t":""}}}})"},
        {"[a]\nkey,l,m\n1,\"[1,2]\",\"{\"\"k\"\":3}\"\n", R"({"a":{"1":{"l":[1,2],"m":{"k":3}}}})"},
        {"[a]\nn,key\n,1\n5,2\n", R"({"a":{"1":{"n":5}}})"},
        {"[a]\nkey,value\nx,1\n[b]\nvalue\n2\n", R"({"a":{"x":1},"b":{"x":2}})"},
        {"", "{}"},
        {"// a note beside the sheets\n[a]\n", "{}"},
        {"[a]\nkey,value\nx,inf\ny,nan\n", R"({"a":{"x":"inf","y":"nan"}})"},
    };
    for (const Case& one : cases) EXPECT_EQ(toJson(csv_decode(write("sheet.csv", one.sheet))), one.read) << one.sheet;
    // The last comma closes a cell but opens none: empty, "a", empty.
    EXPECT_EQ(parseCSVLine(",a,,").size(), 3u);
}

TEST_F(Sheets, ThatCannotBeReadSayWhereAndChangeNothing) {
    struct Case {
        const char *sheet, *place;
    };
    // The place is the line and then the cell, not the character. The third sheet fails because 1
    // comes before there is a key, the last because att is already the number 5 when att.hp wants
    // to go into it.
    const Case cases[] = {
        {"[a]\nkey,t\n1,\"open\n", ":3:2: "},
        {"[a]\nkey,t\n1,\"closed\"x\n", ":3:2: "},
        {"[a]\nt,key\n1,2\n", ":3:1: "},
        {"[a]\nkey,t\n1,[1;2\n", ":3:2: "},
        {"[a]\nkey,att,att.hp\n1,5,6\n", ":3:3: "},
    };
    // This sheet is good, yet nothing of it may get into the tables while the one beside it fails:
    // convert() takes over all sheets or none.
    write("sheets/first.csv", "[heroConfig]\nkey,worth\n1,5\n");
    legacyConfig().set("heroConfig", "as before");
    for (const Case& one : cases) {
        const std::string file = write("sheets/sub/second.csv", one.sheet);
        try {
            convert(folder.path + "sheets");
            ADD_FAILURE() << one.sheet;
        } catch (const SheetError& error) {
            EXPECT_TRUE(std::string(error.what()).starts_with(file + one.place)) << error.what();
        }
        EXPECT_EQ(legacyConfig()["heroConfig"].text(), "as before");
    }
    EXPECT_THROW(convert(folder.path + "nowhere"), std::exception);
    // Without tables of equipment this has to fail before it creates its folder, as the next line
    // checks.
    EXPECT_THROW(culcHeroUpgradeAttr(folder.path + "work"), SheetError);
    EXPECT_FALSE(std::filesystem::exists(folder.path + "work"));
}

TEST_F(Sheets, GiveTheEquipmentOfAllRanks) {
    write("a/equip.csv", "[item_equip]\nkey,att\ne1,\"{\"\"hp\"\":5}\"\ne2,\"{\"\"hp\"\":1,\"\"ap\"\":2}\"\n");
    // An open quote would be an error, so this file shows that hidden files are not read.
    write("a/.hidden.csv", "\"");
    write("a/ranks.csv",
          "[heroRank_equip]\nkey,rank1,rank3\nh1,\"[\"\"e1\"\",\"\"e1\"\"]\",\"[\"\"e2\"\",\"\"gone\"\"]\"\n");
    // The link leads back into its own folder, and following it would go round in circles.
    std::filesystem::create_directory_symlink(folder.path + "a", folder.path + "a/again");
    convert(folder.path + "a");
    culcHeroUpgradeAttr(folder.path + "work");
    std::ifstream file(folder.path + "work/tools/config/log.text");
    const Value ranks = parseJson(std::string(std::istreambuf_iterator<char>(file), {}))["h1"];
    // There are ten entries though the sheet names only ranks 1 and 3, as the sums are carried on.
    // Two of e1 give 5 + 5 = 10 hp, and e2 later adds 1 hp and 2 ap. The unknown "gone" adds
    // nothing.
    ASSERT_EQ(ranks.size(), 10u);
    EXPECT_EQ(toJson(ranks.at(1)), R"({"hp":10})");
    EXPECT_EQ(toJson(ranks.at(9)), R"({"hp":11,"ap":2})");
}

// A small design with round numbers, so that the sums in the tests can be done by hand. A test
// that needs another player changes info before it builds one from it.
class LegacyPlayer : public testing::Test {
protected:
    LegacyPlayer() {
        legacyConfig() = {};
        legacyConfig().init(parseJson(R"({
            "heroConfig": {"h": {"worth": 100, "exp": 1, "rank": 2, "attr": {"hp": 100}, "grow": {"hp": 1.15},
                                 "specialadd": {"attr": "ap", "value": 2, "lv": 0.5}}},
            "equip": {"e": {"initial": {"hp": 10}, "updateEffect": 2, "refine": 0.5, "worth": 7, "worthgrow": 1.5}},
            "skillConfig": {"s": {"type": 2, "attr": {"hp": 0.1, "dod": 0.2}, "attrlv": 0.05, "trigger": 30, "link": {"h": 5}}},
            "levelExp": {"1": {"value2": 10}, "2": {"value2": 20}, "3": {"value2": 30}},
            "herorecuit": {"2": {"capacity": 4}},
            "formSevenMax": {"10": 3, "1": 1, "2": 2},
            "formSevenAttr": [{"attr": "hp", "per": 0.001}, {"attr": "dod", "per": 1}],
            "assist": {"h": [{"type": 1, "name": "empty", "heroes": []},
                             {"type": 2, "name": "worn", "equips": ["e"], "param": {"hp": 0.1}}]},
            "titleConfig": {"t1": {"baseValue": 100, "updateValue": 10, "outer": 2},
                            "t2": {"baseValue": 0.5, "updateValue": 0.1, "targetID": ["t1"], "outer": 1},
                            "t3": {"baseValue": 0.1, "updateValue": 0, "outer": 0}}})"));
    }
    Value info = parseJson(R"({
        "level": 2, "form": {"1": "u", "2": ""}, "form_seven": {"0": "u", "1": ""},
        "heros": {"u": {"id": "u", "heroId": "h", "level": 101, "exp_now": 0, "exp_all": 0, "equip": {"0": "w"},
                        "skill_default": {"skillId": "s", "level": 1}}},
        "equips": {"w": {"equipId": "e", "level": 3, "stage": 2}},
        "titles": {"t1": {"level": 2}, "t2": {"level": 1}, "t3": {"level": 1}}})");
};

TEST_F(LegacyPlayer, AddsUpWhatAHeroHas) {
    const PlayerBase player(info);
    // Level 101 is a hundred steps above the first, so 100 + 115. As a double the product falls
    // just short of 115, and plain cutting off would give 214.
    EXPECT_EQ(player.getHeroBasicAttrs("u")["hp"].number(), 215) << "100 x 1.15 is 115";
    // The last two are the weapon: its worth of 7, and 1.5 for each of the two levels above its
    // first.
    EXPECT_EQ(player.getHeroPrice("u"), 100 + 86 + 7 + 3);
    // Basic, equipment and the least that the seven give; then a tenth for the bond and one for the skill.
    EXPECT_EQ(player.getHeroAttrs("u").first["hp"].number(), 215 + 16 + 1);
    // 232 x 1.2 is 278.4, and the fraction is dropped.
    EXPECT_EQ(player.getHeroCalc("u")["hp"].number(), 278);
    EXPECT_EQ(player.getHeroCalc("u")["dod"].number(), 0);
    EXPECT_EQ(toJson(player.getCombo("u")),
              R"([{"name":"empty","flag":false},{"name":"worn","flag":true,"param":{"hp":0.1}}])");
    EXPECT_EQ(player.getEquip("w")["owner"]["heroId"].text(), "h");
    // t1 is worth 100 + 10 = 110 at level 2, and t2 adds half of that, 55. t3 adds a tenth of the
    // 165, which makes 181.5, cut to 181.
    EXPECT_EQ(player.getAllFame(), 181) << "(110 + 110 / 2) and a tenth";
    EXPECT_EQ(player.getDefaultTitles().at(0)["conf"]["outer"].number(), 1);
    // The trigger of 30 and the 5 that the skill's link gives to hero h.
    EXPECT_EQ(legacyConfig().getSkill("s", 1, "h")["per"].number(), 35);
    // At level 2 two places are open: the first is taken (3), the second is empty (2). The third
    // opens at level 10 and is closed (0). The table lists 10 before 1 and 2, so its order must
    // not matter.
    for (const auto& [index, state] : {std::pair{1, 3}, {2, 2}, {3, 0}}) EXPECT_EQ(player.formSevenState(index), state);
    EXPECT_FALSE(player.getHeroBasicAttrs("nobody"));
}

// A team of level 1 holds its heroes at level 3. Below that, 15 points pay the 10 for level 1 and
// leave 5. At level 3 the experience may fill up to the row's 30, but 31 is set back to 29, in the
// total as well.
TEST_F(LegacyPlayer, HeroesStayWithinThreeTimesTheTeamsLevel) {
    info.set("level", 1);
    const Player player(info);
    const auto after = [&](double level, double exp) {
        Value hero = Value::table({{"heroId", "h"}, {"level", level}, {"exp_now", 0}, {"exp_all", 0}});
        // addExp() writes into the hero it is given, so the results are read from there.
        player.addExp(hero, exp);
        return formatText("%d %d %d %d", hero["level"], hero["exp_now"], hero["exp_all"], hero["point"].number());
    };
    EXPECT_EQ(after(1, 15), "2 5 15 4");
    EXPECT_EQ(after(3, 30), "3 30 30 0");
    EXPECT_EQ(after(3, 31), "3 29 29 0");
    EXPECT_EQ(after(7, 50), "7 50 50 0") << "no row for this level";
}

TEST(LayoutList, NamesOnlyWhatExists) {
    std::set<std::string> layouts;
    // The path is relative, so the test has to run where content/ is.
    for (const auto& file : std::filesystem::recursive_directory_iterator("content/layouts"))
        layouts.insert(file.path().stem());
    for (const auto& [feature, names] : ccblist())
        for (const std::string& name : names)
            EXPECT_TRUE(layouts.contains(name.substr(0, name.find(".ccb")))) << feature << ": " << name;
}

}  // namespace
