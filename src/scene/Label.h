#pragma once
// Text. A label knows its size at once, also before it is shown.

#include <string>
#include <string_view>

#include "scene/Node.h"

enum class Align { Left, Center, Right };
enum class VerticalAlign { Top, Center, Bottom };

struct TextStyle {
    // One of the font names of app/util/Globle.h. Fonts for other scripts stand in where the named
    // one lacks a character.
    std::string font = "fonts/DFPYuanW9-GB.ttf";
    float size = 20;
    float outlineWidth = 0;
    Color outlineColor{0, 0, 0, 153};
    Vec2 shadowOffset;
    Color shadowColor{0, 0, 0, 0};
    // Extra points between characters; may be negative.
    float letterSpacing = 0;
    Align align = Align::Center;
    VerticalAlign verticalAlign = VerticalAlign::Center;
    // 0 = as large as the text. With a width the text wraps; with both it lies in the box.
    Size box;

    bool operator==(const TextStyle&) const = default;
};

class Label : public Node {
public:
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
    void layOut();

    std::string text_;
    TextStyle style_;
    struct Glyphs;
    std::shared_ptr<Glyphs> glyphs_;
};

Size textSize(std::string_view text, const TextStyle& style);
