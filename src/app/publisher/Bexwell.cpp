#include <algorithm>

#include "app/data/GuildData.h"
#include "app/data/LoginData.h"
#include "app/data/PlayerData.h"
#include "app/publisher/Publishers.h"
#include "app/util/Globle.h"
#include "core/Format.h"
#include "core/Json.h"

namespace {

constexpr const char* none = "无";

Value roleInfo() {
    const Value server = loginData->getSelectedServer();
    return Value::table({{"serverId", server["id"].text("0")},
                         {"serverName", server["serverName"].text(none)},
                         {"gameRoleName", playerData->getName()},
                         {"gameRoleID", formatNumber(playerData->getId())},
                         {"gameUserLevel", std::to_string(std::max(playerData->getLevel(), 1))},
                         {"vipLv", std::to_string(std::max(playerData->getVipLevel(), 0))},
                         {"gameUserBalance", formatNumber(playerData->getDiamond())},
                         {"PartyName", guildData->getLeagueData()["name"].text(none)},
                         {"roleCTime", ""}});
}

// The package reads lines of "key=value", so a name with a line break in it could add some.
std::string genQueryString(const Value& record) {
    std::string lines;
    record.eachEntry([&](std::string_view key, const Value& value) {
        std::string text = value.text();
        std::erase_if(text, [](char c) { return static_cast<unsigned char>(c) < ' ' || c == '\x7f'; });
        lines += (lines.empty() ? "" : "\n") + std::string(key) + "=" + text;
    });
    return lines;
}

class BexwellAndroidZh : public SSOAdapter {
public:
    void login() override { callHost("login"); }
    void pay(const Purchase& p, Answer, Answer) override {
        ISPAY = true;
        const bool isMonthlyCard = p.type == 2;
        Value order = roleInfo();
        order.set("goodsId", p.productId);
        order.set("amont", p.realPrice);
        order.set("cpOrderId", p.extInfo);
        order.set("extrasParams", p.extInfo);
        order.set("goodsName", isMonthlyCard ? "月卡" : "钻石");
        order.set("count", isMonthlyCard ? 1 : p.baseAmount);
        callHost("pay", {genQueryString(order)});
    }
    void doSendRoleInfo(const char* event) override {
        Value role = roleInfo();
        role.set("infoSetType", event);
        callHost("doSendRoleInfo", {toJson(role)});
    }
};

}  // namespace

std::unique_ptr<SSOAdapter> makeBexwellAndroidZh() { return std::make_unique<BexwellAndroidZh>(); }
