#pragma once
// What clients download before they log in: the files of a folder that are for the game, under their relative
// paths, and a list of them with digests and sizes. An empty folder means that nothing is new.

#include <string>

// Below the server's address; the version names the folder that clients look in.
inline constexpr const char* contentUpdatePath = "content";
inline constexpr const char* contentVersion = "1";

// The compressed list "version.json.gz": {path: "md5_size"}.
std::string packedFileList(const std::string& folder);
