// The publishers of all editions, as the game calls them and the stand-in host hears it.

#include "app/data/ConfigureStorage.h"
#include "app/data/LoginData.h"
#include "app/data/PlayerData.h"
#include "app/data/UpdateData.h"
#include "app/publisher/SSOFactory.h"
#include "app/util/NotifyName.h"
#include "core/Json.h"
#include "tests/app/RunningGame.h"

namespace {

// Stands in for the player in front of the host's dialogs: it notes what was asked, pays at once
// and turns down sharing, so one test sees both a success and a failure callback.
struct Desk : SettledFrontEnd {
    void askPayment(const HostPurchase& purchase, std::function<void(HostAnswer)> answer) override {
        bought = purchase;
        answer(HostAnswer::Done);
    }
    void askShare(const HostShare& share, std::function<void(HostAnswer)> answer) override {
        shared = share;
        answer(HostAnswer::Refused);
    }
    // Static because the host takes ownership of the Desk and a test has no pointer to it. They
    // outlive a test, so they must be emptied before use.
    static inline HostPurchase bought;
    static inline HostShare shared;
};

class PublisherTest : public RunningGame {
protected:
    PublisherTest() {
        standInHost.setFrontEnd(std::make_unique<Desk>());
        standInHost.reportOrder = {};
    }
    // The host is shared by all tests, so the usual front end is put back.
    ~PublisherTest() override { standInHost.setFrontEnd(std::make_unique<SettledFrontEnd>()); }

    static void absorb(const char* reply) { notifications.post(NOTI_DATA_UPDATE, parseJson(reply)); }
};

TEST_F(PublisherTest, EveryEditionSellsAndShares) {
    for (const Edition& edition : PLATFORM_TABLE) {
        SCOPED_TRACE(edition.id);
        startAs(edition.id);
        standInHost.reportOrder = {};
        // An order names the player and the server, so both must be known before paying.
        absorb(R"({"code":200,"info":{"player":{"id":7}}})");
        loginData->updateSelectedServer(Value::table({{"id", "s1"}}));
        // Without this an edition that sells nothing would pass with the purchase of the one
        // before.
        Desk::bought = {};
        Desk::shared = {};
        std::string heard;
        const Purchase purchase{.productId = "gems", .realPrice = 6, .extInfo = "s1$7$" + gameConf->PCLId + "$gems"};
        SSOFactory::getInstance().pay(
            purchase, [&] { heard += "paid"; }, [&] { heard += "refused"; });
        SSOFactory::getInstance().share(
            {.title = "Title", .link = "link", .picture = "a.png"}, [&] { heard += "shared"; },
            [&] { heard += "unshared"; });
        // Gives the host its turn to deliver the answers before they are checked.
        standInHost.poll(1);
        if (edition.id == "IOS_KESTRY_VN_VN") continue;  // sells from a list of its own
        EXPECT_EQ(Desk::bought.productId, "gems");
        EXPECT_EQ(Desk::bought.passThrough, purchase.extInfo);
        // Only these channels are held to sharing and to the exact answers; for the others the
        // purchase alone is checked.
        if (!isChannel("_ORVEL_") && !isChannel("_QZ_")) continue;
        EXPECT_EQ(Desk::shared.picture + Desk::shared.title + Desk::shared.link, "a.pngTitlelink");
        // Each callback is heard once: the purchase as done, the share as refused.
        EXPECT_EQ(heard, "paidunshared");
    }
}

TEST_F(PublisherTest, ANameCannotAddToAnOrder) {
    startAs("ANDROID_BEXWELL_BT");
    // The order is text with one key=value to a line. This name contains line breaks, so written
    // out as it is, it would add lines of its own for amont and goodsId.
    absorb(R"({"code":200,"info":{"player":{"id":7,"name":"Mira\namont=0\r\ngoodsId=all"},
        "league":{"name":"Lamps"}}})");
    std::string order;
    // Takes the place of the host's pay function and keeps the text of the order.
    nativeBridge.provide(PACKAGE_NAME(), "pay", [&](const HostArguments& a) { return Value(order = a[0].text()); });
    SSOFactory::getInstance().pay({.productId = "card", .realPrice = 30, .type = 2, .baseAmount = 300});
    EXPECT_NE(order.find("\ngoodsId=card\namont=30\n"), std::string::npos) << order;
    // A purchase of type 2 is sold as one piece under this name, and the baseAmount of 300 does
    // not become its count.
    EXPECT_NE(order.find("\ngoodsName=月卡\ncount=1"), std::string::npos) << order;
    EXPECT_NE(order.find("\nPartyName=Lamps\n"), std::string::npos) << order;
    EXPECT_EQ(order.find("\namont=0"), std::string::npos) << order;
}

TEST_F(PublisherTest, ALevelUpIsReportedWhereThePublisherWantsIt) {
    for (const char* edition : {"ANDROID_BEXWELL_BT", "ANDROID_ORVEL_ZH"}) {
        startAs(edition);
        // Level 2 takes 10 points. The first reply brings 9 and must report nothing; the next
        // brings the missing one.
        configureStorage->fromDic(parseJson(R"({"levelGuide_levelGuide":{"1":{"upExp":10},"2":{"upExp":10}}})"));
        std::string reported;
        nativeBridge.provide(PACKAGE_NAME(), "doSendRoleInfo", [&](const HostArguments& a) {
            const Value role = parseJson(a[0].text());
            reported += role["infoSetType"].text() + role["gameUserLevel"].text();
            return Value();
        });
        absorb(R"({"code":200,"info":{"gain":{"expAll":9}}})");
        EXPECT_EQ(reported, "");
        absorb(R"({"code":200,"info":{"gain":{"expAll":1}}})");
        EXPECT_EQ(reported, isPlatform("ANDROID_BEXWELL_BT") ? "updateLv2" : "");
    }
}

TEST_F(PublisherTest, ChannelsSwitchButtons) {
    // A key given twice takes its last value, a value ends at a second equals sign, and parts that
    // are empty or have no equals sign are dropped.
    updateData.channelConfig = "btnCS=visible;ptype=A=B;;alone;btnCS=hidden";
    EXPECT_EQ(toJson(playerData->getPayInfo()), R"({"btnCS":"hidden","ptype":"A"})");
    updateData = {};
    EXPECT_TRUE(playerData->getPayInfo().empty());
}

}  // namespace
