#pragma once
// A chest of the tavern behind a frame of its own. Folded, the frame shows the chest and what one costs; a tap lets
// it slide up, and the other ways to buy come into view.

#include <string_view>

#include "app/scenes/TavernScene/ChestDraw.h"
#include "app/ui/Panel.h"

class ChestPanel : public Panel {
public:
    // What a tap on the main button does.
    virtual void mainItemHandler() = 0;
    Node* mainItem() const { return owner.node("item"); }
    virtual void refresh() = 0;

protected:
    ChestPanel(std::string_view layout, BoxData::Kind kind);

    bool isUnfolded() const { return unfolded_; }
    void unfold();
    // What changes beside the sliding.
    virtual void showState(bool unfolded) = 0;

private:
    void fold();

    bool unfolded_ = false;
    RunningAction sliding_;
};

// The bronze and the golden chest: one draw, which is free now and then, or ten.
class DrawPanel : public ChestPanel {
public:
    DrawPanel(const ChestDraw& one, const ChestDraw& ten);

    void mainItemHandler() override;
    void refresh() override;

private:
    void showState(bool unfolded) override;
    void showFreeDraws();

    const ChestDraw one_, ten_;
};

// The soul chest, with the heroes of the day and of the week.
class SoulPanel : public ChestPanel {
public:
    SoulPanel();

    void mainItemHandler() override;
    void refresh() override;

private:
    void showState(bool unfolded) override;
    Node* showHero(const std::string& place, const std::string& heroId);
    void soulOneItemHandler();

    // As they are shown.
    Value heroes_;
};
