/*
 * Lays fog and clouds over the map and takes them away again. What hideInFog adds stays and drifts
 * without end, while the sprites of partFog and rollCloudsAway wait a moment, spread, fade and
 * remove themselves. No function hands back the nodes it makes, so a caller cannot stop them one
 * by one.
 */
#include "app/scenes/StageScene/MapClouds.h"

#include <cmath>

namespace {

constexpr Color locked{125, 125, 125}, haze{236, 226, 250};
constexpr Vec2 beforeIcon{0, -11};
// The map has to be there first.
constexpr double untilItMoves = 0.4;

Sprite* addFog(Node& icon) {
    // The fog becomes a sibling of the icon to share its coordinates, so the icon must already
    // have a parent.
    Sprite* fog = icon.parent()->add<Sprite>("stage_fog.png");
    fog->setPosition(icon.position() + beforeIcon);
    return fog;
}

}  // namespace

void hideInFog(Sprite& icon, Node& mist) {
    constexpr double drift = 2.6;
    icon.setColor(locked);
    addFog(icon)->run(
        repeatForever(sequence(easeSineInOut(moveBy(drift, {12, 0})), easeSineInOut(moveBy(drift, {-12, 0})))));
    Sprite* patch = mist.add<Sprite>("glow.png");
    patch->setColor(haze);
    patch->setOpacity(150);
    patch->setScale(1.7f, 1);
    // Takes the place of the icon's parent, so the mist must use the same coordinates as the node
    // that holds this parent.
    patch->setPosition(icon.parent()->position());
}

void partFog(Node& icon) {
    constexpr double seconds = 0.7;
    for (const float side : {-1.0f, 1.0f}) {
        Sprite* half = addFog(icon);
        half->setScale(0.8f);
        half->setPosition(half->position() + Vec2{side * 16, 0});
        half->run(
            sequence(delay(untilItMoves),
                     easeIn(together(moveBy(seconds, {side * 90, 10}), scaleTo(seconds, 1.3f), fadeOut(seconds)), 2),
                     removeSelf()));
    }
}

void rollCloudsAway(Node& map, Vec2 roadBegins) {
    constexpr int columns = 7, rows = 5, inFront = 40;
    constexpr double fromEdgeToEdge = 0.9, seconds = 0.6;
    const Size land = map.contentSize();
    for (int i = 0; i < columns * rows; ++i) {
        const int column = i % columns, row = i / columns;
        Sprite* cloud = map.addChild(std::make_shared<Sprite>("map_cloud.png"), inFront);
        // Odd rows are shifted by half a column to close the gaps: on land 700 wide the first
        // cloud stands at 25 in even rows and at 75 in odd ones.
        cloud->setPosition(land.width * (static_cast<float>(column) + (row % 2 ? 0.75f : 0.25f)) / columns,
                           land.height * (1 - (static_cast<float>(row) + (i % 2 ? 0.3f : 0.5f)) / rows));
        cloud->setFlipped(i % 3 == 0, false);
        cloud->setScale(1.1f + 0.12f * static_cast<float>(i % 4));
        const Vec2 way = cloud->position() - roadBegins;
        const float far = std::hypot(way.x, way.y) / land.width;
        // Distance is measured in widths of the land: half a width away, a cloud sets off after
        // 0.4 + 0.45 = 0.85 seconds.
        cloud->run(sequence(delay(untilItMoves + fromEdgeToEdge * far),
                            together(moveBy(seconds, way * 0.3f), scaleTo(seconds, 2.6f), fadeOut(seconds)),
                            removeSelf()));
    }
}
