// What shows a rank: frames around items, shards and heroes, the shapes that cut icons out, and the
// frames of player portraits.
//
// Item pictures are 76 by 76 and their frames 84; hero pictures are 106, since the game shows them
// smaller, through a mask or in a frame made for 75.

#include <map>

#include "content/pictures/Objects.h"
#include "content/pictures/Pictures.h"

using namespace art;

namespace {

constexpr int itemSize = 76, frameSize = 84, headMaskSize = 84;

// The order counts: heroRank walks from the lowest colour to the highest and gives each its share
// of ranks. The names go into the file names of item and shard frames.
const std::pair<const char*, Color> rankColors[] = {
    {"white", rankWhite}, {"green", rankGreen}, {"blue", rankBlue}, {"purple", rankPurple}, {"orange", rankGold}};

// How many ranks of a hero share a colour: one white, two green, three blue, and so on.
struct HeroRank {
    Color color;
    // Place within the colour, counted from 0; it is also the number of studs on the frame.
    int step;
};
// Walks the colours with the first rank and the number of ranks of each. The counts run 1, 2, 3,
// 5, 6, so white is rank 1, green 2 to 3, blue 4 to 6, purple 7 to 11 and gold starts at 12. Rank
// 9 gives purple with step 2, rank 15 gold with step 3. Ranks beyond 17 leave the loop and go on
// counting from 12 in gold.
HeroRank heroRank(int rank) {
    int first = 1, count = 1;
    for (const auto& [name, color] : rankColors) {
        if (rank < first + count) return {color, rank - first};
        first += count;
        count = count == 3 ? 5 : count + 1;
    }
    return {rankGold, rank - 12};
}

Shape square(double inset, double radius) {
    return roundRect(inset, inset, frameSize - 2 * inset, frameSize - 2 * inset, radius);
}

Shape cutSquare(double size, double inset) {
    // The cut at the corners is 18.62 whatever the size, so the mask of 76 and the frame of 84
    // lose equally large corners. With size 84 and inset 1.2, near is 19.82 and far 82.8. The
    // points must follow each other around the outline.
    const double k = 19, far = size - inset, near = inset + k * 0.98;
    return polygon({{near, inset},
                    {size - near, inset},
                    {far, near},
                    {far, size - near},
                    {size - near, far},
                    {near, far},
                    {inset, size - near},
                    {inset, near}},
                   3);
}

// Between two outlines, lit like everything else.
void rim(Canvas& c, const Shape& outer, const Shape& middle, const Shape& inner, Color color) {
    // The wider ink goes first and shows 2 on either side of the colour.
    c.stroke(middle, ink, 9.5);
    c.stroke(middle, color, 5.5);
    c.inside(outer, [&] {
        // Moved right and down, the light line leaves the clip on the right and lower sides, so it
        // shows on the upper and left ones. The last ink stroke comes after the clip and covers
        // the outer ends of all this.
        c.stroke(outer.moved(1.2, 1.2), light(color), 1.8);
        c.stroke(inner.moved(1, 1), shade(color), 1.6);
    });
    c.stroke(outer, ink, 2);
}

void itemFrame(Canvas& c, Color color) {
    rim(c, square(1.2, 14), square(4.6, 11.5), square(7.6, 9), color);
    // Paper corners hold the picture.
    c.line = 1.8;
    for (int corner = 0; corner < 4; ++corner) {
        const Shape triangle =
            polygon({{3, 3}, {20, 3}, {3, 20}}, 3).turned(90 * corner, {frameSize / 2.0, frameSize / 2.0});
        c.cut(triangle, mix(color, light(color), 0.25));
    }
}

void shardFrame(Canvas& c, Color color) {
    rim(c, cutSquare(frameSize, 1.2), cutSquare(frameSize, 4.6), cutSquare(frameSize, 7.6), color);
}

void heroFrame(Canvas& c, int rank) {
    const auto [color, step] = heroRank(rank);
    rim(c, square(1.2, 14), square(4.6, 11.5), square(7.6, 9), color);
    // One stud for each step above the first rank of the colour.
    c.line = 1.8;
    for (int stud = 0; stud < step; ++stud) {
        // The row is centred for any number of studs: three stand at 31, 42 and 53, a single one
        // at 42. With step 0 the loop draws none.
        c.cut(star({frameSize / 2.0 + (stud - (step - 1) / 2.0) * 11, 6}, 4, 6.5, 4.2, 1), light(color), polished);
    }
}

void nameFrame(Canvas& c, double width, double height, int rank) {
    const auto [color, step] = heroRank(rank);
    const Shape outline = polygon({{14, 2},
                                   {width - 14, 2},
                                   {width - 2, height / 2},
                                   {width - 14, height - 2},
                                   {14, height - 2},
                                   {2, height / 2}},
                                  3);
    c.line = 3;
    c.cut(outline, mix(shade(color), ink, 0.45), {0.06, 0.03, 1});
    // Width and height shrink by their own factors, 208/220 and 32/42 for the smaller frame, which
    // keeps the line nearly 6 from the tips and about 4.5 from the long sides. One common factor
    // would make these gaps very unequal.
    c.stroke(outline.scaled((width - 12) / width, (height - 10) / height, {width / 2, height / 2}), color, 2);
    c.line = 1.5;
    for (int stud = 0; stud < step; ++stud) {
        c.cut(star({width / 2 + (stud - (step - 1) / 2.0) * 12, height - 5}, 4, 6, 4, 1), light(color), polished);
    }
}

// ---- Portraits of players

void portraitRing(Canvas& c, Color metal, Color ornament) {
    const Point middle{52, 52};
    c.stroke(circle(middle, 43), ink, 13);
    c.stroke(circle(middle, 43), metal, 8);
    c.inside(circle(middle, 47), [&] { c.stroke(circle(middle + Point{1, 1}, 46.5), light(metal), 2); });
    c.stroke(circle(middle + Point{-0.8, -0.8}, 40), shade(metal), 2);
    c.line = 1.8;
    // The top is left out on purpose of the layout: the oak leaves, the lantern and the crown are
    // drawn there after the ring.
    for (const int degrees : {90, 180, 270}) c.cut(circle({52, 9}, 4.5).turned(degrees, middle), ornament, polished);
}

void silver(Canvas& c) { portraitRing(c, steel, 0x7FA7C9); }
void oak(Canvas& c) {
    portraitRing(c, 0x9DB3A0, moss);
    for (const double x : {34.0, 52.0}) c.in({x - 6, -2, 30, 30}, [&] { drawObject(c, "leaf", moss); });
}
void golden(Canvas& c) { portraitRing(c, gold, ember); }
void goldLaurel(Canvas& c) {
    portraitRing(c, gold, moss);
    c.line = 1.8;
    for (int i = 0; i < 6; ++i) {
        const Shape leaf = path("M52 0 C60 5 60 13 52 18 C44 13 44 5 52 0 Z").turned(105 + 24 * i, {52, 52});
        c.cut(leaf, light(gold), polished);
    }
}
void topLamp(Canvas& c) {
    portraitRing(c, rose, gold);
    c.in({36, -1, 32, 32}, [&] { drawObject(c, "lantern"); });
}
void topCrown(Canvas& c) {
    portraitRing(c, dusk, gold);
    c.in({32, -3, 40, 34}, [&] { drawObject(c, "crown"); });
}

const std::pair<const char*, void (*)(Canvas&)> portraitFrames[] = {
    {"main_head_frame_silver", silver}, {"head_frame_silver", silver},          {"head_frame_silver_oak", oak},
    {"head_frame_gold", golden},        {"head_frame_gold_laurel", goldLaurel}, {"head_frame_top_lamp", topLamp},
    {"head_frame_top_crown", topCrown},
};

void addMask(Stock& stock, const char* name, int size, const Shape& shape) {
    // Callers pass shapes made on the spot, so the lambda keeps a copy.
    stock.add(name, size, size, [shape](Canvas& c) { c.fill(shape, bone); });
}

}  // namespace

void addRanks(Stock& stock) {
    for (const auto& [name, color] : rankColors) {
        const Color rank = color;
        stock.add("equip_frame_" + std::string(name) + ".png", frameSize, frameSize,
                  [rank](Canvas& c) { itemFrame(c, rank); });
        stock.add("fragment_frame_" + std::string(name) + ".png", frameSize, frameSize,
                  [rank](Canvas& c) { shardFrame(c, rank); });
    }
    for (int rank = 1; rank <= 15; ++rank) {
        const std::string number = std::to_string(rank) + ".png";
        stock.add("hero_icon_frame_" + number, frameSize, frameSize, [rank](Canvas& c) { heroFrame(c, rank); });
        stock.add("herodetail_name_frame_" + number, 220, 42, [rank](Canvas& c) { nameFrame(c, 220, 42, rank); });
        stock.add("share/share_hero_frame_" + number, 300, 54, [rank](Canvas& c) { nameFrame(c, 300, 54, rank); });
    }
    addMask(stock, "equip_stencil.png", itemSize, roundRect(0, 0, itemSize, itemSize, 10));
    addMask(stock, "bagNormal_stencil.png", frameSize, roundRect(0, 0, frameSize, frameSize, 10));
    // Inset 0 lets the mask reach its borders, while the matching frame starts 1.2 inside its own
    // larger square.
    addMask(stock, "fragment_stencil.png", itemSize, cutSquare(itemSize, 0));
    addMask(stock, "main_head_mask.png", headMaskSize,
            circle({headMaskSize / 2.0, headMaskSize / 2.0}, headMaskSize / 2.0));
    for (const auto& [name, draw] : portraitFrames) {
        stock.add(std::string(name) + ".png", 104, 104, draw);
        stock.add(std::string(name) + "_sample.png", 104, 104, [call = draw](Canvas& c) {
            // The ring is drawn last, since its ink begins at radius 36.5 and hides the rim of
            // this disc of 40. The figure gets the same colour twice, so that neither of its own
            // colours shows through.
            c.fill(circle({52, 52}, 40), mix(parchment, leather, 0.35));
            c.in({25, 25, 54, 54},
                 [&] { drawObject(c, "person", Tint(mix(parchment, leather, 0.75), mix(parchment, leather, 0.75))); });
            call(c);
        });
    }
}
