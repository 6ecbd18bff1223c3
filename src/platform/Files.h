#pragma once
// Files of the game. Relative names go through the search paths, so that what a content update
// installed is found before the packaged file of the same name; absolute names go straight there.

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Value.h"

class Files {
public:
    // Both end in a separator. Everything the client writes lies under one of them.
    const std::string& writableDirectory() const { return writable_; }
    const std::string& cacheDirectory() const { return cache_; }
    void setDirectories(std::string writable, std::string cache);

    void appendSearchPath(std::string_view path);
    void clearSearchPaths();
    const std::vector<std::string>& searchPaths() const { return searchPaths_; }

    // The full path of an existing file, or nothing. Relative names may come from tables and replies,
    // so one that climbs out of its folder ("..") is never found.
    std::optional<std::string> resolve(std::string_view name) const;
    bool exists(std::string_view name) const { return resolve(name).has_value(); }
    std::optional<std::string> read(std::string_view name) const;
    // The JSON table of this name. A damaged one is passed over, so that the packaged file stands in for what an
    // update installed. Absent when no whole one is left; either is reported once.
    Value readTable(std::string_view name) const;

private:
    std::string writable_, cache_;
    std::vector<std::string> searchPaths_;
};

extern Files files;

// True for a relative name that cannot leave the folder that it is appended to. Names from replies and
// downloaded lists are tested with it before anything is written.
bool staysInFolder(std::string_view name);

// Writes beside the file and renames, so that a crash or a full disk leaves the old file whole.
// Creates the folders that the path needs. False when anything failed.
bool writeFile(const std::string& path, std::string_view content);
bool copyFile(const std::string& from, const std::string& to);
bool moveFile(const std::string& from, const std::string& to);
// Copies what lies in a folder, with its subfolders, over what lies in the other. False when anything failed.
bool copyTree(const std::string& from, const std::string& to);
bool removeTree(const std::string& path);
bool isDirectory(const std::string& path);
// Names only, without "." and "..", in order.
std::vector<std::string> listDirectory(const std::string& path);
