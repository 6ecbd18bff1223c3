/*
 * Fills a stretch of land with buildings, lone things and plants, and later paints them. settle
 * runs three passes that append to one shared list: hamlets first, then single things, then woods,
 * so that each pass can look at what stands already and keep from hiding it. One Dice serves all
 * three, so an extra or a missing roll in one pass changes everything placed after it. Every
 * candidate also has to pass the caller's test for free ground. putUp takes the finished list,
 * orders it by depth and draws it.
 */
#include "content/pictures/places/Settlements.h"

#include <algorithm>
#include <cmath>

using namespace art;

namespace scenery {

namespace {

class Settler {
public:
    Settler(std::vector<Standing>& standing, const Settlement& what, const Box& area, const View& view,
            const IsFree& isFree, std::uint32_t seed)
        : standing_(standing), what_(what), area_(area), view_(view), isFree_(isFree), seed_(seed), dice_(seed) {}

    void build() {
        if (what_.built.empty()) return;
        int hamlets = 0;
        // The limit on attempts ends the search on land that is too full or too wet. There are
        // then fewer hamlets than asked for.
        for (int attempt = 0; attempt < 300 && hamlets < what_.hamlets; ++attempt) {
            const Point middle = anywhere();
            const double size = what_.built.front().height * view_.nearness(middle.y);
            if (!isFree_(middle, size) || hides(middle, size)) continue;
            ++hamlets;
            const int houses = static_cast<int>(dice_.between(3, 7));
            // In two rows, from the middle outwards.
            for (int i = 0; i < houses; ++i) {
                const std::size_t kind = dice_.chance(0.8) ? 0 : static_cast<std::size_t>(i) % what_.built.size();
                // Columns run 0, 1, -1, 2, -2 for i from 0 to 4. Odd houses go to the right and a
                // little lower, which is the front row.
                const int column = (i + 1) / 2 * (i % 2 ? 1 : -1);
                put(what_.built[kind],
                    middle + Point{column * size * 0.44 + dice_.between(-3, 3), i % 2 * 0.22 * size});
            }
        }
    }

    void scatter() {
        // Six tries for each entry, not six things, as a try may fail. An empty list gives no
        // round at all, so the remainder below is never taken by zero.
        for (std::size_t i = 0; i < what_.scattered.size() * 6; ++i) {
            const Thing& thing = what_.scattered[i % what_.scattered.size()];
            const Point foot = anywhere();
            if (!hides(foot, thing.height)) put(thing, foot);
        }
    }

    // Woods leave clearings.
    void plant() {
        if (what_.grows.empty()) return;
        // Only what stood before the woods is checked, so trees may cover one another and close
        // into a mass. A count is kept instead of an iterator because put may make the vector move
        // its elements.
        const std::size_t others = standing_.size();
        const double apart = what_.grows.front().height;
        // Both steps come from the height of the first plant, which must be above zero or the
        // loops never end. Rows lie closer than columns, so that each row overlaps the one behind.
        for (double y = area_.y; y < area_.y + area_.height + 24; y += apart * 0.22) {
            for (double x = area_.x + 4; x < area_.x + area_.width; x += apart * 0.42) {
                const Point foot{x + dice_.between(-6, 6), y + dice_.between(-6, 6)};
                const Thing& thing = what_.grows[dice_.chance(0.09) ? what_.grows.size() - 1 : 0];
                if (noise(foot.x / 95, foot.y / 60, seed_) < what_.clearings) continue;
                const auto isHidden = [&](const Standing& one) {
                    return std::abs(one.foot.x - foot.x) < landmarkWidth(one.name, one.height) * 0.5 + 8 &&
                           foot.y > one.foot.y - 8 && foot.y - thing.height < one.foot.y - 4;
                };
                if (std::none_of(standing_.begin(), standing_.begin() + static_cast<std::ptrdiff_t>(others), isHidden))
                    put(thing, foot, what_.wash);
            }
        }
    }

private:
    Point anywhere() {
        return {dice_.between(area_.x + 20, area_.x + area_.width - 20),
                dice_.between(area_.y, area_.y + area_.height)};
    }

    // True if the newcomer would stand in front of something and reach up over its foot. For a
    // neighbour 50 wide and a size of 40, that is less than 32.76 to either side, and from 9 above
    // its foot to 36 below it.
    bool hides(Point foot, double size) const {
        return std::any_of(standing_.begin(), standing_.end(), [&](const Standing& one) {
            return std::abs(one.foot.x - foot.x) < (landmarkWidth(one.name, one.height) + size * 0.7) * 0.42 &&
                   foot.y > one.foot.y - 9 && foot.y - size * 0.9 < one.foot.y;
        });
    }

    // The height is rolled before the ground is tested, so a refused thing uses up a number as
    // well.
    void put(const Thing& thing, Point foot, Color wash = {0, 0}) {
        const double height = thing.height * view_.nearness(foot.y) * dice_.between(0.92, 1.12);
        if (isFree_(foot, height)) standing_.push_back({thing.name, foot, height, wash});
    }

    std::vector<Standing>& standing_;
    const Settlement& what_;
    const Box& area_;
    const View& view_;
    const IsFree& isFree_;
    std::uint32_t seed_;
    Dice dice_;
};

}  // namespace

// Places grow downwards, so the foot is the largest y of a thing. With 30 above and 5 below a
// place at y 100, something 40 high is in the way while its foot is between 70 and 145.
bool covers(Point foot, double width, double height, Point place, const Room& room) {
    return std::abs(foot.x - place.x) < room.aside + width / 2 && foot.y > place.y - room.above &&
           foot.y - height < place.y + room.below;
}

bool Clearing::operator()(Point foot, double height) const {
    const double wide = height * 0.72;
    // Both ends of the foot are tested as well as its middle, so that nothing leans out over water
    // from the shore.
    for (const double aside : {-wide / 2, 0.0, wide / 2})
        if (relief.at(foot + Point{aside, 0}) < 1.2) return false;
    const auto hides = [&](Point place, const Room& room) { return covers(foot, wide, height, place, room); };
    return std::none_of(signs.begin(), signs.end(), [&](Point sign) { return hides(sign, aroundSigns); }) &&
           std::none_of(way.begin(), way.end(), [&](const Step& step) { return hides(step.at, aroundWay); });
}

void settle(std::vector<Standing>& standing, const Settlement& what, const Box& area, const View& view,
            const IsFree& isFree, std::uint32_t seed) {
    Settler settler(standing, what, area, view, isFree, seed);
    settler.build();
    settler.scatter();
    settler.plant();
}

void putUp(Canvas& c, std::vector<Standing> things, const View& view, const Light& light) {
    // The list is a copy, so the caller's order stays. Things with equal feet keep the order they
    // were added in.
    std::stable_sort(things.begin(), things.end(),
                     [](const Standing& a, const Standing& b) { return a.foot.y < b.foot.y; });
    // All shadows are laid down before the first thing, or they would darken the fronts of things
    // already drawn.
    c.soft(5, Blend::Multiply, 0.55, [&] {
        for (const Standing& thing : things) {
            const double wide = landmarkWidth(thing.name, thing.height);
            c.fill(ellipse(thing.foot + Point{thing.height * 0.2, thing.height * 0.02}, wide * 0.4 + thing.height * 0.2,
                           std::min(wide * 0.14 + 2, 14.0)),
                   light.shadow);
        }
    });
    for (const auto& [name, foot, height, wash] : things) {
        const Air air{light, 0.3 * (1 - view.depth(foot.y)), wash};
        landmark(c, name, foot, height, air, static_cast<std::uint32_t>(foot.x + foot.y * 3 + 1));
    }
}

}  // namespace scenery
