// Looks for replies that the client cannot bear: libFuzzer changes the JSON of those in `replies`, value by
// value. `tests/fuzz/run` builds and starts it. What it finds goes into `replies`, which test_app replays.

#include <algorithm>
#include <cstring>
#include <optional>
#include <random>

#include "app/Client.h"
#include "app/MyApp.h"
#include "app/data/ConfigureStorage.h"
#include "app/util/Common.h"
#include "core/Log.h"
#include "scene/Director.h"
#include "tests/TemporaryFolder.h"
#include "tests/fuzz/AbsorbReply.h"

extern "C" std::size_t LLVMFuzzerMutate(std::uint8_t* data, std::size_t size, std::size_t most);

namespace {

// To begin one takes far longer than a reply. Whether a reply breaks the client alone or only after others shows when
// test_app replays it.
constexpr int repliesInASession = 100;

void startSession() {
    static const Value gameData = readJsonFile("server/settings.en.json");
    MyApp::restart();
    configureStorage->fromDic(gameData);
}

class Mutation {
public:
    explicit Mutation(unsigned seed) : random_(seed) {}

    // Walks down to any place of the record and changes what stands there.
    void change(Value& record) {
        const std::size_t size = record.size();
        if (size == 0 || below(8) == 0) {
            record = oddValue(record);
            return;
        }
        const std::size_t place = below(size);
        if (record.isList()) {
            Value item = record.at(place);
            change(item);
            record.setAt(place, item);
            return;
        }
        auto [key, entry] = record.entries()[place];
        if (below(16) == 0) return record.set(anyKey(), entry);
        change(entry);
        record.set(key, entry);
    }

private:
    std::size_t below(std::size_t end) { return random_() % end; }
    std::string anyKey() {
        static const char* const keys[] = {"player", "playerInfo", "pay",   "gain",  "items", "heros",  "heroInfo",
                                           "stage",  "mails",      "shop",  "boxes", "sid",   "system", "serverTime",
                                           "0",      "-1",         "equip", "",      "1e9",   "code",   "serverBegin"};
        return keys[below(std::size(keys))];
    }
    Value oddValue(const Value& now) {
        switch (below(12)) {
            case 0: return {nullptr};
            case 1: return Value::list();
            case 2: return Value::table();
            case 3: return "";
            case 4: return "hero_1001";
            case 5: return now.text("5");
            case 6: return Value::list({now, now});
            case 7: return Value::table({{anyKey(), now}});
            case 8: return below(2) == 0;
            case 9: return now.number() * -1;
            case 10: return std::ldexp(1.0, static_cast<int>(below(1023)));
            default: return static_cast<double>(below(100000));
        }
    }

    std::minstd_rand random_;
};

}  // namespace

extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t most, unsigned seed) {
    Value reply = parseJson({reinterpret_cast<const char*>(data), size});
    if (reply.isAbsent() || seed % 32 == 0) return LLVMFuzzerMutate(data, size, most);
    Mutation mutation(seed);
    for (unsigned i = 0; i <= seed / 32 % 4; ++i) mutation.change(reply);
    const std::string changed = toJson(reply);
    if (changed.size() > most) return size;
    std::memcpy(data, changed.data(), changed.size());
    return changed.size();
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    static TemporaryFolder folder;
    static std::optional<Client> client;
    if (!client) {
        setLogToStderr(false);
        client.emplace(ClientOptions{.headless = true, .data = folder.path, .resources = RESOURCES});
    }
    static int replies = 0;
    if (replies++ % repliesInASession == 0) startSession();
    director.replaceAllScenes(std::make_shared<Scene>());
    absorbReply({reinterpret_cast<const char*>(data), size});
    // The tips and dialogs that it brought.
    for (int i = 0; i < 4; ++i) director.advance(0.5);
    return 0;
}
