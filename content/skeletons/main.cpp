// make_skeletons <this folder> <resource tree>
// make_skeletons <this folder> timings <file>: only the timing tables of fights, as a source file.
// make_skeletons <this folder> sheet <file> [nickname,... [movement,...]]: figures, or what they do, on one sheet.

#include <atomic>
#include <filesystem>
#include <fstream>
#include <future>
#include <iostream>
#include <string_view>
#include <thread>

#include "content/skeletons/Export.h"
#include "content/skeletons/Figures.h"
#include "content/skeletons/Sheet.h"

namespace {

void write(const std::filesystem::path& file, std::string_view text) {
    std::ofstream out(file, std::ios::binary);
    out << text;
    if (!out.flush()) throw std::runtime_error("cannot write " + file.string());
}

void makeFigures(const std::vector<Figure>& figures, const std::string& folder, const std::string& resources) {
    const PatternBook book(folder + "/patterns");
    std::atomic<std::size_t> next = 0;
    const auto work = [&] {
        for (std::size_t i; (i = next++) < figures.size();) {
            const Figure& figure = figures[i];
            writeSkeleton({figure.nickname,
                           {{"", Puppet(figure, book, folder + "/plans")}},
                           figure.acts,
                           figure.plan == "giant" ? 1.2 : 1.5,
                           0.08},
                          resources + "/bones/hero");
        }
    };
    std::vector<std::future<void>> workers;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        workers.push_back(std::async(std::launch::async, work));
    for (auto& worker : workers) worker.get();
}

}  // namespace

int main(int count, char** arguments) {
    try {
        const std::vector<Figure> figures = readFigures(arguments[1]);
        if (count >= 4 && arguments[2] == std::string_view("sheet")) {
            writeSheet(figures, arguments[1], arguments[3], count > 4 ? arguments[4] : "",
                       count > 5 ? arguments[5] : "");
        } else if (count == 4 && arguments[2] == std::string_view("timings"))
            write(arguments[3], timingsSource(figures));
        else if (count == 3)
            makeFigures(figures, arguments[1], arguments[2]);
    } catch (const std::exception& fault) {
        std::cerr << "make_skeletons: " << fault.what() << "\n";
        return 1;
    }
}
