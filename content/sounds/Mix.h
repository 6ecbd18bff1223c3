#pragma once
// Puts notes together into a finished sound and writes it.

#include <string>

#include "content/sounds/Instruments.h"

class Mix {
public:
    // A loop is exactly as long as it says, and what rings on at its end is heard at its beginning.
    Mix(double seconds, bool loops);

    // pan: from -1 on the left to 1 on the right.
    void add(const Samples& note, double start, double gain, double pan = 0);
    // The room in which it is played; 0 = none.
    void addRoom(double part);
    // Brings all music to one loudness and all effects to another, without clipping.
    void level();

    std::size_t frames() const { return left_.size(); }
    // Of music the average, of an effect its loudest moment.
    double loudness() const;
    double peak() const;
    // How far the end jumps to the beginning, against the largest jump inside.
    double seam() const;

    // Ogg Vorbis, whatever the name's ending. Throws when it cannot write.
    void save(const std::string& file) const;

private:
    Samples left_, right_;
    bool loops_;
};
