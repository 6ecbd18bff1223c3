/*
 * Finds, reads and writes files. Relative names pass staysInFolder and are then tried in each
 * search path in order, so the paths must be set before the first lookup. The free functions
 * further down take paths as they are and do not make that test. copyFile writes through
 * writeFile, and copyTree and the fallback of moveFile go through copyFile, so they too replace a
 * target only when its new content is complete.
 */
#include "platform/Files.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>

#include "core/Json.h"
#include "core/Log.h"

namespace fs = std::filesystem;

Files files;

namespace {

struct Close {
    void operator()(std::FILE* file) const { std::fclose(file); }
};
using OpenFile = std::unique_ptr<std::FILE, Close>;

// With an error_code a path that cannot be examined counts as no file, where the other overload
// would throw.
bool isFile(const std::string& path) {
    std::error_code error;
    return fs::is_regular_file(path, error);
}

std::optional<std::string> readWhole(const std::string& path) {
    const OpenFile file(std::fopen(path.c_str(), "rb"));
    // On Linux fopen also opens a folder for reading, so the kind of the path is asked as well.
    if (!file || !isFile(path)) return {};
    std::string content;
    std::error_code error;
    // Only saves reallocations: the loop reads to the end, whatever size was told.
    if (const auto size = fs::file_size(path, error); !error) content.reserve(size);
    char part[65536];
    while (const std::size_t got = std::fread(part, 1, sizeof part, file.get())) content.append(part, got);
    // fread gives 0 at the end and after an error alike; without this, part of a file would pass
    // for the whole.
    if (std::ferror(file.get())) return {};
    return content;
}

bool writeWhole(const std::string& path, std::string_view content) {
    OpenFile file(std::fopen(path.c_str(), "wb"));
    if (!file) return false;
    const bool written = std::fwrite(content.data(), 1, content.size(), file.get()) == content.size();
    // A full disk may show only here.
    return std::fclose(file.release()) == 0 && written;
}

}  // namespace

void Files::setDirectories(std::string writable, std::string cache) {
    writable_ = std::move(writable);
    cache_ = std::move(cache);
    for (std::string* directory : {&writable_, &cache_})
        if (!directory->empty() && directory->back() != '/') *directory += '/';
}

// Names are appended without a separator, so the path must bring its closing '/'. Being absolute,
// it survives a change of the working directory.
void Files::appendSearchPath(std::string_view path) { searchPaths_.push_back(fs::absolute(path)); }
void Files::clearSearchPaths() { searchPaths_.clear(); }

std::optional<std::string> Files::resolve(std::string_view name) const {
    if (name.empty()) return {};
    if (name.front() == '/') return isFile(std::string(name)) ? std::optional(std::string(name)) : std::nullopt;
    if (!staysInFolder(name)) return {};
    for (const std::string& directory : searchPaths_)
        if (std::string path = directory + std::string(name); isFile(path)) return path;
    return {};
}

std::optional<std::string> Files::read(std::string_view name) const {
    const std::optional<std::string> path = resolve(name);
    return path ? readWhole(*path) : std::nullopt;
}

Value Files::readTable(std::string_view name) const {
    std::string damaged;
    // A name that climbs out gets an empty list and ends as a missing file.
    for (const std::string& directory : staysInFolder(name) ? searchPaths_ : std::vector<std::string>()) {
        const std::string path = directory + std::string(name);
        const std::optional<std::string> text = readWhole(path);
        if (!text) continue;
        Value table = parseJson(*text);
        if (table.isTable()) {
            if (!damaged.empty()) reportFault("damaged, taking the packaged one", damaged);
            return table;
        }
        // The first damaged file is the one that is reported, whether or not a later path has a
        // whole one.
        if (damaged.empty()) damaged = path;
    }
    reportFault(damaged.empty() ? "missing file" : "damaged file", damaged.empty() ? name : damaged);
    return {};
}

bool staysInFolder(std::string_view name) {
    if (name.empty() || name.front() == '/' || name.find('\0') != std::string_view::npos) return false;
    // Compares whole parts: "a/../b" gives "a", then "..", and is refused, while "a..b" passes.
    // After the last part start is size + 1, which ends the loop.
    for (std::size_t start = 0; start <= name.size();) {
        const std::size_t end = std::min(name.find('/', start), name.size());
        if (name.substr(start, end - start) == "..") return false;
        start = end + 1;
    }
    return true;
}

bool writeFile(const std::string& path, std::string_view content) {
    std::error_code error;
    // The error is not looked at, since without the folder the write below fails anyway.
    if (const fs::path folder = fs::path(path).parent_path(); !folder.empty()) fs::create_directories(folder, error);
    // In the same folder, and so normally on the same disk, where a rename replaces the old file
    // in one step.
    const std::string beside = path + ".new";
    if (writeWhole(beside, content)) {
        fs::rename(beside, path, error);
        if (!error) return true;
    }
    fs::remove(beside, error);
    return false;
}

bool copyFile(const std::string& from, const std::string& to) {
    const std::optional<std::string> content = readWhole(from);
    return content && writeFile(to, *content);
}

bool moveFile(const std::string& from, const std::string& to) {
    std::error_code error;
    fs::create_directories(fs::path(to).parent_path(), error);
    // Sets the error anew, so that only the outcome of the rename decides.
    fs::rename(from, to, error);
    // Another disk takes a copy.
    return !error || (copyFile(from, to) && removeTree(from));
}

bool copyTree(const std::string& from, const std::string& to) {
    if (!isDirectory(from)) return false;
    bool complete = true;
    for (const std::string& name : listDirectory(from)) {
        const std::string source = from + "/" + name, target = to + "/" + name;
        // The copy stands before "complete", so that after one failure the remaining entries are
        // still copied.
        complete = (isDirectory(source) ? copyTree(source, target) : copyFile(source, target)) && complete;
    }
    return complete;
}

bool removeTree(const std::string& path) {
    std::error_code error;
    // A path that does not exist is no error here and gives true.
    fs::remove_all(path, error);
    return !error;
}

bool isDirectory(const std::string& path) {
    std::error_code error;
    return fs::is_directory(path, error);
}

std::vector<std::string> listDirectory(const std::string& path) {
    std::vector<std::string> names;
    std::error_code error;
    // A folder that cannot be opened gives an empty list; an error on the way keeps the names
    // found so far.
    for (fs::directory_iterator entry(path, error), end; !error && entry != end; entry.increment(error))
        names.push_back(entry->path().filename().string());
    // The file system promises no order of its own.
    std::sort(names.begin(), names.end());
    return names;
}
