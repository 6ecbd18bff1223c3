#include "app/scenes/PeakScene/PeakResultLayer.h"

#include "app/ui/Skeletons.h"

PeakResultLayer::PeakResultLayer(int result) : Window("PeakResultLayer", Entrance::IsThere) {
    const bool isWon = result > 0;
    setShown(isWon ? "won" : "lost", true);
    if (isWon)
        replaceWithSkeleton(owner.node("win"), "win");
    else
        replaceWithSkeleton(owner.node("lose"), "lose");
    after(1, [this] { closeOnAnyTouch(); });
}
