#pragma once
// How landmarks are drawn: each is 100 high, with its foot at 0, 0. The other files of this folder hold one list each;
// a new landmark is a function and a line in one of them.

#include <map>
#include <string_view>

#include "content/pictures/places/Landmarks.h"

namespace scenery {

struct Drawing {
    art::Canvas& c;
    const Air& air;
    std::uint32_t seed;

    void put(const art::Shape& shape, art::Color color, double shadow = 3) const { prop(c, shape, air(color), shadow); }
    void fill(const art::Shape& shape, art::Color color) const { c.fill(shape, air(color)); }
    void line(const art::Shape& shape, art::Color color, double width) const { c.stroke(shape, air(color), width); }
    // Dark by day.
    void window(double x, double y, double w, double h) const {
        if (air.hasLamps()) c.glow({x + w / 2, y + h / 2}, h * 1.6, air.light.lamp.faded(0.45));
        c.fill(art::roundRect(x, y, w, h, w * 0.3), air.hasLamps() ? air.light.lamp : air(art::night));
    }
    void lamp(art::Point at, double size) const {
        if (air.hasLamps()) c.glow(at, size * 4, air.light.lamp.faded(0.5));
        c.fill(art::ellipse(at, size, size * 1.2),
               air.hasLamps() ? air.light.lamp : air(art::mix(art::bone, art::gold, 0.4)));
    }
    // Neighbours of one kind differ.
    int any(int count) const { return static_cast<int>(Dice(seed * 7 + 3).between(0, count)); }
    void post(double x, double top, double width, art::Color color = art::wood) const {
        put(art::rect(x - width / 2, top, width, -top + 1), color, 1.5);
    }
};

struct Kind {
    void (*draw)(const Drawing&);
    // At a height of 100.
    double width;
    // Lies on top while lamps burn.
    void (*glow)(const Drawing&) = nullptr;
};
using Kinds = std::map<std::string_view, Kind>;
extern const Kinds streetThings, castleThings, gardenThings, rockThings, harbourThings, indoorThings;

// A steep roof.
art::Shape pointed(double x, double foot, double top, double halfWidth);
art::Shape battlements(double left, double right, double top, double tooth);
// Stones here and there in a wall.
void masonry(const Drawing& d, const art::Shape& wall, const art::Box& box);

}  // namespace scenery
