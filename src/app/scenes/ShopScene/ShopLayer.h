#pragma once
// The one screen of all shops: shelves that scroll sideways, the keeper, and a button that fills the shelves anew
// for a price. Every purchase answers with the whole shop as it is then.

#include <string_view>

#include "app/data/ShopKinds.h"
#include "app/scenes/ShopScene/BuyItemConfirmLayer.h"
#include "app/scenes/ShopScene/ShopKeeper.h"
#include "app/ui/Window.h"
#include "scene/TableView.h"

struct ShopLook;

class ShopLayer : public Window {
public:
    // See ShopKinds.h.
    explicit ShopLayer(std::string_view shopType);

    void onEnter() override;

private:
    enum Voice { Silent, Speaks };
    void take(const Value& reply, Voice voice);
    // Without a word or a mask.
    void askAgain();
    void buyGoodsHandler(const Value& reply);

    void dress();
    void showGoods();
    void fill(int slot, Panel& card);
    void tap(int slot);
    void closeOldOffer();

    void refreshItemHandler();
    void showNextDelivery();
    // Of a merchant who only visits.
    void showDeparture();
    void talk(const char* situation);
    void checkRefreshGuide();

    const ShopKind& kind_;
    const ShopLook& look_;
    ShopKeeper keeper_;
    const char* situation_ = "enterShop";

    // {`goods` by slot, `times`, `nextTime`}; absent until the server has told it.
    Value shop_;
    TableView* shelves_ = nullptr;
    Weak<BuyItemConfirmLayer> offer_;
    bool hasLeft_ = false;
};
