#pragma once
// What the theatre lends to several ultimates: how things come and go, and the large drawings. The strike is at 0
// seconds and its place at the origin, with the floor there; `at` grows downwards, movements go up. Who acts to the
// right is drawn: for the other side all is mirrored.

#include <utility>
#include <vector>

#include "content/skeletons/Effect.h"

namespace stage {

// Above the highest point that any screen shows.
inline constexpr double flies = 560;
// The house lights are down, so that what shines does.
inline constexpr art::Color lightsDown = 0x1B2456;

// ---- Coming and going. Each writes its channels once, so hang what should do two things on a pin of its own.

// Opacity: there only from one moment to the other.
void show(Effect& e, int joint, double from, double until);
// Opens like a pop-up book around its own joint, and folds away.
void pop(Effect& e, int joint, double from, double until);
// Shoots up out of the floor and goes back into it.
void rise(Effect& e, int joint, double from, double until);
// Down from the flies, and up again.
void lower(Effect& e, int joint, double from, double until);
// Turns to and fro around its joint, less and less.
void sway(Effect& e, int joint, double from, double degrees, double until);
// A jolt at each of these moments.
void shake(Effect& e, int joint, const std::vector<double>& beats, double height = 14);

// ---- Drawings. They stand still until the caller moves the joint they give.

// One colour over the whole field.
int sheet(Effect& e, art::Color color);
// Up into the flies, from a height above the joint.
void rope(Effect& e, int on, double x, double height);
// Puffs to both sides along the floor, where something lands.
void dust(Effect& e, art::Point at, double when, double width = 160);
// Falls from one point to another, splashes flat and lies there.
int spill(Effect& e, const art::Shape& bit, art::Color color, art::Point from, art::Point to, double when,
          double until);

// Three rows over the whole field, one behind the other, that rise, rock against each other and sink. The crest is
// one wave, `width` long from x = 0 and as high as it is to stand, with its foot at y = 0; the heart lies on it.
struct Crest {
    art::Shape outline, heart;
    double width = 200;
};
void rows(Effect& e, const Crest& crest, art::Color color, art::Color heart, double until);
// Light that leaves the joint to the right.
int beam(Effect& e, art::Point at, double length, double widthFrom, double widthTo, art::Color color, int on = -1);
// Comes down on two ropes, and tips over a little more with each of its jolts. Hang on it what is to be emptied.
int tipOut(Effect& e, art::Point at, double width, const std::vector<double>& jolts, double until);
// So high, its mouth at y = 0.
art::Shape bell(double height);
// Two halves fly together from the sides at each of these moments.
void clap(Effect& e, int left, int right, double apart, const std::vector<double>& beats);
// A cloth with a fringe, hung at its upper edge, its middle on the joint.
int curtain(Effect& e, double width, double height, art::Color cloth, art::Color fringe, int on = -1);
// Flat bands that slide against each other, narrow below and wide above.
int whirl(Effect& e, art::Color color, art::Color other, double widthBelow, double widthAbove, double height,
          double until);
// Folded from one sheet, flying to the right; its wings beat around the joint at these moments.
int bird(Effect& e, art::Color color, double span, const std::vector<double>& beats);
// A round face with ticks in a rim. Hands are for the caller to add.
int dial(Effect& e, art::Point at, double radius, art::Color face, art::Color rim, int on = -1);
// Slams down from the flies, lifts off and leaves its print standing behind.
void stamp(Effect& e, const art::Shape& print, art::Color color, double when, double until);

}  // namespace stage
