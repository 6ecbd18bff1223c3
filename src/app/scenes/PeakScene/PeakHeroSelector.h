#pragma once
// The player's three line-ups for the peak arena, put together one after the other: to defend his place, or against a
// rival, whose line-ups stand beside them.

#include <functional>
#include <map>
#include <optional>

#include "app/data/PeakData.h"
#include "app/scenes/StageScene/LineUp.h"
#include "app/ui/TabController.h"
#include "app/ui/Window.h"

class PeakHeroSprite;

class PeakHeroSelector : public Window {
public:
    using Callback = std::function<void(const PeakTeams& teams)>;

    // `enemy` {"0".."2": line-up} is absent for defenders. Does not close after the callback: whoever opened it removes
    // it once the server has agreed.
    PeakHeroSelector(const PeakTeams& format, const Value& enemy, Callback callback);

    void onEnter() override;

private:
    void preselect(const PeakTeams& format);
    void selectFormat(std::size_t team);
    void refreshUI();
    void showEnemyFormat();

    void tabClicked(const Button* tab);
    void createHeroCell(const Value& hero, Node& cell);
    void tapHero(const Value& hero);
    void addHero(const Value& hero);
    void removeHero(const std::string& heroId);
    std::optional<Vec2> placeInList(const std::string& heroId);
    // Counted from 0; absent for who stands in none.
    std::optional<std::size_t> teamOf(const std::string& heroId) const;

    void okItemHandler();
    // Goes on when the line-up is full, or the player wants it as it is.
    void checkFormat(std::size_t team, std::function<void()> next);
    void checkFrom(std::size_t team);

    const Value enemy_;
    const Callback callback_;
    const HeroSelectLimits limits_;
    std::array<LineUp*, 3> teams_{};
    std::size_t current_ = 0;
    std::vector<Value> heros_;
    // Those in view.
    std::map<std::string, Weak<PeakHeroSprite>> icons_;
    std::optional<TabController> lines_;
};
