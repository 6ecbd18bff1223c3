#pragma once

#include "app/scenes/ActScene/BonusPage.h"

// Announces what fights bring or how often they can be tried, and leads to where they are fought.
class ActivityDropDoubleLayer : public BonusPage {
public:
    explicit ActivityDropDoubleLayer(const std::string& key);

private:
    void refreshUI() override;
    void visit();
};
