// A folder knows only those before it.

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <regex>

namespace {

// A folder's place in this list is its rank. app/ui, at index 7, may include core at 0 but not
// app/scenes at 9, so a new folder has to go after everything it uses.
const std::vector<std::string> folders{"core",          "platform",    "scene",        "app/util",
                                       "app/battle",    "app/network", "app/data",     "app/ui",
                                       "app/publisher", "app/scenes",  "app/developer"};
// Declares what anybody may ask of the running game, and needs nothing for it.
const std::string forAll = "app/MyApp.h";

// The added slash keeps a folder from matching a longer name that merely begins alike. A path in
// no listed folder gets 11, the size of the list: it may include everything, while listed folders
// may not include it. app/MyApp.h is such a path, hence its exception.
std::size_t placeOf(const std::string& path) {
    const auto folder = std::find_if(folders.begin(), folders.end(),
                                     [&](const std::string& name) { return path.starts_with(name + "/"); });
    return static_cast<std::size_t>(folder - folders.begin());
}

// Takes a path relative to src and finds quoted includes only, so system headers don't count. A
// file that cannot be read gives an empty list and no error.
std::vector<std::string> includesOf(const std::string& path) {
    static const std::regex include(R"re(#include "([^"]+)")re");
    std::vector<std::string> found;
    std::ifstream file("src/" + path);
    for (std::string line; std::getline(file, line);)
        if (std::smatch match; std::regex_search(line, match, include)) found.push_back(match[1]);
    return found;
}

TEST(Folders, IncludesPointToTheSameOrAnEarlierFolder) {
    int includes = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("src")) {
        const std::string path = entry.path().lexically_relative("src");
        if (!path.ends_with(".cpp") && !path.ends_with(".h")) continue;
        for (const std::string& included : includesOf(path)) {
            ++includes;
            EXPECT_TRUE(placeOf(included) <= placeOf(path) || included == forAll) << path << " includes " << included;
        }
    }
    // Without this the loop would also pass if the pattern stopped matching anything.
    EXPECT_GT(includes, 1000);
    EXPECT_TRUE(includesOf(forAll).empty());
}

// Also the server, the tests and the tools play fights, without a window.
TEST(Folders, FightsNeedNothingButTheCore) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator("src/app/battle"))
        for (const std::string& included : includesOf(entry.path().lexically_relative("src")))
            EXPECT_TRUE(included.starts_with("app/battle/") || included.starts_with("core/"))
                << entry.path() << " includes " << included;
}

}  // namespace
