#pragma once
// What landscapes are put together from. Scenery stands behind the action: sheets of paper without
// outline, each with a soft shadow on the one behind it and a lit upper edge. Places are in points.

#include <cstdint>
#include <functional>
#include <vector>

#include "content/common/Canvas.h"

namespace scenery {

// The same numbers on every machine.
class Dice {
public:
    explicit Dice(std::uint32_t seed) : state_(seed * 2654435761u + 1) {}
    double between(double low, double high);
    bool chance(double part) { return between(0, 1) < part; }

private:
    std::uint32_t state_;
};

struct Light {
    // From the zenith to the horizon.
    art::Color sky[3];
    // Everything far away fades towards it.
    art::Color haze;
    art::Color lamp;
    // What shades are multiplied with; the same along the near edge, where it is darkest.
    art::Color shadow, dusk;
    // Pools and bands of light, and the edges that face it.
    art::Color sun;
    bool isNight = false;
};
extern const Light morning, clearMorning, noon, evening, nightfall, storm, underground, indoors, frost;

// One sheet of paper in front of the others.
void sheet(art::Canvas& canvas, const art::Shape& shape, art::Color color, double shadow = 10);
// Something with a body: lit from the upper left, shaded on the lower right.
void prop(art::Canvas& canvas, const art::Shape& shape, art::Color color, double shadow = 5);

// Three bands with torn edges.
void sky(art::Canvas& canvas, const Light& light, double horizon, std::uint32_t seed);
void sunOrMoon(art::Canvas& canvas, art::Point center, double radius, const Light& light);
void cloud(art::Canvas& canvas, art::Point center, double width, art::Color color);
void stars(art::Canvas& canvas, const art::Box& sky, int count, std::uint32_t seed);

// A soft ridge over the whole width; everything below it is filled.
art::Shape ridge(double width, double bottom, double top, double swing, double wave, std::uint32_t seed);
// A peak with a lit and a shaded side, and snow where a colour for it is given. left, right: how far its sides reach,
// in parts of its height.
void mountain(art::Canvas& canvas, art::Point foot, double height, double left, double right, art::Color color,
              art::Color snow, Dice& dice);
void mountains(art::Canvas& canvas, double foot, double height, double wave, art::Color color, std::uint32_t seed,
               art::Color snow = {0, 0});

// Silhouettes that stand on a point.
art::Shape pine(art::Point foot, double height);
art::Shape grass(art::Point foot, double width, double height, std::uint32_t seed);
art::Shape rock(art::Point foot, double width, double height, std::uint32_t seed);
// A row of roofs, towers and gables as a town shows from afar.
art::Shape skyline(double from, double to, double foot, double height, std::uint32_t seed);

struct House {
    art::Color wall, roof;
    // Dark by day.
    art::Color window;
    bool isLit = false;
};
void house(art::Canvas& canvas, art::Point foot, double width, double height, const House& look, std::uint32_t seed);
void tree(art::Canvas& canvas, art::Point foot, double height, art::Color leaves, std::uint32_t seed);
void poplar(art::Canvas& canvas, art::Point foot, double height, art::Color leaves);
// Ragged and tall. Snow lies on it where a colour for it is given.
void fir(art::Canvas& canvas, art::Point foot, double height, art::Color leaves, art::Color snow, std::uint32_t seed);
void bush(art::Canvas& canvas, art::Point foot, double height, art::Color leaves, std::uint32_t seed);

struct Stairs {
    // From the middle of the lowest step to that of the highest.
    art::Point foot, head;
    double width, widthAbove;
    art::Color stone;
    // Sideways, so that they swing.
    double bend = 0;
    // On the lower posts.
    art::Color bushes{0, 0};
};
// Bowed steps between low walls, with a post at each end.
void stairs(art::Canvas& canvas, const Stairs& look);

// Hangs through so far in its middle.
struct Rope {
    art::Point from, to;
    double sag;

    // From 0 to 1.
    art::Point at(double part) const { return from + (to - from) * part + art::Point{0, 4 * sag * part * (1 - part)}; }
    void draw(art::Canvas& canvas, art::Color color, double width) const;
};
// Small flags on a rope, as high as the size, in colours that `tone` may change.
void pennants(art::Canvas& canvas, const Rope& rope, double size, const std::function<art::Color(art::Color)>& tone);

// Rows full of people under a rim of arches, and the wall with banners in front of them, which stands on `foot` and at
// both sides so much lower. `tone` gives a colour as it looks from so far away; 1 is the horizon.
void stands(art::Canvas& canvas, double width, double foot, double bend,
            const std::function<art::Color(double distance, art::Color color)>& tone, std::uint32_t seed);

}  // namespace scenery
