// make_skeletons <this folder> <resource tree>
// make_skeletons <this folder> <resource tree> <word>: only the effects whose names begin so, at once.
// make_skeletons <this folder> timings <file>: only the timing tables of fights, as a source file.
// make_skeletons <this folder> portraits <file> <word>: the portraits whose names hold the word.
// make_skeletons <this folder> sheet <file> [names [acts]]: what they look like, or what they do; see Sheet.h.

#include <atomic>
#include <filesystem>
#include <fstream>
#include <future>
#include <iostream>
#include <string_view>
#include <thread>

#include "content/skeletons/Effects.h"
#include "content/skeletons/Interface.h"
#include "content/skeletons/Life.h"
#include "content/skeletons/Moments.h"
#include "content/skeletons/PaperSun.h"
#include "content/skeletons/Places.h"
#include "content/skeletons/Portraits.h"
#include "content/skeletons/Sheet.h"
#include "content/skeletons/Wardrobe.h"

namespace {

void writeFile(const std::filesystem::path& file, std::string_view text) {
    std::ofstream out(file, std::ios::binary);
    out << text;
    // Flushing first brings out errors of the buffered write, such as a full disk.
    if (!out.flush()) throw std::runtime_error("cannot write " + file.string());
}

// On all cores.
void writeSkeletons(const std::vector<Skeleton>& skeletons, const std::string& folder) {
    std::atomic<std::size_t> next = 0;
    const auto work = [&] {
        // The shared counter hands each index to exactly one worker, so that none waits for
        // another's long skeleton. Workers stop once it has passed the end.
        for (std::size_t i; (i = next++) < skeletons.size();) writeSkeleton(skeletons[i], folder);
    };
    std::vector<std::future<void>> workers;
    // `hardware_concurrency` may return 0 if the number is unknown; one worker is started then.
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) {
        workers.push_back(std::async(std::launch::async, work));
    }
    // `get` throws again what a worker threw. The futures of `async` wait in their destructors, so
    // even then no worker outlives the counter and the references it uses.
    for (auto& worker : workers) worker.get();
}

std::vector<Skeleton> joined(std::vector<Skeleton> some, const std::vector<Skeleton>& others) {
    some.insert(some.end(), others.begin(), others.end());
    return some;
}

void run(const std::vector<std::string>& arguments) {
    // `at` throws for a missing argument, which `main` reports like any other error.
    const std::string &folder = arguments.at(1), &target = arguments.at(2);
    const std::vector<Figure> figures = readFigures(folder);
    // Timings need only the figures as read, so this returns before anything is dressed.
    if (target == "timings") return writeFile(arguments.at(3), timingsSource(figures));

    const Wardrobe wardrobe(folder);
    std::vector<Skeleton> heroes;
    for (const Figure& figure : figures) heroes.push_back(wardrobe.dress(figure));
    std::vector<Skeleton> extras;
    for (const Figure& figure : readExtras(folder)) extras.push_back(wardrobe.dress(figure));
    // `places` gets the dressed heroes, so they have to be complete by now.
    const std::vector<Skeleton> interface =
        joined(joined(places(heroes, folder), moments()), joined(interfaceEffects(), extras));
    const std::vector<Skeleton> everybody = joined(heroes, extras);
    const std::vector<Skeleton> effects = joined(battleEffects(folder), joined(battleScreenEffects(), {paperSun()}));
    const std::vector<Skeleton> life = lifeOfPlaces(folder);
    if (target == "sheet") {
        // Names and acts may be missing and are then passed on as empty texts.
        const auto word = [&](std::size_t i) { return i < arguments.size() ? arguments[i] : std::string(); };
        return writeSheet(joined(joined(heroes, life), joined(effects, interface)), arguments.at(3), word(4), word(5));
    }
    if (target == "portraits") return portraits(everybody, folder).writeSheets(arguments.at(3), arguments.at(4));
    // Has to come after the modes above, since they take more than three arguments too. From here
    // on `target` is the resource tree and the next argument the beginning of a name.
    if (arguments.size() > 3) {
        // Takes its list by value, because it removes from it whatever does not begin with the
        // word. Heroes, shaders and portraits are not written in this mode.
        const auto writeSome = [&](std::vector<Skeleton> some, const char* kind) {
            std::erase_if(some, [&](const Skeleton& one) { return !one.name.starts_with(arguments[3]); });
            writeSkeletons(some, target + kind);
        };
        writeSome(interface, "/bones/Effects/UI");
        writeSome(life, "/bones/life");
        return writeSome(effects, "/bones/Effects/effects");
    }
    // The full run: each group goes to its own folder below the resource tree.
    writeSkeletons(heroes, target + "/bones/hero");
    writeSkeletons(effects, target + "/bones/Effects/effects");
    writeSkeletons(interface, target + "/bones/Effects/UI");
    writeSkeletons(life, target + "/bones/life");
    // Replaces files that are there already, so that the run can be repeated on the same tree.
    std::filesystem::copy(folder + "/shaders", target + "/shader",
                          std::filesystem::copy_options::recursive | std::filesystem::copy_options::overwrite_existing);
    drawSmallRocket(target + "/bones/Effects/effects/TK_atk2_tile.png");
    portraits(everybody, folder).write(target);
}

}  // namespace

int main(int count, char** arguments) {
    try {
        // The two pointers are the ends of a range, from which the vector of strings is built. The
        // first element is the name of the program, so the folder is at 1.
        run({arguments, arguments + count});
    } catch (const std::exception& fault) {
        std::cerr << "make_skeletons: " << fault.what() << "\n";
        // A status other than zero lets the calling build step fail.
        return 1;
    }
}
