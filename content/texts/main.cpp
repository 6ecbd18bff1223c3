// Checks the texts of all languages against each other and writes one table a language.

#include <cstdio>
#include <filesystem>
#include <fstream>

#include "content/common/Columns.h"
#include "content/texts/Texts.h"
#include "core/Json.h"

namespace {

// While the game data is still on its way, the update's screen presents heroes from its texts.
void addHeroes(Value& table, const Value& data, bool isChinese) {
    // Keys count skills from 1, the hero's list from 0: its first skill becomes "skillDesp1".
    data["heroConfig_hero"].eachEntry([&](std::string_view id, const Value& hero) {
        const std::string begin = "updata." + std::string(id) + ".";
        table.set(begin + "heroName", hero["name"]);
        table.set(begin + "heroDesp", hero["info"]);
        for (int place = 0; place < 4; ++place) {
            const Value skill = data["skillConfignew_skill"][hero["skill"].at(place).text()];
            table.set(begin + "skillDesp" + std::to_string(place + 1),
                      skill["name"].text() + (isChinese ? "：" : ": ") + skill["desp"]["skill"].text());
        }
    });
}

}  // namespace

int main(int, char** arguments) {
    const std::filesystem::path source = arguments[1], resources = arguments[2];
    Texts texts;
    // Reads all files before asking for problems, because a key may stand only once across all of
    // them. The directory comes in no fixed order, so which of two places is reported as the
    // second may vary.
    for (const auto& file : std::filesystem::directory_iterator(source))
        if (file.path().extension() == ".txt") texts.read(readText(file.path()), file.path());
    for (const std::string& problem : texts.problems()) std::fprintf(stderr, "%s\n", problem.c_str());
    // A single problem, in whatever language, is enough to write no table at all.
    if (!texts.problems().empty()) return 1;

    std::filesystem::create_directories(resources / "texts");
    for (const std::string_view language : Texts::languages) {
        const std::string name = std::string(language) + ".json";
        Value table = Value::table();
        for (const auto& [key, text] : texts.in(language)) table.set(key, text);
        // Of the four languages only sc and tc end with "c"; they get the wide colon, en and vn
        // the narrow one with a blank.
        addHeroes(table, parseJson(readText(resources / "server" / ("settings." + name))), language.ends_with('c'));
        // The stream lives only for this statement, so the file is closed before the next
        // language.
        std::ofstream(resources / "texts" / name, std::ios::binary) << toJson(table);
    }
}
