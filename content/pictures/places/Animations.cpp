/*
 * Turns pictures made of named parts into skeletons whose parts repeat a six-second movement.
 * skeletonOf gives each part a joint and a drawing; actOf gives it tracks chosen by its motion and
 * tied to the joint by the part's name. placeAnimations joins the two for the hub buildings and
 * the log-in picture, and has the curves drawn last, once every track is in place.
 */
#include "content/pictures/places/Animations.h"

#include <algorithm>

#include "content/pictures/places/MovingPicture.h"

using namespace art;

namespace {

constexpr double loopSeconds = 6;

// Callers give key times as parts of the loop, so 0.5 becomes 3 seconds here. First and last
// values must match, or the loop jumps where it closes.
void add(Movement& movement, const std::string& joint, const char* channel, std::vector<Key> keys) {
    for (Key& key : keys) key.time *= loopSeconds;
    movement.tracks.push_back({joint, channel, std::move(keys), {}});
}

// Parts of the loop, and where the part is then. No two neighbours move in step.
void addMotion(Movement& movement, const MovingPart& part, int number) {
    // Part 3 gets a shift of 0.18, so its sway peaks at 0.38 and 0.79 of the loop; part 4 is back
    // at 0. Small parts move further: a longer side of 100 gives a reach of 2.2, one of 440 or
    // more gives 0.5.
    const double shift = 0.06 * (number % 4),
                 reach = std::clamp(220 / std::max(part.box.width, part.box.height), 0.5, 5.0);
    const auto sway = [&](double size) -> std::vector<Key> {
        return {{0, 0}, {0.2 + shift, size}, {0.7 + shift / 2, -size}, {1, 0}};
    };
    switch (part.motion) {
        case Motion::Still: break;
        case Motion::Swing: add(movement, part.name, "turn", sway(reach * 1.6)); break;
        case Motion::Wave:
            add(movement, part.name, "turn", sway(reach));
            add(movement, part.name, "sx",
                {{0, 1}, {0.25 + shift, 1 - reach * 0.025}, {0.5 + shift, 1}, {0.8, 1 - reach * 0.02}, {1, 1}});
            break;
        case Motion::Glow:
            add(movement, part.name, "a", {{0, 0.75}, {0.2 + shift, 1}, {0.45 + shift, 0.55}, {0.75, 0.95}, {1, 0.75}});
            break;
        case Motion::Smoke:
            add(movement, part.name, "y", {{0, -4}, {0.9, 62}, {1, -4}});
            add(movement, part.name, "x", {{0, 0}, {0.5, 7}, {0.9, -3}, {1, 0}});
            add(movement, part.name, "sx", {{0, 0.4}, {0.9, 1.35}, {1, 0.4}});
            add(movement, part.name, "sy", {{0, 0.4}, {0.9, 1.35}, {1, 0.4}});
            // Faded out from 0.88 on, so the quick return from 62 to -4 goes unseen.
            add(movement, part.name, "a", {{0, 0}, {0.18, 0.9}, {0.55, 0.7}, {0.88, 0}, {1, 0}});
            break;
        case Motion::Bob: add(movement, part.name, "y", sway(5)); break;
        case Motion::Drift: add(movement, part.name, "x", sway(number % 2 ? 34 : -26)); break;
    }
}

Act actOf(const MovingPicture& picture, const std::string& name) {
    Act act{name, {name, loopSeconds, true, {}, {}}, {}};
    for (std::size_t i = 0; i < picture.parts.size(); ++i)
        addMotion(act.movement, picture.parts[i], static_cast<int>(i));
    return act;
}

Skeleton skeletonOf(const MovingPicture& picture, double fineness) {
    Skeleton skeleton;
    skeleton.name = picture.name;
    skeleton.skins.push_back({});
    for (const MovingPart& part : picture.parts) {
        // The closure keeps copies of draw and pivot because it outlives the loop's reference to
        // the part.
        const auto draw = [draw = part.draw, pivot = part.pivot](Canvas& canvas) {
            canvas.line = MovingPicture::lineWidth;
            canvas.at({-pivot.x, -pivot.y}, 1, [&] { draw(canvas); });
        };
        const Box box{part.box.x - part.pivot.x, part.box.y - part.pivot.y, part.box.width, part.box.height};
        // The size is the index of the joint added next, so this push must come before that one.
        skeleton.skins[0].drawings.push_back({static_cast<int>(skeleton.joints.size()), box, draw, fineness});
        skeleton.joints.push_back({part.name, -1, part.pivot, 0});
    }
    return skeleton;
}

void finish(Skeleton& skeleton) {
    for (Act& act : skeleton.acts) act.movement.drawCurves();
}

}  // namespace

std::vector<Skeleton> placeAnimations() {
    std::vector<Skeleton> skeletons;
    for (const MovingPicture& building : hubBuildings()) {
        Skeleton& skeleton = skeletons.emplace_back(skeletonOf(building, 1));
        if (building.name != "eff_UI_Main_Mailbox") {
            skeleton.acts.push_back(actOf(building, "Start"));
            continue;
        }
        skeleton.acts = {actOf(building, "Full"), actOf(building, "Empty")};
        // Act 1 is Empty: the letter stays at 0 for the whole loop.
        add(skeleton.acts[1].movement, "letter", "a", {{0, 0}, {1, 0}});
    }
    Skeleton& login = skeletons.emplace_back(skeletonOf(loginPicture(), 1));
    login.acts.push_back(actOf(loginPicture(), "Login"));
    for (Skeleton& skeleton : skeletons) finish(skeleton);
    return skeletons;
}
