#include "content/data/Game.h"

#include "content/common/Columns.h"

Game::Game(std::string path, std::string_view language)
    : folder(std::move(path)), say(folder + "/translations", language), fighters(readColumns(folder + "/heroes.txt")) {}

Value Game::table(std::string_view name) {
    if (!tables.has(name)) tables.set(name, Value::table());
    return tables[name];
}

std::vector<Value> Game::rows(std::string_view file) const { return readColumns(folder + "/" + std::string(file)); }

Value makeConfiguration(const std::string& folder, std::string_view language) {
    Game game(folder, language);
    addFighters(game);
    return game.tables;
}
