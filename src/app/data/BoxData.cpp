#include "app/data/BoxData.h"

#include "app/data/ConfigureStorage.h"
#include "app/util/Globle.h"
#include "app/util/NotifyName.h"

Module<BoxData> boxData{"app/data/BoxData"};

namespace {

// Below 0 while the chest still waits for its next free draw.
std::int64_t secondsFree(const Value& record, const Value& price) {
    return globle->loginTime - record["lastFreeTime"].integer() - price["cd"].integer();
}

}  // namespace

BoxData::BoxData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void BoxData::fromDic(const Value& reply) {
    const Value info = reply["info"];
    bool changed = false;
    // A reply to a draw has them beside its list of results.
    for (const Value& source : {info["boxes"], info}) {
        for (const auto& [held, record] : {std::pair(&bronze_, source["bronze"]), {&golden_, source["golden"]}}) {
            if (!record) continue;
            *held = record;
            changed = true;
        }
    }
    if (changed) notifications.post(NOTI_BOX);
}

bool BoxData::isBronzeBoxFree() const {
    const Value price = config("box_price")["box_A"];
    return bronze_ && secondsFree(bronze_, price) > 0 && bronze_["freeTimes"].number() < price["dailyFree"].number();
}

bool BoxData::isGoldenBoxFree() const {
    const Value price = config("box_price")["box_B"];
    return golden_ && secondsFree(golden_, price) >= 0 && golden_["freeTimes"].number() <= price["dailyFree"].number();
}
