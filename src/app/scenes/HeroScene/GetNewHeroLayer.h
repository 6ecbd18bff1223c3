#pragma once
// The reveal of a hero: somebody new, or an old friend who leaves soul stones.

#include "app/scenes/ShareScene/ShareReward.h"
#include "app/ui/Window.h"
#include "app/util/NotifyName.h"

class GetNewHeroLayer : public Window {
public:
    static constexpr Height height = Height::Reveal;

    explicit GetNewHeroLayer(NewHero hero);

private:
    void reveal();
    void welcome();
    void showOwned();
    // Whether a share brings something.
    bool isRewarded() const;
    ShareReward::MakePicture makePicture() const;
    void leave() { closeAfter(hero_.callback); }

    const NewHero hero_;
};
