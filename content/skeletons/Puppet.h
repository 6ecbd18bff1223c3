#pragma once
// A figure, cut out and pinned together at its joints. The plan of its body (plans/*.txt) says where the
// joints are, what hangs on them and in which order it is drawn; the figure says what it wears.

#include <string>
#include <vector>

#include "content/skeletons/Figures.h"
#include "content/skeletons/Patterns.h"

// A place, a turn and a size; of a joint within its parent, or of a drawing within the figure.
struct Placement {
    double a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;

    Placement after(const Placement& inner) const;
    static Placement of(art::Point at, double degrees, double scaleX, double scaleY);
};

class Puppet {
public:
    struct Joint {
        std::string name;
        int parent = -1;
        // Where it is pinned, within the parent; y grows downwards.
        art::Point at;
        // At rest, in degrees.
        double turn = 0;
        Pattern picture;
    };

    // Throws std::runtime_error for something to wear that is not in the book.
    Puppet(const Figure& figure, const PatternBook& book, const std::string& plansFolder);

    // In drawing order, the hindmost first.
    const std::vector<Joint>& joints() const { return joints_; }
    const Colors& colors() const { return colors_; }

    // Width of contours, in units of the figure.
    static constexpr double lineWidth = 3.4;
    // Around the pieces with their contours and glows.
    static art::Box boxOf(const Pattern& picture);

    // Feet at the origin of the canvas.
    void draw(art::Canvas& canvas, const Movement* movement = nullptr, double time = 0) const;

    // One joint's picture alone, and the bold contour that it adds to that of the whole figure.
    void drawPicture(art::Canvas& canvas, const Joint& joint) const;
    void drawContour(art::Canvas& canvas, const Joint& joint) const;

private:
    std::vector<Placement> pose(const Movement* movement, double time) const;

    std::vector<Joint> joints_;
    Colors colors_;
};
