/*
 * Checks what becomes of the game's tables when a new set arrives. fromDic() exchanges the whole
 * set but leaves the tables of fights in place if the new set lacks them, and cacheCoreDic()
 * updates those tables alone. Both are judged by what config() finds afterwards.
 */
#include "app/data/ConfigureStorage.h"

#include <set>
#include <string>

#include "app/util/Common.h"
#include "core/Json.h"
#include "tests/app/RunningGame.h"

namespace {

class ConfigureStorageTest : public RunningGame {};

TEST_F(ConfigureStorageTest, AFullLoadReplacesAllButWhatFightsNeed) {
    // skillConfignew_skill is found under the name skillConfig_skill and wins over the table that
    // has this name, hence 2. An unknown name like newer_table is dropped.
    configureStorage->fromDic(parseJson(R"({"vip_config": [1], "heroExp_exp": {"1": {"exp": 5}}, "SignIn_reward_3": 7,
                                            "skillConfig_skill": 1, "skillConfignew_skill": 2, "newer_table": 3})"));
    EXPECT_EQ(config("SignIn_reward_" + std::to_string(3)).number(), 7);
    EXPECT_EQ(config("skillConfig_skill").number(), 2);
    EXPECT_FALSE(config("newer_table"));

    configureStorage->cacheCoreDic(parseJson(R"({"heroExp_exp": {"1": {"exp": 6}}, "vip_config": [9]})"));
    EXPECT_EQ(config("heroExp_exp")["1"]["exp"].number(), 6);
    EXPECT_EQ(config("vip_config").at(0).number(), 1) << "no table of fights";

    configureStorage->fromDic(Value());
    EXPECT_TRUE(config("vip_config")) << "nothing came";
    // Unlike an absent value, an empty table is a real load: vip_config goes, and heroExp_exp
    // keeps the 6 it got from cacheCoreDic().
    configureStorage->fromDic(Value::table());
    EXPECT_FALSE(config("vip_config"));
    EXPECT_EQ(config("heroExp_exp")["1"]["exp"].number(), 6);
}

// A table that ConfigureStorage.cpp does not list is not there for the game.
TEST_F(ConfigureStorageTest, TheGameDataIsKeptWhole) {
    // The client must not find these. The check below wants exactly one of two things for each
    // table, to be found or to be listed here, so a new table fails until it has its place.
    const std::set<std::string> forTheServer{"calendar", "calendar_welfareSort", "expedition_stage"};
    const Value tables = readJsonFile("server/settings.en.json");
    configureStorage->fromDic(tables);
    for (const auto& [name, table] : tables.entries())
        EXPECT_NE(bool(config(name)), forTheServer.contains(name)) << name;
}

}  // namespace
