#pragma once
// The skill board. Each tap on a "+" shows its effect at once, but the levels travel together: when the last
// skill point is used, before another hero comes or gold is spent, and when the board leaves the stage.

#include <map>
#include <string>

#include "app/scenes/HeroScene/HeroBoard.h"
#include "scene/TableView.h"

class HeroSkillLayer : public HeroBoard {
public:
    HeroSkillLayer(ShownHero hero, bool isOwn);

    void moveOn(bool isAni) override;
    void refresh() override;
    void settle() override { postSkillAddAction(); }
    void onExit() override;

private:
    // Levels that the server has yet to accept.
    struct Batch {
        std::string heroId;
        // From slot to the levels added.
        std::map<int, int> levels;
        double cost = 0;

        int points() const;
        int levelsOf(const std::string& hero, int slot) const;
    };

    int getLeftSkillPoint() const;
    int getSkillLevelByIdx(int slot) const;
    bool canUpgrade(int slot) const;

    void showRows();
    void fill(int slot, Panel& cell);
    void showDescription(int slot, const Node* cell);
    void showPoints();

    void upgrade(int slot);
    void celebrate(int slot);
    void showGrowthPopup(const Value& skill, Vec2 place);
    void postSkillAddAction();
    void refused(const Value& reply);
    void buyItemHandler();
    void checkGuide();
    void guideTalk();

    // One is being filled, one may be on its way.
    Batch batch_, sent_;
    Weak<TableView> list_;
    Weak<Node> description_;
    RunningAction pause_;
};
