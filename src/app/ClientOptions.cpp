/*
 * Turns the command line into options, one name or one name with its value at a time.
 * `parseClientOptions` handles the two flags itself and hands the rest to `readOption`, which
 * stores the value and says whether it is usable; the first failure gives up the whole line.
 * Editions are looked up in `PLATFORM_TABLE`, by id or by language.
 */
#include "app/ClientOptions.h"

#include <algorithm>
#include <charconv>

#include "app/developer/Tools.h"
#include "app/util/PlatformUtil.h"
#include "core/Log.h"

const char* ClientOptions::usage =
    "client [options]\n"
    "  --server ADDRESS   play on this server (http://host:port/public/) instead of a local one\n"
    "  --edition ID       the store edition to run, such as ANDROID_QZ_TW; it decides language and publisher;\n"
    "                     none is the developers' build, without a publisher\n"
    "  --language CODE    the first edition that speaks en, sc, tc or vn\n"
    "  --size WxH         size of the window, such as 1200x812\n"
    "  --data DIR         where players and preferences are kept, in place of ~/.local/share/hero-theatre\n"
    "  --headless         run without a window\n"
    "  --test SCENE       open a developers' test scene in place of the game: DialogScene, InnerShareLayer,\n"
    "                     MainScene (createTestScene, addTableView, createTableView2), TestScene (compareAtkFrame,\n"
    "                     addTouchLayer, createHead, createArmature, addTouchSprite)\n"
    "  --help             show this\n";

namespace {

// The column to compare is passed as a member pointer. With several matches the table's first row
// wins, which decides the edition that `--language` picks.
const Edition* findEdition(std::string_view Edition::*column, std::string_view value) {
    const auto found = std::find_if(PLATFORM_TABLE.begin(), PLATFORM_TABLE.end(),
                                    [&](const Edition& edition) { return edition.*column == value; });
    return found == PLATFORM_TABLE.end() ? nullptr : &*found;
}

// "1200x812" gives 1200, stops at the x and reads 812 up to the end; "1200x", "1200x812px" and
// "99x500" fail. A failure may leave numbers behind in `options`, which the caller then drops.
bool readSize(const std::string& text, ClientOptions& options) {
    const char* end = text.data() + text.size();
    const auto width = std::from_chars(text.data(), end, options.width);
    if (width.ec != std::errc() || width.ptr == end || *width.ptr != 'x') return false;
    const auto height = std::from_chars(width.ptr + 1, end, options.height);
    return height.ec == std::errc() && height.ptr == end && options.width >= 100 && options.height >= 100 &&
           options.width <= 16384 && options.height <= 16384;
}

bool readOption(const std::string& name, const std::string& value, ClientOptions& options) {
    if (name == "--server") {
        options.server = value;
        return value.starts_with("http://") || value.starts_with("https://");
    }
    if (name == "--edition") {
        options.edition = value == "none" ? "" : value;
        return value == "none" || findEdition(&Edition::id, value) != nullptr;
    }
    if (name == "--language") {
        const Edition* edition = findEdition(&Edition::language, value);
        // "en" has to be in the table as well, but it leaves the edition as set so far, by default
        // IOS_ORVEL_XM_EN.
        if (value != "en" && edition) options.edition = edition->id;
        return edition != nullptr;
    }
    if (name == "--test") {
        options.test = value;
        return developer::isTestScene(value);
    }
    if (name == "--size") return readSize(value, options);
    if (name != "--data") return false;
    options.data = value;
    return !value.empty();
}

}  // namespace

std::string ClientOptions::language() const {
    // An edition that has no row speaks "sc".
    const Edition* row = findEdition(&Edition::id, edition);
    return std::string(row ? row->language : "sc");
}

std::optional<ClientOptions> parseClientOptions(const std::vector<std::string>& arguments) {
    ClientOptions options;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const std::string& name = arguments[i];
        if (name == "--help") {
            options.help = true;
        } else if (name == "--headless") {
            options.headless = true;
        } else if (i + 1 == arguments.size() || !readOption(name, arguments[i + 1], options)) {
            // Reached by an unknown name, by a value that is refused and by a name at the end that
            // lacks its value.
            trace("cannot read", name, i + 1 < arguments.size() ? arguments[i + 1] : "");
            return {};
        } else {
            // The value is used up as well; without this it would be read as the next name.
            ++i;
        }
    }
    return options;
}
