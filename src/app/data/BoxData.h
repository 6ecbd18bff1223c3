#pragma once
// The chests of the tavern: what a draw costs, when the next one is free, and what may come out.

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"
#include "scene/Geometry.h"

class BoxData {
public:
    BoxData();

    // "A" the bronze chest, "B" the golden one, "C" the soul chest.
    using Kind = std::string_view;

    // {`value`: one draw, `ten`, `type`: 0 gold, 1 diamonds}
    Value getPrice(Kind kind) const { return configOf(kind)["price"]; }
    // Less than usual on some days.
    double getTenPrice(Kind kind) const;
    // Nothing is known of the bronze and the golden chest before the server has told it.
    bool isKnown(Kind kind) const { return recordOf(kind).present(); }
    // Seconds until the next free draw; below 0 when it is open.
    std::int64_t getFreeWait(Kind kind) const;
    int getFreeTimes(Kind kind) const { return recordOf(kind)["freeTimes"].whole(); }
    int getDailyFree(Kind kind) const { return configOf(kind)["dailyFree"].whole(); }
    bool isBronzeBoxFree() const;
    bool isGoldenBoxFree() const;
    bool haveFreeBox() const { return isBronzeBoxFree() || isGoldenBoxFree(); }
    // Never paid for.
    bool isFirstGolden() const { return golden_["payTimes"].number() == 0; }

    // The heroes of the soul chest: {`weekHot`: an id, `todayHot`: {"0"..: soul stones}}; absent while it is shut.
    const Value& getSoulData() const { return soul_; }

    // What may come out, in groups of equal chance.
    struct PreviewGroup {
        std::string title, boardBG;
        Color color;
        // 0 when it is not told.
        double probability = 0;
        std::vector<std::string> items;
    };
    std::vector<PreviewGroup> getPreview(Kind kind) const;

private:
    void fromDic(const Value& reply);
    // The soul chest has none.
    Value recordOf(Kind kind) const { return kind == "A" ? bronze_ : kind == "B" ? golden_ : Value(); }
    static Value configOf(Kind kind);
    std::vector<std::string> getItems(Kind kind, int group) const;

    // {payTimes, freeTimes, lastFreeTime}, absent before the first reply that brings them.
    Value bronze_, golden_;
    Value soul_;
    Subscription replies_;
};

extern Module<BoxData> boxData;
