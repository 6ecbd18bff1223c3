// Every text, picture and sound that code asks for by name exists.

#include <gtest/gtest.h>

#include <filesystem>
#include <regex>

#include "content/common/Columns.h"
#include "content/common/Stock.h"
#include "core/Json.h"

namespace {

// Names found in the sources of the client, with their files.
std::vector<std::pair<std::string, std::string>> namesInCode(const std::string& pattern) {
    const std::regex name(pattern);
    std::vector<std::pair<std::string, std::string>> names;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("src")) {
        const std::string path = entry.path();
        if (!path.ends_with(".cpp") && !path.ends_with(".h")) continue;
        const std::string code = readText(path);
        for (std::sregex_iterator found(code.begin(), code.end(), name), end; found != end; ++found)
            names.emplace_back((*found)[1], path);
    }
    return names;
}

bool isInStock(const std::string& file) { return std::filesystem::exists(RESOURCES "/" + file); }

}  // namespace

TEST(CodeNames, HaveTheirTexts) {
    const Value texts = parseJson(readText(RESOURCES "/texts/en.json"));
    const auto keys = namesInCode(R"re(LocalizedString\("([^"]+)"[,)])re");
    EXPECT_GT(keys.size(), 10u);
    for (const auto& [key, path] : keys) EXPECT_TRUE(texts.has(key)) << key << " in " << path;
}

TEST(CodeNames, HaveTheirSoundsAndPictures) {
    const auto sounds = namesInCode(R"re("(sound_\w+/\w+\.mp3)")re");
    EXPECT_GT(sounds.size(), 10u);
    for (const auto& [sound, path] : sounds) EXPECT_TRUE(isInStock(sound)) << sound << " in " << path;
    // Single words are mostly parts of names, or files that the game writes.
    const auto pictures = namesInCode(R"re("([a-z]\w*[/_]\w+\.(?:png|jpg))")re");
    EXPECT_GT(pictures.size(), 10u);
    for (const auto& [picture, path] : pictures)
        EXPECT_TRUE(isInStock(art::placeOfPicture(picture))) << picture << " in " << path;
}
