#pragma once

#include "app/scenes/ActScene/ActivityPage.h"
#include "app/ui/StageItemDespLayer.h"

// The page of an event that brings something elsewhere in the game: a picture of the place, and a board with the news.
class BonusPage : public ActivityPage {
protected:
    using ActivityPage::ActivityPage;

    struct Thing {
        std::string id;
        ItemTipExtra tip = {};
    };
    // When the event is held and what it brings, in the end on these things.
    void announce(const std::vector<Thing>& things, std::string_view heading = {});
};
