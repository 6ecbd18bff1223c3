/*
 * Keeps skeleton data under the file's name without folder and ending, together with the path it
 * came from. Direct and background loading both end in load and take, which fetches the sheets of
 * the first skin and makes the entry. A background load waits in `loading`, where a timer looks at
 * it frame by frame: first the data must arrive, then the sheets it names, and then the waiting
 * calls are made. Unloading drops the data but leaves the path, from which find loads it again.
 */
#include "scene/SkeletonStore.h"

#include <algorithm>
#include <list>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "core/Guard.h"
#include "core/Log.h"
#include "platform/Background.h"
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
    Ahead<std::shared_ptr<SkeletonData>> data;
    std::vector<std::function<void(bool)>> calls;
    // Known as soon as the data is there.
    std::optional<std::set<std::size_t>> sheets = {};
};

std::list<Loading> loading;
GlobalTimer waiting;

// Keeps the last slash, because sheet names are appended directly. Without a slash npos + 1 is 0,
// and the folder is empty.
std::string folderOf(std::string_view path) { return std::string(path.substr(0, path.rfind('/') + 1)); }

// "bones/wolf/wolf.ExportJson" gives "wolf".
std::string_view nameOf(std::string_view path) {
    path.remove_prefix(path.rfind('/') + 1);
    return path.substr(0, path.rfind('.'));
}

std::shared_ptr<SkeletonData> read(const std::string& fullPath, const std::string& folder) {
    const auto text = files.read(fullPath);
    return text ? SkeletonData::read(*text, folder) : nullptr;
}

// The folder is handed over unresolved, as in load, so that sheets get the same file names
// whichever way the data was read.
Ahead<std::shared_ptr<SkeletonData>> readAhead(const std::string& path) {
    // Search paths belong to this thread, so the other one gets the full path.
    return Ahead<std::shared_ptr<SkeletonData>>(
        [path = files.resolve(path).value_or(""), folder = folderOf(path)] { return read(path, folder); });
}

// The path is compared too, since files of the same name in two folders share one entry, and the
// one loaded last holds it.
const Entry* known(std::string_view path) {
    const auto found = entries.find(nameOf(path));
    return found != entries.end() && found->second.path == path && found->second.data ? &found->second : nullptr;
}

bool take(const std::string& path, std::shared_ptr<SkeletonData> data) {
    if (!data) {
        // The insertion succeeds only for a name that is not in the set yet, which limits the
        // report to the first failure.
        if (failures.emplace(nameOf(path)).second)
            reportFault(files.exists(path) ? "damaged skeleton" : "missing skeleton", path);
        return false;
    }
    failures.erase(std::string(nameOf(path)));
    data->loadSheets(data->skins.front());
    entries[std::string(nameOf(path))] = {path, std::move(data)};
    return true;
}

// The sheets come after the data that names them.
bool isReady(Loading& one) {
    // A direct load may have come first; it has also moved the data out of this task.
    if (known(one.path)) return true;
    if (!one.data.isReady()) return false;
    const auto& data = one.data.get();
    // Without data there are no sheets to wait for. load then reads the file once more, and take
    // deals with a failure.
    if (!data) return true;
    if (!one.sheets) {
        // Happens once for the data that arrived: a filled `sheets` marks that the textures were
        // asked for.
        one.sheets = data->sheetsOf(data->skins.front());
        for (const std::size_t sheet : *one.sheets) Texture::loadAhead(data->sheetFiles[sheet]);
    }
    return std::ranges::none_of(*one.sheets,
                                [&](std::size_t sheet) { return Texture::isComing(data->sheetFiles[sheet]); });
}

void finishLoading() {
    for (auto one = loading.begin(); one != loading.end();) {
        if (!isReady(*one)) {
            ++one;
            continue;
        }
        const bool loaded = load(one->path);
        // The record leaves the list before the calls run, so that a call which asks for the same
        // path again does not join a load that is over.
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
    // The reload writes to the same key, and a map does not move its elements, so `found` stays
    // valid. After a failure the data is still absent and the result is null.
    if (!found->second.data) load(std::string(found->second.path));
    return found->second.data;
}

std::string pathOf(std::string_view name, std::string_view folder) {
    std::string path(folder);
    for (std::string_view part : {std::string_view("/"), name, std::string_view("/"), name}) path += part;
    return path += ".ExportJson";
}

bool load(std::string_view jsonPath) {
    const std::string path(jsonPath);
    if (known(path)) return true;
    std::shared_ptr<SkeletonData> data;
    // Taken out of the task: its thread may hold that longer than anybody here, and cannot free pictures.
    if (const auto coming = std::ranges::find(loading, path, &Loading::path); coming != loading.end())
        data = std::move(coming->data.get());
    // Reads here and now when no background task had data to give.
    return take(path, data ? std::move(data) : read(path, folderOf(path)));
}

void loadAsync(std::string_view jsonPath, std::function<void(bool)> done) {
    // With the data at hand, the call is made before loadAsync returns.
    if (known(jsonPath)) return done(true);
    const auto same = std::ranges::find(loading, jsonPath, &Loading::path);
    if (same != loading.end()) return same->calls.push_back(std::move(done));
    const std::string path(jsonPath);
    loading.push_back({path, readAhead(path), {std::move(done)}});
    if (!waiting.isRunning()) waiting = director.everyFrame([](double) { finishLoading(); });
}

std::set<std::string> frameEvents(std::string_view name) {
    std::set<std::string> names;
    const std::shared_ptr<const SkeletonData> data = find(name);
    if (!data) return names;
    for (const SkeletonData::Movement& movement : data->movements)
        for (const SkeletonData::FrameEvent& event : movement.events) names.insert(event.name);
    return names;
}

void unload(std::string_view jsonPath) {
    const auto found = entries.find(nameOf(jsonPath));
    // Data of the same name from another folder is left alone.
    if (found != entries.end() && found->second.path == jsonPath) found->second.data.reset();
}

void unloadAll() {
    for (auto& [name, entry] : entries) entry.data.reset();
    failures.clear();
    // What is being read may have changed.
    for (Loading& one : loading) {
        one.data = readAhead(one.path);
        // Worked out again once the new data is there; the waiting calls stay with the record.
        one.sheets.reset();
    }
}

}  // namespace skeletons
