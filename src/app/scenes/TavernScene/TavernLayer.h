#pragma once
// The tavern: up to three chests side by side. It also teaches new players to open the first two.

#include "app/scenes/TavernScene/ChestPanel.h"
#include "app/ui/Window.h"

class TavernLayer : public Window {
public:
    TavernLayer();

    void onEnter() override;
    void guideCloseSelf(std::function<void()> done) override { pointAtClose(std::move(done)); }

private:
    void refreshUI();
    void arrange();

    void checkGuide();
    void guideToUnfold(ChestPanel* panel, const char* text, int nextStep);
    // The server remembers `reached`; after a refusal the player is led to the same button again.
    void guideToDraw(const ChestPanel* panel, const ChestDraw& draw, int reached, int nextStep);

    ChestPanel *bronze_, *golden_, *soul_;
};
