#include "app/scenes/UpdateScene/StagedContent.h"

#include <algorithm>
#include <charconv>
#include <filesystem>
#include <numeric>
#include <optional>

#include "app/network/ContentFolders.h"
#include "app/util/GameConf.h"
#include "core/Json.h"
#include "core/Log.h"
#include "platform/Codec.h"
#include "platform/Files.h"

namespace {

constexpr std::size_t largestList = 64u << 20;
constexpr std::int64_t largestFile = 256 << 20;

std::string journalPath() { return files.cacheDirectory() + VERSION_JSON; }

// The list comes from outside: a path must stay in the folder, on every file system, name a file in one way only,
// and leave the journal alone.
bool isSafe(std::string_view path) {
    return staysInFolder(path) && path.find_first_of("\\:") == path.npos && path != "." && !path.ends_with('/') &&
           std::filesystem::path(path).lexically_normal().generic_string() == path && !path.starts_with(VERSION_JSON);
}

std::string entryOf(const std::string& content) { return md5(content) + "_" + std::to_string(content.size()); }

std::string_view digestOf(std::string_view entry) { return entry.substr(0, entry.find('_')); }

std::optional<StagedContent::File> readEntry(std::string_view path, const std::string& entry) {
    StagedContent::File file{std::string(path), entry, 0};
    const char* end = entry.data() + entry.size();
    const auto read = std::from_chars(std::min(entry.data() + digestOf(entry).size() + 1, end), end, file.size);
    const bool isSized = read.ec == std::errc() && read.ptr == end && file.size >= 0 && file.size <= largestFile;
    if (isSafe(path) && isSized && digestOf(entry).size() == 32) return file;
    trace("refused from the list of files", path, entry);
    return {};
}

bool isWhole(const StagedContent::File& file, const std::string& path) {
    const std::optional<std::string> content = files.read(path);
    if (!content || static_cast<std::int64_t>(content->size()) != file.size) return false;
    std::string promised(digestOf(file.entry));
    std::transform(promised.begin(), promised.end(), promised.begin(),
                   [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
    return md5(*content) == promised;
}

std::string installedPath(const StagedContent::File& file) { return files.writableDirectory() + file.path; }

std::string installedListPath() { return files.writableDirectory() + VERSION_JSON; }

// Empty when none came with the package.
std::string packagedList() {
    const std::string packaged = files.searchPaths().empty() ? "" : files.searchPaths().back();
    return files.read(packaged + VERSION_JSON).value_or("");
}

// The installed list; before the first update the one that came with the package.
Value installedList() {
    for (const std::string& json : {files.read(installedListPath()).value_or(""), packagedList()})
        if (const Value list = parseJson(json); !list.empty()) return list;
    return Value::table();
}

void clearStaging() {
    for (const std::string_view folder : contentFolders) removeTree(files.cacheDirectory() + std::string(folder));
}

}  // namespace

Value StagedContent::unpackList(std::string_view packed) {
    // Some servers announce the packing, and it is gone when the list arrives.
    const std::optional<std::string> json = gunzip(packed, largestList);
    const Value list = parseJson(json ? *json : packed);
    return list.isTable() ? list : Value();
}

StagedContent::StagedContent(const Value& serverList) : installed_(installedList()) {
    // Under its own name each list says which package it goes with.
    installed_.set(VERSION_JSON, entryOf(packagedList()));
    const bool isResumed = files.exists(journalPath());
    if (!isResumed) clearStaging();
    serverList.eachEntry([&](std::string_view path, const Value& entry) {
        if (installed_[path] == entry) return;
        const std::optional<File> file = readEntry(path, entry.text());
        if (!file) return;
        // Also what an install that was cut off has moved already.
        const bool isHere = isResumed && (isWhole(*file, stagingPath(*file)) || isWhole(*file, installedPath(*file)));
        (isHere ? staged_ : missing_).push_back(*file);
        if (isHere) installed_.set(path, entry);
    });
    if (!missing_.empty()) writeFile(journalPath(), toJson(installed_));
}

std::string StagedContent::stagingPath(const File& file) { return files.cacheDirectory() + file.path; }

std::int64_t StagedContent::missingSize() const {
    return std::accumulate(missing_.begin(), missing_.end(), std::int64_t{0},
                           [](std::int64_t sum, const File& file) { return sum + file.size; });
}

bool StagedContent::take(std::string_view path) {
    const auto file = std::find_if(missing_.begin(), missing_.end(), [&](const File& f) { return f.path == path; });
    if (file == missing_.end()) return false;
    if (!isWhole(*file, stagingPath(*file))) {
        trace("not what the list promises", path);
        removeTree(stagingPath(*file));
        return false;
    }
    installed_.set(path, file->entry);
    staged_.push_back(*file);
    missing_.erase(file);
    return true;
}

bool StagedContent::install() {
    // Names what is moved, should this be cut off.
    if (!writeFile(journalPath(), toJson(installed_))) return false;
    // What else a list names is downloaded and left at that.
    for (const File& file : staged_)
        if (isInContentFolder(file.path) && files.exists(stagingPath(file)) &&
            !moveFile(stagingPath(file), installedPath(file)))
            return false;
    if (!writeFile(installedListPath(), toJson(installed_))) return false;
    clear();
    return true;
}

void StagedContent::clear() {
    removeTree(journalPath());
    for (const File& file : staged_) removeTree(stagingPath(file));
    clearStaging();
}

void StagedContent::dropOutdated() {
    const std::string packaged = packagedList();
    for (const std::string& list : {installedListPath(), journalPath()}) {
        Value installed = parseJson(files.read(list).value_or(""));
        if (!installed || packaged.empty() || installed[VERSION_JSON].text() == entryOf(packaged)) continue;
        trace("the game is another one than this update was for", list);
        // From now on it goes with no package: should this be cut off, the next game goes on, whichever it is.
        installed.erase(VERSION_JSON);
        writeFile(list, toJson(installed));
        for (const auto& [path, entry] : installed.entries())
            if (isInContentFolder(path) && isSafe(path)) removeTree(files.writableDirectory() + path);
        removeTree(list);
    }
}
