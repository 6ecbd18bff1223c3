#pragma once
// A window over the running scene: a dialog, a pop-up, a whole feature screen.
//
// It is modal, pops in, closes once however often it is asked to, and its buttons are dead from then on,
// so that nothing is bought or claimed twice. Its layout has the body "contentLayer", the frame "cellBg"
// and the close button "closeItem". src/app/ui/README.md shows how to write one.

#include <algorithm>
#include <functional>
#include <initializer_list>
#include <memory>
#include <string_view>

#include "app/ui/Panel.h"
#include "app/util/Touches.h"
#include "scene/Director.h"

// What stands on the stage, from bottom to top. A window has the height of its kind, and whatever can be asked for
// from anywhere stands above all that may ask.
enum class Height : int {
    // The parts of the scene itself stand at 0.
    Window = 1,
    Reveal = 99,
    LevelUp = 999,
    Unlock = 1000,
    Dialog,
    Publisher,
    Bubble,
    Tip = 99999,
    Loading = 100000,
};

class Window : public Panel {
public:
    static constexpr Height height = Height::Window;

    enum class Entrance { PopsIn, IsThere };

    explicit Window(std::string_view layout, Entrance entrance = Entrance::PopsIn);

    // Pops out and goes.
    void close();
    // The same with a last call while the window still stands; its buttons are dead by then.
    void closeAfter(const std::function<void()>& callback);
    bool isClosing() const final { return closing_; }

    // The tutorial closes all windows before a step: in its own way, or at once without one. `done` must
    // run exactly once.
    virtual void guideCloseSelf(std::function<void()> done);

protected:
    // For `guideCloseSelf`: the player is shown the close button, and closes the window.
    void pointAtClose(std::function<void()> done);

    // What a tap on "closeItem" and outside does; `close` as a rule.
    virtual void closeItemHandler() { close(); }
    void closeOnTapOutside();
    // For cards without buttons: wherever a touch ends.
    void closeOnAnyTouch();
    // Nothing steps back behind this window.
    void keepBrightBehind() { veil_->setVisible(false); }
    // Goes when reward boxes and results are cleared away.
    void closeOnClear();
    // Goes before a tutorial step; the last one opened first.
    void joinWindowCollection();

    // Lets a movement end before the next step; no touch gets through meanwhile.
    void pause(double seconds, std::function<void()> next);
    // Now, or once the windows that this one steps back behind are gone.
    void whenSeen(std::function<void()> next);
    // Makes the window lower by so many points: these nodes, which hang from their upper edge, and "cellBg" lose
    // them, a "footer" keeps its distance from the lower edge, and the whole stays where its middle was.
    void shorten(float points, std::initializer_list<std::string_view> nodes);
    // By a part that has nothing to say.
    void leaveOut(std::string_view part);
    // What the list "tableViewRect" has room for beyond so many rows of this layout.
    float roomBeyondRows(std::string_view row, std::size_t count) const;
    // By just that. A list that may be empty, or grow while it is open, keeps room for `fewRows`.
    static constexpr std::size_t fewRows = 2;
    void shortenToRows(std::string_view row, std::size_t count,
                       std::initializer_list<std::string_view> nodes = {"tableViewRect"});
    // By the room that this text leaves free.
    void shortenTo(std::string_view text);

private:
    // Under the topmost window, so that all behind it steps back.
    void moveVeil() const;
    void showVeil(bool isShown);

    Node* veil_;
    bool closing_ = false, isVeiling_ = false;
};

// The pop-in and pop-out of a window's body.
void popOpenWindow(Node* body);
void popCloseWindow(Node* body, Node* window);

// Closes every window that joined the collection, the last one first, then calls back.
void clearAllWindow(std::function<void()> done);

// Where the window that holds the node stands.
Height heightOf(Node& node);

// Over the running scene, at the height of its kind and never below the given one.
template <class T>
T* showWindow(std::shared_ptr<T> window, Height least = Height::Window) {
    Height height = least;
    if constexpr (std::is_base_of_v<Window, T>) height = std::max(T::height, least);
    return director.runningScene()->addChild(std::move(window), static_cast<int>(height));
}
template <class T, class... Arguments>
T* openWindow(Arguments&&... arguments) {
    return showWindow(std::make_shared<T>(std::forward<Arguments>(arguments)...));
}
