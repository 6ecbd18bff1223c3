#pragma once
// The hero trial and the time cave: which stages are open today, how long each has to wait, and what events add. An
// open stage leads to its difficulties, a closed one tells when it opens.

#include "app/data/DungeonData.h"
#include "app/network/HttpActions.h"
#include "app/ui/Window.h"

struct DungeonLook {
    // Of the hub, and of what it says about a closed stage.
    const char *layout, *despLayout;
    // Pictures of the stages: "<picture>1.png" and, while it is pressed, "<picture>1_selected.png".
    const char* picture;
    // The number of the title picture that a closed stage has.
    std::vector<int> titles;
    const char* guide;
    HttpAction retrieve, buyTimes;
    // The first stage's ticket; the others follow.
    int firstTicket;
    // Of events, as in app/data/ActivityData.h.
    const char *dropMode, *timesMode;
};

class DungeonHub : public Window {
public:
    void onEnter() override;

protected:
    DungeonHub(const DungeonLook& look, DungeonData& data, bool showGuide);

private:
    void takeStages(const Value& reply);
    void refresh();
    void refreshCountdowns();
    void openStage(int number);

    const DungeonLook& look_;
    DungeonData& data_;
    // On which these stages are open.
    std::int64_t day_ = 0;
};

class HeroTrialLayer : public DungeonHub {
public:
    explicit HeroTrialLayer(bool showGuide);
};

class TimeCaveLayer : public DungeonHub {
public:
    explicit TimeCaveLayer(bool showGuide);
};

// When a closed stage opens, what helps there, and what can be found.
class DungeonDespLayer : public Window {
public:
    DungeonDespLayer(const DungeonLook& look, const DungeonData& data, int number);
};
