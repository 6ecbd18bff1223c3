#pragma once
// Events whose rows of rewards open one after another as something grows: the team's level, the number of heroes,
// victories, days, diamonds. Who has reached a row claims it once.

#include "app/data/EventRules.h"
#include "app/scenes/ActScene/ActivityPage.h"
#include "app/ui/ClaimButton.h"

class MilestonePage : public ActivityPage {
public:
    // What is different from event to event.
    struct Looks {
        const char *layout, *cell;
        // The tip of a row that is out of reach.
        const char* tip;
        // The label of the page that shows what was reached, and the one of a row that shows what it asks for.
        const char *reached, *title;
    };
    MilestonePage(const Milestones& kind, const Looks& looks);

protected:
    virtual double reached() const { return state()[kind_.told].number(); }
    double threshold(int row) const { return kind_.asked ? awardRow(row)[kind_.asked].number() : row; }
    virtual Claim claimOf(int row) const;
    // Why a later reward cannot be had yet.
    virtual std::string tipOf(int row) const;
    virtual int rowToShow() const;
    virtual void showTittle(Panel& cell, int row) { cell.setText(looks_.title, threshold(row)); }
    void refreshUI() override;

    Value awardRow(int row) const { return settings()["awards"][std::to_string(row)]; }
    Value recordOf(int row) const { return state()["record"][std::to_string(row)]; }
    int countRows() const { return static_cast<int>(settings()["awards"].size()); }

private:
    const Milestones& kind_;
    const Looks looks_;
};

class LevelLayer : public MilestonePage {
public:
    LevelLayer();

private:
    double reached() const override;
};

class HeroCountLayer : public MilestonePage {
public:
    HeroCountLayer();

private:
    double reached() const override;
};

class ArenaWinsCountLayer : public MilestonePage {
public:
    ArenaWinsCountLayer();
};

// Soul stones for each day of coming back.
class ActivitySendSoulLayer : public MilestonePage {
public:
    ActivitySendSoulLayer();

private:
    std::string gainsTittle() const override { return settings()["content"]["title"].text(); }
    Claim claimOf(int row) const override;
    void refreshUI() override;
    void showTittle(Panel& cell, int row) override;
};
