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

PopMenuLayer::PopMenuLayer(bool bMask, bool isOpen) : masked_(bMask), open_(isOpen) {
    currentPage_.reset();
    Layout layout = readLayout("MainPopMenuLayer", retina);
    owner_ = std::move(layout.owner);
    addChild(std::move(layout.root));
    const auto onTap = [this](const char* button, std::function<void()> handler) {
        registerMenuItemClickEvent(owner_.get<Button>(button), std::move(handler));
    };
    onTap("popMenuItem", [this] { popMenuItemHandler(); });
    onTap("heroItem", [this] { heroItemHandler(); });
    onTap("packageItem", [this] { packageItemHandler(); });
    onTap("fragmentItem", [this] { fragmentItemHandler(); });
    onTap("taskItem", [] { openScreen(Screen::Tasks); });
    onTap("todolistItem", [] { openScreen(Screen::DailyTasks); });

    for (const Entry& entry : entries) {
        owner_.node(entry.button)->setVisible(isOpen);
        for (const char* name : {entry.button, entry.caption}) owner_.node(name)->setOpacity(isOpen ? 255 : 0);
    }
    if (!isOpen) owner_.node("popBg")->setScaleY(0);
    owner_.get<Button>("popMenuItem")->setImages(foldImage(isOpen));
    const auto foldIn = [this](Vec2) { popUpMenu(); };
    registerTouchLayerEvent(owner_.node("maskLayer"), true, {.moved = foldIn, .ended = foldIn});
    owner_.node("maskLayer")->setVisible(false);

    for (const auto& change : {NOTI_HERO, NOTI_TASK, NOTI_ITEM, NOTI_INTEGRAL_POINT})
        observe(change, &PopMenuLayer::refreshRedPoints);
}

void PopMenuLayer::onEnter() {
    Node::onEnter();
    refreshRedPoints();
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
    const auto unfold = [this, unfolded = std::move(unfolded)] {
        popDownMenu();
        unfolded();
    };
    return GuideHelper::guideAtNode(item("popMenuItem"), std::move(text), unfold,
                                    {.swallowTouches = true, .ani = true, .offset = offset, .tapsControl = false});
}

GuideClickAtPosLayer* PopMenuLayer::pointAt(std::string_view entry, std::optional<std::string> text, int nextStep,
                                            Vec2 offset) {
    popDownMenu();
    return GuideHelper::guideAtNode(item(entry), std::move(text), [nextStep] { guideData->setStep(nextStep); },
                                    {.swallowTouches = true, .ani = true, .offset = offset});
}

void PopMenuLayer::popMenuItemHandler() {
    if (!folding_.isRunning()) fold(!open_);
}

void PopMenuLayer::fold(bool open) {
    open_ = open;
    folding_ = after(popDownTime, [] {});
    owner_.node("maskLayer")->setVisible(masked_ && open);
    owner_.get<Button>("popMenuItem")->setImages(foldImage(open));
    owner_.node("popBg")->run(scaleTo(popUpTime, retina, open ? retina : 0));
    for (const Entry& entry : entries) {
        for (const char* node : {entry.caption, entry.button}) owner_.node(node)->stopActions();
        const Action fade = fadeTo(popDownTime, open ? 255 : 0);
        owner_.node(entry.caption)->run(fade);
        owner_.node(entry.button)->run(open ? together(show(), fade) : sequence(fade, hide()));
    }
    refreshRedPoints();
}

void PopMenuLayer::refreshRedPoints() {
    bool anyDue = false;
    for (const RedPoint& point : redPoints) {
        const bool due = point.isDue();
        anyDue = anyDue || due;
        owner_.node(point.name)->setVisible(due && open_);
    }
    owner_.node("menuRedPoint")->setVisible(anyDue && !open_);
}

void PopMenuLayer::openPage(Screen page) {
    if (currentPage_ == page) return;
    owner_.node("maskLayer")->setVisible(false);
    const Weak<Node> before = page_;
    Node* opened = openScreen(page);
    if (!opened) return;
    // The old page stands until the new one covers it.
    if (before) before->after(0.02, [before] { before->remove(); });
    page_ = opened;
    if (masked_) popMenuItemHandler();
    currentPage_ = page;
}

PopMenuLayer* addBars(Node& screen) {
    screen.add<TittleMenuLayer>();
    return screen.add<PopMenuLayer>(true, false);
}
