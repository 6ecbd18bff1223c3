#pragma once
// A gift code for a parcel.

#include "app/ui/Window.h"
#include "core/Value.h"

class CDKeyLayer : public Window {
public:
    CDKeyLayer();

private:
    void confirmItemHandler();
    void usedHandler(const Value& reply);
};
