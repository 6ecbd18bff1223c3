/*
 * Turns a fight written as words into a Fight the engine can enter. FightText::take sorts the
 * words into line-ups, known options and leftovers, and build then splits each line-up into waves
 * at "/", fighters at "," and a fighter's own numbers at ":". The names are looked up only in
 * build, through FightTables, so a misspelled hero passes take and throws there. Bad input of each
 * kind ends in std::invalid_argument.
 */
#include "app/battle/FightText.h"

#include <charconv>
#include <iterator>
#include <map>
#include <sstream>

namespace ed {

namespace {

HeroFightInfo readFighter(const std::string& text, const FightText& fight, const FightTables& tables) {
    const std::vector<std::string> parts = splitText(text, ':');
    // A number left out falls back to the fight's: "AM:40" is level 40 with the fight's rank and
    // star. One left empty, as in "AM::7", does not fall back but throws, because "" is no number.
    const auto part = [&](std::size_t i, int otherwise) {
        return parts.size() > i ? readWholeNumber(parts[i]) : otherwise;
    };
    NpcToken token;
    token.id = parts.empty() ? "" : tables.findHeroId(parts[0]);
    if (token.id.empty()) throw std::invalid_argument("nobody is called " + text);
    token.lv = part(1, fight.level);
    token.rank = part(2, fight.rank);
    token.star = part(3, fight.star);
    token.enchant = 5;
    // For these ids the second part is the difficulty, 1 if left out, and not the level. The test
    // has to come before the general conversion below, which would take them for ordinary
    // fighters.
    if (token.id.starts_with("poolBoss_")) return tables.getPoolBossFightInfo(token.id, part(1, 1));
    if (token.id.starts_with("boss_")) return tables.getBossFightInfo(token.id, token.rank, token.star);
    return tables.convertNpcAttr(token);
}

std::vector<std::vector<HeroFightInfo>> readLineUp(const std::string& text, const FightText& fight,
                                                   const FightTables& tables) {
    std::vector<std::vector<HeroFightInfo>> waves;
    for (const std::string& wave : splitText(text, '/')) {
        waves.emplace_back();
        for (const std::string& name : splitText(wave, ',')) waves.back().push_back(readFighter(name, fight, tables));
    }
    return waves;
}

}  // namespace

std::vector<std::string> splitText(const std::string& text, char separator) {
    std::vector<std::string> parts;
    std::istringstream stream(text);
    // Empty parts in the middle are kept and one after a last separator is not: "a,,b" gives three
    // parts, "a," gives one and "" none.
    for (std::string part; std::getline(stream, part, separator);) parts.push_back(part);
    return parts;
}

std::vector<std::string> wordsOf(const std::string& line) {
    std::istringstream words(line);
    return {std::istream_iterator<std::string>(words), {}};
}

int readWholeNumber(const std::string& text) {
    int value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The whole text has to be the number, so "5x", " 5", "+5", "" and anything too large for an
    // int throw, while "-5" passes.
    if (error != std::errc() || end != text.data() + text.size()) throw std::invalid_argument("not a number: " + text);
    return value;
}

FightText FightText::take(std::vector<std::string>& words, FightText fight) {
    fight.lineUps.clear();
    const std::map<std::string, int*> numbers = {
        {"--level", &fight.level}, {"--rank", &fight.rank}, {"--star", &fight.star}, {"--seed", &fight.seed}};
    std::vector<std::string> others;
    for (std::size_t i = 0; i < words.size(); ++i) {
        const bool isOption = words[i].starts_with("--");
        const auto entry = numbers.find(words[i]);
        // Every option takes the next word as its value, so this check must precede the reads of
        // words[i + 1] below.
        if (isOption && i + 1 == words.size()) throw std::invalid_argument("nothing follows " + words[i]);
        if (!isOption)
            fight.lineUps.push_back(words[i]);
        else if (entry != numbers.end())
            *entry->second = readWholeNumber(words[++i]);
        else if (words[i] == "--mode")
            fight.mode = words[++i];
        else
            others.insert(others.end(), {words[i], words[i + 1]}), ++i;
    }
    // Assigned only at the end, so the caller's words are untouched if something above throws.
    words = others;
    return fight;
}

Fight FightText::build(const FightTables& tables) const {
    if (lineUps.size() != 2) throw std::invalid_argument("a fight needs two line-ups");
    Fight fight;
    fight.fight_info = tables.fight(readLineUp(lineUps[0], *this, tables), readLineUp(lineUps[1], *this, tables));
    // The waves are counted on the second side: "CM,Axe/boss_0111" there makes 2.
    fight.extra_info.set("waves", fight.fight_info[1].size());
    if (mode == "arena")
        fight.extra_info.set("pvpInfo", Value::table({{"pvpMode", "attack"}}));
    else if (mode == "campaign")
        fight.extra_info.set("stageType", STAGE_TYPE_NORMAL);
    else
        throw std::invalid_argument("unknown mode " + mode);
    fight.seed = seed;
    return fight;
}

}  // namespace ed
