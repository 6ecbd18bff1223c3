#pragma once
// One hero on a board of its own: figure, level, power, the six pieces of its rank, and the ways to more
// stars and the next rank. Beside it stand the boards with its attributes, skills and card.
//
// The player pages through their own heroes. Somebody else's hero is only shown.

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/scenes/HeroScene/HeroBoard.h"
#include "app/scenes/HeroScene/HeroFigure.h"
#include "app/ui/TabController.h"
#include "app/ui/Window.h"
#include "core/Notification.h"

// The board of an own hero leaves the stage.
inline constexpr Notification<> DETAIL_CLOSE{"DETAIL_CLOSE"};
// Replies to what the player does here or in the windows opened from here.
inline constexpr Notification<Value> HERO_ACCOUNTER_EQUIP_SUCCESS{"HERO_ACCOUNTER_EQUIP_SUCCESS"};
inline constexpr Notification<Value> HERO_UPSTAR_SUCCESS{"HERO_UPSTAR_SUCCESS"};
inline constexpr Notification<Value> HERO_UPRANK_SUCCESS{"HERO_UPRANK_SUCCESS"};
inline constexpr Notification<Value> HERO_UP_SKILL_SUCC{"HERO_UP_SKILL_SUCC"};

class HeroDetailLayer : public Window {
public:
    HeroDetailLayer(std::vector<std::string> heroIds, std::size_t index);
    // As the mercenary camp tells it: {heroDetail, headIcon, headFrame, level, name}.
    explicit HeroDetailLayer(const Value& hired);

    void guideCloseSelf(std::function<void()> done) override { pointAtClose(std::move(done)); }
    void onEnter() override;
    void onExit() override;

private:
    void addTabs();

    // --- the hero
    Value hero() const;
    std::string heroId() const { return hero()["heroId"].text(); }
    void turnPage(int step);
    void showHero(bool isAni);
    void openEquip(int slot);
    void showOwner(const Value& hired);

    // --- stars and rank
    void refreshHeroSoulInfo();
    // Only what can be done now calls for a tap.
    void showReady(const char* button, const char* glow, bool isReady);
    void checkEquipInfo();
    void upStarItemHandler();
    void upRankItemHandler();
    void wearEquipSuccHandler();
    void heroUpStarSuccHandler();
    void heroUpRankSuccHandler(const Value& reply);
    void celebrate(const Value& gains);

    // --- the boards
    HeroBoard* boardOf(Button* tab);
    void tabClicked(Button* tab);
    void refreshBoards();
    void settleBoards();

    void checkGuide();
    void guideAt(Node* control, const char* text, std::function<void()> tapped, Vec2 offset = {});

    const bool isOwn_;
    std::vector<std::string> heroIds_;
    std::size_t index_ = 0;
    // Somebody else's.
    const Value hired_;
    bool canRankUp_ = false, isEnchant_ = false;

    HeroFigure figure_;
    Weak<Node> equipWindow_;
    int selectedEquipIndex_ = 0;
    // Pieces that a new rank is about to take.
    std::vector<RunningAction> takenEquips_;

    std::map<Button*, HeroBoard*> boards_;
    Button* openTab_ = nullptr;
    std::optional<TabController> tabs_;
};
