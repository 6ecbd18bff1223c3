/*
 * Builds a skeleton from a figure: the plan's rows give the joints and what hangs on them, the
 * pattern book gives the shapes. `dress` reads the plan, makes a joint of each row, adds tracks
 * for parts that rest hidden, checks the looks and then has `drawings` make the contours and
 * pictures of each look. The index of a row ties it all together: parents and drawings refer to
 * joints by it, so each row has to become a joint, in the same order.
 */
#include "content/skeletons/Wardrobe.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <memory>
#include <sstream>
#include <stdexcept>

#include "content/common/Columns.h"

using namespace art;

namespace {

// Width of contours, in units of the figure.
constexpr double lineWidth = 3.4;
// Pixels for a unit. Nobody looks into the contour, only at its rim.
constexpr double fineness = 1.5, contourFineness = 1;

// "hat@2,-28*1.2": what is worn, where on the joint, how large.
struct Wear {
    std::string kind;
    Point at;
    double scale = 1;

    // The kind ends at the first '@' or '*', or with the word if there is neither.
    explicit Wear(const std::string& word) : kind(word.substr(0, word.find_first_of("@*"))) {
        char mark;
        if (const auto place = word.find('@'); place != std::string::npos) {
            // For "2,-28*1.2" this reads 2, takes the comma into `mark`, reads -28 and stops at
            // the '*'.
            std::istringstream(word.substr(place + 1)) >> at.x >> mark >> at.y;
        }
        if (const auto size = word.find('*'); size != std::string::npos) scale = std::stod(word.substr(size + 1));
    }
};

// Works on its own copy, so the pattern in the book stays as it is.
Pattern placed(Pattern pattern, Point at, double scaleX, double scaleY) {
    for (Piece& piece : pattern) {
        // Scaled about the origin first, then moved, so that `at` itself is not scaled here. The
        // centre below has to follow in the same way.
        piece.shape = piece.shape.scaled(scaleX, scaleY, {0, 0}).moved(at.x, at.y);
        piece.center = Point{piece.center.x * scaleX, piece.center.y * scaleY} + at;
        // A line has one width for both directions and takes the mean: scales of 1.2 and 1 make it
        // 1.1 times as wide.
        piece.width *= (scaleX + scaleY) / 2;
    }
    return pattern;
}

Box boxOf(const Pattern& picture, double line) {
    // Starts inside out, so that the first piece sets all four sides. The picture must not be
    // empty; `drawings` leaves such ones out before.
    double left = 1e9, top = 1e9, right = -1e9, bottom = -1e9;
    for (const Piece& piece : picture) {
        // Lines and paper are drawn beyond their shape, so their boxes grow by the width of the
        // line or of the contour.
        const double rim = piece.kind == Piece::Line ? piece.width : piece.kind == Piece::Paper ? line : 0;
        const Box box = piece.shape.box().grown(rim);
        left = std::min(left, box.x);
        top = std::min(top, box.y);
        right = std::max(right, box.x + box.width);
        bottom = std::max(bottom, box.y + box.height);
    }
    return {left, top, right - left, bottom - top};
}

// Archers and casters are built like the light fighters; their clothes make the difference.
std::vector<Value> readPlan(const std::string& folder, const std::string& plan) {
    const std::string own = folder + "/" + plan + ".txt";
    return readColumns(std::filesystem::exists(own) ? own : folder + "/light.txt");
}

// The accent, unless it is nearly black or white.
Color lightOf(const Colors& colors) {
    for (const char* name : {"accent", "main"}) {
        const Color color = colors.at(name);
        const auto [least, most] = std::minmax({color.red, color.green, color.blue});
        // A colour has to be bright and distinct: 0.9, 0.3, 0.2 passes with a spread of 0.7, while
        // a grey of 0.8 fails with 0. If neither colour passes, it is gold.
        if (most > 0.45 && most - least > 0.2) return color;
    }
    return gold;
}

void hideIn(Movement& movement, const std::string& part) {
    // A movement that has a track for the part, on whatever channel, is left to show or hide it
    // itself.
    if (std::ranges::find(movement.tracks, part, &Track::joint) != movement.tracks.end()) return;
    movement.tracks.push_back({part, "a", {{0, 0}}, {}});
    // The exporter reads the curves of a track, so they are drawn anew once the track is there.
    movement.drawCurves();
}

}  // namespace

void Wardrobe::check(const std::string& nickname, const Look& look) const {
    std::map<std::string, bool> isKnown;
    // Several kinds may share a column. One kind with a pattern is enough, so the verdict has to
    // wait until all kinds have been tried.
    for (const auto& [kind, column] : clothing)
        isKnown[column] |= book_.find(kind, look.clothes[column].text()) != nullptr;
    for (const auto& [column, known] : isKnown) {
        const std::string name = look.clothes[column].text();
        if (!name.empty() && !known)
            throw std::runtime_error(nickname + ": no pattern for " + column + " \"" + name + "\"");
    }
}

std::vector<Drawing> Wardrobe::drawings(const Look& look, const std::vector<Value>& rows,
                                        const std::string& plan) const {
    const auto pictureOf = [&](const std::string& kind) {
        // Looks for what the look wears, then for the plan's own pattern, then for the light one.
        // If all fail the result is null and the word is skipped, which is why `dress` calls
        // `check` first.
        if (const Pattern* own = book_.find(kind, look.wears(kind))) return own;
        // Whatever the body itself consists of; most are built like the light ones.
        const Pattern* common = book_.find(kind, plan);
        return common ? common : book_.find(kind, "light");
    };
    std::vector<Drawing> contours, pictures;
    for (std::size_t i = 0; i < rows.size(); ++i) {
        const std::string part = rows[i]["part"].text();
        const auto column = clothing.find(part);
        // The head and whatever counts as face share the extra scale, so that they keep fitting
        // each other.
        const bool isFace = part == "head" || (column != clothing.end() && column->second == "face");
        const double size = look.size * (isFace ? look.head : 1), girth = part == "trunk" ? look.girth : 1;
        // The contour and the picture share this pattern through copies of the pointer, which keep
        // it alive after this method has returned.
        auto picture = std::make_shared<Pattern>();
        for (const std::string& word : wordsOf(rows[i]["wears"].text())) {
            const Wear wear(word);
            const Pattern* pattern = pictureOf(wear.kind);
            if (!pattern) continue;
            // Girth widens the trunk only sideways. The place on the joint grows with the figure
            // but not with the scale of the single piece.
            const Pattern worn = placed(*pattern, wear.at * size, size * wear.scale * girth, size * wear.scale);
            picture->insert(picture->end(), worn.begin(), worn.end());
        }
        if (picture->empty()) continue;
        const int joint = static_cast<int>(i);
        // Who is drawn larger than life is shown smaller.
        const double finer = 1 / std::max(1.0, look.size), line = lineWidth * look.size;
        const Box box = boxOf(*picture, line);
        // At a size of 2 `finer` is 0.5, which leaves 0.75 pixels for a unit in pictures and 0.5
        // in contours. Sizes of 1 and below keep the full values.
        contours.push_back({joint, box,
                            [=](Canvas& canvas) {
                                canvas.line = line;
                                drawContour(canvas, *picture);
                            },
                            contourFineness * finer});
        pictures.push_back({joint, box,
                            [=, colors = look.colors](Canvas& canvas) {
                                canvas.line = line;
                                drawPattern(canvas, *picture, colors);
                            },
                            fineness * finer});
    }
    // All contours lie below all pictures, so that the figure has one.
    contours.insert(contours.end(), pictures.begin(), pictures.end());
    return contours;
}

Skeleton Wardrobe::dress(const Figure& figure) const {
    const std::vector<Value> rows = readPlan(plans_, figure.plan);
    // A figure needs at least one look. The first one sets the size of the joints for all skins.
    const Look& look = figure.looks.front();
    const auto pinOf = [&](const Value& row) { return Point{row["x"].number(), row["y"].number()} * look.size; };

    Skeleton skeleton{figure.nickname};
    skeleton.blend = 0.08;
    skeleton.size = look.size;
    skeleton.acts = figure.acts;
    for (const Value& row : rows) {
        Joint joint{row["part"].text(), -1, pinOf(row), row["turn"].number()};
        if (joint.name == "weapon") joint.turn += figure.hold;
        joint.isHidden = row["rests"].text() == "hidden";
        // The parent is found by name and may stand further down in the plan. Without a match the
        // joint stays a root with parent -1.
        const auto parent =
            std::ranges::find_if(rows, [&](const Value& other) { return other["part"].text() == row["on"].text(); });
        if (parent != rows.end()) {
            joint.parent = static_cast<int>(parent - rows.begin());
            // Plans give places in the space of the whole figure, joints need them relative to the
            // parent: at size 1, a child at 14,-60 on a parent at 10,-40 gets 4,-20.
            joint.at = joint.at - pinOf(*parent);
        }
        skeleton.joints.push_back(joint);
    }
    for (const Joint& joint : skeleton.joints)
        if (joint.isHidden)
            for (Act& act : skeleton.acts) hideIn(act.movement, joint.name);
    // All looks are checked before the first one is drawn, so that a missing pattern is reported
    // and not silently left out.
    for (const Look& skin : figure.looks) check(figure.nickname, skin);
    for (const Look& skin : figure.looks)
        skeleton.skins.push_back({skin.suffix, drawings(skin, rows, figure.plan), lightOf(skin.colors)});
    return skeleton;
}
