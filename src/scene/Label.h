#pragma once
// Text. A label knows its size at once, also before it is shown.

#include <string>
#include <string_view>

#include "scene/Node.h"
#include "scene/Text.h"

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
