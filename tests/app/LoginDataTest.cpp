/*
 * Feeds server-list replies to LoginData and checks which servers it then lists, which ones count
 * as having a role, and which one is selected. One LoginData takes several replies in a row, so
 * each step builds on what the former replies left.
 */
#include "app/data/LoginData.h"

#include <gtest/gtest.h>

#include "core/Json.h"

TEST(LoginData, ServersStandInTheirOrderAndFollowTheLastReply) {
    LoginData data;
    const auto codes = [](const std::vector<LoginData::Server>& servers) {
        std::string all;
        for (const LoginData::Server& server : servers) all += server.code;
        return all;
    };
    data.updateServerList(
        parseJson(R"({"serverList":{"a":{"sort":"9"},"b":{"sort":10},"d":{},"c":{"sort":"10","type":3},
                                        "e":"no server"},"serverCode":{"1":"a","0":"gone","2":"d"}})"));
    // Higher sort comes first and text counts as a number: b and c with 10, a with 9, d without
    // any. The entry e is no table and is dropped.
    EXPECT_EQ(codes(data.getServerList()), "bcad");
    EXPECT_EQ(codes(data.getHaveRoleServerData()), "ad");
    EXPECT_EQ(data.getSelectedServer()["sort"].number(), 10);
    EXPECT_FALSE(data.selServerIsAudit());

    // Asked for without an account.
    data.updateServerList(parseJson(R"({"serverList":{"a":{},"d":{}}})"));
    // A reply without serverCode keeps the former role servers; an empty serverCode, as below,
    // clears them.
    EXPECT_EQ(codes(data.getHaveRoleServerData()), "ad");
    // Another account, without a role anywhere.
    data.updateServerList(parseJson(R"({"serverList":{"c":{"type":"3"}},"serverCode":{}})"));
    EXPECT_EQ(codes(data.getHaveRoleServerData()), "");
    EXPECT_TRUE(data.selServerIsAudit());
    data.updateServerList(Value());
    EXPECT_TRUE(data.getSelectedServer().isAbsent());
}
