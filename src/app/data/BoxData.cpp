/*
 * Keeps the chest records that server replies bring and answers from them, together with the
 * `box_price` and preview tables, what a draw costs and whether it is free. The constructor
 * subscribes to data updates, fromDic() replaces the held records and posts NOTI_BOX, and screens
 * then ask again. Prices and previews come from the configuration, except for the soul chest's
 * changing heroes and the reduced ten-draw price.
 */
#include "app/data/BoxData.h"

#include "app/data/ActivityData.h"
#include "app/data/ConfigureStorage.h"
#include "app/util/Globle.h"
#include "app/util/NotifyName.h"
#include "core/Format.h"

Module<BoxData> boxData{"app/data/BoxData"};

namespace {

Color titleColor(std::string_view name) {
    if (name == "green") return {91, 255, 99};
    if (name == "blue") return {91, 255, 249};
    if (name == "purple") return {253, 122, 255};
    if (name == "orange") return {255, 186, 0};
    return {};
}

}  // namespace

BoxData::BoxData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void BoxData::fromDic(const Value& reply) {
    const Value info = reply["info"];
    bool changed = false;
    const auto take = [&](Value& held, const Value& record) {
        // A reply without this record leaves the held one as it was.
        if (!record) return;
        held = record;
        changed = true;
    };
    // A reply to a draw has them beside its list of results.
    for (const Value& source : {info["boxes"], info}) {
        take(bronze_, source["bronze"]);
        take(golden_, source["golden"]);
    }
    // Read from `info` alone, unlike the other two, which may also stand under `boxes`.
    take(soul_, info["soul"]);
    // One post for the whole reply, however many records it brought; a record counts even when its
    // content is the same.
    if (changed) notifications.post(NOTI_BOX);
}

Value BoxData::configOf(Kind kind) { return config("box_price")[formatText("box_%s", kind)]; }

double BoxData::getTenPrice(Kind kind) const {
    const bool isReduced = kind == "B" && activityData->getNewWelfareStatusByKey("boxDiscount");
    return (isReduced ? activityData->getWelfare()["multiple"] : getPrice(kind)["ten"]).number();
}

std::int64_t BoxData::getFreeWait(Kind kind) const {
    // With a last free draw at 1000, a `cd` of 600 and the clock at 1300, 300 seconds remain.
    return recordOf(kind)["lastFreeTime"].integer() + configOf(kind)["cd"].integer() - globle->loginTime;
}

bool BoxData::isBronzeBoxFree() const {
    // isKnown() comes first, so that a chest the server has not yet told of is not offered as
    // free.
    return isKnown("A") && getFreeWait("A") < 0 && getFreeTimes("A") < getDailyFree("A");
}

bool BoxData::isGoldenBoxFree() const {
    return isKnown("B") && getFreeWait("B") <= 0 && getFreeTimes("B") <= getDailyFree("B");
}

// --- what may come out

std::vector<BoxData::PreviewGroup> BoxData::getPreview(Kind kind) const {
    std::vector<PreviewGroup> groups;
    const Value set = config(formatText("box_%sPreviewGroupSet", kind));
    for (int number = 1; number <= static_cast<int>(set.size()); ++number) {
        // Groups count from 1 without gaps: number 3 reads `group003` here and, in getItems(), the
        // table ending in `PreviewGroup003`.
        const Value group = set[formatText("group00%d", number)];
        groups.push_back({.title = group["desp"].text(),
                          .boardBG = group["boardBG"].text("box_white.png"),
                          .color = titleColor(group["color"].text()),
                          .probability = group["probability"].number(),
                          .items = getItems(kind, number)});
    }
    return groups;
}

std::vector<std::string> BoxData::getItems(Kind kind, int group) const {
    // The first four of the soul chest change with the day.
    if (kind == "C" && group <= 4) {
        // Group 1 is the hero of the week; groups 2 to 4 read `todayHot` "0" to "2".
        const Value hero = group == 1 ? soul_["weekHot"] : soul_["todayHot"][std::to_string(group - 2)];
        return hero ? std::vector{hero.text()} : std::vector<std::string>();
    }
    std::vector<std::string> ids;
    for (const Value& item : config(formatText("box_%sPreviewGroup00%d", kind, group)).rows())
        ids.push_back(item["itemID"].text());
    return ids;
}
