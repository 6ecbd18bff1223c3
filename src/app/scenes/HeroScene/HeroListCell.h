#pragma once
// A hero's card in the roster. What it tells depends on how near the hero is to the team.

#include "app/ui/Panel.h"
#include "core/Value.h"

class HeroListCell : public Panel {
public:
    enum SummonStatus {
        // The player owns the hero.
        Summoned = 1,
        // More soul stones are needed.
        Collecting = 2,
        // Can be called now.
        Summonable = 3
    };

    HeroListCell(const Value& hero, SummonStatus summonStatus);

    std::string heroId() const { return hero_["heroId"].text(); }
    SummonStatus summonStatus() const { return summonStatus_; }

private:
    void showEquips();
    void showSouls();

    Value hero_;
    SummonStatus summonStatus_;
};
