// Checks the texts of all languages against each other and writes one table a language.

#include <cstdio>
#include <filesystem>
#include <fstream>

#include "content/common/Columns.h"
#include "content/texts/Texts.h"
#include "core/Json.h"

int main(int, char** arguments) {
    const std::filesystem::path source = arguments[1], target = std::filesystem::path(arguments[2]) / "texts";
    std::filesystem::create_directories(target);
    std::vector<std::string> problems;
    Texts model;
    for (const std::string language : {"en", "sc", "tc", "vn"}) {
        const std::string file = source / (language + ".txt");
        const Texts texts = parseTexts(readText(file), file, problems);
        if (model.empty()) model = texts;
        compareTexts(model, texts, file, problems);

        Value table = Value::table();
        for (const auto& [key, text] : texts) table.set(key, text);
        std::ofstream(target / (language + ".json"), std::ios::binary) << toJson(table);
    }
    for (const std::string& problem : problems) std::fprintf(stderr, "%s\n", problem.c_str());
    return problems.empty() ? 0 : 1;
}
