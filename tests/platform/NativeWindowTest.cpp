/*
 * Feeds made-up SDL events to a window and checks what a text box would end up with. The helpers
 * only queue events; frame() lets the window work through them and call the handlers, which write
 * into typed and composed. In typed a click shows as "|", Return as a line break and another
 * reported key as "?", so one string tells the order of everything.
 */
#include "platform/NativeWindow.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <cstring>

namespace {

// What a text box would hold, told by the events as input methods send them.
class NativeWindowTest : public testing::Test {
protected:
    NativeWindowTest() {
        EXPECT_TRUE(window.open("tests", 100, 100));
        window.setTextInput(true);
        // Finished text replaces the composition, so both strings change together.
        events.textTyped = [this](std::string_view text) { typed += text, composed.clear(); };
        events.textComposed = [this](std::string_view text) { composed = text; };
        events.touchBegan = [this](int, float, float) { typed += "|"; };
        events.keyPressed = [this](Key key) { typed += key == Key::Return ? "\n" : "?"; };
    }

    static void type(const char* text) {
        SDL_Event event{.type = SDL_TEXTINPUT};
        // The event holds its text in a small fixed array, so the test words have to stay short.
        std::strcpy(event.text.text, text);
        SDL_PushEvent(&event);
    }
    static void compose(const char* text) {
        SDL_Event event{.type = SDL_TEXTEDITING};
        std::strcpy(event.edit.text, text);
        SDL_PushEvent(&event);
    }
    static void click() {
        SDL_Event event{.type = SDL_MOUSEBUTTONDOWN};
        event.button.button = SDL_BUTTON_LEFT;
        SDL_PushEvent(&event);
    }
    static void press(SDL_Keycode key) {
        SDL_Event event{.type = SDL_KEYDOWN};
        event.key.keysym.sym = key;
        SDL_PushEvent(&event);
    }
    void frame() { EXPECT_TRUE(window.handleEvents(events)); }

    NativeWindow window;
    NativeWindow::Events events;
    std::string typed, composed;
};

}  // namespace

TEST_F(NativeWindowTest, aFinishedWordTakesThePlaceOfItsBeginnings) {
    compose("vie");
    compose("việ");
    frame();
    EXPECT_EQ(typed + "[" + composed + "]", "[việ]");
    type("việt ");
    compose("");
    // The same word typed twice on purpose counts twice; only a word that the window has already
    // finished by itself may be swallowed.
    type("việt ");
    frame();
    EXPECT_EQ(typed, "việt việt ");
}

TEST_F(NativeWindowTest, aClickFinishesTheWordOnceInWhicheverOrderItIsHandedIn) {
    compose("việt");
    // The click finishes "việt" at once, ahead of its own "|". When the input method hands in the
    // same word a frame later, it must not appear again.
    click();
    frame();
    compose("");
    type("việt");
    frame();
    EXPECT_EQ(typed, "việt|");

    compose("nam");
    click();
    frame();
    // Here the text comes before the empty composition, the other way round than above, with the
    // same result.
    type("nam");
    compose("");
    frame();
    EXPECT_EQ(typed, "việt|nam|");
}

TEST_F(NativeWindowTest, aKeyFinishesTheWordBeforeItActs) {
    compose("việt");
    // Return is queued ahead of the finished word, yet the word has to stand before the line
    // break.
    press(SDLK_RETURN);
    type("việt");
    compose("");
    frame();
    EXPECT_EQ(typed, "việt\n");
}

TEST_F(NativeWindowTest, aWordThatIsHandedInToTheNextBoxIsDropped) {
    compose("việt");
    frame();
    window.setTextInput(false);
    press(SDLK_ESCAPE);
    frame();
    window.setTextInput(true);
    // The abandoned word comes back in two pieces, "vi" and "ệt", and both are dropped. "nam" is
    // no part of it and stays.
    type("vi");
    type("ệt");
    type("nam");
    frame();
    EXPECT_EQ(typed, "?nam");
}

TEST_F(NativeWindowTest, whatAnInputMethodDropsCanBeTypedAgain) {
    compose("a");
    click();
    frame();
    // The key press tells new typing from a late delivery: without it, this "a" would count as the
    // word that the click has finished already.
    press(SDLK_a);
    type("a");
    frame();
    EXPECT_EQ(typed, "a|a");
}

TEST_F(NativeWindowTest, withoutAScreenItIsAsLargeAsAsked) {
    ASSERT_TRUE(window.open("tests", 2048, 1536));
    EXPECT_EQ(window.width(), 2048);
    EXPECT_EQ(window.height(), 1536);
}
