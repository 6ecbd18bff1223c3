#pragma once
// Puts an animation together in code: for what repeats around a point, rises, bursts or glows.

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "content/skeletons/Skeleton.h"

class Effect {
public:
    // Of one movement; moments in seconds. See Movements.h for the channels.
    using Keys = std::vector<std::pair<double, double>>;

    explicit Effect(std::string name);

    // Pins something without a picture of its own; later ones may hang on it. y grows downwards.
    int pin(art::Point at = {}, double turn = 0, int on = -1);
    // Cut from paper, with a contour.
    int paper(const art::Shape& shape, art::Color color, art::Point at = {}, double turn = 0, int on = -1);
    // Without contour or shade.
    int flat(const art::Shape& shape, art::Color color, art::Point at = {}, double turn = 0, int on = -1);
    int glow(double radius, art::Color color, art::Point at = {}, int on = -1);
    // Rays and the like: soft, and so in a picture of few points.
    int light(double radius, std::function<void(art::Canvas&)> draw, art::Point at = {}, int on = -1);
    // A ring of light, flattened to this part of its height; and a front of light that runs to the right, its upper tip
    // at the point.
    int ring(double radius, double width, double flat, art::Color color, art::Point at = {}, int on = -1);
    int crescent(double height, art::Color color, art::Point at = {}, int on = -1);
    int drawn(const art::Box& box, std::function<void(art::Canvas&)> draw, art::Point at = {}, double turn = 0,
              int on = -1);

    // What the call draws has no detail that would need more pixels than these for a unit.
    template <class Draw>
    auto coarsely(double pixels, const Draw& draw) {
        struct Usual {
            ~Usual() { effect.fineness = fineness; }
            Effect& effect;
            double fineness;
        };
        const Usual usual{*this, std::exchange(fineness, pixels)};
        return draw();
    }

    // Adds a movement; `move` then speaks of this one. What is pinned from then on shows only in it.
    Effect& act(std::string name, double seconds, bool loops = false);
    // Endless movements with this begin their rounds together.
    void keepInStep() { skeleton_.acts.back().movement.isInStep = true; }
    void move(int joint, std::string_view channel, const Keys& keys);
    // In both directions.
    void size(int joint, const Keys& keys);
    // Something heavy comes down at this moment: the stage trembles.
    void lands(double when) { skeleton_.acts.back().strikes.push_back({when}); }
    // "sound/<name>" belongs to this moment.
    void heard(double when, std::string name) {
        skeleton_.acts.back().movement.cues.push_back({when, std::move(name)});
    }
    // Grows in, stays and fades.
    void appear(int joint, double from, double full, double fade, double gone);

    Skeleton finished() const;

    // Of the outlines of what is drawn from now on.
    double line = 2.4;
    // Pictures a second of what moves from now on; 0 = all that there are.
    double pace = 0;
    // Pixels for a unit of the drawing, as in Drawing.
    double fineness = 1.5;

private:
    Skeleton skeleton_;
    // The only movement that shows a joint, counted from 1; 0 = all.
    std::vector<std::size_t> shownIn_;
};
