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
    // Against the letters of the face.
    double width = 1;
};

// Amounts lie small on icons of any colour: flat, with a stronger outline. Those of a fight lie on the fighters, many
// at once: narrow, and lit from above.
const DigitSet sets[] = {
    {"white", 22, bone, flat, 0.1},
    {"red", 22, 0xFF5A45, flat, 0.12, 0.8},
    {"orange", 22, 0xFFA640, flat, 0.12, 0.8},
    {"yellow", 22, energyYellow, flat, 0.12, 0.8},
    {"green", 22, 0x8BEB74, flat, 0.12, 0.8},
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

void drawForFight(Canvas& canvas, std::string_view text, Point center, const DigitSet& set) {
    const Shape word = lettering(text, center, set.height).scaled(set.width, 1, center);
    const double weight = set.height * 0.06;
    const auto draw = [&](Color color, double width) {
        canvas.stroke(word, color, width);
        canvas.fill(word, color);
    };
    draw(ink, weight + 2 * canvas.line);
    draw(set.color, weight);
    canvas.inside(rect(0, 0, canvas.width(), center.y), [&] { draw(mix(set.color, bone, 0.5), weight); });
}

// Behind a critical number, which stretches it.
void drawBurst(Canvas& canvas) {
    const double width = canvas.width(), height = canvas.height();
    const auto sheet = [&](double size, Color color) {
        canvas.fill(
            star({0, 0}, 15, size, size * 0.76).scaled(width / 2, height / 2, {0, 0}).moved(width / 2, height / 2),
            color);
    };
    sheet(1, energyYellow);
    sheet(0.92, ember);
    sheet(0.82, 0x4A1016);
}

void addCharacter(Stock& stock, const std::string& folder, const DigitSet& set, const char* name,
                  const std::string& text) {
    const double margin = set.height * 0.14, line = set.height * set.line;
    // Room for the outline only, so that the digits of a number stand close.
    const double width = lettering(text, {0, 0}, set.height).box().width * set.width + 2 * (line + set.height * 0.035);
    const int height = static_cast<int>(std::lround(set.height + 2 * margin));
    // The game hangs the point 6 points lower than the others; the comma would leave the picture.
    const double lift = text == "."   ? -6
                        : text == "," ? -set.height * 0.07
                                      : 0,
                 size = text == "/" ? 0.84 * set.height : set.height;
    stock.add(folder + "/" + name + ".png", static_cast<int>(std::ceil(width)), height, [=](Canvas& canvas) {
        canvas.line = line;
        const Point middle{std::ceil(width) / 2, height / 2.0 + lift};
        if (set.width < 1) return drawForFight(canvas, text, middle, set);
        letter(canvas, text, middle, size, set.color, set.finish);
    });
}

}  // namespace

void addDigits(Stock& stock) {
    stock.add("digits/burst.png", 180, 80, drawBurst);
    for (const DigitSet& set : sets) {
        for (const auto& [name, text] : characters)
            addCharacter(stock, std::string("digits/") + set.folder, set, name, text);
    }
    // The shops look for these outside the common folder.
    const DigitSet& discount = std::end(sets)[-1];
    for (const auto& [name, text] : characters) addCharacter(stock, discount.folder, discount, name, text);
}
