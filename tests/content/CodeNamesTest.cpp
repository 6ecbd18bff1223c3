// Code and content name each other rightly: what one asks for, the other has.

#include <gtest/gtest.h>

#include <filesystem>
#include <map>
#include <regex>
#include <set>

#include "content/common/Columns.h"
#include "content/common/Stock.h"
#include "core/Json.h"

namespace {

// With their paths.
std::vector<std::pair<std::string, std::string>> filesIn(const char* folder) {
    std::vector<std::pair<std::string, std::string>> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) files.emplace_back(entry.path(), readText(entry.path()));
    return files;
}

// Names found in the sources, with their files.
std::vector<std::pair<std::string, std::string>> namesInCode(const std::string& pattern, const char* folder = "src") {
    const std::regex name(pattern);
    std::vector<std::pair<std::string, std::string>> names;
    for (const auto& [path, code] : filesIn(folder)) {
        if (!path.ends_with(".cpp") && !path.ends_with(".h")) continue;
        for (std::sregex_iterator found(code.begin(), code.end(), name), end; found != end; ++found)
            names.emplace_back((*found)[1], path);
    }
    return names;
}

// How often each word stands there.
void countWords(const std::string& text, std::map<std::string, int>& uses) {
    for (std::size_t at = 0; at < text.size();) {
        std::size_t end = at;
        while (end < text.size() && (std::isalnum(static_cast<unsigned char>(text[end])) || text[end] == '_')) ++end;
        if (end > at) ++uses[text.substr(at, end - at)];
        at = end + 1;
    }
}

bool isInStock(const std::string& file) { return std::filesystem::exists(RESOURCES "/" + file); }

}  // namespace

TEST(CodeNames, HaveTheirTexts) {
    const Value texts = parseJson(readText(RESOURCES "/texts/en.json"));
    const std::pair<const char*, const char*> askers[] = {{R"re(LocalizedString\("([^"]+)"[,)])re", "src"},
                                                          {R"re(game\.text\("([^"]+)"\))re", "server"},
                                                          {R"re(play\.says\("([^"]+)"\))re", "tests/screens"}};
    for (const auto& [pattern, folder] : askers) {
        const auto keys = namesInCode(pattern, folder);
        EXPECT_GT(keys.size(), 5u);
        for (const auto& [key, path] : keys) EXPECT_TRUE(texts.has(key)) << key << " in " << path;
    }
}

// Also those that stand in tables, and those that the code completes.
TEST(CodeNames, KeysOfTextsAreSpeltRightWhereverTheyStand) {
    const Value texts = parseJson(readText(RESOURCES "/texts/en.json"));
    std::set<std::string> keys, families;
    for (const auto& [key, text] : texts.entries()) {
        keys.insert(key);
        if (key.find('.') != key.npos) families.insert(key.substr(0, key.find('.')));
    }
    const std::regex file(R"re(.*\.(png|jpg|json|mp3|plist|ccbi|db|txt|ttf|fsh|vsh))re");
    const std::set<std::string> foreign{"channel.", "development.", "self.config", "self.data"};
    int count = 0;
    for (const auto& [word, path] : namesInCode(R"re("([a-z]\w*\.\w[\w.]*|[a-z]\w*\.)")re")) {
        if (!families.contains(word.substr(0, word.find('.')))) {
            EXPECT_TRUE(std::regex_match(word, file) || foreign.contains(word)) << word << " in " << path;
            continue;
        }
        ++count;
        const auto key = keys.lower_bound(word);
        EXPECT_TRUE(key != keys.end() && key->starts_with(word)) << word << " in " << path;
    }
    EXPECT_GT(count, 700);
}

// A misspelt field reads as nothing, without a word. Each is named at least once more: where it is written, or in the
// game data.
TEST(CodeNames, FieldsAreSpeltTheSameWhereTheyAreReadAndWritten) {
    std::map<std::string, int> uses;
    for (const char* folder : {"src", "server", "content/layouts"})
        for (const auto& [path, text] : filesIn(folder)) countWords(text, uses);
    countWords(readText(RESOURCES "/server/settings.en.json"), uses);
    // Only servers in the field send these; the last two are written, and nobody here reads them.
    const std::set<std::string> foreign{"stageBG",   "openBan",     "timeLimit",   "mycard",
                                        "lock_time", "lock_reason", "infoSetType", "isExisted"};
    for (const char* folder : {"src", "server"}) {
        const auto fields = namesInCode(R"re((?:\[(?="\w+"\])|\bset\()"(\w+)")re", folder);
        EXPECT_GT(fields.size(), 500u);
        for (const auto& [field, path] : fields)
            EXPECT_TRUE(uses[field] > 1 || foreign.contains(field) || path.find("/legacy/") != path.npos)
                << field << " in " << path;
    }
}

// Nor does anybody miss what a misspelt field of a table should have said.
TEST(CodeNames, FieldsOfTablesAreKnownToSomeCode) {
    std::map<std::string, int> uses;
    for (const char* folder : {"src", "server", "content/data"})
        for (const auto& [path, text] : filesIn(folder))
            if (path.ends_with(".cpp") || path.ends_with(".h")) countWords(text, uses);
    // Ids, which mostly have a "_" or a digit, and what only servers in the field read.
    const std::set<std::string> others{"fine", "gems", "grand", "trick", "perDay", "quietFrom", "quietUntil"};
    const std::regex field(R"re("([A-Za-z]+)":)re");
    for (const auto& [path, table] : filesIn("content/data/tables"))
        for (std::sregex_iterator found(table.begin(), table.end(), field), end; found != end; ++found)
            EXPECT_TRUE(uses[(*found)[1]] > 0 || others.contains((*found)[1]))
                << "no code knows " << (*found)[1] << " in " << path << "; if it is an id, add it to `others`";
}

// A name that no layout has is passed over, without a word.
TEST(CodeNames, NodesStandInSomeLayout) {
    std::set<std::string> nodes;
    const std::regex named(R"re("name":"(\w+)")re");
    for (const auto& [path, layout] : filesIn(RESOURCES "/ccbi"))
        for (std::sregex_iterator found(layout.begin(), layout.end(), named), end; found != end; ++found)
            nodes.insert((*found)[1]);
    const auto names = namesInCode(
        R"re(\b(?:set(?:Text|Image|Shown|Main|Color)|put|onTap|owner_?\.(?:node|has|get<\w+>))\("(\w+)"[,)])re",
        "src/app");
    EXPECT_GT(names.size(), 1000u);
    for (const auto& [name, path] : names)
        EXPECT_TRUE(nodes.contains(name)) << "no layout has " << name << " of " << path;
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
