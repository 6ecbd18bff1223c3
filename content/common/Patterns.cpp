/*
 * Reads drawings from a small text language and paints them. The book splits each file into named
 * patterns and hands every piece line to a word reader, which consumes it from left to right into
 * a colour word and a shape. Colour words stay unresolved until drawing, so one pattern can be
 * painted with different colours. Pieces are painted in the order of their lines, and a pattern
 * can take in only pieces that were read before it asks for them.
 */
#include "content/common/Patterns.h"

#include <algorithm>
#include <filesystem>
#include <sstream>
#include <stdexcept>

#include "content/common/Columns.h"

using namespace art;

namespace {

// Consumes one line from front to back. Its errors name only the trouble; PatternBook::add puts
// source and line number in front.
class Words {
public:
    explicit Words(std::string_view line) : in_(std::string(line)) {}

    std::string word() {
        std::string word;
        if (!(in_ >> word)) throw std::runtime_error("the line ends too early");
        return word;
    }
    double number() { return toNumber(word()); }
    // "3,-4"
    Point point() {
        const std::string text = word();
        const auto comma = text.find(',');
        if (comma == std::string::npos) throw std::runtime_error("\"" + text + "\" is no point");
        return {toNumber(text.substr(0, comma)), toNumber(text.substr(comma + 1))};
    }
    // Takes everything to the end of the line, so any other value of a shape has to be read before
    // it.
    std::vector<Point> points() {
        std::vector<Point> all;
        while (!atEnd()) all.push_back(point());
        if (all.size() < 2) throw std::runtime_error("more points are needed");
        return all;
    }
    std::string rest() {
        std::string text;
        std::getline(in_, text);
        return text;
    }
    // Skips blanks first, so trailing ones do not count as another value. This is how optional
    // last numbers are detected.
    bool atEnd() { return (in_ >> std::ws).eof(); }

private:
    static double toNumber(const std::string& text) {
        std::size_t used = 0;
        double value = 0;
        try {
            value = std::stod(text, &used);
        } catch (const std::logic_error&) {
        }
        // The whole word must be used up: "12px" stops after two characters and is refused. When
        // stod throws, used is still 0 and the same message results.
        if (used == 0 || used != text.size()) throw std::runtime_error("\"" + text + "\" is no number");
        return value;
    }

    std::istringstream in_;
};

Shape readShape(const std::string& kind, Words& in) {
    if (kind == "path") return path(in.rest());
    if (kind == "blob") return blob(in.points());
    if (kind == "circle" || kind == "ellipse") {
        // Values go into variables first because the order in which call arguments are evaluated
        // is not fixed; at most one read is left inside a call.
        const Point center = in.point();
        const double radius = in.number();
        return ellipse(center, radius, kind == "circle" ? radius : in.number());
    }
    if (kind == "rect") {
        const Point corner = in.point(), size = in.point();
        return roundRect(corner.x, corner.y, size.x, size.y, in.atEnd() ? 0 : in.number());
    }
    if (kind == "poly") {
        const double rounding = in.number();
        return polygon(in.points(), rounding);
    }
    if (kind == "strand") {
        const double from = in.number(), to = in.number();
        return strand(in.points(), from, to);
    }
    if (kind == "star") {
        const Point center = in.point();
        const int tips = static_cast<int>(in.number());
        const double outer = in.number(), inner = in.number();
        return star(center, tips, outer, inner, in.atEnd() ? 0 : in.number());
    }
    if (kind == "ring") {
        const Point center = in.point();
        const double outer = in.number();
        return ring(center, outer, in.number());
    }
    throw std::runtime_error("\"" + kind + "\" is no shape");
}

// The words before the shape have a fixed order: "flat", then "both", then "around" with its
// count. Each is optional, and the first word that is none of them names the shape.
Piece readPiece(std::string color, Words& in) {
    Piece piece;
    piece.color = std::move(color);
    std::string word = in.word();
    if (word == "flat") {
        piece.kind = Piece::Flat;
        word = in.word();
    }
    const bool both = word == "both";
    if (both) word = in.word();
    const int copies = word == "around" ? static_cast<int>(in.number()) : 1;
    if (copies > 1) word = in.word();
    if (word == "line" || word == "stripe") {
        piece.kind = word == "line" ? Piece::Line : Piece::Stripe;
        piece.width = in.number();
        piece.shape = path(in.rest());
    } else if (word == "glow") {
        piece.kind = Piece::Glow;
        piece.center = in.point();
        piece.width = in.number();
        piece.shape = circle(piece.center, piece.width);
    } else {
        piece.shape = readShape(word, in);
    }
    // Doubling comes before the turned copies, so each copy carries the doubled shape.
    if (both) piece.shape = piece.shape.doubled(0);
    // A copy of the single shape is kept because piece.shape grows in the loop. With 4 copies the
    // added ones are turned by 90, 180 and 270 degrees.
    const Shape first = piece.shape;
    for (int i = 1; i < copies; ++i) piece.shape.add(first.turned(360.0 * i / copies, {0, 0}));
    return piece;
}

}  // namespace

// Suffixes are peeled off from the end, so the one next to the name takes effect first: "brass-~"
// is shaded brass at a quarter of its alpha. The pattern's own colours come before the palette and
// can replace its names.
Color colorOf(std::string_view word, const Colors& colors) {
    if (word.ends_with('-')) return shade(colorOf(word.substr(0, word.size() - 1), colors));
    if (word.ends_with('~')) return colorOf(word.substr(0, word.size() - 1), colors).faded(0.25);
    if (word.ends_with('+')) return mix(colorOf(word.substr(0, word.size() - 1), colors), bone, 0.35);
    if (const auto own = colors.find(word); own != colors.end()) return own->second;
    return colorNamed(word);
}

void drawContour(Canvas& canvas, const Pattern& pattern) {
    for (const Piece& piece : pattern) {
        // The stroke is 6 wide where the line is 3, since a stroke centred on an edge keeps only
        // its outer half once the shape is painted over it.
        if (piece.kind == Piece::Paper) canvas.stroke(piece.shape, ink, 2 * canvas.line);
    }
}

void drawPattern(Canvas& canvas, const Pattern& pattern, const Colors& colors) {
    Shape paper;
    for (const Piece& piece : pattern) {
        const Color color = colorOf(piece.color, colors);
        // Stripes are clipped to the latest paper piece, so moving a stripe's line past another
        // paper piece changes where it shows.
        if (piece.kind == Piece::Paper) paper = piece.shape;
        switch (piece.kind) {
            case Piece::Paper: canvas.cut(piece.shape, color, thinLined); break;
            case Piece::Flat: canvas.fill(piece.shape, color); break;
            case Piece::Line: canvas.stroke(piece.shape, color, piece.width); break;
            case Piece::Stripe: canvas.inside(paper, [&] { canvas.stroke(piece.shape, color, piece.width); }); break;
            case Piece::Glow: canvas.glow(piece.center, piece.width, color.faded(0.75)); break;
        }
    }
}

PatternBook::PatternBook(const std::string& folder) {
    std::vector<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator(folder)) names.push_back(file.path());
    // The order of a directory listing is not specified, and "use" finds only what was read
    // earlier. Sorting makes the file names decide which patterns can build on which.
    std::ranges::sort(names);
    for (const std::string& name : names) add(readText(name), name);
}

void PatternBook::add(std::string_view text, std::string_view source) {
    std::istringstream lines{std::string(text)};
    // Starts out null for each text, so pieces before the first heading throw instead of joining a
    // pattern from another file.
    Pattern* pattern = nullptr;
    int lineNumber = 0;
    for (std::string line; std::getline(lines, line);) {
        ++lineNumber;
        if (line.starts_with('#') || line.find_first_not_of(' ') == std::string::npos) continue;
        try {
            if (line.starts_with('[')) {
                // "[hat round]" is stored as "hat round", the same key that find() joins from kind
                // and name with one blank.
                pattern = &patterns_[line.substr(1, line.find(']') - 1)];
                if (!pattern->empty()) throw std::runtime_error("the name is taken");
                continue;
            }
            if (!pattern) throw std::runtime_error("no pattern begins here");
            Words in(line);
            const std::string color = in.word();
            // A dash in place of the colour marks an instruction such as "- use hat round", which
            // copies in the pieces of another pattern.
            if (color != "-") {
                pattern->push_back(readPiece(color, in));
                continue;
            }
            const std::string word = in.word(), kind = in.word(), name = in.word();
            const Pattern* other = word == "use" ? find(kind, name) : nullptr;
            if (!other) throw std::runtime_error("no earlier pattern [" + kind + " " + name + "]");
            // The copy matters when a pattern uses itself: a vector cannot insert a range of its
            // own elements.
            const Pattern used = *other;
            pattern->insert(pattern->end(), used.begin(), used.end());
        } catch (const std::exception& fault) {
            throw std::runtime_error(std::string(source) + ":" + std::to_string(lineNumber) + ": " + fault.what());
        }
    }
}

// Gives null for an unknown name, which add() turns into an error with its place.
const Pattern* PatternBook::find(std::string_view kind, std::string_view name) const {
    const auto found = patterns_.find(std::string(kind) + " " + std::string(name));
    return found == patterns_.end() ? nullptr : &found->second;
}
