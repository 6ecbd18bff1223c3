#include "app/data/ActivityData.h"

#include <algorithm>

#include "app/data/ConfigureStorage.h"
#include "app/data/ShopKinds.h"
#include "app/util/NotifyName.h"

Module<ActivityData> activityData{"app/data/ActivityData"};

namespace {

struct DropMode {
    std::string_view key;
    // Of the activity that doubles single items.
    std::string_view group;
    std::vector<std::string_view> welfares;
    // Of the activity that drops more things.
    int number;
};
const DropMode dropModes[] = {
    {"normalDouble", "stageNormal", {"normalEquipDouble", "goldDouble"}, 1},
    {"soulDouble", "stageElite", {"eliteEquipDouble", "eliteSoulDouble", "eliteResetHalf", "goldDouble"}, 2},
    {"practiseDouble", "practise", {}, 3},
    {"towerDouble", "tower", {}, 0},
    {"timeCaveDouble", "", {}, 4},
};

bool holds(const Value& list, const Value& wanted) {
    const std::vector<Value> rows = list.rows();
    return std::any_of(rows.begin(), rows.end(), [&](const Value& entry) { return entry.sameId(wanted); });
}

std::string titleOf(const Value& activity) { return activity["config"]["content"]["title"].text(); }

}  // namespace

ActivityData::ActivityData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

// Fields that a reply does not name stay.
void ActivityData::fromDic(const Value& reply) {
    for (const auto& [key, told] : reply["info"]["activity"].entries()) {
        Value known = activities_[key];
        if (!known) activities_.set(key, known = Value::table());
        for (const auto& [field, value] : told.entries()) known.set(field, value);
    }
}

Value ActivityData::getData(std::string_view key) const {
    const Value data = activities_[key];
    return data ? data : Value::table();
}

double ActivityData::getDiscountByShopKey(std::string_view shop) const {
    return getData("shopDiscount")["shops"][shop]["discount"].number(noDiscount);
}

int ActivityData::getWelfareCurrentDay() const {
    const int day = getData("noviceWelfare")["day"].whole();
    return day <= static_cast<int>(config("noviceWelfare").size()) ? day : 0;
}

Value ActivityData::getWelfare() const { return config("noviceWelfare")[std::to_string(getWelfareCurrentDay())]; }

double ActivityData::getWelfareMultiple(std::string_view welfare) const {
    return getNewWelfareStatusByKey(welfare) ? getWelfare()["multiple"].number(1) : 1;
}

bool ActivityData::coversMode(int mode) const {
    const std::vector<Value> awards = getData("extraFlop")["config"]["awards"].rows();
    return std::any_of(awards.begin(), awards.end(), [&](const Value& row) { return holds(row["duplicate"], mode); });
}

std::vector<ActivityData::DropBonus> ActivityData::getDropDoubleByShopKey(std::string_view key) const {
    const auto mode =
        std::find_if(std::begin(dropModes), std::end(dropModes), [&](const DropMode& one) { return one.key == key; });
    std::vector<DropBonus> bonuses;
    if (mode == std::end(dropModes)) return bonuses;

    const Value own = getData(key), items = getData("itemsDouble"), extra = getData("extraFlop");
    if (!own.empty()) bonuses.push_back({std::string(key), own["config"]["double"].whole(), titleOf(own)});
    if (!mode->group.empty() && holds(items["config"]["groups"], mode->group))
        bonuses.push_back({"itemsDouble", items["config"]["double"].whole(), titleOf(items)});
    const Value welfare = getWelfare();
    if (const std::string name = welfare["welfare"].text();
        std::find(mode->welfares.begin(), mode->welfares.end(), name) != mode->welfares.end())
        bonuses.push_back({name, name == "eliteResetHalf" ? 0 : welfare["multiple"].whole(2), welfare["tip"].text()});
    if (coversMode(mode->number)) bonuses.push_back({"extraFlop", 0, titleOf(extra)});
    return bonuses;
}
