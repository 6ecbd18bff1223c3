#pragma once

#include "app/scenes/ActScene/ActivityPage.h"

// Announces things that fights drop on top of their own.
class ActivityDropExtraLayer : public ActivityPage {
public:
    ActivityDropExtraLayer();

private:
    void refreshUI() override;
};
