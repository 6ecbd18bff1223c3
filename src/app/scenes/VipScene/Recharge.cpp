#include "app/scenes/VipScene/Recharge.h"

#include <ctime>
#include <random>

#include "app/data/LoginData.h"
#include "app/data/PlayerData.h"
#include "app/data/TaskData.h"
#include "app/publisher/SSOFactory.h"
#include "app/util/GameConf.h"
#include "app/util/Localizable.h"
#include "app/util/PlatformUtil.h"
#include "scene/Label.h"
#include "scene/Sprite.h"

namespace {

// Two players who buy in the same second need different ones.
std::string newOrderId(const std::string& server) {
    static std::mt19937 random{std::random_device{}()};
    return gameConf->PCLId + "-" + server + "-" + std::to_string(std::time(nullptr)) + "-" +
           std::to_string(std::uniform_int_distribution(111111, 999999)(random));
}

}  // namespace

bool hasPublishersShop() { return PLATFORM.empty(); }

void buyProduct(const CashProduct& product, Answer success, Answer failure) {
    const Value& row = product.config;
    const std::string server = loginData->getSelectedServer()["id"].text(), id = row["itemId"].text();
    Purchase purchase{.productId = id,
                      .productName = row["name"].text(),
                      .realPrice = row["price"].number(),
                      .type = product.type(),
                      .baseAmount = row["baseAmount"].number(),
                      .roleLevel = playerData->getLevel(),
                      .extInfo = server + "$" + formatNumber(playerData->getId()) + "$" + gameConf->PCLId + "$" + id};
    if (isChannel("_QZ_")) {
        const Value channel = PlayerData::getPayInfo();
        purchase.cpOrderId = newOrderId(server);
        purchase.ptype = channel["ptype"].text();
        purchase.pmode = channel["pmode"].text();
    }
    SSOFactory::getInstance().pay(purchase, std::move(success), std::move(failure));
}

void openMyCard() {
    SSOFactory::getInstance().pay({.buyNum = 0, .roleLevel = playerData->getLevel(), .ptype = "OTHERS"});
}

std::string describeMonthCard(const CashProduct& card) {
    if (!taskData->isBuyYueKa())
        return LocalizedString("vip.mouthCard", card.config["effectDays"], card.config["dayAward"]);
    const int most = taskData->getRemainDaysMonthCard(), least = taskData->getRemainDaysMonthCardMin();
    if (!taskData->getIsHadBuyMonthCard(card.key)) {
        if (most < TaskData::renewalDays) return LocalizedString("vip.canContinueBuy");
        return LocalizedString("vip.haveEffectCannotBuy", taskData->getMonthCard().card["config"]["name"].text());
    }
    if (most < TaskData::renewalDays || least == 0)
        return LocalizedString("vip.cannotBuy", least == 0 ? TaskData::cardDays : least);
    return LocalizedString(least < most ? "vip.hadBuyContinueBuy" : "vip.hadBuyCannotBuy", least);
}

void showVipHeader(Panel& panel) {
    const int level = playerData->getVipLevel();
    const bool isTop = level >= getMaxVipLevel();
    const double score = playerData->getVipScore(), next = playerData->getNextLevelVipScore();
    panel.setText("vipNowNumLabel", level);
    panel.setText("needRecharge", isTop ? "" : LocalizedString("vip.needed", next - score, level + 1));
    panel.setText("proLabel", isTop ? "15000/15000" : formatNumber(score) + "/" + formatNumber(next));
    panel.owner.get<ProgressBar>("vipBar")->setPercent(isTop ? 100 : static_cast<float>(100 * score / next));
}
