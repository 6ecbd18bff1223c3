#pragma once
// The buildings of the hub: the screen behind each, and what its sign tells: closed, new, something to fetch.

#include <string_view>

#include "app/scenes/Screens.h"
#include "app/ui/Panel.h"

struct Building;
struct Merchant;

class Buildings {
public:
    // Of the hub's layout. Both live as long as the scene.
    explicit Buildings(Panel& layout);

    // Signs, marks of new features, merchants and the mailbox follow the player's data.
    void refreshMenuState();
    void refreshRedPoint();
    // As a tap on the building does.
    void enter(Screen screen);
    // The sign of a building that has opened and was not visited yet; nothing when there is none.
    const Node* newest() const;

private:
    void wire(const Building& building);
    void visit(const Building& building);
    void offerStay(const Merchant& merchant);
    void show(const Building& building, bool isShown);
    void refreshMerchant(const Building& building);
    void showDiscount(const Merchant& merchant, bool isShown);
    // Shortly after a building has opened, the others are deaf.
    void limitUI();

    Panel& layout_;
    // By the sign of their building.
    std::map<std::string_view, Weak<Node>> opened_;
    // That an absent merchant stays for good.
    Weak<Node> offer_;
    RunningAction openNewUI_;
    bool mailLastState_ = false;
};
