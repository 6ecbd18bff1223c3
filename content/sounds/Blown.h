#pragma once
// What is blown and bowed: one player or a row of them.

#include <array>
#include <initializer_list>

#include "content/sounds/Instruments.h"

// How strongly a body answers, by pitch: it stays where it is while the notes move, which gives each its own colour.
class Body {
public:
    struct Peak {
        double hertz, decibels, octaves;
    };
    Body(std::initializer_list<Peak> peaks);
    double answer(double hertz) const;

private:
    static constexpr double lowest = 50, steps = 48;
    std::array<double, 8 * 48> answers_;
};

struct Breath {
    const Body& body;
    double attack, release;
    // Each harmonic against the one below it.
    double bright;
    // How far it trembles in pitch, and how much of the air or the hair is heard.
    double vibrato, noise;
    // One, or three and more.
    int players = 1;
    double centsApart = 0;
};

Samples blown(const Tone& tone, const Breath& how);
