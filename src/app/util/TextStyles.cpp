/*
 * Makes the game's text styles out of two fonts, with or without an outline, puts them on labels
 * and measures text. The style functions only return values; the setters and replaceHeroName apply
 * them.
 */
#include "app/util/TextStyles.h"

#include <algorithm>

#include "app/util/Globle.h"

namespace {

TextStyle outlined(const char* font, float size) {
    TextStyle style;
    style.font = font;
    style.size = size;
    style.outlineWidth = 2;
    style.outlineColor = {0, 0, 0, 127};
    return style;
}

// The place in its box stays what the layout says.
void restyle(Label* label, TextStyle style) {
    if (!label) return;
    // A reference to the label's own style, so the fields are copied out of it before setStyle
    // replaces it.
    const TextStyle& old = label->style();
    style.box = old.box;
    style.shrinks = old.shrinks;
    style.align = old.align;
    style.verticalAlign = old.verticalAlign;
    label->setStyle(std::move(style));
}

}  // namespace

TextStyle bodyText(float size) { return outlined(font_type_dfpy, size); }
TextStyle plainText(float size) {
    TextStyle style;
    style.font = font_type_dfpy;
    style.size = size;
    return style;
}
TextStyle buttonText(float size) { return outlined(font_type_fzpw, size); }
TextStyle titleText(float size) {
    TextStyle style = plainText(size);
    style.font = font_type_fzpw;
    return style;
}
TextStyle nameText(float size) { return bodyText(size); }

void setTextFilter(Label* label, float size) { restyle(label, bodyText(size)); }
void setBtnTextFilter(Label* label, float size) { restyle(label, buttonText(size)); }

// Measures the text in a box of this width. The result is never narrower than the box: text 80
// wide in a width of 200 reports 200.
Size getStringSizeWithWidth(std::string_view text, float width, float fontSize) {
    if (text.empty()) return {};
    TextStyle style;
    style.size = fontSize;
    style.box = {width, 0};
    const Size size = textSize(text, style);
    return {std::max(size.width, width), size.height};
}

// No box is set here; the height is only a lower limit, so text 24 high with a height of 40
// reports 40.
Size getStringSizeWithHight(std::string_view text, float height, float fontSize) {
    if (text.empty()) return {};
    TextStyle style;
    style.size = fontSize;
    const Size size = textSize(text, style);
    return {size.width, std::max(size.height, height)};
}

// Unlike takePlace, this removes the placeholder for good, so callers must go on with the returned
// label, which the parent owns. Null without a placeholder.
Label* replaceHeroName(Label* placeholder, std::string_view name, float fontSize, Align align,
                       VerticalAlign verticalAlign) {
    if (!placeholder) return nullptr;
    TextStyle style = nameText(fontSize);
    // The old label's size becomes the box, and a long name shrinks to fit it.
    style.box = placeholder->contentSize();
    style.align = align;
    style.verticalAlign = verticalAlign;
    style.shrinks = true;
    const auto label = std::make_shared<Label>(name, style);
    label->setName(placeholder->name());
    label->setAnchor(placeholder->anchor());
    label->setPosition(placeholder->position());
    label->setScale(placeholder->scaleX(), placeholder->scaleY());
    placeholder->parent()->addChild(label, placeholder->zOrder());
    placeholder->remove();
    return label.get();
}
