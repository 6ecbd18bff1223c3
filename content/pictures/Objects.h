#pragma once
// Small things, drawn in a square of 100 by 100 and used everywhere: as signs on buttons and buildings,
// as currencies, as what lies in the bag, on medals and activity pictures.

#include <string_view>

#include "content/common/Canvas.h"

// Colours that a table asks for; an object keeps its own where none is given.
struct Tint {
    art::Color main, second;
    bool hasMain = false, hasSecond = false;

    Tint() = default;
    Tint(art::Color main) : main(main), hasMain(true) {}
    Tint(art::Color main, art::Color second) : main(main), second(second), hasMain(true), hasSecond(true) {}
    art::Color first(art::Color own) const { return hasMain ? main : own; }
    art::Color other(art::Color own) const { return hasSecond ? second : own; }
};

// Also pieces of equipment. Throws for an unknown name.
void drawObject(art::Canvas& canvas, std::string_view name, const Tint& tint = {});
// "a+b" draws b over a; a quoted text is lettered.
void drawObjects(art::Canvas& canvas, std::string_view names, const Tint& tint = {});
// What patterns/*.txt hold for [kind name]; false when that is nothing.
bool drawWritten(art::Canvas& canvas, std::string_view kind, std::string_view name, const Tint& tint);
// A round field with a golden rim, for something to stand on.
void drawMedal(art::Canvas& canvas, art::Color field);
