#pragma once
// A layout and the nodes it names: a row of a list, a card, a page. Every window is one.
//
//     cell.setText("name", member["name"].text());
//     cell.put("headIcon", createHeadIcon(member["headIcon"].text()));
//     cell.onTap("removeItem", [this, id] { remove(id); }, 1);
//
// A name that the layout lacks is passed over, so one function can fill layouts of several kinds.

#include <functional>
#include <memory>
#include <string_view>

#include "app/util/Places.h"
#include "scene/Layout.h"
#include "scene/Node.h"

class Panel : public Node {
public:
    // As large as the root of its layout. In a list or another panel the scale is 1.
    explicit Panel(std::string_view layout, float scale = 1);

    // Of a label, or the caption of a button.
    void setText(std::string_view name, std::string_view text);
    // An amount, as 1,200. What is no amount, such as an id, is a text.
    void setText(std::string_view name, double number);
    // The picture of a sprite, a panel or a button.
    void setImage(std::string_view name, std::string_view picture);
    // Gives a button the look of the screen's main action, or that of one among others.
    void setMain(std::string_view name, bool isMain);
    // Also of what was put there.
    void setColor(std::string_view name, Color color);
    void setShown(std::string_view name, bool shown);

    // Stands where the layout has this name, at its scale, in place of what was put there before. Nothing for a
    // layout without the place.
    template <class T>
    T* put(std::string_view place, const std::shared_ptr<T>& node) {
        Node* marked = owner.node(place);
        return marked ? replaceNode(marked, node) : nullptr;
    }
    // Shows again what the layout has there.
    void clear(std::string_view place);
    // Lets go of what was put there, which may then fly away.
    Node* release(std::string_view place);

    // Binds a button, or any other node; the latter lets a touch scroll the list that holds it. For so many seconds
    // after a tap the next ones are ignored: 1 for what buys or claims, 0.3 for what opens a screen.
    void onTap(std::string_view name, std::function<void()> handler, double pauseSeconds = 0);
    template <class Screen>
    void onTap(std::string_view name, void (Screen::*handler)(), double pauseSeconds = 0) {
        onTap(
            name, [screen = static_cast<Screen*>(this), handler] { (screen->*handler)(); }, pauseSeconds);
    }
    // The panel as a whole.
    void onTap(std::function<void()> handler);

    // Shows what a model has: on each entering of the stage, and whenever one of these is heard there. While a fight
    // covers a screen it hears nothing.
    template <class Read, class... Payloads>
    requires std::invocable<Read&>
    void follow(Read read, const Notification<Payloads>&... changes) {
        (observe(changes, [read](const auto&...) { read(); }), ...);
        if (isRunning()) read();
        whenEnter(std::move(read));
    }
    template <class Screen, class... Payloads>
    void follow(void (Screen::*read)(), const Notification<Payloads>&... changes) {
        follow([screen = static_cast<Screen*>(this), read] { (screen->*read)(); }, changes...);
    }

    // A closing window, and with it everything inside, answers no tap.
    virtual bool isClosing() const { return false; }

    Owner owner;
    std::shared_ptr<Timelines> timelines;

private:
    std::function<void()> whileOpen(std::function<void()> handler) const;
};
