#pragma once
// The page of one event in the activity window.
//
// It asks the server when it enters and at each full hour, for one of them begins a new day, counts down to the event's
// end and says when the event is over. Of the common head
// it fills what its layout has: the announcement "instrustionLabel", the period "actTimeLabel", the rules "ruleItem",
// the way to the treasury "toChargeItem", and "time" with the time left. The rest a page draws in `refreshUI`, from the
// model; it is called once the server has told what there is to draw.
//
//     class LevelLayer : public ActivityPage { ... };      and its line in ActivityBgLayer.cpp

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "app/data/ActivityData.h"
#include "app/network/EventDispatcher.h"
#include "app/ui/Lists.h"
#include "app/ui/Panel.h"

class ActivityPage : public Panel {
public:
    // `key` is the event's in `activityData`; the question is asked with these parameters.
    ActivityPage(std::string_view layout, std::string key, HttpAction question, HttpParameters parameters = {});

protected:
    virtual void refreshUI() = 0;
    // Pages of events whose settings lie in the game data can always be drawn.
    virtual bool canDraw() const { return settings().isTable(); }

    const std::string& key() const { return key_; }
    Value state() const { return activityData->getData(key_); }
    Value settings() const { return state()["config"]; }

    // Of a list that may come as a table keyed from "0" on.
    static Value entryAt(const Value& list, int index) {
        return list.isList() ? list.at(static_cast<std::size_t>(index)) : list[std::to_string(index)];
    }

    // No new day of the game comes before the event's end.
    bool isLastDay() const;

    // Each second: says how long it takes until the event is over, and then closes the page.
    virtual void countDown();
    // What was won is shown before the page changes or closes.
    virtual bool isBusy() const { return false; }
    virtual std::string timeText(std::int64_t seconds) const;
    // Tells that the event is over. The window asks what there is now, and shows another page.
    void end();
    void showRules() const;
    // When it is held; nothing for an event that does not say when it began.
    std::string period() const;

    // Asks the server anew, and draws.
    void ask();
    void redraw();
    // Sends a claim or a purchase, shows what it brought, and draws.
    void claim(HttpAction action, HttpParameters parameters);
    // The same for a row of the settings' rewards, counted from 1.
    void claimRow(HttpAction action, int row) { claim(action, {settings()["uid"], row}); }
    // The list of rewards in the reply to a claim, and what stands over them.
    virtual Value gainsOf(const Value& reply) const { return ActivityData::told(reply, key_)["gainawards"]; }
    virtual std::string gainsTittle() const;

    // Rows in the place of "tableViewRect", counted from 1. The first time they fly in: from the first one on, or with
    // the chosen row in view, 0 for the last ones. Afterwards the list keeps its place.
    void showRewardRows(std::string_view layout, std::function<int()> count, std::optional<int> chosen,
                        std::function<void(int row, Panel& cell)> fill);

private:
    void tick();
    void showHead();

    const std::string key_;
    const HttpAction question_;
    const HttpParameters parameters_;
    TableView* list_ = nullptr;
    // The hour for which the server was asked.
    std::int64_t hour_ = 0;
};
