/*
 * Looks up a text by name in a table that the first call reads from build.json; later calls use
 * the same copy, whatever happens to the file.
 */
#include "platform/BuildSettings.h"

#include <map>

#include "platform/Files.h"

namespace {

using Texts = std::map<std::string, std::string, std::less<>>;

Texts readBuildSettings() {
    Texts texts;
    files.readTable("build.json").eachEntry([&](std::string_view name, const Value& value) {
        texts.emplace(name, value.text());
    });
    return texts;
}

}  // namespace

std::string buildSetting(std::string_view name) {
    static const Texts texts = readBuildSettings();
    const auto found = texts.find(name);
    return found == texts.end() ? std::string() : found->second;
}
