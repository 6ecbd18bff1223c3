#include "app/data/PeakData.h"

#include "app/util/NotifyName.h"

Module<PeakData> peakData{"app/data/PeakData"};

PeakData::PeakData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void PeakData::fromDic(const Value& reply) {
    const Value info = reply["info"], told = info["peakarena"];
    const Value paid = info["pay"]["goldPeak"], gained = info["gain"]["goldPeak"];
    if (paid || gained) state_.set("goldPeak", getGoldPeak() - paid.number() + gained.number());
    told.eachEntry([this](std::string_view field, const Value& value) { state_.set(field, value); });
    if (told.has("isRead")) notifications.post(NOTI_PEAK);
}

void PeakData::changePeakRadRead() {
    if (!state_["isRead"]) return;
    state_.set("isRead", 0);
    notifications.post(NOTI_PEAK);
}
