/*
 * Turns tables into figures with their looks and movements. readFigures pairs the fighters of
 * heroes.txt with their rows in figures.txt and adds the skins; readExtras takes the rows of
 * extras.txt as they are. Both go through a Reader, which loads styles, measurements and movements
 * once and then settles for each act which movement is drawn, how it is held and when it strikes.
 * A fighter without a row and a row without a known style throw.
 */
#include "content/skeletons/Figures.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <sstream>
#include <stdexcept>

#include "content/common/Columns.h"

namespace {

constexpr std::array lifeActs{"Idle", "Move", "Damaged", "Death", "Birth", "Cheer"};
// These are also columns of styles.txt, whose cells name the movement; the life acts above play
// the movement of their own name.
constexpr std::array skillActs{"atk", "atk2", "atk3", "ult"};

// How far shots start from the feet, measured by a figure of common size.
double sizeOf(const std::string& plan) {
    static const std::map<std::string, double> sizes{{"light", 1},   {"heavy", 1.1}, {"caster", 1},  {"archer", 1},
                                                     {"beast", 0.8}, {"giant", 1.5}, {"serpent", 1}, {"machine", 0.8}};
    // Throws std::out_of_range for a plan that is not in the list. A style's x of 40 becomes 60
    // for a giant.
    return sizes.at(plan);
}

using Rows = std::map<std::string, Value>;

Rows readRows(const std::string& file, std::string_view key) {
    Rows rows;
    // emplace keeps the first of two rows with the same key. readFigures relies on the order of
    // the map to find skins right behind their figure.
    for (const Value& row : readColumns(file)) rows.emplace(row[key].text(), row);
    return rows;
}

// "atk2=spin ult=storm"
std::map<std::string, std::string> parseMoves(const std::string& text) {
    std::map<std::string, std::string> moves;
    for (const std::string& word : wordsOf(text)) {
        const auto equals = word.find('=');
        if (equals == std::string::npos) throw std::runtime_error("\"" + word + "\" says no movement");
        moves[word.substr(0, equals)] = word.substr(equals + 1);
    }
    return moves;
}

// "teal brass bone", then those of hair and skin if they are not common.
Colors parseColors(const std::string& text) {
    Colors colors{{"main", art::teal},
                  {"second", art::leather},
                  {"accent", art::brass},
                  {"hair", art::walnut},
                  {"skin", art::skin}};
    std::istringstream words(text);
    for (const char* name : {"main", "second", "accent", "hair", "skin"}) {
        std::string word;
        // Colours go by place: "teal - bone" sets main and accent and leaves second as it is. Once
        // the words run out, the others keep the common ones.
        if (words >> word && word != "-") colors[name] = colorOf(word, {});
    }
    return colors;
}

// "0.6:70,115 1.35"; a strike without a place of its own takes that of its style.
std::vector<Strike> parseStrikes(const std::string& text, const Strike& common) {
    std::vector<Strike> strikes;
    for (const std::string& word : wordsOf(text)) {
        Strike strike = common;
        std::istringstream parts(word);
        char mark;
        // For "1.35" already the first mark fails, and a failed stream leaves x and y as they came
        // from common. For "0.6:70,115" the marks take up the colon and the comma.
        parts >> strike.time >> mark >> strike.x >> mark >> strike.y;
        strikes.push_back(strike);
    }
    return strikes;
}

Look makeLook(const Value& row, const std::string& suffix) {
    // A size below zero only says that the figure looks to the left. read deals with that, so the
    // size itself is kept positive.
    return {suffix,
            row,
            parseColors(row["colours"].text()),
            std::abs(row["size"].number(1)),
            row["head"].number(1),
            row["girth"].number(1)};
}

// "Coco.mega" only names what is different then.
Value changed(const Value& row, const Value& changes) {
    Value result = row.copy();
    changes.eachEntry([&](std::string_view name, const Value& cell) { result.set(name, cell); });
    return result;
}

// From a moment before the first strike until the last one has landed.
void shout(Movement& movement, const std::vector<Strike>& strikes) {
    // Takes the first and last entry, so strikes must be in order of time and not empty. The limit
    // of 0.02 keeps this key behind the one at 0: a strike at 0.1 would otherwise give -0.2.
    const double from = std::max(0.02, strikes.front().time - 0.3), to = strikes.back().time + 0.25;
    movement.tracks.push_back({"shout", "a", {{0, 0}, {from, 0}, {from + 0.05, 1}, {to, 1}, {to + 0.08, 0}}, {}});
    movement.drawCurves();
}

class Reader {
public:
    explicit Reader(const std::string& folder)
        : styles_(readRows(folder + "/styles.txt", "style")),
          measured_(readColumns(folder + "/measured.txt")),
          movements_(readText(folder + "/movements.txt"), "movements.txt") {}

    Figure read(const Value& row, const std::string& plan, bool fights) const {
        const auto style = styles_.find(row["style"].text());
        if (style == styles_.end()) throw std::runtime_error("styles.txt has no \"" + row["style"].text() + "\"");
        std::map<std::string, std::string> moves;
        if (fights) {
            for (const char* act : lifeActs) moves[act] = act;
            for (const char* act : skillActs) moves[act] = style->second[act].text();
        }
        // Comes after the acts of the style, so that a figure's own words replace them. An extra
        // has only these.
        for (const auto& [act, movement] : parseMoves(row["moves"].text())) moves[act] = movement;

        const double size = sizeOf(plan);
        const Strike start{0, style->second["x"].number() * size, style->second["y"].number() * size};
        Figure figure{row["nickname"].text(row["name"].text()), plan};
        figure.hold = style->second["hold"].number();
        std::string rest = style->second["rest"].text();
        // The figure's own rest goes before that of its style. extract also takes the word out of
        // moves, or the loop below would treat it as an act.
        if (const auto own = moves.extract("rest")) rest = own.mapped();
        const bool looksLeft = row["size"].number() < 0;
        figure.looks.push_back(makeLook(row, ""));
        for (const auto& [act, movement] : moves) {
            Movement drawn = movements_.get(movement, plan).heldAt(figure.hold);
            // Nobody cheers from the hip.
            if (!rest.empty() && movement != "Cheer") {
                const bool always = drawn.loops || movement == "Damaged";
                drawn = drawn.resting(movements_.get("rest " + rest, plan).heldAt(figure.hold), always);
            }
            figure.acts.push_back(makeAct(figure.nickname, act, looksLeft ? drawn.mirrored() : drawn, start));
        }
        return figure;
    }

private:
    Act makeAct(const std::string& nickname, const std::string& name, const Movement& drawn,
                const Strike& start) const {
        const auto measured = std::ranges::find_if(measured_, [&](const Value& row) {
            return row["nickname"].text() == nickname && row["movement"].text() == name;
        });
        Act act{name, drawn};
        if (measured != measured_.end()) {
            act.strikes = parseStrikes((*measured)["strikes"].text(), start);
            std::vector<double> times;
            for (const Strike& strike : act.strikes) times.push_back(strike.time);
            act.movement = drawn.retimed((*measured)["seconds"].number(), times);
        }
        // Without measured strikes the movement's own times count, all from the place that the
        // style gives.
        if (act.strikes.empty()) {
            for (const double time : act.movement.strikes) act.strikes.push_back({time, start.x, start.y});
        }
        // Comes last because it needs the final times, after retiming and after the strikes have
        // been filled in above.
        if (name == "ult" && !act.strikes.empty()) shout(act.movement, act.strikes);
        return act;
    }

    Rows styles_;
    std::vector<Value> measured_;
    Movements movements_;
};

}  // namespace

// Leads from the kind of a part to the column that dresses it, so one word under "dress" covers
// trunk, skirt, arms and legs.
const std::map<std::string, std::string, std::less<>> clothing{
    {"trunk", "dress"}, {"skirt", "dress"},   {"arm", "dress"},     {"leg", "dress"},
    {"face", "face"},   {"lids", "face"},     {"laugh", "face"},    {"wince", "face"},
    {"shout", "face"},  {"hair", "hair"},     {"hairback", "hair"}, {"hat", "hat"},
    {"hatback", "hat"}, {"weapon", "weapon"}, {"other", "other"},   {"back", "back"}};

std::string Look::wears(std::string_view kind) const {
    const auto column = clothing.find(kind);
    return column == clothing.end() ? "none" : clothes[column->second].text(kind == "face" ? "plain" : "none");
}

std::vector<Figure> readFigures(const std::string& folder) {
    const Rows fighters = readRows(folder + "/../data/heroes.txt", "nickname");
    const Rows rows = readRows(folder + "/figures.txt", "nickname");
    const Reader reader(folder);
    std::vector<Figure> figures;
    for (const auto& [nickname, fighter] : fighters) {
        const auto row = rows.find(nickname);
        if (row == rows.end()) throw std::runtime_error("figures.txt does not dress " + nickname);
        Figure& figure = figures.emplace_back(reader.read(row->second, fighter["plan"].text(), true));
        // The map is sorted and a dot comes before letters, so "Coco.mega" stands behind "Coco"
        // and before "Cocoa". The suffix is what follows the dot, here "mega".
        for (auto skin = std::next(row); skin != rows.end() && skin->first.starts_with(nickname + "."); ++skin) {
            figure.looks.push_back(
                makeLook(changed(row->second, skin->second), skin->first.substr(nickname.size() + 1)));
        }
    }
    return figures;
}

std::vector<Figure> readExtras(const std::string& folder) {
    const Reader reader(folder);
    std::vector<Figure> figures;
    for (const Value& row : readColumns(folder + "/extras.txt")) {
        figures.push_back(reader.read(row, row["plan"].text(), false));
    }
    return figures;
}
