#pragma once
// Puts notes together into a finished sound and writes it.

#include <limits>
#include <string>
#include <vector>

#include "content/sounds/Instruments.h"

// Where somebody plays: pan from -1 on the left to 1 on the right; who stands far away is heard more by his echo.
struct Place {
    double gain = 1, pan = 0, far = 1;
};

class Mix {
public:
    // A loop is exactly as long as it says, and what rings on at its end is heard at its beginning.
    Mix(double seconds, bool loops);

    // `until`: when a hand stops the note.
    void add(const Samples& note, double start, const Place& place = {},
             double until = std::numeric_limits<double>::infinity());
    // The room in which it is played; 0 = none.
    void addRoom(double part);
    // Opens the curtain in front of the players.
    void brighten();
    // Brings it to a loudness, without clipping.
    void level(double loudness);

    std::size_t frames() const { return left_.size(); }
    // Of music the average, of an effect its loudest moment.
    double loudness() const;
    // The power that an ear hears, 40 times a second.
    std::vector<double> levels() const;
    double peak() const;
    // How far the end jumps to the beginning, against the largest jump inside.
    double seam() const;
    // Only what lies between two pitches, in hertz.
    Mix between(double low, double high) const;

    // Ogg Vorbis, whatever the name's ending. Throws when it cannot write.
    void save(const std::string& file) const;

private:
    Samples left_, right_, toRoom_;
    bool loops_;
};

double decibels(double power);
