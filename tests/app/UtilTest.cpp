/*
 * Checks the helpers that the rest of the client leans on: versions and text, awards, dates, the
 * second timer, local notifications, the stored configuration, line-ups, editions and launch
 * options. Most tests run on UtilTest, a started game in UTC whose clock is globle->loginTime;
 * they set that clock, post a notification or advance the director by hand, and then look at what
 * was heard, stored or handed to standInHost. Much of the state is global, such as PLATFORM,
 * settings and files, so a test sets what it depends on before it looks.
 */
#include <gtest/gtest.h>

#include "app/ClientOptions.h"
#include "app/data/Awards.h"
#include "app/data/ConfigFile.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/LineUps.h"
#include "app/data/LoginData.h"
#include "app/publisher/SSOFactory.h"
#include "app/util/Common.h"
#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/Scheduler.h"
#include "core/Json.h"
#include "tests/TimeZone.h"
#include "tests/app/RunningGame.h"

namespace {

TEST(Common, ComparesVersionsPieceByPiece) {
    // Pieces compare as numbers, so 10 is above 9 and "01" equals 1. Empty pieces are skipped, and
    // with equal beginnings the longer version is the higher one. A piece that is no number gives
    // -1, even against itself, so -1 does not prove that the first version is older.
    const struct {
        const char *a, *b;
        int result;
    } cases[] = {{"1.2.3", "1.2.3", 0}, {"1.10", "1.9", 1}, {"1.0", "1.0.0", -1}, {"1.0.0", "1.0", 1},
                 {"1.a", "1.a", -1},    {"", "", 0},        {"1..2", "1.2", 0},   {"01.2", "1.3", -1}};
    for (const auto& test : cases) EXPECT_EQ(compareVersion(test.a, test.b), test.result) << test.a << " " << test.b;
}

TEST(Common, ReadsLinesOfKeysAndValues) {
    // Only the first "=" of a line divides it, so a token may contain more of them. Blanks around
    // key and value go, a line without "=" is dropped, and an empty key is kept.
    EXPECT_EQ(toJson(parseQueryString("uid = 12\ntoken=ab=c \nnoequals\n=x")), R"({"uid":"12","token":"ab=c","":"x"})");
    EXPECT_EQ(stringSplit("a,,b", ","), (std::vector<std::string>{"a", "", "b"}));
    // Empty text gives one empty piece, not an empty list.
    EXPECT_EQ(stringSplit("", "###"), (std::vector<std::string>{""}));
    // The half is rounded away from zero.
    EXPECT_EQ(slitNumber(-1.25, 1), -1.3);
}

// TimeZone is the first base, so the zone is set before RunningGame starts the game and is put
// back only after the game has ended.
class UtilTest : protected TimeZone, public RunningGame {
protected:
    UtilTest() : TimeZone("UTC") {}
};

TEST_F(UtilTest, RewardsStandInTheOrderThatPlayersKnow) {
    configureStorage->fromDic(parseJson(R"({"item_equip":{"equip_1001":{"rank":3},"equip_1002":{"rank":4}}})"));
    std::string order;
    for (
        const Award& award : sortAllAwards(parseJson(
            R"({"head_frame1":1,"equip_1001":1,"gold":5,"zzz":1,"goldPeak":2,"equip_1002":1,"hero_1001":1,"head_2":1})")))
        order += award.itemId + " ";
    // Of the two pieces of equipment the higher rank comes first. "goldPeak" is not taken for
    // gold: like "zzz" it is unknown, and the unknown ones end the row in the order in which they
    // were given.
    EXPECT_EQ(order, "hero_1001 gold equip_1002 equip_1001 head_2 head_frame1 zzz goldPeak ");
}

TEST_F(UtilTest, HoursAreFullOnTheServersClock) {
    // In this notation the sign is reversed: -5:30 lies east of Greenwich.
    const TimeZone india("IST-5:30");
    globle->beginDate = {2012, 9, 10};
    // The server is in Greenwich.
    globle->beginTs = 1347235200;
    globle->loginTime = globle->beginTs + 5 * 3600;
    // A client that used its own zone would show 10:30:00.
    EXPECT_EQ(DateUtil::formatTodayTime(DateUtil::getCurrentServerTime()), "05:00:00");
    EXPECT_TRUE(DateUtil::getIsHourOfTime());
    globle->loginTime += 1800;
    // It is now 05:30 on the server but 11:00 in India, so a check on the local clock would
    // wrongly see a full hour.
    EXPECT_FALSE(DateUtil::getIsHourOfTime());
}

// In Cuba clocks go back from one to midnight.
TEST_F(UtilTest, ADayBeginsWithTheFirstOfTwoMidnights) {
    // Summer time ends at one o'clock on the first Sunday of November, which is the 1st in 2026.
    const TimeZone cuba("CST5CDT,M3.2.0/0,M11.1.0/1");
    // The C library may settle a doubtful hour by the offset of the conversion before it. One date
    // in summer and one in winter make sure that the answer does not depend on that.
    for (const Globle::Date& askedBefore : {Globle::Date{2026, 7, 1}, {2026, 12, 1}}) {
        DateUtil::midnight(askedBefore);
        // This is 04:00 UTC, midnight in summer time. The second midnight comes 3600 seconds
        // later.
        EXPECT_EQ(DateUtil::midnight({2026, 11, 1}), 1793505600);
    }
}

TEST_F(UtilTest, DatesAndDurations) {
    using namespace DateUtil;
    constexpr std::int64_t noon = 1347278400;  // 2012-09-10 12:00:00
    EXPECT_EQ(getCurrentServerTime(), globle->loginTime);
    globle->loginTime = noon;
    globle->beginDate = {2012, 9, 10};
    // The server's day began at 23:00 UTC, so its clock is one hour ahead of the client's.
    globle->beginTs = noon - 13 * 3600;
    EXPECT_EQ(formatTodayTime(getCurrentServerTime()), "13:00:00");
    EXPECT_TRUE(getIsHourOfTime());
    // Client minus server: 0 - 1.
    EXPECT_EQ(diffZone(), -1);

    // Hours are not folded into days here, nor minutes into hours in the next line: 3725 seconds
    // are 62 minutes and 5 seconds.
    EXPECT_EQ(second2hms(90000), "25:00:00");
    EXPECT_EQ(second2ms(3725), "62:05");
    EXPECT_EQ(second2dhms(3600), "01:00:00");
    EXPECT_EQ(second2dhms(86400), LocalizedString("date.days", 1));
    // From a full day on, only days are shown, and a started day counts as a whole one.
    EXPECT_EQ(second2dhms(86401), LocalizedString("date.days", 2));
    // A day counts only once it is exceeded: 86400 seconds are still 0 days apart, 86401 are 1. A
    // moment in the past gives -1.
    const std::int64_t apart[][2] = {{0, 0}, {-1, -1}, {1, 0}, {86400, 0}, {86401, 1}, {172800, 1}, {172801, 2}};
    for (const auto& [seconds, days] : apart) EXPECT_EQ(getAFewDaysApart(noon, noon + seconds), days) << seconds;

    // 4681 seconds are 1:18:01, and the odd second is left out.
    EXPECT_EQ(formatTimeNoSecond(noon + 4681), "2012/09/10  13:18");
    EXPECT_EQ(formatMMonthDDayTime(noon), "09/10");
    EXPECT_EQ(time2long(formatTime(noon)), noon);
    EXPECT_EQ(time2long("soon"), std::nullopt);
    EXPECT_EQ(second2day(noon), LocalizedString("shop.today") + "12:00:00");
    EXPECT_EQ(second2day(noon - 86400), LocalizedString("date.yesterday") + "12:00:00");
    EXPECT_EQ(second2day(noon - 3 * 86400), LocalizedString("arena.playbackTimeD", 3));
    // With a day that starts at five, 04:00 on the 10th still belongs to the 9th, whose midnight
    // lies 36 hours before noon.
    EXPECT_EQ(beginDay(moveByTimeInHour(noon - 8 * 3600, 5)), noon - 36 * 3600);
}

TEST_F(UtilTest, TheClockTicksOncePerPeriodAndFrame) {
    std::string heard;
    std::vector<Subscription> all;
    const auto hear = [&](const Notification<>& notification, const char* mark) {
        // The subscriptions are kept in the vector so that they last until the end of the test.
        all.push_back(notifications.observe(notification, [&heard, mark] { heard += mark; }));
    };
    hear(NOTI_TIMER_3S, "3");
    hear(NOTI_TIMER, "1");
    hear(NOTI_INTEGRAL_POINT, "h");
    globle->loginTime = globle->beginTs + 3599;
    // Plays the running clock: each tick moves it on by one second, from 3599 to 3600 at the
    // first.
    all.push_back(notifications.observe(NOTI_TIMER, [] { ++globle->loginTime; }));
    scheduler->startTimer();
    const auto frame = [&](double seconds) {
        heard.clear();
        director.advance(seconds);
        return heard;
    };
    // A period has to be exceeded, not just reached, and the rest is carried over: 1.0 is not
    // enough, 1.25 ticks and leaves 0.25.
    EXPECT_EQ(frame(1.0), "");
    EXPECT_EQ(frame(0.25), "1");
    // 0.25 + 2.5 = 2.75 would cover two periods, but a frame gives one tick at most. The 1.75 left
    // over makes the next frame tick although no time passes in it.
    EXPECT_EQ(frame(2.5), "1h3");
    EXPECT_EQ(frame(0), "1");
    EXPECT_EQ(frame(0), "");
    // Replies move the clock over an hour, and back a little.
    globle->loginTime += 7200;
    // Two hours were jumped over, but the hour is told once.
    EXPECT_EQ(frame(0.5), "1h");
    globle->loginTime -= 60;
    // The clock went from 10803 back to 10743, into the hour before. Returning to an hour is no
    // new hour.
    EXPECT_EQ(frame(1.0), "1");
    scheduler->endTimer();
    EXPECT_EQ(frame(10), "");
}

TEST_F(UtilTest, NotificationsFollowThePlayersSwitches) {
    // One entry per case: off by default but switched on by the player, daily at a fixed time,
    // switched off by the player, sent by the server, and without a text.
    configureStorage->fromDic(parseJson(R"({"push_config": {
        "1": {"type": "client", "nameId": "away", "defaultstate": 0, "condition1": 48, "text": ["away"]},
        "2": {"type": "client", "nameId": "lunch", "defaultstate": 1, "condition2": "08:00:00", "text": ["lunch"]},
        "3": {"type": "client", "nameId": "off", "defaultstate": 1, "condition1": 1, "text": ["off"]},
        "4": {"type": "server", "nameId": "arena", "defaultstate": 1, "condition1": 1, "text": ["arena"]},
        "5": {"type": "client", "nameId": "mute", "defaultstate": 1, "condition1": 1}}})"));
    standInHost.poll(0);
    globle->loginTime = DateUtil::dayTime2long("09:00:00").value();
    const auto& pending = standInHost.pendingNotifications();
    MyApp::onEnterBackground();
    EXPECT_TRUE(pending.empty()) << "the switches have not arrived";

    notifications.post(NOTI_DATA_UPDATE, parseJson(R"({"info": {"system": {"away": 1, "off": 0}}})"));
    MyApp::onEnterBackground();
    // One "away" and 30 days of "lunch". The reply does not mention lunch, so its defaultstate
    // holds.
    ASSERT_EQ(pending.size(), 31u);
    EXPECT_EQ(pending[0].text, "away");
    EXPECT_EQ(pending[0].time, 48 * 3600);
    for (int day = 0; day < 30; ++day) {
        const auto& lunch = pending[static_cast<std::size_t>(day + 1)];
        EXPECT_EQ(lunch.text, "lunch");
        // At nine, today's eight o'clock is over, so the first one is 23 hours away and the others
        // follow daily.
        EXPECT_EQ(lunch.time, (23 + 24 * day) * 3600);
    }
    // Other tests have paid.
    ISPAY = false;
    MyApp::onEnterForeground();
    // Coming back withdraws everything that was planned for the absence.
    EXPECT_TRUE(pending.empty());
    EXPECT_TRUE(http.isIdle()) << "nobody is logged in";
}

TEST_F(UtilTest, TheStoredConfigurationIsEncipheredAndSurvivesDamage) {
    const std::string path = folder.path + "conf.json";
    const Value tables = parseJson(R"({"vip_config":{"1":{"a":1}},"heroExp_exp":{"1":{"exp":100}}})");
    // Stored plain by an earlier build: taken over, and enciphered from then on.
    writeFile(path, toJson(tables));
    loadConfig();
    EXPECT_EQ(config("vip_config")["1"]["a"].number(), 1);
    // Loading alone has rewritten the file: the table's name can no longer be read in it.
    EXPECT_EQ(files.read(path)->find("vip_config"), std::string::npos);
    // Emptying the memory makes sure that the next values come from the enciphered file.
    configureStorage->fromDic(Value::table());
    loadConfig();
    EXPECT_EQ(config("vip_config")["1"]["a"].number(), 1);

    // Before a fight only its own tables are read again.
    configureStorage->fromDic(parseJson(R"({"vip_config":{"1":{"a":2}},"heroExp_exp":{"1":{"exp":1}}})"));
    reloadConfig();
    EXPECT_EQ(config("vip_config")["1"]["a"].number(), 2);
    EXPECT_EQ(config("heroExp_exp")["1"]["exp"].number(), 100);
    // Changes the loaded table in place. The second reload must bring back 100 again, so the edit
    // may not reach the source that reloads draw on.
    config("heroExp_exp")["1"].set("exp", 1);
    reloadConfig();
    EXPECT_EQ(config("heroExp_exp")["1"]["exp"].number(), 100);
    // Brings vip_config back to 1, the value that has to outlast the damage below.
    loadConfig();

    std::string damaged = *files.read(path);
    // One flipped bit in the middle is enough for the file to be refused.
    damaged[damaged.size() / 2] ^= 1;
    writeFile(path, damaged);
    reloadConfig();
    EXPECT_EQ(config("vip_config")["1"]["a"].number(), 1);
    // The damaged file is removed, while the tables in memory stay in use.
    EXPECT_FALSE(files.exists(path));
    EXPECT_EQ(log.count("damaged"), 1);
}

TEST_F(UtilTest, LineUpsAreKeptPerServer) {
    loginData->updateSelectedServer(Value::table({{"id", "s1"}}));
    saveHeroFormat("FORMAT_STAGE", {"hero_1001", "hero_1002"});
    EXPECT_EQ(getHeroFormat("FORMAT_STAGE"), (HeroIds{"hero_1001", "hero_1002"}));
    // The key begins with the server's id, which keeps the line-ups apart. Every hero is followed
    // by "###", the last one too, and reading must not make an empty hero of that.
    EXPECT_EQ(settings.get("s10FORMAT_STAGE").text(), "hero_1001###hero_1002###");
    loginData->updateSelectedServer(Value::table({{"id", "s2"}}));
    EXPECT_TRUE(getHeroFormat("FORMAT_STAGE").empty());
}

TEST_F(UtilTest, EditionsDecideLanguageAndChannel) {
    std::string languages;
    for (const Edition& edition : PLATFORM_TABLE) {
        PLATFORM = edition.id;
        for (const char* language : {"sc", "vn", "tc", "en", "kr"})
            if (isLang(language)) languages += language[0];
        EXPECT_TRUE(isPlatform(edition.id));
        EXPECT_NE(GameConf().PCLId, "");
    }
    // The first letters of the languages, in the order of PLATFORM_TABLE. Adding or moving a row
    // there changes this text.
    EXPECT_EQ(languages, "sssseevvvvvttttvvsveesttees");
    // An unknown edition has no language, even if its name ends like a known one, but it still
    // gets a PCLId and texts.
    for (const char* unknown : {"", "IOS_VASK_VN_VN"}) {
        startAs(unknown);
        EXPECT_FALSE(isPlatform(unknown) || isLang("sc"));
        EXPECT_EQ(gameConf->PCLId, "1000");
        EXPECT_EQ(LocalizedString("ERR_1102"), "金币不足。");
    }
}

TEST_F(UtilTest, EveryEditionSignsIn) {
    for (const Edition& edition : PLATFORM_TABLE) {
        startAs(edition.id);
        // New for each edition, so a login that reports nothing leaves both fields empty and fails
        // below.
        LoginNotice notice;
        const Subscription heard = notifications.observe(NOTI_LOGIN, [&](const LoginNotice& n) { notice = n; });
        SSOFactory::getInstance().login();
        standInHost.poll(77);
        EXPECT_EQ(notice.uid.size(), 16u) << edition.id;
        EXPECT_EQ(notice.token.size(), 32u) << edition.id;
    }
}

TEST(ClientOptions, RefusesWhatItCannotRead) {
    const auto options =
        parseClientOptions({"--headless", "--size", "960x650", "--language", "vn", "--data", "/tmp/x"});
    ASSERT_TRUE(options);
    EXPECT_TRUE(options->headless);
    EXPECT_EQ(options->width * options->height, 960 * 650);
    // No edition was given; it follows from the language.
    EXPECT_EQ(options->edition, "IOS_ORVEL_VN_VN");
    for (const std::vector<std::string>& wrong : std::vector<std::vector<std::string>>{{"--size", "960"},
                                                                                       {"--size", "0x0"},
                                                                                       {"--edition", "IOS_VASK_VN_VN"},
                                                                                       {"--language", "kr"},
                                                                                       {"--server", "127.0.0.1:80"},
                                                                                       {"--data"},
                                                                                       {"play"}}) {
        // A log of its own for each case, so that exactly one line per refusal can be counted.
        const LogLines log;
        EXPECT_FALSE(parseClientOptions(wrong));
        EXPECT_EQ(log.lines.size(), 1u);
    }
}

class ClientFolders : public testing::Test {
protected:
    // The working directory belongs to the whole process. Both before and resources are set by
    // their initialisers, ahead of this body, while relative paths still mean the old place.
    ClientFolders() { std::filesystem::current_path(start.path); }
    // Goes back before the members are destroyed, so the temporary folder is not the current one
    // when it is removed.
    ~ClientFolders() override { std::filesystem::current_path(before); }

    // The client lives only for this call, but files keeps the directory that it chose.
    std::string folderOf(const std::string& data) const {
        const Client client(ClientOptions{.data = data, .resources = resources});
        return files.writableDirectory();
    }

    const std::filesystem::path before = std::filesystem::current_path();
    const std::string resources = std::filesystem::absolute(RESOURCES);
    const TemporaryFolder start;
};

// Players were once stored wherever a game without a home was started, and still are there.
TEST_F(ClientFolders, AGameWithoutAHomeStartsNoPlayersWhereItStands) {
    // No folder can be made below a device, so this home is unusable, yet it has to be chosen over
    // the current folder.
    setenv("XDG_DATA_HOME", "/dev/null", 1);
    // Leads nowhere, like a folder that is closed to the player.
    std::filesystem::create_symlink("server", "server");
    EXPECT_EQ(folderOf(""), "/dev/null/hero-theatre/");
    std::filesystem::remove("server");
    writeFile("server/players.db", "");
    // Now there are players here, and they win over the configured home.
    EXPECT_EQ(folderOf(""), start.path + "./");
    unsetenv("XDG_DATA_HOME");
}

TEST_F(ClientFolders, WhatIsStoredInARelativeFolderIsFoundAgain) {
    folderOf("data");
    // The first client is gone by now. The value has to be found by a second one started on the
    // same relative folder.
    settings.set("music", "off");
    folderOf("data");
    EXPECT_EQ(settings.get("music").text(), "off");
}

}  // namespace
