/*
 * Keeps a label's text; its style is ignored and nothing is drawn.
 */
#include "scene/Label.h"
struct Label::Glyphs {};
Label::Label(std::string_view text, TextStyle) : text_(text) {}
void Label::setText(std::string_view text) { text_ = text; }
void Label::setStyle(TextStyle) {}
void Label::draw(Renderer&) {}
