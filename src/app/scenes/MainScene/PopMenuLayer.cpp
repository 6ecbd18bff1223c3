/*
 * Runs the fold-out menu and the change from one page to another. A tap on the button goes through
 * `popMenuItemHandler` to `fold`, which switches the state at once and lets the pictures follow.
 * Page entries go to `openPage`, whose record of the open page is static and so shared by all
 * menus. A page that closes has to call `exit`, or its entry would still count as open and do
 * nothing. The tutorial's methods bring the menu into the state they need before they point.
 */
#include "app/scenes/MainScene/PopMenuLayer.h"

#include "app/data/GuideData.h"
#include "app/data/HeroData.h"
#include "app/data/TaskData.h"
#include "app/scenes/MainScene/TittleMenuLayer.h"
#include "app/util/Display.h"
#include "app/util/NotifyName.h"
#include "app/util/Touches.h"

std::optional<Screen> PopMenuLayer::currentPage_;
Weak<Node> PopMenuLayer::page_;

namespace {

constexpr double popUpTime = 0.1, popDownTime = 0.2;

struct Entry {
    const char *button, *caption;
};
constexpr Entry entries[] = {{"heroItem", "heroText"},
                             {"packageItem", "packageText"},
                             {"fragmentItem", "fragmentText"},
                             {"taskItem", "taskText"},
                             {"todolistItem", "todolistText"}};

// What can be done behind an entry. While the menu is folded in, its button tells it.
struct RedPoint {
    const char* name;
    bool (*isDue)();
};
constexpr RedPoint redPoints[] = {{"equipRedPoint", hasWearableHero},
                                  {"taskRedPoint", [] { return taskData->isHaveNoGetOnceMission(); }},
                                  {"dailyRedPoint", [] { return taskData->haveFinishedDailyTask(); }}};

const char* foldImage(bool isOpen) { return isOpen ? "main_up_button.png" : "main_down_button.png"; }

}  // namespace

PopMenuLayer::PopMenuLayer(bool bMask, bool isOpen) : Panel("MainPopMenuLayer", retina), masked_(bMask), open_(isOpen) {
    currentPage_.reset();
    onTap("popMenuItem", &PopMenuLayer::popMenuItemHandler);
    onTap("heroItem", &PopMenuLayer::heroItemHandler);
    onTap("packageItem", &PopMenuLayer::packageItemHandler);
    onTap("fragmentItem", &PopMenuLayer::fragmentItemHandler);
    onTap("taskItem", [] { openScreen(Screen::Tasks); });
    onTap("todolistItem", [] { openScreen(Screen::DailyTasks); });

    // Entries start as a finished `fold` would leave them: folded in, the buttons are hidden and
    // the captions merely transparent.
    for (const Entry& entry : entries) {
        setShown(entry.button, isOpen);
        for (const char* name : {entry.button, entry.caption}) owner.node(name)->setOpacity(isOpen ? 255 : 0);
    }
    if (!isOpen) owner.node("popBg")->setScaleY(0);
    owner.get<Button>("popMenuItem")->setImages(foldImage(isOpen));
    // Moving and lifting the finger may both call this during one touch. The second call finds the
    // menu folded in and does nothing.
    const auto foldIn = [this](Vec2) { popUpMenu(); };
    registerTouchLayerEvent(owner.node("maskLayer"), true, {.moved = foldIn, .ended = foldIn});
    setShown("maskLayer", false);

    follow(&PopMenuLayer::refreshRedPoints, NOTI_HERO, NOTI_TASK, NOTI_ITEM, NOTI_INTEGRAL_POINT);
}

void PopMenuLayer::exit() {
    currentPage_.reset();
    page_ = nullptr;
}

void PopMenuLayer::popUpMenu() {
    if (open_) fold(false);
}

void PopMenuLayer::popDownMenu() {
    if (!open_) fold(true);
}

GuideClickAtPosLayer* PopMenuLayer::pointAtFold(std::optional<std::string> text, std::function<void()> unfolded,
                                                Vec2 offset) {
    popUpMenu();
    // `popDownMenu` unfolds even while the fold just begun is still running. The button's own
    // handler would drop a tap at that moment.
    const auto unfold = [this, unfolded = std::move(unfolded)] {
        popDownMenu();
        unfolded();
    };
    return GuideHelper::guideAtNode(item("popMenuItem"), std::move(text), unfold,
                                    {.swallowTouches = true, .ani = true, .offset = offset, .tapsControl = false});
}

GuideClickAtPosLayer* PopMenuLayer::pointAt(std::string_view entry, std::optional<std::string> text, int nextStep,
                                            Vec2 offset) {
    // Folded in, the entry is hidden and there would be nothing to point at.
    popDownMenu();
    return GuideHelper::guideAtNode(item(entry), std::move(text), [nextStep] { guideData->setStep(nextStep); },
                                    {.swallowTouches = true, .ani = true, .offset = offset});
}

void PopMenuLayer::popMenuItemHandler() {
    // Taps during a running fold are dropped. `popUpMenu` and `popDownMenu` do not wait for it.
    if (!folding_.isRunning()) fold(!open_);
}

void PopMenuLayer::fold(bool open) {
    open_ = open;
    // An empty action that serves as a clock. It lasts 0.2 seconds, as long as the fades and
    // longer than the 0.1 of the background, so the button answers again when all has come to
    // rest.
    folding_ = after(popDownTime, [] {});
    setShown("maskLayer", masked_ && open);
    owner.get<Button>("popMenuItem")->setImages(foldImage(open));
    owner.node("popBg")->run(scaleTo(popUpTime, retina, open ? retina : 0));
    for (const Entry& entry : entries) {
        // A fold that is cut short must not go on: its closing `hide` would take away buttons that
        // are just being shown.
        for (const char* node : {entry.caption, entry.button}) owner.node(node)->stopActions();
        const Action fade = fadeTo(popDownTime, open ? 255 : 0);
        owner.node(entry.caption)->run(fade);
        // Shown before it fades in, hidden only after it has faded out. The caption needs the fade
        // alone.
        owner.node(entry.button)->run(open ? together(show(), fade) : sequence(fade, hide()));
    }
    refreshRedPoints();
}

void PopMenuLayer::refreshRedPoints() {
    bool anyDue = false;
    for (const RedPoint& point : redPoints) {
        // Each point is asked, without stopping at the first that is due, because each has its own
        // sign to set. With two due, the open menu shows two signs and the folded one a single
        // sign on its button.
        const bool due = point.isDue();
        anyDue = anyDue || due;
        setShown(point.name, due && open_);
    }
    setShown("menuRedPoint", anyDue && !open_);
}

void PopMenuLayer::openPage(Screen page) {
    if (currentPage_ == page) return;
    setShown("maskLayer", false);
    // Kept aside, because `page_` already names the new page when the delayed removal runs.
    const Weak<Node> before = page_;
    Node* opened = openScreen(page);
    // Without a new page the old one stays, and `page_` still names it.
    if (!opened) return;
    // The old page stands until the new one covers it.
    if (before) before->after(0.02, [before] { before->remove(); });
    page_ = opened;
    if (masked_) popMenuItemHandler();
    // Comes after `openScreen` for a reason: a page builds a menu of its own while it opens, and
    // the constructor of that menu clears the record. Set earlier, it would be lost, and the same
    // entry would open the page a second time.
    currentPage_ = page;
}

// Without a menu the result is null, so whoever passes false has nothing to call `pointAt` on.
PopMenuLayer* addBars(Node& screen, bool hasMenu) {
    constexpr int aboveAll = 99;
    screen.add<TittleMenuLayer>();
    return hasMenu ? screen.addChild(std::make_shared<PopMenuLayer>(true, false), aboveAll) : nullptr;
}
