#pragma once
// A picture cut into a standing part and a few small ones that move, from which an animation is made.

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "content/common/Canvas.h"

// What a moving part does, over and over.
enum class Motion { Still, Swing, Wave, Glow, Smoke, Bob, Drift, Breathe };

struct MovingPart {
    std::string name;
    Motion motion;
    // It turns and grows around this point.
    art::Point pivot;
    // Around everything that the call draws.
    art::Box box;
    std::function<void(art::Canvas&)> draw;
};

struct MovingPicture {
    static constexpr double lineWidth = 2.6;

    // As code names the animation.
    std::string name;
    // In drawing order. y grows downwards.
    std::vector<MovingPart> parts;

    art::Box box() const;
    void draw(art::Canvas& canvas) const;
};

// What stands on paved ground throws it, so wide.
void groundShade(art::Canvas& canvas, art::Point foot, double width);
MovingPart smoke(std::string name, art::Point from, double size = 26);
MovingPart glow(std::string name, art::Point at, double radius, art::Color color = 0xFFDC7A);

// The buildings of the hub. Each tells its purpose by its shape and by the thing on its roof or sign. The ground
// is at y = 0, the middle at x = 0.
const std::vector<MovingPicture>& hubBuildings();
// Behind the log-in and the update. The middle of the screen is at 0, 0, the boards of the stage at y = 206 to 384.
MovingPicture loginPicture(const std::vector<MovingPart>& onStage = {});
// The name of the game on a ribbon, 1100 by 520.
void drawLogo(art::Canvas& canvas, std::string_view title);
