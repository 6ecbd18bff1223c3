#pragma once
// The pictures that a generator makes: each a name, a size and the code that draws it. They are drawn
// on all cores, or side by side on one sheet for the eye.

#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "content/common/Canvas.h"

namespace art {

class Stock {
public:
    using Draw = std::function<void(Canvas&)>;

    // Named as code and layouts name it. Throws when the name is taken.
    void add(std::string name, int width, int height, Draw draw, int mostPixelsPerPoint = 2);
    // An object drawn in 100 by 100.
    void addObject(std::string name, int size, Draw draw);

    // On all cores, with so many pixels a point where they show more than one. Throws when a file cannot be written.
    void write(const std::string& resources) const;
    // All pictures whose name holds the word, on a background of two tones. When they need more room
    // than one sheet has, the next ones are "<file>-2.png" and so on.
    void writeSheets(const std::string& file, std::string_view word) const;

private:
    struct Picture {
        std::string name;
        int width, height;
        Draw draw;
        int mostPixelsPerPoint;
    };
    void forEach(const std::function<void(const Picture&)>& call) const;

    std::vector<Picture> pictures_;
    std::set<std::string> places_;
};

// Where a picture lies in the resource tree so that the search paths find it.
std::string placeOfPicture(std::string_view name);

}  // namespace art
