#pragma once
// The two text styles of labels that code makes; what a layout holds is styled there.

#include "scene/Label.h"

TextStyle bodyText(float size = 20);
TextStyle buttonText(float size = 20);
// Dark, for parchment; goes with the colour `ink`.
TextStyle plainText(float size = 20);
TextStyle titleText(float size = 24);
inline constexpr Color ink{42, 27, 34};
// On dark grounds.
inline constexpr Color bone{255, 246, 224};
// Of a price on its plate: red when the player cannot pay it.
constexpr Color priceColor(bool canPay) { return canPay ? Color{255, 216, 74} : Color{255, 110, 90}; }
// Names that players chose may hold characters of any language.
TextStyle nameText(float size = 20);

// In place of the font, outline and spacing that the label had; its box and alignment stay.
void setTextFilter(Label* label, float size = 20);
void setBtnTextFilter(Label* label, float size = 20);

// Wrapped at the width: at least as wide as that.
Size getStringSizeWithWidth(std::string_view text, float width, float fontSize = 20);
Size getStringSizeWithHight(std::string_view text, float height, float fontSize = 20);

// A name in place of the layout's label, in its box. Returns the label that shows it.
Label* replaceHeroName(Label* placeholder, std::string_view name, float fontSize = 20, Align align = Align::Center,
                       VerticalAlign verticalAlign = VerticalAlign::Center);
