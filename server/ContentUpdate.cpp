#include "server/ContentUpdate.h"

#include <filesystem>

#include "app/network/ContentFolders.h"
#include "core/Json.h"
#include "platform/Codec.h"
#include "platform/Files.h"

std::string packedFileList(const std::string& folder) {
    Value list = Value::table();
    std::error_code fault;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, fault)) {
        const std::string path = entry.path().lexically_relative(folder).generic_string();
        if (!isInContentFolder(path) || !entry.is_regular_file(fault)) continue;
        const std::optional<std::string> content = files.read(std::filesystem::absolute(entry.path()).string());
        if (content) list.set(path, md5(*content) + "_" + std::to_string(content->size()));
    }
    return gzip(toJson(list));
}
