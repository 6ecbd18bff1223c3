#pragma once
// One of the three boards beside the hero: attributes, skills, card. It slides in when its tab is opened,
// and takes no touches while it is closed.

#include <functional>
#include <string>
#include <string_view>

#include "app/ui/Panel.h"
#include "core/Value.h"

// The hero that is shown, asked anew for each drawing: replies replace the stored records.
using ShownHero = std::function<Value()>;

class HeroBoard : public Panel {
public:
    // `isOwn`: one of the player's heroes, who can be changed here.
    HeroBoard(std::string_view layout, std::string_view panel, ShownHero hero, bool isOwn);

    // From the side when it takes another board's place, otherwise at once.
    virtual void moveOn(bool isAni);
    virtual void moveOff();
    bool isOpen() const { return isOpen_; }

    // Another hero, or new values of the same.
    virtual void refresh() = 0;
    // Sends what has not reached the server yet: the hero or the player's gold is about to change.
    virtual void settle() {}

protected:
    std::string heroId() const { return hero()["heroId"].text(); }

    const ShownHero hero;
    const bool isOwn;

private:
    // Kept here while it is closed.
    std::shared_ptr<Node> panel_;
    Node* parentOfPanel_;
    bool isOpen_ = false;
};
