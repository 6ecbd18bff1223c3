// Puts the open fonts that fonts.json names, as the machine's font packages have them, into the
// resource tree, together with that list.

#include <cstdio>
#include <filesystem>
#include <map>
#include <string>

#include "content/common/Columns.h"
#include "core/Json.h"

namespace fs = std::filesystem;

namespace {

std::map<std::string, fs::path> installedFonts() {
    std::map<std::string, fs::path> found;
    for (const auto& entry : fs::recursive_directory_iterator("/usr/share/fonts")) {
        // emplace keeps the first path met for a file name. The key has no folder, just as
        // fonts.json gives the name.
        found.emplace(entry.path().filename(), entry.path());
    }
    return found;
}

}  // namespace

int main(int, char** arguments) {
    const fs::path source = arguments[1], target = fs::path(arguments[2]) / "fonts";
    const auto installed = installedFonts();
    fs::create_directories(target);
    bool complete = true;
    parseJson(readText(source / "fonts.json"))["faces"].eachEntry([&](std::string_view, const Value& face) {
        const std::string file = face["file"].text();
        const auto font = installed.find(file);
        if (font == installed.end()) {
            // A missing font doesn't end the loop, so one run names each of them.
            std::fprintf(stderr, "%s is not installed; scripts/packages.txt names the font packages\n", file.c_str());
            complete = false;
            return;
        }
        // Copies when the target is absent or older than the installed font, so a repeated run
        // leaves current files alone.
        fs::copy_file(font->second, target / file, fs::copy_options::update_existing);
    });
    // The list is copied even when fonts are missing; the exit status tells of them.
    fs::copy_file(source / "fonts.json", target / "fonts.json", fs::copy_options::overwrite_existing);
    return complete ? 0 : 1;
}
