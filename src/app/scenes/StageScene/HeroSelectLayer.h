#pragma once
// Who fights: up to five heroes, one of them hired if the guild lends any. Every kind of fight opens it:
//
//     openWindow<HeroSelectLayer>("FORMAT_STAGE", limits, [](const HeroIds& heroes, const Value& mercenary) {...});
//
// The picker neither starts the fight nor closes after the callback: whoever opened it removes it once the
// server has agreed, so that after a refusal the player can try again.

#include <functional>

#include "app/data/HeroData.h"
#include "app/scenes/StageScene/HeroSelectGuide.h"
#include "app/scenes/StageScene/LineUp.h"
#include "app/ui/TabController.h"
#include "app/ui/Window.h"

class HeroSelectLayer : public Window {
public:
    // `mercenary` is the hired hero's record with `id` and `name` of the lender, absent without one.
    using Callback = std::function<void(const HeroIds& heroes, const Value& mercenary)>;

    HeroSelectLayer(std::string_view zoneId, HeroSelectLimits limits, Callback callback);

    void onEnter() override;

    // Once the guild has said who is for hire.
    void showMercenaries();

private:
    friend class HeroSelectGuide;
    enum Mode { HERO_MODE, EMPLOY_MODE };

    void preselect();
    void changeMode(Mode mode);
    void hireItemHandler();
    void lineClicked(Button* tab);
    void showHeros();
    void fillHero(const Value& hero, Node& cell);
    void fillMercenary(const Value& hero, Node& cell);
    HeroSprite* addIcon(const Value& hero, bool isHire, Node& place);
    bool isSelected(const Value& hero, bool isHire) const;

    void tapHero(const Value& hero, bool isHire, HeroSprite& icon);
    void addHero(const std::string& heroId);
    void removeHero(const std::string& heroId);
    void refreshHeroFP();

    void assistItemHandler();
    void battleItemHandler();
    void start();
    std::string tip() const;
    void countDown();

    const std::string zoneId_;
    HeroSelectLimits limits_;
    const Callback callback_;

    Mode mode_ = HERO_MODE;
    // The row of each list, 0 to 2 from the front; -1 for all.
    int line_[2] = {-1, -1};
    std::optional<TabController> lines_;
    // As both lists were last built, and the icons in view.
    std::vector<Value> heros_, mercenaries_;
    std::map<std::string, Weak<HeroSprite>> icons_;
    // The line above them, while it is in view.
    Weak<Panel> tip_;
    LineUp* lineUp_ = nullptr;
    bool knowsMercenaries_ = false;
    HeroSelectGuide guide_{*this};
};
