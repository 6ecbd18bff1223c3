// make_data <this folder> <resource tree>: writes the game configuration, one file a language, which the
// server hands out as it stands.

#include <filesystem>
#include <fstream>
#include <iostream>

#include "content/data/Check.h"
#include "content/data/Game.h"
#include "core/Json.h"

int main(int count, char** arguments) {
    if (count != 3) {
        std::cerr << "make_data <folder> <resources>\n";
        return 2;
    }
    const std::filesystem::path target = std::filesystem::path(arguments[2]) / "server";
    std::filesystem::create_directories(target);
    bool isSound = true;
    try {
        for (const char* language : {"en", "sc", "tc", "vn"}) {
            const Value tables = makeConfiguration(arguments[1], language);
            for (const std::string& fault : findFaults(tables)) {
                std::cerr << "make_data: " << fault << "\n";
                isSound = false;
            }
            if (!isSound) return 1;
            std::ofstream file(target / (std::string("settings.") + language + ".json"), std::ios::binary);
            file << toJson(tables);
            if (!file.flush()) throw std::runtime_error("cannot write to " + target.string());
        }
    } catch (const std::exception& fault) {
        std::cerr << "make_data: " << fault.what() << "\n";
        return 1;
    }
}
