#pragma once
// Nodes draw themselves with this, in `Node::draw`. What they draw is collected for the whole frame and
// reaches the graphics card in as few calls as possible; a frame that equals the one before does not
// reach it at all.
//
// Boxes are in the node's own points. Where the node stands, its opacity, and what colour it inherits is
// applied here. Its own colour is not: a label has one for its glyphs and another for their outline.
//
//     renderer.draw(*texture_, ownBox(), {.color = color()});

#include <optional>
#include <string_view>

#include "scene/Gpu.h"
#include "scene/Texture.h"

class Node;

// How a picture mixes with what lies below it. Additive adds light, Multiply darkens, Replace writes also
// where the picture is transparent, InsideOfBelow keeps the picture only where something was drawn
// before (in a Snapshot).
enum class Blend : std::uint8_t { Normal, Additive, Multiply, Replace, InsideOfBelow };

struct Look {
    Color color;
    Blend blend = Blend::Normal;
    bool grey = false;
};

class Renderer {
public:
    Renderer();

    // --- for nodes
    void draw(const Texture& picture, const Rect& box, const Look& look = {});
    // A part of the picture, in its points from the upper left corner. A negative width or height
    // mirrors it.
    void draw(const Texture& picture, const Rect& part, const Rect& box, const Look& look);
    void fill(const Rect& box, Color color);
    // What follows is placed by this within the node: the bones of a skeleton. Ends with the node.
    void setPlace(const Transform& withinNode);
    // Shows only what lies in the box, until the matching end. Clips within clips narrow each other.
    void beginClip(const Rect& box) { beginClip(box, box); }
    // What lies between the clear part and the edges of the box fades out.
    void beginClip(const Rect& box, const Rect& clear);
    void endClip();
    // For the rest of the node.
    void setShader(unsigned shader) { shader_ = shader; }
    // From "shader/<name>.vsh" and ".fsh", written like the common ones in Gpu.cpp. Compiled once; a
    // missing or wrong one reports a fault and gives the common one.
    static unsigned loadShader(std::string_view name);
    // How finely the screen shows a point of the node, for glyphs that are to be sharp. Does not follow small scales,
    // so that a label may pulse.
    float pixelsPerPoint() const { return enlargement() * pixelsPerPoint_; }
    // The way from the node's origin to the next whole pixel: what is moved by it stays sharp. Nothing
    // for nodes that are turned, or scaled by more or less than that.
    Vec2 wayToPixel() const;

    // --- for the director and for snapshots
    void begin(Size area, float pixelsPerPoint);
    void visit(Node& node, const Transform& place = {});
    const DrawList& picture() const { return list_; }
    // False when the window shows this very picture already.
    bool showInWindow(const gpu::Viewport& viewport, bool evenIfUnchanged);

private:
    friend class Node;

    void setNode(const Transform& place, Color inherited);
    // 1, 2 or 4, whatever comes next to the node's scale.
    float enlargement() const;
    // What stands upright is cut here where the call before has a wider clip: so it can go on. Returns the clip that
    // is left to the graphics card.
    const Clip& cutToClip(Rect& part, Rect& box);
    void forgetClip();
    // Leaves the page's number within the call in `unit_`.
    DrawCall& callFor(Blend blend, const Clip& clip, unsigned page);
    // Whether nothing else can be seen any more.
    bool coversAll(const Texture& picture, const Rect& box, const Look& look, Color color) const;

    DrawList list_, previous_;
    gpu::Viewport shownIn_;
    std::uint64_t shownTextures_ = 0;
    Transform node_, place_;
    Color inherited_;
    std::vector<Clip> clips_;
    // What the clip lets through, in the points of `place_`. Nothing until somebody asks.
    std::optional<Rect> seen_;
    // Of the quad drawn last.
    struct Material {
        const Clip* clip = nullptr;
        unsigned page = 0, shader = 0;
        Blend blend = Blend::Normal;
        bool operator==(const Material&) const = default;
    } material_;
    std::uint8_t unit_ = 0;
    unsigned shader_ = 0;
    float pixelsPerPoint_ = 1;
    std::shared_ptr<Texture> white_;
};
