#pragma once
// Controls that take touches of their own: buttons and edit boxes.

#include <functional>
#include <string>
#include <string_view>

#include "scene/Label.h"
#include "scene/Sprite.h"

// Fires when a press is released on it. Takes the touch from what lies below. A disabled button
// does nothing, but still lies in the way. The title, when there is one, is its child "title".
class Button : public Node {
public:
    // Without a pressed picture the button sinks 2 points and darkens; without a disabled one it greys.
    explicit Button(std::string_view normal, std::string_view pressed = {}, std::string_view disabled = {});

    void setImages(std::string_view normal, std::string_view pressed = {}, std::string_view disabled = {});
    // Replaces the handler before it.
    void onTap(std::function<void()> handler);
    bool isEnabled() const { return enabled_; }
    void setEnabled(bool enabled);
    void setContentSize(Size size) override;

private:
    void showState();

    std::string images_[3];
    std::function<void()> tapped_;
    Node* face_ = nullptr;
    bool enabled_ = true, pressed_ = false;
};

class EditBox : public Node {
public:
    EditBox(Size size, std::string_view background);

    std::string text() const;
    void setText(std::string_view text);
    void setPlaceholder(std::string_view text);
    // In characters; 0 = without limit.
    void setMaxLength(int characters) { maxLength_ = characters; }
    void setPassword(bool hidden) { password_ = hidden; }
    void focus();
    void blur();

    std::function<void()> whenBegan, whenEnded, whenReturned;
    // The text may be replaced from here.
    std::function<void(const std::string& text)> whenChanged;

    // The host's keyboard reaches the focused box through these.
    static EditBox* focused();
    void typeText(std::string_view text);
    void eraseBackwards();
    void pressReturn();

private:
    Label* label_ = nullptr;
    Label* placeholder_ = nullptr;
    std::string text_;
    int maxLength_ = 0;
    bool password_ = false;
};
