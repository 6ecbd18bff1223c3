#pragma once

#include "app/ui/Window.h"

class TableView;

// The chapters of the guild's raid. Officers open them, and let them begin anew, for the guild's activity points; from
// here every member goes to the map.
class GuildRaidLayer : public Window {
public:
    GuildRaidLayer();

private:
    void fill(int chapter, Panel& cell);
    void fillOpen(int chapter, Panel& cell);
    void refresh();

    static void enterChapter(int chapter);
    void openChapter(int chapter);
    // `progress` in percent, as the row shows it.
    void resetChapter(int chapter, double progress);
    void openOrReset(int chapter, bool isOpening);
    void recordItemHandler();
    void despItemHandler();

    TableView* const list_;
};
