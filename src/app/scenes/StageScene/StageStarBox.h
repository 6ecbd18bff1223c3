#pragma once

#include "app/data/StageData.h"
#include "app/ui/Panel.h"

// The stars of a chapter and the chest that they open: closed, shaking when it can be opened, or open once all
// three levels were claimed.
class StageStarBox : public Panel {
public:
    StageStarBox();

    // Hidden on the guild raid's tab.
    void display(int chapter, int stageType);
    void claim();
    Node* chest() const { return owner.node("boxSp"); }

private:
    enum class State { Closed, Shaking, Open };
    void animate();
    void tap();
    void open(const Value& reward);

    int chapter_ = 0, stageType_ = 0;
    StageData::StarBox box_;
    State state_ = State::Closed;
    Node* effects_;
    // One tap a second.
    RunningAction touched_;
};
