#pragma once

#include "app/scenes/ActScene/BonusPage.h"

// Announces things that fights drop on top of their own.
class ActivityDropExtraLayer : public BonusPage {
public:
    ActivityDropExtraLayer();

private:
    void refreshUI() override;
};
