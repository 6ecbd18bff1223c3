#pragma once
// The lucky tree, which stands in the town while its event is held. Under it six prizes lie open, and are drawn one
// by one.
//
// A prize has the key "0" to "5".

#include <cstdint>
#include <string>

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

class ChristmasData {
public:
    ChristmasData();

    bool isActOpen() const { return isOpen_; }
    // Its red point.
    bool hasFreeCard() const { return getFreeTimes() > 0; }
    // Free draws that are left today.
    int getFreeTimes() const { return getFreeAmount() - freeTimes_; }
    int getFreeAmount() const { return config_["freeAmount"].whole(); }

    struct Price {
        double price = 0;
        std::string type = "diamond";
    };
    // Of new prizes, before all are drawn.
    Price getRefreshCost() const;
    // Of the next draw.
    Price getCardPrice() const;
    std::int64_t getActEndTime() const;

    // {key: {itemId, amount}}
    Value getFlops() const { return flop_.isTable() ? flop_ : Value::table(); }
    bool isCardReversed(int key) const { return record_[std::to_string(key)].number() == 1; }
    bool isAllCardReversed() const;
    // The prize that was drawn since it was last forgotten, -1 without one.
    int newItemKey() const { return newItemKey_; }
    void forgetNewItem() { newItemKey_ = -1; }

private:
    void updateData(const Value& told);
    void updateRecord(const Value& record);

    int times_ = 0, freeTimes_ = 0, newItemKey_ = -1;
    Value record_ = Value::table(), flop_, config_;
    bool isOpen_ = false;
    Subscription replies_;
};

extern Module<ChristmasData> christmasData;
