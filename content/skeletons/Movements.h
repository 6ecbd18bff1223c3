#pragma once
// The exposure sheets of movements.txt.

#include <string>
#include <string_view>
#include <vector>

#include "scene/Curve.h"

struct Key {
    double time = 0, value = 0;
    // Arrives with full speed instead of coming to rest.
    bool sudden = false;
};

// What one joint does in one direction: "turn" in degrees, "x", "y", "sx", "sy" or "a".
struct Track {
    std::string joint, channel;
    std::vector<Key> keys;
    // Flows through the keys without shooting over them.
    std::vector<CurveKey> curve;
    // Pictures a second; 0 = all that there are.
    double pace = 0;
};

// What is heard at a moment, however fast the fight goes: a frame event for the client.
struct Cue {
    double time = 0;
    std::string name;
};

struct Movement {
    std::string name;
    double seconds = 1;
    bool loops = false;
    std::vector<double> strikes;
    std::vector<Cue> cues;
    std::vector<Track> tracks;
    // Its rounds begin when those of its neighbours do.
    bool isInStep = false;

    // The same movement in another time; strikes come when they are asked for, as long as there are
    // as many of them, and at the same part of the movement otherwise.
    Movement retimed(double seconds, const std::vector<double>& strikes) const;
    // For a figure that looks to the left.
    Movement mirrored() const;
    // What is drawn for a blade, with a weapon that turns otherwise in the hand; see Figure::hold.
    Movement heldAt(double degrees) const;
    // On top of a way to rest: always, or only where the movement begins and ends at rest.
    Movement resting(const Movement& way, bool always) const;
    // After each change of keys.
    void drawCurves();
};

class Movements {
public:
    // Throws std::runtime_error naming the line that it does not understand.
    Movements(std::string_view text, std::string_view source);

    // The one of this body plan if there is one; throws for a name that nobody drew.
    const Movement& get(const std::string& name, const std::string& plan) const;

private:
    std::vector<Movement> movements_;
};
