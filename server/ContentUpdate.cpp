#include "server/ContentUpdate.h"

#include <filesystem>

#include "core/Json.h"
#include "platform/Codec.h"
#include "platform/Files.h"

std::string packedFileList(const std::string& folder) {
    Value list = Value::table();
    std::error_code fault;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, fault)) {
        if (!entry.is_regular_file(fault)) continue;
        const std::optional<std::string> content = files.read(entry.path().string());
        if (!content) continue;
        list.set(entry.path().lexically_relative(folder).generic_string(),
                 md5(*content) + "_" + std::to_string(content->size()));
    }
    return gzip(toJson(list));
}
