#include "scene/SkeletonStore.h"

#include <algorithm>
#include <future>
#include <list>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "core/Guard.h"
#include "core/Log.h"
#include "platform/Files.h"
#include "scene/Armature.h"
#include "scene/Director.h"
#include "scene/SkeletonData.h"
#include "scene/Texture.h"

namespace skeletons {

namespace {

struct Entry {
    std::string path;
    // Absent once it was unloaded; armatures keep their own hold.
    std::shared_ptr<const SkeletonData> data;
};

std::map<std::string, Entry, std::less<>> entries;
// Names that gave nothing: screens ask for them again and again, and one report is enough.
std::set<std::string, std::less<>> failures;

struct Loading {
    std::string path;
    std::future<std::shared_ptr<SkeletonData>> data;
    std::vector<std::function<void(bool)>> calls;
};

std::list<Loading> loading;
GlobalTimer waiting;

std::string folderOf(std::string_view path) { return std::string(path.substr(0, path.rfind('/') + 1)); }

std::string nameOf(std::string_view path) {
    path.remove_prefix(path.rfind('/') + 1);
    return std::string(path.substr(0, path.rfind('.')));
}

std::shared_ptr<SkeletonData> read(const std::string& fullPath, const std::string& folder) {
    const auto text = files.read(fullPath);
    return text ? SkeletonData::read(*text, folder) : nullptr;
}

const Entry* known(std::string_view path) {
    const auto found = entries.find(nameOf(path));
    return found != entries.end() && found->second.path == path && found->second.data ? &found->second : nullptr;
}

bool take(const std::string& path, std::shared_ptr<SkeletonData> data) {
    if (!data) {
        if (failures.insert(nameOf(path)).second)
            reportFault(files.exists(path) ? "damaged skeleton" : "missing skeleton", path);
        return false;
    }
    failures.erase(nameOf(path));
    for (const std::string& sheet : data->sheetFiles) data->sheets.push_back(Texture::load(sheet));
    entries[nameOf(path)] = {path, std::move(data)};
    return true;
}

void finishLoading() {
    for (auto one = loading.begin(); one != loading.end();) {
        if (one->data.wait_for(std::chrono::seconds(0)) != std::future_status::ready) {
            ++one;
            continue;
        }
        std::shared_ptr<SkeletonData> data = one->data.get();
        const bool loaded = known(one->path) || take(one->path, std::move(data));
        const auto calls = std::move(one->calls);
        loading.erase(one);
        for (const auto& call : calls) guarded(call, loaded);
        // The calls may have asked for more.
        one = loading.begin();
    }
    if (loading.empty()) waiting.stop();
}

}  // namespace

std::shared_ptr<const SkeletonData> find(std::string_view name) {
    const auto found = entries.find(name);
    if (found == entries.end()) {
        if (!failures.contains(name)) reportFault("skeleton was never loaded", name);
        return nullptr;
    }
    if (!found->second.data) load(std::string(found->second.path));
    return found->second.data;
}

bool load(std::string_view jsonPath) {
    const std::string path(jsonPath);
    return known(path) || take(path, read(path, folderOf(path)));
}

void loadAsync(std::string_view jsonPath, std::function<void(bool)> done) {
    if (known(jsonPath)) return done(true);
    const auto same = std::ranges::find(loading, jsonPath, &Loading::path);
    if (same != loading.end()) return same->calls.push_back(std::move(done));
    const std::string path(jsonPath);
    // Search paths belong to this thread, so the other one gets the full path.
    const std::string fullPath = files.resolve(path).value_or("");
    loading.push_back({path, std::async(std::launch::async, read, fullPath, folderOf(path)), {std::move(done)}});
    if (!waiting.isRunning()) waiting = director.everyFrame([](double) { finishLoading(); });
}

void unload(std::string_view jsonPath) {
    const auto found = entries.find(nameOf(jsonPath));
    if (found != entries.end() && found->second.path == jsonPath) found->second.data.reset();
}

void unloadAll() {
    for (auto& [name, entry] : entries) entry.data.reset();
    failures.clear();
}

}  // namespace skeletons
