// Writes out and checks every layout of this folder and its subfolders.

#include <cstdio>
#include <filesystem>
#include <fstream>

#include "content/common/Columns.h"
#include "content/layouts/Layouts.h"
#include "core/Json.h"

namespace fs = std::filesystem;

namespace {

// Pictures are named without the folders that the game searches.
std::set<std::string, std::less<>> picturesIn(const fs::path& resources) {
    std::set<std::string, std::less<>> names;
    // Each folder is a root of its own, so one picture can have several names: pubImages/a.png is
    // known as "a.png" and, through ".", as "pubImages/a.png".
    for (const char* folder : {"pubImages/ccbResources", "pubImages", "publicImages", "fontImages", "."}) {
        if (!fs::exists(resources / folder)) continue;
        for (const auto& file : fs::recursive_directory_iterator(resources / folder)) {
            names.insert(fs::relative(file, resources / folder));
        }
    }
    return names;
}

Value parsed(const fs::path& file, bool& complete) {
    const Value value = parseJson(readText(file));
    if (!value.isTable()) std::fprintf(stderr, "%s: no valid JSON\n", file.c_str());
    // Once false, it stays false, yet the remaining files are still read and reported.
    complete = complete && value.isTable();
    return value;
}

}  // namespace

int main(int, char** arguments) {
    const fs::path source = arguments[1], resources = arguments[2];
    bool complete = true;
    std::map<std::string, Value, std::less<>> sources;
    for (const auto& file : fs::recursive_directory_iterator(source)) {
        // The key is the file name without folder and ending, so it has to be unique across the
        // subfolders.
        if (file.path().extension() == ".ccbi") sources[file.path().stem()] = parsed(file, complete);
    }
    const Value texts = parsed(resources / "texts/en.json", complete);
    const auto pictures = picturesIn(resources);
    // The sources are loaded before this, as a layout may nest one from another folder. Both
    // functions hold references, so texts and pictures must live as long as layouts.
    Layouts layouts(sources, parsed(source / "styles.json", complete),
                    {.hasPicture = [&](std::string_view file) { return pictures.contains(file); },
                     .hasText = [&](std::string_view key) { return texts.has(key); }});

    fs::create_directories(resources / "ccbi");
    for (const auto& [name, layout] : sources) {
        // Written even when problems turn up; the exit status 1 then marks the run as failed.
        std::ofstream(resources / "ccbi" / (name + ".ccbi"), std::ios::binary) << toJson(layouts.compile(name));
    }
    for (const std::string& problem : layouts.problems()) std::fprintf(stderr, "%s\n", problem.c_str());
    return complete && layouts.problems().empty() ? 0 : 1;
}
