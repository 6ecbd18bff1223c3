// make_skeletons <this folder> <resource tree>
// make_skeletons <this folder> timings <file>: only the timing tables of fights, as a source file.

#include <filesystem>
#include <fstream>
#include <iostream>
#include <string_view>

#include "content/skeletons/Figures.h"

namespace {

void write(const std::filesystem::path& file, std::string_view text) {
    std::ofstream out(file, std::ios::binary);
    out << text;
    if (!out.flush()) throw std::runtime_error("cannot write " + file.string());
}

}  // namespace

int main(int count, char** arguments) {
    try {
        const std::vector<Figure> figures = readFigures(arguments[1]);
        if (count == 4 && arguments[2] == std::string_view("timings")) write(arguments[3], timingsSource(figures));
    } catch (const std::exception& fault) {
        std::cerr << "make_skeletons: " << fault.what() << "\n";
        return 1;
    }
}
