#include "content/skeletons/Portraits.h"

#include <cairo.h>

#include <algorithm>
#include <map>
#include <stdexcept>

#include "content/common/Columns.h"
#include "content/skeletons/PaperSun.h"

using namespace art;

namespace {

// What a portrait shows of each body: the middle of the picture, and how many units it is high.
struct View {
    Point middle;
    double height;
};
const std::map<std::string, View> views{{"light", {{3, -88}, 92}},   {"heavy", {{5, -86}, 92}},
                                        {"caster", {{3, -90}, 94}},  {"archer", {{3, -90}, 94}},
                                        {"beast", {{40, -64}, 78}},  {"giant", {{12, -130}, 110}},
                                        {"serpent", {{4, -88}, 86}}, {"machine", {{3, -58}, 108}}};

struct Sitter {
    const Skeleton* figure;
    std::size_t skin;
    View view;
    // Behind the figure, so that it stands out.
    Color field;
    // At rest without one.
    const Act* act = nullptr;
    double time = 0;
};

Color fieldFor(const Skeleton& figure, std::string_view id) {
    constexpr Color fields[] = {0x4F7A8C, 0x7A6A9C, 0xB98A4A, 0x6F8F5A, 0xA86A5A, 0x5A6F9C};
    unsigned hash = 7;
    for (const char letter : figure.name + std::string(id.substr(0, 4)))
        hash = hash * 31 + static_cast<unsigned char>(letter);
    return fields[hash % std::size(fields)];
}

void drawAtCommonSize(Canvas& canvas, const Sitter& sitter) {
    canvas.at({0, 0}, 1 / sitter.figure->size,
              [&] { sitter.figure->draw(canvas, sitter.act, sitter.time, sitter.skin); });
}

void drawFigure(Canvas& canvas, const Sitter& sitter, Point middle, double scale) {
    canvas.at(middle - sitter.view.middle * scale, scale, [&] { drawAtCommonSize(canvas, sitter); });
}

void drawPortrait(Canvas& canvas, const Sitter& sitter) {
    const double side = canvas.width();
    canvas.fill(rect(0, 0, side, side), {0, 0}, light(sitter.field), {side, side}, shade(sitter.field));
    canvas.glow({side * 0.42, side * 0.36}, side * 0.62, bone.faded(0.35));
    drawFigure(canvas, sitter, {side / 2, side * 0.52}, side / sitter.view.height);
}

// Around all that has a body, from the middle of the view: shadows and glows do not count.
Box solidBox(const Sitter& sitter) {
    constexpr int side = 400;
    Canvas probe(side, side, 1);
    drawFigure(probe, sitter, {side / 2.0, side / 2.0}, 1);
    cairo_surface_t* picture = probe.finished();
    const unsigned char* pixels = cairo_image_surface_get_data(picture);
    const int stride = cairo_image_surface_get_stride(picture);
    int left = side, top = side, right = 0, bottom = 0;
    for (int y = 0; y < side; ++y) {
        for (int x = 0; x < side; ++x) {
            if (pixels[y * stride + 4 * x + 3] < 230) continue;
            left = std::min(left, x);
            right = std::max(right, x);
            top = std::min(top, y);
            bottom = std::max(bottom, y);
        }
    }
    cairo_surface_destroy(picture);
    return {left - side / 2.0, top - side / 2.0, double(right - left), double(bottom - top)};
}

// What lies before the first point is gone, what lies behind the second one stays.
void fadeIn(Canvas& canvas, Point from, Point to) {
    cairo_pattern_t* mask = cairo_pattern_create_linear(from.x, from.y, to.x, to.y);
    cairo_pattern_add_color_stop_rgba(mask, 0, 0, 0, 0, 0);
    cairo_pattern_add_color_stop_rgba(mask, 1, 0, 0, 0, 1);
    cairo_save(canvas.cairo());
    cairo_set_operator(canvas.cairo(), CAIRO_OPERATOR_DEST_IN);
    cairo_set_source(canvas.cairo(), mask);
    cairo_paint(canvas.cairo());
    cairo_restore(canvas.cairo());
    cairo_pattern_destroy(mask);
}

// Hats and tools stay inside the picture. It stands at the edge of the screen, which may hide a tail, and behind the
// words, which hide the feet.
void drawSpeaker(Canvas& canvas, const Sitter& sitter) {
    constexpr double rim = 10, shownPart = 0.8, lowestFace = 0.64;
    const double width = canvas.width(), height = canvas.height();
    const Box body = solidBox(sitter);
    const double scale = std::min({height / (sitter.view.height * 1.5), (width - rim) / (body.width * shownPart),
                                   (height * lowestFace - rim) / -body.y});
    const Point middle{std::min(width / 2, width - rim - (body.x + body.width) * scale),
                       std::max({height * 0.44, rim - body.y * scale, height - (body.y + body.height) * scale})};
    drawFigure(canvas, sitter, middle, scale);
    // The light of lamps ends softly.
    fadeIn(canvas, {0, 0}, {0, rim});
    fadeIn(canvas, {width, 0}, {width - rim, 0});
}

// Paper that turns or vanishes is not to be seen for a moment.
bool isSeenFromItsFront(const Movement& movement, double time) {
    return std::ranges::all_of(movement.tracks, [&](const Track& track) {
        const bool shows = track.joint == "root" && (track.channel == "sx" || track.channel == "a");
        return !shows || std::abs(curveAt(track.curve, static_cast<float>(time))) > 0.85;
    });
}

// Shortly before the ultimate strikes, when the figure reaches out farthest.
Sitter windingUp(Sitter sitter) {
    constexpr double ready = 0.86, earlier = 0.08;
    sitter.act = sitter.figure->act("ult");
    if (!sitter.act || sitter.act->strikes.empty()) return sitter;
    const double strike = sitter.act->strikes.front().time;
    for (double part = ready; part > 0; part -= earlier) {
        sitter.time = strike * part;
        if (isSeenFromItsFront(sitter.act->movement, sitter.time)) break;
    }
    return sitter;
}

void drawCard(Canvas& canvas, const Sitter& calm) {
    constexpr double ground = 0.82;
    const Sitter sitter = windingUp(calm);
    const double width = canvas.width(), height = canvas.height();
    const Shape card = roundRect(0, 0, width, height, width / 16);
    canvas.inside(card, [&] {
        canvas.fill(card, {0, 0}, sitter.field, {0, height}, shade(sitter.field));
        const Color own = sitter.figure->skins[sitter.skin].light;
        drawPaperSun(canvas, {width / 2, height * 0.48}, width * 0.6, [&](double tone) { return toneOf(own, tone); });
        canvas.fill(ellipse({width / 2, height * 0.97}, width * 0.8, height * 0.2), shade(shade(sitter.field)));
        // Hat, muzzle and weapon stay on the card; a tail may leave it.
        const Box body = solidBox(sitter);
        const double tail = sitter.view.middle.x > 20 ? 1.17 : 1;
        const double scale = std::min(width * 0.88 * tail / body.width, height * 0.64 / body.height);
        const Point middle{
            std::min(width / 2 - (body.x + body.width / 2) * scale, width * 0.95 - (body.x + body.width) * scale),
            std::max(height * ground + sitter.view.middle.y * scale, height * 0.12 - body.y * scale)};
        drawFigure(canvas, sitter, middle, scale);
    });
}

// Whom nobody knows yet.
void drawStranger(Canvas& canvas) {
    canvas.fill(rect(0, 0, 100, 100), {0, 0}, 0x8F8A92, {100, 100}, 0x55505C);
    const Shape person = circle({50, 42}, 22).add(path("M10 104 Q14 68 50 68 Q86 68 90 104 Z"));
    canvas.stroke(person, ink, 6);
    canvas.fill(person, 0x3A3440);
}

}  // namespace

const Skeleton& find(const std::vector<Skeleton>& figures, std::string_view nickname) {
    const auto found = std::ranges::find(figures, nickname, &Skeleton::name);
    if (found == figures.end()) throw std::runtime_error("nobody is called " + std::string(nickname));
    return *found;
}

Stock portraits(const std::vector<Skeleton>& figures, const std::string& folder) {
    Stock stock;
    stock.add("icon/hero/hero_0001.jpg", 100, 100, drawStranger);
    for (const Value& fighter : readColumns(folder + "/../data/heroes.txt")) {
        const std::string id = fighter["id"].text();
        if (id.empty()) continue;
        const Skeleton& figure = find(figures, fighter["nickname"].text());
        // Bosses are known by what they change into, unless they come as somebody else.
        const bool isChanged = id.find("oss_") != std::string::npos && !fighter.has("look");
        const auto worn = std::ranges::find(figure.skins, fighter["look"].text(), &Skin::suffix);
        const std::size_t skin = isChanged ? figure.skins.size() - 1 : worn - figure.skins.begin();
        const Sitter sitter{&figure, skin, views.at(fighter["plan"].text()), fieldFor(figure, id)};

        const auto add = [&](const std::string& name, int width, int height, void (*draw)(Canvas&, const Sitter&),
                             const Sitter& shown) {
            stock.add(name, width, height, [=](Canvas& canvas) { draw(canvas, shown); });
        };
        // In a fight, the card of whoever puts on the great mask bears this icon.
        const Sitter masked{&find(figures, "TBform"), 0, views.at("giant"), sitter.field};
        add("icon/hero/" + id + ".jpg", 100, 100, drawPortrait, id == "boss_0109" ? masked : sitter);
        add("hero/" + id + ".png", 280, 320, drawSpeaker, sitter);
        if (id.starts_with("hero_")) add("card/card_bg_big_" + id + ".png", 380, 540, drawCard, sitter);
        if (id.starts_with("boss_")) add("team_boss_head/" + id + "_head.png", 90, 90, drawPortrait, sitter);
        if (id.starts_with("poolBoss_")) {
            add("pool/" + id + "_head.png", 90, 90, drawPortrait, sitter);
            add("pool/" + id + "_pic.png", 190, 270, drawCard, sitter);
        }
    }
    addMerchants(stock, figures);
    addStory(stock, figures, folder);
    return stock;
}
