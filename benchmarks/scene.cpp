// A screen as full as any of the game: pictures and labels in motion, fighters, and a long list. The
// graphics card is left out where the engine's own work is counted.

#include <sys/wait.h>

#include <algorithm>
#include <chrono>
#include <filesystem>

#include "app/Client.h"
#include "benchmarks/Measure.h"
#include "core/Log.h"
#include "platform/Files.h"
#include "scene/Armature.h"
#include "scene/Director.h"
#include "scene/Label.h"
#include "scene/Renderer.h"
#include "scene/Sprite.h"
#include "scene/TableView.h"
#include "server/LocalServer.h"

namespace {

// Five seconds of 1/60 second each. The first five are played unmeasured, so that loading and
// first layout do not weigh on the averages.
constexpr int warmFrames = 300, countedFrames = 300;

// Time advances by a fixed step and not by the clock, so the actions pass through the same states
// on a slow machine, or under callgrind, as on a fast one.
void frames(int count) {
    for (int i = 0; i < count; ++i) {
        director.advance(1.0 / 60);
        director.render();
    }
}

// Picks at most 150 small pictures. The names carry no folder, so main must have added the picture
// folder to the search path before. A name without .png gets an empty Size and drops out at the
// width test.
std::vector<std::string> pictures() {
    std::vector<std::string> found;
    for (const std::string& name : listDirectory(RESOURCES "/pubImages/ccbResources")) {
        const Size size = name.ends_with(".png") ? imageSize(name) : Size();
        if (size.width > 0 && size.width <= 128 && size.height <= 128) found.push_back(name);
        if (found.size() == 150) break;
    }
    return found;
}

// Lays 300 sprites in 25 columns and 12 rows: number 299 stands in column 24, row 11, at (912,
// 594). The files are used in turn, so with 150 of them each is shown twice. The list must not be
// empty, because the index is taken modulo its size.
void addSprites(Scene& scene, const std::vector<std::string>& files) {
    for (int i = 0; i < 300; ++i) {
        Sprite* sprite = scene.add<Sprite>(files[static_cast<std::size_t>(i) % files.size()]);
        sprite->setPosition(static_cast<float>(i % 25) * 38, static_cast<float>(i / 25) * 54);
        // Three quarters of the sprites move in different ways and the last quarter stands still.
        // The moves and fades come back to where they began, so the picture stays equally full
        // however long it runs.
        switch (i % 4) {
            case 0: sprite->run(repeatForever(rotateBy(1, 90))); break;
            case 1: sprite->run(repeatForever(sequence(moveBy(0.5, {10, 0}), moveBy(0.5, {-10, 0})))); break;
            case 2: sprite->run(repeatForever(sequence(fadeTo(0.3, 100), delay(0.1), fadeIn(0.3)))); break;
            default: break;
        }
    }
}

void addLabels(Scene& scene) {
    TextStyle outlined;
    outlined.outlineWidth = 2;
    // The two remainders mix independently: label 3 has the long text, an outline and a pulse,
    // label 6 the long text alone.
    for (int i = 0; i < 60; ++i) {
        Label* label = scene.add<Label>(i % 3 ? "Level 42" : "Collect 1,250 gold", i % 2 ? outlined : TextStyle());
        label->setPosition(80 + static_cast<float>(i % 6) * 160, 30 + static_cast<float>(i / 6) * 60);
        if (i % 2) label->run(repeatForever(sequence(easeSineOut(scaleTo(0.4, 1.2f)), scaleTo(0.4, 1))));
    }
}

void addFighters(Scene& scene) {
    int place = 0;
    for (const char* name : {"AM", "Axe", "CM", "DR", "Lich", "Lina", "Lion", "Luna", "Tiny", "Zeus"}) {
        // The skeleton is loaded before the armature that is made from it by name.
        skeletons::load(skeletons::pathOf(name, "bones/hero"));
        Armature* fighter = scene.add<Armature>(name);
        fighter->setPosition(90 * static_cast<float>(++place), 200);
        fighter->play("Idle", Loop::Forever);
    }
}

void addList(Scene& scene, const std::vector<std::string>& files) {
    // A thousand rows of 80 in a view 500 high: about seven are in sight at once, the rest is
    // there to make the list long.
    TableView::Source rows;
    rows.count = [] { return 1000; };
    rows.sizeOf = [](int) { return Size{400, 80}; };
    // The list of files is copied into the function, because the table keeps it after
    // showFullScreen has returned and its own list is gone.
    rows.fill = [files](int index, Node& row) {
        row.add<Sprite>(files[static_cast<std::size_t>(index) % files.size()])->setPosition(40, 40);
        row.add<Label>("Player " + std::to_string(index))->setPosition(200, 50);
        row.add<Label>("Rank " + std::to_string(index + 1))->setPosition(200, 20);
    };
    scene.add<TableView>(Size{400, 500}, std::move(rows))->reload();
}

// Builds the same screen anew at each call, so the counted run, the allocation run and the run
// with a window can be compared.
void showFullScreen() {
    const auto scene = std::make_shared<Scene>();
    director.replaceAllScenes(scene);
    const std::vector<std::string> files = pictures();
    addSprites(*scene, files);
    addLabels(*scene);
    addFighters(*scene);
    addList(*scene, files);
}

// What the client does up to the first picture that a player sees.
int startClient(const std::string& data) {
    ClientOptions options;
    options.headless = true;
    options.data = data;
    options.resources = RESOURCES;
    Client client(options);
    LocalServer server;
    ServerOptions local;
    local.data = data + "/server";
    // The order matters: the client can only open an address that the started server has given.
    if (!server.start(local) || !client.open(server.address())) return 1;
    // Frames go on until one has something to draw. The loop has no limit of its own, so a client
    // that never draws keeps the parent waiting.
    do {
        client.hearOutside();
        director.advance(1.0 / 60);
        director.render(true);
    } while (director.picture().quads.empty());
    client.window.present();
    // Leaves without destructors or exit handlers, so that closing down is not part of the
    // measured start. The parent takes status 0 as success.
    std::_Exit(0);
}

// The quickest of some starts: the machine has other things to do, and its caches are to be warm.
double firstPictureMs() {
    using Clock = std::chrono::steady_clock;
    const std::string data = std::filesystem::temp_directory_path() / ("bench_scene" + std::to_string(getpid()));
    double best = 1e9;
    // All six starts use the same data folder, so the later ones find what the first has left
    // there, and the minimum is usually one of them.
    for (int i = 0; i < 6; ++i) {
        const auto start = Clock::now();
        const pid_t child = fork();
        if (child == 0) {
            // The folder as an argument raises the count in main to 2, which sends the new process
            // to startClient instead of the benchmarks.
            execl("/proc/self/exe", "bench_scene", data.c_str(), nullptr);
            // Reached only if execl fails. The child must not go on with the parent's code, and
            // 127 makes the parent report the failure.
            std::_Exit(127);
        }
        int status = 0;
        waitpid(child, &status, 0);
        if (status != 0) std::fprintf(stderr, "scene: the client did not start\n");
        best = std::min(best, std::chrono::duration<double, std::milli>(Clock::now() - start).count());
    }
    removeTree(data);
    return best;
}

}  // namespace

int main(int count, char** arguments) {
    setLogToStderr(false);
    // Comes before all else, so that a timed start does nothing but start the client.
    if (count > 1) return startClient(arguments[1]);
    for (const char* folder : {"/pubImages/ccbResources/", "/"})
        files.appendSearchPath(RESOURCES + std::string(folder));

    const double instructions = measure::instructions("scene", [] {
        showFullScreen();
        frames(warmFrames);
        measure::countedPart([] { frames(countedFrames); });
    });
    measure::print("scene.instructions_per_frame", instructions / countedFrames, "instructions");

    showFullScreen();
    frames(warmFrames);
    const std::size_t before = measure::allocations;
    frames(countedFrames);
    const auto allocations = static_cast<double>(measure::allocations - before);
    measure::print("scene.allocations_per_frame", allocations / countedFrames, "allocations");

    // Only with a graphics card pictures lie on pages of their own.
    NativeWindow window;
    if (!window.open("bench", 960, 650)) return 1;
    // The skeletons were loaded while there was no window. Dropping them makes showFullScreen load
    // them again, now with a graphics card.
    skeletons::unloadAll();
    showFullScreen();
    // The largest number within one second of frames, since the moving nodes may change how many
    // calls a frame needs.
    std::size_t drawCalls = 0;
    for (int i = 0; i < 60; ++i) {
        frames(1);
        drawCalls = std::max(drawCalls, director.picture().calls.size());
    }
    measure::print("scene.draw_calls", static_cast<double>(drawCalls), "calls");
    // With PICTURE set to a file name, the screen is also saved there, to see what was measured.
    if (const char* file = std::getenv("PICTURE")) {
        Snapshot shot(960, 650);
        shot.draw(*director.runningScene());
        shot.save(file);
    }
    director.replaceAllScenes(std::make_shared<Scene>());
    measure::print("scene.first_picture_ms", firstPictureMs(), "ms");
    return 0;
}
