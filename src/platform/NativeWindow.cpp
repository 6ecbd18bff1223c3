#include "platform/NativeWindow.h"

#include <SDL.h>
#include <png.h>

#include <optional>

#include "core/Log.h"

struct NativeWindow::Handles {
    SDL_Window* window = nullptr;
};

namespace {

constexpr int mouse = 0;

int fingerOf(SDL_FingerID id) { return 1 + static_cast<int>(id & 0xffff); }

template <class Handler, class... Arguments>
void tell(const Handler& handler, Arguments... arguments) {
    if (handler) handler(arguments...);
}

// One graphics context serves all windows that the process opens, one after the other, so pictures that
// were loaded for one are still there for the next.
bool startGraphics(SDL_Window* window) {
    static SDL_GLContext context = nullptr;
    if (context) return SDL_GL_MakeCurrent(window, context) == 0;
    // Keeps the driver when the window is closed.
    SDL_GL_LoadLibrary(nullptr);
    context = SDL_GL_CreateContext(window);
    return context != nullptr;
}

void paste(const NativeWindow::Events& events) {
    char* text = SDL_GetClipboardText();
    tell(events.textTyped, std::string_view(text));
    SDL_free(text);
}

bool pastes(const SDL_Keysym& key) { return key.sym == SDLK_v && (key.mod & (KMOD_CTRL | KMOD_GUI)); }

std::optional<Key> keyOf(const SDL_Keysym& key) {
    switch (key.sym) {
        case SDLK_BACKSPACE: return Key::Backspace;
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return Key::Return;
        case SDLK_ESCAPE:
        case SDLK_AC_BACK: return Key::Back;
        default: return {};
    }
}

bool isUnseen() { return std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen"; }

}  // namespace

void NativeWindow::Close::operator()(Handles* handles) const {
    if (handles->window) SDL_DestroyWindow(handles->window);
    delete handles;
}

bool NativeWindow::open(const std::string& title, int width, int height) {
    // A touch is a touch and a mouse a mouse; neither shall come as both.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    // Otherwise a long word of an input method comes in pieces.
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        reportFault("no screen", SDL_GetError());
        return false;
    }
    // SDL would play on where nobody sees it.
    if (!SDL_GetHint(SDL_HINT_VIDEODRIVER) && isUnseen()) {
        reportFault("no screen", "start the game on a desktop");
        return false;
    }
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    // On a smaller screen its edges, and what closes it, would be out of reach.
    SDL_Rect room;
    if (!isUnseen() && SDL_GetDisplayUsableBounds(0, &room) == 0 && (width > room.w || height > room.h)) {
        flags |= SDL_WINDOW_MAXIMIZED;
        // Without a window manager nobody maximizes it.
        width = std::min(width, room.w);
        height = std::min(height, room.h);
    }
    std::unique_ptr<Handles, Close> handles(new Handles);
    handles->window =
        SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
    if (!handles->window || !startGraphics(handles->window)) {
        reportFault("no OpenGL ES 2", SDL_GetError());
        return false;
    }
    SDL_GL_SetSwapInterval(1);
    handles_ = std::move(handles);
    return true;
}

void NativeWindow::setIcon(const std::string& file) {
    png_image picture{};
    picture.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_file(&picture, file.c_str())) return;
    picture.format = PNG_FORMAT_RGBA;
    std::vector<std::uint8_t> pixels(PNG_IMAGE_SIZE(picture));
    if (!png_image_finish_read(&picture, nullptr, pixels.data(), 0, nullptr)) return;
    const int width = static_cast<int>(picture.width), height = static_cast<int>(picture.height);
    SDL_Surface* icon =
        SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), width, height, 32, 4 * width, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(handles_->window, icon);
    SDL_FreeSurface(icon);
}

void NativeWindow::close() { handles_.reset(); }

int NativeWindow::width() const {
    int width = 0;
    if (handles_) SDL_GL_GetDrawableSize(handles_->window, &width, nullptr);
    return width;
}

int NativeWindow::height() const {
    int height = 0;
    if (handles_) SDL_GL_GetDrawableSize(handles_->window, nullptr, &height);
    return height;
}

bool NativeWindow::handleEvents(const Events& events) {
    const auto enterBackground = [&] {
        if (!std::exchange(inBackground_, true)) tell(events.enteredBackground);
    };
    const auto enterForeground = [&] {
        if (std::exchange(inBackground_, false)) tell(events.enteredForeground);
    };
    const auto byMouse = [&](const auto& handler, int x, int y) {
        int points = 0;
        SDL_GetWindowSize(handles_->window, &points, nullptr);
        const float pixelsPerPoint = static_cast<float>(width()) / static_cast<float>(std::max(points, 1));
        tell(handler, mouse, static_cast<float>(x) * pixelsPerPoint, static_cast<float>(y) * pixelsPerPoint);
    };
    const auto byFinger = [&](const auto& handler, const SDL_TouchFingerEvent& touch) {
        tell(handler, fingerOf(touch.fingerId), touch.x * static_cast<float>(width()),
             touch.y * static_cast<float>(height()));
    };

    const auto press = [&](const SDL_Keysym& pressed) {
        if (SDL_IsTextInputActive()) taken_.clear();
        const std::optional<Key> key = keyOf(pressed);
        if (key || pastes(pressed)) finishWord(events);
        if (key) tell(events.keyPressed, *key);
        if (pastes(pressed)) paste(events);
    };

    const auto nextEvent = [&](SDL_Event& event) {
        while (inBackground_) {
            if (SDL_WaitEventTimeout(&event, 1000)) return true;
            tell(events.waitedInBackground);
        }
        return SDL_PollEvent(&event) == 1;
    };

    SDL_Event event;
    while (nextEvent(event)) {
        switch (event.type) {
            case SDL_QUIT: return false;
            case SDL_MOUSEBUTTONDOWN:
                finishWord(events);
                if (event.button.button == SDL_BUTTON_LEFT) byMouse(events.touchBegan, event.button.x, event.button.y);
                break;
            case SDL_MOUSEMOTION:
                if (event.motion.state & SDL_BUTTON_LMASK) byMouse(events.touchMoved, event.motion.x, event.motion.y);
                break;
            case SDL_MOUSEBUTTONUP:
                if (event.button.button == SDL_BUTTON_LEFT) byMouse(events.touchEnded, event.button.x, event.button.y);
                break;
            case SDL_FINGERDOWN:
                finishWord(events);
                byFinger(events.touchBegan, event.tfinger);
                break;
            case SDL_FINGERMOTION: byFinger(events.touchMoved, event.tfinger); break;
            case SDL_FINGERUP: byFinger(events.touchEnded, event.tfinger); break;
            case SDL_KEYDOWN: press(event.key.keysym); break;
            case SDL_TEXTINPUT: type(event.text.text, events); break;
            case SDL_TEXTEDITING: compose(event.edit.text, events); break;
            case SDL_TEXTEDITING_EXT:
                compose(event.editExt.text, events);
                SDL_free(event.editExt.text);
                break;
            case SDL_APP_DIDENTERBACKGROUND: enterBackground(); break;
            case SDL_APP_DIDENTERFOREGROUND: enterForeground(); break;
            case SDL_WINDOWEVENT:
                switch (event.window.event) {
                    case SDL_WINDOWEVENT_MINIMIZED: enterBackground(); break;
                    case SDL_WINDOWEVENT_RESTORED: enterForeground(); break;
                    case SDL_WINDOWEVENT_FOCUS_LOST: tell(events.touchCancelled, mouse); break;
                    case SDL_WINDOWEVENT_EXPOSED:
                    case SDL_WINDOWEVENT_SIZE_CHANGED: tell(events.resized, width(), height()); break;
                    default: break;
                }
                break;
            default: break;
        }
    }
    return true;
}

void NativeWindow::present() {
    if (handles_) SDL_GL_SwapWindow(handles_->window);
}

void NativeWindow::compose(std::string_view text, const Events& events) {
    composed_ = text;
    if (!text.empty()) taken_.clear();
    tell(events.textComposed, text);
}

void NativeWindow::type(std::string_view text, const Events& events) {
    composed_.clear();
    // A long word comes in pieces.
    if (taken_.starts_with(text)) return (void)taken_.erase(0, text.size());
    taken_.clear();
    tell(events.textTyped, text);
}

// The player goes on to something else, which shall find the word whole.
void NativeWindow::finishWord(const Events& events) {
    if (composed_.empty()) return;
    tell(events.textTyped, std::string_view(composed_));
    // The input method begins anew; SDL_ClearComposition would do nothing on X11.
    setTextInput(false);
    setTextInput(true);
}

void NativeWindow::setTextInput(bool wanted) {
    if (wanted == (SDL_IsTextInputActive() == SDL_TRUE)) return;
    if (!composed_.empty()) taken_ = std::exchange(composed_, {});
    wanted ? SDL_StartTextInput() : SDL_StopTextInput();
}
