#pragma once
// Controls that take touches of their own: buttons and edit boxes.

#include <functional>
#include <string>
#include <string_view>

#include "scene/Label.h"
#include "scene/Sprite.h"

// How something answers a finger: it gives way at once, and swings back over its size when the finger goes.
class Press {
public:
    struct Way {
        float smallest, largest;
        double down, up;
    };

    void begin(Node& node, Way way, Vec2 around, double wait = 0);
    // Without a tap it only goes back.
    void end(Node& node, bool isTap);

private:
    Way way_{};
    Vec2 around_;
    RunningAction movement_;
};

// Fires when a press is released on it. Takes the touch from what lies below. A disabled button
// does nothing, but still lies in the way; a hidden one lets touches pass.
class Button : public Node {
public:
    // A pressed button shrinks a little; without a pressed picture it also sinks 2 points and darkens. Without a
    // disabled picture it greys.
    explicit Button(std::string_view normal, std::string_view pressed = {}, std::string_view disabled = {});

    void setImages(std::string_view normal, std::string_view pressed = {}, std::string_view disabled = {});
    // The title is the button's child "title" and shrinks to stay inside.
    Label* setTitle(std::string_view text, TextStyle style = {});
    Label* title() const { return title_; }
    // Replaces the handler before it.
    void onTap(std::function<void()> handler);
    bool isEnabled() const { return enabled_; }
    void setEnabled(bool enabled);
    // Stretches the middle of the picture; its corners stay.
    void setContentSize(Size size) override;

private:
    bool press(Vec2 point);
    void release(Vec2 point);
    bool covers(Vec2 point) const;
    // A tap lets go with a swing.
    void setPressed(bool pressed, bool isTap = false);
    void showState();

    std::string normal_, pressedImage_, disabledImage_;
    std::function<void()> tapped_;
    NineSlice* face_ = nullptr;
    Label* title_ = nullptr;
    bool enabled_ = true, pressed_ = false;
    Press press_;
    RunningAction shining_;
};

// One line of text that the player types. Editing begins with a tap on the box and ends with the
// return key, a touch elsewhere, or when the box leaves the stage.
class EditBox : public Node {
public:
    EditBox(Size size, std::string_view background);

    const std::string& text() const { return text_; }
    void setText(std::string_view text);
    void setPlaceholder(std::string_view text);
    // In characters; 0 = without limit.
    void setMaxLength(int characters) { maxLength_ = characters; }
    void setPassword(bool hidden);
    void focus();
    void blur();

    std::function<void()> whenBegan, whenEnded, whenReturned;
    // The text may be replaced from here.
    std::function<void(const std::string& text)> whenChanged;

    // The host's keyboard reaches the focused box through these.
    static EditBox* focused();
    void typeText(std::string_view text);
    // An unfinished word, at the end of the text. The next one, or typed text, takes its place.
    void composeText(std::string_view text);
    void eraseBackwards();
    void pressReturn();

    void setContentSize(Size size) override;
    void onExit() override { blur(); }

private:
    void changeTo(std::string text);
    void showText();

    NineSlice* background_ = nullptr;
    ClipNode* window_ = nullptr;
    Label* label_ = nullptr;
    Label* placeholder_ = nullptr;
    ColorNode* caret_ = nullptr;
    std::string text_;
    // The bytes of the unfinished word.
    std::size_t unfinished_ = 0;
    int maxLength_ = 0;
    bool password_ = false;
};
