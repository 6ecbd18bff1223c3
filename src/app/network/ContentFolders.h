#pragma once
// The top folders of all that the game reads. A content update lists, offers and installs just these.

#include <algorithm>
#include <iterator>
#include <string_view>

inline constexpr std::string_view contentFolders[] = {
    "bones/",     "ccbi/",          "fontImages/", "fonts/", "pubImages/", "publicImages/", "sound/",
    "sound_bgm/", "sound_effects/", "sound_menu/", "src/",   "shader/",    "texts/"};

inline bool isInContentFolder(std::string_view path) {
    return std::any_of(std::begin(contentFolders), std::end(contentFolders),
                       [&](std::string_view folder) { return path.starts_with(folder); });
}
