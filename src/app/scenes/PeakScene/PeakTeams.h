#pragma once
// What the screens of the peak arena share about its three line-ups.

#include <vector>

#include "app/data/PeakData.h"
#include "app/ui/Panel.h"

struct PeakTeamLook {
    // The text key of its name, its flag, and the badge of its heroes.
    const char *name, *flag, *badge;
};
inline constexpr std::array<PeakTeamLook, 3> peakTeamLooks{{
    {"ranklist.oneTeam", "peak_format_rect_tag_yellow.png", "peak_format_title_yellow.png"},
    {"ranklist.twoTeam", "peak_format_rect_tag_red.png", "peak_format_title_red.png"},
    {"ranklist.threeTeam", "peak_format_rect_tag_blue.png", "peak_format_title_blue.png"},
}};

// At "teamName1" and "flag1", and on.
void showTeamNames(Panel& panel);
// Heroes of any kind of record, those with the longest reach first.
Value farthestFirst(std::vector<Value> heroes);
// As requests name them.
Value toLists(const PeakTeams& teams);
