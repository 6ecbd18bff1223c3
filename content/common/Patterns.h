#pragma once
// Pictures written down: the shapes from which figures and small objects are cut.
//
//     [hat witch]
//     main    path M-34 2 Q0 12 34 2 L4 -62 Z      a piece of paper
//     gold    circle 0,-14 4
//     ink     line 2 M-8 0 L8 0                    a pen stroke of this width
//     main    stripe 6 M-40 0 H40                  the same, only on the piece of paper above
//     bone    flat both ellipse 9,0 3 4            without outline or shade; with its mirror image
//     steel   around 5 poly 1 0,-40 6,-9 -6,-9     five times in a circle
//     -       use hat cone                         what another pattern holds
//
// Colours are "main", "second", "accent", "hair", "skin" of a figure or those of the palette; a "-"
// behind one makes it darker, a "+" lighter, a "~" faint. Shapes are those of content/common/Shape.h.

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "content/common/Canvas.h"

struct Piece {
    enum Kind { Paper, Flat, Line, Stripe, Glow } kind = Paper;
    art::Shape shape;
    std::string color;
    // Width of a line, radius of a glow.
    double width = 0;
    art::Point center;
};

using Pattern = std::vector<Piece>;

// What the words "main", "skin" ... stand for.
using Colors = std::map<std::string, art::Color, std::less<>>;
art::Color colorOf(std::string_view word, const Colors& colors);

// What the picture adds to the bold contour of the whole; then the picture itself lies on it. Contours are as wide as
// the canvas's line.
void drawContour(art::Canvas& canvas, const Pattern& pattern);
void drawPattern(art::Canvas& canvas, const Pattern& pattern, const Colors& colors);

class PatternBook {
public:
    // All files of the folder. Throws std::runtime_error naming file and line.
    explicit PatternBook(const std::string& folder);
    void add(std::string_view text, std::string_view source);

    // By its kind and name, as "hat" and "witch"; nothing when it is not in the book.
    const Pattern* find(std::string_view kind, std::string_view name) const;

private:
    std::map<std::string, Pattern, std::less<>> patterns_;
};
