#pragma once
// A list of missions. One that is fulfilled shines, and a tap claims it; the others say how far the player is, and
// lead to where it goes on.

#include <string_view>
#include <vector>

#include "app/data/TaskData.h"
#include "app/network/HttpActions.h"
#include "app/ui/GetItemLayer.h"
#include "scene/TableView.h"

class TaskLayer : public Window {
protected:
    using Missions = std::vector<MissionRow> (TaskData::*)() const;
    TaskLayer(const char* tittle, Missions missions, HttpAction claimRequest);

    // The right side of a mission that cannot be claimed now, and what a tap on it says.
    virtual void showOpen(Panel& cell, const MissionRow& mission) = 0;
    static void showProgress(Panel& cell, const MissionRow& mission);
    static void showGoto(Panel& cell, std::string_view caption, std::function<void()> go);
    virtual void tapOpen(const MissionRow& mission);
    virtual void claim(const MissionRow& mission);
    virtual void whenClaimed() {}

    const std::vector<MissionRow>& missions() const { return rows_; }
    const TableView* list() const { return list_; }

private:
    void refreshUI();
    void fill(const MissionRow& mission, Panel& cell);

    const Missions missions_;
    const HttpAction claimRequest_;
    std::vector<MissionRow> rows_;
    TableView* list_ = nullptr;
};
