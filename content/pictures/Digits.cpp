// Numbers that the game puts together from single pictures. All characters of a set are equally high
// and stand on the same line.

#include <cmath>

#include "content/pictures/Pictures.h"

using namespace art;

namespace {

struct DigitSet {
    const char* folder;
    double height;
    Color color;
    Finish finish = paper;
    // Of the height.
    double line = 0.075;
};

// Amounts lie small on icons of any colour, those of a fight on the fighters: flat, with a stronger outline.
const DigitSet sets[] = {
    {"white", 22, bone, flat, 0.1},
    {"red", 22, damageRed, flat, 0.1},
    {"orange", 22, 0xF58A2E, flat, 0.1},
    {"yellow", 22, energyYellow, flat, 0.1},
    {"green", 22, healingGreen, flat, 0.1},
    {"golden", 36, gold},
    {"light_orange", 28, 0xF9B45A},
    {"small_pvp", 24, gold},
    {"big_pvp", 44, gold},
    {"big_red", 52, damageRed},
    {"login", 26, gold},
    {"cute", 28, gold},
    {"discount", 26, bone, flat},
};

// The name of the picture and what it shows.
const std::pair<const char*, const char*> characters[] = {
    {"0", "0"},     {"1", "1"},     {"2", "2"},          {"3", "3"},     {"4", "4"},
    {"5", "5"},     {"6", "6"},     {"7", "7"},          {"8", "8"},     {"9", "9"},
    {"+", "+"},     {"-", "-"},     {"x", "x"},          {"colon", ":"}, {"comma", ","},
    {"slash", "/"}, {"point", "."}, {"percentage", "%"}, {"sale", "-"},  {"discount", "折"},
};

void addCharacter(Stock& stock, const std::string& folder, const DigitSet& set, const char* name,
                  const std::string& text) {
    const double margin = set.height * 0.14, line = set.height * set.line;
    // Room for the outline only, so that the digits of a number stand close.
    const double width = lettering(text, {0, 0}, set.height).box().width + 2 * (line + set.height * 0.035);
    const int height = static_cast<int>(std::lround(set.height + 2 * margin));
    // The game hangs the point 6 points lower than the others; the comma would leave the picture.
    const double lift = text == "."   ? -6
                        : text == "," ? -set.height * 0.07
                                      : 0,
                 size = text == "/" ? 0.84 * set.height : set.height;
    stock.add(folder + "/" + name + ".png", static_cast<int>(std::ceil(width)), height, [=](Canvas& canvas) {
        canvas.line = line;
        letter(canvas, text, {std::ceil(width) / 2, height / 2.0 + lift}, size, set.color, set.finish);
    });
}

}  // namespace

void addDigits(Stock& stock) {
    for (const DigitSet& set : sets) {
        for (const auto& [name, text] : characters)
            addCharacter(stock, std::string("digits/") + set.folder, set, name, text);
    }
    // The shops look for these outside the common folder.
    const DigitSet& discount = std::end(sets)[-1];
    for (const auto& [name, text] : characters) addCharacter(stock, discount.folder, discount, name, text);
}
