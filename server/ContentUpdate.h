#pragma once
// What clients download before they log in: every file in a folder, under its relative path, and a list of
// them with digests and sizes. An empty folder means that nothing is new.

#include <string>

// Below the server's address; the version names the folder that clients look in.
inline constexpr const char* contentUpdatePath = "content";
inline constexpr const char* contentVersion = "1";

// The compressed list "version.json.gz": {path: "md5_size"}.
std::string packedFileList(const std::string& folder);
