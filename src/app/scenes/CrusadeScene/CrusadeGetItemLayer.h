#pragma once

#include "app/ui/GetItemLayer.h"

// What was in a chest of the crusade: side by side, without names.
class CrusadeGetItemLayer : public GetItemLayer {
public:
    CrusadeGetItemLayer(std::string_view tittle, AwardList items);

private:
    static Rows sideBySide(const AwardList& items, float width);
};
