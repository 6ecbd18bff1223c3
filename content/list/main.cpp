// Lists everything that the package brings, with digests: content updates download only what differs.

#include <cstdio>

#include "platform/Codec.h"
#include "platform/Files.h"
#include "server/ContentUpdate.h"

int main(int count, char** arguments) {
    if (count != 3) return 2;
    const std::string resources = std::string(arguments[2]) + "/", list = resources + "version.json";
    const std::optional<std::string> json = gunzip(packedFileList(resources));
    if (json && writeFile(list, *json)) return 0;
    std::fprintf(stderr, "cannot write %s\n", list.c_str());
    return 1;
}
