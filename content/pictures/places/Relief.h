#pragma once
// Land as sheets of paper that lie on each other, with a way through it. Maps, the crusade's road and the grounds of
// events are cut from it.

#include <cstdint>
#include <functional>
#include <vector>

#include "content/pictures/places/Landmarks.h"

namespace scenery {

// Smooth, from -1 to 1, with about one wave a unit.
double noise(double x, double y, std::uint32_t seed);

// How the land lies before the viewer: far above, near below.
struct View {
    double horizon, bottom;

    // 0 at the horizon, 1 at the near edge.
    double depth(double y) const { return (y - horizon) / (bottom - horizon); }
    // What is near is larger.
    double nearness(double y) const { return 0.62 + 0.5 * depth(y); }
    // The middle of the sheet on which somebody stands at y: what is far lies higher.
    double level(double y) const;
};

// How high the land lies, from 0, where water is, to the fifth sheet.
class Relief {
public:
    // Pulls what lies around it to its height: all of it within the reach, nothing at twice that.
    struct Pull {
        art::Point at;
        double reachX, reachY, height;
    };

    Relief(const art::Box& box, const std::function<double(art::Point)>& height);

    // Each place follows the nearest one.
    void pull(const std::vector<Pull>& pulls);
    double at(art::Point place) const;
    // The outline of everything that is higher, with soft corners.
    art::Shape above(double level) const;

private:
    double& node(int column, int row) { return heights_[static_cast<std::size_t>(row * columns_ + column)]; }
    double node(int column, int row) const { return heights_[static_cast<std::size_t>(row * columns_ + column)]; }
    art::Point place(double column, double row) const;

    art::Box box_;
    int columns_, rows_;
    std::vector<double> heights_;
};

// What the sheets are made of.
enum class Floor { Earth, Grass, Sand, Snow, Cobbles, Planks, Carpets };
struct Soil {
    Floor kind;
    art::Color near, far;
    const Light& light;
    std::uint32_t seed;
};
void laySheets(art::Canvas& canvas, const Relief& relief, const View& view, const Soil& soil);
// Paler in the distance.
void layWater(art::Canvas& canvas, const View& view, const art::Box& box, art::Color water, const Light& light);
void drawWaves(art::Canvas& canvas, const View& view, const art::Box& box, art::Color foam, std::uint32_t seed);

// A point of a way, and how wide the way is there.
struct Step {
    art::Point at;
    double width;
};
using Way = std::vector<Step>;
// A smooth way through all these points, so wide where it is nearest.
Way wayThrough(const std::vector<art::Point>& points, const View& view, double width);
art::Shape outline(const Way& way, double wider = 0);
// With a kerb, steps where it climbs, and bridges where it crosses water.
void layRoad(art::Canvas& canvas, const Way& way, const Relief& relief, art::Color stone, const Light& light);
// Round and bright, for something to stand on.
void laySquares(art::Canvas& canvas, const std::vector<art::Point>& middles, double halfWidth, double halfHeight,
                art::Color stone, const Light& light);

// A broad band of sun from the upper left and shadows of clouds, before anything stands there.
void lightLand(art::Canvas& canvas, const View& view, const art::Box& box, const Light& light, std::uint32_t seed);
// Along the near edge, over everything.
void layDusk(art::Canvas& canvas, const View& view, const art::Box& box, const Light& light);

}  // namespace scenery
