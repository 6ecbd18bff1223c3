/*
 * Passes small requests on to SDL, after asking which video driver runs, so that a run without a
 * screen leaves screen saver and browser alone.
 */
#include "platform/Device.h"

#include <SDL.h>

#include <string_view>

#include "core/Log.h"

namespace {

bool hasScreen() {
    const char* driver = SDL_GetCurrentVideoDriver();
    return driver && std::string_view(driver) != "offscreen" && std::string_view(driver) != "dummy";
}

}  // namespace

void device::keepScreenOn() {
    if (hasScreen()) SDL_DisableScreenSaver();
}

void device::copyText(const std::string& text) {
    if (SDL_GetCurrentVideoDriver()) SDL_SetClipboardText(text.c_str());
}

bool device::openAddress(const std::string& address) {
    if (!address.starts_with("http://") && !address.starts_with("https://")) return false;
    trace("open address", address);
    return !hasScreen() || SDL_OpenURL(address.c_str()) == 0;
}

void device::quit() {
    SDL_Event event{};
    // Only put in the queue: the program goes on until its event loop reads it.
    event.type = SDL_QUIT;
    SDL_PushEvent(&event);
}
