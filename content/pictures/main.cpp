// make_pictures SOURCES RESOURCES               draws the whole stock into the resource tree
// make_pictures SOURCES RESOURCES FILE [WORD]   all pictures whose name holds the word, side by side on sheets

#include <cstdio>
#include <exception>

#include "content/pictures/Pictures.h"

int main(int count, char** arguments) try {
    if (count < 3) {
        std::fprintf(stderr, "make_pictures SOURCES RESOURCES [SHEET.png [WORD]]\n");
        return 2;
    }
    const art::Stock stock = allPictures(arguments[1], arguments[2]);
    if (count > 3) {
        stock.writeSheets(arguments[3], count > 4 ? arguments[4] : "");
    } else {
        stock.write(arguments[2]);
    }
} catch (const std::exception& error) {
    std::fprintf(stderr, "make_pictures: %s\n", error.what());
    return 1;
}
