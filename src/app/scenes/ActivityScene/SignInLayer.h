#pragma once
// The month's daily gifts as a calendar: today's is taken with a tap, missed days are made up for with diamonds.

#include "app/data/SignInData.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/ui/Window.h"
#include "scene/TableView.h"

class SignInLayer : public Window {
public:
    SignInLayer();
    void onEnter() override;

private:
    void refresh();
    void showCalendar();
    void fillSlot(Panel& row, int place, int number);
    void tapSlot(int number, GiftState state);
    void supplItemHandler();

    TableView* calendar_ = nullptr;
};

// What a gift is, until the next touch.
class SignInCellDespLayer : public StageItemDespLayer {
public:
    SignInCellDespLayer(std::string_view itemId, int number);
};
