#include "app/data/CashShopData.h"

#include <cctype>

#include "app/util/NotifyName.h"

Module<CashShopData> cashShopData{"app/data/CashShopData"};

CashShopData::CashShopData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void CashShopData::fromDic(const Value& reply) {
    const Value state = reply["info"]["cashLogFirst"];
    if (!state) return;
    // Anything but one digit counts as nothing recharged.
    const std::string text = state.isText() ? state.text() : "";
    const int now = text.size() == 1 && std::isdigit(text[0]) ? text[0] - '0' : 0;
    if (now == firstChargeState_) return;
    firstChargeState_ = now;
    notifications.post(NOTI_FIRST_CHARGE);
}
