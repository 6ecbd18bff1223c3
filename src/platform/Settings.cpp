#include "platform/Settings.h"

#include "core/Json.h"
#include "core/Log.h"
#include "platform/Files.h"

Settings settings;

void Settings::open(const std::string& path) {
    path_ = path;
    failureReported_ = false;
    entries_ = Value::table();
    const std::optional<std::string> stored = files.read(path);
    if (!stored) return;
    const Value entries = parseJson(*stored);
    if (!entries.isTable()) return trace("settings: damaged, starting anew", path);
    entries_ = entries;
}

void Settings::set(std::string_view key, Value value) {
    // Marks the store of an installation that was used before.
    entries_.set("isExisted", true);
    entries_.set(key, std::move(value));
    save();
}

void Settings::remove(std::string_view key) {
    if (!entries_.has(key)) return;
    entries_.erase(key);
    save();
}

void Settings::save() {
    // A store that was never opened lives in memory, as in tests.
    if (path_.empty() || writeFile(path_, toPrettyJson(entries_)) || failureReported_) return;
    failureReported_ = true;
    trace("settings: cannot be written, changes last until the end of this run", path_);
}
