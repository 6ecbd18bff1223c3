#pragma once
// Text. A label knows its size at once, also before it is shown. Its colour is that of the characters;
// outline and shadow have theirs in the style.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "scene/Node.h"
#include "scene/Text.h"

struct GlyphPicture;

class Label : public Node {
public:
    // Anchored at its centre.
    explicit Label(std::string_view text = {}, TextStyle style = {});

    const std::string& text() const { return text_; }
    void setText(std::string_view text);
    void setText(double number);
    const TextStyle& style() const { return style_; }
    void setStyle(TextStyle style);
    // Lowers the font size until the text fits this width.
    void shrinkTo(float width);

protected:
    void draw(Renderer& renderer) override;

private:
    struct Stamp {
        std::shared_ptr<const GlyphPicture> picture;
        Rect box;
        // How much of its height lies in the lower tone.
        float low = 0;
    };
    void layOut();
    // Chooses the pictures of the glyphs for a screen of this fineness.
    void stamp(float pixelsPerPoint);
    std::vector<Stamp> stamps(float pixelsPerPoint, float outlineWidth) const;
    static void draw(Renderer& renderer, const std::vector<Stamp>& stamps, Vec2 offset, Color color);
    static void drawMinted(Renderer& renderer, const std::vector<Stamp>& stamps, Vec2 offset, Color color);

    std::string text_;
    TextStyle style_;
    TextLayout layout_;
    std::vector<Stamp> characters_, outlines_;
    // 0 = the pictures have yet to be chosen.
    float stampedFor_ = 0;
};
