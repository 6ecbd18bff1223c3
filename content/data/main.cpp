// make_data <this folder> <resource tree>: writes the game configuration, one file a language, which the
// server hands out as it stands, and what the server alone needs.

#include <filesystem>
#include <fstream>
#include <iostream>

#include "content/common/Columns.h"
#include "content/data/Check.h"
#include "content/data/Game.h"
#include "core/Json.h"

namespace {

// Leaves the file alone when nothing in it has changed: what is made from it is then not made anew.
void write(const std::filesystem::path& path, const Value& value) {
    const std::string text = toJson(value);
    if (std::filesystem::exists(path) && readText(path) == text) return;
    std::ofstream file(path, std::ios::binary);
    file << text;
    if (!file.flush()) throw std::runtime_error("cannot write " + path.string());
}

// The skills that have a picture, and its name.
Value iconsOfSkills(const Value& skills) {
    Value icons = Value::table();
    skills.eachEntry([&](std::string_view, const Value& skill) {
        if (skill.has("icon")) icons.set(skill["skillName"].text(), skill["icon"]);
    });
    return icons;
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 3) {
        std::cerr << "make_data <folder> <resources>\n";
        return 2;
    }
    const std::filesystem::path target = std::filesystem::path(arguments[2]) / "server";
    std::filesystem::create_directories(target);
    bool isSound = true;
    try {
        const Value ownTables = makeServerTables(arguments[1]);
        for (const char* language : {"en", "sc", "tc", "vn"}) {
            const Value tables = makeConfiguration(arguments[1], language);
            for (const std::string& fault : findFaults(tables, ownTables)) {
                std::cerr << "make_data: " << fault << "\n";
                isSound = false;
            }
            if (!isSound) return 1;
            write(target / "skillIcons.json", iconsOfSkills(tables["skillConfignew_skill"]));
            write(target / (std::string("settings.") + language + ".json"), tables);
            write(target / (std::string("residents.") + language + ".json"), makeResidents(arguments[1], language));
        }
        for (const auto& [name, table] : ownTables.entries()) write(target / (name + ".json"), table);
    } catch (const std::exception& fault) {
        std::cerr << "make_data: " << fault.what() << "\n";
        return 1;
    }
}
