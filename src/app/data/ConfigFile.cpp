#include "app/data/ConfigFile.h"

#include "app/data/ConfigureStorage.h"
#include "app/util/GameConf.h"
#include "app/util/PlatformUtil.h"
#include "core/Json.h"
#include "core/Log.h"
#include "platform/BuildSettings.h"
#include "platform/Codec.h"
#include "platform/Files.h"

namespace {

enum class Tables { All, OfFights };

void load(Tables tables) {
    const std::optional<std::string> path = files.resolve(CONF_FILE_NAME);
    const std::string stored = path ? files.read(*path).value_or("") : "";
    if (stored.empty()) return trace("file not found -->", CONF_FILE_NAME);

    // Read before each fight, and nearly always the same as before.
    static std::string known;
    static Value tablesOfFights;
    if (tables == Tables::OfFights && stored == known) return configureStorage->cacheCoreDic(tablesOfFights);

    const std::optional<std::string> plain = decipher(stored, buildSetting("cipherKey"));
    Value dictionary = parseJson(plain ? *plain : stored);
    if (dictionary["info"].isTable()) dictionary = dictionary["info"];
    if (!dictionary.isTable()) {
        // What the store holds is still good; without the file the next log-in fetches a new one.
        removeTree(*path);
        return trace("damaged, removed", CONF_FILE_NAME);
    }
    if (plain) known = stored, tablesOfFights = dictionary;
    if (plain && tables == Tables::OfFights) return configureStorage->cacheCoreDic(dictionary);
    configureStorage->fromDic(dictionary);
    if (!plain && runningEdition()) saveConfig(dictionary);
}

}  // namespace

void loadConfig() { load(Tables::All); }
void reloadConfig() { load(Tables::OfFights); }

bool saveConfig(const Value& dictionary) {
    const std::string path = files.writableDirectory() + CONF_FILE_NAME;
    if (runningEdition()) return writeFile(path, encipher(toJson(dictionary), buildSetting("cipherKey")));
    // Developers read theirs, as the reply that it came with.
    return writeFile(path, toJson(Value::table({{"code", 200}, {"info", dictionary}})));
}
