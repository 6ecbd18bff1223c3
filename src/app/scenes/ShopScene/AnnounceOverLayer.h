#pragma once
// Warns before more is taken than the bag holds: what is over comes back by mail.

#include "app/ui/GetItemLayer.h"
#include "app/ui/Window.h"

class AnnounceOverLayer : public Window {
public:
    // `takeAll` runs when the player wants everything all the same.
    AnnounceOverLayer(const AwardList& over, std::function<void()> takeAll);
};
