#pragma once
// The fold-out menu in the lower right corner of the hub and of most features: heroes, bag, fragments and
// tasks, with red points where something can be done.
//
// Heroes, bag and fragments are pages: a page opened through any menu takes the place of the one before it.
// Each page embeds a menu itself and calls `exit` when it closes.

#include <optional>

#include "app/scenes/Screens.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/Panel.h"
#include "scene/Widgets.h"

class PopMenuLayer : public Panel {
public:
    // With a mask the rest of the screen is dark while the menu is open, and a touch there folds it in.
    PopMenuLayer(bool bMask, bool isOpen);

    // Folds in, and out. Nothing happens when it is so already.
    void popUpMenu();
    void popDownMenu();
    // The tutorial leads through the menu: the player is shown how to fold it out, and where to go.
    GuideClickAtPosLayer* pointAtFold(std::optional<std::string> text, std::function<void()> unfolded,
                                      Vec2 offset = {});
    GuideClickAtPosLayer* pointAt(std::string_view entry, std::optional<std::string> text, int nextStep,
                                  Vec2 offset = {});
    void popMenuItemHandler();
    void heroItemHandler() { openPage(Screen::Heroes); }
    void packageItemHandler() { openPage(Screen::Package); }
    void fragmentItemHandler() { openPage(Screen::Fragments); }
    // Where the tutorial points: "popMenuItem", "heroItem" ...
    Node* item(std::string_view name) const { return owner.node(name); }

    static void exit();

private:
    void fold(bool open);
    void refreshRedPoints();
    void openPage(Screen page);

    // Of all menus: the page that was opened last, and its screen.
    static std::optional<Screen> currentPage_;
    static Weak<Node> page_;

    bool masked_, open_;
    RunningAction folding_;
};

// What most features carry over their pages: the resource bar and, above everything else there, the menu, folded in.
// A screen with only one way back has no menu.
PopMenuLayer* addBars(Node& screen, bool hasMenu = true);
