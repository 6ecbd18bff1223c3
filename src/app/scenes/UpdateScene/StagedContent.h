#pragma once
// The part of a content update that happens on the disk. Files are downloaded into the cache directory and,
// when all are there, moved into the writable directory, where they are found before the packaged ones.
//
// The server's list and each local one say {path: "md5_size"}. "version.json" in the writable directory is what
// is installed; the one in the cache directory marks an update that is under way, so that the next start
// looks for what it has staged. A file is installed only if its bytes are what the list promises.

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "core/Value.h"

class StagedContent {
public:
    struct File {
        std::string path;
        // As the server's list has it.
        std::string entry;
        std::int64_t size = 0;
    };

    // Absent for anything but a list, packed or plain.
    static Value unpackList(std::string_view packed);

    // Compares the server's list with what is installed, and takes over what an interrupted update got.
    explicit StagedContent(const Value& serverList);

    // What is still to be downloaded.
    const std::vector<File>& missing() const { return missing_; }
    std::int64_t missingSize() const;
    static std::string stagingPath(const File& file);
    // After a download: whether the file is what the list promises. One that is not is thrown away, and
    // stays missing.
    bool take(std::string_view path);

    bool isWaitingForInstall() const { return missing_.empty() && !staged_.empty(); }
    // False when the disk refuses; another try, now or at the next start, goes on from here.
    bool install();
    // Nothing is under way any more.
    void clear();

    // At the start of the game: a newer one brings newer files itself, and older layouts would end it.
    static void dropOutdated();

private:
    std::vector<File> missing_, staged_;
    // As it will be with what is staged.
    Value installed_;
};
