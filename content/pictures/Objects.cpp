/*
 * Draws small things by name. A name is looked up among the drawing functions first, then among
 * the written patterns, and what neither knows goes to drawPiece as equipment. A list of names is
 * split at each plus sign and drawn from left to right, so later ones lie on top. The tint travels
 * along, and each way of drawing fills in its own colours where none are given.
 */
#include "content/pictures/Objects.h"

#include <algorithm>

#include "content/common/Patterns.h"
#include "content/pictures/Equipment.h"
#include "content/pictures/objects/List.h"

using namespace art;

namespace {

DrawObject find(std::string_view name) {
    for (const auto list : {signsObjects, toolsObjects, townObjects, foodObjects, natureObjects, placesObjects}) {
        if (const auto found = list().find(name); found != list().end()) return found->second;
    }
    return nullptr;
}

}  // namespace

bool drawWritten(Canvas& canvas, std::string_view kind, std::string_view name, const Tint& tint) {
    // Built on the first call and kept for all later ones.
    static const PatternBook book(PATTERNS);
    const Pattern* pattern = book.find(kind, name);
    if (!pattern) return false;
    const Color main = tint.first(bone);
    canvas.at({50, 50}, 1, [&] {
        drawContour(canvas, *pattern);
        drawPattern(canvas, *pattern, {{"main", main}, {"second", tint.other(light(main))}});
    });
    return true;
}

void drawObject(Canvas& canvas, std::string_view name, const Tint& tint) {
    // The contour needs room at the edges.
    canvas.at({3, 3}, 0.94, [&] {
        if (const DrawObject draw = find(name)) {
            draw(canvas, tint);
        } else if (!drawWritten(canvas, "object", name, tint)) {
            drawPiece(canvas, name, tint.first(leather), tint.other(brass));
        }
    });
}

void drawObjects(Canvas& canvas, std::string_view names, const Tint& tint) {
    while (!names.empty()) {
        const std::string_view name = names.substr(0, names.find('+'));
        // The last name has no plus sign after it, so the minimum keeps the cut within the text.
        names.remove_prefix(std::min(name.size() + 1, names.size()));
        if (!name.starts_with('"')) {
            drawObject(canvas, name, tint);
            continue;
        }
        const std::string_view text = name.substr(1, name.size() - 2);
        // Up to two characters get size 70; longer texts shrink to fit, three to 50 and five to
        // 30.
        letter(canvas, text, {50, 50}, text.size() < 3 ? 70 : 150.0 / text.size(), tint.first(gold));
    }
}

void drawMedal(Canvas& c, Color field) {
    Cutout().add(circle({50, 50}, 46), gold, polished).add(circle({50, 50}, 37), field, {0.1, 0, 0.5}).draw(c);
    c.inside(circle({50, 50}, 36), [&] { c.glow({42, 38}, 40, light(field).faded(0.6)); });
}
