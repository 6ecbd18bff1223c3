#pragma once
// A page of the fold-out menu: heroes, bag, fragments. It fills the screen and carries a resource bar and a
// menu of its own, from which the next page takes its place. It comes and goes without a movement.

#include "app/scenes/MainScene/PopMenuLayer.h"
#include "app/ui/TabController.h"
#include "app/ui/Window.h"

class MenuPage : public Window {
public:
    // A layout without "contentLayer".
    explicit MenuPage(std::string_view layout);

    void guideCloseSelf(std::function<void()> done) override { pointAtClose(std::move(done)); }

protected:
    static const TabLook tabLook;

    void closeItemHandler() override;

    PopMenuLayer* const menu;
};
