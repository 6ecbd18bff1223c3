/*
 * Builds the skeletons of the log-in, the hub and the logos. animate() makes a joint of each part
 * of a picture, and move() picks the keys for the part's motion. Many of these come from sway(),
 * whose waves close at the end of an act so that it can loop. places() gathers the results: the
 * log-in with four waiting heroes, petals, four logos, then the buildings, which share one length
 * and one wind.
 */
#include "content/skeletons/Places.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <optional>

#include "content/common/Columns.h"
#include "content/pictures/places/MovingPicture.h"
#include "content/skeletons/Effect.h"
#include "content/skeletons/Portraits.h"
#include "content/skeletons/Wind.h"

using namespace art;

namespace {

// Up and down around a middle value, so many times in the whole movement.
Effect::Keys sway(double seconds, int times, double middle, double swing, double phase) {
    // Eight steps a swing and one key to close it: 2 swings make 17 keys. As times is whole, the
    // last value equals the first. phase counts in swings, so 0.25 begins at the top.
    Effect::Keys keys;
    for (int i = 0; i <= 8 * times; ++i) {
        keys.push_back({seconds * i / (8 * times), middle + swing * std::sin((i / 8.0 + phase) * 2 * 3.14159265)});
    }
    return keys;
}

// windAt: how far to the right the picture stands where the wind blows.
void move(Effect& effect, int joint, const MovingPart& part, double seconds, double phase,
          std::optional<double> windAt) {
    // Large things move as far as small ones.
    const double reach = std::min(1.0, 120 / std::max(part.box.width, part.box.height));
    switch (part.motion) {
        case Motion::Still: break;
        // A part whose longer side is 240 has a reach of 0.5 and swings 5 degrees to either side;
        // up to 120 it swings 7.
        case Motion::Swing: effect.move(joint, "turn", sway(seconds, 2, 0, 3 + 4 * reach, phase)); break;
        case Motion::Wave:
            if (windAt) {
                // The picture's place plus the part's pivot gives one measure across all pictures,
                // so the wind can tell neighbours apart. phase is not used here.
                effect.move(joint, "turn", swayInWind(seconds, *windAt + part.pivot.x, -0.45 * reach));
                break;
            }
            // The middle lies below 1 by as much as the swing, so cloth gets narrower, down to
            // 0.82, but never wider than it was drawn. The turn runs a quarter swing ahead.
            effect.move(joint, "sx", sway(seconds, 3, 1 - 0.09 * reach, 0.09 * reach, phase));
            effect.move(joint, "turn", sway(seconds, 3, 0, 4 * reach, phase + 0.25));
            break;
        case Motion::Glow:
            effect.move(joint, "a", sway(seconds, 3, 0.82, 0.18, phase));
            effect.size(joint, sway(seconds, 3, 1, 0.07, phase));
            break;
        case Motion::Smoke:
            // Two puffs, each rising 30 in half the time. The jump back down, and back to the
            // small size, takes a thousandth of a second at the half, just where "a" is 0, so
            // nobody sees it.
            effect.move(joint, "y", {{0, 0}, {seconds / 2, 30}, {seconds / 2 + 0.001, 0}, {seconds, 30}});
            effect.move(joint, "a",
                        {{0, 0}, {seconds * 0.12, 0.9}, {seconds / 2, 0}, {seconds * 0.62, 0.9}, {seconds, 0}});
            effect.size(joint, {{0, 0.6}, {seconds / 2, 1.3}, {seconds / 2 + 0.001, 0.6}, {seconds, 1.3}});
            break;
        case Motion::Breathe: effect.move(joint, "sy", sway(seconds, 7, 1.01, 0.01, phase)); break;
        case Motion::Bob: effect.move(joint, "y", sway(seconds, 2, 0, 5, phase)); break;
        case Motion::Drift: effect.move(joint, "x", sway(seconds, 1, 0, 46, phase)); break;
    }
}

Skeleton animate(const MovingPicture& picture, double seconds, const std::vector<std::string>& acts,
                 std::optional<double> windAt = {}) {
    Effect effect(picture.name);
    std::vector<int> joints;
    for (const MovingPart& part : picture.parts) {
        // The joint sits at the pivot, so box and drawing are both shifted to make the pivot their
        // origin. Changing only one of them would cut the picture off.
        const Box box{part.box.x - part.pivot.x, part.box.y - part.pivot.y, part.box.width, part.box.height};
        const auto draw = [part](Canvas& canvas) {
            canvas.line = 3;
            canvas.at(Point{} - part.pivot, 1, [&] { part.draw(canvas); });
        };
        joints.push_back(effect.drawn(box, draw, part.pivot));
    }
    for (const std::string& act : acts) {
        effect.act(act, seconds, true).keepInStep();
        for (std::size_t i = 0; i < joints.size(); ++i) {
            if (act == "Empty" && picture.parts[i].motion != Motion::Still) {
                effect.move(joints[i], "a", {{0, 0}, {seconds, 0}});
            } else {
                // Parts with the same motion start 0.37 of a swing apart, or they would all move
                // as one.
                move(effect, joints[i], picture.parts[i], seconds, 0.37 * static_cast<double>(i), windAt);
            }
        }
    }
    Skeleton skeleton = effect.finished();
    for (Drawing& drawing : skeleton.skins.front().drawings) drawing.fineness = 1;
    return skeleton;
}

// Somebody waits on the stage.
MovingPart hero(const std::vector<Skeleton>& figures, const char* nickname, Point foot, double size, bool looksLeft) {
    const Skeleton& figure = find(figures, nickname);
    // The figure is held by reference, so the list of figures must outlive each drawing made from
    // this part.
    const auto draw = [&figure, foot, size, looksLeft](Canvas& canvas) {
        const auto stand = [&] { canvas.at(foot, size, [&] { figure.draw(canvas); }); };
        if (looksLeft) {
            canvas.mirrored(foot.x, stand);
        } else {
            stand();
        }
    };
    // The foot is the pivot, so breathing stretches the hero upwards and leaves him standing on
    // the ground.
    return {nickname, Motion::Breathe, foot, {foot.x - 90 * size, foot.y - 190 * size, 180 * size, 200 * size}, draw};
}

// Under the light of the log-in, above the middle of the screen. Editions ask for it by names of their own.
Skeleton logo(const std::string& name, const std::string& title) {
    Effect effect(name);
    constexpr double size = 0.4;
    const int ribbon = effect.drawn({-550 * size, -260 * size, 1100 * size, 520 * size},
                                    [title](Canvas& canvas) {
                                        canvas.at({-550 * size, -260 * size}, size, [&] { drawLogo(canvas, title); });
                                    },
                                    {0, -215});
    effect.act("LOGO", 4, true);
    effect.size(ribbon, sway(4, 1, 1.01, 0.01, 0));
    return effect.finished();
}

// Petals from the trees of the hub, around the middle of its picture.
Skeleton petals() {
    Effect effect("eff_snow");
    constexpr double seconds = 16, width = 1400, top = 420;
    constexpr int count = 8;
    constexpr Color colors[] = {0xF6B8C4, 0xFBD9DC, 0xF2A0B4};
    effect.act("Start", seconds, true);
    for (int i = 0; i < count; ++i) {
        const double x = std::fmod(i * 397.0, width) - width / 2, size = 1 + i % 3 * 0.25,
                     start = std::fmod(i * 0.37, 1);
        const Shape petal = path("M0 -7 C6 -6 7 2 2 7 L0 5 L-2 7 C-7 2 -6 -6 0 -7 Z").scaled(size, {0, 0});
        const int joint = effect.flat(petal, colors[i % 3], {x, -top});
        // Each begins somewhere on its way down.
        const double landing = std::max(0.01, (1 - start) * seconds);
        // The petal with start 0.37 begins at -310.8, lands at -840 after 10.08 seconds, jumps to
        // the top and is at -310.8 again when the round ends. The first petal lands only at 16
        // seconds, so the last key lies 0.01 behind the end to stay after the jump.
        effect.move(
            joint, "y",
            {{0, -2 * top * start}, {landing, -2 * top}, {landing + 0.001, 0}, {seconds + 0.01, -2 * top * start}});
        effect.move(joint, "x", sway(seconds, 3, 0, 30 + i % 4 * 14, start));
        effect.move(joint, "turn", sway(seconds, 3, 0, 75, start + 0.2));
        // Edge-on they would be dotted lines.
        effect.move(joint, "sx", sway(seconds, 5, 0.64, 0.36, start));
    }
    return effect.finished();
}

}  // namespace

std::vector<Skeleton> places(const std::vector<Skeleton>& figures, const std::string& folder) {
    constexpr double townRound = 4.8;
    std::map<std::string, double> streets;
    for (const Value& row : readColumns(folder + "/../pictures/places/hub.txt"))
        streets[row["building"].text()] = row["x"].number();
    const MovingPicture login =
        loginPicture({hero(figures, "SP", {-392, 262}, 1.15, false), hero(figures, "Coco", {-300, 292}, 1.35, false),
                      hero(figures, "JUGG", {392, 264}, 1.2, true), hero(figures, "Panda", {300, 292}, 1.35, true)});
    std::vector<Skeleton> all{animate(login, 16, {"Login"}), petals()};
    for (const auto& [name, title] : {std::pair{"LOGO4", "英雄剧场"},
                                      {"LOGO6", "英雄劇場"},
                                      {"LOGO_V", "Nhà Hát Anh Hùng"},
                                      {"LOGO_kyr", "Hero Theatre"}}) {
        all.push_back(logo(name, title));
    }
    for (const MovingPicture& building : hubBuildings()) {
        const bool isMailbox = building.name == "eff_UI_Main_Mailbox";
        const std::vector<std::string> acts =
            isMailbox ? std::vector<std::string>{"Full", "Empty"} : std::vector<std::string>{"Start"};
        // A building without a row in the table gets 0 from the map, so the wind treats it as
        // standing in the middle.
        all.push_back(animate(building, townRound, acts, streets[building.name]));
    }
    return all;
}
