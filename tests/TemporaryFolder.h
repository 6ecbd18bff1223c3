#pragma once
// A folder of its own for one test, removed afterwards.

#include <cstdlib>
#include <filesystem>
#include <string>

class TemporaryFolder {
public:
    TemporaryFolder() {
        std::string pattern = (std::filesystem::temp_directory_path() / "game-test-XXXXXX").string();
        path = std::string(mkdtemp(pattern.data())) + "/";
    }
    ~TemporaryFolder() {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;

    // Ends in a separator.
    std::string path;
};
