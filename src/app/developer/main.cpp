// sheets FOLDER WORKSPACE: reads the sheets of an older design and writes what equipment gives its heroes.

#include <cstdio>
#include <exception>

#include "app/developer/legacy/Converter.h"

int main(int count, char** arguments) try {
    if (count != 3) {
        std::fprintf(stderr, "sheets FOLDER WORKSPACE\n");
        return 2;
    }
    developer::convert(arguments[1]);
    developer::culcHeroUpgradeAttr(arguments[2]);
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
