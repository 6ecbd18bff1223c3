#pragma once
// Where something is found: a list of campaign stages, each a way to its place on the chapter map.

#include <vector>

#include "core/Value.h"
#include "scene/TableView.h"

struct StageSourceLook {
    // For stages without a picture of their own.
    const char* picture = "stage-66.png";
    // Say how often an elite stage can still be fought today, and which stages are not open yet.
    bool showsTries = false;
};

// In the place that a layout marks for it.
TableView* showStageSources(Node* place, const std::vector<Value>& stageIds, StageSourceLook look = {});
// To the stage on the chapter map, or a tip that it is not open yet.
void openStageSource(std::string_view stageId);
