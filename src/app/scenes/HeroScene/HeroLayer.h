#pragma once
// The roster: heroes who can be called now, the player's own, and those still to be found. A tap leads to
// the hero's board, to the call, or to where the soul stones are.

#include <vector>

#include "app/scenes/HeroScene/HeroListCell.h"
#include "app/scenes/MainScene/MenuPage.h"
#include "app/ui/TabController.h"
#include "scene/TableView.h"

class HeroLayer : public MenuPage {
public:
    HeroLayer();

    void onEnter() override;

private:
    struct Card {
        Value hero;
        HeroListCell::SummonStatus status;
    };
    using Cards = std::vector<Card>;

    // --- the list
    void showPosition(int position);
    void readHeroes();
    void reload();
    void rebuild();
    int summonRows() const { return (static_cast<int>(joined_.size()) + 1) / 2; }
    void fillRow(int index, Node& row);
    void addCard(const Card& card, int column, Node& row);

    // --- the cards
    void touchCard(const std::string& heroId, HeroListCell::SummonStatus status);
    void openBoard(const std::string& heroId);
    void summon(const std::string& heroId);
    void summonHandler(const Value& reply);

    // --- the tutorial
    void checkGuide();
    HeroListCell* findCard(HeroListCell::SummonStatus status, std::string_view heroId = {}) const;
    void guideAtCard(HeroListCell* card, const char* text, int nextStep);

    // -1 = all of them.
    int position_ = -1;
    // Above the title, and below it.
    Cards joined_, others_;
    TableView* list_ = nullptr;
    Weak<Node> board_, access_;
    TabController tabs_;
};
