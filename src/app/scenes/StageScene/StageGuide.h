#pragma once

#include <set>

class StageLayer;

// The tutorial's steps on the chapter map. Each is played once for every time the map is opened.
class StageGuide {
public:
    explicit StageGuide(StageLayer& map) : map_(map) {}

    void check();

private:
    bool isFirst(int step) { return played_.insert(step).second; }
    void playStep(int step);
    void playMenuStep(int step);
    void pointAtFirstStage();
    void pointAtStarBox();
    void showTasks();
    void showElite();

    StageLayer& map_;
    std::set<int> played_;
};
