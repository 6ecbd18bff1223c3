/*
 * Builds the client configuration in memory from a folder of column files, JSON tables and
 * translations. makeConfiguration drives it: one Game passes through the add... functions, which
 * write into its shared tables. Their order matters: addItems, for one, has to fill item_equip
 * before addHeroProgress sums up what the pieces give. Texts without a translation are gathered on
 * the way, so that a single check at the end reports them together.
 */
#include "content/data/Game.h"

#include <fmt/format.h>

#include <cstdint>
#include <filesystem>
#include <stdexcept>

#include "content/common/Columns.h"
#include "content/data/Sections.h"
#include "core/Json.h"

// The later initialisers use folder because path has been moved from by then; this relies on
// folder being declared first in the struct.
Game::Game(std::string path, std::string_view language)
    : folder(std::move(path)), say(folder + "/translations", language), fighters(readColumns(folder + "/heroes.txt")) {}

Value Game::table(std::string_view name) {
    if (!tables.has(name)) tables.set(name, Value::table());
    return tables[name];
}

std::vector<Value> Game::rows(std::string_view file) const { return readColumns(folder + "/" + std::string(file)); }

bool Game::isCollectable(std::string_view id) { return id.starts_with("hero_") && id[5] != '0' && id != "hero_3210"; }

// The first match from the top of heroes.txt wins, so nickname and look together should be unique.
// A row with a look answers to "Serpent.eel" but not to "Serpent".
std::string Game::fighterId(std::string_view name) const {
    for (const Value& fighter : fighters) {
        const std::string look = fighter.has("look") ? "." + fighter["look"].text() : "";
        if (fighter["nickname"].text() + look == name) return fighter["id"].text();
    }
    throw std::runtime_error("heroes.txt has no " + std::string(name));
}

namespace {

// Works down through nested lists and tables and builds new ones, so the parsed source stays as it
// was. Keys are kept untranslated, and the "@" is cut off before the lookup.
Value translated(const Value& value, const Words& say) {
    if (value.isText() && value.text().starts_with('@')) return say(value.text().substr(1));
    if (value.isList()) {
        Value list = Value::list();
        value.eachItem([&](const Value& item) { list.append(translated(item, say)); });
        return list;
    }
    if (value.isTable()) {
        Value table = Value::table();
        value.eachEntry([&](std::string_view key, const Value& entry) { table.set(key, translated(entry, say)); });
        return table;
    }
    return value;
}

}  // namespace

void addPlainTables(Game& game) {
    for (const auto& file : std::filesystem::directory_iterator(game.folder + "/tables")) {
        const Value tables = parseJson(readText(file.path()));
        if (!tables) throw std::runtime_error(file.path().string() + " is no JSON");
        tables.eachEntry([&](std::string_view name, const Value& table) {
            // Directory order is unspecified, so a table name should stand in one file only.
            if (name != "about") game.tables.set(name, translated(table, game.say));
        });
    }
}

std::vector<Tier> readTiers(const Game& game) {
    std::vector<Tier> tiers;
    for (const Value& tier : game.rows("tiers.txt")) {
        tiers.push_back({tier["tier"].whole(), tier["quality"].whole(), tier["level"].whole(),
                         game.say(tier["name"].text()), game.say(tier["says"].text())});
    }
    return tiers;
}

Value readAmounts(std::string_view text) {
    Value amounts = Value::table();
    const Sections sections = parseSections(text, "amounts");
    sections[0].fields.eachEntry([&](std::string_view id, const Value& amount) {
        if (amount.number() <= 0) throw std::runtime_error("no amount: " + std::string(id) + "=" + amount.text());
        amounts.set(id, amount.number());
    });
    return amounts;
}

// Clients load the configuration anew when this text changes, so it follows from the content.
static std::string versionOf(const Value& tables) {
    // 64-bit FNV-1a over the JSON bytes; the multiplication is meant to wrap around. Unsigned
    // bytes keep characters above 127 from being sign-extended.
    std::uint64_t digest = 0xcbf29ce484222325;
    for (const unsigned char byte : toJson(tables)) digest = (digest ^ byte) * 0x100000001b3;
    return fmt::format("{:016x}", digest);
}

void requireTranslations(const Game& game) {
    if (game.say.missing().empty()) return;
    throw std::runtime_error(fmt::format("translations/ has nothing in \"{}\" for:\n{}", game.say.language(),
                                         fmt::join(game.say.missing(), "\n")));
}

Value makeConfiguration(const std::string& folder, std::string_view language) {
    Game game(folder, language);
    addPlainTables(game);
    addFighters(game);
    addItems(game);
    addHeroProgress(game);
    addCampaign(game);
    addSideStages(game);
    addPlayerProgress(game);
    addVip(game);
    addRewards(game);
    addHandbook(game);
    addItemSources(game);
    // The digest is taken before the entry is set, so it does not cover itself. Tables added below
    // this line would not change the version.
    game.tables.set("settingVersion", versionOf(game.tables));
    requireTranslations(game);
    return game.tables;
}
