// Code and content name each other rightly: what one asks for, the other has.

#include <gtest/gtest.h>

#include <filesystem>
#include <regex>
#include <set>

#include "content/common/Columns.h"
#include "content/common/Stock.h"
#include "core/Json.h"

namespace {

// Names found in the sources, with their files.
std::vector<std::pair<std::string, std::string>> namesInCode(const std::string& pattern, const char* folder = "src") {
    const std::regex name(pattern);
    std::vector<std::pair<std::string, std::string>> names;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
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
    const std::pair<const char*, const char*> askers[] = {{R"re(LocalizedString\("([^"]+)"[,)])re", "src"},
                                                          {R"re(play\.says\("([^"]+)"\))re", "tests/screens"}};
    for (const auto& [pattern, folder] : askers) {
        const auto keys = namesInCode(pattern, folder);
        EXPECT_GT(keys.size(), 10u);
        for (const auto& [key, path] : keys) EXPECT_TRUE(texts.has(key)) << key << " in " << path;
    }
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

TEST(CodeNames, HaveTheirTables) {
    const Value data = parseJson(readText(RESOURCES "/server/settings.en.json"));
    for (const char* folder : {"src/app", "server"}) {
        const auto tables = namesInCode(R"re(\b(?:config\(|tables\[|tables\.row\()"(\w+)"[\]),])re", folder);
        EXPECT_GT(tables.size(), 10u);
        for (const auto& [table, path] : tables) {
            if (table == "skillConfig_skill") continue;  // the client's own name for the skills
            EXPECT_TRUE(data.has(table)) << table << " in " << path;
        }
    }
}

// A daily mission counts what some request says it did, and leads to a screen.
TEST(CodeNames, DailyMissionsCanBeFulfilled) {
    std::set<std::string> deeds, ways;
    for (const auto& [name, path] : namesInCode(R"re("(\w+)")re", "server/requests")) deeds.insert(name);
    for (const auto& [name, path] : namesInCode(R"re(\{"(\w+)", Screen::)re", "src/app/scenes/TaskScene"))
        ways.insert(name);
    const Value missions = parseJson(readText(RESOURCES "/server/settings.en.json"))["missionDaily_else"];
    ASSERT_FALSE(missions.empty());
    for (const auto& [mission, row] : missions.entries()) {
        EXPECT_TRUE(deeds.contains(mission.substr(std::string("mission_").size()))) << "nobody counts for " << mission;
        EXPECT_TRUE(ways.contains(row["goto"]["comp"].text())) << "no way leads to " << mission;
    }
}
