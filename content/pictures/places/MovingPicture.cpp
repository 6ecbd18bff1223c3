#include "content/pictures/places/MovingPicture.h"

#include <algorithm>

using namespace art;

Box MovingPicture::box() const {
    double left = 1e9, top = 1e9, right = -1e9, bottom = -1e9;
    for (const MovingPart& part : parts) {
        left = std::min(left, part.box.x);
        top = std::min(top, part.box.y);
        right = std::max(right, part.box.x + part.box.width);
        bottom = std::max(bottom, part.box.y + part.box.height);
    }
    return {left, top, right - left, bottom - top};
}

void MovingPicture::draw(Canvas& canvas) const {
    canvas.line = lineWidth;
    for (const MovingPart& part : parts) part.draw(canvas);
}
