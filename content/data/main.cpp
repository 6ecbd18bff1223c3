// make_data <this folder> <resource tree>: writes the game configuration, one file a language, which the
// server hands out as it stands, and what the server alone needs.

#include <filesystem>
#include <fstream>
#include <iostream>

#include "content/data/Check.h"
#include "content/data/Game.h"
#include "core/Json.h"

namespace {

void write(const std::filesystem::path& path, const Value& value) {
    std::ofstream file(path, std::ios::binary);
    file << toJson(value);
    if (!file.flush()) throw std::runtime_error("cannot write " + path.string());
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
            write(target / (std::string("settings.") + language + ".json"), tables);
            write(target / (std::string("residents.") + language + ".json"), makeResidents(arguments[1], language));
        }
        for (const auto& [name, table] : ownTables.entries()) write(target / (name + ".json"), table);
    } catch (const std::exception& fault) {
        std::cerr << "make_data: " << fault.what() << "\n";
        return 1;
    }
}
