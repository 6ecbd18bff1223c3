#pragma once
// The window with its graphics context, and what the player does in it. Without a display (the
// environment variable SDL_VIDEODRIVER=offscreen) everything works the same, unseen.

#include <functional>
#include <memory>
#include <string>
#include <string_view>

enum class Key { Backspace, Return, Back };

class NativeWindow {
public:
    // Positions are pixels from the upper left corner. All of them may be left out.
    struct Events {
        std::function<void(int finger, float x, float y)> touchBegan, touchMoved, touchEnded;
        std::function<void(int finger)> touchCancelled;
        std::function<void(Key key)> keyPressed;
        std::function<void(std::string_view text)> textTyped;
        // The word that an input method has not finished; the next one, or text that is typed, replaces it.
        std::function<void(std::string_view text)> textComposed;
        std::function<void(int width, int height)> resized;
        // In the background no frames are wanted and no time passes.
        std::function<void()> enteredBackground, enteredForeground;
        // About once a second while it waits there.
        std::function<void()> waitedInBackground;
    };

    // False, with a fault reported, on a machine without OpenGL ES 2.
    bool open(const std::string& title, int width, int height);
    // A PNG by its full path, which desktops show beside the title and among the running programs.
    void setIcon(const std::string& file);
    void close();
    bool isOpen() const { return handles_ != nullptr; }

    // In pixels.
    int width() const;
    int height() const;

    // Hands on what has happened; in the background it waits until the player comes back. False when
    // the player wants to leave.
    bool handleEvents(const Events& events);
    // Shows what was drawn.
    void present();
    // The keyboard of a phone, and the input of Chinese characters.
    void setTextInput(bool wanted);

private:
    void compose(std::string_view text, const Events& events);
    void type(std::string_view text, const Events& events);
    void finishWord(const Events& events);

    struct Handles;
    struct Close {
        void operator()(Handles* handles) const;
    };

    std::unique_ptr<Handles, Close> handles_;
    bool inBackground_ = false;
    std::string composed_;
    // What the game has taken from the input method, which may still hand it in.
    std::string taken_;
};
