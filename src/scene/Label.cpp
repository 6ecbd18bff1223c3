/*
 * Turns a text and its style into glyph pictures on the screen, in two stages. A change of text or
 * style goes through layOut(), which settles the glyph positions and the node's size at once, in
 * design points. The pictures wait for draw(), because they depend on the renderer's pixels per
 * point, and are chosen again only when that number or the layout has changed.
 */
#include "scene/Label.h"

#include <cmath>

#include "core/Format.h"
#include "scene/Glyphs.h"
#include "scene/Renderer.h"

Label::Label(std::string_view text, TextStyle style) : text_(text), style_(std::move(style)) {
    setAnchor({0.5f, 0.5f});
    layOut();
}

void Label::setText(std::string_view text) {
    if (text == text_) return;
    text_ = text;
    layOut();
}

void Label::setText(double number) { setText(formatNumber(number)); }

void Label::setStyle(TextStyle style) {
    if (style == style_) return;
    style_ = std::move(style);
    layOut();
}

// Measures with a box width of 0 and takes one off the size per try, so 20 becomes 19, then 18. It
// stops at a size of 1 or less even if the text is still too wide, and puts the box back before
// the style is set.
void Label::shrinkTo(float width) {
    TextStyle style = style_;
    style.box.width = 0;
    while (style.size > 1 && textSize(text_, style).width > width) --style.size;
    style.box = style_.box;
    setStyle(std::move(style));
}

void Label::layOut() {
    layout_ = layOutText(text_, style_);
    setContentSize(layout_.size);
    stampedFor_ = 0;
}

std::vector<Label::Stamp> Label::stamps(float pixelsPerPoint, float outlineWidth) const {
    std::vector<Stamp> made;
    made.reserve(layout_.glyphs.size());
    const float point = 1 / pixelsPerPoint, lowTone = 0.34f * layout_.fontSize;
    for (const auto& glyph : layout_.glyphs) {
        auto picture =
            glyphPicture(*glyph.face, glyph.index, layout_.fontSize * pixelsPerPoint, outlineWidth * pixelsPerPoint);
        if (!picture->texture) continue;
        const Size size = picture->texture->size();
        // Whole pixels here keep the picture's own pixels in step with those of the screen; the
        // box is then turned back into points.
        const float left = std::round(glyph.origin.x * pixelsPerPoint) + static_cast<float>(picture->left);
        const float top = std::round(glyph.origin.y * pixelsPerPoint) + static_cast<float>(picture->top);
        const Rect box{left * point, (top - size.height) * point, size.width * point, size.height * point};
        // The tone changes at the same height above the origin of each glyph, so the border runs
        // level through the line. With font size 50 it lies 17 above the origin; a box that begins
        // 10 below the origin gets 27.
        const float low = std::clamp(glyph.origin.y + lowTone - box.y, 0.0f, box.height);
        made.push_back({std::move(picture), box, std::round(low * pixelsPerPoint) * point});
    }
    return made;
}

void Label::stamp(float pixelsPerPoint) {
    stampedFor_ = pixelsPerPoint;
    characters_ = stamps(pixelsPerPoint, 0);
    outlines_ = style_.outlineWidth > 0 ? stamps(pixelsPerPoint, style_.outlineWidth) : std::vector<Stamp>();
}

void Label::draw(Renderer& renderer, const std::vector<Stamp>& stamps, Vec2 offset, Color color) {
    for (const Stamp& stamp : stamps) renderer.draw(*stamp.picture->texture, stamp.box.moved(offset), {.color = color});
}

void Label::drawMinted(Renderer& renderer, const std::vector<Stamp>& stamps, Vec2 offset, Color color) {
    const Color lowTone = color * Color{252, 222, 148};
    for (const auto& [picture, box, low] : stamps) {
        const Rect at = box.moved(offset);
        const Size size = picture->texture->size();
        // Texture rows count from the top, while the box grows upwards from its bottom. With a box
        // 30 high, low 12 and a texture 60 high, the upper 18 points take the first 36 rows.
        const float high = at.height - low, cut = size.height * high / at.height;
        if (high > 0)
            renderer.draw(*picture->texture, {0, 0, size.width, cut}, {at.x, at.y + low, at.width, high}, {color});
        if (low > 0)
            renderer.draw(*picture->texture, {0, cut, size.width, size.height - cut}, {at.x, at.y, at.width, low},
                          {lowTone});
    }
}

void Label::draw(Renderer& renderer) {
    if (stampedFor_ != renderer.pixelsPerPoint()) stamp(renderer.pixelsPerPoint());
    const Vec2 sharp = renderer.wayToPixel();
    if (style_.shadowColor.alpha > 0) {
        // Drawn first, so that it lies beneath; the outline pictures, where there are any, give
        // the shadow its full width.
        draw(renderer, outlines_.empty() ? characters_ : outlines_, sharp + style_.shadowOffset, style_.shadowColor);
    }
    draw(renderer, outlines_, sharp, style_.outlineColor);
    if (style_.minted) return drawMinted(renderer, characters_, sharp, color());
    draw(renderer, characters_, sharp, color());
}
