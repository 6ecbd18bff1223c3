#pragma once
// Pictures. A missing or damaged file reports a fault once and shows nothing.

#include <memory>
#include <string_view>

#include "scene/Node.h"
#include "scene/Renderer.h"

class Sprite : public Node {
public:
    // Anchored at its centre, as large as its picture.
    Sprite() : Sprite("") {}
    explicit Sprite(std::string_view file);

    void setImage(std::string_view file);
    const std::string& image() const { return file_; }
    void setGrey(bool grey);
    void setBlend(Blend blend);
    void setFlipped(bool horizontally, bool vertically);
    // Makes a picture, and what moves in it, ready beside the game's loop.
    static void loadAliveAhead(std::string_view picture);
    // Whatever moves in the picture moves: the skeleton of the picture's name in "bones/life", for those that have one.
    void bringToLife();

protected:
    void draw(Renderer& renderer) override;
    // A part of the picture, from its left edge on.
    void drawPart(Renderer& renderer, float part) const;

private:
    friend class Snapshot;
    void showLife();

    std::string file_;
    std::shared_ptr<Texture> texture_;
    Weak<Node> life_;
    Blend blend_ = Blend::Normal;
    bool grey_ = false, flippedX_ = false, flippedY_ = false, isAlive_ = false;
};

// A picture whose corners keep their size while its middle stretches. The stretchable centre is
// given in the picture's points, from its upper left corner; without it the picture is cut in thirds.
class NineSlice : public Node {
public:
    explicit NineSlice(std::string_view file, Rect centre = {});

    // Keeps the content size.
    void setImage(std::string_view file);
    void setGrey(bool grey);
    // Adds so much of the picture once more, as light.
    void setLight(float part) { light_ = part; }

protected:
    void draw(Renderer& renderer) override;

private:
    void drawParts(Renderer& renderer, const Look& look) const;

    std::string file_;
    std::shared_ptr<Texture> texture_;
    Rect centre_;
    float light_ = 0;
    bool grey_ = false;
};

// A plain rectangle of one colour.
class ColorNode : public Node {
public:
    ColorNode(Color color, Size size);

protected:
    void draw(Renderer& renderer) override;
};

// Shows a part of its picture, from the left edge on.
class ProgressBar : public Sprite {
public:
    using Sprite::Sprite;

    float percent() const { return percent_; }
    // Held within 0 and 100; stops a running movement.
    void setPercent(float percent);
    RunningAction moveTo(double seconds, float percent);
    // Over the end of so many whole bars, each time beginning anew, and to the percentage in the last one; with
    // a negative number backwards.
    RunningAction moveOver(int bars, float percent, double secondsABar, std::function<void()> done = {});

protected:
    void draw(Renderer& renderer) override;

private:
    float percent_ = 0;
    RunningAction movement_;
};

// Shows its children only inside its own box, which may move and change every frame.
class ClipNode : public Node {
public:
    explicit ClipNode(Size size);

    // Given the box of all there is to see, fades out the edges behind which there is more.
    void fadeTowards(const Rect& content);

protected:
    bool clips() const override { return true; }
    void beginSubtree(Renderer& renderer) override;
    void endSubtree(Renderer& renderer) override;

private:
    // How wide the edges fade.
    Vec2 fadeLowerLeft_, fadeUpperRight_;
};

// Draws nodes, on the stage or not, into a picture of its own, one over the other.
class Snapshot {
public:
    Snapshot(int width, int height, int pixelsPerPoint = 1);

    // With its own position, scale and rotation, from the lower left corner.
    void draw(Node& node);
    std::shared_ptr<Sprite> sprite() const;
    // In place of what the sprite shows.
    void showIn(Sprite& sprite) const;
    // Colours multiplied by alpha, rows from the top.
    std::vector<std::uint8_t> pixels() const;
    // PNG, written beside and renamed.
    bool save(const std::string& path) const;

private:
    std::shared_ptr<Texture> texture_;
};
