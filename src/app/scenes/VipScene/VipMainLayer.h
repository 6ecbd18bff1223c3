#pragma once
// The treasury: what can be bought with real money, and what each VIP level brings.

#include <vector>

#include "app/data/CashShopData.h"
#include "app/ui/Window.h"
#include "scene/TableView.h"

class VipMainLayer : public Window {
public:
    enum View { Privileges, Products };
    explicit VipMainLayer(View view);

private:
    void refreshUI();
    void privilegeItemHandler();

    void showPrivileges();
    void turnTo(int vipLevel);

    void showProducts();
    void fillMyCard(Panel& cell);
    void fillProduct(const CashProduct& product, Panel& cell);
    void tap(const CashProduct& product);
    void offerMonthCard(const CashProduct& card);
    void buy(const CashProduct& product);
    void payed();

    View view_;
    // The VIP level whose privileges are shown.
    int page_ = 1;
    std::vector<CashProduct> products_;
    TableView* list_ = nullptr;
    // A second tap buys nothing.
    RunningAction locked_;
    const bool hasMyCard_;
};

// The products; on packages without a shop of ours the publisher's own.
Node* openTreasury();
