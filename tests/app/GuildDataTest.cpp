/*
 * Checks what the guild model makes of the server's replies: its notifications, gold, member
 * lists, mercenaries, warehouse applications and log. Each test sends replies with tell() and
 * reads the getters afterwards. The helpers turn lists of records into one line of text, so a
 * single comparison covers both what is in a list and its order. Later replies in a test build on
 * what earlier ones left in the model.
 */
#include "app/data/GuildData.h"

#include "app/data/GuildLog.h"
#include "app/util/DateUtil.h"
#include "app/util/Globle.h"
#include "tests/app/ModelsTest.h"

namespace {

class GuildDataTest : public ModelsTest {
protected:
    static std::string ids(const std::vector<Value>& records) {
        std::string all;
        for (const Value& record : records) all += record["id"].text() + " ";
        return all;
    }
    // Cuts the five characters of "hero_" and marks with "!" who cannot be hired.
    static std::string heroes(const std::vector<Value>& mercenaries) {
        std::string all;
        for (const Value& hero : mercenaries)
            all += hero["heroId"].text().substr(5) + (hero["unableHire"].flag() ? "! " : " ");
        return all;
    }
};

TEST_F(GuildDataTest, TellsOneThingAfterTheOther) {
    std::string heard;
    // Writes down how many applications and members the model holds at the moment of the
    // notification, not after the whole reply.
    const auto note = [&heard](const char* what) {
        return [&heard, what] {
            heard += what + std::to_string(guildData->getApplyRecordData().size()) +
                     std::to_string(guildData->getMemberData().size()) + " ";
        };
    };
    const Subscription applications = notifications.observe(NOTI_APPLY_RECORD, note("applications")),
                       members = notifications.observe(NOTI_MEMBER, note("members"));
    tell(R"({"member": [{"id": 1}, {"id": 2}], "applyRecord": {"x": {"id": 3}}})");
    // The first notification sees one application and still no members, the second one application
    // and two members. Listeners to applications therefore can't count on the member list of the
    // same reply.
    EXPECT_EQ(heard, "applications10 members12 ");

    tell(R"({"leaguePlayer": {"goldRaid": 100}})");
    // 100 - 30 + 20 = 90.
    tell(R"({"pay": {"goldRaid": 30}, "gain": {"goldRaid": 20}})");
    EXPECT_EQ(guildData->getGoldRaid(), 90);
    // The total in a reply is set before its gain is added: 50 + 20 = 70, whatever stood there
    // before.
    tell(R"({"leaguePlayer": {"goldRaid": 50, "duty": 2}, "gain": {"goldRaid": 20}})");
    EXPECT_EQ(guildData->getGoldRaid(), 70) << "on top of what has just been told";
    tell("2412");
    EXPECT_TRUE(guildData->canOpenTeamChapter());
    tell(R"({"allEmploy": {"7": {"id": 7, "a": {"heroId": "hero_1001"}}}})");
    // Clearing resets the gold and the right to open chapters but leaves the mercenaries.
    guildData->clearData();
    EXPECT_FALSE(guildData->canOpenTeamChapter());
    EXPECT_EQ(guildData->getGoldRaid(), 0);
    EXPECT_EQ(heroes(guildData->getAllEmployIncludeSelfData()), "1001 ") << "the camp stays";
}

TEST_F(GuildDataTest, MembersStandInThreeOrders) {
    // Noon of the 15th sets the week for the activity values: it runs from the 9th to the 15th.
    globle->loginTime = DateUtil::midnight({2027, 1, 15}) + 12 * 3600;
    tell(R"({"member": {
        "a": {"id": 4, "level": 50, "lastLoingTime": 5},
        "b": {"id": 3, "level": 50, "duty": 3, "lastLoingTime": 9, "everyActivityValue": {"2027-01-15": 5, "2027-01-09": 2}},
        "c": {"id": 2, "level": 9, "duty": 1, "lastLoingTime": 5, "everyActivityValue": {"2027-01-08": 99, "2027-01-14": 6}},
        "d": {"id": 1, "level": 20, "duty": 2}}})");
    // Duties 1, 2 and 3 come first and the member without one last, although his level 50 is the
    // highest here along with that of member 3.
    EXPECT_EQ(ids(guildData->getMemberData()), "2 1 3 4 ");
    // The latest login comes first and a member without a login time last. Members 2 and 4 share
    // the time 5 and stand as in the list above.
    EXPECT_EQ(ids(guildData->getLastLoginMemberData()), "3 2 4 1 ");
    // Member 3 has 5 + 2 = 7 and member 2 has 6, as his 99 of the 8th is too old. The other two
    // have 0.
    EXPECT_EQ(ids(guildData->getActivityValueMemberData()), "3 2 1 4 ") << "the eighth day does not count";
}

TEST_F(GuildDataTest, WhoCanBeHiredComesFirst) {
    tell(R"({"player": {"id": 7, "expAll": 0}, "employ": {"raid": {"9": "hero_1101"}, "day": 3}, "allEmploy": {
        "own": {"id": 7, "name": "Ada", "a": {"heroId": "hero_1001", "level": 1}},
        "x": {"id": 8, "name": "Bob", "a": {"heroId": "hero_1201", "level": 1}, "b": {"heroId": "hero_2003", "level": 90}},
        "y": {"id": 9, "name": "Eve", "a": {"heroId": "hero_1101", "level": 2}}}})");
    // The player's own hero is left out. Hero 1101 of player 9 is already named under "raid", so
    // he is marked and goes to the end.
    EXPECT_EQ(heroes(guildData->getAllEmployData()), "1201 2003 1101! ");
    // The limit is a lowest level: 1201 at level 1 drops out, and 1101 at exactly 2 stays.
    EXPECT_EQ(heroes(guildData->getAllEmployData({.level = 2})), "2003 1101! ");
    // With the player's own hero the list goes by level, 90, 2, 1, 1, and nobody is marked.
    EXPECT_EQ(heroes(guildData->getAllEmployIncludeSelfData()), "2003 1101 1001 1201 ");
    // The name stands beside the heroes in the reply, and the model puts it into each hero's
    // record.
    EXPECT_EQ(guildData->getAllEmployData().front()["name"].text(), "Bob");

    // The crusade keeps its mercenary for the whole way.
    EXPECT_EQ(heroes(guildData->getCrusadeEmployData()), "1201 2003 1101! ");
    // Once the tower names a mercenary he is the whole list, without the mark he had before. The
    // level limit still applies to him.
    tell(R"({"tower": {"employ": {"id": 9, "name": "Eve", "heroInfo": {"heroId": "hero_1101", "level": 2}}}})");
    EXPECT_EQ(heroes(guildData->getCrusadeEmployData()), "1101 ");
    EXPECT_EQ(heroes(guildData->getCrusadeEmployData({.level = 3})), "");
}

TEST_F(GuildDataTest, EachThingHasItsLine) {
    tell(
        R"({"player": {"id": 7}, "member": [{"id": 5, "level": 1}, {"id": 6, "level": 2}, {"id": 7}, {"id": 8, "level": 2}],
        "leagueStage": {"wareHouse": {"items": {"0": {"itemId": "equip_1002", "itemAmount": 2}}, "proposers": {
        "0": {"player": {"id": 5}, "applyItem": {"applyItemId": "equip_1002"}},
        "1": {"player": {"id": 6}, "applyItem": {"applyItemId": "equip_1003"}},
        "2": {"player": {"id": 7}, "applyItem": {"applyItemId": "equip_1002"}}}}}})");
    // This reply has no warehouse in it, and the checks below need the one told before: parts of
    // leagueStage that a reply leaves out are kept.
    tell(R"({"leagueStage": {"distributeLog": {"0": {"type": 0}}}})");
    const GuildData::Application own = guildData->getWareHouseSelfApplyInfo();
    EXPECT_EQ(own.itemId, "equip_1002");
    // The player's application stands under key "2", behind two others.
    EXPECT_EQ(own.place, 2);
    EXPECT_EQ(guildData->getWareHouseOwnedNum("equip_1002"), 2);
    const GuildData::Candidates candidates = guildData->getWareHouseDistributeList("equip_1002");
    // Players 5 and 7 applied for this very piece. The others are 6, who applied for a different
    // one, and 8, who applied for nothing.
    EXPECT_EQ(ids(candidates.waiting), "5 7 ");
    EXPECT_EQ(ids(candidates.others), "6 8 ");
}

TEST_F(GuildDataTest, TheLogIsToldByTemplates) {
    // Shows a numbered argument as <n> and plain text as [text], so the borders between pieces can
    // be seen.
    const auto split = [](std::string_view text) {
        std::string pieces;
        for (const LogPiece& piece : getGuildLogConf(text))
            pieces += std::holds_alternative<int>(piece) ? "<" + std::to_string(std::get<int>(piece)) + ">"
                                                         : "[" + std::get<std::string>(piece) + "]";
        return pieces;
    };
    EXPECT_EQ(split("$s2 leads: $s1"), "<2>[ leads: ]<1>");
    // The character after "$s" is used up even if it is no digit: x vanishes, no argument appears,
    // and the text around it stays in two pieces. A mark at the very end vanishes too.
    EXPECT_EQ(split("a$sxb"), "[a][b]");
    EXPECT_EQ(split("加入了，$s1"), "[加入了，]<1>");
    EXPECT_EQ(split("half a mark $s"), "[half a mark ]");

    const std::vector<LogDay> days = getSortedLogData(
        parseJson(R"([{"timestamp": 100}, {"timestamp": 200000}, {"timestamp": 300}, {"timestamp": 100000}])"));
    // The times 100 and 300 fall on the same day, so four entries make three days. The newest day
    // stands first, and within a day the newest entry: 300 before 100.
    ASSERT_EQ(days.size(), 3u);
    EXPECT_EQ(days.front().key, 200000);
    EXPECT_EQ(days.back().entries.front()["timestamp"].integer(), 300);
}

}  // namespace
