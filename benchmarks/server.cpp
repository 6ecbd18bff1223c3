// server.requests_per_second: players asking for their data, answered by a server that has one core.
// server.fights_per_second: whole fights between two teams of five, from stored records, by one core.
// config.load_vs_parse: time to load the game configuration, against that of the JSON parser alone.
// reply.absorb_*: a log-in reply of a player with 60 heroes and 400 kinds of items, from the bytes that came
// over the wire to the last data model.

#include <httplib.h>
#include <sched.h>
#include <simdjson.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <ctime>
#include <filesystem>
#include <thread>

#include "app/Client.h"
#include "app/MyApp.h"
#include "app/battle/StageType.h"
#include "app/data/ConfigureStorage.h"
#include "app/network/HttpActions.h"
#include "app/network/NetworkService.h"
#include "app/scenes/HttpDelegete.h"
#include "app/util/NotifyName.h"
#include "benchmarks/Measure.h"
#include "core/Json.h"
#include "core/Log.h"
#include "platform/BuildSettings.h"
#include "platform/Codec.h"
#include "platform/Files.h"
#include "platform/host/HostProofs.h"
#include "server/Fights.h"
#include "server/LocalServer.h"
#include "tests/TemporaryFolder.h"

namespace {

using Clock = std::chrono::steady_clock;

double secondsSince(Clock::time_point start) { return std::chrono::duration<double>(Clock::now() - start).count(); }

using measure::print;

// New threads run where the one that makes them does.
void runOn(int firstCore, int cores) {
    // The 0 means the calling thread; threads that already run keep their cores. On a machine with
    // eight cores, runOn(1, 7) allows cores 1 to 7.
    cpu_set_t set;
    CPU_ZERO(&set);
    for (int core = firstCore; core < firstCore + cores; ++core) CPU_SET(core, &set);
    sched_setaffinity(0, sizeof set, &set);
}

// The signature covers the name, the plain JSON, the session and the key, in this order and before
// the text is percent-encoded. The session is not in the path, so a caller that has one must also
// send it as a header; before the log-in it is empty.
std::string pathFor(HttpAction action, const Value& parameters, const std::string& sid) {
    const std::string name(action.wireName), text = toJson(parameters);
    return "/?action=" + name + "&params=" + percentEncode(text) +
           "&sign=" + md5(name + text + sid + buildSetting("signingKey"));
}

// Registration and log-in use the same account, so the log-in reply is that of the player who was
// grown in between.
Value credentials() { return Value::list({"bench", accountToken("bench")}); }

// The reply of a server that only runs for this question.
std::string askOnce(const std::string& folder, HttpAction action, const Value& parameters) {
    LocalServer server;
    ServerOptions options;
    options.data = folder;
    if (!server.start(options)) std::exit(1);
    const std::string address = server.address();
    // The last character of the address is cut off, because httplib takes scheme, host and port
    // without a path.
    httplib::Client http(address.substr(0, address.size() - 1));
    return http.Get(pathFor(action, parameters, "").c_str())->body;
}

// Registers a player and gives it what one has after some months.
std::string grownPlayer(const std::string& folder) {
    constexpr std::size_t heroCount = 60, itemCount = 400;
    // The server that answers this ends inside askOnce, so it is gone before the database is
    // opened directly below.
    const std::string reply = askOnce(folder, request::USER_REGISTER, Value::list({credentials()}));
    const std::string sid = decodeReply(reply)["info"]["sid"].text();

    Documents documents(folder + "/players.db");
    const Value tables = parseJson(*files.read("server/settings.en.json"));
    // The part of the session before the first dot is the key of the player: "12.abc" would give
    // "12".
    const Value player = documents.open("player", sid.substr(0, sid.find('.')));
    // Nothing is put back into the player afterwards, so these must refer to the document's own
    // tables. Deep copies would leave the player as he was registered.
    Value heroes = player["heros"], items = player["items"];
    const Value hero = heroes["hero_1001"];
    // New heroes all get the stored state of hero_1001. The size is tested again for each id, so
    // an id he already has does not use up a place.
    for (const auto& [id, row] : tables["heroConfig_hero"].entries())
        if (heroes.size() < heroCount) heroes.set(id, hero);
    // The tables are gone through in this order until he has 400 kinds, seven of each; once full,
    // the remaining rows change nothing.
    for (const char* table : {"item_soul", "item_item", "item_equip", "item_equip_shard", "item_scroll"})
        for (const auto& [id, row] : tables[table].entries())
            if (items.size() < itemCount) items.set(id, 7);
    documents.commit();
    return sid;
}

// Four threads ask for the player's data over connections that stay open, for three seconds. The
// server has the first core for itself and the askers share the others; with a single core they
// all share it.
void measureRequests() {
    constexpr int askers = 4;
    constexpr double seconds = 3;
    const std::string folder = std::filesystem::temp_directory_path() / ("bench-server-" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    const std::string sid = grownPlayer(folder);
    const int cores = static_cast<int>(std::thread::hardware_concurrency());

    LocalServer server;
    ServerOptions options;
    options.data = folder;
    // The server's threads take over the affinity of this thread, so it must stand on core 0 while
    // they start and move away only afterwards.
    runOn(0, 1);
    if (!server.start(options)) std::exit(1);
    if (cores > 1) runOn(1, cores - 1);

    const std::string address = server.address(), path = pathFor(request::PLAYER_SYNC_DATA, Value::list(), sid);
    std::atomic<int> answered = 0;
    const Clock::time_point start = Clock::now();
    std::vector<std::thread> threads;
    for (int i = 0; i < askers; ++i) {
        // The threads use the locals by reference, which holds because they are joined before the
        // function goes on.
        threads.emplace_back([&] {
            httplib::Client http(address.substr(0, address.size() - 1));
            http.set_keep_alive(true);
            http.set_tcp_nodelay(true);
            while (secondsSince(start) < seconds) {
                const auto reply = http.Get(path.c_str(), {{"sid", sid}});
                // Only an answer longer than 200 bytes counts, so that a short refusal does not
                // pass for the player's data.
                if (reply && reply->body.size() > 200) ++answered;
            }
        });
    }
    for (std::thread& thread : threads) thread.join();
    // Divides by the time that has really passed: a request begun just before the end is still
    // waited for and counted.
    print("server.requests_per_second", answered / secondsSince(start), "1/s");
    // The server is stopped before its folder is deleted, and this thread may then use all cores
    // again.
    server.stop();
    runOn(0, cores);
    std::filesystem::remove_all(folder);
}

// Of a grown-up hero, with everything worn.
Value storedHero(std::string_view id) {
    Value skills = Value::table(), equip = Value::table();
    for (const char* slot : {"0", "1", "2", "3"}) skills.set(slot, 40);
    for (const char* slot : {"0", "1", "2", "3", "4", "5"})
        equip.set(slot, Value::table({{"enchantExp", Value::table({{"expAll", 50}})}}));
    return Value::table(
        {{"heroId", id}, {"level", 60}, {"starLevel", 3}, {"rankLevel", 8}, {"skills", skills}, {"equip", equip}});
}

void measureFights() {
    constexpr int fights = 1000;
    const TemporaryFolder folder;
    Game game({.data = folder.path});
    std::vector<Value> heroes;
    // Only heroes with a summonStar in their row take part.
    for (const auto& [id, row] : game.tables["heroConfig_hero"].entries())
        if (row["summonStar"]) heroes.push_back(storedHero(id));
    // Draws five different heroes, though the same one may stand on both sides. Drawing and lining
    // up happen for each fight and are part of the measured time.
    const auto team = [&] {
        std::vector<Value> members;
        std::ranges::sample(heroes, std::back_inserter(members), 5, game.random);
        return lineUpOf(game.tables, members);
    };
    // By the time of the processor, which other programs do not lengthen.
    const std::clock_t start = std::clock();
    for (int i = 0; i < fights; ++i) decide(game, team(), team(), STAGE_TYPE_ARENA);
    // Ticks are turned into seconds first: 1000 fights in 2.5 processor seconds give 400 a second.
    print("server.fights_per_second", fights / (double(std::clock() - start) / CLOCKS_PER_SEC), "1/s");
}

// Seconds of the quickest of thirty runs, since disturbances only ever lengthen a run. The work
// must therefore be repeatable.
template <class Work>
double fastest(Work&& work) {
    double best = 1e9;
    for (int i = 0; i < 30; ++i) {
        const Clock::time_point start = Clock::now();
        work();
        best = std::min(best, secondsSince(start));
    }
    return best;
}

// Both sides get the same text, read before the clock starts. The result is a ratio: 3 ms of
// loading against 2 ms of parsing gives 1.5, and it depends less on the machine than a time would.
void measureConfiguration() {
    const std::string text = *files.read("server/settings.en.json");
    const double parsing = fastest([&] {
        // A new parser in each round, so that its buffers are paid for every time, as with a
        // single load.
        simdjson::dom::parser parser;
        simdjson::dom::element root;
        if (parser.parse(text).get(root)) std::exit(1);
    });
    const double loading = fastest([&] { parseJson(text); });
    print("config.load_vs_parse", loading / parsing, "x");
}

// The client without its screens.
class Models {
public:
    Models() : client_({.headless = true, .data = folder_.path + "client", .resources = RESOURCES}) {
        MyApp::restart();
        // The configuration is in place before the first reply is absorbed.
        configureStorage->fromDic(parseJson(*files.read("server/settings.en.json")));
        const std::string players = folder_.path + "server";
        grownPlayer(players);
        body_ = askOnce(players, request::USER_LOGIN, Value::list({credentials(), ""}));
        // The first absorbing happens here, so the measured ones meet models that are already
        // filled.
        absorb();
    }
    // Starts from the kept bytes each time: decode, hand the parts to the data models, then tell
    // the listeners. It can be repeated because the body is left unchanged.
    void absorb() {
        const Value reply = decodeReply(body_);
        parseByControlModule(reply);
        notifications.post(NOTI_DATA_UPDATE, reply);
    }

private:
    // Declared before the client, whose initialiser needs the path; members are destroyed in
    // reverse, so the folder also outlives the client.
    TemporaryFolder folder_;
    Client client_;
    std::string body_;
};

void measureAbsorbing() {
    print("reply.absorb_instructions",
          measure::instructions("absorb",
                                [] {
                                    // Registering, growing the player and the log-in are done
                                    // here, outside the counted part.
                                    Models models;
                                    measure::countedPart([&] { models.absorb(); });
                                }),
          "instructions");
    Models models;
    print("reply.absorb_ms", fastest([&] { models.absorb(); }) * 1000, "ms");
}

}  // namespace

int main() {
    setLogToStderr(false);
    // Comes first because the run under callgrind starts main again and exits inside this call,
    // without reaching the other benchmarks.
    measureAbsorbing();
    // The later benchmarks read the settings by a relative name. The path is built from the
    // program's own place, so it does not depend on the working directory.
    files.appendSearchPath(std::filesystem::read_symlink("/proc/self/exe").parent_path().string() + "/../resources/");
    measureConfiguration();
    measureFights();
    measureRequests();
}
