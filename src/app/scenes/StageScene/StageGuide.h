#pragma once

class StageLayer;

// The tutorial's steps on the chapter map.
class StageGuide {
public:
    explicit StageGuide(StageLayer& map) : map_(map) {}

    void check();

private:
    void playStep(int step);
    void playMenuStep(int step);
    void pointAtFirstStage();
    void pointAtFirstChest();
    void showTasks();
    void showElite();

    StageLayer& map_;
};
