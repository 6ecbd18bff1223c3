// Draws a layout as the game shows it, without starting the game:
//
//     preview LAYOUT PICTURE.png [en|sc|tc|vn] [WIDTHxHEIGHT]
//
// Reads the resource tree beside the program.

#include <cstdio>
#include <filesystem>

#include "core/Json.h"
#include "platform/Files.h"
#include "platform/NativeWindow.h"
#include "scene/Director.h"
#include "scene/Layout.h"
#include "scene/Sprite.h"

namespace {

// Global because the translation callback captures nothing and looks here each time it is called;
// it has to be filled before a layout is read.
Value texts;

}  // namespace

int main(int count, char** arguments) {
    if (count < 3) {
        std::fprintf(stderr, "usage: preview LAYOUT PICTURE.png [en|sc|tc|vn] [WIDTHxHEIGHT]\n");
        return 2;
    }
    // Throws if the program's path cannot be resolved from the current folder. The closing slash
    // lets the folder names below be appended directly.
    const std::string resources = std::filesystem::canonical(arguments[0]).parent_path() / "resources/";
    for (const char* folder : {"", "ccbi/", "publicImages/", "pubImages/", "pubImages/ccbResources/"}) {
        files.appendSearchPath(resources + folder);
    }
    texts = parseJson(files.read(std::string("texts/") + (count > 3 ? arguments[3] : "en") + ".json").value_or(""));
    setLayoutTranslation([](std::string_view key) { return texts[key].text(key); });

    int width = 960, height = 640;
    // What cannot be read keeps its default: "800" alone gives 800x640.
    if (count > 4) std::sscanf(arguments[4], "%dx%d", &width, &height);
    // SDL has to find this when its video starts, so it is set before the window opens.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    NativeWindow window;
    if (!window.open("preview", width, height)) return 1;
    director.setDesignSize({static_cast<float>(width), static_cast<float>(height)});

    Snapshot picture(width, height);
    // Painted first, so that grey shows wherever the layout leaves gaps.
    ColorNode ground({96, 104, 112, 255}, director.designSize());
    picture.draw(ground);
    picture.draw(*readLayout(arguments[1]).root);
    return picture.save(arguments[2]) ? 0 : 1;
}
