#include "server/ContentUpdate.h"

#include <filesystem>

#include "app/network/ContentFolders.h"
#include "core/Json.h"
#include "core/Utf8.h"
#include "platform/Codec.h"
#include "platform/Files.h"

namespace {

// Clients ask for a path as it stands: some signs end an address, and with others the list could not be read.
bool canBeAskedFor(std::string_view path) {
    for (std::size_t at = 0; at < path.size();) {
        const char32_t sign = nextCharacter(path, at);
        if (sign < ' ' || sign == '#' || sign == '?' || sign == replacementCharacter) return false;
    }
    return true;
}

}  // namespace

std::string packedFileList(const std::string& folder) {
    Value list = Value::table();
    std::error_code fault;
    // Such as "lost+found".
    const auto withoutClosedFolders = std::filesystem::directory_options::skip_permission_denied;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, withoutClosedFolders, fault)) {
        const std::string path = entry.path().lexically_relative(folder).generic_string();
        if (!isInContentFolder(path) || !canBeAskedFor(path) || !entry.is_regular_file(fault)) continue;
        const std::optional<std::string> content = files.read(std::filesystem::absolute(entry.path()).string());
        if (content) list.set(path, md5(*content) + "_" + std::to_string(content->size()));
    }
    return gzip(toJson(list));
}
